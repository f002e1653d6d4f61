#include "games/equations/balance_game.h"

#include "engines/expressions/evaluator.h"
#include "games/equations/equation_rounds.h"
#include "platform/data/characters.h"
#include "play/replay.h"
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
    bool isLeftOpen = question.blankPlace < "3", isFirst = question.blankPlace == "1" || question.blankPlace == "3";
    const std::string &open = sides[isLeftOpen ? 0 : 1], &full = sides[isLeftOpen ? 1 : 0];
    std::string weight = std::to_string(wholeValue(full).value_or(0));
    size_t at = std::min(open.find_first_of("+-*"), open.find("÷"));
    std::string sign = open.compare(at, 2, "÷") == 0 ? "÷" : open.substr(at, 1),
                partner = isFirst ? open.substr(at + sign.size()) : open.substr(0, at);
    bool takesFromPartner = !isFirst && (sign == "-" || sign == "÷");  // 9 − □ = 4: 9 − 4
    std::string back =
        takesFromPartner ? partner + sign + weight : weight + inverseSign(sign == "÷" ? "/" : sign) + partner;
    return {full, weight, back};
}

void BalanceGame::fields(Fields& f) {
    FindNumberGame::fields(f);
    f("beam", beam);
    f("totals", totals);
    f("left", left);
    f("right", right);
}

int BalanceGame::generate() {
    return begin(askedAgainOr(BalanceForm::read,
                              [] { return balancedRound(Games::button().topic, choiceOfButton("questionDigits")); }));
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

void BalanceGame::ask(Why why) {
    FindNumberGame::ask(why);
    weigh("");
}

void BalanceGame::weigh(const std::string& answer) {
    auto sides = split(withAnswer(asked(), answer), "=");
    auto first = wholeValue(sides[0]), second = wholeValue(sides[1]);
    bool isLevel = answer == asked().answerText, isLeftOpen = asked().blankPlace < "3";
    bool isLeftHeavier = first && second ? *first > *second : !isLeftOpen;
    turnTo(beam, isLevel ? 0 : isLeftHeavier ? lean : -lean, 0.5f).ease(Ease::OutBack);
    totals->setActive(isLevel);
    if (!isLevel) return;
    left->set(std::to_string(first.value_or(0)));
    right->set(std::to_string(second.value_or(0)));
}

void BalanceGame::show(Do what) {
    FindNumberGame::show(what);
    if (what == Do::Right || what == Do::Wrong) weigh(given);
    if (what == Do::Reveal) weigh(asked().answerText);
}

void BalanceGame::describe(Answer& data) const {
    FindNumberGame::describe(data);
    data.tries = !state().choices && data.status == 0;
}
