#include "questions/powers/choices.h"

#include <cstdlib>

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
template <class Number>
std::vector<std::string> texts(const std::vector<Number>& numbers) {
    std::vector<std::string> list;
    for (Decimal number : numbers) list.push_back(number.text());
    return list;
}

int withDigits(int count) {
    int least = powerOfTen(std::min(count, 9) - 1);
    return chance().between(least, 10 * least - 1);
}

int zerosOf(int number) { return number != 0 && number % 10 == 0 ? 10 * zerosOf(number / 10) : 1; }  // 100 of 900
}  // namespace

Decimal powerOf(Decimal base, int exponent) { return exponent > 0 ? base * powerOf(base, exponent - 1) : 1; }

std::vector<std::string> wrongPowers(int rightAnswer, int totalOptionCount, int baseValue, int ExponentNum,
                                     bool isSameLength) {
    const int sign = rightAnswer < 0 ? -1 : 1, digits = digitCount(std::abs(rightAnswer)), zeros = zerosOf(rightAnswer);
    auto candidate = [&](const std::vector<int>& chosen) {
        if (chosen.size() > 2 || chance().oneIn(5)) return sign * (withDigits(digits) / zeros * zeros);
        int base = baseValue + (chosen.size() == 1 ? 1 : -1) * chance().between(1, 2);
        return sign * std::abs(static_cast<int>(powerOf(base, ExponentNum).value()));
    };
    auto fits = [&](int number, auto&) {
        return number * sign > 0 && (!isSameLength || digitCount(std::abs(number)) == digits);
    };
    return texts(wrongChoices(rightAnswer, totalOptionCount, candidate, fits, around(rightAnswer)));
}

std::vector<std::string> wrongDecimalPowers(Decimal correctAnswer, int totalOptionCount, Decimal baseValue,
                                            int exponent) {
    const int places = correctAnswer.places();
    const bool isSmall = correctAnswer < 1;
    auto candidate = [&](auto&) {
        Decimal change = Decimal(isSmall ? chance().between(1, 4) : chance().between(2, 5)) / 100;
        if (chance().oneIn(2)) change = -change;
        Decimal number = isSmall ? powerOf(baseValue + change, exponent) : correctAnswer * (1 + change);
        return number.rounded(places);
    };
    auto fits = [](Decimal number, auto&) { return number > 0; };
    Decimal one = Decimal(1) / powerOfTen(places);
    auto near = [&](int step) { return correctAnswer + one * step; };
    return texts(wrongChoices(correctAnswer, totalOptionCount, candidate, fits, near));
}

std::vector<std::string> wrongRoots(int rightAnswer, int totalOptionCount) {
    auto candidate = [&](const std::vector<int>& chosen) {
        if (chosen.size() > 2) return withDigits(digitCount(rightAnswer));
        return rightAnswer + (chosen.size() == 1 ? 1 : -1) * chance().between(1, 2);
    };
    auto fits = [](int number, auto&) { return number > 0; };
    return texts(wrongChoices(rightAnswer, totalOptionCount, candidate, fits, around(rightAnswer)));
}
