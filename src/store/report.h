// All that the active child has answered, and the totals over all time. Every answer is written at once.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// One answer, as a game hands it over.
struct SumwiseData {
    std::string ModeName;     // the topic: "Addition"
    std::string SubModeName;  // the button's text: "txt_2DigitAdd"
    std::string Equation;
    int TimeToSolveQuestion = 0;  // seconds
    int AnswerStatus = 0;         // 1 right, 0 wrong, 2 skipped
    // -1 where a game has no such thing:
    int isAutoCarry = -1;
    int RetryCount = 0;
    int Keyboard_Choices = 0;    // 2 picked, 1 typed
    int QuestionDirection = -1;  // 1 in columns, 2 in a line
    int AnswerDirection = 0;     // 1 from the left
    int TimeTableUseCount = -1;
    int BackspaceCount = 0;
    std::string CurrentWrongAnswer;
    std::string TutorialData;  // "T,W,T,C": tutorial opened, wrong, opened again, right
};

struct SubMode : SumwiseData {            // as it is kept
    std::int64_t CompletedTimeStamp = 0;  // seconds since 1970
    std::string SelectedChart, LevelCount;
    mutable std::string written;  // its line in the file
};

struct RootMode {
    std::string ModeName;
    std::vector<SubMode> lstOfSubMode;
};

struct AllTimeReportData {
    std::int64_t TotalTimePlayed = 0, ActualDaysTotal = 0, TotalQuestions = 0, CorrectQuestion = 0, WrongQuestions = 0,
                 SkipQuestions = 0, TimeStamp_FirstEquation = 0, TimeStamp_LastEquation = 0;
};

class ReportCardDataManager {
public:
    static void OnWriteReportData(const SumwiseData& answer);
    static const std::vector<RootMode>& report();
    static const AllTimeReportData& totals();
    static void ParseDataFiles();
    static void DeleteCurrentChildData();

    // A second try at the last question is merged with the first one, until this is called: at the end of a round.
    static void forgetLastQuestion();

    // The child opened the tutorial of the question on the screen. The game puts the marks into its answer.
    static void SetTutorialDataForReport();
    static std::string takeTutorialMarks();
};
