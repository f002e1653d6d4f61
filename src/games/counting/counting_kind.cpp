#include "games/counting/counting_kind.h"

#include <algorithm>

namespace {
using enum CountingSubMode;
constexpr CountingKind kinds[] = {
    {"txt_Counting", "", CountingMode, "CountingMode", "Things"},
    {"txt_TenFrame", "", TenFrameMode, "TenFrameMode", "Frames"},
    {"txt_NumberBlock", "", NumberBlockMode, "NumberBlockMode", "Blocks"},
    {"txt_FillBlanks", "", FillBlanksMode, "FillBlanksMode", "Cells"},
    {"txt_Ascending", "Decimal", AscendingDecimalMode, "AscendingDecimalMode", "Rising", decimalOrderHints, "1"},
    {"txt_Ascending", "", AscendingMode, "AscendingMode", "Rising", countingHints, "5"},
    {"txt_Descending", "Decimal", DescendingDecimalMode, "DescendingDecimalMode", "Falling", decimalOrderHints, "2"},
    {"txt_Descending", "", DescendingMode, "DescendingMode", "Falling", countingHints, "6"},
    {"txt_Compare", "Decimal", DecimalCompareMode, "DecimalCompareMode", "Sides"},
    {"txt_Compare", "BODMAS", CompareAdditionMode, "CompareAdditionMode", "Sides"},
    {"txt_Compare", "", CompareMode, "CompareMode", "Pairs"},
    {"txt_SkipCounting", "", SkipCountingMode, "SkipCountingMode", "Lines", countingHints, "8"},
    {"txt_Addition", "", AdditionMode, "AdditionMode", "Sums"},
    {"txt_Subtraction", "", SubtractionMode, "SubtractionMode", "Differences"},
    {"txt_Clock", "", ClockMode, "ClockMode", "Clock"},
    {"txt_AnalogClock", "", AnalogClockMode, "AnalogClockMode", "Hands", clockHandHints, "1"},
    {"txt_NumberSequence", "", NumberSequenceMode, "NumberSequenceMode", "Cells", numberRowHints, "1"},
    {"txt_ShapeSequence", "", ShapeSequenceMode, "ShapeSequenceMode", "Cells", shapeRowHints, "1"},
    {"txt_TallyMarks", "", TallyMarksMode, "TallyMarksMode", "Tally"},
    {"txt_WordProblem", "", WordProblemMode, "WordProblemMode", "Story", {""}, "", 5},
    {"txt_WordProblemSubtraction", "", WordProblemSubtractionMode, "WordProblemSubtractionMode", "Story", {""}, "", 5},
    {"txt_OrderingFraction", "Fraction", OrderingFractionMode, "OrderingFractionMode", "Rising", fractionOrderHints,
     "1"},
    {"txt_MakeNumber", "", MakeNumberMode, "MakeNumberMode", "MakeNumber"},
    {"txt_BeforeAfterBetween", "", BeforeAfterBetweenMode, "BeforeAfterBetweenMode", "Cells"},
};
}  // namespace

const CountingKind& countingKindOf(const Way& button) {
    for (const CountingKind& kind : kinds)
        if (button.text == kind.button && (!*kind.topic || button.topic == kind.topic)) return kind;
    return kinds[0];
}

bool CountingKind::takesOneAnswer() const {
    constexpr CountingSubMode several[] = {AscendingMode,         AscendingDecimalMode, DescendingMode,
                                           DescendingDecimalMode, SkipCountingMode,     NumberSequenceMode,
                                           TallyMarksMode,        OrderingFractionMode};
    return std::find(std::begin(several), std::end(several), mode) == std::end(several);
}
