/*
 * Plays rounds of sums with two or three fractions, worked out in rows of steps or answered from
 * choices. generate fills the shared question list from the chosen settings, and the other methods
 * look up the current question there by its index. keepAnswer writes the child's answer back to
 * the same entry, which the list of answers then reads.
 */
#include "modes/fractions/fraction_sum_mode.h"

#include "locale/locale.h"
#include "modes/fractions/sum_rows.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/answer_lines.h"
#include "questions/fractions/fractions.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"
#include "store/children.h"

namespace {
Registered<AdvanceFractionGamePlayModeScript> registered;
using Children = MultiUserController;

FractionSettings chosenSums() {
    FractionSettings sums{.ModeType = GameUIController::launch().FractionModeType};
    sums.numbers = FractionNumbers(readInt(choiceOfButton("questionDigits")));
    sums.denominators = FractionDenominators(readInt(choiceOfButton("Denominator")));
    // The grade counts only while the stored tab is 2; otherwise it is 0 and the choices of the
    // buttons stand.
    int grade = Children::GetCurrentChildValueInt("LastOpenTab") == 2
                    ? Children::GetCurrentChildValueInt("CurrentSelectedGrade")
                    : 0;
    // Grade 4 overrides both settings, while grade 5 overrides the denominators and leaves the
    // count of numbers as chosen.
    if (grade == 4) sums.numbers = FractionNumbers::Two;
    if (grade == 4 || grade == 5) sums.denominators = FractionDenominators::Like;
    return sums;
}
}  // namespace

int AdvanceFractionGamePlayModeScript::generate() {
    QuestionGenerator::instance.clearAllQuestionList();
    auto& questions = QuestionGenerator::instance.lstOfFractionEquations;
    GenerateFractionQuestions(questions, questionCount(), chosenSums());
    chance().shuffle(questions);
    return static_cast<int>(questions.size());
}

const EquationFractionDetail& AdvanceFractionGamePlayModeScript::asked() const {
    return QuestionGenerator::instance.getCurrentEquationFractionDetail(state().question);
}

std::string AdvanceFractionGamePlayModeScript::sum() const {
    std::string sum;
    // The sign goes before each fraction but the first, so three fractions give two signs, as in
    // 1/2+1/4+1/8.
    for (const Fraction& each : fractionsOf(asked())) sum += (sum.empty() ? "" : asked().operatorType) + each.text();
    return sum;
}

std::string AdvanceFractionGamePlayModeScript::expression() const {
    if (!state().choices) return sum();
    const std::string usual = "99/99", &answer = asked().AnsStr;  // the boxes don't tell how long it is
    // An answer of 1/2 gets a box as wide as 99/99, so its width gives nothing away; 101/12 is
    // longer and gets its own width.
    return sum() + "=" + emptyBox(answer.size() > usual.size() ? answer : usual);
}

std::vector<StepRow> AdvanceFractionGamePlayModeScript::working() const { return sumRows(asked()); }

std::vector<std::string> AdvanceFractionGamePlayModeScript::wrongChoices(int count) const {
    return Generat4AnsOptionForFraction(currentRunningAns, count, asked().subModeName);
}

std::string AdvanceFractionGamePlayModeScript::hintKind() const { return state().choices ? "" : asked().subModeName; }

bool AdvanceFractionGamePlayModeScript::signsFill() const {
    // In any language but "EN" the signs fill by themselves; in "EN" the child's setting has to be
    // 1.
    return LocaleManager::currentLocale().languageLocale != "EN" ||
           Children::GetCurrentChildValueInt("isAutoSignEnterForFraction") == 1;
}

void AdvanceFractionGamePlayModeScript::keepAnswer(bool isRight) {
    // asked gives a const reference, so the question is looked up again here to be written to.
    auto& question = QuestionGenerator::instance.getCurrentEquationFractionDetail(state().question);
    question.enterAnsStr = given;
    question.answered(isRight, !isRight, false);
}

void AdvanceFractionGamePlayModeScript::describe(SumwiseData& data) const {
    StepsMode::describe(data);
    const EquationFractionDetail& q = asked();
    const std::string sign = q.operatorType + ";";
    data.SubModeName = (q.ThirdNumberStr.empty() ? "txt_Fraction" : "txt_Fraction3") + q.subModeName;
    // The sign carries its own semicolon: 1/2 and 1/4 give 1/2+;1/4;3/4, and a third number of 1/8
    // gives 1/2+;1/4+;1/8;7/8.
    data.Equation = q.FirstNumberStr + sign + q.SecondNumberStr +
                    (q.ThirdNumberStr.empty() ? "" : sign + q.ThirdNumberStr) + ";" + q.AnsStr;
    // An empty answer is reported as a fraction too.
    if (given.empty()) data.CurrentWrongAnswer = "0/0";
}

std::string AdvanceFractionGamePlayModeScript::answerLine(int question) const {
    return ::answerLine(QuestionGenerator::instance.getCurrentEquationFractionDetail(question));
}
