/*
 * Plays the rounds for the youngest on whichever board suits the button. generate looks up the
 * kind, switches its board on and fills the shared question list. Each question may have several
 * blanks, and setQuestionAndOpion takes them in turn: the board says which answer fits the current
 * blank, and the options are dealt around it. judge keeps the pressed value in given, which show
 * then writes into the gap.
 */
#include "modes/counting/counting_mode.h"

#include <algorithm>

#include "modes/counting/counting_round.h"
#include "platform/layout/wide.h"
#include "platform/world/world.h"
#include "play/answer_hint.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"
#include "store/children.h"

namespace {
Registered<CountingGamePlayMode> registered;
using Children = MultiUserController;
using enum CountingSubMode;
}  // namespace

void CountingGamePlayMode::fields(Fields& f) {
    RoundMode::fields(f);
    f("boards", boards);
    f("nib", nib);
}

void CountingGamePlayMode::woken() {
    RoundMode::woken();
    world().onResize.subscribe(this, &CountingGamePlayMode::resized);
}

EquationDetail& CountingGamePlayMode::asked() const {
    return QuestionGenerator::instance.getCurrentQuestionDetail(state().question);
}

int CountingGamePlayMode::generate() {
    // Must find a kind, as everything after this reads it without a check.
    kind = countingKindOf(GameUIController::button());
    for (Object* each : boards->children()) each->setActive(each->name == kind->board);
    board = boards->find(kind->board)->get<CountingBoard>();
    placeNib();
    // A kind without a hint key counts as known. The others are new as long as their digit is
    // absent from the child's stored text.
    isNewToChild =
        *kind->hintKey && Children::GetCurrentChildValueString(kind->hintKey).find(kind->hint) == std::string::npos;
    QuestionGenerator::instance.clearAllQuestionList();
    auto& questions = QuestionGenerator::instance.lstEquations;
    questions = makeCountingRound(*kind, GameUIController::button().topic);
    return static_cast<int>(questions.size());
}

// Nothing here is written into the report. What takes several answers stays wrong after one slip.
RoundRules CountingGamePlayMode::rules() const {
    RoundRules rules;
    rules.choices.records = rules.keypad.records = 0;
    if (kind->mode == CompareMode) rules.choices.retries = Retries::One;
    rules.wrongSticks = kind->mode == AscendingMode || kind->mode == DescendingMode || kind->mode == SkipCountingMode ||
                        kind->mode == NumberSequenceMode;
    return rules;
}

void CountingGamePlayMode::setQuestionAndOpion(Why why) {
    // Only a new question redraws the board, so blanks already filled stay as they are while the
    // next one is asked.
    if (why == Why::NewQuestion) board->show(asked());
    board->ask(state().blank);
    currentRunningAns = board->answers()[static_cast<size_t>(state().blank)];
    showHint();
    // After a slip the child picks again from the same options.
    if (why != Why::Retry) dealOptions();
}

void CountingGamePlayMode::showHint() {
    if (!isNewToChild) return;
    Object* gap = board->gapAt(state().blank);
    // The hint comes back for each blank until a question is finished.
    if (state().finished() == 0 && gap) return SetHintForCurrentBox(gap, currentRunningAns);
    isNewToChild = false;
    // Reached when the first question is done or there is no gap to point at. The digit is added
    // to the text, so 5 becomes 58 after skip counting, and the other kinds under the key are
    // kept.
    Children::SetCurrentChildValue(kind->hintKey, Children::GetCurrentChildValueString(kind->hintKey) + kind->hint);
}

void CountingGamePlayMode::dealOptions() {
    // A setting of 0 still gives 4 options, and 9 gives 6.
    int count = std::clamp(Children::GetCurrentChildValueInt("optionForAnsSelection"), 4, 6);
    options->deal(wrongCountingAnswers(*kind, asked(), currentRunningAns, board->answers(), count), currentRunningAns);
}

Verdict CountingGamePlayMode::judge(const AnswerEntry& pressed) {
    removeHint();
    given = pressed.value;
    return RoundMode::judge(pressed);
}

void CountingGamePlayMode::show(Do what) {
    // A revealed answer is written as a right one, and the next line returns before the nib
    // reacts.
    if (what == Do::Reveal) board->write(state().blank, currentRunningAns, true);
    if (what != Do::Right && what != Do::Wrong) return;
    board->write(state().blank, given, what == Do::Right);
    nib->answered(what == Do::Right);
}

// He stands below the question, where there is room for both.
void CountingGamePlayMode::placeNib() { nib->setRoom(!Wide::isNow()); }
