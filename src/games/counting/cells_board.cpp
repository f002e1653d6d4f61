// Numbers or shapes in a row, or in several, with gaps to fill: what is missing, what comes before, what comes next?
#include <algorithm>

#include "games/counting/counting_board.h"
#include "games/counting/solved_question.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/choices.h"

namespace {
class CellsBoard : public CountingBoard {
public:
    void fields(Fields& f) override;
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override;
    Object* solved() const override;

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    std::vector<std::string> otherShapes(const std::string& right, int optionCount) const;

    std::vector<Ref<Object>> cells;
    std::vector<std::string> values;
    std::vector<float> notOffered;
    std::vector<std::string> steps;  // of a sequence
    bool wraps = false;              // goes on in the next line
};
Registered<CellsBoard> registered;

bool isShape(const std::string& value) { return value.find('#') != value.npos; }

void CellsBoard::fields(Fields& f) {
    CountingBoard::fields(f);
    f.may("wraps", wraps);
}

void CellsBoard::build(const CountingQuestion& question) {
    auto shown = split(question.shown, ",");
    bool saysOnlyWhere = !question.fitting.empty();  // "_" is a gap
    values = saysOnlyWhere ? question.fitting : shown;
    notOffered.clear();
    steps.clear();
    if (saysOnlyWhere && !wraps && !isShape(values[0])) {
        bool isDoubled = question.sign == "8" || question.sign == "9";
        steps = stepsBetween(values, isDoubled);
        // 1, 2, 4 can go on with 7 as well: one, two and three more.
        if (isDoubled) notOffered = {7 * std::min(readFloat(values.front()), readFloat(values.back()))};
    }
    cells.clear();
    for (size_t i = 0; i < values.size(); ++i) {
        bool isGap = saysOnlyWhere ? shown[i] == "_" : values[i] == general(question.answer);
        cells.emplace_back(isGap ? addGap(values[i]) : addCell(values[i]));
        if (isGap) continue;
        if (isShape(values[i]))
            cells.back()->get<Image>()->setAlpha(0);  // it fills its place
        else
            notOffered.push_back(readFloat(values[i]));  // it is there already
    }
}

void CellsBoard::layOut(Vec room) {
    const int count = static_cast<int>(cells.size()), columns = !wraps ? count : count % 4 == 0 ? 4 : 5;
    Squares squares(count, room, count > 7 && !wraps ? 2 : 10, columns);
    squares.side = std::min(squares.side, 200.f);
    for (size_t i = 0; i < cells.size(); ++i) {
        place(cells[i], squares.at(static_cast<int>(i)), {squares.side, squares.side});
        if (cells[i]->get<Image>()->colour().a == 0)
            cells[i]->findDeep("Shape")->setSizeDelta({squares.side * 1.1f, squares.side * 1.1f});
    }
}

// An arc leads from each number to the next, and says how.
Object* CellsBoard::solved() const {
    Object* copy = CountingBoard::solved();
    for (size_t i = 0; i < steps.size(); ++i) {
        Vec from = cells[i]->anchoredPosition(), to = cells[i + 1]->anchoredPosition();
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

std::vector<std::string> CellsBoard::wrongAnswers(int gap, int optionCount) const {
    const std::string& right = expected[gap];
    if (isShape(right)) return otherShapes(right, optionCount);
    return wrongNumbers(readFloat(right), optionCount, {.without = notOffered});
}

// First those of the row, then its shapes in other colours.
std::vector<std::string> CellsBoard::otherShapes(const std::string& right, int optionCount) const {
    std::vector<std::string> others;
    auto add = [&](const std::string& shape) {
        bool isNew = shape != right && std::find(others.begin(), others.end(), shape) == others.end();
        if (isNew && static_cast<int>(others.size()) < optionCount - 1) others.push_back(shape);
    };
    for (const auto& value : values) add(value);
    for (int colour = 1; colour <= 7; ++colour)
        for (const auto& value : values) add(value.substr(0, value.find('#') + 1) + std::to_string(colour));
    return others;
}
}  // namespace
