/*
 * Makes rounds of sums under many settings and checks each question by arithmetic of its own. The
 * functions whose names begin with every build lists of WayToTest, a name with a function that
 * makes a round and returns its faults as text, and the EveryRound suites run them. faultOf holds
 * the rules for one question under given settings, and faultsIn applies it to a round. The single
 * tests further down look at what one question can't show: order, repeats, how often something
 * comes, and whether a setting yields its whole range.
 */
#include "questions/sums/sums.h"

#include "every_round.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "questions/sums/drills.h"
#include "questions/sums/follow_up.h"

namespace {
using Questions = std::vector<Sum>;

std::string name(const Sum& q) { return q.first.text() + q.sign + q.second.text(); }

// Worked out the long way round, so that it can't share a mistake with the generator.
std::string faultOf(const Sum& q, const SumSettings& s) {
    const long long a = q.first.whole(), b = q.second.whole(), c = q.third.value_or(0).whole(),
                    answer = q.answer().whole();
    if (a < s.startFrom || a > s.endTo) return "out of range";
    if (answer < 0 || b <= 0 || c < 0) return "negative";
    // tens is the value of the column being compared: 1, 10, 100 and so on. It begins at 0 where
    // the setting neither forbids nor demands a carry, and then the loops, which need tens > 0,
    // don't run.
    int tens = s.carrying == Carrying::None || s.carrying == Carrying::All ? 1 : 0;
    bool carries = false;
    if (s.sign == '+') {
        if (a + b + c != answer) return "wrong";
        // 47+38 with All gives last = 47 / 10 = 4, so just the units are looked at, and 7 + 8 = 15
        // counts as a carry. With None last is the total, so 51+62 is caught by its tens, 5 + 6 =
        // 11. Adding digits without the carry from the right is enough, since the first carry of a
        // sum comes from a column that received none.
        long long last = s.carrying == Carrying::All ? std::max(a, b) / 10 : a + b;  // no digit stands above the others
        for (; tens > 0 && tens <= last; tens *= 10) carries |= a / tens % 10 + b / tens % 10 > 9;
    } else if (s.sign == '-') {
        if (answer + b + c != a) return "wrong";
        // The rightmost borrow happens in a column nothing was borrowed from yet, so comparing the
        // plain digits finds out whether there is one. 94-38 borrows because 4 < 8, and 47-12
        // doesn't, as 7 >= 2 and 4 >= 1.
        for (; tens > 0 && tens <= a; tens *= 10) carries |= a / tens % 10 < b / tens % 10;
    } else if (s.sign == '*') {
        return a * b != answer ? "wrong" : a > 9 && b == 1 ? "leaves nothing to do" : "";
    } else {
        // In a division carries stands for a remainder, so None means that it comes out even and
        // All that something is left: 24/3 leaves nothing and 25/3 leaves 1. Any and the number
        // line also demand an even division; Mixed accepts both.
        carries = a % b != 0;
        if (answer != a / b) return "wrong";
        if (s.carrying == Carrying::Any || s.isOnNumberLine) return carries ? "has a remainder" : "";
    }
    if (s.carrying == Carrying::None && carries) return "carries";
    return s.carrying == Carrying::All && !carries ? "doesn't carry" : "";
}

std::string sums(int total, const SumSettings& s) {
    Questions round;
    addSums(round, total, s);
    if (round.size() != static_cast<size_t>(total)) return std::to_string(round.size()) + " questions";
    return faultsIn(
        round, [&](auto& q) { return faultOf(q, s); }, name);
}

// The buttons of the column board with all ranges, and all choices of carries, borrows and remainders.
std::vector<WayToTest> everySum() {
    struct Button {
        std::string name;
        char sign;
        int digits, secondDigits;
        bool growing = false;
        int numbers = 2;
    };
    std::vector<Button> buttons;
    for (char sign : {'+', '-'}) {
        std::string word = sign == '+' ? "plus" : "minus";
        for (int digits = 1; digits <= 6; ++digits)
            buttons.push_back({word + std::to_string(digits), sign, digits, 0, digits > 3});
        buttons.push_back({word + "2and1", sign, 2, 1});
        buttons.push_back({word + "3and2", sign, 3, 2});
        buttons.push_back({word + "FullLength4", sign, 4, 0});
        buttons.push_back({word + "ThreeNumbers", sign, 3, 0, false, 3});
    }
    for (char sign : {'*', '/'})
        for (int digits = 1; digits <= 4; ++digits)
            for (int second = 1; second <= std::min(digits, 3); ++second)
                if (sign == '*' || second < 3)
                    buttons.push_back(
                        {(sign == '*' ? "times" : "by") + std::to_string(digits) + "and" + std::to_string(second), sign,
                         digits, second});
    std::vector<WayToTest> ways;
    for (const Button& b : buttons) {
        // first becomes the smallest number with that many digits. Three digits give 100, so the
        // whole range is 100 to 999, Easy 100 to 400 and Medium 401 to 999, which meet without
        // overlap. One digit has just the whole range.
        int first = 1;
        for (int i = 1; i < b.digits; ++i) first *= 10;
        struct Range {
            std::string name;
            int from, to;
        };
        std::vector<Range> ranges{{"", first, first * 10 - 1}};
        if (b.digits > 1)
            ranges.insert(ranges.end(), {{"Easy", first, first * 4}, {"Medium", first * 4 + 1, first * 10 - 1}});
        for (const Range& range : ranges)
            for (int choice = 0; choice < 4; ++choice)
                for (bool isFirst : {false, true}) {
                    if ((b.sign == '*' && choice < 3) || (isFirst && b.sign != '/' && b.sign != '*')) continue;
                    SumSettings s{.sign = b.sign, .startFrom = range.from, .endTo = range.to};
                    s.secondDigits = b.secondDigits, s.numbers = b.numbers, s.growing = b.growing;
                    s.carrying = static_cast<Carrying>(choice), s.isFirstRound = isFirst;
                    // A one-digit sum has no column below its leading one, so faultOf would refuse
                    // it under All whatever the numbers are. Any switches that rule off. The four
                    // choices then test the same settings, and the number in the name still keeps
                    // the names apart.
                    if (b.name.find("Full") != b.name.npos || (b.sign != '/' && b.digits == 1))
                        s.carrying = Carrying::Any;
                    ways.push_back({b.name + range.name + "_" + std::to_string(choice) + (isFirst ? "First" : ""),
                                    [s] { return sums(10, s); }});
                }
    }
    for (char sign : {'+', '-', '*', '/'})
        ways.push_back({"line" + std::to_string(ways.size()), [sign] {
                            SumSettings s{.sign = sign, .isOnNumberLine = true};
                            if (sign == '/') s.endTo = 9;
                            Questions round;
                            addSums(round, 10, s);
                            // The check gets a wider end than the generator. Divisions are asked
                            // for with endTo 9, yet faultOf compares the first number, the
                            // dividend, with this limit, and so accepts one up to 20.
                            s.endTo = 20;
                            return round.size() == 10 ? faultsIn(
                                                            round, [&](auto& q) { return faultOf(q, s); }, name)
                                                      : "too few";
                        }});
    return ways;
}

// As the column board asks them, one question at a time.
std::vector<WayToTest> everyEasyMath() {
    std::vector<WayToTest> ways;
    for (char sign : {'+', '-', '*', '/'})
        for (int digits = 2; digits <= 6; ++digits) {
            auto round = [=] {
                Questions all;
                for (int i = 0; i < 10; ++i) {
                    // The length of the second number is drawn anew for each question. Plus and
                    // minus pass it on as it is; for times and by a length above 1 becomes the
                    // range 11 to 19. From three digits up the first number is narrowed to 10 to
                    // 19, except in plus and minus when the second is one digit shorter: 4 digits
                    // with 3 keep the default, 4 with 2 don't.
                    int second = chance().between(1, digits);
                    RoundNumberSettings s{.sign = sign, .firstDigits = digits};
                    bool isTimesOrBy = sign == '*' || sign == '/';
                    if (isTimesOrBy && second > 1) s.secondFrom = 11, s.secondTo = 19;
                    if (!isTimesOrBy) s.secondDigits = second;
                    if (isTimesOrBy ? digits > 2 : digits > 2 && second + 1 != digits) s.firstFrom = 10, s.firstTo = 19;
                    addRoundNumbers(all, 1, s);
                }
                SumSettings allowed{.sign = sign, .startFrom = 1, .endTo = 999999};
                return all.size() < 8 ? "too few"
                                      : faultsIn(
                                            all, [&](auto& q) { return faultOf(q, allowed); }, name);
            };
            ways.push_back({std::string(sign == '+'   ? "plus"
                                        : sign == '-' ? "minus"
                                        : sign == '*' ? "times"
                                                      : "by") +
                                std::to_string(digits),
                            round});
        }
    return ways;
}

// After each kind of question, an easier and a harder one.
std::vector<WayToTest> everyFollowUp() {
    std::vector<WayToTest> ways;
    const Sum kinds[] = {{4, '+', 3},
                         {47, '+', 38},
                         {12, '+', 3},
                         {12, '+', 34, 6},
                         {94, '-', 38},
                         {47, '*', 3},
                         {84, '/', 4},
                         {847, '/', 7},
                         {56, '/', 14},
                         {780, '/', 26},
                         {Decimal(13) / 4, '+', Decimal(29) / 20},
                         {Decimal(57) / 8, '-', Decimal(3) / 2}};
    // last refers to an element of the local array, but [=] stores a copy of the Sum, so the
    // functions remain valid after kinds is gone.
    for (const Sum& last : kinds)
        for (bool isEasy : {false, true})
            ways.push_back({"after" + std::to_string(ways.size()), [=]() -> std::string {
                                Questions round{last, {60, last.sign, 12}};
                                addFollowUp(round, 1, isEasy);
                                if (round.size() != 3) return "none";
                                const Sum& q = round[1];
                                if (q.answer() <= 0) return name(q) + " is wrong";
                                // Both numbers are brought to whole ones by the larger count of
                                // places, so that the digit helpers can be used. 3.25+1.45 has two
                                // places, which gives 325 and 145.
                                const int one = powerOfTen(std::max(q.first.places(), q.second.places()));
                                const long long a = (q.first * one).whole(), b = (q.second * one).whole();
                                if (q.sign == '-' && isEasy && borrows(a, b)) return name(q) + " borrows";
                                if (!last.first.isWhole()) return "";
                                if (digitCount(a) != digitCount(last.first.whole()))
                                    return name(q) + " has another shape";
                                if (q.sign == '+' && carries(a, b) == isEasy) return name(q) + " carries or doesn't";
                                if (q.sign == '*' && b == 1) return name(q) + " leaves nothing to do";
                                for (int place = 2; place < 8; ++place) addFollowUp(round, place, isEasy);
                                return faultsIn(
                                    round, [](auto&) { return ""; }, name);
                            }});
    return ways;
}

std::string doubles(int total, int from, int to) {
    Questions round;
    addDoubles(round, total, from, to);
    auto fault = [&](const Sum& q) { return q.first == q.second && q.first >= from && q.first <= to ? "" : "wrong"; };
    return round.size() == static_cast<size_t>(total) ? faultsIn(round, fault, name) : "too few";
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(Sums, EveryRound, testing::ValuesIn(everySum()), wayName);

INSTANTIATE_TEST_SUITE_P(Doubles, EveryRound,
                         testing::Values(WayToTest{"upTo9", [] { return doubles(8, 2, 9); }},
                                         WayToTest{"twoDigits", [] { return doubles(10, 10, 99); }}),
                         wayName);

INSTANTIATE_TEST_SUITE_P(EasyMath, EveryRound, testing::ValuesIn(everyEasyMath()), wayName);

INSTANTIATE_TEST_SUITE_P(FollowUps, EveryRound, testing::ValuesIn(everyFollowUp()), wayName);

// The 7 stands second, except in 7*1 to 7*20. Subtraction begins where the answer is 0, so 7-7 to
// 20-7 are 20 - 7 + 1 = 14 questions. endTo is 140 because the largest dividend is 20 * 7.
TEST(Tables, AreAskedInOrder) {
    struct {
        char sign;
        const char *first, *last;
        int count;
    } cases[] = {
        {'+', "1+7", "20+7", 20}, {'-', "7-7", "20-7", 14}, {'*', "7*1", "7*20", 20}, {'/', "7/7", "140/7", 20}};
    for (auto& c : cases) {
        Questions table;
        addTable(table, 20, c.sign, 7);
        ASSERT_EQ(table.size(), static_cast<size_t>(c.count));
        EXPECT_EQ(name(table.front()), c.first);
        EXPECT_EQ(name(table.back()), c.last);
        SumSettings any{.sign = c.sign, .startFrom = 1, .endTo = 140};
        EXPECT_EQ(faultsIn(
                      table, [&](auto& q) { return faultOf(q, any); }, name),
                  "");
    }
}

// After three from 2 to 5, five more from 2 to 9 use up the eight there are. The last two have to
// repeat, but the ninth question mustn't be the same as the eighth.
TEST(Doubles, ComeAgainOnlyWhenAllWereAsked) {
    Questions round;
    addDoubles(round, 3, 2, 5);
    addDoubles(round, 5, 2, 9);
    addDoubles(round, 2, 2, 9);
    ASSERT_EQ(round.size(), 10u);
    EXPECT_EQ(faultsIn(
                  Questions(round.begin(), round.begin() + 8), [](auto&) { return ""; }, name),
              "");
    EXPECT_NE(round[7].first, round[8].first);
}

TEST(Sums, EndWhenNothingFits) {
    Questions round;
    // Two numbers from 51 up have tens of at least 5 each, and 5 + 5 = 10 already carries. With
    // nothing to ask the round stays empty.
    addSums(round, 10, {.startFrom = 51, .endTo = 99, .carrying = Carrying::None});
    EXPECT_TRUE(round.empty());
}

TEST(Sums, ComeTurnedRoundOnlyWhereThereIsNothingElse) {
    auto turned = [](const SumSettings& settings, int count) {
        Questions round;
        addSums(round, count, settings);
        EXPECT_EQ(round.size(), static_cast<size_t>(count));
        // A multiset forgets the order, so 3+4 and 4+3 count as one, and the difference in size is
        // the number of turned ones. A missing third number goes in as 0.
        std::set<std::multiset<Decimal>> different;
        for (const Sum& q : round) different.insert({q.first, q.second, q.third.value_or(0)});
        return round.size() - different.size();
    };
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(turned({.startFrom = 1, .endTo = 9}, 20), 0);
        EXPECT_EQ(turned({.startFrom = 1, .endTo = 9, .numbers = 3}, 20), 0);
        EXPECT_EQ(turned({.sign = '*', .startFrom = 11, .endTo = 15, .secondDigits = 2}, 10), 0);
        EXPECT_EQ(turned({.sign = '*'}, 30), 0);
    }
    // From 2 to 4 there are six pairs without regard to order and nine with it, so eight questions
    // can't do without turned ones.
    EXPECT_GT(turned({.startFrom = 2, .endTo = 4}, 8), 0);
}

TEST(Sums, DivideOneDigitByOneOnlyLaterAndThreeTimes) {
    Questions round;
    addSums(round, 10, {.sign = '/'});
    auto isByOne = [](auto& q) { return q.second == 1; };
    EXPECT_EQ(std::count_if(round.begin(), round.end(), isByOne), 3);
    EXPECT_FALSE(isByOne(round[0]) || isByOne(round[1]));
}

TEST(Sums, LeaveARemainderInHalfOfAMixedRound) {
    Questions round;
    addSums(round, 10, {.sign = '/', .startFrom = 100, .endTo = 999, .carrying = Carrying::Mixed});
    auto comesOut = [](auto& q) { return q.first == q.answer() * q.second; };
    EXPECT_EQ(std::count_if(round.begin(), round.end(), comesOut), 5);
}

TEST(Sums, CarryInHalfOfAMixedRound) {
    for (int digits : {2, 3, 6}) {
        Questions round;
        addSums(round, 10, sized({.carrying = Carrying::Mixed}, digits));
        const int first = powerOfTen(digits - 1);
        // Taking both numbers modulo first cuts off the leading digit, as faultOf does for All.
        // 47+82 becomes 7 and 2, which doesn't count as carrying although 4 + 8 is above 9.
        auto carriesWithin = [&](const Sum& q) { return carries(q.first.whole() % first, q.second.whole() % first); };
        EXPECT_EQ(std::ranges::count_if(round, carriesWithin), 5);
    }
}

TEST(Sums, BeginSmallOnTheNumberLine) {
    for (char sign : {'+', '-', '*', '/'}) {
        Questions round;
        addSums(round, 10, {.sign = sign, .isOnNumberLine = true});
        for (int i = 0; i < 3; ++i) EXPECT_LE(std::max(round[i].first, round[i].second), 6) << name(round[i]);
    }
}

// What a range that ends one short, or a test that is too strict, leaves out for ever.
TEST(Sums, AllThatASettingAllowsComeAndNoOthers) {
    struct {
        const char* name;
        char sign;
        int digits, secondDigits;
        Carrying carrying;
        int to = 0;
    } cases[] = {
        {"38-15", '-', 2, 0, Carrying::None, 40},     {"32-15", '-', 2, 0, Carrying::All, 40},
        {"7+8", '+', 1, 0, Carrying::None},           {"7-2", '-', 1, 0, Carrying::All},
        {"24+3", '+', 2, 1, Carrying::None},          {"27+5", '+', 2, 1, Carrying::All},
        {"24-3", '-', 2, 1, Carrying::None},          {"23-5", '-', 2, 1, Carrying::All},
        {"23-5 or 24-3", '-', 2, 1, Carrying::Mixed}, {"7*9", '*', 1, 1, Carrying::Mixed},
        {"24*9", '*', 2, 1, Carrying::Mixed},         {"24/3", '/', 2, 1, Carrying::None},
        {"25/3", '/', 2, 1, Carrying::All},
    };
    for (auto& c : cases) {
        SumSettings s = sized({.sign = c.sign, .carrying = c.carrying}, c.digits, c.secondDigits);
        if (c.to > 0) s.endTo = c.to;
        std::set<std::string> allowed, came;
        for (int a = s.startFrom; a <= s.endTo; ++a)
            for (int b = s.secondDigits == 0 ? s.startFrom
                         : s.sign == '/'     ? 2
                                             : 1;
                 b <= (s.secondDigits == 0 ? s.endTo : 9); ++b) {
                const Sum q{a, c.sign, b};
                SumSettings exact = s;
                // As in everySum, one digit can't carry by faultOf's rule, so Any takes its place
                // for the check. The generator still gets the setting from the table.
                if (c.digits == 1) exact.carrying = Carrying::Any;
                if (q.answer() > 0 && faultOf(q, exact).empty()) allowed.insert(name(q));
            }
        // Thirty thousand questions are drawn, while the largest case allows 810, which is 90
        // first numbers times 9 second ones. So a question that is missing afterwards is hardly
        // bad luck.
        for (int i = 0; i < 3000; ++i) {
            Questions round;
            addSums(round, 10, s);
            for (const Sum& q : round) came.insert(name(q));
        }
        std::string missing, wrong;
        for (auto& q : allowed)
            if (!came.contains(q)) missing += q + " ";
        for (auto& q : came)
            if (!allowed.contains(q)) wrong += q + " ";
        EXPECT_EQ(missing, "") << c.name;
        EXPECT_EQ(wrong, "") << c.name;
    }
}

TEST(Round, BeginsWithAnotherQuestionThanTheLastOneEndedWith) {
    std::vector<Sum> round{{8, '/', 4}, {6, '/', 3}};
    EXPECT_EQ(begin(round, {{6, '/', 3}, {9, '/', 3}}), 2);
    EXPECT_EQ(round[0].first, 9);
    EXPECT_EQ(round[1].first, 6);
    begin(round, {{6, '/', 3}});  // there is no other one
    EXPECT_EQ(round.size(), 1u);
}

// The second call gets the vector with the first three questions still in it, so the limit of
// three holds for the ten together. In multiplications it holds for the second number as well.
TEST(Sums, NoAnswerComesMoreThanThreeTimes) {
    const SumSettings all[] = {{.sign = '-', .isOnNumberLine = true},
                               {.sign = '+', .largestSum = 9},
                               {.sign = '*'},
                               {.sign = '/'},
                               {.sign = '/', .startFrom = 10, .endTo = 99},
                               {.sign = '/', .startFrom = 10, .endTo = 99, .secondDigits = 2}};
    for (const SumSettings& settings : all)
        for (int round = 0; round < 50; ++round) {
            Questions questions;
            addSums(questions, 3, settings);  // a first round begins with easier ones
            addSums(questions, 7, settings);
            for (const Sum& each : questions) {
                EXPECT_LE(std::ranges::count(questions, each.answer(), &Sum::answer), 3) << name(each);
                if (each.sign == '*') EXPECT_LE(std::ranges::count(questions, each.second, &Sum::second), 3);
            }
        }
}
