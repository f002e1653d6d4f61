// Shows the stage in a window and hands it fingers and keys, until the child leaves.
#pragma once
#include <string>

class Stage;

bool hasDisplay();
int runWindow(Stage& stage, const std::string& title);  // what the program returns
