#include "games/equations/find_x_game.h"

#include "games/equations/equation_rounds.h"
#include "platform/data/characters.h"
#include "play/replay.h"
#include "shell/games.h"

namespace {
Registered<FindXGame> registered;

const std::string& mode() { return Games::button().kind; }

std::string wayToX(const std::string& c, const std::string& sign, const std::string& b) {
    return c + replaced(sign, "-", "−") + b;
}
}  // namespace

void FindXGame::fields(Fields& f) {
    FindNumberGame::fields(f);
    f("title", title);
}

int FindXGame::generate() {
    title->setId("txt_BasicAlgebra");
    return begin(askedAgainOr(FindXForm::read, [] { return findXRound(mode(), choiceOfButton("questionDigits")); }));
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

// Once the way to x stands there, as the child has written it.
std::vector<ColumnSum> FindXGame::workNow() const {
    int answer = static_cast<int>(work().rows()[0].boxes.size()) - 1;
    if (work().box() < answer || answer < 2) return {};
    return columnWork(work().textOf(0, 0) + (answer == 2 ? "÷" : work().textOf(0, 1)) + work().textOf(0, answer - 1));
}

std::string FindXGame::hintKind() const { return state().choices || mode() == "Easy" ? "" : mode(); }

void FindXGame::keepAnswer(bool isRight) {
    if (isRight || state().choices) return;
    bool isFraction = asked().sign == "*";
    ways[state().question] =
        wayToX(work().textOf(0, 0), isFraction ? "÷" : work().textOf(0, 1), work().textOf(0, isFraction ? 1 : 2));
}

// Where x is right but not the way to it, the line shows the way.
std::string FindXGame::answerLine(int question) const {
    const EquationQuestion& q = equations.at(question);
    const Round::Asked& asked = state().asked[static_cast<size_t>(question)];
    std::string line = FindNumberGame::answerLine(question), beforeAnswer = "x = ";
    if (asked.mark != Round::Asked::Wrong || asked.given != q.firstText) return line;
    return line.substr(0, line.rfind(beforeAnswer) + beforeAnswer.size()) + "<wrong>" + ways.at(question) +
           "</wrong> <right>(" + wayToX(q.answerText, inverseSign(q.sign), q.secondText) + ")</right>";
}
