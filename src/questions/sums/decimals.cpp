/*
 * Draws decimal sums, differences and products that aren't in the list yet, in either order of
 * factors or summands. Sums are built as whole numbers scaled by a power of ten, so that digits,
 * carries and borrows can be tested exactly, and are divided at the end. A draw that returns false
 * adds nothing.
 */
#include "questions/sums/decimals.h"

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
bool add(std::vector<Sum>& questions, const Sum& question) {
    if (isAsked(questions, question.first, question.second) || isTurned(questions, question)) return false;
    questions.push_back(question);
    return true;
}
}  // namespace

void addDecimalSums(std::vector<Sum>& questions, int total, const DecimalSettings& s) {
    const int one = powerOfTen(s.places);
    bool isSum = s.sign == '+';
    drawUntil(total, 30 * total + 120, [&] {
        // With two places these are 10 to 99, so the first digit behind the point isn't 0.
        int a = chance().between(one / 10, one - 1), b = chance().between(one / 10, one - 1);
        if (!isSum && s.isCarryFree) b = withoutBorrow(a);
        int before = chance().below(10), other = chance().below(10);
        if (!isSum && before < other) std::swap(before, other);  // 5.2 − 2.7: the 5 lends
        // With two places, 5 before the point and 27 behind it give 527, which is 5.27.
        a += one * before, b += one * other;
        int answer = isSum ? a + b : a - b;
        // Whole results are refused, such as 2.3 + 1.7, and so are differences that aren't above
        // 0.
        if (answer <= 0 || answer % one == 0) return false;
        if (isSum && answer % 10 == 0) return false;  // 4.40 would be written 4.4
        // The digits before the point were drawn without regard to carrying: 7.2 + 5.1 is refused
        // here.
        if (s.isCarryFree && (isSum ? carries(a, b) : borrows(a, b))) return false;
        return add(questions, {Decimal(a) / one, s.sign, Decimal(b) / one});
    });
}

void addDecimalProducts(std::vector<Sum>& questions, int total, int modeType) {
    struct Kind {
        int from, to, places;  // what stands before the point, how many digits behind it
    };
    const std::vector<Kind> kinds[] = {
        {{0, 9, 1}}, {{1, 9, 1}, {0, 9, 2}, {11, 99, 1}}, {{0, 9, 3}, {11, 99, 2}, {101, 999, 1}}};
    const auto& ofType = kinds[std::clamp(modeType, 1, 3) - 1];
    int made = 0;
    drawUntil(total, 30 * total, [&] {
        // Moves on only after a success, so refused draws don't upset the rotation of kinds.
        Kind kind = ofType[made % ofType.size()];
        int one = powerOfTen(kind.places);
        // Starts at 1, 11 or 101 for one, two or three places.
        int behind = chance().between(one / 10 + (one > 10), one - 1);
        // 3.140 would lose its last place.
        if (modeType > 2 && behind % 10 == 0) return false;
        Decimal first = Decimal(behind) / one + chance().between(kind.from, kind.to), second = chance().between(2, 9);
        if (modeType > 1) {
            bool isShort = kind.places == 1 && kind.to < 10;  // 3.1 × 2 would be too easy here
            second = chance().between(1, 9) + Decimal(chance().between(isShort ? 1 : 0, 9)) / 10;
        }
        if (!add(questions, {first, '*', second})) return false;
        ++made;
        return true;
    });
}

std::string productWithAllPlaces(Decimal first, Decimal second) {
    // Zeros at the end are kept: 0.25 × 0.4 has three places and gives 0.100.
    return (first * second).text(first.places() + second.places());
}
