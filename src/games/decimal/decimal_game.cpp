/*
 * Draws rounds of decimal sums and turns them into column sums for WrittenGame. generate settles
 * sign and places first, from the timed settings in a challenge and from the child's own choice
 * otherwise, because draw, sumOf and adapts depend on them. For multiplication the chosen digits
 * name the sizes to mix; for + and - they give the digits behind the point.
 */
#include "games/decimal/decimal_game.h"

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "play/replay.h"
#include "questions/forms/sum.h"
#include "questions/sums/decimals.h"
#include "questions/topics.h"
#include "shell/games.h"

namespace {
Registered<DecimalGame> registered;

// As many of each size, in any order.
std::vector<Sum> multiplications(int count, std::string sizes) {
    // Only the digits 1 to 3 count as sizes; if none is left, size 1 is used.
    std::erase_if(sizes, [](char size) { return size < '1' || size > '3'; });
    if (sizes.empty()) sizes = "1";
    int kinds = static_cast<int>(sizes.size());
    std::vector<Sum> questions;
    // The share of each size is rounded up: 10 questions in three sizes make 4 of each, 12 in all.
    // draw cuts them to 10 after the shuffle, so no size is dropped as a block.
    for (char size : sizes) addDecimalProducts(questions, (count + kinds - 1) / kinds, size - '0');
    chance().shuffle(questions);
    return questions;
}

// A child's first two rounds carry nothing.
bool takeFirstRound() { return takeFirstTime(firstDecimalsBegun) || takeFirstTime(secondDecimalsBegun); }
}  // namespace

int DecimalGame::generate() {
    std::string sizes;
    int count = questionCount();
    if (isChallenge()) {
        TimedSettings challenge = timedSettings(Games::way());
        // "2" is minus, "3" is times, and anything else is plus.
        sign = challenge.questionDigits == "2" ? '-' : challenge.questionDigits == "3" ? '*' : '+';
        sizes = challenge.difficultyLevel;
    } else {
        sign = signOf(Games::way().kind);
        sizes = choiceOfButton(levelsChosen);
    }
    places = std::clamp(readInt(sizes, 1), 1, 3);

    return beginRound(askedAgainOr(SumForm::read, [&] { return draw(sizes, count); }));
}

std::vector<Sum> DecimalGame::draw(const std::string& sizes, int count) const {
    std::vector<Sum> questions;
    if (sign == '*') {
        questions = multiplications(count, sizes);
        questions.resize(std::min(questions.size(), static_cast<size_t>(count)));
    } else {
        // The challenge is tested first, so it doesn't use up one of the child's first rounds.
        bool isCarryFree = (!isChallenge() && takeFirstRound()) || Games::details().isCarryFree;
        addDecimalSums(questions, count, {sign, places, isCarryFree});
    }
    return questions;
}

RoundRules DecimalGame::rules() const {
    RoundRules rules = WrittenGame::rules();
    rules.pressRefills = true;
    return rules;
}

// The direction doesn't matter: products and challenges keep their level either way.
bool DecimalGame::adapts(bool) const { return sign != '*' && !isChallenge(); }

// Sums have as many digits behind the point in each row; a product has those of both its factors.
ColumnSum DecimalGame::sumOf(const Sum& question) const { return columnSum(question, sign == '*' ? 0 : places); }

std::string DecimalGame::stored(int question) const {
    const ColumnSum sum = sumOf(sums.at(question));
    const std::string answer = planFor(sum, {.choices = true}).answer;
    return sum.text() + "=" + (sign == '*' ? answer : general(readFloat(answer)));  // 2.50 is 2.5
}

void DecimalGame::ask(Why why) {
    // Asking for another reason clears the board without adapting.
    if (why == Why::NewQuestion) adapt();
    clearBoard(why);
}

void DecimalGame::updateButtons() { offerCarries(isInColumns && !isFromLeft && !state().choices); }

void DecimalGame::describe(Answer& data) const {
    WrittenGame::describe(data);
    // Reading the text as a number and writing it back drops zeros at the end, the form in which
    // stored keeps the answers of + and -.
    data.given = general(readFloat(data.given));
}
