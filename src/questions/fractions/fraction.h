// A fraction as it is written: 6/8 stays 6/8.
#pragma once
#include <compare>
#include <string>
#include <string_view>

struct Fraction {
    int top = 0, bottom = 1;

    static Fraction read(std::string_view text);  // "6/8"; "6" is 6/1
    std::string text() const;
    std::string decimal() const;  // "0.75"
    Fraction lowest() const;
    Fraction times(int factor) const { return {top * factor, bottom * factor}; }  // as much, in smaller parts
    bool operator==(const Fraction&) const = default;                             // written alike
    std::strong_ordering comparedTo(const Fraction& other) const {
        return 1LL * top * other.bottom <=> 1LL * other.top * bottom;
    }
};
