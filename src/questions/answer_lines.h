// Sums as one reads them: "12 ÷ 4 = 3".
#pragma once
#include <string>
#include <string_view>

std::string printedSign(char sign);                  // "×" for '*', "÷" for '/', "−" for '-'
std::string rowSign(char sign);                      // the same for rows and keys: "-" for '-'
std::string shownSign(std::string_view sign);        // with a blank on each side
std::string withPowers(const std::string& text);     // "3⁴" for "3^4", in a plain text
std::string withMinus(const std::string& text);      // "−3" for "-3", as it is printed
std::string remainderText(const std::string& rest);  // "r 5", as schools write it
std::string withRemainder(const std::string& quotient, const std::string& rest);  // "61 r 5"
std::string spaced(std::string equation);                                         // "5 × □ = 25" for "5*□=25"
