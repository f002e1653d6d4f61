/*
 * Holds the play that the solving games share, with the entry at its centre. ask() builds the
 * entry from the planned rows, judge() passes keys on to it, and showWork() draws what it holds.
 * Subclasses change what fills itself in, what is drawn and how the room is shared by overriding
 * the methods called here, so a change of order here reaches them too.
 */
#include "games/solving/solving_game.h"

#include "platform/data/number.h"
#include "platform/layout/wide.h"
#include "platform/world/world.h"
#include "play/replay.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"

void SolvingGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("steps", steps);
    f("nib", nib);
    f("signs", signs);
    f("onSigns", &SolvingGame::onSigns);
}

void SolvingGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &SolvingGame::resized);
}

int SolvingGame::generate() {
    expressions = askedAgainOr(game.read, game.questions);
    return static_cast<int>(expressions.size());
}

RoundRules SolvingGame::rules() const {
    return {.keypad = {.retries = Retries::ManyIfOn, .records = WhenRight | WhenLost | WhenGivenUp}};
}

unsigned SolvingGame::filled() const { return signsFillThemselves() ? StepBox::Sign : 0; }

void SolvingGame::ask(Why why) {
    if (why == Why::Retry) {
        // A retry goes on with the same entry and keeps the last slip; a new question clears it.
        entry.resume();
    } else {
        given.clear();
        rightAnswer = asked().answer;
        // The third argument is how the entry finds another row when the planned one isn't what
        // the child writes.
        entry = StepEntry(solvingRows(asked(), kind(), state().choices), filled(),
                          kind() == Solving::Mixed      ? otherWays
                          : kind() == Solving::Equation ? otherEquations
                                                        : inAnyOrder);
        if (state().choices) {
            options->deal(wrongAnswers(), rightAnswer);
            for (const auto& option : options->all())
                option->getBelow<Text>(true)->set(spaced(options->valueOf(option)));
        }
    }
    showWork();
    showTools();
}

std::vector<StepRow> SolvingGame::solution() const {
    // With choices the entry has just the question and the answer, so the full rows are made for
    // the occasion.
    return state().choices ? solvingRows(asked(), kind(), false) : entry.rows();
}

std::vector<std::string> SolvingGame::wrongAnswers() const {
    return wrongNumbers(readFloat(rightAnswer), choicesWanted(), {.least = kind() == Solving::Mixed ? 0 : 1});
}

// An empty value isn't a key: refill() sends it after a switch has changed what fills itself in,
// and that alone may complete a row. Going back leaves the verdict unfinished.
Verdict SolvingGame::judge(const AnswerEntry& pressed) {
    Verdict verdict = Verdict::Unfinished;
    if (state().choices)
        verdict = entry.write(given = pressed.value);
    else if (pressed.value == Keypad::backspace)
        entry.back();
    else if (pressed.value.empty())
        verdict = entry.setFilled(filled());
    else
        verdict = entry.type(pressed.value);
    showWork();
    // Taken after the entry has judged the key, so it holds the wrong answer as written.
    if (verdict == Verdict::Wrong && !state().choices) given = entry.answer();
    return verdict;
}

void SolvingGame::showWork() {
    steps->show(entry);
    seatNib();
    if (state().choices) return;
    keypad->setKeys(entry.keys({"1", "2", "3", "4", "5", "6", "7", "8", "9", "0"}, {"+", "-", "×", "÷"}));
}

void SolvingGame::show(Do what) {
    if (what == Do::Reveal) {
        // One box further than the current position, so just the box that the child is at gets
        // written.
        entry.writeUpTo(entry.row(), entry.box() + 1);
        steps->show(entry);
        steps->mark(entry.row(), true);
    }
    if (what != Do::Right && what != Do::Wrong) return;
    bool right = what == Do::Right;
    steps->mark(entry.row(), right);
    nib->answered(right);
}

void SolvingGame::writeRight() {
    // The copy has to be made before writeAll(), because correct() compares what the child had
    // with the full solution.
    const StepEntry before = entry;
    entry.writeAll();
    showWork();
    steps->correct(before, entry);
    if (entry.row() > 1) round.lookLonger(1500);
}

void SolvingGame::describe(Answer& data) const {
    // A slip that was put right later isn't reported here; then the right answer stands as given.
    const bool showsSlip = !given.empty() && data.status == Answer::Wrong;
    data.given = state().choices || showsSlip ? given : rightAnswer;
    data.tries = state().choices ? 0 : state().tries;
}

void SolvingGame::onSigns(Object* button) {
    if (switchSigns(button)) refill();
}

void SolvingGame::refill() {
    answer({});  // a row may be full now
    showTools();
}

void SolvingGame::showTools() {
    signs->setActive(!state().choices);
    showSigns(*signs);
    shareRoom();
}

// A short question stands beside the buttons, a long one below them.
void SolvingGame::shareRoom() {
    takeWholeHeight(!state().choices && Wide::isNow());
    // The steps are laid out with little room first, as fits() and leavesFree() can only judge an
    // arrangement that exists. If they don't fit or would cover the buttons, they are laid out
    // again below the tools.
    leaveAbove(edge);
    if (signs->isActive() && !(steps->fits() && steps->leavesFree(signs->worldRect()))) leaveAbove(tools);
    // Last, since the free place depends on where the steps ended up.
    seatNib();
}

void SolvingGame::leaveAbove(float room) {
    steps->object->setEdges({edge, edge, edge, room});
    // New edges take effect on the steps through this call, which the tests in shareRoom() rely
    // on.
    steps->arrange();
}
