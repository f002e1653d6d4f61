/*
 * Finds wrong answers at the distances that typical slips would make. wrongNumbers sends negative
 * answers to wrongNegatives, draws from a given set if there is one, and otherwise asks
 * wrongWholes. That one takes the fixed row of besideSmall if the answer lies in it, or else picks
 * from the grid of withSlips, whose distances come from stepsFrom. wrongDecimals scales its answer
 * to a whole number and goes the same way. slipsIn looks at a sum and prepares the settings that
 * steer all this.
 */
#include "questions/choices.h"

#include <algorithm>
#include <cmath>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
using Numbers = std::vector<float>;

std::vector<std::string> texts(const Numbers& numbers) {
    std::vector<std::string> list;
    for (float number : numbers) list.push_back(general(number));
    return list;
}

bool has(const Numbers& numbers, float number) {
    return std::find(numbers.begin(), numbers.end(), number) != numbers.end();
}

// A float holds every whole number up to here exactly, so has can look for equal ones.
constexpr int largest = 9'999'999;

bool isBetween(int answer, const Numbers& shown) {
    return has(shown, static_cast<float>(answer - 1)) && has(shown, static_cast<float>(answer + 1));
}

// How far apart the choices stand: side by side, and the second line of them from the first.
struct Steps {
    int next, other;
};

Steps stepsFrom(int answer, int columns, const NumberChoices& settings) {
    // With both neighbours shown, a step of 1 would lead to numbers that may not be used.
    const int nearest = isBetween(answer, settings.without) ? 2 : 1;
    // The second line goes on where the first ends: with two columns and a step of 1, the offsets
    // are 0 and 1, then 2 and 3.
    auto inLine = [&](int step) { return Steps{step, columns * step}; };
    if (settings.table > 0) return inLine(settings.table);
    auto isUnit = [](int step) { return step < 10; };
    std::vector<int> likely = settings.slips, others;
    // A slip of 10 is dropped for 15 but stays for 35. From 100 on, a slip may be at most a tenth
    // of the answer.
    std::erase_if(likely, [&](int slip) { return (answer < 100 ? 2 : 10) * slip > answer; });  // the size would tell
    bool hasUnit = settings.keepsEnding || std::ranges::any_of(likely, isUnit);
    // 56 gets 1 and 10, as 100 is too big. If a slip below 10 is there already, it gets 10 alone.
    for (int place = hasUnit ? 10 : 1; (answer < 100 ? 3 : 10) * place <= answer; place *= 10)
        others.push_back(place > 1 ? place : nearest);
    if (settings.level == NumberChoices::Easy) {
        int all = 1;  // 11 or 111: each digit differs
        for (int place : others) all += place > 1 ? place : 0;
        return inLine(all);
    }
    chance().shuffle(likely);
    chance().shuffle(others);
    for (int place : others)
        if (std::ranges::find(likely, place) == likely.end()) likely.push_back(place);
    // Steps below 10 go only if a larger one remains, so this can't empty the list.
    if (settings.level == NumberChoices::Hard && !std::ranges::all_of(likely, isUnit)) std::erase_if(likely, isUnit);
    if (likely.size() < 2) return inLine(likely.empty() ? nearest : likely[0]);
    // Steps of 10 and 1 can put 66 beside 56, with 57 and 67 as the second line.
    return {std::max(likely[0], likely[1]), std::min(likely[0], likely[1])};
}

// After 10 and 11 the neighbours of 12 are 9 and 13: those beside it that are shown don't count.
int pastShown(int number, int answer, const Numbers& shown) {
    const int way = number < answer ? -1 : 1;
    if (number == answer || std::abs(number - answer) >= 10 || isBetween(answer, shown)) return number;
    int next = answer + way;
    while (has(shown, static_cast<float>(next))) next += way;
    // With 12 as the answer and 10 and 11 shown, next ends at 9, so 11 becomes 9 and 10 becomes 8.
    return number + next - answer - way;
}

// The answer is one of them, anywhere.
std::vector<int> withSlips(int answer, int total, const NumberChoices& settings) {
    const int columns = (total + 1) / 2, before = chance().below(columns), side = chance().oneIn(2) ? 1 : -1;
    const bool hasZeros = settings.mostWithZeros > 0 && settings.unit > 1;
    // stepsFrom counts in units: 7000000 with a unit of 1000000 is a 7 there.
    const Steps steps = hasZeros ? Steps{1, 0} : stepsFrom(answer / settings.unit, columns, settings);
    std::vector<int> all;
    auto past = [&](int number) { return pastShown(number, answer, settings.without); };
    const int other = side * steps.other * settings.unit, besideAnswer = past(answer + other) - answer;
    for (int column = 0; column < columns; ++column) {
        const int number = answer + (column - before) * steps.next * settings.unit;
        all.push_back(past(number));
        // Beside 520 and 530 the second line is 5200 and 5300, or 52 and 53. 10LL keeps the
        // product from overflowing an int.
        if (hasZeros)
            all.push_back(side > 0 && 10LL * number <= settings.mostWithZeros ? 10 * number : number / 10);
        else
            all.push_back(steps.next < 10 ? past(number + other) : number + besideAnswer);
    }
    return all;
}

// 1 is always the smallest choice. So that 2 and 3 are so less often, small answers all have the same beside them: of
// four choices 1 to 4, or of a table its first four. None: it isn't small.
std::vector<int> besideSmall(int answer, int total, const NumberChoices& settings) {
    const int step = std::max(settings.table, settings.unit), first = settings.least * step,
              last = first + (total - 1) * step;
    const bool isPlain =
        settings.level == NumberChoices::Usual && settings.without.empty() && settings.mostWithZeros == 0;
    // An empty list sends wrongWholes on to withSlips. In the table of 7 with a total of 4 and a
    // least of 1, 21 gets 7, 14 and 28.
    if (!isPlain || answer < first || answer > last || answer % step != 0) return {};
    std::vector<int> others;
    for (int number = first; number <= last; number += step)
        if (number != answer) others.push_back(number);
    return others;
}

std::vector<int> wrongWholes(int answer, int total, const NumberChoices& settings) {
    if (auto others = besideSmall(answer, total, settings); !others.empty()) return others;
    auto fits = [&](int number, auto&) {
        return number >= settings.least && number <= largest && !has(settings.without, static_cast<float>(number));
    };
    // The answer isn't the only one on its side of the one that is shown.
    const bool follows = has(settings.without, static_cast<float>(answer - 1)),
               precedes = has(settings.without, static_cast<float>(answer + 1));
    auto standsAlone = [&](const std::vector<int>& all) {
        const auto below = std::ranges::count_if(all, [&](int number) { return number < answer; });
        // If 11 is shown and 12 is right, three others below 12 would leave it as the only one
        // above 11.
        return follows != precedes && below == (follows ? total - 1 : 0);
    };
    std::vector<int> all;
    // If no grid passes, the last one drawn stays in all, so wrongChoices needs fits as well.
    drawUntil(1, 50, [&] {
        all = withSlips(answer, total, settings);
        return !standsAlone(all) &&
               std::ranges::all_of(all, [&](int number) { return number == answer || fits(number, all); });
    });
    auto any = [&](auto&) { return chance().pick(all); };
    return wrongChoices(answer, total, any, fits, around(answer));
}
}  // namespace

std::vector<std::string> wrongNumbers(float rightAnswer, int total, const NumberChoices& settings) {
    if (rightAnswer < 0) return wrongNegatives(rightAnswer, total);
    if (settings.among.empty()) {
        std::vector<std::string> list;
        for (int number : wrongWholes(static_cast<int>(rightAnswer), total, settings))
            list.push_back(std::to_string(number));
        return list;
    }
    auto candidate = [&](const Numbers&) { return chance().pick(settings.among); };
    auto fits = [&](float number, const Numbers&) {
        return number >= settings.least && !has(settings.without, number);
    };
    auto draw = [&] { return wrongChoices(rightAnswer, total, candidate, fits, around(rightAnswer)); };
    return texts(drawEvenly(rightAnswer, total, draw, std::less()));
}

std::vector<std::string> wrongDecimals(const std::string& rightAnswer, int total, const NumberChoices& settings) {
    size_t point = rightAnswer.find('.');
    if (point == std::string::npos) return wrongNumbers(readFloat(rightAnswer), total, settings);
    const int places = static_cast<int>(rightAnswer.size() - point) - 1;
    // For "2.50" one is 100 and answer is 250. Rounding matters, as a float product can fall just
    // below the whole number.
    const int one = powerOfTen(places), answer = static_cast<int>(std::lround(readFloat(rightAnswer) * one));
    std::vector<std::string> list;
    for (int number : wrongWholes(answer, total, settings)) list.push_back((Decimal(number) / one).text(places));
    return list;
}

NumberChoices slipsIn(const Sum& sum, bool isRound) {
    const Decimal first = sum.first, second = sum.second, third = sum.third.value_or(0);
    const bool isTimes = sum.sign == '*', isBy = sum.sign == '/';
    const int places = std::max({first.places(), second.places(), third.places()});
    // Sums and differences need a common last place: 2.5 and 0.75 become 250 and 75. Factors are
    // scaled one by one.
    auto whole = [&](Decimal number) { return (number * powerOfTen(isTimes ? number.places() : places)).whole(); };
    const long long a = whole(first), b = whole(second), c = whole(third);

    NumberChoices choices;
    if (isRound) {
        auto isMultiple = [&](long long number, int unit) { return number % unit == 0; };
        const long long answer = sum.answer().whole();
        // The largest fitting unit wins: 700 + 20 leaves 10, and so does 13 × 40 = 520.
        for (int unit = 10; unit < largest; unit *= 10)
            if (isTimes || isBy ? answer > 0 && isMultiple(answer, unit) : isMultiple(a, unit) && isMultiple(b, unit))
                choices.unit = unit;
        // Ten times a quotient may not go beyond the number that is divided. 0 switches this off
        // for + and -.
        choices.mostWithZeros = isTimes ? largest : isBy ? static_cast<int>(a) : 0;
        return choices;
    }
    if (isBy) return choices;
    if (isTimes && std::max(a, b) <= 12) {
        choices.table = static_cast<int>(chance().oneIn(2) ? a : b);
        return choices;
    }
    if (sum.sign == '+' && a == b && c == 0) {  // beside a double stand doubles
        // 18 + 18 gets numbers such as 26 and 46, or else 34 and 38.
        choices.keepsEnding = a >= 15 && chance().oneIn(2);
        if (!choices.keepsEnding) choices.table = 2;
        return choices;
    }
    const bool isByDigit = isTimes && std::min(a, b) < 10;
    choices.keepsEnding = isTimes && !isByDigit;
    // For 47 × 6 this is one 6 too many or too few.
    if (isByDigit) choices.slips.push_back(static_cast<int>(std::min(a, b)));
    for (int place = 10; !choices.keepsEnding && place <= std::max(a, b); place *= 10) {
        const long long below = a % place, more = b % place + c % place;
        // A place counts if something is carried or borrowed there: 47 + 38 has 7 + 8 = 15, so 10
        // is a slip, and 52 - 38 has 2 < 8, so it is one there, too.
        if (isTimes ? below * more >= place : sum.sign == '-' ? below < more : below + more >= place)
            choices.slips.push_back(place);
    }
    return choices;
}

std::vector<std::string> wrongNegatives(float rightAnswer, int total) {
    const int answer = static_cast<int>(rightAnswer), size = std::abs(answer);
    const bool isSmall = size < 3;  // -2 to 2: or 0 would stand there only when it is right
    const int columns = isSmall ? 3 : (total + 1) / 2, step = size >= 30 && chance().oneIn(2) ? 10 : 1;
    // The sizes start at the answer's own or some steps lower, but not below 0: 34 in steps of 10
    // with two columns starts at 34 or 24.
    const int least = isSmall ? 0 : std::max(size % step, size - step * chance().below(columns));
    // The sign is drawn apart from the size, so the answer's opposite can stand beside it.
    auto candidate = [&](auto&) { return (chance().oneIn(2) ? 1 : -1) * (least + step * chance().below(columns)); };
    auto any = [](int, auto&) { return true; };
    std::vector<std::string> list;
    for (int number : wrongChoices(answer, total, candidate, any, around(answer)))
        list.push_back(std::to_string(number));
    return list;
}

// All are equally far apart: one that lies by itself would be the answer.
std::vector<std::string> wrongAngles(float rightAnswer, int total) {
    constexpr int least = 15, most = 180;
    // Rounded down to a multiple of 5: a total of 4 gives 165 / 4 = 41 and so 40.
    const int answer = static_cast<int>(rightAnswer), apart = (most - least) / std::max(total, 4) / 5 * 5;
    Numbers all;
    // The row is shifted so that it passes through the answer: for 90 it is 50, 90, 130 and 170.
    for (int angle = least + (answer - least) % apart; angle <= most; angle += apart)
        if (angle != answer) all.push_back(static_cast<float>(angle));
    chance().shuffle(all);
    all.resize(std::min(all.size(), static_cast<size_t>(total) - 1));
    return texts(all);
}
