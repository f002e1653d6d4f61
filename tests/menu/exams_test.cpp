// Exams from the button in the menu to the answers of one taken long ago.
#include <gtest/gtest.h>

#include "column_game.h"
#include "menu/exams/exam_setup.h"

namespace {
struct ExamPlayer : ColumnPlayer {
    using ColumnPlayer::ColumnPlayer;
    void tap(const std::string& name) {
        say("tap " + name);
        wait(1);
    }
    std::string top() { return Screens::topName(); }
    // Gives the wrong answers first and then right ones until the exam ends. The limit of 60 stops
    // the loop if it doesn't end.
    void answerAll(int wrongOnes) {
        for (int i = 0; Exam::isRunning() && i < 60; ++i) {
            waitForTurn();
            answer(i >= wrongOnes);
            wait(1.5);
        }
    }
};
}  // namespace

TEST(Exams, ATopicIsAskedAsItWasSetUpAndCanBeRepeated) {
    ExamPlayer exam("start language=EN size=640x1136");
    exam.wait(1);
    exam.tap("Chooser");
    EXPECT_TRUE(exam.find("NewExam"));
    exam.tap("Exam");
    exam.tap("Addition");
    // The player throws when it is told to tap a button that can't be pressed.
    EXPECT_THROW(exam.say("tap Next"), Player::Failed);  // nothing is chosen yet
    // The first tap chooses all ways and the second none again, so that just the two tapped next
    // are in the exam. The size of 2 checked further down depends on it.
    exam.tap("SelectAll");
    exam.tap("SelectAll");
    exam.tap("txt_1DigitAdd");
    exam.tap("txt_2DigitAdd");
    exam.tap("Next");
    exam.tap("ByChoices");
    exam.tap("WithTimer");
    // The minutes follow the number of questions, 20 for 20 and 30 for 30, until they are typed by
    // hand.
    EXPECT_EQ(exam.textOf("InputFieldTime/Typed"), "20");
    exam.tap("QuestionCounts/30");
    EXPECT_EQ(exam.textOf("InputFieldTime/Typed"), "30");
    exam.tap("QuestionCounts/20");
    exam.tap("InputFieldTime");
    // Two presses clear the "20". The 3 typed then is too short a time and is raised to 5, with a
    // warning.
    exam.say("key Backspace");
    exam.say("key Backspace");
    exam.say("key 3");
    exam.say("key Enter");
    exam.wait(0.5);
    EXPECT_EQ(exam.textOf("InputFieldTime/Typed"), "5");
    EXPECT_TRUE(exam.find("Warning"));
    exam.tap("Next");

    ASSERT_TRUE(Exam::isRunning());
    EXPECT_EQ(Exam::settings().minutes, 5);
    EXPECT_TRUE(exam.column()->usesChoices());
    exam.waitForTurn();
    // The way of answering was settled in the setup and can't be switched during the exam.
    EXPECT_FALSE(exam.find("AnswerType"));
    EXPECT_EQ(exam.textOf("Counter"), "1 / 20");
    // 3 wrong ones of 20 leave 17 right, the number that the result, the list and the answers must
    // agree on.
    exam.answerAll(3);
    exam.wait(1);
    ASSERT_EQ(exam.top(), "ExamOver");
    EXPECT_EQ(exam.textOf("RightTitle"), "17 / 20");
    EXPECT_EQ(exam.textOf("CorrectCount"), "17");
    EXPECT_EQ(exam.textOf("WrongCount"), "3");
    EXPECT_TRUE(exam.find("CenterTxt"));
    exam.tap("Results");
    EXPECT_EQ(exam.top(), "TakenExam") << "the answers at once";
    EXPECT_TRUE(exam.find("obj_3"));
    exam.tap("Close");
    EXPECT_EQ(exam.textOf("Score"), "17/20");
    exam.tap("Answers");
    EXPECT_EQ(exam.top(), "TakenExam");
    exam.tap("Close");

    exam.tap("RepeatButton");
    ASSERT_TRUE(Exam::isRunning());
    EXPECT_EQ(Exam::settings().ways.size(), 2u);
    // An exam left in the middle counts as taken too, which makes two reports with the finished
    // one.
    exam.leave();
    EXPECT_FALSE(Exam::isRunning());
    EXPECT_EQ(exam.top(), "MainScreen");
    EXPECT_EQ(Exam::reports().size(), 2u);
    Exam::removeAll();
    // Loading again shows that the reports are gone from the disk as well, not just from memory.
    Exam::load();
    EXPECT_TRUE(Exam::reports().empty());
}

TEST(Exams, EachGradeThatIsOfferedHasSomethingToAsk) {
    ExamPlayer exam("start language=EN size=640x1136");
    exam.wait(1);
    exam.tap("GradeTab");
    exam.wait(1);
    if (exam.top() != "MainScreen") exam.say("back");  // a first help
    exam.wait(1);
    exam.tap("Chooser");
    exam.tap("Exam");
    EXPECT_FALSE(exam.find("Grade_0"));
    // Goes up until there is no button for the next grade. Each exam is started directly, without
    // the screens, and ended before the next.
    for (int grade = 1; exam.find("Grade_" + std::to_string(grade)); ++grade) {
        ExamSettings settings;
        settings.grade = grade;
        EXPECT_TRUE(Exam::start(settings)) << grade;
        Exam::end();
    }
    exam.tap("Grade_2");
    exam.tap("Next");
    exam.tap("Next");
    ASSERT_TRUE(Exam::isRunning());
    EXPECT_EQ(Exam::settings().grade, 2);
}

TEST(Exams, WhoAsksToLeaveBetweenTwoQuestionsMayGoOnAllTheSame) {
    ExamPlayer exam("start language=EN size=640x1136");
    ASSERT_TRUE(beginExam({.topic = "Addition", .ways = {"txt_1DigitAdd"}, .byChoices = true}));
    exam.waitForTurn();
    // The round is busy until the next question comes. Waiting frame by frame finds the first
    // frame in which it no longer is, where a longer wait would step over it.
    exam.answer(true);
    while (exam.round()->state().state == Round::Busy) exam.wait(Stage::frameLength);
    exam.say("back");  // in the very frame that brings the next one
    exam.wait(1);
    EXPECT_EQ(exam.top(), "LeaveGamePopup");
    exam.tap("No");
    EXPECT_EQ(exam.top(), "ColumnGame");
    // The next question has arrived under the popup, and staying keeps it.
    EXPECT_EQ(exam.textOf("Counter"), "2 / 20");
}
