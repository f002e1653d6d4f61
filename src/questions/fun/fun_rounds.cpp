/*
 * Draws random questions and rejects those that don't fit or were already asked. New ones are
 * compared with the caller's list, so calls on one list avoid each other's questions. The shape
 * sums and systems come ready-made from ShapeSums and are only filtered here.
 */
#include "questions/fun/fun_rounds.h"

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
RaceSum board(char sign, bool isTrue) {
    // Draws from a range one shorter and moves whatever is at or above `number` up by one, so
    // `number` itself never comes out: for 5 in 2 to 9 it draws 2 to 8, and 5 becomes 6.
    auto anotherThan = [](int number, int first, int last) {
        int other = chance().between(first, last - 1);
        return other >= number ? other + 1 : other;
    };
    if (sign == '+' || sign == '*') {
        int most = sign == '+' ? 15 : 9, a = chance().between(2, most), b = chance().between(2, most);
        // A false board shows the result for another second number, so it stays plausible: 3 * 4
        // worked out with 5 shows 15.
        int shown = isTrue ? b : anotherThan(b, 2, most);
        return {a, b, sign == '+' ? a + shown : a * shown};
    }
    if (sign == '-') {
        int a = chance().between(5, 15), b = chance().between(2, a - 1);
        return {a, b, a - (isTrue ? b : anotherThan(b, 2, a - 1))};
    }
    int a = chance().between(4, 25);
    auto divisors = innerDivisors(a);
    // The result of 0 makes addRaceSum draw again.
    if (divisors.empty()) return {};
    int b = chance().pick(divisors);
    return {a, b, isTrue ? a / b : anotherThan(a / b, 2, a / 2)};
}
}  // namespace

BalloonNumber drawBalloonNumber(int startFrom, int endAt, const std::string& signs) {
    BalloonNumber drawn;
    drawUntil(1, 100, [&] {
        drawn.number = chance().between(startFrom, endAt);
        drawn.fitting = ShapeSums::possibleSums(drawn.number, startFrom, endAt, signs, true);
        return drawn.fitting.size() >= 4;
    });
    drawn.unfitting = ShapeSums::possibleSums(drawn.number, startFrom, endAt, signs, false);
    return drawn;
}

bool RaceSum::isTrue() const { return resultOf(first, sign, second) == result; }

void addRaceSum(std::vector<RaceSum>& questions, char sign) {
    // False with 0, 4, 7, 8, 12 or 14 questions in the list; settled before drawing, so redraws
    // can't shift the pattern.
    const bool isTrue = questions.size() % 4 != 0 && questions.size() % 7 != 0;
    auto numbers = [](const RaceSum& q) { return std::minmax({q.first, q.second}); };  // 8 + 7 is 7 + 8
    drawUntil(1, 50, [&] {
        RaceSum drawn = board(sign, isTrue);
        drawn.sign = sign;
        return drawn.result > 0 && addNew(questions, drawn, numbers, &RaceSum::sign, &RaceSum::result);
    });
}

void addShapeSums(std::vector<ShapeSum>& questions, int total, int largest, bool isEasy, const std::string& signs) {
    auto asked = [](const ShapeSum& sum) { return std::tuple(sum.left, sum.sign, sum.right); };
    // Twice as many as wanted, as addNew may refuse some.
    for (const ShapeSum& sum : ShapeSums::makeSums(2 * total, largest, isEasy, signs))
        if (total > 0) total -= addNew(questions, sum, asked);
}

void addShapeSystems(std::vector<ShapeSystem>& questions, int total, int first, int last) {
    for (const ShapeSystem& system : ShapeSums::makeSystems(total, first, last)) addNew(questions, system);
}

void addProductSquares(std::vector<ProductSquare>& questions, int total, int endAt) {
    auto numbers = numbersFrom(2, endAt);
    if (endAt == 5) numbers.insert(numbers.end(), {2, 3, 4, 5});  // a small square may repeat a number
    drawUntil(total, 500, [&] {
        chance().shuffle(numbers);
        // Takes the first four after shuffling, so `endAt` must be at least 5.
        return addNew(questions, ProductSquare{{numbers.begin(), numbers.begin() + 4}, chance().between(1, 4)});
    });
}
