// The tables that are practised one by one: "+1", "×7" ... The child chooses which of them belong to the row; each new
// round goes on to the next one.
#pragma once
#include <string>
#include <vector>

#include "questions/sums/sum.h"

char operatorOfRound();                                            // '+', '-', '*' or '/'
std::string chosenTables();                                        // of the way that is played, as stored
int lastTable(char sign);                                          // one can pick any up to this one
int firstTable(char sign, const std::string& chosen);              // `chosen` as stored: "2,5"; empty: all
int nextTable(char sign, const std::string& chosen, int current);  // after the last one the first again

// Of the lines above and below one: what else could be ruled out.
std::vector<float> answersNear(const std::vector<Sum>& table, int line);
