/*
 * Asks for a single power or for two joined by a sign, and derives the task, the expected boxes
 * and the solved page from the same question. showsWay() decides whether the child fills in the
 * working or just the answer. wayTo() lists the boxes of the working, and wayOf() sets them into
 * lines by their position, so the order in one must match the other.
 */
#include "games/powers/powers_game.h"

#include "games/powers/powers_round.h"
#include "platform/data/characters.h"
#include "play/replay.h"
#include "play/tutorial/solved_page.h"
#include "questions/answer_lines.h"
#include "questions/draw.h"
#include "questions/powers/choices.h"
#include "shell/games.h"

namespace {
Registered<PowersGame> registered;

constexpr size_t mostSignsInLine = 10;

bool asks(PowerKind kind) { return Games::kind<PowerKind>() == kind; }

std::string expressionOf(const Power& power) {
    const std::string base = power.base.text();
    // Brackets keep the whole base together: (-2)^3, where -2^3 would read as the power of 2 with
    // a minus before it. A plain 3^4 needs none.
    const bool isPlain = power.base.isWhole() && power.base >= 0;
    return (isPlain ? base : "(" + base + ")") + "^" + std::to_string(power.exponent);
}

std::string expressionOf(const PowerQuestion& q) {
    return expressionOf(q.first) + (q.second ? rowSign(q.sign) + expressionOf(*q.second) : "");
}

// Call it only for a question with a second power.
bool hasSameBase(const PowerQuestion& q) { return q.first.base == q.second->base; }

// How the answer is found, in the boxes that the child fills.
std::vector<StepBox> wayTo(const PowerQuestion& q) {
    const std::string base = q.first.base.text(), exponent = std::to_string(q.first.exponent);
    std::vector<StepBox> boxes;
    if (!q.second) {
        for (int i = 0; i < q.first.exponent; ++i) {
            if (i > 0) boxes.push_back({"×", StepBox::Sign});
            boxes.push_back({base});
        }
        return boxes;
    }
    // 2^3×2^1 gives 2, 3, +, 1 and then the result 2, 4. With different bases both powers share
    // the first exponent: 2^3×5^3 gives 2, ×, 5, 3 and then 10, 3. Both ways make six boxes, on
    // which wayOf() relies.
    if (hasSameBase(q))
        boxes = {{base}, {exponent}, {q.sign == '*' ? "+" : "-", StepBox::Sign}, {std::to_string(q.second->exponent)}};
    else
        boxes = {{base}, {rowSign(q.sign), StepBox::Sign}, {q.second->base.text()}, {exponent}};
    boxes.insert(boxes.end(), {{q.result().base.text()}, {std::to_string(q.result().exponent)}});
    return boxes;
}

// The question and how it is worked out, line by line, solved or with empty boxes.
std::string wayOf(const PowerQuestion& q, const std::vector<StepBox>& way, bool isSolved) {
    std::vector<std::string> boxes;
    for (const StepBox& box : way) {
        const std::string& text = box.text;
        // A sign box can hold a minus as well, so it is ruled out before the number is taken for
        // one below zero and put in brackets.
        bool isSign = box.kind == StepBox::Sign, isBelowZero = !isSign && text[0] == '-';
        boxes.push_back(isSolved ? (isBelowZero ? "(" + text + ")" : text) : isSign ? "_" : emptyBox(text));
    }
    std::string answer = q.answer().text();
    answer = "=" + (isSolved ? answer : emptyBox(answer));
    if (!q.second) {
        // The boxes alternate between base and sign, and half is odd, so the line breaks before a
        // "×". Solved, (-3)^3 counts 4 × 3 = 12 signs in 5 boxes and breaks at box 3, after two
        // factors. The exponent must be at least 1, or there is no first box.
        size_t signs = boxes[0].size() * q.first.exponent, half = boxes.size() / 4 * 2 + 1;
        if (boxes.size() > 3 && signs > mostSignsInLine) boxes[half].insert(0, "\n");
        return joined({expressionOf(q), "=" + joined(boxes, ""), answer}, "\n");
    }
    std::string first = hasSameBase(q) ? boxes[0] + "^(" + boxes[1] + boxes[2] + boxes[3] + ")"
                                       : "(" + boxes[0] + boxes[1] + boxes[2] + ")^" + boxes[3];
    if (isSolved) first = "<rule>" + first + "</rule>";
    return joined({expressionOf(q), "=" + first, "=" + boxes[4] + "^" + boxes[5], answer}, "\n");
}
}  // namespace

int PowersGame::generate() {
    auto draw = [this] { return exponentRound(Games::kind<PowerKind>(), questionCount()); };
    return begin(equations, askedAgainOr(PowerForm::read, draw));
}

RoundRules PowersGame::rules() const {
    RoundRules rules = FindNumberGame::rules();
    if (asks(PowerKind::Decimals)) rules.choices.records = 0;
    if (asks(PowerKind::Decimals) || asks(PowerKind::Negative)) rules.answerTypes = AnswerTypes::Choices;
    return rules;
}

bool PowersGame::showsWay() const { return !state().choices && !isChallenge(); }

std::string PowersGame::expression() const {
    if (!showsWay()) return expressionOf(asked()) + "=" + emptyBox(asked().answer().text());
    return wayOf(asked(), wayTo(asked()), false);
}

// Two powers in the order that the child has begun with: 2^(1+3) is as right as 2^(3+1).
void PowersGame::showSolved(Object& page) const {
    // A single power has the same base in each box, so there is no order of the child's to keep.
    const bool hasOrder = showsWay() && asked().second;
    showWorking(page, wayOf(asked(), hasOrder ? entry.rows()[0].boxes : wayTo(asked()), true));
}

std::string PowersGame::tutorialScreen() const {
    if (isChallenge()) return "";
    // PowerTutorial explains the first power alone, so it suits just the kind that asks for one
    // plain power.
    return asks(PowerKind::Plain) ? "PowerTutorial" : "SolvedSolution";
}

std::vector<StepBox> PowersGame::wanted() const {
    std::vector<StepBox> boxes;
    // These follow the empty boxes of expression() from left to right, with the answer last:
    // 2^3×2^1 wants seven boxes, or one if the way is not shown.
    if (showsWay()) boxes = wayTo(asked());
    boxes.push_back({asked().answer().text()});
    return boxes;
}

std::vector<std::string> PowersGame::wrongChoices(int count) const {
    return wrongPowers(asked().result(), count, asked().second.has_value());
}

std::string PowersGame::hintKind() const { return showsWay() ? "Learnign" : ""; }
