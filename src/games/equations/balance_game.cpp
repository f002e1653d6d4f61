/*
 * Runs the game in which a pair of scales shows whether both sides of an equation weigh the same.
 * generate() sets up the questions; ask() starts each with an empty box, and show() and
 * writeRight() hand an answer to weigh(), which alone turns the beam and writes the totals. Column
 * work done meanwhile counts too: when this screen is on top again, weigh() runs once more.
 */
#include "games/equations/balance_game.h"

#include "games/equations/equation_rounds.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "play/replay.h"
#include "questions/answer_lines.h"
#include "questions/draw.h"
#include "shell/games.h"

namespace {
Registered<BalanceGame> registered;
constexpr float lean = 7;  // degrees

// 9 − □ and 8 ÷ □ weigh less, the larger the number is.
bool takesAway(const Balance& q) { return !q.isFirstOpen && (q.open().sign == '-' || q.open().sign == '/'); }
}  // namespace

// A box behind − or ÷ keeps the sign: 9 − □ = 5 is solved by 9 − 5. In the other cases the total
// comes first and the sign is inverted: □ + 1 = 3 by 3 − 1.
Side wayToMissing(const Balance& q) {
    const int weight = q.full().weight();
    if (takesAway(q)) return {q.partner(), weight, q.open().sign};
    return {weight, q.partner(), inverseSign(q.open().sign)};
}

void BalanceGame::fields(Fields& f) {
    FindNumberGame::fields(f);
    f("beam", beam);
    f("equals", equals);
    f("left", left);
    f("right", right);
}

void BalanceGame::woken() {
    FindNumberGame::woken();
    Screens::onTopChange.subscribe(this, &BalanceGame::screenChanged);
}

// The total that was worked out meanwhile stays on the scales.
void BalanceGame::screenChanged(std::string) {
    if (isOnTop() && state().state == Round::Open) weigh(0);
}

int BalanceGame::generate() {
    auto draw = [] { return balancedRound(Games::way().topic, choiceOfButton(sizesChosen)); };
    return begin(equations, askedAgainOr(BalanceForm::read, draw));
}

RoundRules BalanceGame::rules() const {
    RoundRules rules;
    rules.keypad.retries = Retries::ManyIfOn;
    rules.canReplay = false;  // there is but one box
    return rules;
}

std::string BalanceGame::expression() const { return asked().with(emptyBox(std::to_string(asked().missing()))); }

std::vector<StepBox> BalanceGame::wanted() const { return {{std::to_string(asked().missing())}}; }

std::vector<ColumnSum> BalanceGame::workNow() const {
    std::vector<ColumnSum> sums = columnWork(asked().full().text()), last = columnWork(wayToMissing(asked()).text());
    sums.insert(sums.end(), last.begin(), last.end());
    return sums;
}

std::vector<std::string> BalanceGame::workAbout() const {
    const Side& full = asked().full();
    const std::string equation = asked().with("□");
    // First the equation itself, then the same with the full side worked out: 8 = 6 + □ for 3 + 5
    // = 6 + □.
    return {spaced(equation), spaced(replaced(equation, full.text(), std::to_string(full.weight())))};
}

void BalanceGame::ask(Why why) {
    FindNumberGame::ask(why);
    weigh(0);
}

void BalanceGame::weigh(int answer) {
    const bool isLevel = answer == asked().missing(), isLeftOpen = asked().isLeftOpen;
    // Compares the numbers and doesn't work out the open side, so 0 can stand behind ÷, too. For 9
    // − □ with 4 missing, 6 is larger but makes the side lighter.
    const bool isOpenHeavier = (answer > asked().missing()) != takesAway(asked());
    // A positive turn means that the left side is the heavier one.
    turnTo(beam, isLevel ? 0 : isOpenHeavier == isLeftOpen ? lean : -lean, 0.5f).ease(Ease::OutBack);
    equals->setActive(isLevel);
    const std::string weight = std::to_string(asked().full().weight());
    // The total of the full side shows early, once some column work of this question is done; that
    // of the open side waits for the right answer.
    const std::string full = isLevel || workDone->of(workNow()) > 0 ? weight : "", open = isLevel ? weight : "";
    left->set(isLeftOpen ? open : full);
    right->set(isLeftOpen ? full : open);
}

void BalanceGame::show(Do what) {
    FindNumberGame::show(what);
    if (what == Do::Right || what == Do::Wrong) weigh(readInt(given));
    if (what == Do::Reveal) weigh(asked().missing());
}

void BalanceGame::writeRight() {
    FindNumberGame::writeRight();
    weigh(asked().missing());
}

void BalanceGame::describe(Answer& data) const {
    FindNumberGame::describe(data);
    data.tries = !state().choices && data.status == Answer::Wrong;
}
