#include "games/counting/counting_kind.h"

#include <algorithm>

namespace {
using enum CountingTask;
constexpr CountingKind kinds[] = {
    {CountThings, "Things"},
    {CountFrames, "Frames"},
    {CountBlocks, "Blocks"},
    {FillGaps, "Cells"},
    {SmallestFirst, "Order", countingHints, "5"},
    {LargestFirst, "Order", countingHints, "6"},
    {SmallestDecimalFirst, "Order", decimalOrderHints, "1"},
    {LargestDecimalFirst, "Order", decimalOrderHints, "2"},
    {SmallestFractionFirst, "Order", fractionOrderHints, "1"},
    {CompareNumbers, "Things"},
    {CompareDecimals, "Sides"},
    {CompareSums, "Sides"},
    {CountInSteps, "Cells", countingHints, "8"},
    {AddThings, "Things"},
    {TakeThings, "Things"},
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
