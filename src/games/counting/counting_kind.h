// The ways to play that CountingGame serves. Each has a board of its own in that screen.
#pragma once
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
    StoredText seen{""};  // remembers the hint by this mark; empty: there is none
    const char* hint = "";
    int questions = 10;
    bool takesOneAnswer() const;  // to each question
};
const CountingKind& kindOf(CountingTask task);
