#include "games/fractions/fraction_sum_game.h"

#include "games/fractions/sum_rows.h"
#include "locale/locale.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "play/replay.h"
#include "questions/fractions/fractions.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<FractionSumGame> registered;

FractionSettings chosenSums() {
    FractionSettings sums{.kind = Games::way().kind};
    sums.numbers = FractionNumbers(readInt(choiceOfButton(sizesChosen)));
    sums.denominators = FractionDenominators(readInt(choiceOfButton(denominatorsChosen)));
    int grade = Games::details().grade;
    if (grade == 4) sums.numbers = FractionNumbers::Two;
    if (grade == 4 || grade == 5) sums.denominators = FractionDenominators::Like;
    return sums;
}
}  // namespace

int FractionSumGame::generate() {
    fractions = askedAgainOr(FractionForm::read, [this] {
        std::vector<FractionQuestion> questions;
        addFractions(questions, questionCount(), chosenSums());
        chance().shuffle(questions);
        return questions;
    });
    return static_cast<int>(fractions.size());
}

std::string FractionSumGame::sum() const {
    std::string sum;
    for (const Fraction& each : fractionsOf(asked())) sum += (sum.empty() ? "" : asked().sign) + each.text();
    return sum;
}

std::string FractionSumGame::expression() const {
    if (!state().choices) return sum();
    return sum() + "=" + emptyBox(asked().answerText);
}

std::vector<StepRow> FractionSumGame::working() const { return sumRows(asked()); }

std::vector<std::string> FractionSumGame::wrongChoices(int count) const {
    return wrongFractions(rightAnswer, count, asked().kind, workedApart(asked()));
}

std::string FractionSumGame::hintKind() const { return state().choices ? "" : asked().kind; }

bool FractionSumGame::signsFill() const { return Languages::now().code != "EN" || Children::get(fractionSignsFill); }

void FractionSumGame::describe(Answer& data) const {
    StepsGame::describe(data);
    const FractionQuestion& q = asked();
    data.button = (q.thirdText.empty() ? "txt_Fraction" : "txt_Fraction3") + q.kind;
    if (given.empty()) data.given = "0/0";
}
