// Digits, columns and divisors of numbers. (std::gcd and Decimal do the rest.)
#pragma once
#include <string>
#include <vector>

std::vector<int> numbersFrom(int first, int last);  // both among them
std::vector<int> digitsOf(long long number, bool unitsFirst = false);
int digitCount(long long number);
template <class Number = int>
constexpr Number powerOfTen(int exponent) {
    return exponent > 0 ? 10 * powerOfTen<Number>(exponent - 1) : 1;
}

// Any sign but '+', '-' and '*' divides. -1: it doesn't come out.
int resultOf(int a, char sign, int b);

// Column by column, without what other columns carry over or have lent.
bool carries(long long a, long long b);
bool borrows(long long a, long long b);  // in a - b

int withoutBorrow(int first);  // a number to take away from it, with as many digits
int withBorrows(int first);    // the same, but it may need borrows: every other time in one place at most

std::vector<int> divisors(int number);       // 1 and the number among them
std::vector<int> innerDivisors(int number);  // without these two
