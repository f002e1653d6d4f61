// What is kept of a child and on a device, and how games know it: each value has its stored name, its type and its
// limits here, so that no damaged file can make a game wait for ever. `Children::get(answerChoices)` reads one.
#pragma once
#include <string>

#include "platform/data/preferences.h"

template <class T>
struct Stored;
template <>
struct Stored<std::string> {
    constexpr explicit Stored(const char* key) : key(key) {}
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

struct Habit {  // of a child in one way to play
    const char* key;
    bool otherwise = false;  // where the hub has no tile for the way
};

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
inline constexpr Stored<bool> carriesNotAsked{"isDontShowForCarrySetting"};  // their popup stays away
inline constexpr Stored<bool> borrowingNotAsked{"isDontShowForBorrowSetting"};
inline constexpr Stored<bool> remaindersNotAsked{"isDontShowForRemainderSetting"};

// --- where a child was ---
inline constexpr Stored<int> tabShown{"LastOpenTab", 1, 2};  // 1 topics, 2 grades
inline constexpr StoredText topicShown{"selectedOperator"};
inline constexpr Stored<int> gradeShown{"CurrentSelectedGrade", 0, 8};
inline constexpr Stored<int> gradePlayed{"LastOpenGrade", 0, 8};
inline constexpr StoredText topicPlayedInGrade{"LastOpenGradeMode"};
inline constexpr StoredText buttonPlayedInGrade{"LastOpenGradeSubMode"};
inline constexpr Stored<bool> tutorialShowsWorking{"TutorialLastOpenTab"};  // else the film
inline constexpr StoredText storiesTold{"UsedWordProblems"};  // "12,3": none comes again before all were told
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
inline constexpr Stored<bool> bingoHelpSeen{"BingoModeHintHelpCompleteStatus"};
inline constexpr Stored<bool> tilesHelpSeen{"ClearTheNumberModeHintHelpCompleteStatus"};
inline constexpr Stored<bool> addUpHelpSeen{"AdditupModeHintHelpCompleteStatus"};
inline constexpr Stored<bool> squareRootsBegun{"isOncePlaySquareRoot"};
inline constexpr Stored<bool> firstDecimalsBegun{"isOncePlayDecimalSub"};   // sums or differences,
inline constexpr Stored<bool> secondDecimalsBegun{"isOncePlayDecimalAdd"};  // and once more
inline constexpr Stored<bool> squareRootHintSeen{"ShowHintAnswerHelpStatusSquareRoot"};
inline constexpr Stored<bool> cubeRootHintSeen{"ShowHintAnswerHelpStatusCubeRoot"};
inline constexpr Stored<int> makeTenShown{"Make10HintHelpCompleteStatus", 0, 1000};  // times

// What has come with newer versions: "new" until the value holds a 1. Those of games stand in their rows.
inline constexpr StoredText testsSeen{"ExamModeBadgeStatus"};
inline constexpr StoredText factorsSeen{"FactorBadgeStatus"};
inline constexpr StoredText percentagesSeen{"PercentageBadgeStatus"};
inline constexpr StoredText graphsSeen{"Graph1BadgeStatus"};
inline constexpr StoredText pieChartsSeen{"PieChartBadgeStatus"};  // a game's, told with its topic
inline constexpr StoredText clocksSeen{"TimeClockTopicBadgeStatus"};

// Lists of what needs no hint any more: kinds of questions, or marks of a game's own.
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

// --- how a child likes to play one way: `Children::get(way, answeredByChoices)` ---
inline constexpr Habit answeredByChoices{"isAnsType4Option"};
inline constexpr Habit writtenInColumns{"isShowVertical", true};
inline constexpr Habit carriesFilled{"isShowAutoCarry"};
inline constexpr Habit offeredInHub{"isVisible"};

// --- what is chosen for one way to play: `Children::choice(way, levelsChosen)` ---
inline constexpr StoredText levelsChosen{"modeType"};  // "13": the first and the third. Some have kinds or digits there
inline constexpr StoredText sizesChosen{"questionDigits"};
inline constexpr StoredText difficultyChosen{"difficultyLevel"};
inline constexpr StoredText denominatorsChosen{"Denominator"};
inline constexpr StoredText operatorsChosen{"Operators"};
inline constexpr StoredText rangeChosen{"rangeDigit"};
inline constexpr StoredText carChosen{"Car"};
inline constexpr StoredText tablesChosen{"enableNumber"};  // "2,5"; empty: all
inline constexpr StoredText blanksChosen{"RangeFrom"};     // of neighbours: before, after, between
inline constexpr StoredText signsCompared{"selectedOps"};
inline constexpr StoredText rulesShown{"RuleEnable"};
inline constexpr StoredText orderWord{"RulesType"};  // which sign comes first: 1 BODMAS, 2 PEMDAS
inline constexpr StoredText stepsFilled{"IsAutoFillSteps"};
inline constexpr StoredText playedOnce{"isOnceOpen"};
inline constexpr StoredText levelsExplained{"HelpShownIn"};  // of lines and angles: "13"
inline constexpr StoredText lessonsSeen{"HelpShownShapes"};  // of areas and perimeters: "Square,Circle"
inline constexpr StoredText turningShown{"IsRotationHelp"};  // of a protractor, by launches: "0,3,9"
inline constexpr StoredText notAsked{"isShowDontShow"};      // its popup stays away
inline constexpr StoredText roundsPlayed{"LevelCount"};
inline constexpr StoredText cubeRootsPlayed{"LevelCountCubeRoot"};
inline constexpr Stored<int> questionsAsked{"numberOfQuestion", 1, 100};
inline constexpr Stored<int> secondsPerQuestion{"timer", 0, 600};  // 0: no limit

// --- what belongs to the device, whoever plays: `Preferences::get(launches)` ---
inline constexpr OnDevice<int> launches{"CurrentLaunchCount"};
inline constexpr TextOnDevice activeChild{"CurrentActiveChild"};
inline constexpr OnDevice<int> documentVersion{"LastVersionForUpdateXML"};
inline constexpr OnDevice<bool> oldestImported{"RemoveXMLAndAddNew_10"};
inline constexpr TextOnDevice languageShown{"currentLocaleCode", "EN"};
inline constexpr TextOnDevice languageOfDevice{"getDeviceSystemLanguage"};
inline constexpr OnDevice<bool> languageFound{"isFirstLaunch"};  // that of the device was looked for
inline constexpr OnDevice<bool> languageAsked{"IsSystemLanguageDetectFlowShow"};
inline constexpr OnDevice<bool> welcomeSeen{"isOnBoardingCompleted"};
inline constexpr OnDevice<bool> childNamed{"UserNameChanges"};
inline constexpr OnDevice<bool> topicAsked{"isShowSelectOperatorPopup"};
inline constexpr OnDevice<bool> dailyInfoSeen{"isShowDailyChallengeMode"};
inline constexpr OnDevice<bool> topicHelpSeen{"isShowChangeOperatorHelp"};
inline constexpr OnDevice<bool> gradeHelpSeen{"isChangeGradeHelpShown"};
inline constexpr OnDevice<bool> gradeTabHelpSeen{"isGradeButtonHelpShown"};
inline constexpr TextOnDevice tileTapped{"ModeButtonNameForEditButtonHelp"};
inline constexpr OnDevice<bool> storePageOpened{"RateUsDone"};
inline constexpr OnDevice<bool> signsFilled{"isAutoSignForAlgebra"};
inline constexpr OnDevice<bool> numbersMade{"isMakeNumberModeFirstTimePlayed"};
inline constexpr OnDevice<bool> tenthPowersBegun{"isFirstTimeDecimal1QuestionAdded"};
inline constexpr OnDevice<bool> hundredthPowersBegun{"isFirstTimeDecimal2QuestionAdded"};
inline constexpr OnDevice<int> barGraphLevel{"garph1ModeLevelCount", 1};
inline constexpr OnDevice<bool> barGraphsBegun{"isGrpah1ModeFirstLevel"};
inline constexpr OnDevice<bool> barGraphHelpSeen{"graph1Hint"};
inline constexpr OnDevice<bool> pieChartHelpSeen{"PieChartHint"};
inline constexpr OnDevice<bool> lineGraphHelpSeen{"LineGraphHint"};
