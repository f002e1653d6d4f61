// What is met for the first time is easier. Each says `true` once for each key, and remembers it.
#pragma once
#include <string>

bool isFirstTimeOfChild(const std::string& key);   // "IsOncePlayExponent"
bool isFirstTimeOnDevice(const std::string& key);  // "isMakeNumberModeFirstTimePlayed"
