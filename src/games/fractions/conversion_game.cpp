#include "games/fractions/conversion_game.h"

#include "games/fractions/conversion_rounds.h"
#include "platform/data/characters.h"
#include "questions/answer_lines.h"
#include "questions/fractions/fractions.h"
#include "questions/question_generator.h"
#include "shell/games.h"

namespace {
Registered<ReduceGame> registeredSimplification;
Registered<ConvertGame> registeredConversion;

bool isToFraction() { return Games::button().text == "txt_DecToFracMode"; }
}  // namespace

int ConversionGame::generate() {
    RoundQuestions::instance.clear();
    RoundQuestions::instance.fractions = makeRound();
    return static_cast<int>(RoundQuestions::instance.fractions.size());
}

FractionQuestion& ConversionGame::asked() const { return RoundQuestions::instance.fractionAt(state().question); }

void ConversionGame::keepAnswer(bool isRight) {
    asked().givenText = given;
    asked().answered(isRight, !isRight, false);
}

void ConversionGame::describe(Answer& data) const {
    BoxGame::describe(data);
    data.Equation = asked().firstText + "=" + asked().answerText;
}

std::vector<StepBox> ConversionGame::wanted() const { return answerBoxes(asked().answerText); }

std::string ConversionGame::answerLine(int question) const {
    return ::answerLine(RoundQuestions::instance.fractionAt(question));
}

std::vector<FractionQuestion> ReduceGame::makeRound() const { return simplifyRound(nextLevel("SimplifyFractionMode")); }

std::vector<std::string> ReduceGame::wrongChoices(int count) const { return wrongReductions(asked(), count); }

std::vector<FractionQuestion> ConvertGame::makeRound() const {
    return conversionRound(nextLevel(isToFraction() ? "DecToFracMode" : "FracToDecMode"), isToFraction());
}

std::string ConvertGame::blank() const { return isToFraction() ? "□□□/□□□" : "□□□□"; }

std::vector<std::string> ConvertGame::wrongChoices(int count) const { return wrongConversions(asked(), count); }
