// The boxes that children write in, on every board: white, sun-yellow around the one that takes the next digit, green
// or red when the answer is there.
#pragma once

class Object;

void showBox(Object& box, bool isNext);
void showPlace(Object& digit, bool isEmpty, bool isNext);    // one of several in a box: a line until it is written
void markBox(Object& box, bool right, bool hasSign = true);  // until it is shown again; a row needs one tick

// After the size of a box or of its digits has changed.
void seatMark(Object& box);
void seatPlace(Object& digit);
