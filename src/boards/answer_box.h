// The boxes that children write in, on every board: white, sun-yellow around the one that takes the next digit, green
// or red when the answer is there.
#pragma once

class Object;

void showBox(Object& box, bool isNext);
void markBox(Object& box, bool right);  // until it is shown again
