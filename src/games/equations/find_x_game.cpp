/*
 * Asks for x in equations such as x + 5 = 12. With choices only x is open; with the keypad a line
 * for the way to x comes first, and expression() and wanted() must list its boxes in the same
 * order. Once that line is filled in rightly, workNow() offers it as column work.
 */
#include "games/equations/find_x_game.h"

#include "games/equations/equation_rounds.h"
#include "play/replay.h"
#include "questions/answer_lines.h"
#include "questions/draw.h"
#include "shell/games.h"

namespace {
Registered<FindXGame> registered;

FindXKind kindOfWay() { return Games::kind<FindXKind>(); }
}  // namespace

std::string expressionOf(const FindX& q) {
    const std::string other = std::to_string(q.other);
    return (q.sign == '*' ? other + "x" : "x" + rowSign(q.sign) + other) + "=" + std::to_string(q.result);
}

int FindXGame::generate() {
    auto draw = [] {
        const bool isFirst = takeFirstTimeInRun("Algebra" + Games::way().kind);
        return findXRound(kindOfWay(), choiceOfButton(sizesChosen), isFirst);
    };
    return begin(equations, askedAgainOr(FindXForm::read, draw));
}

std::string FindXGame::expression() const {
    const auto box = [](int number) { return emptyBox(std::to_string(number)); };
    const auto& [x, other, result, sign] = asked();
    // The _ is the place of the sign: x + 5 = 12 gives "x=□□_□", while 5x = 20 gives "x=□□/□",
    // where the line is already drawn.
    const std::string way = box(result) + (sign == '*' ? "/" : "_") + box(other);
    return expressionOf(asked()) + (state().choices ? "" : "\nx=" + way) + "\nx=" + box(x);
}

std::vector<StepBox> FindXGame::wanted() const {
    const auto& [x, other, result, sign] = asked();
    StepBox answer{std::to_string(x)};
    if (state().choices) return {answer};
    std::vector<StepBox> boxes{{std::to_string(result)}, {std::to_string(other)}, answer};
    if (sign != '*')  // there a line of a fraction stands between them
        boxes.insert(boxes.begin() + 1, StepBox{rowSign(inverseSign(sign)), StepBox::Sign});
    return boxes;
}

bool FindXGame::isTurned() const {
    // The first box holds the result unless the two numbers were swapped; with choices there is no
    // such box.
    return !state().choices && work().rows()[0].boxes[0].text != std::to_string(asked().result);
}

// Once the right way to x stands there.
std::vector<ColumnSum> FindXGame::workNow() const {
    // Index of the last box, which is for x: 3 with a sign box, 2 for a fraction, 0 with choices.
    int answer = static_cast<int>(work().rows()[0].boxes.size()) - 1;
    if (work().box() < answer || answer < 2) return {};
    for (int box = 0; box < answer; ++box)
        if (work().textOf(0, box) != work().rows()[0].boxes[box].text) return {};
    return columnWork(work().textOf(0, 0) + (answer == 2 ? "÷" : work().textOf(0, 1)) + work().textOf(0, answer - 1));
}

std::string FindXGame::hintKind() const {
    return state().choices || kindOfWay() == FindXKind::Easy ? "" : Games::way().kind;
}
