#include "store/report.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "platform/data/clock.h"
#include "platform/data/files.h"
#include "store/child_files.h"
#include "store/children.h"
#include "store/daily_challenge.h"
#include "store/exam.h"

using Report = ReportCardDataManager;

namespace {
class ReportTest : public testing::Test {
protected:
    void SetUp() override {
        Clock::set(1'790'000'000);
        MultiUserController::wake();
    }
    static SumwiseData answer(std::string equation, int status, std::string subMode = "txt_2DigitAdd",
                              std::string mode = "Addition") {
        SumwiseData data;
        data.ModeName = std::move(mode);
        data.SubModeName = std::move(subMode);
        data.Equation = std::move(equation);
        data.AnswerStatus = status;
        data.RetryCount = 1;
        data.TimeToSolveQuestion = 5;
        return data;
    }
    static const std::vector<SubMode>& records() { return Report::report().at(0).lstOfSubMode; }
};
}  // namespace

TEST_F(ReportTest, ASecondTryIsMergedWithTheFirst) {
    Report::SetTutorialDataForReport();
    SumwiseData first = answer("12+5=17", 0);
    first.TutorialData = Report::takeTutorialMarks();
    Report::OnWriteReportData(first);
    Report::OnWriteReportData(answer("12+5=17", 1));
    ASSERT_EQ(records().size(), 1u);
    EXPECT_EQ(records()[0].TutorialData, "T,W,C");
    EXPECT_EQ(records()[0].TimeToSolveQuestion, 10);
    EXPECT_EQ(records()[0].RetryCount, 2);
    EXPECT_EQ(Report::totals().TotalQuestions, 1);
    EXPECT_EQ(Report::totals().CorrectQuestion, 1);
    EXPECT_EQ(Report::totals().WrongQuestions, 0);
    EXPECT_EQ(Report::totals().TotalTimePlayed, 10);

    Report::OnWriteReportData(answer("12+5=17", 0, "txt_EasyMath"));              // another way to play
    Report::OnWriteReportData(answer("12+5=17", 2, "txt_EasyMath", "Counting"));  // another topic
    Report::forgetLastQuestion();
    Report::OnWriteReportData(answer("12+5=17", 1, "txt_EasyMath", "Counting"));  // another round
    EXPECT_EQ(Report::totals().TotalQuestions, 4);
    EXPECT_EQ(Report::report().at(1).lstOfSubMode.size(), 2u);

    Report::OnWriteReportData(answer("1/2=2/4", 0, "txt_FindMissingNumber", "Fraction"));
    Report::OnWriteReportData(answer("1/2=2/4", 1, "txt_FindMissingNumber", "Fraction"));
    EXPECT_EQ(Report::report().at(2).lstOfSubMode.at(0).AnswerStatus, 0);
}

TEST_F(ReportTest, EverythingIsThereAfterARestart) {
    SumwiseData data = answer("2 < \"3\" & √9\n", 1);
    data.CurrentWrongAnswer = "अ";
    data.BackspaceCount = 3;
    Report::OnWriteReportData(data);
    Clock::pass(24 * 3600);
    Report::OnWriteReportData(answer("1+1=2", 2));
    MultiUserController::wake();
    ASSERT_EQ(records().size(), 2u);
    EXPECT_EQ(records()[0].Equation, data.Equation);
    EXPECT_EQ(records()[0].CurrentWrongAnswer, "अ");
    EXPECT_EQ(records()[0].BackspaceCount, 3);
    EXPECT_EQ(records()[0].CompletedTimeStamp, 1'790'000'000);
    EXPECT_EQ(Report::totals().ActualDaysTotal, 2);
    Report::DeleteCurrentChildData();
    MultiUserController::wake();
    EXPECT_TRUE(Report::report().empty());
}

TEST_F(ReportTest, TheOldestAnswersGoFirst) {
    std::string text = "<ReportData><RootMode ModeName=\"Addition\">";
    for (int i = 0; i < 5000; ++i)
        text +=
            "<SubMode equ=\"" + std::to_string(i) + "\" timestamp=\"" + std::to_string(1000 + (i + 10) % 5000) + "\"/>";
    writeFile(privateFolder() / "Child 1_Report.xml", text + "</RootMode></ReportData>");
    Report::ParseDataFiles();
    Report::OnWriteReportData(answer("new", 1));
    ASSERT_EQ(records().size(), 5000u);
    EXPECT_EQ(records()[4989].Equation, "4989");
    EXPECT_EQ(records()[4990].Equation, "4991");  // 4990 was the oldest
}

TEST_F(ReportTest, RightAnswersOpenTheDailyChallenge) {
    auto entry = [](const char* name) {
        for (const auto& each : DailyChallengeController::lstDailyChallengeDetails())
            if (each.subModeName == name) return each;
        return DailyChallengeDetails{};
    };
    EXPECT_TRUE(DailyChallengeController::isDailyChallengeTimerClose());
    for (int i = 0; i < 5; ++i) {
        EXPECT_FALSE(entry("txt_2DigitAdd").isUnlocked);
        Report::OnWriteReportData(answer(std::to_string(i), 1));
    }
    EXPECT_TRUE(entry("txt_2DigitAdd").isUnlocked);
    EXPECT_TRUE(entry("txt_1DigitAdd").isUnlocked);  // what comes before it
    EXPECT_FALSE(entry("txt_3DigitAdd").isUnlocked);
    EXPECT_FALSE(entry("txt_2DigitSub").isUnlocked);

    DailyChallengeController::StartTimer();
    EXPECT_FALSE(DailyChallengeController::isDailyChallengeTimerClose());
    Clock::pass(22.5 * 3600);
    MultiUserController::wake();
    EXPECT_EQ(entry("txt_1DigitAdd").rightAnswerCount, 5);
    EXPECT_FALSE(DailyChallengeController::isDailyChallengeTimerClose());
    Clock::pass(0.6 * 3600);
    DailyChallengeController::secondPassed();
    EXPECT_FALSE(DailyChallengeController::isDailyChallengeTimerClose());
    MultiUserController::wake();  // less than an hour left: it opens for who comes back
    EXPECT_TRUE(DailyChallengeController::isDailyChallengeTimerClose());

    DailyChallengeController::StartTimer();
    Clock::pass(-300 * 24 * 3600);  // the date was wrong: nobody waits for a year
    MultiUserController::wake();
    Clock::pass(24 * 3600);
    DailyChallengeController::secondPassed();
    EXPECT_TRUE(DailyChallengeController::isDailyChallengeTimerClose());
}

TEST_F(ReportTest, AnExamAsksEverythingEquallyOften) {
    ExamSettings settings{.ExamSelectedOperator = "Addition",
                          .lstExamSelectedModes = {"txt_1DigitAdd", "txt_2DigitAdd", "txt_3DigitAdd"}};
    ASSERT_TRUE(ExamModeHelper::StartExam(settings));
    std::map<std::string, int> asked;
    for (const auto& question : ExamModeHelper::lstExamEquationDetail()) ++asked[question.SubModeName];
    EXPECT_EQ(asked.size(), 3u);
    for (const auto& [mode, count] : asked) EXPECT_GE(count, 6) << mode;
    settings.lstExamSelectedModes.clear();
    EXPECT_FALSE(ExamModeHelper::StartExam(settings));
    EXPECT_FALSE(ExamModeHelper::StartExam({.selectedGrade = 0}));
    EXPECT_TRUE(ExamModeHelper::StartExam({.selectedGrade = 4, .TotalNumOfQuestion = 30}));
    EXPECT_EQ(ExamModeHelper::lstExamEquationDetail().size(), 30u);
}

TEST_F(ReportTest, AnAnswerThatCouldNotBeWrittenFollowsWithTheNext) {
    Path obstacle = privateFolder() / "Child 1_Report.xml.new";
    std::filesystem::create_directory(obstacle);
    Report::OnWriteReportData(answer("1+1=2", 1));
    std::filesystem::remove(obstacle);
    Report::OnWriteReportData(answer("2+2=4", 1));
    MultiUserController::wake();
    EXPECT_EQ(records().size(), 2u);
}

TEST_F(ReportTest, HostileNumbersNeitherHangNorOverflow) {
    std::string text = "<ReportData><RootMode ModeName='Addition'>";
    for (int i = 0; i < 30000; ++i)
        text += "<SubMode equ='1+1=2' sub_mode='txt_2DigitAdd' retry='2147483647' timestamp='-9223372036854775808'/>";
    XMLParser::SaveText(text + "</RootMode></ReportData>", "Child 1_Report.xml");
    XMLParser::SaveText(
        "<AllTimeReportData TotalTimePlayed='9223372036854775807' "
        "TimeStamp_LastEquation='9223372036854775807'/>",
        "Child 1_ReportAllTime.xml");
    XMLParser::SaveText(
        "<ExamReportDataInfo><ExamReportDetail TakenTimeStamp='9223372036854775807' mode='Addition' "
        "subModes='txt_1DigitAdd' total_que='2147483647'/></ExamReportDataInfo>",
        "Child 1_ExamReport.xml");
    MultiUserController::wake();
    Report::OnWriteReportData(answer("1+1=2", 0));
    Report::OnWriteReportData(answer("1+1=2", 1));
    EXPECT_LE(records().size(), 5000u);
    EXPECT_TRUE(ExamModeHelper::StartExam(ExamSettings::of(ExamModeHelper::reports().at(0))));
    EXPECT_LE(ExamModeHelper::lstExamEquationDetail().size(), 50u);
}

TEST_F(ReportTest, AnExamAsksForOneSize) {
    ASSERT_TRUE(ExamModeHelper::StartExam(
        {.ExamSelectedOperator = "Division", .lstExamSelectedModes = {"txt_4DigitDiv", "txt_1DigitDiv"}}));
    std::set<std::string> sizes;
    for (const auto& question : ExamModeHelper::lstExamEquationDetail()) sizes.insert(question.SelectedDigitStr);
    EXPECT_EQ(sizes, (std::set<std::string>{"-1", "1", "2"}));
}

TEST_F(ReportTest, AnExamEndsOnceAndIsKept) {
    struct Ear : Living {
        int heard = 0;
        void hear() { ++heard; }
    } ear;
    ExamModeHelper::onTimeUp.subscribe(&ear, &Ear::hear);
    ExamSettings settings{.ExamSelectedOperator = "Addition",
                          .lstExamSelectedModes = {"txt_1DigitAdd"},
                          .TotalNumOfQuestion = 2,
                          .ExamTime = 1,
                          .isWithTimer = true};
    ASSERT_TRUE(ExamModeHelper::StartExam(settings));
    ASSERT_TRUE(ExamModeHelper::nextQuestion());
    ExamModeHelper::secondPassed(false);
    ExamModeHelper::secondPassed(true);
    EXPECT_EQ(ExamModeHelper::formatedTime(), "00:59");
    ExamModeHelper::OnWriteExamReportData(answer("1+1=2", 1));
    ASSERT_TRUE(ExamModeHelper::nextQuestion());
    for (int i = 0; i < 70; ++i) ExamModeHelper::secondPassed(true);
    EXPECT_EQ(ear.heard, 1);
    ExamModeHelper::OnWriteExamReportData(answer("2+2=4", 2));
    EXPECT_FALSE(ExamModeHelper::nextQuestion());
    ExamModeHelper::end();
    ExamModeHelper::ParseDataFiles();
    ASSERT_EQ(ExamModeHelper::reports().size(), 1u);
    const ExamReportDetail& taken = ExamModeHelper::reports()[0];
    EXPECT_EQ(taken.lstOfExamEquation.size(), 2u);
    EXPECT_EQ(taken.CompleteDuration, 60);
    EXPECT_EQ(ExamSettings::of(taken).lstExamSelectedModes, settings.lstExamSelectedModes);
}
