// The whole game: how it begins, and what a script can ask of it.
#pragma once
#include <string>

void beginGame(const std::string& language);  // empty: as a family starts it; a language: past the first start
void beginRehearsals();                       // for who sees it: what may open next is drawn before
void endGame();
bool openByName(const std::string& screen);  // any screen, or any game by its button: "Addition/txt_2DigitAdd"
bool setChildValue(const std::string& key, const std::string& value);
