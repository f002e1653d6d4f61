// A question with its worked solution has to be there within a millisecond.
#include <benchmark/benchmark.h>

#include "engines/expressions/mixed_operations.h"

namespace {
void mixedQuestions(benchmark::State& state) {
    const MixedDifficulty difficulty = mixedDifficulty(static_cast<int>(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(drawMixedQuestion(difficulty));
}
}  // namespace
BENCHMARK(mixedQuestions)->DenseRange(1, 3)->Unit(benchmark::kMicrosecond);
