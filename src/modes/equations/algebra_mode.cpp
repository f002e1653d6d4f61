/*
 * Plays rounds of finding x, either by picking it from choices or by writing first the way to it
 * and then x itself. expression draws the boxes and wanted names their contents in the same order,
 * so the two must change together. What the child writes in the boxes feeds the column sums, and
 * after a mistake it is kept with the question for the list of answers.
 */
#include "modes/equations/algebra_mode.h"

#include "modes/equations/equation_rounds.h"
#include "platform/data/characters.h"
#include "questions/answer_lines.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"

namespace {
Registered<AlgebraGamePlayModeScript> registered;

const std::string& mode() { return GameUIController::launch().AlgebraModeType; }

std::string wayToX(const std::string& c, const std::string& sign, const std::string& b) {
    return c + replaced(sign, "-", "−") + b;
}
}  // namespace

void AlgebraGamePlayModeScript::fields(Fields& f) {
    EquationMode::fields(f);
    f("title", title);
}

int AlgebraGamePlayModeScript::generate() {
    title->setId("txt_BasicAlgebra");
    return begin(findXRound(mode(), choiceOfButton("questionDigits")));
}

std::string AlgebraGamePlayModeScript::expression() const {
    const auto& [x, b, c, sign] =
        std::tie(asked().FirstNumberStr, asked().SecondNumberStr, asked().AnsStr, asked().operatorType);
    // For x+5=12 the lines are x+5=12, x=12_5 and x=7, with boxes for the numbers and for the sign
    // at "_". For 5x=35 the middle line is the fraction 35/5, and with choices it is left out.
    std::string question = sign == "*" ? b + "x=" + c : "x" + (sign == "/" ? "÷" : sign) + b + "=" + c;
    std::string way = emptyBox(c) + (sign == "*" ? "/" : "_") + emptyBox(b);
    return question + (state().choices ? "" : "\nx=" + way) + "\nx=" + emptyBox(x);
}

std::vector<StepBox> AlgebraGamePlayModeScript::wanted() const {
    StepBox answer{asked().FirstNumberStr};
    if (state().choices) return {answer};
    // For x+5=12 this gives 12, -, 5, 7, and for 5x=35 it gives 35, 5, 7.
    std::vector<StepBox> boxes{{asked().AnsStr}, {asked().SecondNumberStr}, answer};
    if (asked().operatorType != "*")  // there a line of a fraction stands between them
        boxes.insert(boxes.begin() + 1, StepBox{inverseSign(asked().operatorType), StepBox::Sign});
    return boxes;
}

// Once the way to x stands there, as the child has written it.
std::vector<ColumnSum> AlgebraGamePlayModeScript::workNow() const {
    // The last box holds x, so its index tells the layout: 3 with a sign box, 2 for a fraction, 0
    // with choices, where there is nothing to work out.
    int answer = static_cast<int>(work().rows()[0].boxes.size()) - 1;
    if (work().box() < answer || answer < 2) return {};
    return columnWork(work().textOf(0, 0) + (answer == 2 ? "÷" : work().textOf(0, 1)) + work().textOf(0, answer - 1));
}

std::string AlgebraGamePlayModeScript::hintKind() const { return state().choices || mode() == "Easy" ? "" : mode(); }

void AlgebraGamePlayModeScript::describe(SumwiseData& data) const {
    EquationMode::describe(data);
    const EquationAlgebraDetail& q = asked();
    data.Equation = "x" + q.operatorType + q.SecondNumberStr + "=" + q.AnsStr + ";" + q.FirstNumberStr;
}

void AlgebraGamePlayModeScript::keepAnswer(bool isRight) {
    EquationMode::keepAnswer(isRight);
    // ThirdNumberStr is free to hold the written way, such as 12+5, which answerLine reads back.
    if (isRight || state().choices) return;
    bool isFraction = asked().operatorType == "*";
    asked().ThirdNumberStr =
        wayToX(work().textOf(0, 0), isFraction ? "÷" : work().textOf(0, 1), work().textOf(0, isFraction ? 1 : 2));
}

// Where x is right but not the way to it, the line shows the way.
std::string AlgebraGamePlayModeScript::answerLine(int question) const {
    const EquationAlgebraDetail& q = QuestionGenerator::instance.getCurrentAlgebraEquation(question);
    std::string line = ::answerLine(q), beforeAnswer = "x = ";
    if (!q.isWrongAns || q.enterAnsStr != q.FirstNumberStr) return line;
    // For x+5=12 with 12+5 written and x right, all up to the last "x = " stays, then come 12+5 as
    // wrong and 12−5 as right.
    return line.substr(0, line.rfind(beforeAnswer) + beforeAnswer.size()) + "<wrong>" + q.ThirdNumberStr +
           "</wrong> <right>(" + wayToX(q.AnsStr, inverseSign(q.operatorType), q.SecondNumberStr) + ")</right>";
}
