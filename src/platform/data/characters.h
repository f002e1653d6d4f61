// Texts are UTF-8. Where a sign is counted or cut, use these: "×", "√" and "²" are one sign each, not two or three.
#pragma once
#include <string>
#include <string_view>
#include <vector>

std::u32string decoded(std::string_view text);  // what is damaged becomes U+FFFD
std::string encoded(std::u32string_view signs);
std::string encoded(char32_t sign);
constexpr bool isDigit(char32_t sign) { return sign >= U'0' && sign <= U'9'; }
int signCount(std::string_view text);
std::string withoutCase(std::string_view text);  // to compare names: "ANN" and "ann" become the same
std::string asSeen(std::string_view text);       // the same for all that look alike, but for their case
std::string trimmed(std::string_view text);      // without blanks around it

std::vector<std::string> split(std::string_view text, std::string_view separator);  // "a,,b" has three parts
std::string joined(const std::vector<std::string>& parts, std::string_view separator);
std::string replaced(std::string text, std::string_view what, std::string_view with);  // everywhere
std::string superscript(std::string_view number);                                      // "12" becomes "¹²"
