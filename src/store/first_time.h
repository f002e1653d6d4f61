// What is met for the first time is easier. Each says `true` once for each value, and remembers it.
#pragma once
#include "store/settings.h"

bool takeFirstTimeOfChild(const Stored<bool>& begun);
bool takeFirstTimeOnDevice(const OnDevice<bool>& begun);
