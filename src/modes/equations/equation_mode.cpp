#include "modes/equations/equation_mode.h"

#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/choices.h"
#include "questions/question_generator.h"
#include "shell/gate.h"

std::string inverseSign(const std::string& sign) {
    return sign == "+" ? "-" : sign == "-" ? "+" : sign == "*" ? "÷" : "×";
}

void EquationMode::fields(Fields& f) {
    BoxMode::fields(f);
    f.may("workout", workout);
    f("onWorkout", &EquationMode::onWorkout);
}

int EquationMode::begin(std::vector<EquationAlgebraDetail> questions) {
    QuestionGenerator::instance.clearAllQuestionList();
    QuestionGenerator::instance.lstOfAlgebraEquations = std::move(questions);
    return static_cast<int>(QuestionGenerator::instance.lstOfAlgebraEquations.size());
}

EquationAlgebraDetail& EquationMode::asked() const {
    return QuestionGenerator::instance.getCurrentAlgebraEquation(state().question);
}

std::vector<std::string> EquationMode::wrongChoices(int count) const {
    return Generat4AnsOption(readFloat(currentRunningAns), count);
}

Sequence EquationMode::onWorkout(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    openWorkout(workNow());
}

void EquationMode::showWork(bool isOpen) {
    BoxMode::showWork(isOpen);
    if (workout) workout->setActive(!state().choices && !workNow().empty());
}

void EquationMode::keepAnswer(bool isRight) {
    asked().enterAnsStr = given;
    asked().answered(isRight, !isRight, false);
}

void EquationMode::drawAnswer(int question, Object& line) const {
    BoxMode::drawAnswer(question, line);
    auto text = line.getBelow<Text>(true);
    TextStyle inOneLine = text->style();
    inOneLine.wraps = false;
    text->setStyle(inOneLine);
}
