// Finds what is shown by its name or the end of its path, "Digit_3/ans_1": for scripts and tests that play the game.
#pragma once
#include <string>

#include "platform/world/object.h"

std::string pathOf(const Object* object);
Ref<Object> touchedAt(const Object& object);     // what a finger in its middle meets
Ref<Object> findShown(const std::string& name);  // of several the one on top; none: it isn't shown
