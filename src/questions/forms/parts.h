// What the forms share: cutting a text that may be damaged, and putting an answer into its place.
#pragma once
#include "platform/data/contains.h"
#include "platform/data/decimal.h"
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

// What the child had to find: each has a "_" in the question. The right answer is that of the only one, or the whole
// question, unless it is told otherwise.
struct Blank {
    std::string given, right;
};
std::string givenIn(const Answer& answer);  // what the child entered; empty if that was nothing
ShownAnswer filled(const Answer& answer, const std::string& question, const std::vector<Blank>& blanks,
                   std::string right = "");
ShownAnswer filled(const Answer& answer, const std::string& question, const std::string& right);
ShownAnswer asSentence(ShownAnswer shown);  // no sum: in Arabic it reads from the right, the right answer last
}  // namespace forms
