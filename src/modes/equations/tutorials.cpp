// How x is found, and how a pair of scales is levelled.
#include "modes/equations/balanced_mode.h"
#include "platform/data/characters.h"
#include "play/tutorial/lines.h"

namespace {
// The cast to a reference throws std::bad_cast when the live game is not an EquationMode, so these
// tutorials can be opened only from such a game.
const EquationAlgebraDetail& question() { return dynamic_cast<EquationMode&>(*GameMode::live()).asked(); }

std::string withTimes(const std::string& expression) { return replaced(expression, "*", "×"); }
}  // namespace

class AlgebraTutorial : public LinesTutorial {
    std::vector<SolutionLine> lines() override {
        const EquationAlgebraDetail& q = question();
        const std::string &x = q.FirstNumberStr, &b = q.SecondNumberStr, &c = q.AnsStr, &sign = q.operatorType;
        // For 5x=35 the game writes the way as the fraction 35/5, while the explanation beside it
        // says 35÷5; with other signs both are the same.
        std::string task = sign == "*" ? b + "x=" + c : "x" + (sign == "/" ? "÷" : sign) + b + "=" + c,
                    way = c + inverseSign(sign) + b, asInGame = sign == "*" ? c + "/" + b : way;
        return {{task}, {"x=" + asInGame, "x=" + way}, {"x=" + x, way + "=" + x, {2, 3, 4}, {2}}};
    }
};
static Registered<AlgebraTutorial> algebra;

class BalancedEquationTutorial : public LinesTutorial {
    std::vector<SolutionLine> lines() override {
        const EquationAlgebraDetail& q = question();
        WayToLevel way = wayToLevel(q);
        // Counted in numbers and signs, _+3=5+4 has its left side at 0 to 2, "=" at 3 and its
        // right side at 4 to 6. This picks the side without the blank.
        std::vector<int> fullSide = q.balancedAnsPlace < "3" ? std::vector{4, 5, 6} : std::vector{0, 1, 2};
        return {{withTimes(replaced(q.BalanceMainEquation, "_", emptyBox(q.AnsStr)))},
                {withTimes(way.full) + "=" + way.weight, "", fullSide},
                {withTimes(way.back) + "=" + q.AnsStr},
                {withTimes(replaced(q.BalanceMainEquation, "_", q.AnsStr))},
                {way.weight + "=" + way.weight}};
    }
};
static Registered<BalancedEquationTutorial> balanced;
