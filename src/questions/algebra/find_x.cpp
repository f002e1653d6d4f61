/*
 * Draws equations with an unknown x for one sign at a time. addFindX picks the function for the
 * sign, and each of these chooses y and z first and works x out from them, except product, which
 * picks from a list of fitting pairs. An x of 0 marks a draw that failed, and addFindX drops it.
 */
#include "platform/data/random.h"
#include "questions/algebra/equations.h"
#include "questions/digits.h"
#include "questions/draw.h"

// All of these make x + y = z. x is 0 when there is none.
namespace {
FindX sum(const EquationSettings& s) {
    bool isLongAndShort = s.digits == SideDigits::_2Dx1D;
    int y = chance().between(s.startFrom, isLongAndShort ? 9 : s.endAt - 2);
    int z = chance().between(isLongAndShort ? 10 : y, s.endAt);
    // y = 5 and z = 12 give 7; y = 9 and z = 10 give 1, which becomes 0 and so is dropped.
    return {z - y < 2 ? 0 : z - y, y, z};
}

FindX difference(const EquationSettings& s) {
    bool isLongAndShort = s.digits == SideDigits::_2Dx1D;
    int y = chance().between(s.startFrom, isLongAndShort ? 9 : s.endAt);
    int z = chance().between(isLongAndShort ? 10 : s.startFrom, s.endAt);
    return {z + y, y, z};
}

FindX product(const EquationSettings& s) {
    const bool isLong = s.digits == SideDigits::_2Dx2D, isShort = s.digits == SideDigits::_2Dx1D;
    const int most = isLong ? 99 : s.endAt, least = isLong ? 10 : 2;
    std::vector<FindX> all;
    // x is at least 2, so a y beyond half of most can't fit: up to 99, y ends at 49.
    for (int y = least; y <= (isShort ? 9 : most / 2); ++y)
        for (int x = 2; x * y <= most; ++x)
            if (x * y >= s.startFrom) all.push_back({x, y, x * y});
    return chance().pick(all);
}

FindX quotient(const EquationSettings& s) {
    int z = chance().between(s.startFrom, s.endAt);
    auto smallFactor = [z] {
        auto factors = innerDivisors(z);
        std::erase_if(factors, [z](int y) { return z * y >= 99; });
        return factors.size() < 2 ? 0 : chance().pick(factors);
    };
    if (s.digits == SideDigits::_1Dx1D) {
        int y = chance().between(s.startFrom, s.endAt);
        return {y * z, y, z};
    }
    int y = s.digits == SideDigits::_2Dx1D ? smallFactor() : chance().between(s.startFrom, 8);
    // z = 40 and y = 3 would make 120, so y is drawn again from divisors that keep the product
    // below 99. With fewer than two of them it is 0.
    if (y * z >= 100) y = smallFactor();
    return {y * z, y, z};
}
}  // namespace

void addFindX(std::vector<FindX>& questions, int total, const EquationSettings& s) {
    drawVaried(total, 200, [&](bool mayRepeat) {
        FindX question = s.sign == '+'   ? sum(s)
                         : s.sign == '-' ? difference(s)
                         : s.sign == '*' ? product(s)
                                         : quotient(s);
        // Set before the comparisons below, as the functions leave it at '+' and == includes it.
        question.sign = s.sign;
        auto isWorn = [&](auto number) { return isAnswerWorn(questions, question, number); };
        return question.x > 0 && (mayRepeat || (!isWorn(&FindX::x) && !isWorn(&FindX::other))) &&
               addNew(questions, question, &FindX::other, &FindX::result);
    });
}
