/*
 * Keeps the questions of a round of equations in the shared RoundQuestions, where begin replaces
 * whatever was there. asked hands out a reference into that store, so what keepAnswer writes stays
 * with the question.
 */
#include "modes/equations/equation_mode.h"

#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/choices.h"
#include "questions/question_generator.h"

std::string inverseSign(const std::string& sign) {
    // Whatever is not "+", "-" or "*" counts as a division and gives "×".
    return sign == "+" ? "-" : sign == "-" ? "+" : sign == "*" ? "÷" : "×";
}

int EquationMode::begin(std::vector<EquationQuestion> questions) {
    RoundQuestions::instance.clear();
    RoundQuestions::instance.equations = std::move(questions);
    return static_cast<int>(RoundQuestions::instance.equations.size());
}

EquationQuestion& EquationMode::asked() const { return RoundQuestions::instance.equationAt(state().question); }

std::vector<std::string> EquationMode::wrongChoices(int count) const {
    return wrongNumbers(readFloat(rightAnswer), count);
}

void EquationMode::keepAnswer(bool isRight) {
    asked().givenText = given;
    asked().answered(isRight, !isRight, false);
}

void EquationMode::drawAnswer(int question, Object& line) const {
    BoxMode::drawAnswer(question, line);
    auto text = line.getBelow<Text>(true);
    // The base has to draw the line first; only then is there a text whose style can be changed.
    TextStyle inOneLine = text->style();
    inOneLine.wraps = false;
    text->setStyle(inOneLine);
}
