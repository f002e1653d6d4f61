#include "games/equations/balance_game.h"

#include "engines/expressions/evaluator.h"
#include "games/equations/equation_rounds.h"
#include "platform/data/characters.h"
#include "play/replay.h"
#include "questions/answer_lines.h"
#include "shell/games.h"

namespace {
Registered<BalanceGame> registered;
constexpr float lean = 7;  // degrees

std::string withAnswer(const EquationQuestion& question, const std::string& answer) {
    return replaced(question.equation, "_", answer);
}
}  // namespace

WayToLevel wayToLevel(const EquationQuestion& question) {
    auto sides = split(question.equation, "=");
    bool isLeftOpen = question.isLeftOpen(), isFirst = question.isFirstOpen();
    const std::string &open = sides[isLeftOpen ? 0 : 1], &full = sides[isLeftOpen ? 1 : 0];
    std::string weight = std::to_string(wholeValue(full).value_or(0));
    size_t at = std::min(open.find_first_of("+-*"), open.find("÷"));
    std::string sign = open.compare(at, 2, "÷") == 0 ? "÷" : open.substr(at, 1),
                partner = isFirst ? open.substr(at + sign.size()) : open.substr(0, at);
    const bool takesAway = sign == "-" || sign == "÷";
    std::string back = takesAway && !isFirst ?  // 9 − □ = 4: 9 − 4
                           partner + sign + weight
                                             : weight + inverseSign(sign == "÷" ? "/" : sign) + partner;
    const int beside = isFirst && takesAway ? 0 : wholeValue(partner).value_or(0);
    return {full, weight, back, beside > wholeValue(full).value_or(0)};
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
    if (Screens::isOnTop(*this) && state().state == Round::Open) weigh("");
}

int BalanceGame::generate() {
    return begin(askedAgainOr(BalanceForm::read,
                              [] { return balancedRound(Games::way().topic, choiceOfButton("questionDigits")); }));
}

RoundRules BalanceGame::rules() const {
    RoundRules rules;
    rules.keypad.retries = Retries::ManyIfOn;
    return rules;
}

std::string BalanceGame::expression() const { return withAnswer(asked(), emptyBox(asked().answerText)); }

std::vector<StepBox> BalanceGame::wanted() const { return {{asked().answerText}}; }

std::vector<ColumnSum> BalanceGame::workNow() const {
    WayToLevel way = wayToLevel(asked());
    std::vector<ColumnSum> sums = columnWork(way.full), last = columnWork(way.back);
    sums.insert(sums.end(), last.begin(), last.end());
    return sums;
}

std::vector<std::string> BalanceGame::workAbout() const {
    const WayToLevel way = wayToLevel(asked());
    const std::string equation = withAnswer(asked(), "□");
    return {spaced(equation), spaced(replaced(equation, way.full, way.weight))};
}

// Each side stands over its arm of the scales.
void BalanceGame::layOut() {
    row->breaks = false;
    FindNumberGame::layOut();
}

void BalanceGame::ask(Why why) {
    FindNumberGame::ask(why);
    weigh("");
}

void BalanceGame::weigh(const std::string& answer) {
    auto sides = split(withAnswer(asked(), answer), "=");
    auto first = wholeValue(sides[0]), second = wholeValue(sides[1]);
    bool isLevel = answer == asked().answerText, isLeftOpen = asked().isLeftOpen();
    const WayToLevel way = wayToLevel(asked());
    bool isLeftHeavier = first && second ? *first > *second : way.isOpenHeavier == isLeftOpen;
    turnTo(beam, isLevel ? 0 : isLeftHeavier ? lean : -lean, 0.5f).ease(Ease::OutBack);
    equals->setActive(isLevel);
    const std::string full = isLevel || workedOut(workNow()) > 0 ? way.weight : "", open = isLevel ? way.weight : "";
    left->set(isLeftOpen ? open : full);
    right->set(isLeftOpen ? full : open);
}

void BalanceGame::show(Do what) {
    FindNumberGame::show(what);
    if (what == Do::Right || what == Do::Wrong) weigh(given);
    if (what == Do::Reveal) weigh(asked().answerText);
}

void BalanceGame::describe(Answer& data) const {
    FindNumberGame::describe(data);
    data.tries = !state().choices && data.status == Answer::Wrong;
}
