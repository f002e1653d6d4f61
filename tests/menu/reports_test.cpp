// The reports, as a grown-up reads them who wants to know what a child finds hard.
#include <gtest/gtest.h>

#include "boards/geometry_picture.h"
#include "column_game.h"
#include "menu/family/grown_up_gate.h"
#include "menu/reports/figures.h"
#include "menu/setup/setting.h"
#include "platform/data/clock.h"
#include "platform/show/text.h"
#include "play/replay.h"
#include "questions/explained.h"

namespace {
// Seconds, as the clock counts them: a record of two days ago is dated 172800 below today.
constexpr std::int64_t hour = 3600, day = 24 * hour;

// A player that starts the program at a fixed time, so that what counts as today or this week is
// the same on every run. Tests put records in with add() and then read the screens by the names of
// their objects.
struct Report : ColumnPlayer {
    // Read once, after the base class has started the program and with it set the clock. add()
    // counts back from here and returns here.
    std::int64_t today;
    explicit Report(const std::string& start = "start language=EN clock=2026-12-16T12:00")  // a Wednesday
        : ColumnPlayer(start), today(Clock::now()) {}

    void answer(bool right) override {
        wait(1);
        // A lesson lies over the round and would take the input, so it is closed first, one screen
        // a second, until the round is on top.
        for (; !Screens::isOnTop(*round()); wait(1)) say("back");  // a lesson that came by itself
        // The calls name their class, or they would come back to this override and never end.
        round()->usesChoices() ? GamePlayer::answer(right) : ColumnPlayer::answer(right);
    }
    // Right is 1, wrong 0, skipped 2.
    void add(const std::string& topic, const std::string& button, int status, std::int64_t secondsAgo = 0,
             const std::string& marks = "", int seconds = 10) {
        Answer answer;
        answer.topic = topic, answer.button = button, answer.status = status;
        // A skipped answer gets "55" too, so only the status tells it from a wrong one.
        answer.equation = "38+27=65", answer.given = status == 1 ? "65" : "55";
        answer.seconds = seconds, answer.marks = marks;
        // An Answer is given no date here; it gets its date from the clock. So the clock has to be
        // moved before the question begins and put back after the record is added, or the screens
        // would take a past day for today.
        Clock::set(today - secondsAgo);
        AnswerReport::beginQuestion();
        AnswerReport::add(answer);
        Clock::set(today);
    }
    void tap(const std::string& name) {
        say("tap " + name);
        wait(1);
    }
    // A figure's text is in its child "Txt", and a figure that can be tapped for its list has a
    // child "Back", which opens() looks for.
    std::string figure(const std::string& name) { return textOf(name + "/Txt"); }
    bool opens(const std::string& name) { return static_cast<bool>(find(name + "/Back")); }
    // Lines are named obj_0, obj_1 and so on without a gap. The count ends at the first name not
    // found, so an empty list gives 0.
    int lines() {
        int count = 0;
        while (find("obj_" + std::to_string(count))) ++count;
        return count;
    }
    // The filter has to be open before its values can be found under "container". tap() waits a
    // second after each step for that.
    void choose(const std::string& filter, const std::string& value) {
        tap(filter);
        tap("container/" + value);
    }
};
}  // namespace

TEST(Reports, TheCardAddsUpAllTimeAndToday) {
    Report report;
    openByName("ReportCard");
    report.wait(1);
    EXPECT_EQ(report.figure("TimeInAll"), "0 h 0 min");
    EXPECT_EQ(report.figure("SecondsInAll"), "0");
    // With no answers there is nothing to list, so the figure can't be opened.
    EXPECT_FALSE(report.opens("RightInAll"));
    EXPECT_FALSE(report.find("MostPlayed"));
    report.tap("Close");

    // The five other answers take 10 s each, 50 s together. With them this one makes 90000 s,
    // which is 25 h 0 min to the second.
    report.add("Addition", "txt_3DigitAdd", 1, 2 * day, "", 90000 - 50);
    report.add("Addition", "txt_3DigitAdd", 1, 2 * day);
    report.add("Addition", "txt_2DigitAdd", 2, hour);
    report.add("Subtraction", "txt_2DigitSub", 1, hour, "T");
    report.add("Addition", "txt_2DigitAdd", 2);
    report.add("Subtraction", "txt_2DigitSub", 1);
    openByName("ReportCard");
    report.wait(1);
    EXPECT_EQ(report.figure("TimeInAll"), "25 h 0 min");
    EXPECT_EQ(report.figure("PlayedInAll"), "6");
    // The first answer is two days old, and today counts as a day too: 6 answers in 3 days are 2 a
    // day.
    EXPECT_EQ(report.figure("PlayedADay"), "2");
    EXPECT_EQ(report.figure("PlayedToday"), "4");
    EXPECT_EQ(report.figure("RightToday"), "2");
    // None of today's four answers has status 0, two have status 2. So this figure counts the
    // skipped ones as well, though the list behind it doesn't.
    EXPECT_EQ(report.figure("WrongToday"), "2");
    // The mean of a question, not the sum: four answers of 10 s are 40 s, and 40 / 4 = 10.
    EXPECT_EQ(report.figure("SecondsToday"), "10 s");
    // Only the subtraction of an hour ago has the mark "T".
    EXPECT_EQ(report.figure("ExplainedToday"), "1");
    EXPECT_TRUE(report.opens("RightToday"));
    EXPECT_FALSE(report.opens("WrongToday"));             // skipped, not wrong
    EXPECT_EQ(report.textOf("WayName"), "Add");           // as often as the other one, but first
    EXPECT_EQ(report.textOf("PlayedWay"), "(2 digits)");  // of today
}

TEST(Reports, AnswersOfEachDayAreRoundedToTheNearest) {
    Report report;
    // Today counts as a day, so 5 questions since two days ago are 5 / 3 = 1.67, rounded to 2. A
    // half goes to the even number: 5 / 2 = 2.5 gives 2, but 7 / 2 = 3.5 gives 4. A first answer
    // that lies in the future gives 0, not a negative number.
    const struct {
        std::int64_t questions, daysAgo, average;
    } cases[] = {{5, 2, 2}, {5, 1, 2}, {7, 1, 4}, {5, 0, 5}, {5, -3, 0}};
    for (auto [questions, daysAgo, average] : cases)
        EXPECT_EQ(answersPerDay({.questions = questions, .firstAt = report.today - daysAgo * day}), average)
            << questions << " in " << daysAgo;
}

TEST(Reports, AWrongAnswerIsExplainedAgainAndBackLeadsToTheReport) {
    Report report;
    report.add("Addition", "txt_1DigitAdd", 0, 30);
    report.add("Addition", "txt_2DigitAdd", 0, 20);
    report.add("Addition", "txt_BalanceEquation", 0, 10);  // its record is damaged
    openByName("ReportCard");
    report.wait(1);
    report.tap("WrongInAll");
    // The newest is on top: obj_0 is the balance equation of 10 s ago, obj_1 the sum of two
    // digits, obj_2 that of one digit. Add() gives them all "38+27=65", which is no balance
    // equation. Only obj_1 offers to explain.
    EXPECT_FALSE(report.find("obj_0/Back/Explain"));
    EXPECT_FALSE(report.find("obj_2/Back/Explain"));

    // Left before the lesson opens, by back or by Home, and then from within the lesson. All three
    // run on the same list, so each pass also needs the one before to have come back to it.
    for (const char* leaving : {"back", "tap Home", "answer"}) {
        SCOPED_TRACE(leaving);
        report.say("tap obj_1/Back/Explain");
        // Long enough for the sum to be there, too short for the lesson, which is on top a second
        // later.
        report.wait(0.7);
        EXPECT_EQ(report.column()->work().sum().text(), "38+27");
        EXPECT_FALSE(report.column()->usesChoices());
        // Made a string, because two const char* would be compared by address.
        if (leaving == std::string("answer")) {
            report.wait(1);
            EXPECT_EQ(Screens::topName(), "ColumnTutorial");
            // One step back from the lesson leads past the round, straight to the list.
            report.say("back");
        } else {
            report.say(leaving);
        }
        report.wait(1);
        EXPECT_EQ(Screens::topName(), "AnswerPages");
        EXPECT_FALSE(report.find("SafeArea"));
    }
    // Explaining adds no record, however it was left.
    EXPECT_EQ(answersInReport(), 3);
    report.say("back");
    report.say("back");
    ASSERT_TRUE(openByName("Addition/txt_2DigitAdd"));  // play is play again
    report.waitForTurn();
    // Ten questions and not the single one of a replay, so nothing of the replay is left over.
    EXPECT_EQ(report.round()->state().questions.size(), 10u);
}

// With all that can be chosen for it. What can't be read is only seen when a child wants it explained.
TEST(Reports, WhateverAGameAsksCanBeReadAgain) {
    Report report;
    report.say("set isRetryQuestionOn 1");  // without second tries
    for (const Way& way : allWays()) {
        if (!way.isExplained) continue;
        SCOPED_TRACE(way.topic + " " + way.name);
        // Choose as much as can be chosen: all values where several may be on, the last one where
        // only one may. What isn't asked for this way is left as it is.
        for (const Setting& setting : settingsOf(way.popup)) {
            ButtonSetting choice(setting, way, {});
            if (!choice.isAsked()) continue;
            if (!choice.isSingle() && !choice.hasAll()) choice.pressAll();
            if (choice.isSingle()) choice.press(choice.choices().back().value);
        }
        report.say("set " + way.topic + "/" + way.name + "/isAnsType4Option 1");
        ASSERT_TRUE(Games::play(way));
        // Even numbers are answered right and odd ones wrong, so that both kinds are recorded.
        report.playRound([](int answer) { return answer % 2 == 0; });
        ASSERT_TRUE(report.hasResult());
        // Counted before going home, while the round is still there to ask.
        const auto asked = std::ssize(report.round()->state().questions);
        report.goHome();
        EXPECT_EQ(answersInReport(), asked);
        // An answer has to be readable only if it is of a kind that is explained; others pass.
        for (const KeptAnswer& answer : reported())
            EXPECT_TRUE(!isExplained(answer) || canReplay(answer)) << answer.equation;
        // Each way has to start with an empty report, or the count above would take in the answers
        // of the ways before.
        AnswerReport::removeAll();
    }
}

TEST(Reports, EveryKindOfQuestionIsExplainedAgain) {
    Report report;
    // Topic, button and equation as they are kept in a record. The way of writing differs from
    // game to game, so each is read back in its own manner.
    const char* answers[][3] = {
        {"Addition", "txt_LineAddition", "3+6=9"},
        {"Addition", "txt_3NumberAddition", "12+34+5=51"},
        {"Subtraction", "txt_6Add6Digit", "376818-246102=130716"},
        {"Multiplication", "txt_3DigitMulNew", "199*126=25074"},
        {"Division", "txt_4DigitDiv", "4512/12=376"},
        {"Division", "txt_BalanceEquation", "_÷2=20÷4#10"},
        {"Decimal", "txt_Multiplication", "5.5*2=11.0"},
        {"Decimal", "txt_DecToFracMode", "0.5=1/2"},
        {"Fraction", "txt_FracToDecMode", "1/2=0.5"},
        {"Fraction", "txt_SimplifyFraction", "2/4=1/2"},
        {"Fraction", "txt_FractionAddition", "1/4+;2/4;3/4"},
        {"Fraction", "txt_Fraction3Subtraction", "3/4-;1/4-;1/4;1/4"},
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12"},
        {"Squareroot", "txt_CubeRoot", "∛27=3"},
        {"Exponentiation", "txt_Learnign", "2^3=8"},
        {"Algebra", "txt_Easy", "x/6=7;42"},
        {"Algebra", "txt_Medium", "2(4x+3)=30;3"},
        {"Algebra", "txt_SimplifyExpressions", "2x+3y-x=x+3y"},
        {"BODMAS", "txt_MixOperation", "(2+3)*4=20"},
        {"Percentage", "txt_FindPart", "12,400,48;1"},
    };
    for (auto& [topic, button, equation] : answers) {
        SCOPED_TRACE(std::string(topic) + " " + equation);
        KeptAnswer answer;
        answer.topic = topic, answer.button = button, answer.equation = equation;
        const Way* game = wayNamed(topic, button);
        // A wrong topic or button in the table ends the test here, before the pointer is used.
        ASSERT_TRUE(game);
        if (!Games::exists(*game)) continue;  // it is to come
        ASSERT_TRUE(replay(answer));
        // Looked at early, while the question is still open and before a lesson may have come up.
        // A replay holds just the one question.
        report.wait(0.4);
        EXPECT_EQ(report.round()->state().questions.size(), 1u);
        EXPECT_EQ(report.round()->state().state, Round::Open);
        report.wait(1);
        report.say("back");
        report.wait(1);
        // No report was open when the replay began, so back leads to the main screen instead of a
        // list.
        EXPECT_EQ(Screens::topName(), "MainScreen");
    }
}

TEST(Reports, WhatADamagedFileAsksIsNotExplained) {
    // Near to equations that can be read, each with one thing broken: a result below zero, a
    // division by zero, the largest 32-bit int as the dividend, and a bracket without its second
    // number. The first entry names std::array, and the others take their type from it.
    for (auto [topic, button, equation] : {std::array{"Subtraction", "txt_6Add6Digit", "0-246102=130716"},
                                           {"Division", "txt_4DigitDiv", "4512/0=0"},
                                           {"Division", "txt_4DigitDiv", "2147483647/12=376"},
                                           {"Algebra", "txt_Medium", "2(4x+)=30;3"}}) {
        KeptAnswer answer;
        answer.topic = topic, answer.button = button, answer.equation = equation;
        EXPECT_FALSE(canReplay(answer)) << equation;
    }
}

TEST(Reports, ExplainThoughPlayIsWithoutHelp) {
    Report report;
    // The setting is for lessons during play. One that is asked for from the report has to open
    // all the same.
    report.say("set isShowTutorialInGame 0");
    report.add("Addition", "txt_2DigitAdd", 0);
    openByName("ReportCard");
    report.wait(1);
    report.tap("WrongInAll");
    // The line is chosen directly, so that Enter acts on it and no arrow keys are needed.
    world().focus.choose(&*report.find("obj_0/Back")->get<Control>());
    for (int i = 0; i < 2; ++i) report.say("key Enter"), report.wait(0.5);  // the first one shows the frame
    report.wait(1);
    EXPECT_EQ(Screens::topName(), "ColumnTutorial");
    report.say("back");
    report.wait(1);
    EXPECT_EQ(Screens::topName(), "AnswerPages");
    // Still the one answer from above: the lesson was left without a new record.
    EXPECT_EQ(answersInReport(), 1);
}

TEST(Reports, ALineOpensWhenTappedAndNotWhenWipedOver) {
    Report report;
    report.add("Addition", "txt_2DigitAdd", 0);
    openByName("ReportCard");
    report.wait(1);
    report.tap("WrongInAll");
    // A point on the line, 60 pixels left of its middle. The shift comes after the change to
    // pixels, since input is given in pixels.
    const Vec left = world().toPixels()(report.find("obj_0/Back")->worldRect().centre()) - Vec{60, 0};
    // First a wipe of 30 pixels, which must leave the list open, as the second pass needs it. Then
    // the same touch without a move, which opens the lesson.
    for (float way : {30.f, 0.f}) {
        world().input.press(0, left);
        // Time passes between press, move and release, so that the program sees them as separate
        // steps.
        report.wait(0.05);
        world().input.move(0, left + Vec{0, way});
        report.wait(0.05);
        world().input.release(0, left + Vec{0, way});
        report.wait(1);
        EXPECT_EQ(Screens::topName(), way > 0 ? "AnswerPages" : "ColumnTutorial");
    }
}

TEST(Reports, TheNumbersOfAFigureCanBeReadOnASmallPhone) {
    Report report("start language=EN size=640x1136");
    // Built by hand, because add() would write its own sum as the equation.
    Answer answer;
    answer.topic = "Geometry", answer.button = "txt_FindPerimeter", answer.given = "126cm";
    answer.equation =  // a T with eight numbers
        "96_1_2_3_4_0_0_1,2,3,4,5,6,7,8_12,12,12,6,12,24,12,6_3_12_0_12_24_0_12_0_0_0_cm";
    AnswerReport::beginQuestion();
    AnswerReport::add(answer);
    openByName("ReportCard");
    report.wait(1);
    report.tap("WrongInAll");
    const auto figure = report.find("Figure")->get<GeometryPicture>();
    const float unit = figure->object->toWorld().d;
    // Sides go by their number as text, beginning at "1". Each is checked by itself, so one small
    // number can't hide behind larger ones.
    for (int side = 1; side <= 8; ++side) EXPECT_GT(figure->spot(std::to_string(side))().letters / unit, 17) << side;
}

TEST(Reports, KeysGoUpALongListLineByLine) {
    Report report;
    constexpr int answers = 30;
    // Each is a second older than the one before, so obj_0 is the newest and obj_29 the oldest.
    for (int i = 0; i < answers; ++i) report.add("Addition", "txt_2DigitAdd", 0, i);
    openByName("ReportCard");
    report.wait(1);
    report.tap("WrongInAll");
    // What has the focus is a part of the line, and the name obj_... is on its parent.
    auto line = [] { return world().focus.chosen()->object->parent()->name; };
    const std::string last = "obj_" + std::to_string(answers - 1);
    // Something must be chosen before line() is called, as it follows the pointer without asking.
    report.say("key Down");
    // Bounded by the number of answers: if the focus gets stuck, the loop still ends and the check
    // below fails.
    for (int i = 0; i < answers && line() != last; ++i) report.say("key Down");
    // The name is checked before each key, so an Up that skips a line or stays on it is noticed at
    // once.
    for (int i = answers - 1; i >= 0; --i, report.say("key Up")) ASSERT_EQ(line(), "obj_" + std::to_string(i));
}

TEST(Reports, KeysBeginAtTheFirstWrongAnswer) {
    Report report;
    report.add("Addition", "txt_2DigitAdd", 0);
    openByName("WrongAnswers");
    report.wait(1);
    report.say("key Down");
    EXPECT_EQ(world().focus.chosen()->object->parent()->name, "obj_0");
}

TEST(Reports, TheNewestAnswerIsFirstAlsoAfterAWrongDate) {
    Report report;
    // Dated 30 days ahead but added first. The order has to follow the adding, not the dates, or
    // this one would stay on top for a month.
    report.add("Addition", "txt_2DigitAdd", 1, -30 * day);  // to play tomorrow's challenge today
    report.add("Subtraction", "txt_2DigitSub", 1);
    auto all = answersThat([](const KeptAnswer&) { return true; });
    EXPECT_EQ(all.front()->topic, "Subtraction");
}

TEST(Reports, FiltersShowWhatIsHard) {
    Report report;
    report.add("Addition", "txt_2DigitAdd", 1, 31 * day);
    // It is Wednesday 12:00, so 7 days and 11 hours ago was Wednesday 1:00, just within the week.
    // The next one, 13 hours, was Tuesday 23:00, just outside.
    report.add("Addition", "txt_2DigitAdd", 0, 7 * day + 11 * hour);
    report.add("Addition", "txt_3DigitAdd", 2, 7 * day + 13 * hour);
    report.add("Subtraction", "txt_2DigitSub", 0, hour);
    report.add("Subtraction", "txt_2DigitSub", 1);
    openByName("AllAnswers");
    report.wait(1);
    EXPECT_EQ(report.lines(), 5);
    // Two right of five answers, the skipped one counted among them.
    EXPECT_EQ(report.textOf("ChooseTopic/Txt"), "All topics (40%)");
    report.choose("ChooseTime", "ThisWeek");  // from the Wednesday before, 0:00
    EXPECT_EQ(report.lines(), 3);
    report.choose("ChooseKind", "Wrong");  // skipped isn't wrong
    EXPECT_EQ(report.lines(), 2);
    EXPECT_EQ(report.textOf("ChooseTopic/Txt"), "All topics (33%)") << "of all that were answered since then";
    report.choose("ChooseTime", "All");
    report.choose("ChooseTopic", "Addition");
    report.choose("ChooseKind", "All");
    // Of three additions one is right, one wrong and one skipped: 1 / 3 = 33%.
    EXPECT_EQ(report.textOf("ChooseTopic/Txt"), "Add (33%)");
    report.tap("ChooseWay");
    // Only ways that have answers are offered.
    EXPECT_TRUE(report.find("container/txt_3DigitAdd"));
    EXPECT_FALSE(report.find("container/txt_1DigitAdd"));
    report.tap("container/txt_2DigitAdd");
    EXPECT_EQ(report.lines(), 2);
    // The topic keeps the share of all its ways, while the way shows its own: one right of two.
    EXPECT_EQ(report.textOf("ChooseTopic/Txt"), "Add (33%)");
    EXPECT_EQ(report.textOf("ChooseWay/Txt"), "2 digits (50%)");
    report.choose("ChooseTopic", "Subtraction");
    // Another topic sets the way back to all, since the old choice belonged to Addition.
    EXPECT_EQ(report.textOf("ChooseWay/Txt"), "All games (50%)");

    report.tap("obj_1/Back");
    EXPECT_EQ(report.textOf("txtDuration"), "10 s");
    report.tap("Close");
    report.tap("Delete");
    report.tap("Yes");
    // The digits to be typed are read from the screen itself.
    for (char digit : report.find("ForParents")->get<GrownUpScreen>()->digits())
        report.say(std::string("key ") + digit);
    report.wait(1);
    // Only two subtractions were on show, but all five answers are gone.
    EXPECT_EQ(answersInReport(), 0);
    EXPECT_EQ(Screens::topName(), "AllAnswers");
    EXPECT_TRUE(report.find("NoData"));
    EXPECT_EQ(report.lines(), 0);
}
