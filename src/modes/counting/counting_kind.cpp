/*
 * Ties each menu button to a counting mode, the board that plays it and, for some, a hint shown
 * once. countingKindOf looks a button up in the table, and the same lookup tells playsOnly which
 * buttons belong to the game.
 */
#include "modes/counting/counting_kind.h"

#include "shell/game_controller.h"

namespace {
using enum CountingSubMode;
// Three kinds share this key and are told apart by their digit. A new kind under it needs a digit
// of its own, since the stored text is searched for that digit.
constexpr const char* phase2 = "CountingPhase2HintHelpCompleteStatus";
constexpr CountingKind kinds[] = {
    {"txt_Counting", "", CountingMode, "CountingMode", "Things"},
    {"txt_TenFrame", "", TenFrameMode, "TenFrameMode", "Frames"},
    {"txt_NumberBlock", "", NumberBlockMode, "NumberBlockMode", "Blocks"},
    {"txt_FillBlanks", "", FillBlanksMode, "FillBlanksMode", "Cells"},
    {"txt_Ascending", "", AscendingMode, "AscendingMode", "Rising", phase2, "5"},
    {"txt_Descending", "", DescendingMode, "DescendingMode", "Falling", phase2, "6"},
    {"txt_Compare", "", CompareMode, "CompareMode", "Pairs"},
    {"txt_SkipCounting", "", SkipCountingMode, "SkipCountingMode", "Cells", phase2, "8"},
    {"txt_Addition", "", AdditionMode, "AdditionMode", "Sums"},
    {"txt_Subtraction", "", SubtractionMode, "SubtractionMode", "Differences"},
    {"txt_NumberSequence", "", NumberSequenceMode, "NumberSequenceMode", "Cells",
     "CountingNumberSequenceHintHelpCompleteStatus", "1"},
    {"txt_BeforeAfterBetween", "", BeforeAfterBetweenMode, "BeforeAfterBetweenMode", "Cells"},
};

const PlaysOnly playsOnly("CountingGamePlayMode", [](const ModeButton& b) { return countingKindOf(b) != nullptr; });
}  // namespace

const CountingKind* countingKindOf(const ModeButton& button) {
    // An empty topic fits any topic, and the first match wins. The pointer leads into the constant
    // table, so callers can keep it.
    for (const CountingKind& kind : kinds)
        if (button.text == kind.button && (!*kind.topic || button.topic == kind.topic)) return &kind;
    return nullptr;
}
