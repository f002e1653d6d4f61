/*
 * Reads and prints numbers by way of one template for parsing and two small printers. Parsing
 * trims the text, drops one plus and accepts a number only if it uses up everything left. The
 * strict readers return nothing otherwise, and the lenient ones build on them and put the caller's
 * fallback in its place.
 */
#include "platform/data/number.h"

#include <charconv>
#include <cmath>
#include <cstdlib>

#include "platform/data/characters.h"

namespace {
#ifdef _LIBCPP_VERSION  // it reads only whole numbers so far
std::from_chars_result from_chars(const char* from, const char* end, double& value) {
    constexpr std::string_view signs = "0123456789.-+eE";
    char* last = const_cast<char*>(from);
    // strtod() alone would also skip blanks and take "inf", "nan" or "0x10". It needs a zero at
    // the end, which holds because read() passes the text of a std::string.
    if (from != end && *from != '+' && std::string_view(from, end).find_first_not_of(signs) == signs.npos)
        value = std::strtod(from, &last);
    return {last, last == from ? std::errc::invalid_argument : std::errc{}};
}
#endif
using std::from_chars;

template <class Number>
std::optional<Number> read(std::string_view from) {
    const std::string trimmedText = trimmed(from);
    std::string_view text = trimmedText;
    // from_chars() knows no plus, so "+5" is read as "5". "+-5" keeps its plus and fails, or it
    // would pass as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number value{};
    auto [end, error] = from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    return value;
}
}  // namespace

std::string withoutZeros(std::string number) {
    // The last digit before the point stays: "000" becomes "0", "007.5" becomes "7.5", and "0.5"
    // is left alone.
    const size_t digits = std::min(number.find_first_not_of("0123456789"), number.size());
    return number.erase(0, std::min(number.find_first_not_of('0'), std::max<size_t>(digits, 1) - 1));
}

std::string general(float value) {
    char text[32];
    auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general, 7).ptr;
    for (char* c = text; c != end; ++c)
        if (*c == 'e') *c = 'E';
    std::string result(text, end);
    return result == "-0" ? "0" : result;
}

std::string fixed(double value, int places) {
    char text[400];
    auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::fixed, places).ptr;
    std::string result(text, end);
    // -0.004 with two places prints as "-0.00". Nothing but zeros is left of it, so the minus
    // goes.
    if (result.starts_with('-') && result.find_first_not_of("-0.") == result.npos) result.erase(0, 1);
    return result;
}

std::optional<int> wholeNumber(std::string_view text) { return read<int>(text); }

std::optional<double> decimalNumber(std::string_view text) {
    auto value = read<double>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

int readInt(std::string_view text, int otherwise) { return wholeNumber(text).value_or(otherwise); }

float readFloat(std::string_view text, float otherwise) {
    return static_cast<float>(decimalNumber(text).value_or(otherwise));
}
