/*
 * Draws the questions of a round by kind, from the exponents, number range or decimal places that
 * are chosen. exponentRound() reads these choices and hands them to a function for the kind. Early
 * rounds put easy questions in front, and what is still missing is then counted from the questions
 * already there.
 */
#include "games/powers/powers_round.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "play/round_game.h"
#include "questions/draw.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
constexpr const char* topic = "Exponentiation";

constexpr int easyOnes = 3;  // at the start of a first round

// The first round in a run of the game begins with the smallest bases of those that are chosen.
PowerQuestions plainPowers(int count, const std::string& exponents) {
    const NumberRange range = chosenRange(Games::way());
    PowerQuestions questions;
    // Bases 0 and 1 are left out of the easy start. A range from 5 to 20 begins with three
    // questions on bases 5 to 8, one from 0 to 10 with bases 2 to 5.
    const int smallest = std::max(2, range.from);
    if (takeFirstTimeInRun("txt_Learnign_Exponentiation"))
        addChosenPowers(questions, easyOnes, {exponents, smallest, std::min(smallest + easyOnes, range.to)});
    addChosenPowers(questions, count - static_cast<int>(questions.size()), {exponents, range.from, range.to});
    return questions;
}

// Of numbers like 2.3 and like 2.23 there are as many.
PowerQuestions decimalPowers(int count, const std::string& exponents, std::string places) {
    // Sorted, so that tenths come first if they are chosen: the first entry decides which of the
    // two flags is taken, and the easy start goes to that kind. At least one must be chosen.
    std::sort(places.begin(), places.end());
    const bool isFirst = takeFirstTime(places[0] == '1' ? tenthPowersBegun : hundredthPowersBegun);
    PowerQuestions questions;
    for (size_t kind = 0; kind < places.size(); ++kind) {
        // Dividing what is missing by the kinds left makes up for rounding: of 15 questions the
        // first kind gets 7 and the second 8.
        const int missing = count - static_cast<int>(questions.size()), left = static_cast<int>(places.size() - kind);
        addDecimalPowers(questions, missing / left, exponents, places[kind] - '0', isFirst && kind == 0);
    }
    shuffleNew(questions, isFirst ? easyOnes : 0);
    return questions;
}

// Of both kinds there are as many.
PowerQuestions twoPowers(int count, const std::string& kinds, bool isProduct, bool isFirst) {
    PowerQuestions questions;
    auto add = isProduct ? addPowerProducts : addPowerQuotients;
    for (char kind : kinds) add(questions, count / static_cast<int>(kinds.size()), kind == '1', isFirst);
    // In a first round the kinds stay one after the other, in the order of the string.
    if (kinds.size() > 1 && !isFirst) chance().shuffle(questions);
    return questions;
}
}  // namespace

PowerQuestions exponentRound(PowerKind kind, int count) {
    PowerQuestions questions;
    // The clock has no choices of exponent or range, so it is done before any of them are read.
    if (kind == PowerKind::Clock) {
        if (takeFirstTimeInRun(topic)) addEasyPowers(questions);
        addPowers(questions, count - static_cast<int>(questions.size()));
        return questions;
    }
    const int level = beginLevel(roundsPlayed, replaced(Games::way().name, "txt_", ""));
    const bool hasTwo = kind == PowerKind::Products || kind == PowerKind::Quotients;
    // For two powers the digits name kinds of question, for the others exponents. Both travel in
    // the same string, so it must not be read before the kind is known.
    std::string kinds = chosen(choiceOfButton(levelsChosen), hasTwo ? "12" : "2345");
    if (hasTwo) return twoPowers(count, kinds, kind == PowerKind::Products, level == 1);
    if (kind == PowerKind::Decimals)  // the higher ones are chosen for whole numbers alone
        return decimalPowers(count, chosen(kinds, "23"), chosen(rangesChosen(Games::way()), "12"));
    if (kind == PowerKind::Plain) return plainPowers(count, kinds);
    const NumberRange range = chosenRange(Games::way());
    // Just Negative gets this far, as the other kinds have returned; the last value sets it apart
    // from the plain powers.
    addChosenPowers(questions, count, {kinds, range.from, range.to, true});
    return questions;
}
