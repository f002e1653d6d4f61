/*
 * Takes whole numbers apart into decimal digits, puts them together again, and draws numbers to
 * take away from a given one. Digits are worked on with the units first, the order that number()
 * expects; digitsOf() turns them round at the end for those who read from the left. The column
 * checks work from the units up as well and stop when both numbers are used up.
 */
#include "questions/digits.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "platform/data/random.h"

namespace {
int number(const std::vector<int>& unitsFirst) {
    int value = 0;
    for (auto digit = unitsFirst.rbegin(); digit != unitsFirst.rend(); ++digit) value = value * 10 + *digit;
    return value;
}

// The shorter number counts as having zeros in front: 105 and 7 are tested as 5 and 7, 0 and 0, 1
// and 0.
template <class Test>
bool inSomeColumn(long long a, long long b, Test test) {
    for (; a > 0 || b > 0; a /= 10, b /= 10)
        if (test(a % 10, b % 10)) return true;
    return false;
}
}  // namespace

std::vector<int> numbersFrom(int first, int last) {
    std::vector<int> list(std::max(0, last - first + 1));
    std::iota(list.begin(), list.end(), first);
    return list;
}

std::vector<int> digitsOf(long long number, bool unitsFirst) {
    std::vector<int> digits;
    // The digit is taken before the test, so that 0 gives one digit and not an empty list.
    do digits.push_back(static_cast<int>(number % 10));
    while (number /= 10);
    if (!unitsFirst) std::reverse(digits.begin(), digits.end());
    return digits;
}

int digitCount(long long number) {
    int count = 1;
    while (number /= 10) ++count;
    return count;
}

int resultOf(int a, char sign, int b) {
    // Worked out in a wider type, so that a product too large for int is noticed below and becomes
    // -1 instead of overflowing.
    long long result = a;
    if (sign == '+')
        result += b;
    else if (sign == '-')
        result -= b;
    else if (sign == '*')
        result *= b;
    else
        result = b > 0 && a % b == 0 ? a / b : -1;
    return std::in_range<int>(result) ? static_cast<int>(result) : -1;
}

bool carries(long long a, long long b) {
    return inSomeColumn(a, b, [](auto x, auto y) { return x + y > 9; });
}
bool borrows(long long a, long long b) {
    return inSomeColumn(a, b, [](auto x, auto y) { return x < y; });
}

int withoutBorrow(int first) {
    auto digits = digitsOf(first, true);
    // No digit exceeds the one above it, so no column borrows. The last in the list is the leading
    // one, and its least value of 1 keeps the length: 305 gives 1 to 3, 0, and 0 to 5.
    for (int& digit : digits) digit = chance().between(&digit == &digits.back() ? 1 : 0, digit);
    return number(digits);
}

int withBorrows(int first) {
    const int least = powerOfTen(digitCount(first) - 1);
    // 100 has no smaller number with three digits, so it must take the way by digits below.
    if (first < 10 || (first > least && chance().oneIn(2))) return chance().between(least, first - 1);
    auto digits = digitsOf(first, true);
    // The leading digit is never the place. It gets smaller instead, which keeps the result below
    // `first` even if the place gets an 8.
    int place = chance().below(static_cast<int>(digits.size()) - 1);
    for (int i = 0; i < static_cast<int>(digits.size()); ++i) {
        bool leading = i + 1 == static_cast<int>(digits.size());
        if (i == place)
            digits[i] = chance().between(1, 8);
        else if (digits[i] == 1 && leading)
            digits[i] = 0;
        else if (digits[i] > 0)
            digits[i] = chance().between(1, digits[i] - 1);
    }
    return number(digits);
}

std::vector<int> divisors(int number) {
    std::vector<int> list;
    for (int i = 1; i <= number; ++i)
        if (number % i == 0) list.push_back(i);
    return list;
}

std::vector<int> innerDivisors(int number) {
    auto list = divisors(number);
    std::erase_if(list, [&](int i) { return i == 1 || i == number; });
    return list;
}
