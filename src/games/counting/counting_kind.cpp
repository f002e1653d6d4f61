#include "games/counting/counting_kind.h"

#include <algorithm>

namespace {
using enum CountingTask;
constexpr CountingKind kinds[] = {
    {CountThings, "Things"},
    {CountFrames, "Frames"},
    {CountBlocks, "Blocks"},
    {FillGaps, "Cells"},
    {SmallestFirst, "Rising", countingHints, "5"},
    {LargestFirst, "Falling", countingHints, "6"},
    {SmallestDecimalFirst, "Rising", decimalOrderHints, "1"},
    {LargestDecimalFirst, "Falling", decimalOrderHints, "2"},
    {SmallestFractionFirst, "Rising", fractionOrderHints, "1"},
    {CompareNumbers, "Pairs"},
    {CompareDecimals, "Sides"},
    {CompareSums, "Sides"},
    {CountInSteps, "Lines", countingHints, "8"},
    {AddThings, "Sums"},
    {TakeThings, "Differences"},
    {ReadClock, "Clock"},
    {SetClock, "Hands", clockHandHints, "1"},
    {ContinueNumbers, "Cells", numberRowHints, "1"},
    {ContinueShapes, "Cells", shapeRowHints, "1"},
    {TallyMarks, "Tally"},
    {AddingStory, "Story", StoredText{""}, "", 5},
    {TakingStory, "Story", StoredText{""}, "", 5},
    {MakeNumber, "MakeNumber"},
    {Neighbours, "Cells"},
};
}  // namespace

const CountingKind& kindOf(CountingTask task) { return *std::ranges::find(kinds, task, &CountingKind::task); }

bool CountingKind::takesOneAnswer() const {
    constexpr CountingTask several[] = {SmallestFirst, SmallestDecimalFirst, LargestFirst, LargestDecimalFirst,
                                        CountInSteps,  ContinueNumbers,      TallyMarks,   SmallestFractionFirst};
    return std::find(std::begin(several), std::end(several), task) == std::end(several);
}
