#include "games/equations/find_x_game.h"

#include "games/equations/equation_rounds.h"
#include "play/replay.h"
#include "shell/games.h"

namespace {
Registered<FindXGame> registered;

const std::string& kindOfWay() { return Games::way().kind; }
}  // namespace

int FindXGame::generate() {
    return begin(
        askedAgainOr(FindXForm::read, [] { return findXRound(kindOfWay(), choiceOfButton("questionDigits")); }));
}

std::string FindXGame::expression() const {
    const auto& [x, b, c, sign] = std::tie(asked().firstText, asked().secondText, asked().answerText, asked().sign);
    std::string question = sign == "*" ? b + "x=" + c : "x" + (sign == "/" ? "÷" : sign) + b + "=" + c;
    std::string way = emptyBox(c) + (sign == "*" ? "/" : "_") + emptyBox(b);
    return question + (state().choices ? "" : "\nx=" + way) + "\nx=" + emptyBox(x);
}

std::vector<StepBox> FindXGame::wanted() const {
    StepBox answer{asked().firstText};
    if (state().choices) return {answer};
    std::vector<StepBox> boxes{{asked().answerText}, {asked().secondText}, answer};
    if (asked().sign != "*")  // there a line of a fraction stands between them
        boxes.insert(boxes.begin() + 1, StepBox{inverseSign(asked().sign), StepBox::Sign});
    return boxes;
}

// Once the right way to x stands there.
std::vector<ColumnSum> FindXGame::workNow() const {
    int answer = static_cast<int>(work().rows()[0].boxes.size()) - 1;
    if (work().box() < answer || answer < 2) return {};
    for (int box = 0; box < answer; ++box)
        if (work().textOf(0, box) != work().rows()[0].boxes[box].text) return {};
    return columnWork(work().textOf(0, 0) + (answer == 2 ? "÷" : work().textOf(0, 1)) + work().textOf(0, answer - 1));
}

std::string FindXGame::hintKind() const { return state().choices || kindOfWay() == "Easy" ? "" : kindOfWay(); }
