// A moment as it is written in the child's language and in the country of its device: "3. Feb. 2026", "Feb 3, 2026".
#pragma once
#include <cstdint>
#include <string>

std::string dateText(std::int64_t time);  // seconds since 1970
std::string dateAndTimeText(std::int64_t time);
