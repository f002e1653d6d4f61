/*
 * Solves the questions of duelRound with arithmetic of its own and compares that with the answers
 * that come with them. A choice is put into the empty box of its question, or taken as the sign
 * between two sides, and both sides are worked out as floating point numbers. The tests go through
 * topics and levels and look at where the box stands, how decimals are written and which choices
 * are offered.
 */
#include "games/duel/duel_round.h"

#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "platform/data/characters.h"

namespace {
// "3/4+1/2", "2.5*4", "√49": at most one sign.
double worth(const std::string& expression) {
    // The loosest sign is tried first. "3/4+1/2" is split at the plus, and the slashes are left to
    // the calls for the two sides: 0.75 + 0.5 = 1.25. With the slash in front it would fall apart
    // in the wrong places.
    for (const char* sign : {"+", "-", "*", "÷", "^", "/"}) {
        auto sides = split(expression, sign);
        if (sides.size() < 2) continue;
        double a = worth(sides[0]), b = worth(sides[1]);
        // Only the first byte is compared. That of "÷" is none of the cases, so it divides like
        // the slash does.
        switch (*sign) {
            case '+': return a + b;
            case '-': return a - b;
            case '*': return a * b;
            case '^': return std::pow(a, b);
            default: return a / b;
        }
    }
    // Both roots take three bytes in UTF-8, so the number begins at 3 for either: "√49" gives 49
    // to the power of 1/2, which is 7.
    for (const char* root : {"√", "∛"})
        if (expression.starts_with(root))
            return std::pow(worth(expression.substr(3)), root == std::string("√") ? 1 / 2. : 1 / 3.);
    return std::stod(expression);
}

bool isTrue(const DuelQuestion& question, const std::string& answer) {
    std::string filled = question.expression;
    size_t box = filled.find("□");
    if (box == filled.npos) {
        auto sides = split(filled, "∘");
        // "3/4∘1/2" leaves a gap of 0.25, so ">" is true. The small tolerance lets sides count as
        // equal when thirds or sixths can't be held exactly.
        double gap = worth(sides.at(0)) - worth(sides.at(1));
        return answer == (std::abs(gap) < 1e-6 ? "=" : gap < 0 ? "<" : ">");
    }
    // All from the first box to the last gives way to the answer. One with a slash also takes the
    // place of whatever follows, so its box has to end the expression: "1/2+1/4=□" and "3/4" make
    // "1/2+1/4=3/4".
    size_t end = filled.rfind("□") + std::string("□").size();
    if (answer.find('/') == answer.npos)
        filled.replace(box, end - box, answer);
    else
        filled = filled.substr(0, box) + answer;
    auto sides = split(filled, "=");
    return std::abs(worth(sides.at(0)) - worth(sides.at(1))) < 1e-6;
}
}  // namespace

TEST(DuelRound, OnlyOneChoiceSolvesTheQuestionInAllTopicsAndLevels) {
    const struct {
        const char *topic, *digits, *level, *shown;
    } cases[] = {
        {"Addition", "1", "1", "+"},       {"Addition", "4", "2", "+"},       {"Subtraction", "1", "1", "-"},
        {"Subtraction", "4", "2", "-"},    {"Multiplication", "1", "1", "*"}, {"Multiplication", "4", "1", "*"},
        {"Division", "2", "1", "÷"},       {"Division", "4", "1", "÷"},       {"Fraction", "3", "1", "+"},
        {"Fraction", "4", "1", "-"},       {"Fraction", "5", "1", "∘"},       {"Fraction", "6", "1", "="},
        {"Decimal", "1", "1", "+"},        {"Decimal", "2", "3", "-"},        {"Decimal", "3", "1", "*"},
        {"Decimal", "3", "3", "*"},        {"Squareroot", "1", "0", "√"},     {"Squareroot", "1", "1", "∛"},
        {"Exponentiation", "1", "0", "^"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.topic) + " " + c.digits + " " + c.level);
        auto round = duelRound(c.topic, {20, 30, c.digits, c.level}, 6);
        EXPECT_EQ(round.size(), 20u);
        for (const DuelQuestion& question : round) {
            EXPECT_TRUE(question.expression.find(c.shown) != std::string::npos) << question.expression;
            // A comparison offers just <, = and >. The first byte of "∘" is also that of the root
            // signs, so the digits "5" are needed to single out this case.
            EXPECT_EQ(question.choices.size(), *c.shown == *"∘" && c.digits[0] == '5' ? 3u : 6u);
            // It works both ways: the answer has to be true and the other choices false. A choice
            // of 2/4 beside the answer 1/2 would fail, as it is written differently but worth the
            // same.
            for (const std::string& choice : question.choices)
                EXPECT_EQ(isTrue(question, choice), choice == question.answer) << question.expression << " " << choice;
        }
    }
}

TEST(DuelRound, MediumSumsMayMissAnyNumber) {
    std::set<size_t> places;
    // "□+3=7" counts as 0, "4+□=7" as 1 and "4+3=□" as 2. Thirty questions have to show the three
    // places.
    for (const DuelQuestion& question : duelRound("Addition", {30, 30, "2", "2"}, 4))
        places.insert(question.expression.find("□") == 0 ? 0 : question.expression.ends_with("□") ? 2 : 1);
    EXPECT_EQ(places.size(), 3u);
    for (const DuelQuestion& question : duelRound("Addition", {30, 30, "2", "1"}, 4))
        EXPECT_TRUE(question.expression.ends_with("□"));
}

TEST(DuelRound, DecimalsAreWrittenWithAllTheirPlaces) {
    for (const DuelQuestion& question : duelRound("Decimal", {20, 30, "1", "2"}, 4)) {
        // "1.25+2.50=□" becomes "1.25=2.50=□", and the first two parts are the numbers. From its
        // point on, "2.50" has three letters: the point and two places.
        auto numbers = split(replaced(question.expression, "+", "="), "=");
        for (const std::string& number : {numbers[0], numbers[1], question.answer})
            EXPECT_EQ(number.size() - number.find('.'), 3u) << number;
    }
}

// Nobody who adds fractions gets nothing.
TEST(DuelRound, SumsOfFractionsHaveSensibleChoices) {
    for (const DuelQuestion& question : duelRound("Fraction", {20, 30, "3", "1"}, 4))
        for (const std::string& choice : question.choices)
            EXPECT_FALSE(choice.starts_with("0/")) << question.expression;
}
