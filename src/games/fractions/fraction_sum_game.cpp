/*
 * Draws rounds of sums with fractions and supplies the equation, the rows of working and the wrong
 * choices for the one being asked. With the keypad, judge() looks at an entry before StepsGame
 * does, because the first factor can change the question itself. Then the stored sum, the entry
 * and rightAnswer have to change together, or the child would be judged by rows that no longer
 * fit.
 */
#include "games/fractions/fraction_sum_game.h"

#include "games/fractions/sum_rows.h"
#include "locale/locale.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "play/replay.h"
#include "questions/topics.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<FractionSumGame> registered;

std::string nameOf(char sign) { return sign == '-' ? "Subtraction" : "Addition"; }

FractionSumSettings chosenSums() {
    FractionSumSettings sums{.sign = signOf(Games::way().kind)};
    sums.numbers = FractionNumbers(readInt(choiceOfButton(sizesChosen)));
    sums.denominators = FractionDenominators(readInt(choiceOfButton(denominatorsChosen)));
    // The limits for grade and learning come after the buttons, so that they win over what was
    // chosen there.
    if (Games::details().grade == 4) sums.numbers = FractionNumbers::Two;
    if (!Games::details().knows(Learned::UnlikeFractions)) sums.denominators = FractionDenominators::Like;
    return sums;
}
}  // namespace

int FractionSumGame::generate() {
    sums = askedAgainOr(FractionSumForm::read, [this] {
        std::vector<FractionSum> drawn;
        addFractionSums(drawn, questionCount(), chosenSums());
        chance().shuffle(drawn);
        return drawn;
    });
    return static_cast<int>(sums.size());
}

std::string FractionSumGame::expression() const {
    // With choices the whole equation is shown, with a box for the answer. With the keypad the sum
    // stands alone, as the rows of working() carry the rest.
    return state().choices ? withAnswer(emptyBox(asked().answer().text())) : asked().text();
}

std::vector<StepRow> FractionSumGame::working() const { return sumRows(asked()); }

std::vector<std::string> FractionSumGame::wrongChoices(int count) const { return wrongAnswers(asked(), count); }

std::string FractionSumGame::hintKind() const { return state().choices ? "" : nameOf(asked().sign); }

bool FractionSumGame::signsFill() const { return Languages::now().code != "EN" || Children::get(fractionSignsFill); }

Verdict FractionSumGame::judge(const AnswerEntry& pressed) {
    // Counted from 0 in the first row: "=", 3, "×" and then the factor.
    constexpr int firstFactor = 3;  // = 3 × □
    const bool isFactor = entry.rows().size() > 2 && entry.row() == 0 && entry.box() == firstFactor;
    if (!state().choices && isFactor && pressed.value != Keypad::backspace) takeOtherBottom(readInt(pressed.value));
    return StepsGame::judge(pressed);
}

// The first factor tells which common denominator the child has chosen.
void FractionSumGame::takeOtherBottom(int factor) {
    // With 4 as the first denominator, a factor of 3 asks for twelfths and a factor of 6 for
    // twenty-fourths. If the sum comes out equal to the present one, nothing needs replacing.
    const FractionSum other = asked().over(asked().numbers[0].bottom * factor);
    if (other == asked()) return;
    sums.at(state().question) = other;
    // Made after the sum is replaced, so that it gets the new rows. The boxes before the factor
    // are copied into it; the factor itself is left for StepsGame::judge() to write.
    StepEntry begun(rows(), signsFill());
    while (begun.box() < entry.box()) begun.write(entry.textOf(0, begun.box()));
    entry = begun;
    rightAnswer = other.answer().text();
}

void FractionSumGame::describe(Answer& data) const {
    StepsGame::describe(data);
    // Three numbers and a minus give "txt_Fraction3Subtraction".
    data.button = (asked().numbers.size() > 2 ? "txt_Fraction3" : "txt_Fraction") + nameOf(asked().sign);
    if (given.empty()) data.given = "0/0";
}
