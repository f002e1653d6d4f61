/*
 * Runs a round of counting questions on the one board that its kind names. generate() picks the
 * board and the tasks; ask() shows a question or moves on to its next gap, and deals the options.
 * Answers come from tiles, from typing or, for a clock to be set, from the done button; judge()
 * checks them and show() writes the result on the board. hands is set only for such a clock, and
 * switches options, focus, hints and room throughout.
 */
#include "games/counting/counting_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "games/counting/counting_face.h"
#include "games/counting/counting_round.h"
#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/layout/wide.h"
#include "platform/world/world.h"
#include "play/answer_hint.h"
#include "play/tutorial/solved_page.h"
#include "questions/draw.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<CountingGame> registered;
}  // namespace

void CountingGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("boards", boards);
    f("nib", nib);
    f("done", done);
    f("title", title);
    f("onGap", &CountingGame::onGap);
    f("onDone", &CountingGame::onDone);
}

void CountingGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &CountingGame::resized);
}

// rules() and ask() read kind, board and hands, so these are set before the round begins. The hint
// is new if the kind has one and the child's stored text doesn't contain it.
int CountingGame::generate() {
    kind = &kindOf(Games::kind<CountingTask>());
    for (Object* each : boards->children()) each->setActive(each->name == kind->board);
    board = boards->find(kind->board)->get<CountingBoard>();
    hands = board->object->get<ClockBoard>();
    if (hands && !hands->isSet()) hands = nullptr;
    done->setActive(static_cast<bool>(hands));
    placeNib();
    isNewToChild = *kind->hint && Children::get(kind->seen).find(kind->hint) == std::string::npos;
    return begin(tasks, makeCountingRound(*kind));
}

// There is no kind before the first generate().
std::string CountingGame::tutorialScreen() const { return kind ? kind->solution : ""; }

// Each total stands below its sum.
void CountingGame::showSolved(Object& page) const {
    // Only for questions that are a SumPair; std::get throws for others.
    const auto& pair = std::get<SumPair>(asked());
    const std::string sign = "<right>" + pair.sign() + "</right>";
    showWorking(page, pair.left.text() + sign + pair.right.text() + "\n" + std::to_string(pair.left.answer()) + sign +
                          std::to_string(pair.right.answer()));
}

// Nothing here is written into the report.
RoundRules CountingGame::rules() const {
    RoundRules rules;
    rules.choices = {.retries = kind->retries, .records = 0};
    rules.keypad = {.retries = Retries::UntilRight, .records = 0};
    rules.wrongSticks = kind->slipStays;
    rules.tellsRetries = static_cast<bool>(hands);
    rules.answerTypes = kind->canBeTyped ? AnswerTypes::AsLiked : AnswerTypes::Choices;
    return rules;
}

// The board is built only for a new question, so further gaps and retries keep what is filled.
// board->ask() comes after show(), which replaces the gaps. A retry keeps its options, too.
void CountingGame::ask(Why why) {
    given.clear();
    if (why == Why::NewQuestion) board->show(asked());
    if (auto steps = std::get_if<Steps>(&asked()))
        title->set(
            Languages::textWith("txt_SkipCountingByDigit", "<size=44>" + std::to_string(steps->step) + "</size>"));
    board->ask(state().blank);
    // The new clock has new controls, so the keys are linked again. A focus left on the done
    // button goes back to the short hand.
    if (hands && why == Why::NewQuestion) {
        const auto button = done->get<Control>();
        hands->leadKeys(*button);
        if (world().focus.chosen() == button) world().focus.choose(hands->shortHand());
    }
    rightAnswer = board->answers()[state().blank];
    if (board->gapAt(state().blank)) writeTyped();
    showHint();
    if (why != Why::Retry && state().choices) dealOptions();
}

// While no question is finished, the early return leaves isNewToChild set, so each gap of the
// first question gets its faint answer. The next question then stores the hint as seen. A clock
// stores it at once.
void CountingGame::showHint() {
    if (!isNewToChild) return;
    Object* gap = board->gapAt(state().blank);
    if (hands)
        hands->showHow();
    else if (state().finished() == 0 && gap)
        return showFaint(*gap, rightAnswer);
    isNewToChild = false;
    Children::set(kind->seen, Children::get(kind->seen) + kind->hint);
}

// An answer may be a fraction or a shape.
void CountingGame::showFaint(Object& gap, const std::string& answer) {
    Object* ghost = gap.copy("Answer");
    ghost->get<Image>()->setAlpha(0);
    blinkFaintly(gap, *ghost);
    showAnswer(*ghost, answer);
    // showAnswer() has given the shape a fixed side; anchors from 15 to 85 percent replace it, so
    // they have to come later.
    if (auto shape = ghost->findDeep("Shape"); shape->isActive()) {  // it grows with the gap when the window turns
        shape->setAnchors({.15f, .15f}, {.85f, .85f});
        shape->setSizeDelta({});
        shape->setAnchoredPosition({});
        ghost->get<Fade>()->setAlpha(0.7f);  // orange and yellow are weak on the gap
    }
}

// The tiles are dealt as plain texts, then drawn again by showAnswer(), so that "3/4" or "3#5"
// looks as it does in a gap.
void CountingGame::dealOptions() {
    if (hands) return options->setShown(false);
    int count = choicesWanted();
    options->deal(board->wrongAnswers(state().blank, count), rightAnswer);
    for (const auto& option : options->all()) showAnswer(*option, options->valueOf(option));
}

// Needs a gap at the current blank; ask() checks that first, as a clock has none.
void CountingGame::writeTyped() {
    writeDigits(*board->gapAt(state().blank), given, state().choices ? 0 : rightAnswer.size(), true);
}

Verdict CountingGame::judge(const AnswerEntry& pressed) {
    removeHint();
    const Verdict verdict = judgeWritten(pressed);
    if (!state().choices) writeTyped();
    return verdict;
}

void CountingGame::onGap(Object* gap) {
    if (!leaveBlank(*gap) || gap == board->gapAt(state().blank)) return;
    // Once the current gap is answered, it must keep its place, so the chosen one is swapped into
    // the next.
    const int place = state().state == Round::Open ? state().blank : state().blank + 1;
    if (board->choose(gap, place)) goTo(state().question);
}

Ref<Control> CountingGame::firstControl() const { return hands ? hands->shortHand() : RoundGame::firstControl(); }

Sequence CountingGame::onDone(Object* button) {
    if (state().state != Round::Open || !press(button)) co_return;  // else it would answer the next question
    co_await pressed();
    // Read after the wait, so the hands count as they stand then.
    answer({hands->time(), nullptr});
}

// Revealing fills the current gap, or all from there on if the question is over. It goes by the
// expected answers, not by given, and Nib doesn't react.
void CountingGame::show(Do what) {
    if (what == Do::Reveal) {
        const bool isOver = state().questions[state().question].done;  // skipped: then all the others, too
        const int last = isOver ? static_cast<int>(board->answers().size()) - 1 : state().blank;
        for (int gap = state().blank; gap <= last; ++gap) board->write(gap, board->answers()[gap], true);
    }
    if (what != Do::Right && what != Do::Wrong) return;
    board->write(state().blank, given, what == Do::Right);
    nib->answered(what == Do::Right);
    if (hands && what == Do::Wrong && state().tries > 1) hands->pointOut();
}

// Where no answers stand below it, a clock to be set is larger.
void CountingGame::shareRoom() {
    constexpr float freeBelow = 96;
    Object& panel = *boards->parent();
    panel.get<Wide>()->follow();
    if (!hands || Wide::isNow()) return;
    Object::Edges edges = panel.edges();
    edges.bottom -= freeBelow;
    panel.setEdges(edges);
}

// He stands below the question, where it leaves room for him.
void CountingGame::placeNib() {
    if (!board) return;  // the window was turned before the first question came
    shareRoom();
    nib->setRoom(!Wide::isNow() && board->object->edges().bottom >= 0);
}
