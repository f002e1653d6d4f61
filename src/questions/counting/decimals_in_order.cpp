/*
 * Makes decimals that are mistaken for one another, as texts, and builds rows to order and pairs
 * to compare from them. One source fills patterns with the same few digits; the other draws small
 * digits and looks at the zeros or the shape of the result. Texts are kept as written, but
 * compared by their worth, so 0.5 and 0.50 are two texts and yet equal. Rows must have no equal
 * numbers, while pairs need them whenever the relation wanted is equal.
 */
#include "questions/counting/decimals_in_order.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "platform/data/random.h"
#include "questions/draw.h"

namespace {
using Texts = std::vector<std::string>;

// Numbers that look like one another, by its digits abcd. A capital letter is any digit but this one, * is any digit,
// ? another number. None of these digits is 0.
constexpr const char* toOrder[] = {"a.b a 0.b a.B A.b ? ?", "a.bc 0.bc 0.b a.b a.bC A.bc a.0c ab.c ab.C a ab ?",
                                   "a.bcd 0.bcd a.0cd a.00d A.bcd a.bcD a.bCd a.b 0.b ab.cd ab.cD ab.Cd ab.0d a ab ?"};
// The three rows are for 2, 3 and 4 digits. With the digits 3 and 7, "a.b", "a.b0" and "a.b00"
// give 3.7, 3.70 and 3.700: such zeros at the end provide the equal pairs.
constexpr const char* toCompare[] = {"ab.0 0.ab a.b 0.b a.0 a.B a.b0 a.b00",
                                     "abc.0 0.abc a.bc 0.bc a.b a.bC a.Bc a.b0 a.0c a.bc0 a.b00 ab.c ab.0 ab.*",
                                     "a.bcd 0.bcd a.0cd a.00d A.bcd a.bcD a.bCd a.b 0.b ab.cd ab.cD ab.Cd ab.0d abc.d"};

std::string digitBut(char digit) {
    // Draws from eight numbers and steps over the digit itself: for 7, 1 to 6 stay and 7 and 8
    // become 8 and 9. So the result is neither 0 nor the digit.
    int other = chance().between(1, 8);
    return std::to_string(other >= digit - '0' ? other + 1 : other);
}

std::string anyNumber(int length) {
    std::string digits = std::to_string(chance().between(1, 9));
    while (static_cast<int>(digits.size()) < length) digits += std::to_string(chance().below(10));
    // The point never comes last. At place 0 it needs a zero before it: 37 becomes 0.37.
    int point = chance().below(length);
    return digits.insert(point, point == 0 ? "0." : ".");
}

Texts family(const char* const (&patterns)[3], int length) {
    std::string digits, text;
    while (static_cast<int>(digits.size()) < length) digits += std::to_string(chance().between(1, 9));
    Texts list;
    for (const std::string& pattern : split(patterns[length - 2], " ")) {
        text.clear();
        for (char sign : pattern) {
            if (sign >= 'a' && sign <= 'd')
                text += digits[sign - 'a'];
            else if (sign >= 'A' && sign <= 'D')
                text += digitBut(digits[sign - 'A']);
            else if (sign == '*')
                text += std::to_string(chance().between(1, 9));
            else if (sign == '?')
                text += anyNumber(length);
            else
                text += sign;
        }
        // Only the same text is dropped, so 3.7 and 3.70 may both stay. The list can be shorter
        // than its row of patterns.
        if (std::find(list.begin(), list.end(), text) == list.end()) list.push_back(text);
    }
    chance().shuffle(list);
    return list;
}

std::string smallDigits(int length) {
    std::string text;
    for (int i = 0; i < length; ++i) text += std::to_string(chance().below(8));
    // The point stands behind the first digit, or with more than two digits perhaps behind the
    // second. Both callers check that the text still has one after its way through Decimal.
    text.insert(length > 2 ? chance().between(1, 2) : 1, ".");
    return Decimal::read(text).value().text();
}

// With a zero beside the point, where there is room for it.
std::string withZero(int longest) {
    for (;;) {
        std::string text = smallDigits(chance().between(2, longest));
        bool hasZero = text.find("0.") != text.npos || text.find(".0") != text.npos;
        if (text.find('.') != text.npos && (hasZero || longest == 2)) return text;
    }
}

// Both texts have to be readable as decimals, as the results are used without a check.
auto order(const std::string& a, const std::string& b) { return *Decimal::read(a) <=> *Decimal::read(b); }

bool hasEqualNumbers(const Texts& numbers) {
    for (const std::string& a : numbers)
        for (const std::string& b : numbers)
            if (&a != &b && order(a, b) == 0) return true;
    return false;
}

Texts equalPair(const Texts& family) {
    for (const std::string& a : family)
        for (const std::string& b : family)
            if (&a != &b && order(a, b) == 0) return {a, b};
    // The patterns for four digits have no zeros at the end, so there the same text stands on both
    // sides.
    return {family[0], family[0]};
}

Texts alikeNumbers() {
    auto shape = [](const std::string& text) { return std::pair(text.size(), text.find('.')); };
    std::string first, second;
    // The second number is drawn until its length and the place of its point match the first.
    // Mostly it then takes over the whole part: 3.47 and 5.12 become 3.47 and 3.12.
    do first = smallDigits(chance().between(2, 3));
    while (first.find('.') == first.npos);
    do second = smallDigits(chance().between(2, 3));
    while (shape(second) != shape(first));
    const size_t point = first.find('.');
    if (!chance().oneIn(4)) second = first.substr(0, point) + second.substr(point);  // one has to look behind it
    return {first, second};
}
}  // namespace

void addDecimalsToOrder(std::vector<NumbersToOrder>& questions, int total, int numberLength) {
    const size_t before = questions.size();
    drawUntil(total, 1000, [&] {
        Texts numbers;
        // The first five new questions come from the patterns, later ones from numbers with a zero
        // beside the point. These also fill up a family of fewer than four. The shuffle at the end
        // mixes both sorts.
        if (questions.size() < before + 5)
            numbers = family(toOrder, numberLength == 0 ? chance().between(2, 4) : numberLength);
        while (numbers.size() < 4) numbers.push_back(withZero(numberLength == 0 ? 4 : numberLength));
        numbers.resize(4);
        return !hasEqualNumbers(numbers) && addNew(questions, {numbers});
    });
    shuffleNew(questions, before);
}

std::string DecimalPair::sign() const { return signOf(order(left, right)); }

void addDecimalsToCompare(std::vector<DecimalPair>& questions, int total, bool areAlike) {
    drawUntil(total, 1000, [&] {
        int wanted = nextRelation(questions);
        Texts numbers = areAlike ? alikeNumbers() : family(toCompare, chance().between(2, 4));
        if (wanted == 0) numbers = areAlike ? Texts{numbers[0], numbers[0]} : equalPair(numbers);
        auto relation = order(numbers[0], numbers[1]);
        // Two numbers drawn as different may turn out equal, such as alike ones after the whole
        // part was copied. Otherwise a wrong direction is mended by swapping: 3.7 and 3.07 become
        // 3.07 and 3.7 where less is wanted.
        if ((wanted == 0) != (relation == 0)) return false;
        if ((wanted < 0 && relation > 0) || (wanted > 0 && relation < 0)) std::swap(numbers[0], numbers[1]);
        return addNewPair(questions, {numbers[0], numbers[1]});
    });
}
