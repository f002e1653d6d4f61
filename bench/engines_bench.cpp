// A question with its worked solution has to be there within a millisecond.
#include <benchmark/benchmark.h>

#include "engines/algebra/equation_maker.h"
#include "engines/expressions/mixed_operations.h"

namespace {
void mixedQuestions(benchmark::State& state) {
    const MixedDifficulty difficulty = mixedDifficulty(static_cast<int>(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(drawMixedQuestion(difficulty));
}

void equations(benchmark::State& state, int difficulty, const char* filter) {
    EquationMaker maker;
    maker.setLevel(30, difficulty, filter);
    for (auto _ : state) benchmark::DoNotOptimize(maker.draw(true));
}

void simplifying(benchmark::State& state) {
    ExpressionMaker maker;
    for (auto _ : state) benchmark::DoNotOptimize(maker.draw());
}
}  // namespace
BENCHMARK(mixedQuestions)->DenseRange(1, 3)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(equations, medium, 2, "X")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(equations, hard, 3, "X")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(equations, squares, 3, "X^2")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(equations, cubes, 3, "X^3")->Unit(benchmark::kMicrosecond);
BENCHMARK(simplifying)->Unit(benchmark::kMicrosecond);
