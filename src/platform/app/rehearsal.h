// Shows a screen where nobody sees it. What it needs is ready then, so that it opens without a slow picture.
#pragma once
#include <string>

void rehearse(const std::string& screen);
