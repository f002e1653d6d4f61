// Numbers or shapes in a row, or in several, with gaps to fill: what is missing, what comes before, what comes next?
#include <algorithm>

#include "boards/answer_box.h"
#include "games/counting/counting_board.h"
#include "games/counting/counting_face.h"
#include "platform/data/number.h"
#include "questions/choices.h"

namespace {
// build turns the question into cells in their order and keeps what the other methods need: the
// shapes, the numbers in view and the steps between numbers. layOut only places these cells, and
// solved draws on a copy, so the board itself stays as it was.
class CellsBoard : public CountingBoard {
public:
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override;
    Object* solved() const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    void addNumber(int number, bool isHidden);
    std::vector<std::string> otherShapes(const std::string& right, int optionCount) const;

    std::vector<Ref<Object>> cells;
    // Also decides how wrong answers are made: from shapes if there are some, otherwise from
    // numbers.
    std::vector<ShapeRow::Shape> shapes;  // none: there are numbers
    // The numbers that can be seen in the row; offering one of them would be no real choice.
    std::vector<float> notOffered;
    std::vector<std::string> steps;  // of a sequence
    bool wraps = false;              // goes on in the next line
};
Registered<CellsBoard> registered;

// The question holds one kind at a time, so one of the blocks at most adds cells. What the last
// question left is cleared first, or its shapes would still decide the wrong answers.
void CellsBoard::build(const CountingQuestion& question) {
    cells.clear();
    shapes.clear();
    notOffered.clear();
    steps.clear();
    auto hidden = std::get_if<HiddenNumber>(&question);
    // `hidden` is a place and not a number: from 4 with a count of 5 and place 2 hidden, the row
    // is 4, 5, a gap, 7, 8.
    for (int i = 0; hidden && i < hidden->count; ++i) addNumber(hidden->first + i, i == hidden->hidden);
    auto inSteps = std::get_if<Steps>(&question);
    wraps = inSteps;
    for (size_t i = 0; inSteps && i < inSteps->hidden.size(); ++i) addNumber(inSteps->number(i), inSteps->hidden[i]);
    if (auto row = std::get_if<NumberRow>(&question)) {
        steps = row->steps();
        for (int i = 0; i < static_cast<int>(row->numbers.size()); ++i) addNumber(row->numbers[i], row->isGap(i));
    }
    if (auto row = std::get_if<ShapeRow>(&question)) {
        shapes = row->shapes;
        for (int i = 0; i < static_cast<int>(shapes.size()); ++i) {
            cells.emplace_back(i == row->gap ? addGap(shapes[i].text()) : addCell(shapes[i].text()));
            if (i != row->gap) cells.back()->get<Image>()->setAlpha(0);  // it fills its place
        }
    }
}

// A gap is given its number too, as that is the right answer for it.
void CellsBoard::addNumber(int number, bool isHidden) {
    cells.emplace_back(isHidden ? addGap(std::to_string(number)) : addCell(std::to_string(number)));
    if (!isHidden) notOffered.push_back(static_cast<float>(number));  // it is there already
}

void CellsBoard::layOut(Vec room) {
    // Only questions in steps run over several lines: 12 or 20 cells stand in fours, 10 or 15 in
    // fives. The others stay in one row, however long.
    const int count = static_cast<int>(cells.size()), columns = !wraps ? count : count % 4 == 0 ? 4 : 5;
    Squares squares(count, room, count > 7 && !wraps ? 2 : 10, columns);
    // A few cells in a large room would otherwise grow too big.
    squares.side = std::min(squares.side, 200.f);
    std::vector<Ref<Text>> texts;
    for (const auto& cell : cells) texts.push_back(cell->find("Txt")->get<Text>());
    // Has to come before the loop below, which reads the size that was found for all texts
    // together.
    writeAlike(texts, 64, squares.side - 20);
    for (size_t i = 0; i < cells.size(); ++i) {
        place(cells[i], squares.at(static_cast<int>(i)), {squares.side, squares.side});
        writeLarge(*cells[i], texts[i]->style().size);
        seatShape(*cells[i]);
    }
}

// An arc leads from each number to the next, and says how.
Object* CellsBoard::solved() const {
    Object* copy = CountingBoard::solved();
    // There are steps only for a row of numbers; other questions return the plain copy. Each step
    // needs a cell after it, so there must be fewer steps than cells.
    for (size_t i = 0; i < steps.size(); ++i) {
        Vec from = cells[i]->anchoredPosition(), to = cells[i + 1]->anchoredPosition();
        // Half the distance between two cells. For 120 it is 60: the arc runs from -56 to 56,
        // rises to 36, and its label stands at 62.
        float wide = (to.x - from.x) / 2, above = cells[i]->size().y / 2 + 8;
        Object* arc = Object::make("Step", copy);
        arc->add<Drawing>()->setShape(Shape().curve({{4 - wide, 0}, {0, wide * .6f}, {wide - 4, 0}}, 5));
        arc->get<Drawing>()->setColour({0x7F, 0x91, 0xB5});
        arc->setAnchoredPosition({from.x + wide, above});
        Object* label = Object::make("Txt", arc);
        label->add<Text>()->setStyle({.bold = true, .size = 34, .leastSize = 16, .wraps = false});
        label->get<Text>()->set(steps[i]);
        label->setAnchoredPosition({0, wide * .6f + 26});
        label->setSizeDelta({wide * 2, 44});
    }
    return copy;
}

// `optionCount` includes the right answer, so one wrong answer fewer is wanted.
std::vector<std::string> CellsBoard::wrongAnswers(int gap, int optionCount) const {
    const std::string& right = expected[gap];
    if (!shapes.empty()) return otherShapes(right, optionCount);
    return wrongNumbers(readFloat(right), optionCount, {.without = notOffered});
}

// First those of the row, then its shapes in its other colours, then in any.
std::vector<std::string> CellsBoard::otherShapes(const std::string& right, int optionCount) const {
    std::vector<std::string> others;
    auto add = [&](const std::string& shape) {
        // Drops the right shape and repeats, so the loops below may propose the same shape several
        // times. Once there are enough, later ones are ignored, which makes the order of the calls
        // the order of preference.
        bool isNew = shape != right && std::find(others.begin(), others.end(), shape) == others.end();
        if (isNew && static_cast<int>(others.size()) < optionCount - 1) others.push_back(shape);
    };
    for (const auto& shape : shapes) add(shape.text());
    std::vector<int> colours;
    for (const auto& shape : shapes) colours.push_back(shape.colour);
    // The row's own colours come again here, which does no harm, as add refuses what it has.
    for (int colour = 1; colour <= 7; ++colour) colours.push_back(colour);
    // The colour is the outer loop, so the kinds of the row are all tried in one colour before the
    // next. With few kinds there may be fewer wrong answers than wanted.
    for (int colour : colours)
        for (const auto& shape : shapes) add(ShapeRow::Shape{shape.kind, colour}.text());
    return others;
}
}  // namespace
