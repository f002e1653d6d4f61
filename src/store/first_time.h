// What is met for the first time is easier. Each says `true` once for each key, and remembers it.
#pragma once
#include <string>

#include "store/settings.h"

bool takeFirstTimeOfChild(const Stored<bool>& begun);
bool takeFirstTimeOnDevice(const OnDevice<bool>& begun);
bool takeFirstTimeInRun(const std::string& key);  // since the game was started
void forgetRun();                                 // a new one begins
