/*
 * Adds to the shared solving play what mixed signs need: rules that can be shown, steps that fill
 * themselves in, colours for the parts that come next, and a board for a single sum. The two
 * switches are read from the child's stored choices before a round is dealt, and a tap flips the
 * flag, stores it and redraws. The base class calls back into the overrides here, so showWork()
 * and shareRoom() run on its schedule as well as on a tap. The sum on offer comes from the box
 * that the entry stands at now.
 */
#include "games/solving/mixed_operations_game.h"

#include <algorithm>

#include "games/solving/rounds.h"
#include "platform/layout/wide.h"
#include "platform/motion/tween.h"
#include "play/workout/workout.h"
#include "questions/forms/worked.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"

namespace {
Registered<MixedOperationsGame> registered;

bool isOn(const StoredText& setting) { return Children::choice(Games::way(), setting) == "1"; }

Colour pale(Colour colour) {
    // Two fifths of the distance to white stay: 0 becomes 255 - 510 / 5 = 153, and 255 stays 255.
    auto lifted = [](int part) { return static_cast<std::uint8_t>(255 - (255 - part) * 2 / 5); };
    return {lifted(colour.r), lifted(colour.g), lifted(colour.b)};
}
}  // namespace

// Goes through the rows above the current one and looks one row down for the boxes that each
// result was made from. The row below exists because the loop ends before entry.row().
void showNextParts(LinesBoard& board, const StepEntry& entry, bool inColour) {
    for (int row = 0; row < entry.row(); ++row) {
        // Ink goes on first and over the whole row, so colours from an earlier call vanish, also
        // when the rules have just been hidden.
        board.colour(row, 0, static_cast<int>(entry.rows()[row].boxes.size()), colours::ink);
        if (!inColour) continue;
        for (const StepBox& result : entry.rows()[row + 1].boxes)
            if (!result.work.empty())
                for (int box : result.from) board.colour(row, box, 1, signColour(result.work));
    }
}

MixedOperationsGame::MixedOperationsGame()
    : SolvingGame({Solving::Mixed, mixedRound, "MixedOperationsTutorial", MixedForm::write, MixedForm::read}) {}

void MixedOperationsGame::fields(Fields& f) {
    SolvingGame::fields(f);
    f("autoFill", autoFill);
    f("rulesButton", rulesButton);
    f("rulesContent", rulesContent);
    f("workout", workout);
    f("onAutoFill", &MixedOperationsGame::onAutoFill);
    f("onRules", &MixedOperationsGame::onRules);
}

int MixedOperationsGame::generate() {
    // Both flags have to be set before showRules() and before a question is asked, since filled()
    // and the colours depend on them.
    showsRules = isOn(rulesShown);
    fillsSteps = isOn(stepsFilled);
    showRules(false);
    return SolvingGame::generate();
}

unsigned MixedOperationsGame::filled() const {
    // Self-filling steps include the signs, whatever the base's own setting for signs says.
    return fillsSteps ? StepBox::Sign | StepBox::Copied : SolvingGame::filled();
}

void MixedOperationsGame::showWork() {
    SolvingGame::showWork();
    // The colours depend on where the entry stands, so they are laid on again after the base has
    // shown it.
    colourSteps();
    showWorkout();
}

// The parts that come next have the colours of their signs.
void MixedOperationsGame::colourSteps() {
    if (!state().choices) showNextParts(*steps, entry, showsRules);
}

void MixedOperationsGame::writeRight() {
    SolvingGame::writeRight();
    // The base's writeRight() runs showWork(), which may offer the board again. So it is hidden
    // afterwards, not before.
    workout->object->setActive(false);
}

void MixedOperationsGame::describe(Answer& data) const {
    SolvingGame::describe(data);
    // The base reports a slip only while the status is Wrong. Here the last slip is kept even if a
    // later try was right; ask() clears it with a new question, not with a retry.
    if (!given.empty()) data.given = given;
}

void MixedOperationsGame::showTools() {
    autoFill->setActive(!state().choices);
    autoFill->find("Icon")->get<Image>()->setAlpha(fillsSteps ? 255 : 110);
    // Last, because the base ends with shareRoom(), which measures the tools as they then stand.
    SolvingGame::showTools();
}

// The rules have their place above.
void MixedOperationsGame::shareRoom() {
    // Unlike the base, this doesn't first try whether the steps fit beside the buttons: the height
    // of the tools is kept free from the start.
    takeWholeHeight(!state().choices && Wide::isNow());
    leaveAbove(tools);
    seatNib();
}

void MixedOperationsGame::seatNib() {
    // With choices there is no board to offer, so its rectangle doesn't count.
    bool isTaken = !state().choices && !intersected(nib->place(), workout->object->worldRect()).isEmpty();
    nib->setRoom(!isTaken && steps->leavesFree(nib->place()));
}

// The first time it is only explained; whoever then taps it again means it.
void MixedOperationsGame::onAutoFill(Object* button) {
    // The order matters: the help is asked for last, so a tap that isn't accepted, or comes when
    // the round isn't open, doesn't use up the explanation.
    if (!press(button) || state().state != Round::Open || firstHelp("AutoFillHelp")) return;
    fillsSteps = !fillsSteps;
    Children::setChoice(Games::way(), stepsFilled, fillsSteps ? "1" : "0");
    // The flag must be flipped by now: this leads to judge() with an empty value, which reads
    // filled() anew.
    refill();
}

void MixedOperationsGame::onRules(Object* button) {
    if (!press(button)) return;
    showsRules = !showsRules;
    Children::setChoice(Games::way(), rulesShown, showsRules ? "1" : "0");
    showRules(true);
    // showsRules also decides whether the parts are coloured, so the rows are painted again
    // without touching the entry.
    colourSteps();
}

void MixedOperationsGame::writeRules(Object& card) {
    bool isFirst = isOn(orderWord);
    card.find("Rule_1")->setActive(isFirst);
    card.find("Rule_2")->setActive(!isFirst);
}

// The tests run from the strongest sign to the weakest and the first hit wins: "3*-2" goes to M
// although it has a minus. A bracket counts only if it is the whole part. What matches nothing
// goes to A.
std::string MixedOperationsGame::ruleOf(const std::string& part) {
    bool isOrder = part.find("^") != part.npos || part.find("√") != part.npos || part.find("∛") != part.npos;
    std::string box = part == "("                   ? "B"
                      : isOrder                     ? "O"
                      : part.find("÷") != part.npos ? "D"
                      : part.find("*") != part.npos ? "M"
                      : part.find("-") != part.npos ? "S"
                                                    : "A";
    return std::string(isOn(orderWord) ? "Rule_1" : "Rule_2") + "/Box_" + box;
}

void MixedOperationsGame::showRules(bool isFromClick) {
    constexpr float away = 100;
    writeRules(*rulesContent);
    // The arrow is turned over by a negative height.
    rulesButton->find("Icon")->setScale(Vec{1, showsRules ? 1.f : -1.f});
    // Hidden rules lie 100 away from their place. Only a tap lets them glide; at the start of a
    // round the duration is 0.
    moveTo(rulesContent, {0, showsRules ? 0 : away}, isFromClick ? 0.4f : 0);
}

// --- a sum can be worked out on a board of its own ---

void MixedOperationsGame::showWorkout() {
    // Empty with choices, and also when the current box isn't made from two numbers and one sign;
    // then no board is offered.
    const std::string sum = state().choices ? "" : sumOf(entry.now());
    offerWorkout(*workout->object, !sum.empty());
    workout->setColour(pale(signColour(sum)));
}

// Takes the same sum as showWorkout(), so the columns belong to what the button offers.
std::vector<ColumnSum> MixedOperationsGame::workNow() const { return columnWork(sumOf(entry.now())); }
