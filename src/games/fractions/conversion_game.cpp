/*
 * Runs both conversion games on a shared base: generate() takes new questions from makeRound(),
 * with which ReduceGame and ConvertGame draw a round for the level that beginLevel() returns.
 */
#include "games/fractions/conversion_game.h"

#include "games/fractions/conversion_rounds.h"
#include "play/replay.h"
#include "shell/games.h"

namespace {
Registered<ReduceGame> registeredSimplification;
Registered<ConvertGame> registeredConversion;
}  // namespace

int ConversionGame::generate() {
    conversions = askedAgainOr(ConversionForm::read, [this] { return makeRound(); });
    return static_cast<int>(conversions.size());
}

RoundRules ConversionGame::rules() const {
    // Starts from the rules of BoxGame and changes only the way of answering, so there is no
    // keypad.
    RoundRules rules = BoxGame::rules();
    rules.answerTypes = AnswerTypes::Choices;
    return rules;
}

std::vector<std::string> ConversionGame::wrongChoices(int count) const { return wrongConversions(asked(), count); }

std::vector<Conversion> ReduceGame::makeRound() const { return simplifyRound(beginLevel()); }

std::vector<Conversion> ConvertGame::makeRound() const {
    return conversionRound(beginLevel(), Games::kind<Conversion::Kind>());
}
