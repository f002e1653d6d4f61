// Exams: a plan of questions, a clock, and the report of all exams that the active child has taken. Playing the
// questions is up to the games; they ask for the next one and hand over each answer.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/world/event.h"
#include "store/report.h"

struct ExamEquationDetail {  // a planned question
    std::string ModeName, SubModeName;
    std::string SelectedDigitStr = "-1";
    int CarryBorrowReminderValue = -1;
    int AnsStatus = -1;  // not answered yet; then as in SumwiseData
};

struct ExamReportEquation {
    std::string ModeName, SubModeName, Equation, GivenAnswer;
    int TimeToSolveQuestion = 0, AnswerStatus = 0;
};
struct ExamReportDetail {
    std::int64_t TakenTimeStamp = 0;              // also its id
    std::string ModeName;                         // the topic, or the grade's number
    std::string SubModes;                         // of a topic, joined by ","
    int TotalDuration = 0, CompleteDuration = 0;  // seconds; 0: without a limit
    int isWithTimer = 0, choices = 0, TotalNumOfQuestion = 0;
    std::vector<ExamReportEquation> lstOfExamEquation;
};

struct ExamSettings {
    std::string ExamSelectedOperator;
    std::vector<std::string> lstExamSelectedModes;
    int selectedGrade = -1;  // -1: an exam of one topic
    int TotalNumOfQuestion = 20;
    int ExamTime = 0;  // minutes
    bool isWithTimer = false, is4OptionOn = false;
    static ExamSettings of(const ExamReportDetail& taken);  // to take it once more
};

class ExamModeHelper {
public:
    static bool StartExam(const ExamSettings& settings);  // false: there is nothing that it could ask
    static bool isExamRunning();
    static const ExamSettings& settings();
    static const std::vector<ExamEquationDetail>& lstExamEquationDetail();

    static const ExamEquationDetail* nextQuestion();  // none: that was the last one
    static const ExamEquationDetail* curExamEquation();
    static int questionIndex();  // of that one, from 0
    static void OnWriteExamReportData(const SumwiseData& answer);
    static void end();  // finished, over time or left; a second call does nothing

    static void secondPassed(bool isPlaying);  // not while a popup lies over the question
    static int remainingTime();                // seconds, of an exam with a limit
    static std::string formatedTime();         // "04:59"
    static Event<> onTimeUp;

    static const std::vector<ExamReportDetail>& reports();
    static void ParseDataFiles();
};
