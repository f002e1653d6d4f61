// All that the active child has answered, and the totals over all time. Every answer is written at once.
#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

// One answer, as a game hands it over.
struct Answer {
    enum { Wrong, Right, Skipped };  // `status`
    enum { Typed = 1, Picked };      // `answeredBy`; all are stored as numbers
    std::string topic;               // the topic: "Addition"
    std::string button;              // the way to play, by its name: "txt_2DigitAdd"
    std::string equation;
    int seconds = 0;
    int status = Wrong;
    int slips = 0;           // so far; kept as `marks`, whether or not each had a record of its own
    bool slipStays = false;  // right at the second try, the answer as a whole stays wrong; not kept itself
    // Answers given (of a chart 1); in geometry, balances, percentages, algebra and BODMAS by rows: slips typed, else 0
    int tries = 0;
    // -1 where a game has no such thing:
    int fillsCarries = -1;
    int answeredBy = 0;
    int writtenIn = -1;   // 1 in columns, 2 in a line. Nobody reads this and the next three, but files have them
    int writtenFrom = 0;  // 1 from the left
    int tableLooks = -1;
    int backspaces = 0;
    std::string given;
    std::string marks;  // "T,W,T,C": tutorial opened, wrong, opened again, right
};

struct KeptAnswer : Answer {      // as it is kept
    std::int64_t answeredAt = 0;  // seconds since 1970
    std::int64_t after = 0;       // where the device's date had fallen back: later than the answer before
    std::int64_t order() const { return std::max(answeredAt, after); }
    std::string chart, level;
    mutable std::string written;  // its line in the file
};

struct TopicAnswers {
    std::string topic;
    std::vector<KeptAnswer> answers;
};

struct ReportTotals {
    std::int64_t secondsPlayed = 0, days = 0, questions = 0, right = 0, wrong = 0, skipped = 0, firstAt = 0, lastAt = 0;
    bool operator==(const ReportTotals&) const = default;
};

class AnswerReport {
public:
    static void add(const Answer& answer);
    static const std::vector<TopicAnswers>& report();
    static const ReportTotals& totals();
    static void load();
    static void removeAll();

    static void beginQuestion();  // what is added from now on is no further try at the one before

    // The child has the question on the screen explained. That is noted with its answer, if there is one already; else
    // the game puts these marks into it.
    static void tutorialOpened();
    static std::string takeTutorialMarks();
};
