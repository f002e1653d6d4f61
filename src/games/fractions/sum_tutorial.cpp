// How fractions are added and subtracted: first the multiples of the denominators until they meet, then row by row what
// the child writes with the keypad.
#include "boards/steps/lines_board.h"
#include "games/fractions/fraction_sum_game.h"
#include "games/fractions/sum_rows.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "play/tutorial/tutorial.h"
#include "questions/answer_lines.h"

namespace {
constexpr float aLook = 1.6f, aResult = 2;

struct Move {
    std::string caption;        // begins a step
    int row = -1, upTo = 0;     // what is written then; -1: the multiples
    std::vector<int> from, to;  // boxes of the row above, or cells of the question; and the new ones
};

std::string text(int number) { return std::to_string(number); }

std::vector<int> threeFrom(int first) { return {first, first + 1, first + 2}; }

// The numbers stand where sumRows has them; of the question each fraction has three cells and a sign.
std::vector<Move> movesOf(const FractionQuestion& question, int rows) {
    const std::vector<Fraction> fractions = fractionsOf(question);
    const int count = static_cast<int>(fractions.size()), last = rows - 1,
              common = Fraction::read(question.answerText).bottom;
    const bool isAlike = rows == 2;
    std::vector<Move> moves;
    std::vector<std::string> bottoms, products{text(common)}, tops;
    for (const Fraction& each : fractions) {
        bottoms.push_back(text(each.bottom));
        products.push_back(text(each.bottom) + " × " + text(common / each.bottom));
        tops.push_back(text(each.top * common / each.bottom));
    }
    if (!isAlike) {
        moves.push_back({joined(bottoms, " ≠ ")});
        for (int k = 0; k < count; ++k)
            moves.push_back({k == 0 ? joined(products, " = ") : "", 0, 7 * k + 7, {4 * k + 2}, {7 * k + 3, 7 * k + 6}});
        for (int k = 0; k < count; ++k) {
            const Fraction& each = fractions[static_cast<size_t>(k)];
            auto product = [&](int number) {
                int factor = common / each.bottom;
                return text(number) + " × " + text(factor) + " = " + text(number * factor);
            };
            moves.push_back({product(each.top), 1, 3 * k + 2, threeFrom(7 * k + 1), {3 * k + 1}});
            moves.push_back({product(each.bottom), 1, 3 * k + 3, threeFrom(7 * k + 4), {3 * k + 2}});
        }
    }
    Move denominator{joined(std::vector(fractions.size(), text(common)), " = "), last - 1, 2, {}, {1}};
    for (int k = 0; k < count; ++k) denominator.from.push_back(isAlike ? 4 * k + 2 : 3 * k + 2);
    moves.push_back(denominator);
    for (int k = 0; k < count; ++k)
        moves.push_back({"", last - 1, 2 * k + 3, {isAlike ? 4 * k : 3 * k + 1}, {2 * k + 2}});
    Move sum{joined(tops, shownSign(question.sign)) + " = " + text(Fraction::read(question.answerText).top),
             last,
             2,
             {},
             {1}};
    for (int box = 2; box < 2 * count + 1; ++box) sum.from.push_back(box);
    moves.push_back(sum);
    moves.push_back({question.answerText, last, 3, {1}, {2}});
    return moves;
}

// 4, 8, 12 and 6, 12: as far as they meet.
std::string multiplesOf(const FractionQuestion& question) {
    const int common = Fraction::read(question.answerText).bottom;
    std::vector<std::string> lines;
    for (const Fraction& each : fractionsOf(question)) {
        std::vector<std::string> line;
        for (int multiple = each.bottom; multiple <= common; multiple += each.bottom) line.push_back(text(multiple));
        lines.push_back(joined(line, ","));
    }
    return joined(lines, "\n");
}
}  // namespace

class FractionSumTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("question", question);
        f("multiples", multiples);
        f("board", board);
        f("solvedQuestion", solvedQuestion);
        f("solved", solved);
    }

protected:
    std::vector<TutorialStep> build() override {
        const auto& mode = dynamic_cast<FractionSumGame&>(*Game::live());
        const FractionQuestion asked = mode.asked();
        rows = sumRows(asked);
        for (const auto& row : {question, solvedQuestion}) row->show(mode.sum());
        multiples->show(multiplesOf(asked));
        StepEntry all(rows);
        all.writeUpTo(static_cast<int>(rows.size()) - 1, 3);
        solved->show(all);
        solved->mark(static_cast<int>(rows.size()) - 1, true);

        std::vector<TutorialStep> steps;
        Move before;
        for (const Move& move : movesOf(asked, static_cast<int>(rows.size()))) {
            if (!move.caption.empty()) steps.push_back({move.caption}), scenes.push_back(before);
            auto& beats = steps.back().beats;
            if (move.row < 0) {
                std::vector<int> bottoms;
                for (int cell = 2; cell < std::ssize(question->cells()); cell += 4) bottoms.push_back(cell);
                beats.push_back({aLook, [=, this] { ring(-1, bottoms, false); }});
                beats.push_back({aLook, [this] { multiples->object->setActive(true); }});
                beats.push_back({aResult, [=, this] { ringCommon(Fraction::read(asked.answerText).bottom); }});
            } else {
                beats.push_back({aLook, [=, this] { ring(move.row - 1, move.from, false); }});
                beats.push_back({aResult, [=, this] { write(move), ring(move.row, move.to, true); }});
            }
            before = move;
        }
        scenes.push_back(before);
        return steps;
    }

    void setScene(size_t step) override {
        write(scenes[step]);
        if (step + 1 == scenes.size()) board->mark(static_cast<int>(rows.size()) - 1, true);
    }

private:
    void write(const Move& upTo) {
        multiples->object->setActive(false);
        board->object->setActive(upTo.row >= 0);
        if (upTo.row < 0) return;
        StepEntry entry(rows);
        entry.writeUpTo(upTo.row, upTo.upTo);
        board->show(entry);
    }
    // Those beside each other get one frame.
    void ring(int row, const std::vector<int>& parts, bool isResult) {
        std::vector<Object*> around;
        for (size_t i = 0; i < parts.size(); ++i) {
            if (i > 0 && parts[i] != parts[i - 1] + 1) marks->ring(std::exchange(around, {}), isResult);
            if (row < 0)
                around.push_back(question->cells()[static_cast<size_t>(parts[i])]);
            else
                around.push_back(board->cell(row, parts[i]));
        }
        marks->ring(around, isResult);
    }
    void ringCommon(int denominator) {
        for (Object* number : multiples->cells())
            if (number->get<Text>()->text() == text(denominator)) marks->ring(number, true);
    }

    Ref<ExpressionRow> question, multiples, solvedQuestion;
    Ref<LinesBoard> board, solved;
    std::vector<StepRow> rows;
    std::vector<Move> scenes;  // before each step
};
static Registered<FractionSumTutorial> registered;
