/*
 * Asks sums, differences or products with negative numbers, all of one round with the sign of the
 * chosen topic. The answer is a single box that is filled from choices. The first round of
 * products begins with easy ones, which a stored value of the child keeps track of, and the solved
 * page explains the rule of signs.
 */
#include "games/signs/negative_game.h"

#include <algorithm>

#include "platform/data/number.h"
#include "play/tutorial/solved_page.h"
#include "questions/algebra/signs.h"
#include "questions/choices.h"
#include "questions/forms/sum.h"
#include "questions/topics.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<NegativeGame> registered;
constexpr int easyOnes = 5;

// A document without this value belongs to a child who has long begun.
bool takeFirstRoundOfProducts() {
    if (Games::isFor(Purpose::Test) || Children::get(signedProductHints) != "0") return false;
    // Stored before the round is played, so the next call already returns false, even if this
    // round is broken off.
    Children::set(signedProductHints, "1");
    return true;
}
}  // namespace

int NegativeGame::generate() {
    const char sign = signOf(Games::way().topic);
    sums.clear();
    // The sign is tested first because the call changes what is stored: a round of sums would
    // otherwise use up the easy products.
    if (sign == '*' && takeFirstRoundOfProducts()) addNegatives(sums, easyOnes, sign, true);
    // Fills up what is left: of 10 questions, 5 after the easy ones, or all 10 without them.
    addNegatives(sums, questionCount() - static_cast<int>(sums.size()), sign);
    return static_cast<int>(sums.size());
}

RoundRules NegativeGame::rules() const {
    RoundRules rules = BoxChoiceGame::rules();
    rules.wrongSticks = true;
    rules.times.chosenNext = 1500;
    return rules;
}

void NegativeGame::ask(Why why) {
    // On a retry the expression and the choices stay as they are, and just the box is emptied.
    if (why != Why::Retry) {
        const Sum& q = asked();
        rightAnswer = q.answer().text();
        // The box is as wide for every answer: it gives nothing away.
        showExpression(inBrackets(q.first) + q.sign + inBrackets(q.second) + "=□□□");
        options->deal(wrongNegatives(readFloat(rightAnswer), choicesWanted()), rightAnswer);
    }
    openBox(0);
}

std::string NegativeGame::stored(int question) const { return SumForm::write(sums.at(question)); }

void NegativeGame::describe(Answer& data) const {
    data.given = given;
    data.answeredBy = -1;
}

std::string NegativeGame::tutorialScreen() const {
    return signOf(Games::way().topic) == '*' && !isChallenge() ? "SolvedSolution" : "";
}

void NegativeGame::showSolved(Object& page) const {
    const Sum& q = asked();
    auto sign = [](Decimal number) { return std::string(number < 0 ? "(-)" : "(+)"); };
    // For -3 times 5 this reads (-)*(+)=(-). Zero would count as (+), so the rule is left out when
    // the answer is zero, which covers products with a factor of zero.
    const std::string rule = "<rule>" + sign(q.first) + q.sign + sign(q.second) + "=" + sign(q.answer()) + "</rule>\n";
    showWorking(page, (q.answer() == 0 ? "" : rule) + inBrackets(q.first) + q.sign + inBrackets(q.second) + "=" +
                          q.answer().text());
}
