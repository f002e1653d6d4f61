// Exams: a plan of questions, a clock, and the report of all exams that the active child has taken. Playing the
// questions is up to the games; they ask for the next one and hand over each answer.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "platform/world/event.h"
#include "store/report.h"

struct ExamQuestion {  // a planned question
    std::string topic, button;
    std::string choices = {};  // what it is to be: the size, or those that a grade leaves; empty: any
    bool isCarryFree = false;
    int status = -1;  // not answered yet; then as in Answer
};

struct ExamAnswer {
    std::string topic, button, equation, given;
    int seconds = 0, status = 0;
};
struct TakenExam {
    std::int64_t takenAt = 0;  // also its id
    std::string topic;         // or the grade's number
    std::string ways;          // of a topic, joined by ","
    int secondsAllowed = 0;    // 0: without a limit
    int secondsUsed = 0, questionCount = 0;
    bool isTimed = false, byChoices = false;
    std::vector<ExamAnswer> answers;
};

struct ExamSettings {
    std::string topic;
    std::vector<std::string> ways;
    int grade = -1;  // -1: an exam of one topic
    int questionCount = 20;
    int minutes = 0;
    bool isTimed = false, byChoices = false;
    static ExamSettings of(const TakenExam& taken);  // to take it once more
};

class Exam {
public:
    static bool start(const ExamSettings& settings);  // false: there is nothing that it could ask
    static bool isRunning();
    static const ExamSettings& settings();
    static const std::vector<ExamQuestion>& plan();

    static const ExamQuestion* nextQuestion();  // none: that was the last one
    static const ExamQuestion* now();
    static int questionIndex();  // from 0
    static void add(const Answer& answer);
    static void end();  // finished, over time or left; a second call does nothing

    static void secondPassed(bool isPlaying);  // not while a popup lies over the question
    static int remainingTime();                // seconds, of an exam with a limit
    static std::string clockText();            // "04:59"
    static Event<> onTimeUp;

    static const std::vector<TakenExam>& reports();
    static void load();
    static void removeAll();  // that the child has taken
};
