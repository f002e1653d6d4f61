// The boxes that children write in, on every board: white, sun-yellow around the one that takes the next digit, green
// or red when the answer is there.
#pragma once

#include <string>

class Object;

void showBox(Object& box, bool isNext);
void showPlace(Object& digit, bool isEmpty, bool isNext);    // one of several in a box: a line until it is written
void markBox(Object& box, bool right, bool hasSign = true);  // until it is shown again; a row needs one tick

// After the size of a box or of its digits has changed.
void seatBox(Object& box);
void suitFrame(Object& box);  // no more than that: for boxes with marks of their own
void seatPlace(Object& digit);
void writeLarge(Object& box, float size);  // all that is written in it or still to come
// With a line for each of several digits that is still to come. No places: it doesn't tell how long the answer is.
void writeDigits(Object& box, const std::string& text, size_t places, bool isNext);
void hidePlaces(Object& box);  // until it is written again
