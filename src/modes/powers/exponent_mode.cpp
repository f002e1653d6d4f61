/*
 * Asks for powers, either a single one or a product or quotient of two, and shows the way to the
 * answer as boxes to fill. resultOf() brings both kinds down to one power. wayTo() lists the
 * boxes, and wayOf() sets them into lines by their position, so these two must change together.
 * expression() and wanted() both ask showsWay(), which keeps the boxes on the screen and the
 * expected entries alike.
 */
#include "modes/powers/exponent_mode.h"

#include "modes/powers/exponent_round.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "play/tutorial/solved_page.h"
#include "questions/answer_lines.h"
#include "questions/powers/choices.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"

namespace {
Registered<ExponentialGamePlayScript> registered;

constexpr size_t mostSignsInLine = 10;

bool isOf(const char* button) { return GameUIController::button().text == button; }

struct Power {
    std::string base, exponent;
};

// a^m × b^n or a^m ÷ b^n, with the same base or with the same exponent.
struct TwoPowers {
    Power first, second;
    std::string sign;

    bool hasSameBase() const { return first.base == second.base; }
    // Equal bases add or subtract exponents: 2^3 × 2^4 gives 2^7. Otherwise the bases are combined
    // and the first exponent is taken for both, so 6^2 ÷ 3^2 gives 2^2. That needs equal exponents
    // and, as the division is a whole one, a base that divides evenly.
    Power result() const {
        int a = readInt(first.base), b = readInt(second.base), m = readInt(first.exponent),
            n = readInt(second.exponent);
        bool isProduct = sign == "×";
        if (hasSameBase()) return {first.base, std::to_string(isProduct ? m + n : m - n)};
        return {std::to_string(isProduct ? a * b : a / b), first.exponent};
    }
};

// This also decides what SecondNumberStr means: the second base if there are two powers, the
// exponent if there is one.
bool hasTwoPowers(const EquationAlgebraDetail& q) { return !q.Exponent1Str.empty(); }

TwoPowers twoPowers(const EquationAlgebraDetail& q) {
    // The sign comes from the pressed button, not from the question.
    return {{q.FirstNumberStr, q.Exponent1Str}, {q.SecondNumberStr, q.Exponent2Str}, isOf("txt_Division") ? "÷" : "×"};
}

Power resultOf(const EquationAlgebraDetail& q) {
    return hasTwoPowers(q) ? twoPowers(q).result() : Power{q.FirstNumberStr, q.SecondNumberStr};
}

std::string question(const EquationAlgebraDetail& q) {
    if (!hasTwoPowers(q)) {
        // Negative numbers and decimals get brackets, as in (-3)^2, so that the power holds for
        // the whole number.
        bool isPlain = wholeNumber(q.FirstNumberStr) && q.FirstNumberStr[0] != '-';
        return (isPlain ? q.FirstNumberStr : "(" + q.FirstNumberStr + ")") + "^" + q.SecondNumberStr;
    }
    auto [a, b, sign] = twoPowers(q);
    return a.base + "^" + a.exponent + sign + b.base + "^" + b.exponent;
}

// How the answer is found, in the boxes that the child fills.
std::vector<StepBox> wayTo(const EquationAlgebraDetail& q) {
    Power result = resultOf(q);
    std::vector<StepBox> boxes;
    if (!hasTwoPowers(q)) {
        // 4^3 becomes five boxes: 4, ×, 4, ×, 4.
        for (int i = 0; i < readInt(result.exponent); ++i) {
            if (i > 0) boxes.push_back({"×", StepBox::Sign});
            boxes.push_back({result.base});
        }
        return boxes;
    }
    auto [a, b, sign] = twoPowers(q);
    // Six boxes in both cases, the last two for the result: 2^3 × 2^4 gives 2, 3, +, 4, 2, 7,
    // while 2^3 × 5^3 gives 2, ×, 5, 3, 10, 3.
    if (a.base == b.base)
        boxes = {{a.base}, {a.exponent}, {sign == "×" ? "+" : "-", StepBox::Sign}, {b.exponent}};
    else
        boxes = {{a.base}, {sign, StepBox::Sign}, {b.base}, {a.exponent}};
    boxes.insert(boxes.end(), {{result.base}, {result.exponent}});
    return boxes;
}

// The question and how it is worked out, line by line, solved or with empty boxes.
std::string wayOf(const EquationAlgebraDetail& q, bool isSolved) {
    std::vector<std::string> boxes;
    for (const StepBox& box : wayTo(q)) {
        const std::string& text = box.text;
        bool isSign = box.kind == StepBox::Sign, isBelowZero = !isSign && text[0] == '-';
        // Solved, a negative number gets brackets, so that its minus can't be read as a sign
        // between two numbers. Unsolved, a sign is one underscore and a number an empty box.
        boxes.push_back(isSolved ? (isBelowZero ? "(" + text + ")" : text) : isSign ? "_" : emptyBox(text));
    }
    std::string answer = "=" + (isSolved ? q.AnsStr : emptyBox(q.AnsStr));
    if (!hasTwoPowers(q)) {
        // A long product is broken before a sign near its middle, and half is odd because signs
        // stand at odd places. Solved, 12^6 has 11 boxes and 2 * 6 = 12 digits, more than ten, so
        // the break comes before box 5, with three factors on either side.
        size_t signs = boxes[0].size() * readInt(resultOf(q).exponent), half = boxes.size() / 4 * 2 + 1;
        if (boxes.size() > 3 && signs > mostSignsInLine) boxes[half].insert(0, "\n");
        return joined({question(q), "=" + joined(boxes, ""), answer}, "\n");
    }
    // Gives 2^(3+4) for equal bases and (2×5)^3 for equal exponents.
    std::string first = twoPowers(q).hasSameBase() ? boxes[0] + "^(" + boxes[1] + boxes[2] + boxes[3] + ")"
                                                   : "(" + boxes[0] + boxes[1] + boxes[2] + ")^" + boxes[3];
    return joined({question(q), "=" + first, "=" + boxes[4] + "^" + boxes[5], answer}, "\n");
}
}  // namespace

bool ExponentialGamePlayScript::offersAnswerTypes() const { return !isOf("txt_Decimal") && !isOf("txt_negative"); }

int ExponentialGamePlayScript::generate() {
    return begin(exponentRound(GameUIController::button().text, questionCount()));
}

RoundRules ExponentialGamePlayScript::rules() const {
    RoundRules rules = EquationMode::rules();
    if (isOf("txt_Decimal")) rules.choices.records = 0;
    return rules;
}

// The way is only for typed answers outside a challenge. With choices just the answer is asked
// for.
bool ExponentialGamePlayScript::showsWay() const { return !state().choices && !isChallenge(); }

std::string ExponentialGamePlayScript::expression() const {
    if (!showsWay()) return question(asked()) + "=" + emptyBox(asked().AnsStr);
    return wayOf(asked(), false);
}

void ExponentialGamePlayScript::showSolved(Object& page) const { showWorking(page, wayOf(asked(), true)); }

std::string ExponentialGamePlayScript::tutorialScreen() const {
    if (isChallenge()) return "";
    return isOf("txt_Learnign") ? "LearnTutorialExponentPopup" : "LearnTutorialMultiplicationExpoPopup";
}

std::pair<int, int> ExponentialGamePlayScript::power() const {
    return {readInt(asked().FirstNumberStr), readInt(asked().SecondNumberStr)};
}

std::vector<StepBox> ExponentialGamePlayScript::wanted() const {
    std::vector<StepBox> boxes;
    // The boxes of the way come first and the answer last, in the order in which expression()
    // shows them.
    if (showsWay()) boxes = wayTo(asked());
    boxes.push_back({asked().AnsStr});
    return boxes;
}

std::vector<std::string> ExponentialGamePlayScript::wrongChoices(int count) const {
    // The wrong choices are built around the result, so for 2^3 × 2^4 they start from base 2 and
    // exponent 7.
    auto [base, exponent] = resultOf(asked());
    if (isOf("txt_Decimal"))
        return Generat4AnsOptionForExponential4(*Decimal::read(asked().AnsStr), count, *Decimal::read(base),
                                                readInt(exponent));
    return Generat4AnsOptionForExponential2(readInt(asked().AnsStr), count, readInt(base), readInt(exponent),
                                            hasTwoPowers(asked()));
}

std::string ExponentialGamePlayScript::hintKind() const { return showsWay() ? "Learnign" : ""; }

// A single power is put together here without the brackets that question() may add.
void ExponentialGamePlayScript::describe(SumwiseData& data) const {
    EquationMode::describe(data);
    const EquationAlgebraDetail& q = asked();
    if (!hasTwoPowers(q)) {
        data.Equation = q.FirstNumberStr + "^" + q.SecondNumberStr + "=" + q.AnsStr;
        return;
    }
    data.Equation = replaced(question(q), "×", " × ") + " = " + q.AnsStr;
}

std::string ExponentialGamePlayScript::answerLine(int index) const {
    const EquationAlgebraDetail& q = QuestionGenerator::instance.getCurrentAlgebraEquation(index);
    // The powers are converted while the text is still as question() wrote it; the spaces around
    // the signs come after that.
    std::string line = withPowers(question(q));
    for (const char* sign : {"×", "÷"}) line = replaced(line, sign, std::string(" ") + sign + " ");
    return withMinus(line + " = " + answered(q, q.enterAnsStr, q.AnsStr));
}
