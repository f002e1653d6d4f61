/*
 * Draws block numbers and targets, and finds the blocks that make a sum by trying them in order
 * and taking back what fails.
 */
#include "games/additup/number_sums.h"

#include <algorithm>
#include <numeric>

#include "platform/data/random.h"

int drawBlockNumber() {
    float part = chance().between(0.f, 1.f);
    // A fifth are 1 to 3, three tenths 4 to 6, and half 7 to 9.
    int lowest = part < 0.2f ? 1 : part < 0.5f ? 4 : 7;
    return chance().between(lowest, lowest + 2);
}

int drawTarget(std::vector<int> numbers, int most, int last) {
    if (numbers.empty()) return 0;
    int target = 0;
    for (int tries = 0; tries < 500; ++tries) {
        chance().shuffle(numbers);
        auto count = std::min<std::ptrdiff_t>(chance().between(2, 3), std::ssize(numbers));
        target = std::accumulate(numbers.begin(), numbers.begin() + count, 0);
        // If no try fits, the last one stands.
        if (target <= most && target != last) break;
    }
    return target;
}

namespace {
// Relies on numbers above 0. For 8 from 6, 3, 5: 6 leaves 2, which nothing fills, so it is taken
// back; 3 and 5 fit, places 1 and 2.
bool complete(const std::vector<int>& numbers, size_t from, int missing, std::vector<size_t>& taken) {
    if (missing == 0) return true;
    for (size_t i = from; i < numbers.size(); ++i) {
        if (numbers[i] > missing) continue;
        taken.push_back(i);
        if (complete(numbers, i + 1, missing - numbers[i], taken)) return true;
        taken.pop_back();
    }
    return false;
}
}  // namespace

std::vector<size_t> findSum(const std::vector<int>& numbers, int sum) {
    std::vector<size_t> taken;
    if (sum > 0) complete(numbers, 0, sum, taken);
    return taken;
}
