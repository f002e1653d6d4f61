#include "questions/powers/choices.h"

#include <algorithm>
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

// The answer, chosen[0], isn't always in the middle: so many are to be smaller.
template <class Number>
int wayFrom(const std::vector<Number>& chosen, int smaller) {
    return std::ranges::count_if(chosen, [&](auto& each) { return each < chosen[0]; }) < smaller ? -1 : 1;
}

int zerosOf(int number) { return number != 0 && number % 10 == 0 ? 10 * zerosOf(number / 10) : 1; }  // 100 of 900
}  // namespace

Decimal powerOf(Decimal base, int exponent) { return exponent > 0 ? base * powerOf(base, exponent - 1) : 1; }

std::vector<std::string> wrongPowers(int rightAnswer, int totalOptionCount, int baseValue, int exponent,
                                     bool isSameLength) {
    const int sign = rightAnswer < 0 ? -1 : 1, digits = digitCount(std::abs(rightAnswer)), zeros = zerosOf(rightAnswer);
    const int smaller = chance().below(totalOptionCount);
    auto candidate = [&](const std::vector<int>& chosen) {
        if (chosen.size() > 2 || chance().oneIn(5)) return sign * (withDigits(digits) / zeros * zeros);
        const int base = std::abs(baseValue) + sign * wayFrom(chosen, smaller) * chance().between(1, 2);
        return base < 1 ? 0 : sign * static_cast<int>(powerOf(base, exponent).value());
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
    const int smaller = chance().below(totalOptionCount);
    auto candidate = [&](const std::vector<Decimal>& chosen) {
        const int percent = isSmall ? chance().between(1, 4) : chance().between(2, 6);
        const Decimal change = Decimal(wayFrom(chosen, smaller) * percent) / 100;
        Decimal number = isSmall ? powerOf(baseValue + change, exponent) : correctAnswer * (1 + change);
        return number.rounded(places);
    };
    auto fits = [](Decimal number, auto&) { return number > 0; };
    Decimal one = Decimal(1) / powerOfTen(places);
    auto near = [&](int step) { return correctAnswer + one * step; };
    return texts(wrongChoices(correctAnswer, totalOptionCount, candidate, fits, near));
}

// Those around it. It is as often the first of them as one in the middle.
std::vector<std::string> wrongRoots(int rightAnswer, int totalOptionCount) {
    const int first = std::max(1, rightAnswer - chance().below(totalOptionCount));
    auto all = numbersFrom(first, first + totalOptionCount - 1);
    std::erase(all, rightAnswer);
    return texts(all);
}
