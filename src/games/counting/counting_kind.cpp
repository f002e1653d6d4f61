/*
 * Keeps one constant row of settings per counting task and finds a row by its task. A row names
 * the board and sets hints, retries and the number of questions; whatever it leaves out takes the
 * default written in CountingKind. The table is fixed at compile time, so a row can be held by
 * reference for as long as the program runs.
 */
#include "games/counting/counting_kind.h"

#include <algorithm>

#include "platform/world/fields.h"

namespace {
using enum CountingTask;
// Rows may stand in another order than the enum's, since kindOf() searches by task: LargestFirst
// comes before SmallestDecimalFirst here, but after it there. Within a row the fields must follow
// the order of CountingKind, or the designated initialisers don't compile.
constexpr CountingKind kinds[] = {
    {.task = CountThings, .board = "Things", .solution = ""},
    {.task = CountFrames, .board = "Frames", .solution = ""},
    {.task = CountBlocks, .board = "Blocks"},
    {.task = FillGaps, .board = "Cells"},
    {.task = SmallestFirst, .board = "Order", .slipStays = true, .seen = countingHints, .hint = "5"},
    {.task = LargestFirst, .board = "Order", .slipStays = true, .seen = countingHints, .hint = "6"},
    {.task = SmallestDecimalFirst, .board = "Order", .slipStays = true, .seen = decimalOrderHints, .hint = "1"},
    {.task = LargestDecimalFirst, .board = "Order", .slipStays = true, .seen = decimalOrderHints, .hint = "2"},
    {.task = SmallestFractionFirst, .board = "Order", .slipStays = true, .seen = fractionOrderHints, .hint = "1"},
    {.task = CompareNumbers, .board = "Things", .slipStays = true, .retries = Retries::One},
    {.task = CompareDecimals, .board = "Sides", .slipStays = true, .retries = Retries::One},
    {.task = CompareSums, .board = "Sides", .solution = "SolvedSolution", .slipStays = true, .retries = Retries::One},
    {.task = CountInSteps, .board = "Cells", .slipStays = true, .seen = countingHints, .hint = "8"},
    {.task = AddThings, .board = "Things"},
    {.task = TakeThings, .board = "Things"},
    {.task = ReadClock, .board = "Clock"},
    {.task = SetClock,
     .board = "Hands",
     .tellsReason = false,
     .slipStays = true,
     .retries = Retries::UntilRight,
     .seen = clockHandHints,
     .hint = "1"},
    {.task = ContinueNumbers,
     .board = "Cells",
     .slipStays = true,
     .canBeTyped = true,
     .seen = numberRowHints,
     .hint = "1"},
    {.task = ContinueShapes, .board = "Cells", .seen = shapeRowHints, .hint = "1"},
    {.task = TallyMarks, .board = "Tally", .slipStays = true},
    {.task = AddingStory, .board = "Story", .slipStays = true, .questions = 5},
    {.task = TakingStory, .board = "Story", .slipStays = true, .questions = 5},
    {.task = MakeNumber, .board = "MakeNumber"},
    {.task = Neighbours, .board = "Cells"},
};
// A task added to the enum without a row stops the build. Counts are compared, not the tasks
// themselves, so keep to one row per task.
static_assert(std::size(kinds) ==
                  std::ranges::count_if(namesOfValues<CountingTask>, [](auto name) { return !name.empty(); }),
              "each task has a row here");
}  // namespace

// The result of the search is dereferenced at once, so the task must have a row.
const CountingKind& kindOf(CountingTask task) { return *std::ranges::find(kinds, task, &CountingKind::task); }
