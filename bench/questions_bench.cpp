// A round of any kind has to be there within a millisecond, one with worked solutions within five.
#include <benchmark/benchmark.h>

#include "questions/choices.h"
#include "questions/daily_mix.h"
#include "questions/sums/decimals.h"
#include "questions/sums/drills.h"
#include "questions/sums/sums.h"

namespace {
template <class Make>
void rounds(benchmark::State& state, Make make) {
    for (auto _ : state) {
        std::vector<EquationDetail> round;
        make(round);
        benchmark::DoNotOptimize(round.data());
    }
}

void sums(benchmark::State& state, SumSettings settings) {
    rounds(state, [&](auto& round) { GeneratQuestions(round, 10, settings); });
}

void dailyMixes(benchmark::State& state) {
    std::vector<DailyChallengeDetails> buttons{{1, "Multiplication", "txt_3DigitMulMain", 5, 0, true},
                                               {2, "Subtraction", "txt_3Sub2Digit", 5, 0, true},
                                               {3, "Division", "txt_3DigitDiv", 5, 0, true}};
    for (auto _ : state) benchmark::DoNotOptimize(dailyMix(buttons));
}
}  // namespace

// The slowest ones: few candidates fit.
BENCHMARK_CAPTURE(sums, sixDigitsWithoutCarry,
                  SumSettings{.startFrom = 100000, .endTo = 999999, .carrying = Carrying::None, .growing = true});
BENCHMARK_CAPTURE(
    sums, sixDigitsWithoutBorrow,
    SumSettings{
        .operatorType = "-", .startFrom = 100000, .endTo = 999999, .carrying = Carrying::None, .growing = true});
BENCHMARK_CAPTURE(sums, mediumWithoutCarry, SumSettings{.startFrom = 401, .endTo = 999, .carrying = Carrying::None});
BENCHMARK_CAPTURE(sums, fourDigitsByTwo,
                  SumSettings{.operatorType = "/", .startFrom = 1000, .endTo = 9999, .secondDigits = 2});
BENCHMARK_CAPTURE(rounds, decimals, [](auto& round) { GeneratDecimalQuestions(round, 10, {"-", 3, true}); });
BENCHMARK_CAPTURE(rounds, easyMath,
                  [](auto& round) { GeneratEasyMathQuestions(round, 10, {.operatorType = "/", .firstDigits = 4}); });
BENCHMARK(dailyMixes);
