/*
 * Makes up rounds of at most ten equations from two tables of levels. A sign and the chosen level
 * names pick rows with levelsOf(), each row gets an equal share of the questions, and firstOf()
 * cuts what is too many. Apart from the lowest level of find x, the questions are shuffled before
 * the cut, so that chance decides which ones are dropped.
 */
#include "games/equations/equation_rounds.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/topics.h"

namespace {
constexpr size_t questionsOfRound = 10;

struct Level {
    // Each sign that the row serves; "+-" is for both.
    const char* signs;
    char name;  // as the child has chosen it
    int startFrom, endAt;
    SideDigits digits;
};
using enum SideDigits;

// Names the rows of mixed sizes, which levelsOf() finds by this character like the other levels.
constexpr char all = '*';
const std::vector<Level> findXLevels = {
    {"+-", '0', 2, 9, _1Dx1D}, {"+-", '1', 2, 20, _2Dx1D}, {"+-", '2', 10, 20, _2Dx2D}, {"+-", all, 2, 20, Any},
    {"*", '1', 2, 20, _2Dx1D}, {"*", '2', 10, 50, _2Dx2D}, {"*", all, 2, 50, Any},  //
    {"/", '0', 2, 9, _1Dx1D},  {"/", '1', 10, 20, _2Dx1D}, {"/", all, 2, 20, Any},
};
const std::vector<Level> balancedLevels = {
    {"+-", '1', 2, 9, _1Dx1D}, {"+-", '2', 11, 99, _2Dx2D}, {"+-", '3', 100, 999, _3Dx3D},  //
    {"*", '1', 2, 20, _2Dx1D}, {"*", '2', 11, 20, _2Dx2D},                                  //
    {"/", '1', 2, 99, _2Dx1D}, {"/", '2', 2, 99, _2Dx2D},                                   //
    {"?", '1', 2, 20, _2Dx1D}, {"?", '2', 2, 100, _2Dx2D},
};

std::vector<Level> levelsOf(const std::vector<Level>& known, char sign, const std::string& chosen) {
    std::vector<Level> ofSign, wanted;
    for (const Level& level : known)
        if (std::string(level.signs).find(sign) != std::string::npos) ofSign.push_back(level);
    for (const Level& level : ofSign)
        if (chosen.find(level.name) != std::string::npos) wanted.push_back(level);
    // If no chosen name fits, all rows of the sign are used.
    return wanted.empty() ? ofSign : wanted;
}

// As many of each level.
int shareOf(size_t levels) { return static_cast<int>((questionsOfRound + levels - 1) / levels); }

template <class Question>
std::vector<Question> firstOf(std::vector<Question> questions) {
    questions.resize(std::min(questions.size(), questionsOfRound));
    return questions;
}
}  // namespace

std::vector<FindX> findXRound(FindXKind kind, const std::string& levels, bool isFirst) {
    std::vector<FindX> questions;
    auto add = [&](char sign, int count, const Level& level) {
        addFindX(questions, count, {sign, level.startFrom, level.endAt, level.digits});
    };
    if (kind == FindXKind::Easy) {
        // 3 for each of the four signs are 12, two too many; the shuffle below decides which ones
        // go.
        for (char sign : {'+', '-', '*', '/'}) add(sign, 3, levelsOf(findXLevels, sign, {all})[0]);
    } else {
        // Relies on the order of FindXKind; Easy, which has no sign, doesn't get here.
        const char sign = "+-*/"[static_cast<int>(kind)];
        const auto wanted = levelsOf(findXLevels, sign, levels);
        const bool isLowest = levels == (sign == '*' ? "1" : "0");
        if (isFirst && isLowest) add(sign, 2, {"", all, 2, sign == '*' ? 9 : 5, wanted[0].digits});
        for (const Level& level : wanted) add(sign, shareOf(wanted.size()), level);
        // Returns before the shuffle, which would scatter the two easier questions at the front.
        if (isLowest) return firstOf(questions);
    }
    chance().shuffle(questions);
    return firstOf(questions);
}

std::vector<Balance> balancedRound(const std::string& topic, const std::string& levels) {
    std::vector<Balance> questions;
    // '?' is for topics without a single sign, and has rows of its own in the table.
    const char sign = signOf(topic) != 0 ? signOf(topic) : '?';
    const auto wanted = levelsOf(balancedLevels, sign, levels);
    for (const Level& level : wanted)
        addBalanced(questions, shareOf(wanted.size()), {sign, level.startFrom, level.endAt, level.digits});
    chance().shuffle(questions);
    return firstOf(questions);
}
