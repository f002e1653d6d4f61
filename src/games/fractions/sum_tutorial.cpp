// How fractions are added and subtracted: first the multiples of the denominators until they meet, then row by row what
// the child writes with the keypad.
#include <numeric>

#include "boards/steps/board.h"
#include "boards/steps/film.h"
#include "games/fractions/fraction_sum_game.h"
#include "games/fractions/sum_rows.h"
#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "play/tutorial/film_of.h"
#include "questions/answer_lines.h"

namespace {
std::string text(int number) { return std::to_string(number); }

// Each denominator once, in the order of the question: 1/4 + 3/4 + 1/6 gives 4, 6. multiplesOf
// writes its lines in this order and listOf looks them up by it.
std::vector<int> differentBottoms(const FractionSum& sum) {
    std::vector<int> bottoms;
    for (const Fraction& each : sum.numbers)
        if (std::find(bottoms.begin(), bottoms.end(), each.bottom) == bottoms.end()) bottoms.push_back(each.bottom);
    return bottoms;
}

// 4, 8, 12 and 6, 12: as far as they meet. The film has room for its counting discs, and doesn't tell yet where that
// is.
std::string multiplesOf(const FractionSum& sum, bool isSolved) {
    const int common = sum.answer().bottom;
    std::vector<std::string> lines;
    for (int bottom : differentBottoms(sum)) {
        std::vector<std::string> line;
        for (int multiple = bottom; multiple <= common; multiple += bottom) line.push_back(text(multiple));
        if (isSolved) line.back() = "<right>" + line.back() + "</right>";
        lines.push_back(joined(line, ","));
    }
    return joined(lines, isSolved ? "\n" : "\n\n");
}
}  // namespace

// Films the sum step by step. build() lays out the rows, then the methods from findCommon to add
// append the steps; each write() in them stores a state of the board in written and returns its
// number for the step. writeUpTo turns such a number back into what is to be seen. Boxes are
// addressed by position, as sumRows lays them out: seven to a fraction and its sign in the widened
// row, three in the next, two on the common line.
class FractionSumTutorial : public FilmOf<FractionSumGame> {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("question", question);
        f("multiples", multiples);
        f("solvedMultiples", solvedMultiples);
        f("board", board);
        f("solvedQuestion", solvedQuestion);
        f("solved", solved);
    }

protected:
    // The order matters: takeOrder compares with fractions and changes rows, so it comes before
    // the boards show them, and the multiples have to be shown before findCommon, as listOf reads
    // the numbers from their cells.
    std::vector<TutorialStep> build() override {
        asked = game().asked();
        fractions = asked.numbers;
        rows = sumRows(asked);
        takeOrder(game().solution());
        common = asked.answer().bottom;
        for (const auto& row : {question, solvedQuestion}) row->show(asked.text());
        multiples->show(multiplesOf(asked, false));
        solvedMultiples->object->setActive(rows.size() > 2);
        if (rows.size() == 2) {  // no multiples: the rows follow at once
            destroy(solved->object->get<Wide>());
            solved->object->setEdges({20, 8, 20, 120});
        }
        solvedMultiples->show(multiplesOf(asked, true));
        board->show(rows);
        solved->show(rows);

        if (rows.size() > 2) findCommon(), expand(), multiply();
        add();
        return std::move(steps);
    }

    // 1: the multiples stand there, too.
    void writeUpTo(int count) override {
        // 0 shows neither multiples nor rows, 1 the multiples alone, and from 2 on the count
        // stands for written[count - 2]. Row -1 of none means that no row is there yet.
        const auto& [row, boxes] = count > 1 ? written[count - 2] : none;
        multiples->object->setActive(count > 0 && row < 1 && rows.size() > 2);
        board->object->setActive(row >= 0);
        if (row >= 0) board->write(row, boxes);
    }

private:
    // So many boxes, and one that stands there before its turn.
    int write(int row, int upTo, int early = 0) {
        std::vector<bool> boxes(rows[row].boxes.size());
        std::fill_n(boxes.begin(), upTo, true);
        // Box 0 is the equals sign, so with upTo 0 the row opens with that alone. With (0, 2, 4)
        // boxes 0, 1 and 4 are there, while 2 and 3 are still missing.
        boxes[early] = true;
        written.emplace_back(row, std::move(boxes));
        return static_cast<int>(written.size()) + 1;
    }

    // The child may have written 3/6 + 2/6 where the question has them the other way round.
    void takeOrder(const std::vector<StepRow>& written) {
        const size_t last = rows.size() - 1;
        alike.resize(fractions.size());
        std::iota(alike.begin(), alike.end(), 0);
        // Of four rows, last is 3: row 1 has the widened fractions worked out, row 2 the common
        // line. Of two rows, the common line is row 0, and alike keeps the order of the question.
        if (last > 1) alike = takeRow(last - 2, written);
        added = takeRow(last - 1, written);
    }
    std::vector<int> takeRow(size_t row, const std::vector<StepRow>& written) {
        const auto& boxes = written[row].boxes;
        const auto bottom = std::ranges::find(boxes, StepBox::Below, &StepBox::place);
        std::vector<int> order;  // which fraction stands where
        FractionSum turned = asked;
        for (const StepBox& top : boxes) {
            if (!top.isNumber() || top.place != StepBox::Above) continue;
            const Fraction now{readInt(top.text), readInt(bottom->text)};
            // The first fraction of the same value that isn't taken yet: in 1/2 + 1/2 the second
            // top finds k = 1. If none fits, k stops at the last one and stays a valid index.
            int k = 0;
            while (k + 1 < count() && (now.comparedTo(fractions[k]) != 0 || std::ranges::count(order, k) > 0)) ++k;
            turned.numbers[order.size()] = fractions[k];
            order.push_back(k);
        }
        // The row is built anew with the fractions in the child's order, so its boxes stand where
        // sumRows puts them.
        rows[row] = sumRows(turned)[row];
        return order;
    }
    // The reference holds until the next step is added, as the vector may move its elements then.
    TutorialStep& step(std::string caption) { return steps.emplace_back(std::move(caption)); }
    // The question has four cells to a fraction: 4k is the top, 4k + 2 the bottom.
    Spot asks(int cell) const { return inFraction(spotOf(question->cells()[cell]), cell % 4 == 0); }
    Spot box(int row, int box) const { return row < 0 ? asks(box) : board->spot(row, box); }
    int count() const { return static_cast<int>(fractions.size()); }
    int factor(int k) const { return common / fractions[k].bottom; }
    int signAfter(int k) const { return k + 1 < count() ? 1 : 0; }  // it comes with a fraction that isn't the last

    // The multiples of a number up to the common one.
    std::vector<Spot> listOf(int bottom) const {
        const auto bottoms = differentBottoms(asked);
        const auto wanted = std::find(bottoms.begin(), bottoms.end(), bottom) - bottoms.begin();
        std::vector<Spot> numbers;
        int line = 0, last = 0;
        for (Object* cell : multiples->cells()) {
            const int number = readInt(cell->get<Text>()->text());
            if (number == 0) continue;  // a comma
            // A smaller number begins the next line, and so does any number after the common one:
            // with 2 and 4 the cells read 2, 4, 4, where the second 4 isn't smaller.
            if (number < last || (last > 0 && last == common)) ++line;
            last = number;
            if (line == wanted) numbers.push_back(withRoom(spotOf(cell), 0.1f));
        }
        return numbers;
    }

    // Quarters and sixths can't be added: 4, 8, 12 and 6, 12 meet at 12. The child may have gone on to 24.
    void findCommon() {
        const auto all = differentBottoms(asked);
        std::vector<std::string> bottoms, products;
        for (int each : all) {
            bottoms.push_back(text(each));
            products.push_back(text(each) + " × " + text(common / each));
        }
        TutorialStep& differ = step(joined(bottoms, " ≠ "));
        auto firstWith = [&](bool same, int bottom) {
            return static_cast<int>(
                std::find_if(fractions.begin(), fractions.end(),
                             [&](const Fraction& each) { return (each.bottom == bottom) == same; }) -
                fractions.begin());
        };
        // In 1/4 + 3/4 + 1/6 the first that isn't a quarter has index 2, so the look begins at
        // cell 4 × 1 + 2, the bottom of 3/4. The denominators differ whenever this runs, so there
        // is such a fraction.
        differ.look(asks(4 * (firstWith(false, all[0]) - 1) + 2));  // right beside the next, so that no line crosses it
        for (size_t i = 1; i < all.size(); ++i) differ.look(asks(4 * firstWith(true, all[i]) + 2), "≠");
        differ.refuse();
        const bool isLeast = asked.bottom == 0;
        const std::string least = Languages::text("txt_CommonMultiple") + " (" + joined(bottoms, ", ") + ")";
        TutorialStep& meet = step((isLeast ? least : joined(products, " = ")) + " = " + text(common));
        meet.write(1);
        for (int each : all) meet.count(listOf(each));
        for (int each : all) meet.look(listOf(each).back());
    }

    // The third four is 12, so above and below the line it is taken three times.
    void expand() {
        for (int k = 0; k < count(); ++k) {
            const Fraction& each = fractions[k];
            // For k = 1 the top is box 8, with × and the factor in 9 and 10, the bottom 11 with 12
            // and 13, and a sign follows in 14 if another fraction comes.
            const int top = 7 * k + 1, bottom = top + 3;
            const Spot times = marks->countOf(listOf(each.bottom).back());
            TutorialStep& next = step("× " + text(factor(k)));
            if (k == 0) next.write(write(0, 0));  // the row opens
            next.copy({{asks(4 * k), box(0, top)}, {asks(4 * k + 2), box(0, bottom)}}, write(0, top + 1, bottom));
            next.count(listOf(each.bottom));
            next.bring(text(factor(k)), {{times, box(0, top + 2)}, {times, box(0, bottom + 2)}},
                       write(0, bottom + 3 + signAfter(k)));
        }
    }

    void multiply() {
        for (int place = 0; place < count(); ++place)
            for (int part : {0, 1}) {
                // The widened row keeps the order of the question and is read at k, while the next
                // row is written in the child's order, at place.
                const int k = alike[place], number = part == 0 ? fractions[k].top : fractions[k].bottom,
                          first = 7 * k + 1 + 3 * part;
                TutorialStep& product = step(text(number) + " × " + text(factor(k)) + " = " + text(number * factor(k)));
                if (place + part == 0) product.write(write(1, 0));  // the row opens
                // The sign comes with the bottom, not with the top: at place 0 the top shows boxes
                // up to 1, the bottom up to 3.
                product.look(together({box(0, first), box(0, first + 1), box(0, first + 2)}))
                    .make(write(1, 3 * place + 2 + part + part * signAfter(place)), box(1, 3 * place + 1 + part));
            }
    }

    void add() {
        const int last = static_cast<int>(rows.size()) - 1;
        const bool isAlike = last == 1;
        // Without the widened rows the numbers are taken from the question itself, which box()
        // understands by row -1.
        const int above = isAlike ? -1 : last - 2;
        TutorialStep& one = step(joined(std::vector(fractions.size(), text(common)), " = "));
        one.write(write(last - 1, 0));
        for (int k = 0; k < count(); ++k) one.look(box(above, isAlike ? 4 * k + 2 : 3 * k + 2), k > 0 ? "=" : "");
        one.make(write(last - 1, 2), box(last - 1, 1));
        std::vector<std::pair<Spot, Spot>> tops;
        std::vector<std::string> numbers;
        std::vector<Spot> sum;
        for (int place = 0; place < count(); ++place) {
            // added tells which fraction comes here, alike where that one stands in the row above;
            // the child may have turned them between the two rows.
            const int k = added[place], from = static_cast<int>(std::ranges::find(alike, k) - alike.begin());
            tops.push_back({box(above, isAlike ? 4 * from : 3 * from + 1), box(last - 1, 2 * place + 2)});
            numbers.push_back(text(fractions[k].top * factor(k)));
            sum.push_back(box(last - 1, 2 * place + 2));
        }
        one.copy(tops, write(last - 1, static_cast<int>(rows[last - 1].boxes.size())));
        const Fraction answer = asked.answer();
        step(joined(numbers, shownSign(std::string(1, asked.sign))) + " = " + text(answer.top))
            .write(write(last, 0))
            .look(together(sum))
            .make(write(last, 2), box(last, 1));
        // Chained calls run from left to right, arguments included, so the last make repeats the
        // state that copy has just stored and the step ends on the whole fraction.
        step(answer.text())
            .copy({{box(last - 1, 1), box(last, 2)}}, write(last, 3))
            .make(static_cast<int>(written.size()) + 1, together({box(last, 1), box(last, 2)}));
    }

    Ref<ExpressionRow> question, multiples, solvedMultiples, solvedQuestion;
    Ref<LinesFilm> board;
    Ref<LinesSolution> solved;
    FractionSum asked;
    std::vector<StepRow> rows;
    std::vector<Fraction> fractions;
    std::vector<int> alike, added;  // which fraction stands where in these rows
    int common = 1;
    using Written = std::pair<int, std::vector<bool>>;  // a row, and which of its boxes
    const Written none{-1, {}};
    std::vector<Written> written;
    std::vector<TutorialStep> steps;
};
static Registered<FractionSumTutorial> registered;
