// How x is found, and how a pair of scales is levelled.
#include "games/equations/balance_game.h"
#include "games/equations/find_x_game.h"
#include "play/tutorial/film_of.h"
#include "play/tutorial/lines.h"
#include "questions/answer_lines.h"

// Shows three lines: the equation, the way to x, and x itself. The moves name cells by their index
// in the line before and in the new one, so they depend on how both are written.
class FindXTutorial : public FilmOf<FindXGame, LinesTutorial> {
    std::vector<SolutionLine> lines() override {
        const FindX& q = game().asked();
        const bool isTurned = game().isTurned(), isFraction = q.sign == '*';  // as on the child's board
        const std::string result = std::to_string(q.result), other = std::to_string(q.other), x = std::to_string(q.x),
                          sign = rowSign(inverseSign(q.sign)),
                          way = isTurned ? other + sign + result : result + sign + other,
                          both = printedSign(inverseSign(q.sign)) + " " + other;
        // For x − 5 = 18 the 18 goes to cell 2 of "x=18+5", but to cell 4 of "x=5+18" if the child
        // has swapped the numbers.
        const std::vector<int> kept{isTurned ? 4 : 2}, moved = isTurned ? std::vector{2, 3} : std::vector{3, 4};
        // From "5x=20" to "x=20/5" the 5 in cell 0 becomes the line and the divisor in cells 3 and
        // 4.
        const std::vector<LineMove> moves =
            isFraction ? std::vector<LineMove>{{{1}, {0}}, {{2}, {1}}, {{3}, {2}}, {{0}, {3, 4}, both}}
                       : std::vector<LineMove>{{{0}, {0}}, {{3}, {1}}, {{4}, kept}, {{1, 2}, moved, both}};
        // In the last step the way in cells 2 to 4 shrinks to x in cell 2.
        return {{expressionOf(q)},
                {isFraction ? "x=" + result + "/" + other : "x=" + way, "x=" + way, moves},
                {"x=" + x, way + "=" + x, {{{0}, {0}}, {{1}, {1}}}, {2, 3, 4}, {2}}};
    }
};
static Registered<FindXTutorial> findX;

// 4 + 4 = □ + 2: one side weighs 8, so the other weighs 8, too.
class BalanceTutorial : public FilmOf<BalanceGame> {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("lines", row);
        f("solved", solved);
    }

protected:
    std::vector<TutorialStep> build() override {
        const Balance& q = game().asked();
        const Side way = wayToMissing(q);
        const std::string weight = std::to_string(q.full().weight()), totals = "\n" + weight + "=" + weight;
        answer = std::to_string(q.missing());
        row->show(q.with(emptyBox(answer)) + totals + "\n" + way.text() + "=" + answer);
        solved->show(q.with("<right>" + answer + "</right>") + totals + "\n" + way.text() + "=<right>" + answer +
                     "</right>");

        // In "4+4=□+2" cells 0 to 2 are the left side, 3 is the equals sign and 4 to 6 are the
        // right side. "8=8" follows in 7 to 9, "8−2=6" in 10 to 14. Here full is 0, box 4, partner
        // 6, fullTotal 7 and openTotal 9.
        const int open = q.isLeftOpen ? 0 : 4, full = 4 - open;
        const int box = open + (q.isFirstOpen ? 0 : 2), partner = open + (q.isFirstOpen ? 2 : 0);
        fullTotal = full == 0 ? 7 : 9;
        const int openTotal = 16 - fullTotal;
        const std::string back = spaced(way.text());
        // False where the way starts with the partner, as for 9 − □ = 5; the looks below follow
        // the order in which the way is read.
        const bool isFromTotal = way.first != q.partner();
        TutorialStep weigh(spaced(q.full().text()) + " = " + weight), same(weight + " = " + weight),
            find(back + " = " + answer);
        // The numbers 1 to 5 given to the steps must match the thresholds in writeUpTo(), which
        // decide what becomes visible with each.
        weigh.look(together({at(full), at(full + 1), at(full + 2)})).make(1, at(fullTotal));
        same.bring(weight, at(fullTotal), at(openTotal), 2);
        if (isFromTotal)
            find.look(at(openTotal)).lookFar(at(partner), printedSign(way.sign));
        else
            find.look(at(partner)).look(at(openTotal), printedSign(way.sign));
        find.write(3).make(4, at(found)).bring(answer, at(found), at(box), 5);
        TutorialStep check(spaced(q.with(answer)));  // both sides, to be sure
        // Both sides pass 5 again, so this step writes nothing new.
        for (int side : {full, open})
            check.look(together({at(side), at(side + 1), at(side + 2)}))
                .make(5, at(side == full ? fullTotal : openTotal));
        return {weigh, same, find, check};
    }

    // Works from count alone and sets each cell to shown or hidden, so a smaller count takes later
    // writing away again.
    void writeUpTo(int count) override {
        row->cells()[fullTotal]->setActive(count > 0);
        for (int cell : {8, 16 - fullTotal}) row->cells()[cell]->setActive(count > 1);
        for (int cell = 10; cell < found; ++cell) row->cells()[cell]->setActive(count > 2);
        row->cells()[found]->setActive(count > 3);
        row->boxes()[0]->find("Txt")->get<Text>()->set(count > 4 ? answer : "");
    }

private:
    static constexpr int found = 14;  // the cell behind "8 − 6 ="
    Spot at(int cell) const { return withRoom(spotOf(row->cells()[cell])); }
    Ref<ExpressionRow> row, solved;
    std::string answer;
    int fullTotal = 7;
};
static Registered<BalanceTutorial> balance;
