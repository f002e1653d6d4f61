// The game is a book: from one screen to the next it turns a page.
#pragma once
#include "platform/draw/sprite.h"

Sprite wholeScreen();                     // as it looks now; empty if nobody has seen it
void turnPageFrom(const Sprite& screen);  // it turns away from what is there by now
