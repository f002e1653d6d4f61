// Rounds on the multiplication chart. They mix what the child got wrong before with small and large factors, by how the
// last round of the same level went. Mistakes are kept in a file of the child.
#pragma once
#include <string>

#include "questions/sums/sum.h"

enum MultiplicationChart { Chart_5x5, Chart_10x10, Chart_12x12 };
const char* chartName(MultiplicationChart chart);  // "Chart_5x5"
int sizeOf(MultiplicationChart chart);             // numbers on each side

// Ordered by their factors. Mistakes that are asked again are forgotten.
void addChartRound(std::vector<Sum>& questions, MultiplicationChart chart, int level);

// Until the first answer in a run of the game, rounds on this chart are short.
bool isNewChart(MultiplicationChart chart);
void beginChart(MultiplicationChart chart);
void renewCharts();  // the game starts

// To be called once for each question that is answered wrong.
void rememberMistake(const Sum& question, const std::string& given, MultiplicationChart chart, int level, int total);

// To be called at the end of a round without any.
void rememberAllCorrect(MultiplicationChart chart);
