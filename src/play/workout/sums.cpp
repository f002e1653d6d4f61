/*
 * Turns a written calculation into sums that can be worked out in columns. read() splits the text
 * into numbers and the signs between them, and columnWork() checks both and goes from left to
 * right, carrying the exact result of each sum into the next. Whatever can't be laid out gives an
 * empty list.
 */
#include <algorithm>

#include "platform/data/characters.h"
#include "play/workout/workout.h"
#include "questions/digits.h"

namespace {
constexpr int mostPlaces = 4, placesOfQuotient = 2, largestPower = 6;
constexpr int largest = 100'000'000;

struct Calculation {
    std::vector<Decimal> numbers;
    std::string signs;  // between them
};

// "12 × 34" becomes the numbers 12 and 34 with the signs "*". An empty Calculation means that the
// text couldn't be read.
Calculation read(std::string text) {
    // Has to happen while the brackets are still there. 2(16 + 8) ends as 2*16+8, and columnWork()
    // refuses that mix of signs.
    for (size_t at = 1; at < text.size(); ++at)
        if (text[at] == '(' && isDigit(text[at - 1])) text.insert(at, "*");  // 2(16 + 8) is no 216 + 8
    for (auto [shown, plain] : {std::pair{" ", ""}, {"(", ""}, {")", ""}, {"−", "-"}, {"×", "*"}, {"÷", "/"}})
        text = replaced(text, shown, plain);
    Calculation read;
    for (size_t at = 0; at < text.size();) {
        // Looking from the second character on keeps a minus with its number: "5*-2" gives 5 and
        // -2.
        size_t end = std::min(text.find_first_of("+-*/^", at + 1), text.size());  // a first one is the number's own
        auto number = Decimal::read(text.substr(at, end - at));
        if (!number) return {};
        read.numbers.push_back(*number);
        if (end < text.size()) read.signs += text[end];
        at = end + 1;
    }
    // Catches a sign at the end, as in "3+". For an empty text the unsigned subtraction wraps to a
    // huge number, which differs from 0 signs, too.
    if (read.signs.size() != read.numbers.size() - 1) return {};
    return read;
}

bool areAll(const std::string& signs, std::string_view of) { return signs.find_first_not_of(of) == signs.npos; }
bool fits(Decimal number) { return number.places() <= mostPlaces && number > -largest && number < largest; }

// Drops the sign and counts in the smallest place: -3.25 becomes 325 units with 2 places.
ColumnNumber columnNumber(Decimal number) {
    long long units = static_cast<long long>((number * powerOfTen(number.places())).value());
    return {std::abs(units), number.places()};
}

// Where the signs of two numbers differ, the smaller one is taken away.
ColumnSum together(Decimal a, Decimal b) {
    // -3 and -4 are added as 3 + 4, while -3 and 7 become 7 - 3.
    if ((a < 0) == (b < 0)) return {'+', {columnNumber(a), columnNumber(b)}};
    ColumnSum sum{'-', {columnNumber(a), columnNumber(b)}};
    if (sum.numbers[0].value() < sum.numbers[1].value()) std::swap(sum.numbers[0], sum.numbers[1]);
    return sum;
}

ColumnSum quotient(Decimal a, Decimal b) {
    ColumnSum sum{'/', {columnNumber(a), columnNumber(b)}};
    sum.quotientPlaces = std::min((a / b).places(), placesOfQuotient);  // as the answers of figures are cut
    return sum;
}
}  // namespace

std::vector<ColumnSum> columnWork(const std::string& expression) {
    auto [numbers, signs] = read(expression);
    if (signs.empty() || !std::all_of(numbers.begin(), numbers.end(), fits)) return {};
    // More than one sign must be all of + and -, or all of * and /. So 2 + 3 * 4 is refused, and a
    // power must stand alone.
    if (signs.size() > 1 && !areAll(signs, "+-") && !areAll(signs, "*/")) return {};
    // Plain additions go into one sum with all numbers below each other: 12 + 30 + 5 is a single
    // one.
    if (areAll(signs, "+") && std::none_of(numbers.begin(), numbers.end(), [](Decimal n) { return n < 0; })) {
        ColumnSum sum;
        for (Decimal number : numbers) sum.numbers.push_back(columnNumber(number));
        return {sum};
    }
    std::vector<ColumnSum> sums;
    Decimal a = numbers[0];
    for (size_t i = 0; i < signs.size(); ++i) {
        Decimal b = numbers[i + 1];
        // Checks the carried result before it is used again; the last result isn't checked.
        if (!fits(a) || (signs[i] == '/' && b == 0)) return {};
        switch (signs[i]) {
            case '+': sums.push_back(together(a, b)), a = a + b; break;
            // Taking away is adding the opposite: 5 - 8 + 2 gives 8 - 5, then a is -3 and the next
            // sum is 3 - 2.
            case '-': sums.push_back(together(a, -b)), a = a - b; break;
            case '*': sums.push_back({'*', {columnNumber(a), columnNumber(b)}}), a = a * b; break;
            case '/': sums.push_back(quotient(a, b)), a = a / b; break;
            default:
                // A decimal squared is written as a product, 1.5 * 1.5. Other powers need whole
                // numbers and an exponent from 2 to 6. a isn't carried on, as no sign can follow.
                if (!a.isWhole() && b == 2) return {{'*', {columnNumber(a), columnNumber(a)}}};
                if (!a.isWhole() || !b.isWhole() || b < 2 || b > largestPower) return {};
                sums.push_back({'^', {columnNumber(a), columnNumber(b)}});
        }
    }
    return sums;
}
