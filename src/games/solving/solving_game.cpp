#include "games/solving/solving_game.h"

#include <algorithm>

#include "games/solving/rounds.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/layout/wide.h"
#include "platform/motion/tween.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/replay.h"
#include "play/workout/workout.h"
#include "questions/algebra/choices.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/forms/forms.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"

namespace {
Registered<SolvingGame> registered;

bool isOn(const StoredText& setting) { return Children::choice(Games::way(), setting) == "1"; }

Colour pale(Colour colour) {
    auto lifted = [](int part) { return static_cast<std::uint8_t>(255 - (255 - part) * 2 / 5); };
    return {lifted(colour.r), lifted(colour.g), lifted(colour.b)};
}
}  // namespace

struct SolvingGame::Variant {
    std::vector<WorkedQuestion> (*questions)();
    const char* tutorial;
    std::string (*write)(const WorkedQuestion&);
    std::optional<WorkedQuestion> (*read)(const Answer&);
    const char* beforeAnswer;
};
const SolvingGame::Variant& SolvingGame::game() const {
    static const Variant games[] = {
        // in the order of Solving
        {mixedRound, "MixedOperationsTutorial", MixedForm::write, MixedForm::read, "="},
        {equationRound, "EquationTutorial", EquationForm::write, EquationForm::read, "\nx="},
        {simplifyRound, "SimplifyTutorial", SimplifyForm::write, SimplifyForm::read, "="}};
    return games[static_cast<size_t>(asks)];
}

void showNextParts(LinesBoard& board, const WorkedQuestion& question, const StepEntry& entry, bool inColour) {
    for (int row = 0; row < entry.row(); ++row) {
        board.colour(row, 0, static_cast<int>(entry.rows()[row].boxes.size()), colours::ink);
        if (!inColour) continue;
        for (const Result& result : resultsIn(question, row + 1))
            board.colour(row, result.from, result.count, signColour(result.step->part));
    }
}

std::string SolvingGame::tutorialScreen() const { return game().tutorial; }

void SolvingGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("asks", asks);
    f("steps", steps);
    f("nib", nib);
    f("signs", signs);
    f.may("autoFill", autoFill);
    f.may("rulesButton", rulesButton);
    f.may("rulesContent", rulesContent);
    f.may("workout", workout);
    f("onSigns", &SolvingGame::onSigns);
    f("onAutoFill", &SolvingGame::onAutoFill);
    f("onRules", &SolvingGame::onRules);
}

void SolvingGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &SolvingGame::resized);
}

int SolvingGame::generate() {
    if (hasRules()) {
        showsRules = isOn(rulesShown);
        fillsSteps = isOn(stepsFilled);
        showRules(false);
    }
    expressions = askedAgainOr(game().read, game().questions);
    return static_cast<int>(expressions.size());
}

RoundRules SolvingGame::rules() const {
    return {.keypad = {.retries = Retries::ManyIfOn, .records = WhenRight | WhenLost | WhenGivenUp}};
}

unsigned SolvingGame::filled() const {
    return fillsSteps ? StepBox::Sign | StepBox::Copied : signsFillThemselves() ? StepBox::Sign : 0;
}

void SolvingGame::ask(Why why) {
    if (why == Why::Retry) {
        entry.resume();
    } else {
        given.clear();
        rightAnswer = asked().answer;
        entry = StepEntry(solvingRows(asked(), asks, state().choices), filled());
        if (state().choices) dealOptions();
    }
    showWork();
    showTools();
}

void SolvingGame::dealOptions() {
    options->deal(wrongAnswers(), rightAnswer);
    for (const auto& option : options->all()) option->getBelow<Text>(true)->set(spaced(options->valueOf(option)));
}

std::vector<std::string> SolvingGame::wrongAnswers() const {
    int count = choicesWanted();
    return asks == Solving::Simplify ? wrongExpressions(rightAnswer, count)
                                     : wrongNumbers(readFloat(rightAnswer), count);
}

Verdict SolvingGame::judge(const AnswerEntry& pressed) {
    Verdict verdict = Verdict::Unfinished;
    if (state().choices)
        verdict = entry.write(given = pressed.value);
    else if (pressed.value == Keypad::backspace)
        entry.back();
    else if (pressed.value.empty())
        verdict = entry.setFilled(filled());
    else
        takeOtherWay(pressed.value), verdict = entry.type(pressed.value);
    showWork();
    if (verdict == Verdict::Wrong && !state().choices)  // only the last row is the answer
        given = slipOnTheWay().empty() ? split(entry.written(entry.row()), "=").back() : "";
    return verdict;
}

// Whoever writes 13 + 7 for 13 + 4 + 3 goes on from there.
void SolvingGame::takeOtherWay(const std::string& key) {
    const int row = entry.row(), box = entry.box();
    const std::string begun = entry.textOf(row, box);
    if (asks != Solving::Mixed || fillsSteps || entry.now().text.starts_with(begun + key)) return;
    for (const WorkedQuestion& other : otherWays(asked(), row, entry.rows()[row - 1])) {
        auto rows = solvingRows(other, asks, false);
        std::copy_n(entry.rows().begin(), row, rows.begin());
        StepEntry way(rows, filled());
        while (way.row() < row || way.box() < box) way.write(way.now().text);
        if (way.written(row) + begun != entry.written(row)) continue;
        if (way.now().text == begun) {  // 2 × 14 × 7: the 2 of 2 × 98 might have become 28
            way.write(begun);
            if (!way.now().text.starts_with(key)) continue;
        } else if (way.now().text.starts_with(begun + key)) {
            for (char digit : begun) way.type(std::string(1, digit));
        } else {
            continue;
        }
        entry = way;
        expressions.at(state().question) = other;
        return;
    }
}

std::string SolvingGame::slipOnTheWay() const {
    return entry.row() + 1 < std::ssize(entry.rows()) ? rowWithSlip(entry) : "";
}

// What is written, with the parts that come next in the colours of their signs, and the keys for the next box.
void SolvingGame::showWork() {
    steps->show(entry);
    seatNib();
    if (hasRules()) colourSteps(), showWorkout();
    if (state().choices) return;
    keypad->setKeys(entry.now().kind == StepBox::Sign
                        ? std::vector<std::string>{"+", "-", "×", "÷"}
                        : std::vector<std::string>{"1", "2", "3", "4", "5", "6", "7", "8", "9", "0"});
}

void SolvingGame::colourSteps() {
    if (!state().choices) showNextParts(*steps, asked(), entry, showsRules);
}

void SolvingGame::show(Do what) {
    if (what == Do::Reveal) {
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
    const StepEntry before = entry;
    entry.writeAll();
    showWork();
    if (workout) workout->object->setActive(false);
    steps->correct(before, entry);
    if (entry.row() > 1) round.lookLonger(1500);
}

std::string SolvingGame::stored(int question) const { return game().write(expressions.at(question)); }

void SolvingGame::describe(Answer& data) const {
    bool showsSlip = !given.empty() && (asks == Solving::Mixed || data.status == Answer::Wrong);
    data.given = state().choices || showsSlip ? given : rightAnswer;
    data.tries = state().choices ? 0 : state().tries;
}

// --- how much the game writes by itself ---

void SolvingGame::refill() {
    answer({});  // a row may be full now
    showTools();
}

void SolvingGame::showTools() {
    bool isTyped = !state().choices;
    signs->setActive(isTyped);
    showSigns(*signs);
    if (autoFill) {
        autoFill->setActive(isTyped);
        autoFill->find("Icon")->get<Image>()->setAlpha(fillsSteps ? 255 : 110);
    }
    shareRoom();
}

// A short question stands beside the buttons, a long one below them.
void SolvingGame::shareRoom() {
    constexpr float edge = 28, tools = 104;
    takeWholeHeight(!state().choices && Wide::isNow());
    auto leave = [&](float top) {
        steps->object->setEdges({edge, edge, edge, top});
        steps->arrange();
    };
    leave(edge);
    bool isBeside = !signs->isActive() || (steps->fits() && steps->leavesFree(*signs));
    if (hasRules() || !isBeside) leave(tools);
    seatNib();
}

void SolvingGame::seatNib() {
    auto placeOf = [](const Object& thing) { return thing.toWorld().boundsOf(thing.rect()); };
    bool isTaken =
        workout && !state().choices && !intersected(placeOf(*nib->object), placeOf(*workout->object)).isEmpty();
    nib->setRoom(!isTaken && steps->leavesFree(*nib->object));
}

void SolvingGame::onSigns(Object* button) {
    if (switchSigns(button)) refill();
}

// The first time it is only explained; whoever then taps it again means it.
void SolvingGame::onAutoFill(Object* button) {
    if (!press(button) || state().state != Round::Open || firstHelp("AutoFillHelp")) return;
    fillsSteps = !fillsSteps;
    Children::setChoice(Games::way(), stepsFilled, fillsSteps ? "1" : "0");
    refill();
}

void SolvingGame::onRules(Object* button) {
    if (!press(button)) return;
    showsRules = !showsRules;
    Children::setChoice(Games::way(), rulesShown, showsRules ? "1" : "0");
    showRules(true);
    colourSteps();
}

void SolvingGame::showRules(Object& card) {
    bool isFirst = isOn(rulesOrdered);
    card.find("Rule_1")->setActive(isFirst);
    card.find("Rule_2")->setActive(!isFirst);
}

std::string SolvingGame::ruleOf(const std::string& part) {
    bool isOrder = part.find("^") != part.npos || part.find("√") != part.npos || part.find("∛") != part.npos;
    std::string box = part == "("                   ? "B"
                      : isOrder                     ? "O"
                      : part.find("÷") != part.npos ? "D"
                      : part.find("*") != part.npos ? "M"
                      : part.find("-") != part.npos ? "S"
                                                    : "A";
    return std::string(isOn(rulesOrdered) ? "Rule_1" : "Rule_2") + "/Box_" + box;
}

void SolvingGame::showRules(bool isFromClick) {
    constexpr float away = 100;
    showRules(*rulesContent);
    rulesButton->find("Icon")->setScale(Vec{1, showsRules ? 1.f : -1.f});
    moveTo(rulesContent, {0, showsRules ? 0 : away}, isFromClick ? 0.4f : 0);
}

// --- a sum can be worked out on a board of its own ---

void SolvingGame::showWorkout() {
    std::string sum = state().choices ? "" : sumOf(asked(), entry.row(), entry.box());
    offerWorkout(*workout->object, !sum.empty() && entry.now().kind == StepBox::Typed);
    workout->setColour(pale(signColour(sum)));
}

std::vector<ColumnSum> SolvingGame::workNow() const { return columnWork(sumOf(asked(), entry.row(), entry.box())); }

// --- the list behind the result ---

std::string SolvingGame::answerLine(int question) const {
    const WorkedQuestion& q = expressions.at(question);
    const Round::Asked& asked = state().asked[question];
    return q.equation + game().beforeAnswer + answered(asked.mark == Mark::Wrong, asked.given, q.answer);
}

// As it is written on paper, with powers and roots.
void SolvingGame::drawAnswer(int question, Object& line) const {
    Object* place = line.find("QuestionTxt");
    place->get<Text>()->set("");
    constexpr float roomForTwo = 116;
    if (asks == Solving::Equation) line.setSizeDelta({line.sizeDelta().x, roomForTwo});
    auto row = Object::make("Equation", place)->add<ExpressionRow>();
    row->object->setAnchors({0, 0}, {1, 1});
    row->object->setSizeDelta({0, -8});
    row->fractions = asks == Solving::Equation;
    row->setSize(36);
    row->show(replaced(answerLine(question), " <right>(", "\u00A0\u00A0<right>("));  // a gap as wide as a blank
    drawSlip(question, line);
}
