#include "games/powers/powers_round.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "play/round_game.h"
#include "questions/first_time.h"
#include "shell/games.h"

namespace {
constexpr const char* topic = "Exponentiation";

bool isFirstRound() { return isFirstTimeInRun(topic); }

// The first round in a run of the game begins with easy ones.
PowerQuestions plainPowers(int count, const std::string& exponents) {
    const GradeLimits& range = Games::limits();
    PowerQuestions questions;
    PowerSettings settings{exponents, range.from, range.to};
    bool isFirstOfKind = isFirstTimeInRun("txt_Learnign_Exponentiation");
    if (isFirstRound())
        addEasyPowers(questions);
    else if (isFirstOfKind)
        addChosenPowers(questions, 3, {exponents, std::max(2, range.firstRoundFrom), range.firstRoundTo});
    addChosenPowers(questions, count - static_cast<int>(questions.size()), settings);
    return questions;
}

// Of both kinds there are as many.
PowerQuestions twoPowers(int count, const std::string& kinds, bool isProduct, bool isFirst) {
    PowerQuestions questions;
    auto add = isProduct ? addPowerProducts : addPowerQuotients;
    for (char kind : kinds) add(questions, count / static_cast<int>(kinds.size()), kind == '1', isFirst);
    if (kinds.size() > 1 && !isFirst) chance().shuffle(questions);
    return questions;
}
}  // namespace

PowerQuestions exponentRound(const std::string& button, int count) {
    PowerQuestions questions;
    if (button == "txt_ChallengeMode") {
        if (isFirstRound()) addEasyPowers(questions);
        addPowers(questions, count - static_cast<int>(questions.size()));
        return questions;
    }
    int level = nextLevel(replaced(button, "txt_", ""));
    std::string kinds = choiceOfButton("modeType");
    if (button == "txt_Multiplication" || button == "txt_Division")
        return twoPowers(count, kinds, button == "txt_Multiplication", level == 1);
    if (button == "txt_Decimal") {
        int places = choiceOfButton("txt_Decimal") == "1" ? 1 : 2;
        bool isFirst = isFirstTimeOnDevice("isFirstTimeDecimal" + std::to_string(places) + "QuestionAdded");
        addDecimalPowers(questions, count, kinds, places, isFirst);
        return questions;
    }
    if (button != "txt_negative") return plainPowers(count, kinds);
    const GradeLimits& range = Games::limits();
    addChosenPowers(questions, count, {kinds, range.from, range.to, true});
    return questions;
}
