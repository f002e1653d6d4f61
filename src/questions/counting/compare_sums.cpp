/*
 * Draws pairs of sums whose answers lie near each other, so that the sign between them has to be
 * worked out. The settings are put right first; then an outer draw fixes the digits, the relation
 * and the operations, and an inner one looks for numbers that fit them. Questions already in the
 * list steer the next one, through the relation wanted and the room left for an easy sum.
 */
#include "questions/counting/compare_sums.h"

#include "platform/data/random.h"
#include "questions/draw.h"

namespace {
SmallSum sum(char operation, int least, int most) {
    int a = chance().between(least, most), b = chance().between(least, operation == 'S' ? a : most);
    if (operation == 'A') return {a, '+', b};
    if (operation == 'S') return {a, '-', b};
    if (operation == 'M') return {a, '*', b};
    // The quotient is bounded so that the dividend stays between `least` and `most`. For 10 to 99
    // and a divisor of 12 it runs from 21 / 12 = 1 to 8, so the dividend from 12 to 96.
    int divisor = chance().between(2, std::min(most, 12));
    int quotient = chance().between((least + divisor - 1) / divisor, most / divisor);
    return {divisor * quotient, '/', divisor};
}

// 56 × 48 is more than 99 ÷ 11 for everybody. These have to be worked out.
bool areClose(const SumPair& pair) {
    const int a = pair.left.answer(), b = pair.right.answer();
    // 40 and 50 pass, as 10 <= 12; 9 and 13 don't, as 4 > 3.
    return std::abs(a - b) <= std::max(3, std::max(a, b) / 4);
}

int easyOnes(const SumPair& pair) {  // 8 ÷ 8, 5 − 5: one is enough for a round
    auto isByItself = [](const SmallSum& sum) {
        return sum.first == sum.second && (sum.sign == '-' || sum.sign == '/');
    };
    return isByItself(pair.left) + isByItself(pair.right);
}

bool has(const std::string& text, char sign) { return text.find(sign) != text.npos; }
}  // namespace

std::string cleanDigits(const std::string& raw) {
    bool hasLong = has(raw, '2') || has(raw, '3');
    // "3" counts as long numbers too: "13" becomes "12", and "3" becomes "2".
    if (raw == "-1" || !hasLong) return "1";
    return has(raw, '1') ? "12" : "2";
}

std::string cleanOperations(const std::string& raw) {
    std::string chosen;
    for (char operation : {'A', 'S', 'M', 'D'})
        if (has(raw, operation)) chosen += operation;
    return chosen.empty() ? "A" : chosen;
}

void addSumsToCompare(std::vector<SumPair>& questions, int total, const std::string& digitModes,
                      const std::string& selectedOps) {
    const std::string digits = cleanDigits(digitModes);
    const std::string operations = cleanOperations(selectedOps);
    drawUntil(total, 200, [&] {
        const bool isLong = chance().pick(digits) == '2';
        const int least = isLong ? 10 : 1, most = isLong ? 99 : 9, wanted = nextRelation(questions);
        const char left = chance().pick(operations), right = chance().pick(operations);
        // A pair of two easy sums never passes, not even as the first.
        const int mostEasy = std::ranges::any_of(questions, easyOnes) ? 0 : 1;
        return drawUntil(1, 500, [&] {
                   const SumPair pair{sum(left, least, most), sum(right, least, most)};
                   const int order = pair.left.answer() - pair.right.answer();
                   const bool fits =
                       (order > 0) - (order < 0) == wanted && areClose(pair) && easyOnes(pair) <= mostEasy;
                   // 3 + 4 beside 4 + 3 would give itself away, so both are compared in order.
                   return fits && pair.left.inOrder() != pair.right.inOrder() &&
                          addNewPair(questions, pair, &SmallSum::inOrder);
               }) == 1;
    });
}
