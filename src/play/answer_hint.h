// The expected answer, faint and blinking in the cell that waits for it: for a child who meets such a question for the
// first time. Once it has been answered, the child's document remembers it and the hint stays away.
#pragma once
#include <string>

class Object;

// For the cell that takes the next digits, while the keypad is in use. It stays until the next key or question. `kind`
// tells hints of one topic apart: a level, a shape.
void showAnswerHint(Object* cell, const std::string& answer, const std::string& kind = "");
void blinkFaintly(Object& cell, Object& answer);  // the same for an answer that is no text
void removeHint();
void hintLearnt(const std::string& kind);  // never again for this child
