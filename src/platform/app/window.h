// Shows the stage in a window and hands it fingers and keys, until the child leaves.
#pragma once
#include <string>

#include "platform/draw/geometry.h"

class Stage;

bool hasDisplay();
Vec screenSize();                                       // in pixels, as the stage is to have it
int runWindow(Stage& stage, const std::string& title);  // what the program returns
void callWindow(const std::string& link);               // from any thread: to the front, and where the link leads
void showMessage(const std::string& title, const std::string& text);  // where the game itself can't say it
