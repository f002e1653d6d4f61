// A picture of a part of the screen as it looks now: to turn a page with the answered question on it, or to save it.
#pragma once
#include "platform/draw/sprite.h"

class Object;

Sprite snapshotOf(Object& object);  // of its rectangle, as large as on the screen; empty when it has no size
