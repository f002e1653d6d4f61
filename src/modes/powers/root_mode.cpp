/*
 * Asks for square or cube roots that are whole numbers. generate() fills the shared question list,
 * and every other method reads the current question from there, with isCubeRoot choosing the sign
 * and the working. The list outlives the round, which lets the next one avoid starting from the
 * same root. Outside a challenge, the first three questions may show their answer until the child
 * has once come further.
 */
#include "modes/powers/root_mode.h"

#include "platform/data/number.h"
#include "play/tutorial/solved_page.h"
#include "questions/answer_lines.h"
#include "questions/first_time.h"
#include "questions/powers/choices.h"
#include "questions/powers/powers.h"
#include "questions/question_generator.h"
#include "questions/topics.h"
#include "shell/game_controller.h"
#include "store/children.h"

namespace {
Registered<SquareRootGamePlayScript> registered;
constexpr int questionsWithHint = 3, largestRoot = 30;

using Children = MultiUserController;

// Squares and cubes have a flag each, so getting further in one doesn't end the hints of the
// other.
const char* hint() {
    return GameUIController::button().text == "txt_CubeRoot" ? "ShowHintAnswerHelpStatusCubeRoot"
                                                             : "ShowHintAnswerHelpStatusSquareRoot";
}

// A run's first round begins with easy squares, a child's first one of cubes with the smallest.
void addFirstRoots(std::vector<EquationDetail>& questions, bool isCubeRoot) {
    const GradeModeDetails& range = GameUIController::objGradeModeDetails();
    // The order of the conditions matters: a round of cubes never asks for the squares' first
    // time, and a round of squares never asks for the cubes' level.
    if (!isCubeRoot && isFirstTimeInRun("Squareroot"))
        GeneratSquareRootQuestions(questions, 3, range.FirstSesstionStartFrom, range.FirstSesstionEndAt, false);
    if (isCubeRoot && nextLevel("RangeFrom", "LevelCountCubeRoot") == 1)
        for (int root : {2, 3, 4}) GeneratSquareRootQuestions(questions, 1, root, root, true);
}
}  // namespace

int SquareRootGamePlayScript::generate() {
    auto& questions = QuestionGenerator::instance.lstEquations;
    // Has to be read before the list is cleared. It is the answer of the last round's final
    // question, or 0 if there was none.
    const int last = questions.empty() ? 0 : static_cast<int>(questions.back().Ans), total = questionCount();
    QuestionGenerator::instance.clearAllQuestionList();
    auto add = [&](int from, int to, int except) {
        // Asks only for what is still missing: with a total of 10 and three easy roots already in,
        // that is 7, and once the list is full it is 0. isCubeRoot has to be set before the first
        // call.
        GeneratSquareRootQuestions(questions, total - static_cast<int>(questions.size()), from, to, isCubeRoot, except);
    };
    if (isChallenge()) {
        isCubeRoot = readInt(timedSettings("Squareroot", "ChallengeMode").difficultyLevel) != 0;
        // A child's first challenge keeps to roots no larger than the number of questions; later
        // ones go up to 30. The second call fills the gaps without leaving out a root.
        add(1, isFirstTimeOfChild("isOncePlaySquareRoot") ? total : largestRoot, last);
        add(1, largestRoot, 0);
    } else {
        const GradeModeDetails& range = GameUIController::objGradeModeDetails();
        isCubeRoot = GameUIController::button().text == "txt_CubeRoot";
        addFirstRoots(questions, isCubeRoot);
        add(range.StartFrom, range.EndAt, last);
        add(range.StartFrom, range.EndAt, 0);  // a short range needs all it has
    }
    // The real size, which can be below the total if the range had too few roots.
    return static_cast<int>(questions.size());
}

RoundRules SquareRootGamePlayScript::rules() const {
    RoundRules rules = BoxMode::rules();
    if (isChallenge()) rules.choices.records = 0;
    return rules;
}

// The reference leads into the shared list, so keepAnswer() changes the question that answerLine()
// reads later.
EquationDetail& SquareRootGamePlayScript::asked() const {
    return QuestionGenerator::instance.getCurrentQuestionDetail(state().question);
}

std::string SquareRootGamePlayScript::question(const EquationDetail& asked) const {
    return (isCubeRoot ? "∛" : "√") + general(asked.FirstNumber);
}

std::string SquareRootGamePlayScript::expression() const {
    return question(asked()) + "=" + emptyBox(general(asked().Ans));
}

std::vector<StepBox> SquareRootGamePlayScript::wanted() const { return {{general(asked().Ans)}}; }

std::vector<std::string> SquareRootGamePlayScript::wrongChoices(int count) const {
    return Generat4AnsOptionForSquareRoot(static_cast<int>(asked().Ans), count);
}

// The first answers are shown until the child has come further once.
std::string SquareRootGamePlayScript::hintKind() const {
    // Holds for the questions with index 0, 1 and 2, as long as the flag is "0".
    return !isChallenge() && state().question < questionsWithHint && Children::GetCurrentChildValueString(hint()) == "0"
               ? GameUIController::button().text
               : "";
}

void SquareRootGamePlayScript::setQuestionAndOpion(Why why) {
    BoxMode::setQuestionAndOpion(why);
    // Reaching index 3 stores the flag, and later rounds show no hints. A round that ends sooner
    // leaves it as it was.
    if (!isChallenge() && state().question == questionsWithHint) Children::SetCurrentChildValue(hint(), "1");
}

void SquareRootGamePlayScript::keepAnswer(bool isRight) {
    asked().enterAns = readFloat(given);
    asked().answered(isRight, !isRight, false);
}

void SquareRootGamePlayScript::describe(SumwiseData& data) const {
    BoxMode::describe(data);
    data.Equation = question(asked()) + "=" + general(asked().Ans);
    // Nothing entered is reported as "0", not as an empty text.
    if (given.empty()) data.CurrentWrongAnswer = "0";
}

std::string SquareRootGamePlayScript::answerLine(int index) const {
    const EquationDetail& q = QuestionGenerator::instance.getCurrentQuestionDetail(index);
    return question(q) + " = " + answered(q, general(q.enterAns), general(q.Ans));
}

std::string SquareRootGamePlayScript::tutorialScreen() const {
    return isChallenge() ? "" : "LearnTutorialSquareRootPopup";
}

void SquareRootGamePlayScript::showSolved(Object& page) const {
    std::string root = general(asked().Ans), times = "×" + root;
    // For a root of 3 this writes 3×3=9 and below it √9=3, or 3×3×3=27 and ∛27=3 for cubes.
    showWorking(page, root + times + (isCubeRoot ? times : "") + "=" + general(asked().FirstNumber) + "\n" +
                          question(asked()) + "=" + root);
}
