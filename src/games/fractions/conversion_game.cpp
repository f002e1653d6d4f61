#include "games/fractions/conversion_game.h"

#include "games/fractions/conversion_rounds.h"
#include "play/replay.h"
#include "shell/games.h"

namespace {
Registered<ReduceGame> registeredSimplification;
Registered<ConvertGame> registeredConversion;

bool isToFraction() { return Games::way().text == "txt_DecToFracMode"; }
}  // namespace

int ConversionGame::generate() {
    fractions = askedAgainOr(ConversionForm::read, [this] { return makeRound(); });
    return static_cast<int>(fractions.size());
}

std::vector<StepBox> ConversionGame::wanted() const { return answerBoxes(asked().answerText); }

std::vector<FractionQuestion> ReduceGame::makeRound() const { return simplifyRound(nextLevel("SimplifyFractionMode")); }

std::vector<std::string> ReduceGame::wrongChoices(int count) const { return wrongReductions(asked(), count); }

std::vector<FractionQuestion> ConvertGame::makeRound() const {
    return conversionRound(nextLevel(isToFraction() ? "DecToFracMode" : "FracToDecMode"), isToFraction());
}

std::vector<std::string> ConvertGame::wrongChoices(int count) const { return wrongConversions(asked(), count); }
