// The ways to play that CountingGame serves. Each has a board of its own in that screen.
#pragma once
#include "play/round.h"
#include "store/settings.h"

enum class CountingTask {
    CountThings,
    CountFrames,
    CountBlocks,
    FillGaps,
    SmallestFirst,
    SmallestDecimalFirst,
    LargestFirst,
    LargestDecimalFirst,
    CompareNumbers,
    CompareDecimals,
    CountInSteps,
    AddThings,
    TakeThings,
    ReadClock,
    SetClock,
    ContinueNumbers,
    ContinueShapes,
    TallyMarks,
    AddingStory,
    TakingStory,
    SmallestFractionFirst,
    MakeNumber,
    Neighbours,
    CompareSums
};

struct CountingKind {
    CountingTask task;
    const char* board;
    const char* solution = "CountingTutorial";  // empty: whoever only has to count finds nothing to explain there
    bool tellsReason = true;                    // below the solution
    bool slipStays = false;                     // a question with one slip stays wrong, as the next try is easily right
    Retries retries = Retries::OneIfOn;
    bool canBeTyped = false;
    StoredText seen{""};  // remembers the hint by this mark; empty: there is none
    const char* hint = "";
    int questions = 10;
};
const CountingKind& kindOf(CountingTask task);
