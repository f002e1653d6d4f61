// Digits, columns and divisors of whole numbers. (std::gcd and Decimal::places do the rest.)
#pragma once
#include <vector>

std::vector<int> CreateList(int first, int last);  // both among them
std::vector<int> IntToIntArray(long long number, bool unitsFirst = false);
int digitCount(long long number);

// Column by column, without what other columns carry over or have lent.
bool carries(long long a, long long b);
bool borrows(long long a, long long b);  // in a - b

int withoutBorrow(int first);         // a number to take away from it, with as many digits
int withBorrowInOnePlace(int first);  // the same, but one place may need a borrow

std::vector<int> divisors(int number);       // 1 and the number among them
std::vector<int> innerDivisors(int number);  // without these two
