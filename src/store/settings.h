// What a child's document keeps, and how games know it: each value has its stored name, its type and its limits here,
// so that no damaged file can make a game wait for ever. `Children::get(answerChoices)` reads one.
#pragma once
#include <string>

template <class T>
struct Stored;
template <>
struct Stored<std::string> {
    constexpr Stored(const char* key) : key(key) {}
    Stored(const std::string& key) : key(key.c_str()) {}  // where data names it: badges, setting popups
    const char* key;
};
template <>
struct Stored<int> {
    const char* key;
    int least, most;
};
template <>
struct Stored<bool> {
    const char* key;
    const char* yes = "1";  // the oldest switches are on at 0
};
using StoredText = Stored<std::string>;

// --- what a family chooses ---
inline constexpr Stored<bool> musicOn{"isMusicEnabled", "0"};
inline constexpr Stored<bool> soundOn{"isSoundEnabled", "0"};
inline constexpr Stored<bool> vibrationOn{"isShowVibrationInGame"};
inline constexpr Stored<bool> secondTries{"isRetryQuestionOn", "0"};
inline constexpr Stored<bool> tutorialsOffered{"isShowTutorialInGame"};
inline constexpr Stored<bool> tablesOffered{"isShowTableInGame"};
inline constexpr Stored<bool> carriesShown{"isCarryForwardOn"};
inline constexpr Stored<bool> writtenFromLeft{"isAnsFromLeftTORight"};
inline constexpr Stored<bool> productsFromTens{"isMulFromTens"};
inline constexpr Stored<bool> fractionSignsFill{"isAutoSignEnterForFraction"};
inline constexpr Stored<int> answerChoices{"optionForAnsSelection", 4, 6};
inline constexpr Stored<int> largestDivisor{"devide2DigitMaxVal", 0, 99};
inline constexpr Stored<int> sumsWithCarry{"CarrySettingVal", 0, 2};  // 0 without, 1 with, 2 mixed
inline constexpr Stored<int> sumsWithBorrow{"BorrowSettingVal", 0, 2};
inline constexpr Stored<int> sumsWithRemainder{"RemainderSettingVal", 0, 2};

// --- where a child was ---
inline constexpr Stored<int> tabShown{"LastOpenTab", 1, 2};  // 1 topics, 2 grades
inline constexpr StoredText topicShown{"selectedOperator"};
inline constexpr Stored<int> gradeShown{"CurrentSelectedGrade", 0, 8};
inline constexpr Stored<int> gradePlayed{"LastOpenGrade", 0, 8};
inline constexpr StoredText topicPlayedInGrade{"LastOpenGradeMode"};
inline constexpr StoredText buttonPlayedInGrade{"LastOpenGradeSubMode"};
inline constexpr Stored<bool> tutorialShowsWorking{"TutorialLastOpenTab"};  // else the film
inline constexpr Stored<int> raceRecord{"DinoModeHighScore", 0, 1'000'000};

// --- what a child has seen ---
inline constexpr Stored<int> pencilHelp{"isShowDontShowButton", 0, 2};  // 1 is due, 2 was shown
inline constexpr Stored<bool> difficultyHelpSeen{"isShownDifficultyHelp"};
inline constexpr Stored<bool> tableHelpSeen{"isShowTableDisplayHelp"};
inline constexpr Stored<bool> otherTableHelpSeen{"isOnceSequencialMultiplicationStart"};
inline constexpr Stored<bool> answerTypeHelpSeen{"isShowQuestionTypeSetHelp"};
inline constexpr Stored<bool> carriesHelpSeen{"isShowAutoCarrySetHelp"};
inline constexpr Stored<bool> questionMarkHelpSeen{"isShownMainMenuHelpButtonHelp"};
inline constexpr Stored<bool> signsHelpSeen{"isShowAutoSignHelp"};
inline constexpr Stored<bool> dailyHelpSeen{"isShowDailyChallengeHelp"};
inline constexpr Stored<bool> autoFillHelpSeen{"isShowAutoFillStepsHelp"};
inline constexpr Stored<bool> balloonHelpSeen{"isShowBalloonPopHelp"};
inline constexpr Stored<bool> memoryHelpSeen{"IsShowMemoryMatchHelp"};
inline constexpr Stored<bool> jumpHelpSeen{"isShownDinoModeHelp"};
inline constexpr Stored<bool> squareRootsBegun{"isOncePlaySquareRoot"};
inline constexpr Stored<bool> decimalSumsBegun{"isOncePlayDecimalAdd"};
inline constexpr Stored<bool> decimalDifferencesBegun{"isOncePlayDecimalSub"};
inline constexpr Stored<bool> squareRootHintSeen{"ShowHintAnswerHelpStatusSquareRoot"};
inline constexpr Stored<bool> cubeRootHintSeen{"ShowHintAnswerHelpStatusCubeRoot"};
inline constexpr Stored<int> makeTenShown{"Make10HintHelpCompleteStatus", 0, 1000};  // times

// Lists of what needs no hint any more: kinds of questions, or marks of a game's own.
inline constexpr StoredText fractionHints{"isShowHintAnswerHelpFraction"};
inline constexpr StoredText algebraHints{"isShowHintAnswerHelpAlgebra"};
inline constexpr StoredText powerHints{"isShowHintAnswerHelpExponent"};
inline constexpr StoredText powerProductHints{"isShowHintAnswerHelpMultiplicationExpo"};
inline constexpr StoredText powerQuotientHints{"isShowHintAnswerHelpDivisionExpo"};
inline constexpr StoredText areaHints{"isShowHintAnswerHelpAreaGeometry"};
inline constexpr StoredText perimeterHints{"isShowHintAnswerHelpPerimeterGeometry"};
inline constexpr StoredText percentageHints{"PercentageHintHelpCompleteStatus"};
inline constexpr StoredText shapeSumHints{"isShowHintAnswerHelpShapeAddAndSub"};
inline constexpr StoredText countingHints{"CountingPhase2HintHelpCompleteStatus"};
inline constexpr StoredText decimalOrderHints{"DecimalOrderingHintHelpCompleteStatus"};
inline constexpr StoredText fractionOrderHints{"OrderingFractionHintHelpCompleteStatus"};
inline constexpr StoredText clockHandHints{"AnalogClockHintHelpCompleteStatus"};
inline constexpr StoredText numberRowHints{"CountingNumberSequenceHintHelpCompleteStatus"};
inline constexpr StoredText shapeRowHints{"FunMathShapeSequenceHintHelpCompleteStatus"};
inline constexpr StoredText factorTreeHints{"FactorTreeHintHelpCompleteStatus"};
inline constexpr StoredText crossSumHints{"CrossMathHintHelpCompleteStatus"};
inline constexpr StoredText boxPuzzleHints{"BoxPuzzleHintHelpCompleteStatus"};
inline constexpr StoredText squarePuzzleHints{"MulSquarePuzzleHintHelpCompleteStatus"};
inline constexpr StoredText signedProductHints{"NegativeMulHintHelpCompleteStatus"};

// --- what is chosen for one way to play: `Children::choice("Squareroot", "ChallengeMode", questionsAsked)` ---
inline constexpr Stored<int> questionsAsked{"numberOfQuestion", 1, 100};
inline constexpr Stored<int> secondsPerQuestion{"timer", 0, 600};  // 0: no limit
