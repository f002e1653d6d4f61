// A question with its worked solution has to be there within a millisecond.
#include <benchmark/benchmark.h>

#include "engines/algebra/equation_maker.h"
#include "engines/expressions/mixed_operations.h"
#include "engines/geometry/drawing.h"
#include "engines/geometry/geometry_maker.h"
#include "platform/data/random.h"

namespace {
// The argument, 1 to 3, picks the difficulty. It is looked up before the loop, so that drawing
// alone is timed.
void mixedQuestions(benchmark::State& state) {
    const MixedDifficulty difficulty = mixedDifficulty(static_cast<int>(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(drawMixedQuestion(difficulty));
}

void equations(benchmark::State& state, int difficulty, const char* filter) {
    EquationMaker maker;
    // Set once for the whole run: the loop below times drawing, not the change of level.
    maker.setLevel(30, difficulty, filter);
    for (auto _ : state) benchmark::DoNotOptimize(maker.draw(true));
}

void simplifying(benchmark::State& state) {
    ExpressionMaker maker;
    for (auto _ : state) benchmark::DoNotOptimize(maker.draw());
}

// One after the other, since narrow ones take longer.
void figures(benchmark::State& state, const GeometryLook& look, FigureValues values) {
    // With a fixed seed, whatever the maker draws from chance() is the same in each run, so that
    // times can be compared.
    chance() = Random(1);
    std::vector<Figure> all;
    for (bool isPerimeter : {false, true})
        for (int shapes : {1, 2})
            for (Figure figure : GeometryMaker::possibleFigures(isPerimeter, shapes)) {
                // What is asked and its unit are set before the figure is made and solved. The
                // loop works on its own copy, as the values are filled in there.
                figure.isPerimeter = isPerimeter;
                figure.unit = isPerimeter ? "cm" : "cm²";
                GeometryMaker::makeFigure(figure);
                GeometryMaker::solve(figure);
                all.push_back(figure);
            }
    // The figures are ready by now, so the loop times drawing alone. It goes round the list: with
    // three figures 0, 1, 2, 0. The list may not be empty, since the remainder is taken by its
    // size.
    size_t next = 0;
    for (auto _ : state) benchmark::DoNotOptimize(drawFigure(all[next++ % all.size()], look, values));
}
}  // namespace
BENCHMARK(mixedQuestions)->DenseRange(1, 3)->Unit(benchmark::kMicrosecond);
// The word after the function only labels the result, as in "equations/medium"; what follows it is
// passed on after the state.
BENCHMARK_CAPTURE(equations, medium, 2, "X")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(equations, hard, 3, "X")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(equations, squares, 3, "X^2")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(equations, cubes, 3, "X^3")->Unit(benchmark::kMicrosecond);
BENCHMARK(simplifying)->Unit(benchmark::kMicrosecond);
// All three runs of figures() draw the same list and differ in room, text size and the values
// shown, so their times can be held against each other.
BENCHMARK_CAPTURE(figures, asked, {.room = {472, 402}, .textSize = 40}, FigureValues::Asked)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(figures, explained, {.room = {512, 286}, .textSize = 34}, FigureValues::Worked)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(figures, listed, {.room = {206, 110}, .textSize = 20}, FigureValues::Asked)
    ->Unit(benchmark::kMicrosecond);
