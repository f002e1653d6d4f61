// What lengths and areas of figures are measured in.
#pragma once
#include <algorithm>
#include <array>
#include <string_view>

inline constexpr std::array<std::string_view, 3> lengthUnits{"cm", "ft", "m"};

inline bool isUnit(std::string_view text) {  // "cm" or "cm²"
    constexpr std::string_view square = "²";
    if (text.ends_with(square)) text.remove_suffix(square.size());
    return std::ranges::find(lengthUnits, text) != lengthUnits.end();
}
