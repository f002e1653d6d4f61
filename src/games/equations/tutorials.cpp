// How x is found, and how a pair of scales is levelled.
#include "games/equations/balance_game.h"
#include "platform/data/characters.h"
#include "play/tutorial/lines.h"
#include "questions/answer_lines.h"

namespace {
const EquationQuestion& question() { return dynamic_cast<FindNumberGame&>(*Game::live()).asked(); }

std::string withTimes(const std::string& expression) { return replaced(expression, "*", "×"); }
}  // namespace

class AlgebraTutorial : public LinesTutorial {
    std::vector<SolutionLine> lines() override {
        const EquationQuestion& q = question();
        const std::string &x = q.firstText, &b = q.secondText, &c = q.answerText, &sign = q.sign;
        std::string task = sign == "*" ? b + "x=" + c : "x" + (sign == "/" ? "÷" : sign) + b + "=" + c,
                    way = c + inverseSign(sign) + b;
        std::vector<LineMove> moves = sign == "*"
                                          ? std::vector<LineMove>{{{1}, {0}}, {{2}, {1}}, {{3}, {2}}, {{0}, {3, 4}}}
                                          : std::vector<LineMove>{{{0}, {0}}, {{3}, {1}}, {{4}, {2}}, {{1, 2}, {3, 4}}};
        return {{task}, {"x=" + way, "", moves}, {"x=" + x, way + "=" + x, {{{0}, {0}}, {{1}, {1}}}, {2, 3, 4}, {2}}};
    }
};
static Registered<AlgebraTutorial> algebra;

// 4 + 4 = □ + 2: one side weighs 8, so the other weighs 8, too.
class BalancedEquationTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("lines", row);
        f("solved", solved);
    }

protected:
    std::vector<TutorialStep> build() override {
        const EquationQuestion& q = question();
        const WayToLevel way = wayToLevel(q);
        const std::string totals = "\n" + way.weight + "=" + way.weight;
        answer = q.answerText;
        row->show(withTimes(replaced(q.equation, "_", emptyBox(answer))) + totals);
        solved->show(withTimes(replaced(q.equation, "_", "<right>" + answer + "</right>")) + totals);

        const int open = q.isLeftOpen() ? 0 : 4, full = 4 - open;
        const int box = open + (q.isFirstOpen() ? 0 : 2), partner = open + (q.isFirstOpen() ? 2 : 0);
        fullTotal = full == 0 ? 7 : 9;
        const int openTotal = 16 - fullTotal;
        const std::string back = spaced(way.back), sign = signIn(back);
        const bool isFromTotal = back != cellText(partner) + " " + sign + " " + way.weight;
        TutorialStep weigh(spaced(way.full) + " = " + way.weight), same(way.weight + " = " + way.weight),
            find(back + " = " + answer);
        weigh.look(together({at(full), at(full + 1), at(full + 2)})).make(1, at(fullTotal));
        same.bring(way.weight, at(fullTotal), at(openTotal), 2);
        find.look(at(isFromTotal ? openTotal : partner))
            .look(at(isFromTotal ? partner : openTotal), sign)
            .make(3, at(box));
        TutorialStep check(spaced(replaced(q.equation, "_", answer)));  // both sides, to be sure
        for (int side : {full, open})
            check.look(together({at(side), at(side + 1), at(side + 2)}))
                .make(3, at(side == full ? fullTotal : openTotal));
        return {weigh, same, find, check};
    }

    void writeUpTo(int count) override {
        row->cells()[fullTotal]->setActive(count > 0);
        for (int cell : {8, 16 - fullTotal}) row->cells()[cell]->setActive(count > 1);
        row->boxes()[0]->find("Txt")->get<Text>()->set(count > 2 ? answer : "");
    }

private:
    static std::string signIn(const std::string& sum) {
        for (const char* sign : {"+", "−", "×"})
            if (sum.find(sign) != sum.npos) return sign;
        return "÷";
    }
    std::string cellText(int cell) const {
        auto text = row->cells()[cell]->getBelow<Text>(true);
        return text ? text->text() : "";
    }
    Spot at(int cell) const { return withRoom(spotOf(row->cells()[cell])); }
    Ref<ExpressionRow> row, solved;
    std::string answer;
    int fullTotal = 7;
};
static Registered<BalancedEquationTutorial> balanced;
