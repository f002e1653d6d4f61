// What the forms share: cutting a text that may be damaged, and putting an answer into its place.
#pragma once
#include "platform/data/contains.h"
#include "questions/forms/forms.h"

namespace forms {
using Texts = std::vector<std::string>;

// Exactly so many parts, and none of them empty; otherwise none at all.
Texts parts(const std::string& text, const char* separator, size_t count);
bool isNumber(const std::string& text);
std::optional<Decimal> numberIn(const std::string& text);
bool isFraction(const std::string& text);
std::string plainSigns(const std::string& text);  // "48/4*2" for "48÷4×2"

struct Halves {
    std::string before, after;
};
Halves cutAt(const std::string& text, std::string_view separator);  // at the last one

std::string givenIn(const Answer& answer);                      // what the child entered; empty if that was nothing
std::string marked(const std::string& given, bool isRight);     // nothing is an empty box
ShownAnswer filled(const Answer& answer, std::string question,  // `blank` is where the answer belongs
                   std::string_view blank, const std::string& right);
ShownAnswer asSentence(ShownAnswer shown);  // no sum: in Arabic it reads from the right, the child's answer first
}  // namespace forms
