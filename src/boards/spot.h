// Where a gesture points: a digit, a number, a side of a figure. Boards and drawings know their own spots:
// board->spot(4), figure->spot("D1"). It is asked anew whenever it may have moved, so a mark stays with what it marks
// when rows scroll or the phone is turned.
#pragma once
#include <functional>
#include <vector>

#include "platform/draw/geometry.h"

class Object;

struct Place {
    Rect box;           // in the world
    float letters = 0;  // how large it is written there
};
using Spot = std::function<Place()>;

Spot spotOf(Object* thing);
Spot together(std::vector<Spot> spots);        // a number of several digits, two numbers and the sign between them
Spot withRoom(Spot spot, float part = 0.12f);  // of its letters, so that its frame keeps off the digits
Spot inFraction(Spot spot, bool isAbove);      // likewise, and off those beyond the line
