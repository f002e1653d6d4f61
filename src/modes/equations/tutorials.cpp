// How x is found, and how a pair of scales is levelled.
#include "engines/expressions/evaluator.h"
#include "modes/equations/equation_mode.h"
#include "platform/data/characters.h"
#include "play/tutorial/lines.h"

namespace {
const EquationAlgebraDetail& question() { return dynamic_cast<EquationMode&>(*GameMode::live()).asked(); }

std::string withTimes(const std::string& expression) { return replaced(expression, "*", "×"); }
}  // namespace

class AlgebraTutorial : public LinesTutorial {
    std::vector<SolutionLine> lines() override {
        const EquationAlgebraDetail& q = question();
        const std::string &x = q.FirstNumberStr, &b = q.SecondNumberStr, &c = q.AnsStr, &sign = q.operatorType;
        std::string task = sign == "*" ? b + "x=" + c : "x" + (sign == "/" ? "÷" : sign) + b + "=" + c,
                    way = c + inverseSign(sign) + b;
        return {{task}, {"x=" + way}, {"x=" + x, way + "=" + x, {2, 3, 4}, {2}}};
    }
};
static Registered<AlgebraTutorial> algebra;

// What the full side weighs, then what is missing on the other one.
class BalancedEquationTutorial : public LinesTutorial {
    std::vector<SolutionLine> lines() override {
        const EquationAlgebraDetail& q = question();
        auto sides = split(q.BalanceMainEquation, "=");
        bool isLeftOpen = q.balancedAnsPlace < "3", isFirst = q.balancedAnsPlace == "1" || q.balancedAnsPlace == "3";
        std::string open = sides[isLeftOpen ? 0 : 1], full = sides[isLeftOpen ? 1 : 0],
                    weight = std::to_string(wholeValue(full).value_or(0));
        size_t at = open.find_first_of("+-*", 1);
        if (at == open.npos) at = open.find("÷");
        std::string sign = open.compare(at, 2, "÷") == 0 ? "÷" : open.substr(at, 1);
        std::string partner = isFirst ? open.substr(at + sign.size()) : open.substr(0, at);
        bool takesFromPartner = !isFirst && (sign == "-" || sign == "÷");  // 9 − □ = 4: 9 − 4
        std::string back =
            takesFromPartner ? partner + sign + weight : weight + inverseSign(sign == "÷" ? "/" : sign) + partner;
        std::string level = replaced(q.BalanceMainEquation, "_", q.AnsStr);
        return {{withTimes(replaced(q.BalanceMainEquation, "_", emptyBox(q.AnsStr)))},
                {withTimes(full) + "=" + weight, "", isLeftOpen ? std::vector{4, 5, 6} : std::vector{0, 1, 2}},
                {withTimes(back) + "=" + q.AnsStr},
                {withTimes(level)},
                {weight + "=" + weight}};
    }
};
static Registered<BalancedEquationTutorial> balanced;
