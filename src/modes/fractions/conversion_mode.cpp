#include "modes/fractions/conversion_mode.h"

#include "modes/fractions/conversion_rounds.h"
#include "platform/data/characters.h"
#include "questions/answer_lines.h"
#include "questions/fractions/fractions.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"

namespace {
Registered<SimplifyFractionGamePlayMode> registeredSimplification;
Registered<FracToDecAndDecToFracGamePlayMode> registeredConversion;

bool isToFraction() { return GameUIController::button().text == "txt_DecToFracMode"; }
}  // namespace

int ConversionMode::generate() {
    QuestionGenerator::instance.clearAllQuestionList();
    QuestionGenerator::instance.lstOfFractionEquations = makeRound();
    return static_cast<int>(QuestionGenerator::instance.lstOfFractionEquations.size());
}

EquationFractionDetail& ConversionMode::asked() const {
    return QuestionGenerator::instance.getCurrentEquationFractionDetail(state().question);
}

void ConversionMode::keepAnswer(bool isRight) {
    asked().enterAnsStr = given;
    asked().answered(isRight, !isRight, false);
}

void ConversionMode::describe(SumwiseData& data) const {
    BoxMode::describe(data);
    data.Equation = asked().FirstNumberStr + "=" + asked().AnsStr;
}

std::vector<StepBox> ConversionMode::wanted() const { return answerBoxes(asked().AnsStr); }

std::string ConversionMode::answerLine(int question) const {
    return ::answerLine(QuestionGenerator::instance.getCurrentEquationFractionDetail(question));
}

std::vector<EquationFractionDetail> SimplifyFractionGamePlayMode::makeRound() const {
    return simplifyRound(nextLevel("SimplifyFractionMode"));
}

std::vector<std::string> SimplifyFractionGamePlayMode::wrongChoices(int count) const {
    return Generat4AnsOptionForFraction(currentRunningAns, count, "Learning");
}

std::vector<EquationFractionDetail> FracToDecAndDecToFracGamePlayMode::makeRound() const {
    return conversionRound(nextLevel(isToFraction() ? "DecToFracMode" : "FracToDecMode"), isToFraction());
}

std::string FracToDecAndDecToFracGamePlayMode::blank() const { return isToFraction() ? "□□□/□□□" : "□□□□"; }

std::vector<std::string> FracToDecAndDecToFracGamePlayMode::wrongChoices(int count) const {
    return wrongConversions(asked(), count);
}
