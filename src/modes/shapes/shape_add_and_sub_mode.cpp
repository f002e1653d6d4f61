/*
 * Asks for the numbers behind three shapes, one after another. generate fills the shared question
 * list, and setQuestionAndOpion draws the equations above three rows, one each for x, y and z. The
 * round's current blank picks the shape being asked, and boxOf, write and the hints all follow it.
 * Pictures, dealing and the rest of the round come from ShapeMode.
 */
#include "modes/shapes/shape_add_and_sub_mode.h"

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/answer_box.h"
#include "play/answer_hint.h"
#include "play/column/column_mode.h"
#include "questions/fun/fun_rounds.h"
#include "questions/question_generator.h"

namespace {
Registered<ShapeAddAndSubGamePlayMode> registered;
constexpr int questionsOfRound = 10;
constexpr const char* hint = "+_-";
constexpr const char* letters[] = {"x", "y", "z"};
}  // namespace

void ShapeAddAndSubGamePlayMode::fields(Fields& f) {
    ShapeMode::fields(f);
    f("equations", equations);
    f("answers", answers);
}

int ShapeAddAndSubGamePlayMode::generate() {
    QuestionGenerator::instance.clearAllQuestionList();
    auto& questions = QuestionGenerator::instance.lstEquations;
    GenerateShapeAddAndSubModeQuestions(questions, questionsOfRound, choiceOfButton("modeType"));
    return static_cast<int>(questions.size());
}

// Nobody can find the next shape without this one.
RoundRules ShapeAddAndSubGamePlayMode::rules() const {
    RoundRules rules = ShapeMode::rules();
    rules.choices.retries = Retries::UntilRight;
    return rules;
}

Outcome ShapeAddAndSubGamePlayMode::outcome() const {
    Outcome outcome = ShapeMode::outcome();
    outcome.rows = Outcome::RightOnly;
    return outcome;
}

Ref<Object> ShapeAddAndSubGamePlayMode::boxOf(int shape) const {
    // Index 0 is taken unchecked, so the row must have been drawn with its squares before this is
    // called.
    return answers->child(shape)->get<ExpressionRow>()->boxes()[0];
}

void ShapeAddAndSubGamePlayMode::setQuestionAndOpion(Why why) {
    const EquationDetail& q = asked();
    if (why == Why::NewQuestion) {
        pickShapes();
        // Commas part the equations in the template: "a,b,c" goes up as three lines.
        draw(*equations, replaced(q.strTemplate, ",", "\n"));
        for (int i = 0; i < 3; ++i) {
            draw(*answers->child(i), std::string(letters[i]) + "\n□□");
            // Comes after draw, which gives the row the box that is looked up here.
            boxOf(i)->find("Txt")->get<Text>()->set("?");
        }
    }
    // After a wrong try the blank is still the same, so its answer and the dealt numbers stay.
    // Otherwise the blank picks the number: blank 1 asks for y, the SecondNumber.
    if (why != Why::Retry) {
        currentRunningAns =
            general(std::array{q.FirstNumber, q.SecondNumber, q.ThirdNumber}[static_cast<size_t>(state().blank)]);
        dealNumbers();
    }
    openBoxes();
    SetHintForCurrentBox(boxOf(state().blank), currentRunningAns, hint);
}

void ShapeAddAndSubGamePlayMode::write(const std::string& answer) {
    boxOf(state().blank)->find("Txt")->get<Text>()->set(answer);
}

void ShapeAddAndSubGamePlayMode::show(Do what) {
    ShapeMode::show(what);
    // The hint runs across all three shapes, so it is completed only with the last one.
    if (what == Do::Right && lastBlank()) CompleteHintForCurrentOperator(hint);
}
