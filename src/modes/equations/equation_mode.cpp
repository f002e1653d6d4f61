#include "modes/equations/equation_mode.h"

#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/choices.h"
#include "questions/question_generator.h"

std::string inverseSign(const std::string& sign) {
    return sign == "+" ? "-" : sign == "-" ? "+" : sign == "*" ? "÷" : "×";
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
