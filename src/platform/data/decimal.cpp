/*
 * Calculates with decimal numbers as a wide integer and a count of places: 12.5 is 125 with scale
 * 1. What the sums give passes through the private constructor, which drops closing zeros and
 * shortens what has more than 28 digits. Equality compares digits and scale, so it depends on that
 * one form. The 128 bits hold any number of 38 digits, which leaves headroom for the steps in
 * between.
 */
#include "platform/data/decimal.h"

#include <algorithm>
#include <cmath>

#include "platform/data/number.h"

namespace {
using Wide = __int128;
constexpr int mostDigits = 28;

Wide power(int exponent) {
    Wide result = 1;
    while (exponent-- > 0) result *= 10;
    return result;
}

const Wide limit = power(mostDigits);

bool tooWide(Wide n) { return n >= limit || n <= -limit; }

// Rounds n / by to a whole number, for `by` above 0. C++ cuts towards zero and gives the rest the
// sign of n, so the size of the rest decides: 25 by 10 gives 2 with Even and 3 with Up, while 35
// gives 4 with both.
Wide divided(Wide n, Wide by, Decimal::Half half) {
    Wide whole = n / by, rest = n % by;
    Wide twice = (rest < 0 ? -rest : rest) * 2;
    bool away = twice > by || (twice == by && (half == Decimal::Half::Up || whole % 2 != 0));
    return away ? whole + (n < 0 ? -1 : 1) : whole;
}
}  // namespace

// Closing zeros go at once, so that every number has one form and stays as small as it can.
Decimal::Decimal(Wide n, int s) : digits(n), scale(s) {
    while (scale > 0 && (digits % 10 == 0 || tooWide(digits) || scale > mostDigits)) {
        digits = divided(digits, 10, Half::Even);
        --scale;
    }
}

std::optional<Decimal> Decimal::read(std::string_view text) {
    bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    Wide digits = 0;
    int scale = 0, seen = 0;
    bool behindPoint = false;
    for (char c : text) {
        if (c == '.' && !behindPoint) {
            behindPoint = true;
            continue;
        }
        // Leading zeros count as digits, too. A second point ends up here and makes the text
        // unreadable, as do blanks and exponents.
        if (c < '0' || c > '9' || ++seen > mostDigits) return {};
        digits = digits * 10 + (c - '0');
        scale += behindPoint;
    }
    if (!seen) return {};
    return Decimal(negative ? -digits : digits, scale);
}

Decimal Decimal::from(double value) {
    if (!std::isfinite(value) || std::abs(value) >= 1e15) return 0;
    // Digits before the point, at least one: 123.45 has 3, which leaves 12 of the 15 for the
    // places.
    int before = value == 0 ? 1 : std::max(1, static_cast<int>(std::floor(std::log10(std::abs(value)))) + 1);
    return read(fixed(value, 15 - before)).value_or(Decimal(0));
}

Decimal Decimal::operator-() const { return Decimal(-digits, scale); }

Decimal operator+(Decimal a, Decimal b) {
    if (a.scale < b.scale) std::swap(a, b);
    // The one with more places keeps them only as far as both fit.
    Wide widened = b.digits;
    int scale = b.scale;
    // For 1.5 + 0.25, 15 becomes 150 with scale 2, and 150 + 25 is 1.75.
    while (scale < a.scale && !tooWide(widened * 10)) {
        widened *= 10;
        ++scale;
    }
    return Decimal(divided(a.digits, power(a.scale - scale), Decimal::Half::Even) + widened, scale);
}

Decimal operator*(Decimal a, Decimal b) {
    // Both together may have 56 digits: shorten the longer one until the product fits.
    auto length = [](Wide n) {
        int count = 0;
        for (; n != 0; n /= 10) ++count;
        return count;
    };
    // A product of up to 37 digits fits into 128 bits; the constructor then brings it down to 28.
    while (length(a.digits) + length(b.digits) > 37) {
        Decimal& longer = length(a.digits) > length(b.digits) ? a : b;
        if (longer.scale == 0) break;
        longer.digits = divided(longer.digits, 10, Decimal::Half::Even);
        --longer.scale;
    }
    return Decimal(a.digits * b.digits, a.scale + b.scale);
}

Decimal operator/(Decimal a, Decimal b) {
    if (b.digits == 0) return 0;
    Wide whole = a.digits / b.digits, rest = a.digits % b.digits;
    int scale = a.scale - b.scale;
    // Long division, one more digit a turn: 1 / 0.25 starts as 1 / 25 with scale -2 and reaches 4
    // at scale 0.
    while (rest != 0 && !tooWide(whole * 10) && scale < mostDigits) {
        rest *= 10;
        whole = whole * 10 + rest / b.digits;
        rest %= b.digits;
        ++scale;
    }
    if (scale < 0) {
        // The division ended early: 5 / 0.5 is 1 with scale -1, so 10.
        whole *= power(-scale);
        scale = 0;
    }
    return Decimal(whole, scale);
}

std::strong_ordering operator<=>(Decimal a, Decimal b) {
    Wide wholeA = a.digits / power(a.scale), wholeB = b.digits / power(b.scale);
    if (wholeA != wholeB) return wholeA <=> wholeB;
    // Rests keep the sign of their number, so negative ones compare rightly, and brought to 28
    // places they stay below 10^28.
    Wide restA = a.digits % power(a.scale), restB = b.digits % power(b.scale);
    return restA * power(mostDigits - a.scale) <=> restB * power(mostDigits - b.scale);
}

Decimal Decimal::rounded(int places, Half half) const {
    if (scale <= places) return *this;
    return Decimal(divided(digits, power(scale - places), half), places);
}

Decimal Decimal::cut(int places) const {
    if (scale <= places) return *this;
    return Decimal(digits / power(scale - places), places);
}

int Decimal::places() const { return scale; }

long long Decimal::whole() const { return static_cast<long long>(digits / power(scale)); }

double Decimal::value() const { return decimalNumber(text()).value_or(0); }

std::string Decimal::text() const {
    Wide rest = digits < 0 ? -digits : digits;
    std::string result;
    // Goes from the last digit to the first and is turned round at the end; running on up to
    // `scale` gives 0.05 its leading zeros.
    for (int place = 0; rest != 0 || place <= scale; ++place) {
        if (place == scale && scale > 0) result += '.';
        result += static_cast<char>('0' + static_cast<int>(rest % 10));
        rest /= 10;
    }
    if (digits < 0) result += '-';
    std::reverse(result.begin(), result.end());
    return result;
}

std::string Decimal::text(int places) const {
    std::string result = rounded(places).text();
    if (places <= 0) return result;
    auto point = result.find('.');
    if (point == result.npos) {
        point = result.size();
        result += '.';
    }
    result.resize(point + 1 + places, '0');
    return result;
}
