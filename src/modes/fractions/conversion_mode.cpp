/*
 * Shares one course of play between two games, one that reduces fractions and one that converts
 * between fractions and decimals. Each game supplies its questions through makeRound and its own
 * wrong choices; the base puts the questions into the shared RoundQuestions, and the boxes, the
 * report and the list of answers read them from there.
 */
#include "modes/fractions/conversion_mode.h"

#include "modes/fractions/conversion_rounds.h"
#include "platform/data/characters.h"
#include "questions/answer_lines.h"
#include "questions/fractions/fractions.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"

namespace {
Registered<ReduceGame> registeredSimplification;
Registered<ConvertGame> registeredConversion;

// The button that was pressed decides the direction, so the level, the questions and the blank all
// agree as long as they ask here.
bool isToFraction() { return Games::button().text == "txt_DecToFracMode"; }
}  // namespace

int ConversionMode::generate() {
    RoundQuestions::instance.clear();
    RoundQuestions::instance.fractions = makeRound();
    return static_cast<int>(RoundQuestions::instance.fractions.size());
}

FractionQuestion& ConversionMode::asked() const { return RoundQuestions::instance.fractionAt(state().question); }

void ConversionMode::keepAnswer(bool isRight) {
    // asked refers to the stored question itself, so answerLine finds this text later.
    asked().givenText = given;
    asked().answered(isRight, !isRight, false);
}

void ConversionMode::describe(Answer& data) const {
    BoxMode::describe(data);
    data.Equation = asked().firstText + "=" + asked().answerText;
}

std::vector<StepBox> ConversionMode::wanted() const { return answerBoxes(asked().answerText); }

std::string ConversionMode::answerLine(int question) const {
    return ::answerLine(RoundQuestions::instance.fractionAt(question));
}

std::vector<FractionQuestion> ReduceGame::makeRound() const { return simplifyRound(nextLevel("SimplifyFractionMode")); }

std::vector<std::string> ReduceGame::wrongChoices(int count) const {
    return wrongFractions(rightAnswer, count, "Learning");
}

std::vector<FractionQuestion> ConvertGame::makeRound() const {
    return conversionRound(nextLevel(isToFraction() ? "DecToFracMode" : "FracToDecMode"), isToFraction());
}

// A fraction needs room above and below the line, a decimal just one run of digits.
std::string ConvertGame::blank() const { return isToFraction() ? "□□□/□□□" : "□□□□"; }

std::vector<std::string> ConvertGame::wrongChoices(int count) const { return wrongConversions(asked(), count); }
