// The signs that a child has chosen for an arcade game: "+-". The second grade has no × and ÷ yet.
#pragma once
#include <string>

std::string chosenSigns();  // in the game that runs
std::string signsOfOperators(const std::string& operators, bool isSecondGrade);
