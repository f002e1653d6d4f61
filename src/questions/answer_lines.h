// Sums as one reads them, for the lists behind a round's result and elsewhere: "12 ÷ 4 = 3". After a wrong answer the
// right one follows in brackets: "12 ÷ 4 = 2 (3)". What was right stands between <right> and </right>, what was wrong
// between <wrong> and </wrong>.
#pragma once
#include <string>
#include <string_view>

std::string printedSign(char sign);                                        // "×" for '*', "÷" for '/', "−" for '-'
std::string rowSign(char sign);                                            // the same for rows and keys: "-" for '-'
std::string shownSign(std::string_view sign);                              // with a blank on each side
std::string withPowers(const std::string& text);                           // "3⁴" for "3^4", in a plain text
std::string withMinus(const std::string& text);                            // "−3" for "-3", as it is printed
std::string remainderText(long long rest);                                 // "r 5", as schools write it
std::string withRemainder(float dividend, float divisor, float quotient);  // "61 r 5"
std::string spaced(std::string equation);                                  // "5 × □ = 25" for "5*□=25"

// What the child gave, and the right answer after a slip.
std::string answered(bool isWrong, const std::string& given, const std::string& answer);
