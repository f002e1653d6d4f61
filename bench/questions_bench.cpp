// A round of any kind has to be there within a millisecond, one with worked solutions within five.
#include <benchmark/benchmark.h>

#include "questions/algebra/equations.h"
#include "questions/choices.h"
#include "questions/counting/compare_sums.h"
#include "questions/counting/counting.h"
#include "questions/counting/decimals_in_order.h"
#include "questions/counting/make_number.h"
#include "questions/daily_mix.h"
#include "questions/fractions/conversions.h"
#include "questions/fractions/fractions.h"
#include "questions/fun/fun_rounds.h"
#include "questions/powers/powers.h"
#include "questions/sums/decimals.h"
#include "questions/sums/drills.h"
#include "questions/sums/sums.h"
#include "questions/worked_rounds.h"

namespace {
// Times one whole round per pass. Question has to be named by the caller, while Make follows from
// the lambda. The vector is new in each pass, so its growth from nothing is counted too, and no
// round finds the questions of the one before. Handing its data to DoNotOptimize keeps the
// compiler from dropping the work.
template <class Question, class Make>
void rounds(benchmark::State& state, Make make) {
    for (auto _ : state) {
        std::vector<Question> round;
        make(round);
        benchmark::DoNotOptimize(round.data());
    }
}

// The lambda may hold settings by reference, since rounds() is through with it before this
// function returns.
void sums(benchmark::State& state, SumSettings settings) {
    rounds<Sum>(state, [&](auto& round) { addSums(round, 10, settings); });
}

void decimals(benchmark::State& state) {
    rounds<Sum>(state, [](auto& round) { addDecimalSums(round, 10, {'-', 3, true}); });
}

// Settings that aren't named here keep their defaults, so a change of those defaults changes what
// is measured.
void easyMath(benchmark::State& state) {
    rounds<Sum>(state, [](auto& round) { addRoundNumbers(round, 10, {.sign = '/', .firstDigits = 4}); });
}

// The buttons are put together once, before the loop; each pass makes a mix out of the same four.
void dailyMixes(benchmark::State& state) {
    std::vector<DailyEntry> buttons{{1, "Multiplication", "txt_3DigitMulMain", 5, 0, true},
                                    {2, "Subtraction", "txt_3Sub2Digit", 5, 0, true},
                                    {3, "Division", "txt_3DigitDiv", 5, 0, true},
                                    {4, "Fraction", "txt_Fraction3Subtraction", 5, 0, true}};
    for (auto _ : state) benchmark::DoNotOptimize(dailyMix(buttons));
}

// The sign, the range and the digits come from the captures at the end, so one function serves
// products, quotients and the mixed case.
void balanced(benchmark::State& state, EquationSettings settings) {
    rounds<Balance>(state, [&](auto& round) { addBalanced(round, 10, settings); });
}

void fractions(benchmark::State& state, FractionSumSettings settings) {
    rounds<FractionSum>(state, [&](auto& round) { addFractionSums(round, 10, settings); });
}

void simplifications(benchmark::State& state) {
    rounds<Conversion>(state, [](auto& round) { addFractionsToReduce(round, 10, 2, 100, false); });
}

void steps(benchmark::State& state) {
    rounds<Steps>(state, [](auto& round) { addSteps(round, 10); });
}

void decimalsInOrder(benchmark::State& state) {
    rounds<NumbersToOrder>(state, [](auto& round) { addDecimalsToOrder(round, 10, 0); });
}

void comparedProducts(benchmark::State& state) {
    rounds<SumPair>(state, [](auto& round) { addSumsToCompare(round, 10, "2", "MD"); });
}

void numbersToMake(benchmark::State& state) {
    rounds<NumberToMake>(state, [](auto& round) { addNumbersToMake(round, 10, {{50, 100}, "23"}); });
}

void decimalPowers(benchmark::State& state) {
    rounds<PowerQuestion>(state, [](auto& round) { addDecimalPowers(round, 10, "23", 2, false); });
}

// Doesn't go through rounds(), as the number is returned and not added to a vector. One pass is a
// single number, not ten questions, so its time can't be compared with the others directly.
void balloons(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(drawBalloonNumber(2, 30, "+-*÷"));
}

// This and the next two fill WorkedQuestion, so the larger limit of five milliseconds holds for
// them.
void equationsWithSteps(benchmark::State& state) {
    rounds<WorkedQuestion>(state, [](auto& round) { addEquations(round, 10, 3); });
}

void expressionsWithSteps(benchmark::State& state) {
    rounds<WorkedQuestion>(state, [](auto& round) { addExpressions(round, 10, {}); });
}

// mixedDifficulty(3) is called inside the lambda, so looking it up is part of each round's time.
void mixedOperations(benchmark::State& state) {
    rounds<WorkedQuestion>(state, [](auto& round) { addMixedOperations(round, 10, mixedDifficulty(3)); });
}
}  // namespace

// The slowest ones: few candidates fit.
BENCHMARK_CAPTURE(sums, sixDigitsWithoutCarry,
                  SumSettings{.startFrom = 100000, .endTo = 999999, .carrying = Carrying::None, .growing = true});
// Why few fit: if digits are drawn evenly, the lower one is no larger than the upper one in 55 of
// 100 pairs. Six columns in a row manage that in about 0.55^6, or 3 of 100 draws.
BENCHMARK_CAPTURE(sums, sixDigitsWithoutBorrow,
                  SumSettings{
                      .sign = '-', .startFrom = 100000, .endTo = 999999, .carrying = Carrying::None, .growing = true});
// Neither the sign nor growing is given, so both are left at their defaults.
BENCHMARK_CAPTURE(sums, mediumWithoutCarry, SumSettings{.startFrom = 401, .endTo = 999, .carrying = Carrying::None});
BENCHMARK_CAPTURE(sums, fourDigitsByTwo, SumSettings{.sign = '/', .startFrom = 1000, .endTo = 9999, .secondDigits = 2});
// No benchmark here sets a unit, so the library reports nanoseconds: the limit of one millisecond
// reads 1,000,000, that of five 5,000,000.
BENCHMARK(decimals);
BENCHMARK(easyMath);
BENCHMARK(dailyMixes);
BENCHMARK(steps);
BENCHMARK(decimalsInOrder);
BENCHMARK(comparedProducts);
BENCHMARK(numbersToMake);
BENCHMARK(balloons);
BENCHMARK_CAPTURE(balanced, products, EquationSettings{'*', 11, 20, SideDigits::_2Dx2D});
BENCHMARK_CAPTURE(balanced, quotients, EquationSettings{'/', 2, 99, SideDigits::_2Dx2D});
BENCHMARK_CAPTURE(balanced, twoSigns, EquationSettings{'?', 2, 100, SideDigits::_2Dx2D});
BENCHMARK_CAPTURE(fractions, threeUnlike,
                  FractionSumSettings{'-', FractionNumbers::Three, FractionDenominators::Unlike});
BENCHMARK(simplifications);
BENCHMARK(decimalPowers);
BENCHMARK(equationsWithSteps);
BENCHMARK(expressionsWithSteps);
BENCHMARK(mixedOperations);
