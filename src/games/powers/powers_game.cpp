#include "games/powers/powers_game.h"

#include "games/powers/powers_round.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "play/replay.h"
#include "play/tutorial/solved_page.h"
#include "questions/forms/forms.h"
#include "questions/powers/choices.h"
#include "shell/games.h"

namespace {
Registered<PowersGame> registered;

constexpr size_t mostSignsInLine = 10;

bool isOf(const char* button) { return Games::way().text == button; }

struct Power {
    std::string base, exponent;
};

// a^m × b^n or a^m ÷ b^n, with the same base or with the same exponent.
struct TwoPowers {
    Power first, second;
    std::string sign;

    bool hasSameBase() const { return first.base == second.base; }
    Power result() const {
        int a = readInt(first.base), b = readInt(second.base), m = readInt(first.exponent),
            n = readInt(second.exponent);
        bool isProduct = sign == "×";
        if (hasSameBase()) return {first.base, std::to_string(isProduct ? m + n : m - n)};
        return {std::to_string(isProduct ? a * b : a / b), first.exponent};
    }
};

bool hasTwoPowers(const EquationQuestion& q) { return !q.firstExponent.empty(); }

TwoPowers twoPowers(const EquationQuestion& q) {
    return {{q.firstText, q.firstExponent}, {q.secondText, q.secondExponent}, isOf("txt_Division") ? "÷" : "×"};
}

Power resultOf(const EquationQuestion& q) {
    return hasTwoPowers(q) ? twoPowers(q).result() : Power{q.firstText, q.secondText};
}

std::string question(const EquationQuestion& q) {
    if (!hasTwoPowers(q)) {
        bool isPlain = wholeNumber(q.firstText) && q.firstText[0] != '-';
        return (isPlain ? q.firstText : "(" + q.firstText + ")") + "^" + q.secondText;
    }
    auto [a, b, sign] = twoPowers(q);
    return a.base + "^" + a.exponent + sign + b.base + "^" + b.exponent;
}

// How the answer is found, in the boxes that the child fills.
std::vector<StepBox> wayTo(const EquationQuestion& q) {
    Power result = resultOf(q);
    std::vector<StepBox> boxes;
    if (!hasTwoPowers(q)) {
        for (int i = 0; i < readInt(result.exponent); ++i) {
            if (i > 0) boxes.push_back({"×", StepBox::Sign});
            boxes.push_back({result.base});
        }
        return boxes;
    }
    auto [a, b, sign] = twoPowers(q);
    if (a.base == b.base)
        boxes = {{a.base}, {a.exponent}, {sign == "×" ? "+" : "-", StepBox::Sign}, {b.exponent}};
    else
        boxes = {{a.base}, {sign, StepBox::Sign}, {b.base}, {a.exponent}};
    boxes.insert(boxes.end(), {{result.base}, {result.exponent}});
    return boxes;
}

// The question and how it is worked out, line by line, solved or with empty boxes.
std::string wayOf(const EquationQuestion& q, bool isSolved) {
    std::vector<std::string> boxes;
    for (const StepBox& box : wayTo(q)) {
        const std::string& text = box.text;
        bool isSign = box.kind == StepBox::Sign, isBelowZero = !isSign && text[0] == '-';
        boxes.push_back(isSolved ? (isBelowZero ? "(" + text + ")" : text) : isSign ? "_" : emptyBox(text));
    }
    std::string answer = "=" + (isSolved ? q.answerText : emptyBox(q.answerText));
    if (!hasTwoPowers(q)) {
        size_t signs = boxes[0].size() * readInt(resultOf(q).exponent), half = boxes.size() / 4 * 2 + 1;
        if (boxes.size() > 3 && signs > mostSignsInLine) boxes[half].insert(0, "\n");
        return joined({question(q), "=" + joined(boxes, ""), answer}, "\n");
    }
    std::string first = twoPowers(q).hasSameBase() ? boxes[0] + "^(" + boxes[1] + boxes[2] + boxes[3] + ")"
                                                   : "(" + boxes[0] + boxes[1] + boxes[2] + ")^" + boxes[3];
    if (isSolved) first = "<rule>" + first + "</rule>";
    return joined({question(q), "=" + first, "=" + boxes[4] + "^" + boxes[5], answer}, "\n");
}
}  // namespace

bool PowersGame::offersAnswerTypes() const { return !isOf("txt_Decimal") && !isOf("txt_negative"); }

int PowersGame::generate() {
    return begin(askedAgainOr(PowerForm::read, [&] { return exponentRound(Games::way().text, questionCount()); }));
}

RoundRules PowersGame::rules() const {
    RoundRules rules = FindNumberGame::rules();
    if (isOf("txt_Decimal")) rules.choices.records = 0;
    return rules;
}

bool PowersGame::showsWay() const { return !state().choices && !isChallenge(); }

std::string PowersGame::expression() const {
    if (!showsWay()) return question(asked()) + "=" + emptyBox(asked().answerText);
    return wayOf(asked(), false);
}

void PowersGame::showSolved(Object& page) const { showWorking(page, wayOf(asked(), true)); }

std::string PowersGame::tutorialScreen() const {
    if (isChallenge()) return "";
    return isOf("txt_Learnign") ? "PowerTutorial" : "TwoPowersTutorial";
}

std::pair<int, int> PowersGame::power() const { return {readInt(asked().firstText), readInt(asked().secondText)}; }

std::vector<StepBox> PowersGame::wanted() const {
    std::vector<StepBox> boxes;
    if (showsWay()) boxes = wayTo(asked());
    boxes.push_back({asked().answerText});
    return boxes;
}

std::vector<std::string> PowersGame::wrongChoices(int count) const {
    auto [base, exponent] = resultOf(asked());
    if (isOf("txt_Decimal")) return wrongDecimalPowers(*Decimal::read(base), readInt(exponent), count);
    return wrongPowers(readInt(asked().answerText), count, readInt(base), readInt(exponent), hasTwoPowers(asked()));
}

std::string PowersGame::hintKind() const { return showsWay() ? "Learnign" : ""; }

std::string PowersGame::stored(int index) const {
    const EquationQuestion& q = equations.at(index);
    return hasTwoPowers(q) ? replaced(question(q), "×", " × ") + " = " + q.answerText : PowerForm::write(q);
}
