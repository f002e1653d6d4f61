// What is met for the first time is easier. Each says `true` once for each key, and remembers it.
//   powers         on a device, by decimals: isFirstTimeDecimal1QuestionAdded, isFirstTimeDecimal2QuestionAdded
//   make a number  on a device: isMakeNumberModeFirstTimePlayed
#pragma once
#include <string>

#include "store/settings.h"

bool isFirstTimeOfChild(const Stored<bool>& begun);
bool isFirstTimeOnDevice(const std::string& key);
bool isFirstTimeInRun(const std::string& key);  // since the game was started
void forgetRun();                               // a new one begins
