/*
 * Puts together the ten questions of a round for each of the three kinds of solving. Each function
 * reads what the child has chosen or which level begins, turns that into the arguments of a
 * generator and returns what it adds.
 */
#include "games/solving/rounds.h"

#include <algorithm>

#include "platform/data/number.h"
#include "questions/worked_rounds.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
using Questions = std::vector<WorkedQuestion>;
constexpr int questionsOfRound = 10;

std::vector<int> templatesOfLevel(int level) {
    // Levels count from 1, so a level of 0 would reach before the table. Level 3 mixes both
    // templates; from level 5 on the list is empty.
    static const std::vector<std::vector<int>> all{{1}, {1}, {1, 2}, {2}};
    return level <= static_cast<int>(all.size()) ? all[level - 1] : std::vector<int>{};
}
}  // namespace

Questions mixedRound() {
    const Way& way = Games::way();
    const int level = readInt(Children::choice(way, levelsChosen));
    MixedDifficulty difficulty = mixedDifficulty(level, 1, 9, Children::choice(way, operatorsChosen));
    // Signs the child hasn't learned are taken out before questions are made. Squares and square
    // roots depend on one topic, cube roots on another.
    std::erase_if(difficulty.operators, [](Operation each) {
        const bool isPower = each == Operation::Exponent || each == Operation::SquareRoot;
        return (isPower && !Games::details().knows(Learned::Powers)) ||
               (each == Operation::CubeRoot && !Games::details().knows(Learned::CubeRoots));
    });
    Questions questions;
    addMixedOperations(questions, questionsOfRound, difficulty);
    return questions;
}

Questions equationRound() {
    // The values are handed on as numbers, 2 and 3, so they must not be renumbered.
    enum class Difficulty { Medium = 2, Hard };
    Questions questions;
    addEquations(questions, questionsOfRound, static_cast<int>(Games::kind<Difficulty>()));
    return questions;
}

Questions simplifyRound() {
    const int level = beginLevel();
    Questions questions;
    addExpressions(questions, questionsOfRound, templatesOfLevel(level));
    // The very first answer isn't a sum.
    auto isOneTerm = [](const WorkedQuestion& q) { return q.answer.ends_with('x') || q.answer.ends_with('y'); };
    auto first = std::find_if(questions.begin(), questions.end(), isOneTerm);
    // Only this one question moves to the front, the others keep their order. If none is found,
    // the round stays as it is.
    if (level == 1 && first != questions.end()) std::rotate(questions.begin(), first, first + 1);
    return questions;
}
