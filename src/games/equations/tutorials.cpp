// How x is found, and how a pair of scales is levelled.
#include "games/equations/balance_game.h"
#include "platform/data/characters.h"
#include "play/tutorial/lines.h"

namespace {
const EquationQuestion& question() { return dynamic_cast<FindNumberGame&>(*Game::live()).asked(); }

std::string withTimes(const std::string& expression) { return replaced(expression, "*", "×"); }
}  // namespace

class AlgebraTutorial : public LinesTutorial {
    std::vector<SolutionLine> lines() override {
        const EquationQuestion& q = question();
        const std::string &x = q.firstText, &b = q.secondText, &c = q.answerText, &sign = q.sign;
        std::string task = sign == "*" ? b + "x=" + c : "x" + (sign == "/" ? "÷" : sign) + b + "=" + c,
                    way = c + inverseSign(sign) + b, asInGame = sign == "*" ? c + "/" + b : way;
        return {{task}, {"x=" + asInGame, "x=" + way}, {"x=" + x, way + "=" + x, {2, 3, 4}, {2}}};
    }
};
static Registered<AlgebraTutorial> algebra;

class BalancedEquationTutorial : public LinesTutorial {
    std::vector<SolutionLine> lines() override {
        const EquationQuestion& q = question();
        WayToLevel way = wayToLevel(q);
        std::vector<int> fullSide = q.blankPlace < "3" ? std::vector{4, 5, 6} : std::vector{0, 1, 2};
        return {{withTimes(replaced(q.equation, "_", emptyBox(q.answerText)))},
                {withTimes(way.full) + "=" + way.weight, "", fullSide},
                {withTimes(way.back) + "=" + q.answerText},
                {withTimes(replaced(q.equation, "_", q.answerText))},
                {way.weight + "=" + way.weight}};
    }
};
static Registered<BalancedEquationTutorial> balanced;
