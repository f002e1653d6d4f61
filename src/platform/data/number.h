// Numbers as text and back, always with a point, whatever the device's language is.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string general(float value);             // at most 7 digits: "0.1", "1234567", "1.234568E+07", "1E-05"
std::string fixed(double value, int places);  // "78.50"; never "-0.00"

std::string withoutZeros(std::string number);  // in front: "7" for "007"

std::optional<int> wholeNumber(std::string_view text);       // the whole text must be one
std::optional<double> decimalNumber(std::string_view text);  // the same; "." is the point

// Lenient: what is no number reads as `otherwise`. Blanks around it don't matter.
int readInt(std::string_view text, int otherwise = 0);
float readFloat(std::string_view text, float otherwise = 0);
