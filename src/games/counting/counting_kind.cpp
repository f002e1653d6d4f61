#include "games/counting/counting_kind.h"

#include <algorithm>

namespace {
using enum CountingTask;
constexpr CountingKind kinds[] = {
    {"txt_Counting", "", CountThings, "CountingMode", "Things"},
    {"txt_TenFrame", "", CountFrames, "TenFrameMode", "Frames"},
    {"txt_NumberBlock", "", CountBlocks, "NumberBlockMode", "Blocks"},
    {"txt_FillBlanks", "", FillGaps, "FillBlanksMode", "Cells"},
    {"txt_Ascending", "Decimal", SmallestDecimalFirst, "AscendingDecimalMode", "Rising", decimalOrderHints, "1"},
    {"txt_Ascending", "", SmallestFirst, "AscendingMode", "Rising", countingHints, "5"},
    {"txt_Descending", "Decimal", LargestDecimalFirst, "DescendingDecimalMode", "Falling", decimalOrderHints, "2"},
    {"txt_Descending", "", LargestFirst, "DescendingMode", "Falling", countingHints, "6"},
    {"txt_Compare", "Decimal", CompareDecimals, "DecimalCompareMode", "Sides"},
    {"txt_Compare", "BODMAS", CompareSums, "CompareAdditionMode", "Sides"},
    {"txt_Compare", "", CompareNumbers, "CompareMode", "Pairs"},
    {"txt_SkipCounting", "", CountInSteps, "SkipCountingMode", "Lines", countingHints, "8"},
    {"txt_Addition", "", AddThings, "AdditionMode", "Sums"},
    {"txt_Subtraction", "", TakeThings, "SubtractionMode", "Differences"},
    {"txt_Clock", "", ReadClock, "ClockMode", "Clock"},
    {"txt_AnalogClock", "", SetClock, "AnalogClockMode", "Hands", clockHandHints, "1"},
    {"txt_NumberSequence", "", ContinueNumbers, "NumberSequenceMode", "Cells", numberRowHints, "1"},
    {"txt_ShapeSequence", "", ContinueShapes, "ShapeSequenceMode", "Cells", shapeRowHints, "1"},
    {"txt_TallyMarks", "", TallyMarks, "TallyMarksMode", "Tally"},
    {"txt_WordProblem", "", AddingStory, "WordProblemMode", "Story", {""}, "", 5},
    {"txt_WordProblemSubtraction", "", TakingStory, "WordProblemSubtractionMode", "Story", {""}, "", 5},
    {"txt_OrderingFraction", "Fraction", SmallestFractionFirst, "OrderingFractionMode", "Rising", fractionOrderHints,
     "1"},
    {"txt_MakeNumber", "", MakeNumber, "MakeNumberMode", "MakeNumber"},
    {"txt_BeforeAfterBetween", "", Neighbours, "BeforeAfterBetweenMode", "Cells"},
};
}  // namespace

const CountingKind& countingKindOf(const Way& way) {
    for (const CountingKind& kind : kinds)
        if (way.text == kind.button && (!*kind.topic || way.topic == kind.topic)) return kind;
    return kinds[0];
}

bool CountingKind::takesOneAnswer() const {
    constexpr CountingTask several[] = {SmallestFirst, SmallestDecimalFirst, LargestFirst, LargestDecimalFirst,
                                        CountInSteps,  ContinueNumbers,      TallyMarks,   SmallestFractionFirst};
    return std::find(std::begin(several), std::end(several), task) == std::end(several);
}
