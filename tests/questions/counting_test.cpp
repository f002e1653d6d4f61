#include "questions/counting/counting.h"

#include <algorithm>

#include "every_round.h"
#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "platform/data/number.h"
#include "questions/counting/clocks.h"
#include "questions/counting/compare_sums.h"
#include "questions/counting/decimals_in_order.h"
#include "questions/counting/make_number.h"
#include "questions/counting/order_fractions.h"
#include "questions/counting/sequences.h"
#include "questions/fractions/fraction.h"

namespace {
using Questions = std::vector<CountingQuestion>;
using enum CountingTask;

std::string name(const CountingQuestion& q) {
    return joined({general(q.first), q.sign, general(q.second), general(q.answer), q.shown}, " ");
}

std::vector<int> numbersOf(const std::string& text) {
    std::vector<int> numbers;
    for (const std::string& part : split(text, ",")) numbers.push_back(readInt(part, -999));
    return numbers;
}

int order(double a, double b) { return (a > b) - (a < b); }

std::string faultOfCounting(const CountingQuestion& q, const CountingSettings& s) {
    auto isInside = [&](int number) { return number >= s.startFrom && number <= s.endAt; };
    int a = static_cast<int>(q.first), b = static_cast<int>(q.second), answer = static_cast<int>(q.answer);
    auto shown = numbersOf(q.shown);
    bool holdsAnswer = std::find(shown.begin(), shown.end(), answer) != shown.end();
    switch (s.task) {
        case FillGaps: return holdsAnswer && shown.size() == 5 && shown[4] == shown[0] + 4 ? "" : "wrong row";
        case SmallestFirst:
            return std::set(shown.begin(), shown.end()).size() == 5 && std::all_of(shown.begin(), shown.end(), isInside)
                       ? ""
                       : "has no order";
        case CompareNumbers: return answer == order(a, b) && isInside(a) && isInside(b) ? "" : "wrong";
        case AddingStory:
        case AddThings: return answer == a + b ? "" : "wrong";
        case TakeThings: return answer == a - b && answer > 0 ? "" : "wrong";
        case TakingStory: return answer == a - b && answer > 1 ? "" : "wrong";
        case Neighbours: {
            std::set<int> all{a, b, answer};
            return std::equal(all.begin(), all.end(), shown.begin(), shown.end()) && a < b && isInside(shown[2])
                       ? ""
                       : "wrong";
        }
        case CountInSteps: {
            auto pattern = split(q.shown, ",");
            if (pattern.size() != q.fitting.size() || pattern.size() < 4 || pattern[0] != "N") return "another row";
            for (size_t i = 1; i < pattern.size(); ++i) {
                if (readInt(q.fitting[i]) - readInt(q.fitting[i - 1]) != answer) return "another step";
                if (pattern[i] == "N" && pattern[i - 1] == "N") return "is too easy";
            }
            return "";
        }
        case CountBlocks: return answer % 10 != 0 && isInside(answer) ? "" : "wrong";
        default: return isInside(answer) ? "" : "out of range";
    }
}

std::string counting(const CountingSettings& s, int total = 10) {
    Questions round;
    addCounting(round, total / 2, s);
    if (!s.isInSequence) addCounting(round, total - total / 2, s);
    if (static_cast<int>(round.size()) != (s.isInSequence ? total / 2 : total)) return "too few";
    return faultsIn(
        round, [&](auto& q) { return faultOfCounting(q, s); }, name);
}

std::string decimals(int length, bool isOrder) {
    Questions round;
    if (isOrder)
        addDecimalsToOrder(round, 10, length);
    else
        addDecimalsToCompare(round, 10, length == 1);
    if (round.size() != 10) return "too few";
    auto fault = [&](const CountingQuestion& q) -> std::string {
        auto texts = split(q.shown, ",");
        if (!isOrder)
            return texts.size() == 2 && q.answer == order(readFloat(texts[0]), readFloat(texts[1])) ? "" : "wrong";
        std::set<Decimal> values;
        for (auto& text : texts) values.insert(Decimal::read(text).value());
        return values.size() == 4 ? "" : "has no order";
    };
    return faultsIn(round, fault, name);
}

std::string fractions(int kind) {
    Questions round;
    addFractionsToOrder(round, 10, kind);
    if (round.size() != 10 || round[5].sign != "+" || round[6].sign != "-") return "another round";
    auto fault = [&](const CountingQuestion& q) {
        std::set<double> values;
        std::set<int> bottoms;
        for (auto& text : split(q.shown, ",")) {
            Fraction fraction = Fraction::read(text);
            values.insert(static_cast<double>(fraction.top) / fraction.bottom);
            bottoms.insert(fraction.bottom);
        }
        return values.size() == 4 && bottoms.size() == (kind == 0 ? 1 : 4) ? "" : "wrong";
    };
    return faultsIn(round, fault, name);
}

double valueOf(const std::string& text) {  // "7 + 5"
    auto parts = split(text, " ");
    double a = readFloat(parts.at(0)), b = readFloat(parts.at(2));
    return parts[1] == "+" ? a + b : parts[1] == "-" || parts[1] == "−" ? a - b : parts[1] == "×" ? a * b : a / b;
}

std::string comparedSums(const std::string& digits, const std::string& operations) {
    Questions round;
    addSumsToCompare(round, 10, digits, operations);
    if (round.size() != 10) return "too few";
    auto fault = [](const CountingQuestion& q) {
        auto sides = split(q.shown, "|");
        double a = valueOf(sides[0]), b = valueOf(sides[1]);
        return a == q.first && b == q.second && q.answer == order(a, b) ? "" : "wrong";
    };
    return faultsIn(round, fault, name);
}

std::string sequences(int rule) {
    Questions round;
    addNumberRows(round, 5, rule);
    if (round.size() != 5) return "too few";
    auto fault = [&](const CountingQuestion& q) -> std::string {
        auto pattern = split(q.shown, ",");
        size_t blank = std::find(pattern.begin(), pattern.end(), "_") - pattern.begin();
        if (std::count(pattern.begin(), pattern.end(), "_") != (rule == 6 || rule == 7 ? 2 : 1)) return "other blanks";
        for (auto& text : q.fitting)
            if (readInt(text) < 1 || readInt(text) > 100) return "out of range";
        return q.fitting.at(blank) == general(q.answer) ? "" : "wrong";
    };
    return faultsIn(round, fault, name);
}

std::string shapes(int level) {
    Questions round;
    addShapeRows(round, 10, level);
    std::set<std::string> rules;
    for (auto& q : round) rules.insert(q.sign);
    return rules.size() == 10 ? "" : "a rule is missing";
}

std::string clocks(int difficulty) {
    Questions round;
    addTimes(round, 10, difficulty);
    if (round.size() != 10) return "too few";
    auto fault = [&](const CountingQuestion& q) {
        int hour = readInt(q.shown.substr(0, 2)), minutes = readInt(q.shown.substr(3));
        bool isRight = hour == q.first && minutes == q.second && hour >= 1 && hour <= 12 && minutes < 60;
        return isRight && minutes % (difficulty == 1 ? 15 : 5) == 0 ? "" : "wrong";
    };
    return faultsIn(round, fault, name);
}

std::string tallies(int level) {
    Questions round;
    addTallies(round, 10, level);
    if (round.size() != 10) return "too few";
    auto fault = [&](const CountingQuestion& q) {
        auto sizes = numbersOf(q.fitting.at(0));
        int total = sizes[0] + sizes[1] + sizes[2], index = static_cast<int>(&q - round.data());
        bool fits = level > 1 ? total >= 12 && total <= 30 : index < 3 ? total <= 5 : total >= 10 && total <= 15;
        bool isDrawable =
            *std::min_element(sizes.begin(), sizes.end()) > 0 && *std::max_element(sizes.begin(), sizes.end()) < 16;
        return fits && isDrawable && sizes[readInt(q.fitting[1])] == q.answer ? "" : "wrong";
    };
    return faultsIn(round, fault, name);
}

std::string madeNumbers(const MakeNumberSettings& s) {
    Questions round;
    addNumbersToMake(round, 10, s);
    if (round.size() != 10) return "only " + std::to_string(round.size());
    auto fault = [&](const CountingQuestion& q) -> std::string {
        std::string right = makeNumberText(q);
        int most = s.firstRoundTo > 0 && &q < &round[3] ? s.firstRoundTo : 100;
        if (valueOf(right) != q.answer || q.first > most || q.second > most) return "wrong";
        auto wrong = wrongSums(q, 4, s);
        for (auto& each : wrong)
            if (valueOf(each) == q.answer || valueOf(each) != static_cast<int>(valueOf(each))) return "offers " + each;
        return faultsInChoices(wrong, right, 4);
    };
    return faultsIn(round, fault, name);
}

std::vector<WayToTest> everyCount() {
    std::vector<WayToTest> ways;
    int number = 0;
    auto add = [&](const std::string& kind, auto faults) { ways.push_back({kind + std::to_string(++number), faults}); };
    for (const CountingSettings& s : std::vector<CountingSettings>{{CountThings, 1, 10},
                                                                   {CountThings, 1, 10, true},
                                                                   {CountFrames, 1, 20},
                                                                   {CountBlocks, 11, 40},
                                                                   {CountBlocks, 11, 99},
                                                                   {FillGaps, 1, 20},
                                                                   {SmallestFirst, 1, 10},
                                                                   {SmallestFirst, 1, 99},
                                                                   {CompareNumbers, 1, 5},
                                                                   {CompareNumbers, 1, 10},
                                                                   {CountInSteps, 2, 10},
                                                                   {AddThings, 1, 10},
                                                                   {TakeThings, 1, 10},
                                                                   {TakeThings, 1, 15},
                                                                   {AddingStory, 2, 5},
                                                                   {TakingStory, 2, 9},
                                                                   {Neighbours, 1, 20, false, "1"},
                                                                   {Neighbours, 1, 50, false, "23"},
                                                                   {Neighbours, 1, 100, false, "-1"}})
        add("count", [=] { return counting(s); });
    for (int step = 2; step <= 10; ++step) add("steps", [=] { return counting({CountInSteps, step, 10, true}, 2); });
    for (int length : {0, 2, 3}) add("decimalOrder", [=] { return decimals(length, true); });
    for (int kind : {1, 2}) {
        add("decimals", [=] { return decimals(kind, false); });
        add("fractionOrder", [=] { return fractions(kind - 1); });
        add("clock", [=] { return clocks(kind); });
        add("tally", [=] { return tallies(kind); });
        add("shapes", [=] { return shapes(kind); });
    }
    for (int rule = 1; rule <= 9; ++rule) add("sequence", [=] { return sequences(rule); });
    for (std::string digits : {"1", "2", "12"})
        for (std::string operations : {"A", "S", "M", "D", "AS", "MD", "ASMD"})
            add("sums", [=] { return comparedSums(digits, operations); });
    for (std::vector<int> ends : {std::vector{50}, {100}, {50, 100}})
        for (std::string signs : {"0", "1", "2", "3", "02", "0123"})
            for (int easy : {0, 10}) add("make", [=] { return madeNumbers({ends, signs, easy}); });
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Counting, EveryRound, testing::ValuesIn(everyCount()), wayName);
}  // namespace

TEST(CountingRounds, NumberBlocksInOrderLeaveOutTheTens) {
    Questions round;
    addCounting(round, 10, {CountBlocks, 11, 21, true});
    ASSERT_EQ(round.size(), 10u);
    EXPECT_EQ(round[8].answer, 19);
    EXPECT_EQ(round[9].answer, 21);
}

TEST(ComparedSums, StoredSettingsArePutRight) {
    for (auto [raw, digits] : {std::pair{"", "1"}, {"-1", "1"}, {"21", "12"}, {"13", "12"}, {"3", "2"}, {"x", "1"}})
        EXPECT_EQ(cleanDigits(raw), digits) << raw;
    EXPECT_EQ(cleanOperations("DA"), "AD");
    EXPECT_EQ(cleanOperations("-1"), "A");
}
