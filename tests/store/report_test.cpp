/*
 * Checks how a child's answers are merged, counted and stored, and what the daily challenge and
 * the exams make of them. The classes are used through static calls, so their state belongs to no
 * test object: SetUp fixes the clock and wakes the children, and tests call Children::wake() again
 * to see what survives in storage. Answers go in through Report::add and are read back from
 * report() and totals().
 */
#include "store/report.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "platform/data/clock.h"
#include "platform/data/files.h"
#include "store/child_documents.h"
#include "store/children.h"
#include "store/daily_challenge.h"
#include "store/exam.h"

using Report = AnswerReport;

namespace {
class ReportTest : public testing::Test {
protected:
    void SetUp() override {
        Clock::set(1'790'000'000);
        Children::wake();
    }
    // One try and five seconds are fixed, so sums after a merge are known in advance: two answers
    // give 2 tries and 10 seconds. Status 0 counts as wrong and 1 as right.
    static Answer answer(std::string equation, int status, std::string subMode = "txt_2DigitAdd",
                         std::string mode = "Addition") {
        Answer data;
        data.topic = std::move(mode);
        data.button = std::move(subMode);
        data.equation = std::move(equation);
        data.status = status;
        data.tries = 1;
        data.seconds = 5;
        return data;
    }
    // Beginning a question first keeps the answer from being merged into an equal one before it;
    // tests that want the merge call Report::add directly.
    static void addNext(const Answer& answer) {
        Report::beginQuestion();
        Report::add(answer);
    }
    static const std::vector<KeptAnswer>& records() { return Report::report().at(0).answers; }
};
}  // namespace

// Without beginQuestion() in between, the same equation, button and topic mean a further try at
// the same question. Seconds and tries add up, and the last status decides: wrong, then right, is
// one right answer.
TEST_F(ReportTest, ASecondTryIsMergedWithTheFirst) {
    Report::tutorialOpened();
    Answer first = answer("12+5=17", 0);
    first.marks = Report::takeTutorialMarks();
    Report::add(first);
    Report::add(answer("12+5=17", 1));
    ASSERT_EQ(records().size(), 1u);
    EXPECT_EQ(records()[0].marks, "T,W,C");
    EXPECT_EQ(records()[0].seconds, 10);
    EXPECT_EQ(records()[0].tries, 2);
    EXPECT_EQ(Report::totals().questions, 1);
    EXPECT_EQ(Report::totals().right, 1);
    EXPECT_EQ(Report::totals().wrong, 0);
    EXPECT_EQ(Report::totals().secondsPlayed, 10);

    Report::add(answer("12+5=17", 0, "txt_EasyMath"));              // another way to play
    Report::add(answer("12+5=17", 2, "txt_EasyMath", "Counting"));  // another topic
    addNext(answer("12+5=17", 1, "txt_EasyMath", "Counting"));      // another round
    EXPECT_EQ(Report::totals().questions, 4);
    EXPECT_EQ(Report::report().at(1).answers.size(), 2u);
}

TEST_F(ReportTest, TheSameSumOnceMoreIsAnotherQuestion) {
    Report::add(answer("5+8=13", 1));
    // No new question has begun, so the mark goes to the answer already given, "C" becoming "C,T",
    // and not to the next one.
    Report::tutorialOpened();  // while the answer still stands there
    addNext(answer("5+8=13", 1));
    Children::wake();
    ASSERT_EQ(records().size(), 2u);
    EXPECT_EQ(records()[0].marks, "C,T");
    EXPECT_EQ(records()[1].marks, "C");
    EXPECT_EQ(Report::totals().right, 2);
}

TEST_F(ReportTest, EverythingIsThereAfterARestart) {
    // A quote, a less-than sign, an ampersand and a line break survive in an XML attribute only if
    // they are escaped on writing.
    Answer data = answer("2 < \"3\" & √9\n", 1);
    data.given = "अ";
    data.backspaces = 3;
    Report::add(data);
    Clock::pass(24 * 3600);
    addNext(answer("1+1=2", 2));
    Children::wake();
    ASSERT_EQ(records().size(), 2u);
    EXPECT_EQ(records()[0].equation, data.equation);
    EXPECT_EQ(records()[0].given, "अ");
    EXPECT_EQ(records()[0].backspaces, 3);
    EXPECT_EQ(records()[0].answeredAt, 1'790'000'000);
    EXPECT_EQ(Report::totals().days, 2);
    Report::removeAll();
    Children::wake();
    EXPECT_TRUE(Report::report().empty());
}

TEST_F(ReportTest, TheOldestAnswersGoFirst) {
    std::string text = "<ReportData><RootMode ModeName=\"Addition\">";
    // The times are rotated by ten: 4989 gets 1000 + 4999 = 5999, the latest, and 4990 gets 1000 +
    // 0, the earliest. The oldest answer is thus not the first in the list.
    for (int i = 0; i < 5000; ++i)
        text +=
            "<SubMode equ=\"" + std::to_string(i) + "\" timestamp=\"" + std::to_string(1000 + (i + 10) % 5000) + "\"/>";
    writeFile(privateFolder() / "Child 1_Report.xml", text + "</RootMode></ReportData>");
    Report::load();
    Report::add(answer("new", 1));
    ASSERT_EQ(records().size(), 5000u);
    EXPECT_EQ(records()[4989].equation, "4989");
    EXPECT_EQ(records()[4990].equation, "4991");  // 4990 was the oldest
}

TEST_F(ReportTest, WhatWasAnsweredLastStaysWhateverTheDate) {
    std::string text = "<ReportData><RootMode ModeName=\"Addition\">";
    for (int i = 0; i < 5000; ++i) text += "<SubMode equ=\"" + std::to_string(i) + "\" timestamp=\"1790000000\"/>";
    writeFile(privateFolder() / "Child 1_Report.xml", text + "</RootMode></ReportData>");
    // New answers now carry earlier times than the 5000 stored ones, so going by time alone would
    // drop the new ones first.
    Clock::set(1'000'000'000);  // the battery was flat
    Report::load();
    for (int i = 0; i < 3; ++i) addNext(answer("new" + std::to_string(i), 1, "txt_2DigitSub", "Subtraction"));
    Children::wake();
    Report::add(answer("new3", 1, "txt_2DigitSub", "Subtraction"));
    // The limit spans the topics: four answers in Subtraction push four out of Addition, 5000 - 4
    // = 4996.
    EXPECT_EQ(records().size(), 4996u);
    ASSERT_EQ(Report::report().at(1).answers.size(), 4u);
    EXPECT_EQ(Report::report().at(1).answers[0].answeredAt, 1'000'000'000);
}

TEST_F(ReportTest, LostTotalsAreCountedAgain) {
    addNext(answer("1+1=2", 1));
    addNext(answer("2+2=4", 0));
    Clock::pass(24 * 3600);
    addNext(answer("3+3=6", 2));
    ReportTotals before = Report::totals();
    finishWriting();
    std::filesystem::remove(privateFolder() / "Child 1_ReportAllTime.xml");
    Report::load();
    EXPECT_EQ(Report::totals(), before);
}

TEST_F(ReportTest, RightAnswersOpenTheDailyChallenge) {
    auto entry = [](const char* name) {
        for (const auto& each : DailyChallenge::entries())
            if (each.button == name) return each;
        return DailyEntry{};
    };
    EXPECT_TRUE(DailyChallenge::isOpen());
    // The fifth right answer unlocks the way. The equations differ, so none is merged with the one
    // before.
    for (int i = 0; i < 5; ++i) {
        EXPECT_FALSE(entry("txt_2DigitAdd").isUnlocked);
        Report::add(answer(std::to_string(i), 1));
    }
    EXPECT_TRUE(entry("txt_2DigitAdd").isUnlocked);
    EXPECT_TRUE(entry("txt_1DigitAdd").isUnlocked);  // what comes before it
    EXPECT_FALSE(entry("txt_3DigitAdd").isUnlocked);
    EXPECT_FALSE(entry("txt_2DigitSub").isUnlocked);

    DailyChallenge::played();
    EXPECT_FALSE(DailyChallenge::isOpen());
    // These steps fit a wait of 24 hours: 1.5 hours are left here, and 0.9 after the next 0.6. In
    // the last hour waking opens the challenge, while the tick of secondPassed() does not.
    Clock::pass(22.5 * 3600);
    Children::wake();
    EXPECT_EQ(entry("txt_1DigitAdd").rightAnswers, 5);
    EXPECT_FALSE(DailyChallenge::isOpen());
    Clock::pass(0.6 * 3600);
    DailyChallenge::secondPassed();
    EXPECT_FALSE(DailyChallenge::isOpen());
    Children::wake();  // less than an hour left: it opens for who comes back
    EXPECT_TRUE(DailyChallenge::isOpen());

    DailyChallenge::played();
    Clock::pass(-300 * 24 * 3600);  // the date was wrong: nobody waits for a year
    // This tick has to notice that the clock went back and shorten the wait; from here on two
    // times 12 hours are enough.
    DailyChallenge::secondPassed();
    Clock::pass(12 * 3600);
    Children::wake();  // the shorter wait holds after the next start, too
    Clock::pass(12 * 3600);
    DailyChallenge::secondPassed();
    EXPECT_TRUE(DailyChallenge::isOpen());
}

TEST_F(ReportTest, AnExamAsksEverythingEquallyOften) {
    ExamSettings settings{.topic = "Addition", .ways = {"txt_1DigitAdd", "txt_2DigitAdd", "txt_3DigitAdd"}};
    ASSERT_TRUE(Exam::start(settings));
    std::map<std::string, int> asked;
    for (const auto& question : Exam::plan()) ++asked[question.button];
    EXPECT_EQ(asked.size(), 3u);
    for (const auto& [mode, count] : asked) EXPECT_GE(count, 6) << mode;
    settings.ways.clear();
    EXPECT_FALSE(Exam::start(settings));
    EXPECT_FALSE(Exam::start({.grade = 0}));
    EXPECT_TRUE(Exam::start({.grade = 4, .questionCount = 30}));
    EXPECT_EQ(Exam::plan().size(), 30u);
}

TEST_F(ReportTest, AnAnswerThatCouldNotBeWrittenFollowsWithTheNext) {
    Path obstacle = privateFolder() / "Child 1_Report.xml.new";
    finishWriting();
    // A folder in the place of the file to be written makes the write fail. The first answer then
    // exists in memory alone, so saving the second has to bring both to disk.
    std::filesystem::create_directory(obstacle);
    Report::add(answer("1+1=2", 1));
    finishWriting();
    EXPECT_TRUE(hasWritingFailed());
    std::filesystem::remove(obstacle);
    addNext(answer("2+2=4", 1));
    Children::wake();
    EXPECT_EQ(records().size(), 2u);
}

TEST_F(ReportTest, HostileNumbersNeitherHangNorOverflow) {
    std::string text = "<ReportData><RootMode ModeName='Addition'>";
    // The numbers are limits of signed 32-bit and 64-bit integers, so one more try would overflow,
    // and 30000 answers are six times the 5000 that are kept.
    for (int i = 0; i < 30000; ++i)
        text += "<SubMode equ='1+1=2' sub_mode='txt_2DigitAdd' retry='2147483647' timestamp='-9223372036854775808'/>";
    ChildDocuments::saveText(text + "</RootMode></ReportData>", "Child 1_Report.xml");
    ChildDocuments::saveText(
        "<AllTimeReportData TotalTimePlayed='9223372036854775807' "
        "TimeStamp_LastEquation='9223372036854775807'/>",
        "Child 1_ReportAllTime.xml");
    ChildDocuments::saveText(
        "<ExamReportDataInfo><ExamReportDetail TakenTimeStamp='9223372036854775807' mode='Addition' "
        "subModes='txt_1DigitAdd' total_que='2147483647'/></ExamReportDataInfo>",
        "Child 1_ExamReport.xml");
    Children::wake();
    Report::add(answer("1+1=2", 0));
    Report::add(answer("1+1=2", 1));
    EXPECT_LE(records().size(), 5000u);
    // Settings taken from a stored exam carry its huge question count, so the plan has to be
    // bounded when the exam starts.
    EXPECT_TRUE(Exam::start(ExamSettings::of(Exam::reports().at(0))));
    EXPECT_LE(Exam::plan().size(), 50u);
}

TEST_F(ReportTest, AnExamAsksForOneSize) {
    ASSERT_TRUE(Exam::start({.topic = "Division", .ways = {"txt_4DigitDiv", "txt_1DigitDiv"}}));
    std::set<std::string> sizes;
    for (const auto& question : Exam::plan()) sizes.insert(question.choices);
    EXPECT_EQ(sizes, (std::set<std::string>{"", "1", "2"}));
}

TEST_F(ReportTest, AnExamEndsOnceAndIsKept) {
    struct Ear : Living {
        int heard = 0;
        void hear() { ++heard; }
    } ear;
    Exam::onTimeUp.subscribe(&ear, &Ear::hear);
    ExamSettings settings{
        .topic = "Addition", .ways = {"txt_1DigitAdd"}, .questionCount = 2, .minutes = 1, .isTimed = true};
    ASSERT_TRUE(Exam::start(settings));
    ASSERT_TRUE(Exam::nextQuestion());
    // Only the call with true uses up time: one of 60 seconds is gone after both.
    Exam::secondPassed(false);
    Exam::secondPassed(true);
    EXPECT_EQ(Exam::clockText(), "00:59");
    Exam::add(answer("1+1=2", 1));
    ASSERT_TRUE(Exam::nextQuestion());
    // With the second before, 71 ticks pass in an exam of 60 seconds. The signal still comes once
    // and the time used stops at 60.
    for (int i = 0; i < 70; ++i) Exam::secondPassed(true);
    EXPECT_EQ(ear.heard, 1);
    Exam::add(answer("2+2=4", 2));
    EXPECT_FALSE(Exam::nextQuestion());
    Exam::end();
    Exam::load();
    ASSERT_EQ(Exam::reports().size(), 1u);
    const TakenExam& taken = Exam::reports()[0];
    EXPECT_EQ(taken.answers.size(), 2u);
    EXPECT_EQ(taken.secondsUsed, 60);
    EXPECT_EQ(ExamSettings::of(taken).ways, settings.ways);
    Clock::pass(-300 * 24 * 3600);  // the date was wrong: those that follow have the right one
    for (int i : {0, 1}) {
        ASSERT_TRUE(Exam::start(settings));
        // The report is there as soon as the exam starts. Both starts fall into the same second,
        // so the second exam takes the next one as its time.
        EXPECT_EQ(Exam::reports().back().takenAt, Clock::now() + i) << "each its own";
    }
}
