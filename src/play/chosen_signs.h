// The signs that a child has chosen for an arcade game: "+-". The second grade has no × and ÷ yet.
#pragma once
#include <string>

std::string chosenSigns(const std::string& element);  // of the game that runs: "DinoMode"
std::string signsOfOperators(const std::string& operators, bool isSecondGrade);
