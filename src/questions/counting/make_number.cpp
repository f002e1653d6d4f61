/*
 * Draws sums that make a given number, and wrong sums to offer beside them. Both use the same
 * draw, which picks the result first and then splits it, so that divisions come out even. That
 * draw may return numbers outside the limits, and its callers have to sort these out. For the
 * questions, signs and ends are dealt out beforehand in equal shares; the wrong sums take signs in
 * turn and stay near the right one.
 */
#include "questions/counting/make_number.h"

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
std::vector<char> signsOf(const MakeNumberSettings& s) {
    std::vector<char> signs;
    for (char digit : s.signs)
        if (digit >= '0' && digit <= '3') signs.push_back("+-*/"[digit - '0']);
    return signs.empty() ? std::vector{'+'} : signs;
}

// Both numbers and the result lie between 2 and `endAt`, the numbers up to `largest`.
SmallSum draw(char sign, int endAt, int largest) {
    largest = std::min(largest, endAt);
    if (sign == '+') {
        // The second number isn't checked here: a result of 15 with 3 as the first leaves 12, even
        // if `largest` is 10. A difference can likewise start from too large a number, 8 + 9 = 17.
        // addNumbersToMake rejects both.
        int result = chance().between(4, std::min(endAt, 2 * largest));
        int first = chance().between(2, std::min(result, largest));
        return {first, sign, result - first};
    }
    if (sign == '-') {
        int result = chance().between(2, largest - 2), second = chance().between(2, largest);
        return {result + second, sign, second};
    }
    int result = chance().between(sign == '*' ? 4 : 2, sign == '*' ? endAt : largest / 2);
    if (sign == '/') {
        int second = chance().between(2, largest / result);
        return {result * second, sign, second};
    }
    auto factors = innerDivisors(result);
    // The empty sum is 0 + 0. Both callers reject it, one for numbers below 2, the other for a
    // result of 0.
    if (factors.empty()) return {};
    int first = chance().pick(factors);
    return {first, sign, result / first};
}
}  // namespace

void addNumbersToMake(std::vector<NumberToMake>& questions, int total, const MakeNumberSettings& s) {
    std::vector<std::pair<char, int>> kinds, slots;
    for (int endAt : s.ends)
        for (char sign : signsOf(s)) kinds.emplace_back(sign, endAt);
    // Ten questions of four kinds make shares of 3, 3, 2 and 2. There has to be at least one end,
    // or there would be no kinds to share.
    for (int i = 0; i < total; ++i) slots.push_back(kinds[i % kinds.size()]);
    chance().shuffle(slots);
    const size_t before = questions.size();
    drawUntil(total, 1000, [&] {
        const size_t added = questions.size() - before;
        // The slot depends on the questions added so far, so a rejected draw is repeated with the
        // same sign and end.
        auto [sign, endAt] = slots[added];
        // Below 4 no difference could be drawn, as its result runs from 2 to `largest` - 2.
        int largest = s.firstRoundTo > 3 && added < 3 ? s.firstRoundTo : endAt;
        SmallSum made = draw(sign, endAt, largest);
        if (std::min(made.first, made.second) < 2 || std::max(made.first, made.second) > largest) return false;
        return addNew(questions, {made}, [](const NumberToMake& each) { return each.right.inOrder(); });
    });
}

std::vector<std::string> wrongSums(const SmallSum& right, int total, const MakeNumberSettings& s) {
    const auto signs = signsOf(s);
    const int endAt = *std::ranges::max_element(s.ends), target = right.answer();
    // Up to 10 the numbers move by at most 3, above that by a quarter of the larger one: 5 for 20,
    // and 6 from 24 on.
    const int larger = std::max(right.first, right.second), spread = larger < 11 ? 3 : std::clamp(larger / 4, 3, 6);
    auto near = [&](int number) {
        return chance().between(std::max(number - spread, 2), std::min(number + spread, endAt));
    };
    auto closest = [&](char sign) {
        // The best of eight draws, by the distance of its result from the target. Changing the
        // factors a little would move a product much further.
        SmallSum best = draw(sign, endAt, endAt);
        for (int i = 0; i < 7; ++i)
            if (SmallSum next = draw(sign, endAt, endAt);
                std::abs(next.answer() - target) < std::abs(best.answer() - target))
                best = next;
        return best;
    };
    const int turn = chance().below(static_cast<int>(signs.size()));
    auto candidate = [&](const std::vector<SmallSum>& all) {
        // Starts with a random sign and moves on as the list grows, so that the wrong sums don't
        // all share one sign.
        char sign = signs[(turn + all.size()) % signs.size()];
        if (sign == '*' || sign == '/') return closest(sign);
        if (chance().oneIn(4)) return closest(chance().pick(signs));
        return SmallSum{near(right.first), sign, near(right.second)};
    };
    auto fits = [&](const SmallSum& made, auto&) {
        int result = made.answer();
        // A sum with the target as its result would be a second right choice.
        return result > 0 && result <= endAt && result != target && made.second > 0 && made.first <= endAt;
    };
    auto beside = [&](int step) { return SmallSum{target, '+', step}; };
    std::vector<std::string> list;
    for (const SmallSum& made : wrongChoices(right, total, candidate, fits, beside)) list.push_back(made.text());
    return list;
}
