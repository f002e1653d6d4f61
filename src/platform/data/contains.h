// Two questions that every text is asked.
#pragma once
#include <algorithm>
#include <initializer_list>
#include <string_view>

inline bool has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }
inline bool isOneOf(std::string_view text, std::initializer_list<std::string_view> all) {
    return std::find(all.begin(), all.end(), text) != all.end();
}
