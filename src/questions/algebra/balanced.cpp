#include <algorithm>
#include <utility>

#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "questions/algebra/equations.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
struct Side {
    int first = 0, second = 0;
    bool operator==(const Side&) const = default;
};
struct Sides {
    Side left, right;
};

std::vector<int> composites(int endAt) {
    auto list = numbersFrom(4, endAt);
    std::erase_if(list, [](int n) { return innerDivisors(n).empty(); });
    return list;
}

int value(const Side& side, const std::string& sign) { return resultOf(side.first, sign, side.second); }

class BalanceMaker {
public:
    explicit BalanceMaker(const EquationSettings& settings) : s(settings), numbers(composites(std::max(s.endAt, 4))) {}

    // Nothing that can't be used is refused here: see isRight.
    Sides sameSign(const std::string& sign) const {
        if (sign == "+") return sums();
        if (sign == "-") return differences();
        return sign == "*" ? products() : quotients();
    }

    Sides twoSigns(const std::string& left, const std::string& right) const {
        if (left == "+" && right == "-") return sumAndDifference();
        if (left == "-" && right == "+") return differenceAndSum();
        bool isTurned = left == "÷" || (left == "*" && right != "÷");  // the harder sign is on the left
        const std::string &easy = isTurned ? right : left, &hard = isTurned ? left : right;
        Sides sides = hard == "*" ? besideProduct(easy, isTurned) : besideQuotient(easy);
        if (isTurned) std::swap(sides.left, sides.right);
        return sides;
    }

    bool isRight(const Sides& sides, const std::string& left, const std::string& right) const {
        const auto& [a, b] = sides.left;
        const auto& [c, d] = sides.right;
        if (std::min({a, b, c, d}) <= 0 || value(sides.left, left) != value(sides.right, right)) return false;
        if (left != right) return a != c && b != d;
        if (left == "+" && a == c) return false;
        if (sides.left == sides.right) return false;
        int digits = digitsOfSums(left);
        for (int n : {a, b, c, d})
            if (digits > 0 && digitCount(n) != digits) return false;
        return true;
    }

private:
    using Digits = SideDigits;
    bool has(Digits digits) const { return s.digits == digits; }

    int digitsOfSums(const std::string& sign) const {  // 0: any
        if (sign != "+" && sign != "-") return 0;
        return has(Digits::_1Dx1D) ? 1 : has(Digits::_2Dx2D) ? 2 : has(Digits::_3Dx3D) ? 3 : 0;
    }

    Sides sums() const {
        int total = chance().between(s.startFrom + 2, s.endAt);
        int a = chance().between(s.startFrom, total), c = chance().between(s.startFrom, total);
        return {{a, total - a}, {c, total - c}};
    }

    Sides differences() const {
        int rest = chance().between(s.startFrom, s.endAt - 6);
        int a = chance().between(rest, s.endAt), c = chance().between(rest, s.endAt);
        return {{a, a - rest}, {c, c - rest}};
    }

    Sides products() const {
        bool isLong = has(Digits::_2Dx2D);
        int a = chance().between(s.startFrom, s.endAt);
        int b = isLong ? chance().between(10, s.endAt) : chance().between(1, 9), product = a * b;
        std::vector<Side> others;
        for (int u : innerDivisors(product)) {
            int v = product / u, least = std::min(u, v), most = std::max(u, v);
            bool fits = isLong
                            ? most < 51 && (most <= 20 || least <= 9)
                            : most <= s.endAt && digitCount(u) + digitCount(v) < 4 && digitCount(a) + digitCount(b) < 4;
            if (fits && u != a && u != b) others.push_back({u, v});
        }
        if (others.empty()) return {};
        Side other = chance().pick(others);
        return chance().oneIn(2) ? Sides{{a, b}, other} : Sides{other, {a, b}};
    }

    Sides quotients() const {
        bool isLong = has(Digits::_2Dx2D);
        int a = chance().pick(numbers), c = chance().pick(numbers);
        std::vector<Sides> all;
        for (int u : innerDivisors(a)) {
            int quotient = a / u, v = c / quotient;
            if (c % quotient != 0 || v < 2 || (u > 9) != isLong || (v > 9) != isLong) continue;
            all.push_back({{a, u}, {c, v}});
        }
        return all.empty() ? Sides{} : chance().pick(all);
    }

    Sides sumAndDifference() const {
        bool isSmall = has(Digits::_2Dx1D);
        int a = chance().between(1, s.endAt - 1);
        int b = chance().between(1, !isSmall ? s.endAt - a - 1 : a > 9 ? 8 : s.endAt - 1);
        int d = chance().between(1, isSmall ? 9 : a + b - 1);
        return {{a, b}, {a + b + d, d}};
    }

    Sides differenceAndSum() const {
        int a = chance().between(5, s.endAt - 1), b = chance().between(1, a - 1), c = chance().between(1, a - b - 1);
        return {{a, b}, {c, a - b - c}};
    }

    // A sum or difference on the left.
    Sides besideProduct(const std::string& sign, bool isTurned) const {
        bool isSmall = has(Digits::_2Dx1D);
        int c = chance().between(1, isSmall ? 8 : 20), d = chance().between(1, isSmall ? 8 : 20);
        int b = chance().between(1, isSmall ? 8 : isTurned ? s.endAt - 1 : c * d - 1);
        return {{sign == "+" ? c * d - b : c * d + b, b}, {c, d}};
    }

    Sides besideQuotient(const std::string& sign) const {
        int c = chance().pick(numbers), d = chance().pick(innerDivisors(c)), quotient = c / d;
        if (sign == "-") {
            int a = chance().between(1, s.endAt - 1);
            return {{a, a - quotient}, {c, d}};
        }
        if (sign == "+") {
            int b = chance().between(1, quotient - 1);
            return {{quotient - b, b}, {c, d}};
        }
        auto factors = innerDivisors(quotient);
        if (factors.empty()) return {};
        int a = chance().pick(factors);
        return {{a, quotient / a}, {c, d}};
    }

    const EquationSettings& s;
    std::vector<int> numbers;
};

EquationQuestion balanced(const Sides& sides, const std::string& left, const std::string& right) {
    std::vector<std::string> numbers;
    for (int n : {sides.left.first, sides.left.second, sides.right.first, sides.right.second})
        numbers.push_back(std::to_string(n));
    EquationQuestion question;
    question.firstText = numbers[0] + left + numbers[1];
    question.secondText = numbers[2] + right + numbers[3];
    int place = chance().below(4);
    question.blankPlace = std::to_string(place + 1);
    question.answerText = std::exchange(numbers[place], "_");
    question.equation = numbers[0] + left + numbers[1] + "=" + numbers[2] + right + numbers[3];
    return question;
}

std::vector<std::string> mixedPatterns(bool isSmall) {
    std::vector<std::string> patterns;
    for (std::string left : {"+", "-", "*", "÷"})
        for (std::string right : {"+", "-", "*", "÷"}) {
            bool isHard = (left == "*" || left == "÷") && (right == "*" || right == "÷");
            if (left != right && !(isSmall && isHard)) patterns.push_back(left + "#" + right);
        }
    chance().shuffle(patterns);
    return patterns;
}
}  // namespace

void addBalanced(std::vector<EquationQuestion>& questions, int totalQuestion, const EquationSettings& s) {
    BalanceMaker maker(s);
    std::string sign = s.sign == "/" ? "÷" : s.sign;
    auto patterns = mixedPatterns(s.digits == SideDigits::_2Dx1D);
    size_t next = 0;
    drawUntil(totalQuestion, 1000, [&] {
        std::string pattern = sign.empty() ? patterns[next++ % patterns.size()] : sign + "#" + sign;
        auto signs = split(pattern, "#");
        Sides sides = sign.empty() ? maker.twoSigns(signs[0], signs[1]) : maker.sameSign(sign);
        if (!maker.isRight(sides, signs[0], signs[1])) return false;
        auto question = balanced(sides, signs[0], signs[1]);
        question.sign = sign.empty() ? pattern : s.sign;
        return addNew(questions, question, &EquationQuestion::firstText, &EquationQuestion::secondText);
    });
}
