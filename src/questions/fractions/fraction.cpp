/*
 * Reads, writes and reduces fractions; apart from reducing, top and bottom stay as they were
 * written.
 */
#include "questions/fractions/fraction.h"

#include <numeric>

#include "platform/data/decimal.h"
#include "platform/data/number.h"

Fraction Fraction::read(std::string_view text) {
    size_t line = text.find('/');
    return {readInt(text.substr(0, line)), line == text.npos ? 1 : readInt(text.substr(line + 1))};
}

std::string Fraction::decimal() const { return (Decimal(top) / bottom).text(); }

std::string Fraction::text() const { return std::to_string(top) + "/" + std::to_string(bottom); }

Fraction Fraction::lowest() const {
    // The gcd of 0 and 0 is 0, and dividing by it would fail.
    int divisor = std::max(std::gcd(top, bottom), 1);
    return {top / divisor, bottom / divisor};
}
