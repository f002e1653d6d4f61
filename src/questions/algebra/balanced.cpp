/*
 * Makes equations with a calculation on each side and one number missing, such as 6 + 2 = 3 + □.
 * BalanceMaker draws two sides from ranges that make equal weights likely, and isRight() then
 * refuses what can't be asked. addBalanced() repeats this through drawVaried(), opens one of the
 * four numbers and drops questions whose answers came up too often. The drawing methods may
 * therefore return unusable sides, but nothing should use a draw before isRight() has seen it.
 */
#include <algorithm>
#include <utility>

#include "platform/data/random.h"
#include "questions/algebra/equations.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
// A sign of 0 means that the side is a single number.
std::string written(const std::string& first, char sign, const std::string& second) {
    return sign == 0 ? first : first + rowSign(sign) + second;
}
}  // namespace

int Side::weight() const { return sign == 0 ? first : resultOf(first, sign, second); }
std::string Side::text() const { return written(std::to_string(first), sign, std::to_string(second)); }

// Writes the whole equation with this answer in the gap: for 6 + □ = 5 + 3 the partner is 6, and
// the answer 2 gives 6+2=5+3.
std::string Balance::with(const std::string& answer) const {
    const std::string other = std::to_string(partner());
    const std::string side = isFirstOpen ? written(answer, open().sign, other) : written(other, open().sign, answer);
    return isLeftOpen ? side + "=" + right.text() : left.text() + "=" + side;
}

namespace {
struct Signs {
    char left, right;
};

std::vector<int> composites(int endAt) {
    auto list = numbersFrom(4, endAt);
    // Numbers without inner divisors go, so besideQuotient() can pick a divisor without asking
    // whether there is one.
    std::erase_if(list, [](int n) { return innerDivisors(n).empty(); });
    return list;
}

// For comparing sides. The numbers of a difference or quotient can't change places, so those stay
// as they are.
Side inOrder(const Side& side) {  // 2 + 6 for 6 + 2
    const bool canTurn = side.sign == '+' || side.sign == '*';
    return canTurn && side.first > side.second ? Side{side.second, side.first, side.sign} : side;
}

class BalanceMaker {
public:
    explicit BalanceMaker(const EquationSettings& settings) : s(settings) {
        // For other signs the list stays empty, and the methods that pick from it aren't reached.
        if (s.sign == '/' || s.sign == '?') numbers = composites(std::max(s.endAt, 4));
    }

    // Nothing that can't be used is refused here: see isRight.
    Balance draw(Signs signs) const {
        Balance drawn = signs.left == signs.right ? sameSign(signs.left) : twoSigns(signs);
        // The drawing methods give numbers without signs; a turned pair has been swapped back by
        // now, so left and right fit.
        drawn.left.sign = signs.left, drawn.right.sign = signs.right;
        return drawn;
    }

    bool isRight(const Balance& sides) const {
        const auto& [a, b, left] = sides.left;
        const auto& [c, d, right] = sides.right;
        // Numbers are checked first, so weight() isn't asked about a side with a 0 in it and no
        // division by zero is reached.
        if (std::min({a, b, c, d}) <= 0 || sides.left.weight() != sides.right.weight()) return false;
        // 2 + 6 = 6 + 2 would be solved by copying.
        if (inOrder(sides.left) == inOrder(sides.right)) return false;
        // With different signs no number may stand at the same place on both sides: 4 + 4 = 4 * 2
        // is refused.
        if (left != right) return a != c && b != d;
        if (left == '+' && a == c) return false;
        int digits = digitsOfSums(left);
        for (int n : {a, b, c, d})
            if (digits > 0 && digitCount(n) != digits) return false;
        return true;
    }

private:
    Balance sameSign(char sign) const {
        return sign == '+' ? sums() : sign == '-' ? differences() : sign == '*' ? products() : quotients();
    }

    Balance twoSigns(Signs signs) const {
        const auto [left, right] = signs;
        if (left == '+' && right == '-') return sumAndDifference();
        if (left == '-' && right == '+') return differenceAndSum();
        // The methods below build the easier sign on the left. For * and + they are asked for a
        // sum beside a product, and the sides are swapped afterwards.
        bool isTurned = left == '/' || (left == '*' && right != '/');  // the harder sign is on the left
        const char easy = isTurned ? right : left, hard = isTurned ? left : right;
        Balance sides = hard == '*' ? besideProduct(easy, isTurned) : besideQuotient(easy);
        if (isTurned) std::swap(sides.left, sides.right);
        return sides;
    }

    using Digits = SideDigits;
    bool has(Digits digits) const { return s.digits == digits; }

    int digitsOfSums(char sign) const {  // 0: any
        if (sign != '+' && sign != '-') return 0;
        return has(Digits::_1Dx1D) ? 1 : has(Digits::_2Dx2D) ? 2 : has(Digits::_3Dx3D) ? 3 : 0;
    }

    // Splits one total twice: 11 gives 4 + 7 = 9 + 2. A part can come out as 0, which isRight()
    // refuses.
    Balance sums() const {
        int total = chance().between(s.startFrom + 2, s.endAt);
        int a = chance().between(s.startFrom, total), c = chance().between(s.startFrom, total);
        return {{a, total - a}, {c, total - c}};
    }

    // Both sides share the difference: with a rest of 5, 12 and 9 give 12 - 7 = 9 - 4.
    Balance differences() const {
        int rest = has(Digits::_1Dx1D) ? chance().between(1, 7) : chance().between(s.startFrom, s.endAt - 6);
        int a = chance().between(rest, s.endAt), c = chance().between(rest, s.endAt);
        return {{a, a - rest}, {c, c - rest}};
    }

    // Draws one product and looks for another way to write it: 12 * 10 can stand beside 5 * 24.
    Balance products() const {
        bool isLong = has(Digits::_2Dx2D);
        int a = chance().between(s.startFrom, s.endAt);
        int b = isLong ? chance().between(10, s.endAt) : chance().between(1, 9), product = a * b;
        std::vector<Side> others;
        for (int u : innerDivisors(product)) {
            int v = product / u, least = std::min(u, v), most = std::max(u, v);
            // Long products allow a factor up to 50, but beyond 20 the other one must have a
            // single digit. Otherwise each side has three digits at most.
            bool fits = isLong
                            ? most < 51 && (most <= 20 || least <= 9)
                            : most <= s.endAt && digitCount(u) + digitCount(v) < 4 && digitCount(a) + digitCount(b) < 4;
            // If u is a or b, it is the same pair again or its mirror image.
            if (fits && u != a && u != b) others.push_back({u, v});
        }
        if (others.empty()) return {};
        Side other = chance().pick(others);
        return chance().oneIn(2) ? Balance{{a, b}, other} : Balance{other, {a, b}};
    }

    // Looks for divisors with the same quotient: for 12 and 18, u = 4 gives the quotient 3 and v =
    // 6, so 12 / 4 = 18 / 6.
    Balance quotients() const {
        bool isLong = has(Digits::_2Dx2D);
        int a = chance().pick(numbers), c = chance().pick(numbers);
        std::vector<Balance> all;
        for (int u : innerDivisors(a)) {
            int quotient = a / u, v = c / quotient;
            // Either both divisors have more than one digit or neither has, as the settings ask.
            // The rounded v of a c that doesn't divide evenly is thrown away here, too.
            if (c % quotient != 0 || v < 2 || (u > 9) != isLong || (v > 9) != isLong) continue;
            all.push_back({{a, u}, {c, v}});
        }
        return all.empty() ? Balance{} : chance().pick(all);
    }

    // Adds d to the total and takes it away again: 5 + 3 = 12 - 4.
    Balance sumAndDifference() const {
        bool isSmall = has(Digits::_2Dx1D);
        int a = chance().between(1, s.endAt - 1);
        // For small sides a number above 9 gets a partner of at most 8. Otherwise the total stays
        // below endAt.
        int b = chance().between(1, !isSmall ? s.endAt - a - 1 : a > 9 ? 8 : s.endAt - 1);
        int d = chance().between(1, isSmall ? 9 : a + b - 1);
        return {{a, b}, {a + b + d, d}};
    }

    // Splits what is left: 9 - 4 = 2 + 3.
    Balance differenceAndSum() const {
        int a = chance().between(5, s.endAt - 1), b = chance().between(1, a - 1), c = chance().between(1, a - b - 1);
        return {{a, b}, {c, a - b - c}};
    }

    // A sum or difference on the left.
    Balance besideProduct(char sign, bool isTurned) const {
        bool isSmall = has(Digits::_2Dx1D);
        int c = chance().between(1, isSmall ? 8 : 20), d = chance().between(1, isSmall ? 8 : 20);
        // a is worked out from b: with 3 * 4 and b = 5 it is 7 + 5 or 17 - 5. The last range keeps
        // a sum's a above 0; with the others it may fall below, and isRight() refuses it.
        int b = chance().between(1, isSmall ? 8 : isTurned ? s.endAt - 1 : c * d - 1);
        return {{sign == '+' ? c * d - b : c * d + b, b}, {c, d}};
    }

    // Starts from a quotient and builds the other side to match: 12 / 3 gives 10 - 6 or 3 + 1, and
    // 24 / 2 gives 3 * 4. For a product the quotient needs inner divisors of its own, or the draw
    // comes back empty.
    Balance besideQuotient(char sign) const {
        int c = chance().pick(numbers), d = chance().pick(innerDivisors(c)), quotient = c / d;
        if (sign == '-') {
            int a = chance().between(1, s.endAt - 1);
            return {{a, a - quotient}, {c, d}};
        }
        if (sign == '+') {
            int b = chance().between(1, quotient - 1);
            return {{quotient - b, b}, {c, d}};
        }
        auto factors = innerDivisors(quotient);
        if (factors.empty()) return {};
        int a = chance().pick(factors);
        return {{a, quotient / a}, {c, d}};
    }

    // A reference: the settings have to outlive the maker.
    const EquationSettings& s;
    std::vector<int> numbers;  // to divide
};

// The twelve ordered pairs of two different signs, or ten for small numbers, where * beside / is
// left out. They are shuffled once, and addBalanced() then goes round them.
std::vector<Signs> differentSigns(bool isSmall) {
    std::vector<Signs> all;
    for (char left : {'+', '-', '*', '/'})
        for (char right : {'+', '-', '*', '/'}) {
            bool isHard = (left == '*' || left == '/') && (right == '*' || right == '/');
            if (left != right && !(isSmall && isHard)) all.push_back({left, right});
        }
    chance().shuffle(all);
    return all;
}
}  // namespace

void addBalanced(std::vector<Balance>& questions, int total, const EquationSettings& s) {
    BalanceMaker maker(s);
    const auto mixed = differentSigns(s.digits == SideDigits::_2Dx1D);
    size_t next = 0;
    drawVaried(total, 1000, [&](bool mayRepeat) {
        // next also moves on after a refused draw, so a pair of signs that rarely works out can't
        // hold up the rest.
        Balance question = maker.draw(s.sign == '?' ? mixed[next++ % mixed.size()] : Signs{s.sign, s.sign});
        if (!maker.isRight(question)) return false;
        // 0 and 1 open the left side, 2 and 3 the right one; even numbers open the first place.
        // The gap is set before the checks below, because the missing number depends on it.
        const int gap = chance().below(4);
        question.isLeftOpen = gap < 2, question.isFirstOpen = gap % 2 == 0;
        auto isWorn = [&](auto number) { return isAnswerWorn(questions, question, number); };
        // Neither the missing number nor the weight of the sides should come up too often; once
        // repeats are allowed, both checks fall away.
        if (!mayRepeat && (isWorn(&Balance::missing) || isWorn([](auto& q) { return q.full().weight(); })))
            return false;
        return addNewPair(questions, question, inOrder);
    });
}
