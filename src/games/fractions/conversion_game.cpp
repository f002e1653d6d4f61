#include "games/fractions/conversion_game.h"

#include "games/fractions/conversion_rounds.h"
#include "play/replay.h"
#include "shell/games.h"

namespace {
Registered<ReduceGame> registeredSimplification;
Registered<ConvertGame> registeredConversion;

bool isToFraction() { return Games::way().topic == "Decimal"; }
}  // namespace

int ConversionGame::generate() {
    fractions = askedAgainOr(ConversionForm::read, [this] { return makeRound(); });
    return static_cast<int>(fractions.size());
}

std::vector<StepBox> ConversionGame::wanted() const { return answerBoxes(asked().answerText); }

std::vector<FractionQuestion> ReduceGame::makeRound() const { return simplifyRound(beginLevel()); }

std::vector<std::string> ReduceGame::wrongChoices(int count) const { return wrongReductions(asked(), count); }

std::vector<FractionQuestion> ConvertGame::makeRound() const { return conversionRound(beginLevel(), isToFraction()); }

std::vector<std::string> ConvertGame::wrongChoices(int count) const { return wrongConversions(asked(), count); }
