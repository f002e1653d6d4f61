// Exact decimal numbers, for sums that must not suffer from binary fractions: 0.1 + 0.2 is 0.3.
// They hold up to 28 digits; a result that needs more is rounded to fit.
#pragma once
#include <compare>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>

class Decimal {
public:
    Decimal(int value = 0) : digits(value) {}
    Decimal(std::floating_point auto) = delete;                 // it would lose what is behind the point: see from
    static std::optional<Decimal> read(std::string_view text);  // "-12.50"
    static Decimal from(double value);                          // to 15 digits, so that 0.1 is 0.1

    Decimal operator-() const;
    friend Decimal operator+(Decimal a, Decimal b);
    friend Decimal operator-(Decimal a, Decimal b) { return a + -b; }
    friend Decimal operator*(Decimal a, Decimal b);
    friend Decimal operator/(Decimal a, Decimal b);  // to 28 digits; 0 when b is 0
    friend bool operator==(Decimal a, Decimal b) { return a.digits == b.digits && a.scale == b.scale; }
    friend std::strong_ordering operator<=>(Decimal a, Decimal b);

    enum class Half { Even, Up };  // up: away from zero
    Decimal rounded(int places, Half half = Half::Even) const;
    Decimal cut(int places) const;  // drops what is behind the places
    int places() const;             // digits behind the point, closing zeros not counted
    bool isWhole() const { return places() == 0; }
    long long whole() const;  // without what is behind the point
    double value() const;
    std::string text() const;            // as short as possible: "12.5"
    std::string text(int places) const;  // rounded and filled up: "12.50"

private:
    using Wide = __int128;
    Decimal(Wide digits, int scale);
    Wide digits = 0;  // the number is digits / 10^scale
    int scale = 0;
};
