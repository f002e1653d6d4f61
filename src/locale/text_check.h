// What a program can find wrong in translations. What is missing is no fault: it shows in English.
#pragma once
#include <string>
#include <vector>

#include "locale/locale.h"

std::vector<std::string> textFaults(const Language& language);    // "AR txt_ThisWeek: has other digits than 0 to 9"
std::vector<std::string> missingTexts(const Language& language);  // their ids
