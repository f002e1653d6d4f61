/*
 * Plays rounds in which a number is missing from an equation shown as a pair of scales. Each new
 * question tilts the beam, and every answer shown as right, wrong or revealed weighs the two sides
 * again through weigh. The equation is kept as text with "_" for the missing number, and
 * wayToLevel takes that text apart to find how the number is worked out.
 */
#include "modes/equations/balanced_mode.h"

#include "engines/expressions/evaluator.h"
#include "modes/equations/equation_rounds.h"
#include "platform/data/characters.h"
#include "questions/answer_lines.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"

namespace {
Registered<BalancedEquationGamePlayMode> registered;
constexpr float lean = 7;  // degrees

std::string withAnswer(const EquationAlgebraDetail& question, const std::string& answer) {
    return replaced(question.BalanceMainEquation, "_", answer);
}
}  // namespace

WayToLevel wayToLevel(const EquationAlgebraDetail& question) {
    auto sides = split(question.BalanceMainEquation, "=");
    // Places "1" and "2" are on the left and "3" and "4" on the right; comparing them as text
    // works because each is a single digit.
    bool isLeftOpen = question.balancedAnsPlace < "3",
         isFirst = question.balancedAnsPlace == "1" || question.balancedAnsPlace == "3";
    const std::string &open = sides[isLeftOpen ? 0 : 1], &full = sides[isLeftOpen ? 1 : 0];
    std::string weight = std::to_string(wholeValue(full).value_or(0));
    size_t at = std::min(open.find_first_of("+-*"), open.find("÷"));
    // "÷" takes two bytes in UTF-8, so the partner must be cut by the size of the sign and not by
    // one.
    std::string sign = open.compare(at, 2, "÷") == 0 ? "÷" : open.substr(at, 1),
                partner = isFirst ? open.substr(at + sign.size()) : open.substr(0, at);
    bool takesFromPartner = !isFirst && (sign == "-" || sign == "÷");  // 9 − □ = 4: 9 − 4
    // For _+3=5+4 the full side weighs 9, the partner is 3 and the way back is 9-3. For _-3=4 it
    // is 4+3.
    std::string back =
        takesFromPartner ? partner + sign + weight : weight + inverseSign(sign == "÷" ? "/" : sign) + partner;
    return {full, weight, back};
}

void BalancedEquationGamePlayMode::fields(Fields& f) {
    EquationMode::fields(f);
    f("beam", beam);
    f("totals", totals);
    f("left", left);
    f("right", right);
}

int BalancedEquationGamePlayMode::generate() {
    return begin(balancedRound(GameUIController::button().topic, choiceOfButton("questionDigits")));
}

RoundRules BalancedEquationGamePlayMode::rules() const {
    RoundRules rules;
    rules.keypad.retries = Retries::ManyIfOn;
    return rules;
}

std::string BalancedEquationGamePlayMode::expression() const { return withAnswer(asked(), emptyBox(asked().AnsStr)); }

std::vector<StepBox> BalancedEquationGamePlayMode::wanted() const { return {{asked().AnsStr}}; }

std::vector<ColumnSum> BalancedEquationGamePlayMode::workNow() const {
    WayToLevel way = wayToLevel(asked());
    // The full side comes first, since its result is the weight that the second sum starts from.
    std::vector<ColumnSum> sums = columnWork(way.full), last = columnWork(way.back);
    sums.insert(sums.end(), last.begin(), last.end());
    return sums;
}

void BalancedEquationGamePlayMode::setQuestionAndOpion(Why why) {
    EquationMode::setQuestionAndOpion(why);
    // An empty answer is not the right one, so this tilts the beam and hides the totals left from
    // the question before.
    weigh("");
}

void BalancedEquationGamePlayMode::weigh(const std::string& answer) {
    auto sides = split(withAnswer(asked(), answer), "=");
    auto first = wholeValue(sides[0]), second = wholeValue(sides[1]);
    bool isLevel = answer == asked().AnsStr, isLeftOpen = asked().balancedAnsPlace < "3";
    // Where a side has no whole value to compare, the side without the blank counts as the
    // heavier.
    bool isLeftHeavier = first && second ? *first > *second : !isLeftOpen;
    turnTo(beam, isLevel ? 0 : isLeftHeavier ? lean : -lean, 0.5f).ease(Ease::OutBack);
    totals->setActive(isLevel);
    if (!isLevel) return;
    left->set(std::to_string(first.value_or(0)));
    right->set(std::to_string(second.value_or(0)));
}

void BalancedEquationGamePlayMode::show(Do what) {
    EquationMode::show(what);
    if (what == Do::Right || what == Do::Wrong) weigh(given);
    if (what == Do::Reveal) weigh(asked().AnsStr);
}

void BalancedEquationGamePlayMode::describe(SumwiseData& data) const {
    EquationMode::describe(data);
    data.Equation = asked().BalanceMainEquation + "#" + asked().AnsStr;
    // Comes to 1 only with the keypad and an AnswerStatus of 0, otherwise to 0.
    data.RetryCount = !state().choices && data.AnswerStatus == 0;
}

std::string BalancedEquationGamePlayMode::answerLine(int index) const {
    const EquationAlgebraDetail& question = QuestionGenerator::instance.getCurrentAlgebraEquation(index);
    // The spaces go in before the answer does, so that they don't touch the text that answered
    // gives.
    return replaced(spaced(question.BalanceMainEquation), "_",
                    answered(question, question.enterAnsStr, question.AnsStr));
}
