// How an answer looks, in a cell as on a tile to choose: "7", "07:45", "3/4" as a fraction, "3#5" as the third shape in
// the fifth colour, "7|" as seven tally marks.
#pragma once
#include <string>

class Object;

void showAnswer(Object& place, const std::string& answer);  // it has a "Txt" and a part CountingFace
void seatShape(Object& place);                              // after its size has changed
