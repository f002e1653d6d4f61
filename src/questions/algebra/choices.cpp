/*
 * Makes wrong variants of an expression by changing numbers and signs in its text. slipsIn goes
 * through the answer once and notes the places that can change, with the text to put there.
 * wrongExpressions then applies combinations of two or three of them, or turns to otherNumbers
 * when there is only one place. Positions refer to the unchanged answer, so slips have to be
 * applied from back to front.
 */
#include "questions/algebra/choices.h"

#include <algorithm>
#include <cctype>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/digits.h"

namespace {
// A sign or a number in the answer, and what a slip makes of it.
struct Slip {
    size_t at, length;
    std::string text;
};

std::vector<Slip> slipsIn(const std::string& answer) {
    auto isDigit = [&](size_t at) { return std::isdigit(static_cast<unsigned char>(answer[at])) != 0; };
    std::vector<Slip> slips;
    for (size_t at = 0; at < answer.size(); ++at) {
        const char sign = answer[at];
        const bool isFirst = at == 0, isExponent = !isFirst && answer[at - 1] == '^';
        if (isDigit(at) && !isExponent) {
            size_t end = at;
            while (end < answer.size() && isDigit(end)) ++end;
            const int number = readInt(answer.substr(at, end - at)), away = chance().between(1, 2);
            // A lowered number stays at 2 or more: 3 can become 2, 4 or 5, but not 1.
            const bool isLess = number > away + 1 && chance().oneIn(2);
            slips.push_back({at, end - at, std::to_string(isLess ? number - away : number + away)});
            at = end - 1;
        } else if (sign == '+' || sign == '-') {
            if (!isFirst) slips.push_back({at, 1, sign == '+' ? "-" : "+"});
        } else if (sign >= 'a' && sign <= 'z' && (isFirst || !isDigit(at - 1))) {
            slips.push_back({at, 0, "2"});  // x is 1x
        }
    }
    return slips;
}

std::string with(std::string answer, const Slip& slip) { return answer.replace(slip.at, slip.length, slip.text); }

// 7y, 8y, 10y: the answer is as often the first of them as one in the middle.
std::vector<std::string> otherNumbers(const std::string& answer, Slip slip, int total) {
    const int number = slip.length > 0 ? readInt(answer.substr(slip.at, slip.length)) : 1;
    // The row starts at 2 or above unless the number itself is smaller: 8 with a total of 4 starts
    // it between 5 and 8, and 1 makes it 1 to 4.
    const int first = std::max(std::min(number, 2), number - chance().below(total));
    std::vector<std::string> all;
    for (int other : numbersFrom(first, first + total - 1)) {
        slip.text = std::to_string(other);
        if (other != number) all.push_back(with(answer, slip));
    }
    return all;
}
}  // namespace

std::vector<std::string> wrongExpressions(const std::string& rightAnswer, int total) {
    std::vector<Slip> slips = slipsIn(rightAnswer);
    if (slips.size() == 1) return otherNumbers(rightAnswer, slips[0], total);
    chance().shuffle(slips);
    // Two slips give three wrong answers, three give seven. Without slips the loop below makes
    // nothing and the list stays empty.
    slips.resize(std::min<size_t>(slips.size(), total > 4 ? 3 : 2));
    std::ranges::sort(slips, std::greater(), &Slip::at);  // from the back, so that all places hold
    std::vector<std::string> all;
    // Each bit of made stands for one slip. It starts at 1, as 0 would give the right answer: if
    // the sign and the 5 of 5x+3y are chosen, 1 gives 5x-3y, 2 gives 6x+3y and 3 gives 6x-3y.
    for (unsigned made = 1; made < 1u << slips.size(); ++made) {
        std::string wrong = rightAnswer;
        for (size_t i = 0; i < slips.size(); ++i)
            if (made >> i & 1) wrong = with(wrong, slips[i]);
        all.push_back(wrong);
    }
    chance().shuffle(all);
    all.resize(std::min<size_t>(all.size(), total - 1));
    return all;
}
