/*
 * Asks for the result of a sum or product with negative numbers, chosen among options. The
 * button's topic gives the sign for the whole round. Each question keeps its own record: show
 * writes into it what the child answered, and answerLine later builds the line for the list from
 * it. judge in BoxChoiceMode has to store the given answer before show and describe use it.
 */
#include "modes/signs/negative_mode.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "play/tutorial/solved_page.h"
#include "questions/algebra/signs.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/first_time.h"
#include "questions/question_generator.h"
#include "questions/topics.h"
#include "shell/game_controller.h"
#include "store/children.h"

namespace {
Registered<NegativeGamePlayScript> registered;
constexpr int questionsOfRound = 10, easyOnes = 5;
constexpr const char* firstProducts = "NegativeMulHintHelpCompleteStatus";

// Keeps two signs from meeting: 5 minus -3 reads 5-(-3).
std::string inBrackets(float number) { return number < 0 ? "(" + general(number) + ")" : general(number); }

// A document without this value belongs to a child who has long begun.
bool isFirstRoundOfProducts() {
    // The second check runs only if the stored value is "0".
    return MultiUserController::GetCurrentChildValueString(firstProducts) == "0" && isFirstTimeOfChild(firstProducts);
}
}  // namespace

int NegativeGamePlayScript::generate() {
    std::string sign = signOf(GameUIController::button().topic);
    QuestionGenerator::instance.clearAllQuestionList();
    auto& questions = QuestionGenerator::instance.lstEquations;
    // The sign is checked first, so a round of another kind never touches the first time for
    // products.
    if (sign == "*" && isFirstRoundOfProducts()) GenerateNegativeQuestions(questions, easyOnes, sign, true);
    // Fills up to ten: after five easy ones five more are made, otherwise all ten.
    GenerateNegativeQuestions(questions, questionsOfRound - static_cast<int>(questions.size()), sign);
    return static_cast<int>(questions.size());
}

RoundRules NegativeGamePlayScript::rules() const {
    RoundRules rules;
    rules.wrongSticks = true;
    rules.times.chosenNext = 1500;
    return rules;
}

EquationDetail& NegativeGamePlayScript::asked() const {
    return QuestionGenerator::instance.getCurrentQuestionDetail(state().question);
}

void NegativeGamePlayScript::setQuestionAndOpion(Why why) {
    // A retry only empties the box; the expression and the options stay, with the wrong ones still
    // marked.
    if (why != Why::Retry) {
        const EquationDetail& q = asked();
        currentRunningAns = general(q.Ans);
        // The box is as wide for every answer: it gives nothing away.
        showExpression(inBrackets(q.FirstNumber) + q.operatorType + inBrackets(q.SecondNumber) + "=□□□");
        options->deal(wrongAnswers(), currentRunningAns);
    }
    openBox(0);
}

std::vector<std::string> NegativeGamePlayScript::wrongAnswers() const {
    // Whatever the child's setting holds, the count stays between 4 and 6: 0 becomes 4 and 8
    // becomes 6.
    int count = std::clamp(MultiUserController::GetCurrentChildValueInt("optionForAnsSelection"), 4, 6);
    std::vector<std::string> wrong = Generat4AnsOptionforNegative(asked().Ans, count);
    // Whoever forgets the sign of a product finds that answer too, every other time.
    std::string withOtherSign = general(-asked().Ans);
    // Looked up first, so that the same number can't be offered twice.
    bool isThere = std::find(wrong.begin(), wrong.end(), withOtherSign) != wrong.end();
    // For -3*4=-12 this offers 12. It takes the place of another wrong answer, so the number of
    // options doesn't change.
    if (asked().operatorType == "*" && !isThere && chance().oneIn(2)) wrong.front() = withOtherSign;
    return wrong;
}

void NegativeGamePlayScript::show(Do what) {
    BoxChoiceMode::show(what);
    bool right = what == Do::Right;
    // A revealed answer isn't the child's, so it leaves the question's record alone.
    if (!right && what != Do::Wrong) return;
    // A wrong answer is always stored; a right one only while the question isn't marked as wrong.
    // After 7 and then the right 12, it still holds 7.
    if (!right || !asked().isWrongAns) asked().enterAns = readFloat(given);  // the list shows the slip
    asked().stepAnswered(right, !right, false);
}

void NegativeGamePlayScript::describe(SumwiseData& data) const {
    const EquationDetail& q = asked();
    data.Equation =
        inBrackets(q.FirstNumber) + " " + q.operatorType + " " + inBrackets(q.SecondNumber) + "=" + currentRunningAns;
    // The last answer pressed, next to the equation with the right one.
    data.CurrentWrongAnswer = given;
    data.Keyboard_Choices = -1;
    data.BackspaceCount = 0;
}

std::string NegativeGamePlayScript::answerLine(int question) const {
    // The :: is needed because this method hides the free function of the same name. The question
    // is given by its number, as it needn't be the current one.
    return ::answerLine(QuestionGenerator::instance.getCurrentQuestionDetail(question));
}

std::string NegativeGamePlayScript::tutorialScreen() const {
    return GameUIController::button().topic == "Multiplication" ? "LearnTutorialNegativePopup" : "";
}

void NegativeGamePlayScript::showSolved(Object& page) const {
    const EquationDetail& q = asked();
    showWorking(page, inBrackets(q.FirstNumber) + q.operatorType + inBrackets(q.SecondNumber) + "\n=" + general(q.Ans));
}
