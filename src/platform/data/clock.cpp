/*
 * Gives the system's time, or a held one shared by all callers.
 */
#include "platform/data/clock.h"

#include <chrono>
#include <cmath>
#include <optional>

namespace {
// With fractions, so that short steps add up: three of 0.4 move `now` by one second.
std::optional<double> held;
}

std::int64_t Clock::now() {
    if (held) return static_cast<std::int64_t>(std::floor(*held));
    return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
}

std::tm Clock::local(std::int64_t time) {
    std::time_t seconds = time;
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return parts;
}

void Clock::set(std::int64_t time) { held = static_cast<double>(time); }
void Clock::pass(double seconds) {
    if (held) *held += seconds;
}
void Clock::release() { held.reset(); }
