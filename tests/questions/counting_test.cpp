/*
 * Draws rounds of counting, ordering and comparing questions and looks for faults in them. The
 * name overloads give a question a text that is the same for its mirror image, and faultsOf uses
 * them while it draws ten questions in two goes and checks each one. Rounds that are drawn
 * otherwise call faultsIn themselves. A check returns an empty text if nothing is wrong.
 * everyCount binds the checks to their settings for the suite, and the last test covers the
 * cleaning of stored settings.
 */
#include "questions/counting/counting.h"

#include <algorithm>

#include "every_round.h"
#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "questions/counting/clocks.h"
#include "questions/counting/compare_sums.h"
#include "questions/counting/decimals_in_order.h"
#include "questions/counting/make_number.h"
#include "questions/counting/order_fractions.h"
#include "questions/counting/sequences.h"
#include "questions/fractions/fraction.h"

namespace {
// faultsOf looks these overloads up where it is defined, so one for a new kind of question belongs
// above it.
std::string name(const HiddenNumber& q) { return joined({std::to_string(q.first), std::to_string(q.hidden)}, " "); }
std::string name(const Steps& q) { return std::to_string(q.step) + testing::PrintToString(q.hidden); }
std::string name(const SmallSum& q) {  // 4 + 3 is 3 + 4
    return std::to_string(std::max(q.first, q.second)) + q.sign + std::to_string(std::min(q.first, q.second));
}
std::string name(const NumberToMake& q) { return name(q.right); }
// The order is that of texts, so 10 comes before 8. That does no harm: it just has to be the same
// from both sides.
std::string name(const std::string& left, const std::string& right) {  // 8 □ 3 is 3 □ 8
    return std::min(left, right) + "□" + std::max(left, right);
}
std::string name(const NumberPair& q) { return name(std::to_string(q.left), std::to_string(q.right)); }
std::string name(const DecimalPair& q) { return name(q.left, q.right); }
// Names the two sums first and then the pair, so swapping numbers within a sum or the sides of the
// pair changes nothing.
std::string name(const SumPair& q) { return name(name(q.left), name(q.right)); }
std::string name(const NumbersToOrder& q) { return joined(q.numbers, ","); }
std::string name(const ClockTime& q) { return q.text(); }
std::string name(const Tallies& q) { return testing::PrintToString(q.groups); }
std::string name(const NumberRow& q) { return testing::PrintToString(q.numbers) + testing::PrintToString(q.gaps); }

// No sign is right in nearly all pairs.
template <class Pair>
std::string faultOfSigns(const std::vector<Pair>& round) {
    // In a round of ten, a sign may be right five times at most, so always picking the same one
    // wins no more than half.
    for (const char* sign : {"<", "=", ">"})
        if (std::ranges::count(round, sign, &Pair::sign) > 5) return std::string(sign) + " comes too often";
    return "";
}

// Ten questions, drawn in two goes, as some games do.
template <class Question, class Draw, class Fault>
std::string faultsOf(Draw draw, Fault fault) {
    std::vector<Question> round;
    // The second go gets the questions of the first, and must add five without repeating any of
    // them.
    for (int half : {5, 5}) draw(round, half);
    if (round.size() != 10) return "only " + std::to_string(round.size());
    // Just questions that have a sign function are checked for it. SmallSum keeps its sign as a
    // plain member, so q.sign() doesn't compile for it and the check is left out.
    if constexpr (requires(Question q) { q.sign(); })
        if (auto often = faultOfSigns(round); !often.empty()) return often;
    return faultsIn(round, fault, [](const Question& q) { return name(q); });
}

std::string hiddenNumbers(int endAt) {
    auto draw = [&](auto& round, int count) { addHiddenNumbers(round, count, endAt); };
    return faultsOf<HiddenNumber>(draw, [&](const HiddenNumber& q) {
        // The row is five numbers long: up to 20 it can begin with 16 at the latest. hidden is a
        // place in it, from 0 to 4.
        return q.first > 0 && q.first + 4 <= endAt && q.hidden >= 0 && q.hidden < 5 ? "" : "wrong row";
    });
}

std::string neighbours(int endAt, const std::string& kinds) {
    auto draw = [&](auto& round, int count) { addNeighbours(round, count, endAt, kinds); };
    return faultsOf<HiddenNumber>(draw, [&](const HiddenNumber& q) {
        // Turns the hidden place among three numbers into the digit used in the settings: the
        // first is kind 2, the middle one 3 and the last 1.
        const char kind = "231"[q.hidden];
        // The setting -1 allows all three kinds. It must be compared as a whole, since its 1 alone
        // would allow just one.
        return q.first > 0 && q.first + 2 <= endAt && (kinds == "-1" || kinds.find(kind) != kinds.npos) ? "" : "wrong";
    });
}

std::string steps() {
    return faultsOf<Steps>(addSteps, [](const Steps& q) -> std::string {
        // The row needs a visible start, at least four numbers, and a last one within 100.
        if (q.hidden.size() < 4 || q.hidden[0] || q.number(0) < 1 || q.number(q.hidden.size() - 1) > 100)
            return "another row";
        for (size_t i = 1; i < q.hidden.size(); ++i)
            if (!q.hidden[i] && !q.hidden[i - 1]) return "is too easy";
        return "";
    });
}

std::string pairs(int endAt) {
    auto draw = [&](auto& round, int count) { addPairs(round, count, endAt); };
    return faultsOf<NumberPair>(draw, [&](const NumberPair& q) {
        return std::min(q.left, q.right) > 0 && std::max(q.left, q.right) <= endAt ? "" : "out of range";
    });
}

std::string smallSums(char sign, int from, int to) {
    auto draw = [&](auto& round, int count) { addSmallSums(round, count, sign, from, to); };
    return faultsOf<SmallSum>(draw, [&](const SmallSum& q) {
        // Only the two numbers have to stay within the upper end. The answer may pass it, as 8 + 7
        // does with an end of 10, but it can't fall below the lower one.
        return std::min({q.first, q.second, q.answer()}) >= from && std::max(q.first, q.second) <= to ? ""
                                                                                                      : "out of range";
    });
}

// What is to be put in order has one.
std::string faultInOrder(const NumbersToOrder& q, size_t count) {
    std::vector<Fraction> values;
    for (const std::string& number : q.numbers) {
        // Decimals become whole parts of 10000 so that they compare exactly: 0.5 and 0.50 both
        // give 5000, and 1.25 gives 12500.
        const Decimal hundreds = Decimal::read(number).value_or(0) * 10000;
        const Fraction value = number.find('/') != number.npos ? Fraction::read(number)
                                                               : Fraction{static_cast<int>(hundreds.whole()), 10000};
        // Equal values count as a fault even if written differently, as 1/2 and 2/4, because their
        // order could not be told.
        for (const Fraction& other : values)
            if (value.comparedTo(other) == 0) return "has no order";
        values.push_back(value);
    }
    return values.size() == count ? "" : "wrong count";
}

std::string numbersToOrder(int endAt) {
    auto draw = [&](auto& round, int count) { addNumbersToOrder(round, count, endAt); };
    return faultsOf<NumbersToOrder>(draw, [](const NumbersToOrder& q) { return faultInOrder(q, 5); });
}

std::string decimalsToOrder(int length) {
    auto draw = [&](auto& round, int count) { addDecimalsToOrder(round, count, length); };
    return faultsOf<NumbersToOrder>(draw, [](const NumbersToOrder& q) { return faultInOrder(q, 4); });
}

std::string decimalsToCompare(bool areAlike) {
    auto draw = [&](auto& round, int count) { addDecimalsToCompare(round, count, areAlike); };
    return faultsOf<DecimalPair>(draw, [&](const DecimalPair& q) {
        if (q.left.find('.') == q.left.npos || q.right.find('.') == q.right.npos) return "has no point";
        // The same place of the point means equally many digits before it: 3.25 and 4.7 are alike,
        // 3.25 and 14.7 aren't.
        return !areAlike || q.left.find('.') == q.right.find('.') ? "" : "aren't alike";
    });
}

std::string fractionsToOrder(bool isMixed) {
    std::vector<NumbersToOrder> round;
    addFractionsToOrder(round, 10, isMixed);
    // The order turns after the sixth question. The size comes first in the condition, so a
    // shorter round is never read past its end.
    if (round.size() != 10 || round[5].isFalling || !round[6].isFalling) return "another round";
    auto fault = [&](const NumbersToOrder& q) -> std::string {
        std::set<int> bottoms;
        for (auto& text : q.numbers) bottoms.insert(Fraction::read(text).bottom);
        // Mixed fractions must have four different bottoms, the others must share one.
        return bottoms.size() == (isMixed ? 4 : 1) ? faultInOrder(q, 4) : "wrong";
    };
    return faultsIn(round, fault, [](auto& q) { return name(q); });
}

std::string comparedSums(const std::string& digits, const std::string& operations) {
    auto draw = [&](auto& round, int count) { addSumsToCompare(round, count, digits, operations); };
    // Counts through the whole round, not for each pair, so it lives outside the lambda. One such
    // sum in ten pairs is let through, a second is a fault.
    int easyOnes = 0;  // 8 ÷ 8, 5 − 5
    return faultsOf<SumPair>(draw, [&](const SumPair& q) -> std::string {
        for (const SmallSum& sum : {q.left, q.right}) {
            // The two texts run side by side: the minus is at place 1 of the signs, and place 1 of
            // the letters is S.
            if (operations.find("ASMD"[std::string("+-*/").find(sum.sign)]) == operations.npos) return "another sign";
            // If the answer times the divisor doesn't lead back to the first number, something was
            // left over: 7 ÷ 2 would give 3, and 3 × 2 is 6.
            if (sum.sign == '/' && sum.answer() * sum.second != sum.first) return "has a remainder";
            const bool isEasy = sum.first == sum.second && (sum.sign == '-' || sum.sign == '/');
            if (isEasy && ++easyOnes > 1) return "leaves nothing to do";
        }
        const auto [less, more] = std::minmax(q.left.answer(), q.right.answer());
        if (more > 2 * less + 3) return "is seen at once";
        return "";
    });
}

// How many numbers fit the gap: each step is as long as the one before, or longer by as much, or all doubles or halves.
int readingsOf(NumberRow q) {
    int readings = 0;
    auto& n = q.numbers;
    for (n[q.gaps[0]] = 1; n[q.gaps[0]] <= 200; ++n[q.gaps[0]]) {
        bool isSteady = true, isTimes = true;
        for (size_t i = 2; i < n.size(); ++i) {
            // Three numbers grow by the same factor if the middle one squared equals the product
            // of the outer two: 3, 6, 12 has 36 = 36. This avoids dividing.
            isTimes &= n[i] * n[i - 2] == n[i - 1] * n[i - 1];
            // Compares four numbers, so it starts with the fourth. In 2, 4, 7, 11 the steps grow
            // by one, and 11 − 2 = 9 is three times the middle step 7 − 4.
            isSteady &= i < 3 || n[i] - n[i - 3] == 3 * (n[i - 1] - n[i - 2]);
        }
        // A number that fits both readings is counted once.
        readings += isSteady || isTimes;
    }
    return readings;
}

std::string sequences(int rule) {
    std::vector<NumberRow> round;
    addNumberRows(round, 5, rule);
    if (round.size() != 5) return "too few";
    auto fault = [&](const NumberRow& q) -> std::string {
        // Rules 6 and 7 leave two blanks. Their rows skip the next check, which can fill just one.
        if (q.gaps.size() != (rule == 6 || rule == 7 ? 2 : 1)) return "other blanks";
        if (q.gaps.size() == 1 && readingsOf(q) != 1) return "another number is right, too";
        auto [least, most] = std::ranges::minmax(q.numbers);
        return least > 0 && most <= 100 ? "" : "out of range";
    };
    return faultsIn(round, fault, [](auto& q) { return name(q); });
}

std::string shapes(int level) {
    std::vector<ShapeRow> round;
    addShapeRows(round, 10, level);
    std::set<int> rules;
    for (auto& q : round) rules.insert(q.rule);
    // Ten rows must follow ten different rules, so a rule that comes twice means that another is
    // missing.
    return rules.size() == 10 ? "" : "a rule is missing";
}

std::string clocks(int difficulty) {
    auto draw = [&](auto& round, int count) { addTimes(round, count, difficulty); };
    return faultsOf<ClockTime>(draw, [&](const ClockTime& q) {
        const bool isTime = q.hour >= 1 && q.hour <= 12 && q.minutes >= 0 && q.minutes < 60;
        // The first difficulty keeps to quarters of an hour, the other to steps of five minutes.
        return isTime && q.minutes % (difficulty == 1 ? 15 : 5) == 0 ? "" : "wrong";
    });
}

std::string tallies(int level) {
    std::vector<Tallies> round;
    addTallies(round, 10, level);
    if (round.size() != 10) return "too few";
    auto fault = [&](const Tallies& q) {
        // The place in the round comes from the address, so this works only while q refers to an
        // element of round and not to a copy.
        int total = q.groups[0] + q.groups[1] + q.groups[2], index = static_cast<int>(&q - round.data());
        // On the first level the three opening questions have 5 marks at most and the rest 10 to
        // 15. Above it, 12 to 30 hold throughout.
        bool fits = level > 1 ? total >= 12 && total <= 30 : index < 3 ? total <= 5 : total >= 10 && total <= 15;
        auto [least, most] = std::ranges::minmax(q.groups);
        // No group may be empty, so the small totals lie between 3 and 5.
        return fits && least > 0 && most < 16 ? "" : "wrong";
    };
    return faultsIn(round, fault, [](auto& q) { return name(q); });
}

std::string madeNumbers(const MakeNumberSettings& s) {
    std::vector<NumberToMake> round;
    addNumbersToMake(round, 10, s);
    if (round.size() != 10) return "only " + std::to_string(round.size());
    auto fault = [&](const NumberToMake& q) -> std::string {
        // A limit for the start holds for the first three questions, again told by their address.
        // If it is 0, they may go up to 100 like the rest.
        int most = s.firstRoundTo > 0 && &q < &round[3] ? s.firstRoundTo : 100;
        if (std::max(q.right.first, q.right.second) > most) return "too large";
        auto wrong = wrongSums(q.right, 4, s);
        for (auto& each : wrong) {
            auto parts = split(each, " ");
            // The choices are written with printed signs, which must be turned back into plain
            // ones before SmallSum can work out the answer. The printed ones take several bytes,
            // so they are compared as strings.
            const char sign = parts[1] == "−" ? '-' : parts[1] == "×" ? '*' : parts[1] == "÷" ? '/' : '+';
            const int answer = SmallSum{std::stoi(parts[0]), sign, std::stoi(parts[2])}.answer();
            // If the right sum is 8 + 4, an offered 9 + 3 makes 12 as well, and the child could be
            // marked wrong for a right choice.
            if (answer == q.right.answer() || answer < 0) return "offers " + each;
        }
        // What is left to find are faults in the texts themselves, so the right sum goes in as it
        // is written.
        return faultsInChoices(wrong, q.right.text(), 4);
    };
    return faultsIn(round, fault, [](auto& q) { return name(q); });
}

std::vector<WayToTest> everyCount() {
    std::vector<WayToTest> ways;
    int number = 0;
    // One counter numbers all kinds together, so no two names are alike even where a kind comes
    // with many settings.
    auto add = [&](const std::string& kind, auto faults) { ways.push_back({kind + std::to_string(++number), faults}); };
    for (int endAt : {20, 99}) add("hidden", [=] { return hiddenNumbers(endAt); });
    for (auto [endAt, kinds] : {std::pair{20, "1"}, {50, "23"}, {100, "-1"}})
        add("neighbours", [=] { return neighbours(endAt, kinds); });
    for (int endAt : {10, 99}) add("order", [=] { return numbersToOrder(endAt); });
    for (int endAt : {5, 10}) add("pairs", [=] { return pairs(endAt); });
    add("steps", steps);
    for (auto [sign, from, to] : {std::tuple{'+', 1, 10}, {'-', 1, 10}, {'-', 1, 15}, {'+', 2, 5}, {'-', 2, 9}})
        add("smallSums", [=] { return smallSums(sign, from, to); });
    for (int length : {0, 2, 3}) add("decimalOrder", [=] { return decimalsToOrder(length); });
    for (int kind : {1, 2}) {
        add("decimals", [=] { return decimalsToCompare(kind == 1); });
        add("fractionOrder", [=] { return fractionsToOrder(kind == 2); });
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

TEST(ComparedSums, StoredSettingsArePutRight) {
    // Digits above 2 become 2, a wrong order is put right, and what has no usable digit falls back
    // to 1.
    for (auto [raw, digits] : {std::pair{"", "1"}, {"-1", "1"}, {"21", "12"}, {"13", "12"}, {"3", "2"}, {"x", "1"}})
        EXPECT_EQ(cleanDigits(raw), digits) << raw;
    EXPECT_EQ(cleanOperations("DA"), "AD");
    // The -1 holds none of the four letters, so addition is left as the default.
    EXPECT_EQ(cleanOperations("-1"), "A");
}
