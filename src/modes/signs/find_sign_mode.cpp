/*
 * Asks for the two missing signs of an expression such as 12□5□3=14. place says which box is being
 * asked, while the round's blank counts whether it is the first or the second sign. The child may
 * begin with either box: onBox turns place round and has the question set up again for the other
 * one.
 */
#include "modes/signs/find_sign_mode.h"

#include "engines/expressions/evaluator.h"
#include "platform/control/button.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "play/answer_hint.h"
#include "play/tutorial/solved_page.h"
#include "questions/algebra/signs.h"
#include "questions/answer_lines.h"
#include "questions/question_generator.h"
#include "shell/audio.h"
#include "shell/game_controller.h"
#include "shell/gate.h"

namespace {
Registered<FindSignGamePlayMode> registered;
using enum EnumFindSignQuestionDigits;
constexpr int questionsOfRound = 10, questionsWithHint = 3;

struct Level {
    int endAt;
    EnumFindSignQuestionDigits digits;
};
// Level 2 takes the second entry, numbers up to 20. Level 6 and above, or a level below 1, takes
// the one for beyond.
constexpr Level levels[] = {{9, _1Dx1Dx1D}, {20, _2Dx1Dx1D}, {30, _2Dx2Dx1D}, {40, _All}, {50, _All}}, beyond{99, _All};
}  // namespace

int FindSignGamePlayMode::generate() {
    level = nextLevel("FindSignMode");
    const Level& now = level >= 1 && level <= std::ssize(levels) ? levels[level - 1] : beyond;
    QuestionGenerator::instance.clearAllQuestionList();
    auto& questions = QuestionGenerator::instance.lstOfAlgebraEquations;
    GenerateFindSignQuestions(questions, questionsOfRound, now.endAt, now.digits);
    return static_cast<int>(questions.size());
}

RoundRules FindSignGamePlayMode::rules() const {
    RoundRules rules;
    rules.choices.records = 0;
    return rules;
}

const EquationAlgebraDetail& FindSignGamePlayMode::asked() const {
    return QuestionGenerator::instance.getCurrentAlgebraEquation(state().question);
}

void FindSignGamePlayMode::setQuestionAndOpion(Why why) {
    if (why == Why::NewQuestion) {
        std::vector<std::string> parts = split(asked().SecondNumberStr, ",");
        // The parts are numbers and signs in turn: in 12,+,5,-,3,=,14 the signs to find are parts
        // 1 and 3.
        parts[1] = parts[3] = GameUIController::MissingSquareBox;
        showExpression(joined(parts, ""));
        for (const auto& each : boxes()) each->add<Button>()->click = Handler(this, &FindSignGamePlayMode::onBox);
        place = 0;
    }
    // Goes to the box that is left, whichever came first: if the child began with box 1, place
    // goes from 1 to 0. For OtherBlank, onBox has turned it already.
    if (why == Why::NextBlank) place = 1 - place;
    openBox(place);
    if (why != Why::Retry) {
        // The signs are stored as "+#-": place 0 gives "+", and "-" is then the one wrong option.
        currentRunningAns = split(asked().operatorType, "#")[place];
        options->deal({currentRunningAns == "+" ? "-" : "+"}, currentRunningAns);
    }
    if (level == 1 && state().question < questionsWithHint) SetHintForCurrentBox(box(), withMinus(currentRunningAns));
}

void FindSignGamePlayMode::onBox(Object* pressed) {
    bool isOther = pressed == boxes()[1 - place], isFirst = state().blank == 0;
    // Once the first sign is found the other box is already filled, so changing is possible only
    // before that.
    if (!InputController::canInput() || state().state != Round::Open || !isOther || !isFirst) return;
    AudioManager::PlayButtonClickSound();
    // Must come before the round goes on, because setting up the question reads place.
    place = 1 - place;
    round.again(Why::OtherBlank);
    look();
}

// Every question ends with both signs found.
Outcome FindSignGamePlayMode::outcome() const {
    Outcome outcome = BoxChoiceMode::outcome();
    outcome.rows = Outcome::RightOnly;
    outcome.right = outcome.total;
    return outcome;
}

// Two signs, two steps: 12+5=17, 17-3=14.
void FindSignGamePlayMode::showSolved(Object& page) const {
    const auto parts = split(asked().SecondNumberStr, ",");
    // The question holds only the final result, so the one in between is worked out here.
    const std::string first = parts[0] + parts[1] + parts[2], between = std::to_string(wholeValue(first).value_or(0));
    showWorking(
        page, first + "=" + between + "\n" + between + parts[3] + parts[4] + "=" + parts[6] + "\n" + joined(parts, ""));
}
