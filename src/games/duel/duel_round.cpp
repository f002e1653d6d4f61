/*
 * Draws the questions of one duel for a topic and turns each into a DuelQuestion. duelRound()
 * picks the function of the topic; that one has a list filled, writes each entry as an expression
 * with a blank where the answer belongs, and asks for wrong answers. question() then mixes the
 * right answer in and swaps the blank for boxes. Comparisons of two fractions skip question(), as
 * their three signs keep a fixed order.
 */
#include "games/duel/duel_round.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/choices.h"
#include "questions/fractions/fractions.h"
#include "questions/powers/choices.h"
#include "questions/powers/powers.h"
#include "questions/sums/decimals.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"

namespace {
// Stands for the answer until question() knows how wide the box must be.
constexpr const char* blank = "_";

// "3+_=5" with the wrong answers to 2, "1/2+1/4=_" with those to 3/4.
DuelQuestion question(const std::string& expression, const std::string& answer, std::vector<std::string> choices) {
    choices.push_back(answer);
    chance().shuffle(choices);
    // The longest part before and after a slash, over all choices, so that the width of the box
    // doesn't give the answer away: 3/4 beside 5/12 makes □/□□.
    size_t places[2] = {};
    for (const std::string& choice : choices) {
        auto numbers = split(choice, "/");
        for (size_t i = 0; i < numbers.size(); ++i) places[i] = std::max(places[i], numbers[i].size());
    }
    std::string box;
    for (size_t i = 0; i < 2 && places[i] > 0; ++i) {
        if (i > 0) box += "/";
        for (size_t place = 0; place < places[i]; ++place) box += "□";
    }
    return {replaced(expression, blank, box), answer, std::move(choices)};
}

// missing is 0, 1 or 2, for the first number, the second and the result: 3, 2 and 5 with '+' and
// missing 1 give "3+_=5".
std::string expression(const std::vector<std::string>& numbers, char sign, size_t missing) {
    auto shown = [&](size_t i) { return i == missing ? blank : numbers[i]; };
    return shown(0) + (sign == '/' ? "÷" : std::string(1, sign)) + shown(1) + "=" + shown(2);
}

std::vector<DuelQuestion> sums(char sign, const TimedSettings& settings, int choices) {
    // Only the first character of questionDigits counts; the size is held between 1 and 4, for
    // division between 2 and 4.
    int size = std::clamp(readInt(settings.questionDigits.substr(0, 1), 1), sign == '/' ? 2 : 1, 4);
    std::vector<Sum> made;
    addSums(made, settings.questions, sizedForRace({.sign = sign}, size));
    std::vector<DuelQuestion> round;
    for (const Sum& q : made) {
        std::vector<std::string> numbers{q.first.text(), q.second.text(), q.answer().text()};
        // Level 1 asks for the result; the other levels leave out one of the three numbers by
        // chance.
        size_t missing = settings.difficultyLevel == "1" ? 2 : static_cast<size_t>(chance().below(3));
        const std::string& answer = numbers[missing];
        // Slips are passed on only where the result is asked.
        const NumberChoices slips = missing == 2 ? slipsIn(q) : NumberChoices();
        round.push_back(
            question(expression(numbers, sign, missing), answer, wrongNumbers(readFloat(answer), choices, slips)));
    }
    return round;
}

std::vector<DuelQuestion> decimals(const TimedSettings& settings, int choices) {
    const char sign = settings.questionDigits == "2" ? '-' : settings.questionDigits == "3" ? '*' : '+';
    int places = std::clamp(readInt(settings.difficultyLevel, 1), 1, 3);
    int count = settings.questions;
    std::vector<Sum> made;
    if (sign == '*')
        addDecimalProducts(made, count, places);
    else
        addDecimalSums(made, count, {sign, places});
    std::vector<DuelQuestion> round;
    for (const Sum& q : made) {
        // A product keeps all its places; for a sum or a difference the numbers are replaced by
        // ones written with the same count of places.
        std::vector<std::string> numbers{q.first.text(), q.second.text(), productWithAllPlaces(q.first, q.second)};
        if (sign != '*') numbers = {q.first.text(places), q.second.text(places), q.answer().text(places)};
        round.push_back(
            question(expression(numbers, sign, 2), numbers[2], wrongDecimals(numbers[2], choices, slipsIn(q))));
    }
    return round;
}

std::vector<DuelQuestion> fractionSums(char sign, const TimedSettings& settings, int choices) {
    std::vector<FractionSum> made;
    const auto denominators = settings.hasUnlikeFractions ? FractionDenominators::Mixed : FractionDenominators::Like;
    addFractionSums(made, settings.questions, {.sign = sign, .denominators = denominators, .isQuick = true});
    std::vector<DuelQuestion> round;
    for (const FractionSum& q : made)
        round.push_back(question(q.text() + "=" + blank, q.answer().text(), wrongAnswers(q, choices)));
    return round;
}

// The circle marks where the sign goes. The choices aren't shuffled, and there are three of them
// whatever number the caller of duelRound() wishes for.
std::vector<DuelQuestion> fractionPairs(int count) {
    std::vector<FractionPair> made;
    addFractionPairs(made, count);
    std::vector<DuelQuestion> round;
    for (const FractionPair& q : made)
        round.push_back({q.left.text() + "∘" + q.right.text(), q.sign(), {"<", "=", ">"}});
    return round;
}

std::vector<DuelQuestion> equalFractions(int count, int choices) {
    std::vector<EqualFractions> made;
    addEqualFractions(made, count, FractionNumbers::Two);
    std::vector<DuelQuestion> round;
    for (const EqualFractions& q : made) {
        // One number is blanked, so its answer is at index 0 of missing().
        round.push_back(question(joined(q.with({blank}), "="), q.missing()[0], wrongAnswers(q, 0, choices)));
    }
    return round;
}

std::vector<DuelQuestion> fractions(const TimedSettings& settings, int choices) {
    // questionDigits holds the kind of question here: 6 and up are equal fractions, 5 comparisons,
    // 4 subtraction, and what is below 4 addition.
    const int count = settings.questions, kind = readInt(settings.questionDigits, 3);
    auto round = kind >= 6   ? equalFractions(count, choices)
                 : kind == 5 ? fractionPairs(count)
                             : fractionSums(kind == 4 ? '-' : '+', settings, choices);
    chance().shuffle(round);
    return round;
}

std::vector<DuelQuestion> roots(const TimedSettings& settings, int choices) {
    std::vector<Root> made;
    addRoots(made, settings.questions, 1, 30, settings.difficultyLevel != "0");
    std::vector<DuelQuestion> round;
    // With an answer of 7 the expression is "√49=_", or "∛343=_" for a cube root.
    for (const Root& q : made)
        round.push_back(question((q.isCube ? "∛" : "√") + q.number().text() + "=" + blank, std::to_string(q.answer),
                                 wrongRoots(q.answer, choices)));
    return round;
}

std::vector<DuelQuestion> powers(const TimedSettings& settings, int choices) {
    PowerQuestions made;
    addPowers(made, settings.questions);
    std::vector<DuelQuestion> round;
    // A base of 2 with the exponent 5 is written "2^5=_".
    for (const PowerQuestion& q : made)
        round.push_back(question(q.first.base.text() + "^" + std::to_string(q.first.exponent) + "=" + blank,
                                 q.answer().text(), wrongPowers(q.first, choices)));
    return round;
}
}  // namespace

std::vector<DuelQuestion> duelRound(const std::string& topic, const TimedSettings& settings, int choices) {
    if (topic == "Fraction") return fractions(settings, choices);
    if (topic == "Decimal") return decimals(settings, choices);
    if (topic == "Squareroot") return roots(settings, choices);
    if (topic == "Exponentiation") return powers(settings, choices);
    // The topics left over are sums with one sign, which signOf() reads from the topic.
    return sums(signOf(topic), settings, choices);
}
