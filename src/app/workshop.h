// For those who work on the game: all that no button of it opens. F12 on the hub leads to the screen "Workshop".
#pragma once
#include "store/ways.h"

// A game without a button, "PracticeAllSizes", with the sums of the topic that was open last.
Way practiceWay(const std::string& screen);
