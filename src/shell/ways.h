// The ways into a game: one row for each button of the menu. Hub, exams, reports and the daily challenge all start
// games through these rows.
#pragma once
#include <map>
#include <string>
#include <vector>

// What a game is told when it starts, taken whole, so that nothing is left over from the game before.
struct Launch {
    int Digit123ModeType = 0;
    std::string FractionModeType, AlgebraModeType;
    bool isSequentialMode = false, isThreeDigitMode = false, isDoubleModeStart = false, isTimerModeStart = false,
         isLineMethodMode = false, isEasymath = false, isMissingNumber = false, isMissingDigit = false,
         isDecimalAddMode = false, isDecimalSubMode = false, is2Plus1Mode = false, is3Plus2Mode = false,
         is4Plus3Mode = false, is4Plus4Mode = false, is5Plus5Mode = false, is6Plus6Mode = false, is2by2Mode = false,
         is3DigitInto2Digit = false, isMultiplication3Digit = false, is4DMul1D = false, is4DMul2D = false,
         is4DMul3D = false, is4DDiv1D = false, is4DDiv2D = false;
    bool operator==(const Launch&) const = default;
};

enum class Asks { Never, Icon, Always, Each, Once, Topic };  // when a setting popup opens by itself

struct Badge {
    std::string value;  // "new" until this value of the child holds the mark
    char mark = '1';
    std::string event;  // the store link that leads to it
};

struct Way {
    std::string topic;
    int slot = 0;
    std::string text;     // "txt_2DigitAdd": its name everywhere
    std::string picture;  // a short sum or a sprite; two sums: without and with a carry
    std::string popup, element;
    Asks asks = Asks::Never;
    std::string screen = "ColumnGame";
    Launch launch;
    std::map<std::string, bool Launch::*> byType = {};  // the field that the child's "modeType" names
    Badge badge = {};
};

const std::vector<Way>& allWays();
const Way* wayNamed(const std::string& topic, const std::string& text);
std::string captionOf(const Way& button);  // a text's id
