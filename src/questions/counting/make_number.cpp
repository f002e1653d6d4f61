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
    int result() const { return resultOf(first, {&sign, 1}, second); }
    std::string text() const { return std::to_string(first) + shownSign({&sign, 1}) + std::to_string(second); }
};

Making rightOne(const SumQuestion& q) { return {static_cast<int>(q.first), q.sign[0], static_cast<int>(q.second)}; }

// What the digits of a setting stand for.
template <class Value>
std::vector<Value> chosen(const std::string& digits, const std::vector<Value>& values) {
    std::vector<Value> list;
    for (char digit : digits)
        if (size_t index = static_cast<size_t>(digit - '0'); index < values.size()) list.push_back(values[index]);
    return list.empty() ? std::vector{values[0]} : list;
}
std::vector<char> signsOf(const MakeNumberSettings& s) { return chosen<char>(s.signs, {'+', '-', '*', '/'}); }
std::vector<int> endsOf(const MakeNumberSettings& s) { return chosen<int>(s.ranges, {50, 100}); }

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

void addNumbersToMake(std::vector<SumQuestion>& questions, int totalQuestion, const MakeNumberSettings& s) {
    std::vector<std::pair<char, int>> kinds, slots;
    for (int endAt : endsOf(s))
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
        SumQuestion question = equation(made.first, std::string(1, sign), made.second, made.result());
        question.kind = "MakeNumberMode";
        return addNew(questions, question, &SumQuestion::first, &SumQuestion::second, &SumQuestion::sign);
    });
}

std::string makeNumberText(const SumQuestion& question) { return rightOne(question).text(); }

std::vector<std::string> wrongSums(const SumQuestion& question, int totalOptionCount, const MakeNumberSettings& s) {
    const Making right = rightOne(question);
    const auto signs = signsOf(s);
    const auto ends = endsOf(s);
    const int endAt = *std::max_element(ends.begin(), ends.end()), target = right.result();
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
