#include "questions/fun/fun_rounds.h"

#include "engines/puzzles/shape_sums.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
struct Board {
    int first = 0, second = 0, result = 0;
};

Board board(const std::string& sign, bool isTrue) {
    auto anotherThan = [](int number, int first, int last) {
        int other = chance().between(first, last - 1);
        return other >= number ? other + 1 : other;
    };
    if (sign == "+" || sign == "*") {
        int most = sign == "+" ? 15 : 9, a = chance().between(2, most), b = chance().between(2, most);
        int shown = isTrue ? b : anotherThan(b, 2, most);
        return {a, b, sign == "+" ? a + shown : a * shown};
    }
    if (sign == "-") {
        int a = chance().between(5, 15), b = chance().between(2, a - 1);
        return {a, b, a - (isTrue ? b : anotherThan(b, 2, a - 1))};
    }
    int a = chance().between(4, 25);
    auto divisors = innerDivisors(a);
    if (divisors.empty()) return {};
    int b = chance().pick(divisors);
    return {a, b, isTrue ? a / b : anotherThan(a / b, 2, a / 2)};
}

void add(std::vector<SumQuestion>& questions, int total, const std::vector<ShapeSum>& sums, bool hasThird) {
    for (const ShapeSum& sum : sums) {
        if (total <= 0) return;
        SumQuestion question =
            equation(sum.first, sum.sign, sum.second, sum.answer, hasThird ? sum.third : sum.asksForShape);
        question.isTens = sum.isTens;
        question.shown = sum.shown;
        total -= addNew(questions, question, &SumQuestion::shown);
    }
}
}  // namespace

void addBalloons(std::vector<SumQuestion>& questions, int startFrom, int endAt, const std::string& selectedOperators) {
    drawUntil(1, 100, [&] {
        int number = chance().between(startFrom, endAt);
        auto sums = [&](bool isMatched) {
            return ShapeSums::possibleSums(number, startFrom, endAt, selectedOperators, isMatched);
        };
        SumQuestion question = equation(0, selectedOperators, 0, number);
        question.fitting = sums(true);
        if (question.fitting.size() < 2) return false;
        question.unfitting = sums(false);
        questions.push_back(question);
        return true;
    });
}

void addRaceSign(std::vector<SumQuestion>& questions, const std::string& selectedOperator) {
    const bool isTrue = questions.size() % 4 != 0 && questions.size() % 7 != 0;
    drawUntil(1, 50, [&] {
        Board drawn = board(selectedOperator, isTrue);
        return drawn.result > 0 &&
               addNew(questions, equation(drawn.first, selectedOperator, drawn.second, drawn.result, isTrue),
                      &SumQuestion::first, &SumQuestion::second, &SumQuestion::answer, &SumQuestion::sign);
    });
}

void addShapeSums(std::vector<SumQuestion>& questions, int totalQuestion, const std::string& difficulty) {
    add(questions, totalQuestion, ShapeSums::makeSums(totalQuestion, difficulty), false);
}

void addShapeSystems(std::vector<SumQuestion>& questions, int totalQuestion, const std::string& difficulty) {
    add(questions, totalQuestion, ShapeSums::makeEquations(totalQuestion, difficulty), true);
}

void addProductSquares(std::vector<SumQuestion>& questions, int totalQuestion, int endAt) {
    auto numbers = numbersFrom(2, endAt);
    if (endAt == 5) numbers.insert(numbers.end(), {2, 3, 4, 5});  // a small square may repeat a number
    drawUntil(totalQuestion, 500, [&] {
        chance().shuffle(numbers);
        SumQuestion question = equation(0, "+", 0, chance().between(1, 4));
        question.shown = listed({numbers.begin(), numbers.begin() + 4});
        return addNew(questions, question, &SumQuestion::shown, &SumQuestion::answer);
    });
}
