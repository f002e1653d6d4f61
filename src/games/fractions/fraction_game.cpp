/*
 * Runs a round of fraction questions of one task, from drawing them to reporting what was given.
 * generate() settles the task first, because draw(), the layout, the options and the rules depend
 * on it. A question is a variant, and the overloads of answersTo() and lay() decide by its type
 * what is asked and shown. state().blank picks one of answers(); there can be more than one only
 * for equal fractions. kept holds what was given for each blank, and ask() has to size it before
 * withGiven() indexes it.
 */
#include "games/fractions/fraction_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "play/replay.h"
#include "questions/choices.h"
#include "shell/games.h"

using enum FractionTask;

namespace {
Registered<FractionGame> registered;

// In the order of the challenge's choices.
constexpr FractionTask tasks[] = {ReadPie, FindPie, Add, Subtract, Compare, FindMissing};

// In a challenge the button isn't read and "2" is taken instead. Whatever is neither "0" nor "1"
// ends in TwoThenThree.
FractionNumbers numbersToCompare() {
    std::string chosen = isChallenge() ? "2" : choiceOfButton(sizesChosen);
    if (chosen == "0") return FractionNumbers::Two;
    return chosen == "1" ? FractionNumbers::Three : FractionNumbers::TwoThenThree;
}

// One text for each blank, in the order in which the blanks are asked. lastBlank(), kept and the
// boxes in the row count on that order.
std::vector<std::string> answersTo(const PartOfPie& q) { return {q.part.text()}; }
std::vector<std::string> answersTo(const FractionSum& q) { return {q.answer().text()}; }
std::vector<std::string> answersTo(const FractionPair& q) { return {q.sign()}; }
std::vector<std::string> answersTo(const EqualFractions& q) { return q.missing(); }

// Settings is deduced from the function and from the arguments, so both must agree exactly: a bool
// setting needs a bool, not an int. The questions are shuffled in their own type and become
// variants on return.
template <class Question, class... Settings>
std::vector<FractionQuestion> drawn(void (*add)(std::vector<Question>&, int, Settings...), int count, Settings... s) {
    std::vector<Question> questions;
    add(questions, count, s...);
    chance().shuffle(questions);
    return {questions.begin(), questions.end()};
}
}  // namespace

void FractionGame::fields(Fields& f) {
    BoxGame::fields(f);
    f("panel", panel);
    f("pie", pie);
    f("left", left);
    f("leftPie", leftPie);
    f("sign", sign);
    f("right", right);
    f("rightPie", rightPie);
}

int FractionGame::generate() {
    task = Games::kind<FractionTask>();
    // In a challenge the number is a place in tasks, counted from 1: 3 gives tasks[2], which is
    // Add, and 9 is cut to 6, FindMissing. This has to come before draw(), which switches on the
    // task.
    if (isChallenge()) task = tasks[std::clamp(readInt(timedSettings(Games::way()).questionDigits, 1), 1, 6) - 1];
    fractions = askedAgainOr(EqualFractionsForm::read, [this] { return draw(); });
    return static_cast<int>(fractions.size());
}

std::vector<FractionQuestion> FractionGame::draw() const {
    const int count = questionCount();
    switch (task) {
        case Add:
        case Subtract: {
            // Outside a challenge the denominators of a sum are alike, whatever the timed settings
            // say.
            const bool isMixed = isChallenge() && timedSettings(Games::way()).hasUnlikeFractions;
            const FractionSumSettings sums{
                .sign = task == Add ? '+' : '-',
                .denominators = isMixed ? FractionDenominators::Mixed : FractionDenominators::Like,
                .isQuick = isChallenge()};
            return drawn(addFractionSums, count, sums);
        }
        case Compare: return drawn(addFractionPairs, count);
        case FindMissing: return drawn(addEqualFractions, count, numbersToCompare());
        default: return drawn(addPartsOfPies, count, task == FindPie);
    }
}

RoundRules FractionGame::rules() const {
    RoundRules rules = BoxGame::rules();
    // Pies and signs are chosen, not written, so these two tasks override what BoxGame allows.
    if (task == FindPie || task == Compare) rules.answerTypes = AnswerTypes::Choices;
    rules.canReplay = task != FindMissing;
    return rules;
}

std::string FractionGame::tutorialScreen() const {
    return task == FindMissing && !isChallenge() ? "SolvedSolution" : "";
}

std::vector<std::string> FractionGame::answers() const {
    return std::visit([](const auto& question) { return answersTo(question); }, asked());
}

std::vector<Ref<Object>> FractionGame::boxes() const {
    if (task == Compare) return {sign};
    // Just the box of the current blank, to match wanted(), which gives the answer for that blank
    // alone.
    if (task == FindMissing) return {row->boxes()[state().blank]};
    return row->boxes();
}

std::vector<StepBox> FractionGame::wanted() const { return answerBoxes(answers()[state().blank]); }

void FractionGame::ask(Why why) {
    // Asking for another reason leaves kept alone, so what was given for earlier blanks of the
    // same question survives.
    if (why == Why::NewQuestion) kept.assign(answers().size(), "");
    BoxGame::ask(why);
}

void FractionGame::layOut() {
    for (Object* part : {left->object->parent(), sign->parent(), right->object->parent()})
        part->setActive(task == Compare);
    row->object->setActive(task != Compare);
    pie->object->setActive(task == ReadPie);
    row->breaks = task != FindMissing;  // equal ones stand in one line
    std::visit([this](const auto& question) { lay(question); }, asked());
    constexpr float edge = 28, belowClock = 68;
    row->object->parent()->setEdges({edge, edge, edge, isChallenge() ? belowClock : edge});
}

void FractionGame::lay(const PartOfPie& question) {
    // For FindPie this pie is filled too, but layOut() has hidden it, so it doesn't show the
    // answer.
    pie->show(question.part, state().question);
    row->show(question.findsPie ? question.part.text() : emptyBox(question.part.text()));
}

void FractionGame::lay(const FractionSum& question) {
    row->show(question.text() + "=" + emptyBox(question.answer().text()));
}

void FractionGame::lay(const FractionPair& question) {
    leftPie->show(question.left, state().question);
    rightPie->show(question.right, state().question);
    left->show(question.left.text());
    right->show(question.right.text());
}

void FractionGame::lay(const EqualFractions& question) {
    // One box for each missing number, in the order of missing(), so that box i of the row belongs
    // to blank i.
    std::vector<std::string> boxes;
    for (const std::string& number : question.missing()) boxes.push_back(emptyBox(number));
    row->show(joined(question.with(boxes), "="));
}

std::vector<std::string> FractionGame::wrongChoices(int count) const {
    if (auto* pie = std::get_if<PartOfPie>(&asked())) return wrongAnswers(*pie, count);
    if (auto* sum = std::get_if<FractionSum>(&asked())) return wrongAnswers(*sum, count);
    if (auto* equal = std::get_if<EqualFractions>(&asked())) return wrongAnswers(*equal, state().blank, count);
    // This is reached for a FractionPair, whose three signs dealOptions() deals itself.
    return {};
}

void FractionGame::dealOptions() {
    if (task == Compare)
        options->dealInOrder({"<", "=", ">"}, rightAnswer);
    else
        BoxGame::dealOptions();
    for (const auto& option : options->all()) option->setFixedDirection(true);  // "<" stays what it is
    // Comes last, because it works on options that have been dealt already.
    if (task == FindPie) showAnswersAsPies(*options, state().question);
}

// Pies to choose from get the room that a single fraction doesn't need.
void FractionGame::shareRoom() {
    constexpr float besidePanel = 376;  // there the answers begin below the header
    for (const char* name : {"Header", "Track"}) {
        Object* part = object->find(name);
        part->get<Wide>()->follow();
        if (task != FindPie || !Wide::isNow()) continue;
        part->setSizeDelta(part->sizeDelta() + Vec{besidePanel, 0});
        // Half of the added width: a part that is placed by its middle keeps its left edge and
        // grows by 376 to the right.
        part->setAnchoredPosition(part->anchoredPosition() + Vec{besidePanel / 2, 0});
    }
    options->shareRoom(*panel, task == FindPie ? Vec{300, 230} : Vec{});
    nib->setRoom(task != ReadPie && task != Compare && row->leavesFree(nib->place()));
}

void FractionGame::showWork(bool isOpen) {
    // Earlier blanks show the right answers, even where something wrong was given. At the first
    // blank the loop does nothing, so questions with one answer are untouched.
    for (size_t i = 0; i < static_cast<size_t>(state().blank); ++i) {
        row->boxes()[i]->find("Txt")->get<Text>()->set(answers()[i]);
        showBox(*row->boxes()[i], false);
    }
    BoxGame::showWork(isOpen);
}

// Who goes on to the next question sees all numbers of this one.
void FractionGame::writeRight() {
    BoxGame::writeRight();
    const auto all = row->boxes();
    // While the question isn't done its other blanks are still to be asked, and must not be given
    // away. With three blanks and the question done at the first, blanks 1 and 2 are filled below.
    if (!state().questions[state().question].done || lastBlank()) return;
    for (size_t i = static_cast<size_t>(state().blank) + 1; i < answers().size(); ++i) {
        all[i]->find("Txt")->get<Text>()->set(answers()[i]);
        markBox(*all[i], true);
    }
    round.lookLonger(1000);
}

void FractionGame::show(Do what) {
    BoxGame::show(what);
    if (what == Do::Right || what == Do::Wrong) kept = withGiven();
}

std::vector<std::string> FractionGame::withGiven() const {
    std::vector<std::string> all = kept;
    auto now = static_cast<size_t>(state().blank);
    // A right answer doesn't replace a wrong one: after 5 and then the right 6, the 5 stays. A
    // second wrong answer, 7, does replace the 5. If nothing was kept yet, whatever was given is
    // taken.
    if (all[now].empty() || given != answers()[now]) all[now] = given;
    return all;
}

void FractionGame::describe(Answer& data) const {
    BoxGame::describe(data);
    if (given.empty()) data.given = task == Compare ? "@" : "0/0";
    if (task != FindMissing) return;
    // Replaces the "0/0" from above: a question with several blanks is reported as the whole list,
    // joined with "_", not as the last entry alone.
    data.given = entered();
    data.slipStays = true;
}
