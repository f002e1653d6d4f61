// The topics of the menu that have a sign, and so the kinds of some games.
#pragma once
#include <string>

char signOf(const std::string& topic);  // '+' of "Addition"; 0 beyond "Division"
