// The questions of a round for the youngest: easier in the first rounds that a child plays of each kind.
#pragma once
#include "modes/counting/counting_kind.h"
#include "questions/records.h"

std::vector<EquationDetail> makeCountingRound(const CountingKind& kind, const std::string& topic);

// Beside the right answer, which is among `count`. `answers`: all that the question asks for.
std::vector<std::string> wrongCountingAnswers(const CountingKind& kind, const EquationDetail& question,
                                              const std::string& right, const std::vector<std::string>& answers,
                                              int count);
