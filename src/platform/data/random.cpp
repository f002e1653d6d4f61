/*
 * Draws 64-bit numbers from a single counter-like state and scales them to the range asked for.
 * chance() starts from the clock, dice() from a fixed seed.
 */
#include "platform/data/random.h"

#include <chrono>

// SplitMix64: small, quick and even enough for play.
std::uint64_t Random::next() {
    std::uint64_t z = (state += 0x9e3779b97f4a7c15u);
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9u;
    z = (z ^ (z >> 27)) * 0x94d049bb133111ebu;
    return z ^ (z >> 31);
}

int Random::between(int first, int last) {
    if (last <= first) return first;
    std::uint64_t count = static_cast<std::uint64_t>(std::int64_t{last} - first) + 1;
    // Multiplying instead of taking a remainder uses the upper bits: for 1 to 6, a draw in the
    // middle gives 6 / 2 = 3, so 4.
    return static_cast<int>(first + static_cast<std::int64_t>((next() >> 32) * count >> 32));
}

float Random::between(float first, float last) {
    // 24 bits fit a float exactly, and dividing by the largest of them lets `last` itself come up.
    return first + (last - first) * (static_cast<float>(next() >> 40) / static_cast<float>((1 << 24) - 1));
}

Random& chance() {
    static Random source(static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()));
    return source;
}

Random& dice() {
    static Random source(1);
    return source;
}
