// First steps with numbers: counting, ordering and comparing them, pictures to add and take away.
#pragma once
#include "questions/counting/question.h"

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

struct CountingSettings {
    CountingTask task = CountingTask::CountThings;
    int startFrom = 1, endAt = 10;
    bool isInSequence = false;  // numbers in order; skip counting in steps of `startFrom`
    std::string neighbours;     // of the numbers around one: "1" asks for the one after, "2" before, "3" between
};

// What shown holds:
//   fill the blanks           7,8,9,10,11    answer is hidden
//   ascending, descending     8,3,9,1,4
//   compare                   3_8            answer is -1, 0 or 1: less, equal, greater
//   skip counting             N,_,N,_,_,N    shown and hidden numbers of fitting; answer is the step
//   addition and subtraction  4+3=7
//   before, after, between    7,8,9          answer is asked, first and second are shown
void addCounting(std::vector<CountingQuestion>& questions, int totalQuestion, const CountingSettings& s);
