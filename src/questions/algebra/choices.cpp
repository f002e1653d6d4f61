#include "questions/algebra/choices.h"

#include <algorithm>
#include <cctype>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/draw.h"

namespace {
bool isDigit(char sign) { return std::isdigit(static_cast<unsigned char>(sign)) != 0; }

std::string withOtherSigns(std::string text) {
    for (char& sign : text) sign = sign == '+' ? '-' : sign == '-' ? '+' : sign;
    return text;
}

std::string withOtherNumbers(const std::string& text) {
    std::string changed;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '+' || text[i] == '-') {
            changed += chance().oneIn(2) ? '+' : '-';
        } else if (isDigit(text[i])) {
            size_t end = i;
            while (end < text.size() && isDigit(text[end])) ++end;
            changed += std::to_string(chance().between(2, readInt(text.substr(i, end - i)) + 9));
            i = end - 1;
        } else {
            changed += text[i];
        }
    }
    return changed;
}
}  // namespace

std::vector<std::string> wrongExpressions(const std::string& rightAnswer, int totalOptionCount) {
    const std::string turned = withOtherSigns(rightAnswer);
    auto candidate = [&](const std::vector<std::string>& chosen) {
        return chosen.size() == 1 && turned != rightAnswer ? turned : withOtherNumbers(rightAnswer);
    };
    auto fits = [](const std::string& text, auto&) { return text[0] != '+'; };
    auto more = [&](int step) {  // "x+y" has no numbers to change
        size_t letter = rightAnswer.find_first_of("abcdefghijklmnopqrstuvwxyz");
        std::string text = rightAnswer;
        return text.insert(letter == text.npos ? 0 : letter, std::to_string(std::abs(step) + 1));
    };
    return wrongChoices(rightAnswer, totalOptionCount, candidate, fits, more);
}
