#include "questions/counting/make_number.h"

#include "platform/data/random.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
struct Making {
    int first = 0;
    char sign = '+';
    int second = 0;

    bool operator==(const Making&) const = default;
    int result() const { return resultOf(first, sign, second); }
    std::string text() const { return std::to_string(first) + shownSign({&sign, 1}) + std::to_string(second); }
};

Making rightOne(const CountingQuestion& q) {
    return {static_cast<int>(q.first), q.sign[0], static_cast<int>(q.second)};
}

std::vector<char> signsOf(const MakeNumberSettings& s) {
    std::vector<char> signs;
    for (char digit : s.signs)
        if (digit >= '0' && digit <= '3') signs.push_back("+-*/"[digit - '0']);
    return signs.empty() ? std::vector{'+'} : signs;
}

// Both numbers and the result lie between 2 and `endAt`, the numbers up to `largest`.
Making draw(char sign, int endAt, int largest) {
    largest = std::min(largest, endAt);
    if (sign == '+') {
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
    if (factors.empty()) return {};
    int first = chance().pick(factors);
    return {first, sign, result / first};
}
}  // namespace

void addNumbersToMake(std::vector<CountingQuestion>& questions, int totalQuestion, const MakeNumberSettings& s) {
    std::vector<std::pair<char, int>> kinds, slots;
    for (int endAt : s.ends)
        for (char sign : signsOf(s)) kinds.emplace_back(sign, endAt);
    for (int i = 0; i < totalQuestion; ++i) slots.push_back(kinds[i % kinds.size()]);
    chance().shuffle(slots);
    const size_t before = questions.size();
    drawUntil(totalQuestion, 1000, [&] {
        const size_t added = questions.size() - before;
        auto [sign, endAt] = slots[added];
        int largest = s.firstRoundTo > 3 && added < 3 ? s.firstRoundTo : endAt;
        Making made = draw(sign, endAt, largest);
        if (std::min(made.first, made.second) < 2 || std::max(made.first, made.second) > largest) return false;
        CountingQuestion question = equation(made.first, std::string(1, sign), made.second, made.result());
        return addNew(questions, question, &CountingQuestion::first, &CountingQuestion::second,
                      &CountingQuestion::sign);
    });
}

std::string makeNumberText(const CountingQuestion& question) { return rightOne(question).text(); }

std::vector<std::string> wrongSums(const CountingQuestion& question, int totalOptionCount,
                                   const MakeNumberSettings& s) {
    const Making right = rightOne(question);
    const auto signs = signsOf(s);
    const int endAt = *std::ranges::max_element(s.ends), target = right.result();
    const int larger = std::max(right.first, right.second), spread = larger < 11 ? 3 : std::clamp(larger / 4, 3, 6);
    auto near = [&](int number) {
        return chance().between(std::max(number - spread, 2), std::min(number + spread, endAt));
    };
    auto closest = [&](char sign) {
        Making best = draw(sign, endAt, endAt);
        for (int i = 0; i < 7; ++i)
            if (Making next = draw(sign, endAt, endAt);
                std::abs(next.result() - target) < std::abs(best.result() - target))
                best = next;
        return best;
    };
    const int turn = chance().below(static_cast<int>(signs.size()));
    auto candidate = [&](const std::vector<Making>& all) {
        char sign = signs[(turn + all.size()) % signs.size()];
        if (sign == '*' || sign == '/') return closest(sign);
        if (chance().oneIn(4)) return closest(chance().pick(signs));
        return Making{near(right.first), sign, near(right.second)};
    };
    auto fits = [&](const Making& made, auto&) {
        int result = made.result();
        return result > 0 && result <= endAt && result != target && made.second > 0 && made.first <= endAt;
    };
    auto beside = [&](int step) { return Making{target, '+', step}; };
    std::vector<std::string> list;
    for (const Making& made : wrongChoices(right, totalOptionCount, candidate, fits, beside))
        list.push_back(made.text());
    return list;
}
