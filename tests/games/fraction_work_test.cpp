// Fractions and percentages that are worked out, rewritten or chosen: played to their result in every way.
#include <gtest/gtest.h>

#include "game_player.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/box_game.h"
#include "play/replay.h"
#include "play/tutorial/tutorial.h"
#include "store/children.h"

namespace {
// Plays by keys where the steps are written. Each key is worked out afresh from the box that
// work() is waiting for, so the player follows along when the rows are planned anew.
struct WorkPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    Ref<BoxGame> game() { return Games::screen()->get<BoxGame>(); }
    const StepEntry& work() { return game()->work(); }
    // The way of answering is set before the button is pressed, for the game that then opens. A
    // failed ASSERT leaves just this method, and the test itself goes on.
    void open(const std::string& button, bool byChoices) {
        say("set " + button + "/isAnsType4Option " + (byChoices ? "1" : "0"));
        ASSERT_TRUE(openByName(button));
        waitForTurn();
    }
    // Presses one key. A sign is typed whole, and a wrong one is "-" where "+" is wanted and "+"
    // anywhere else.
    void press(bool right) {
        const StepBox& box = work().now();
        if (box.kind == StepBox::Sign) return say("tap Key_" + (right ? box.text : box.text == "+" ? "-" : "+"));
        // What is already typed tells which digit is next: with "1" written of "12", the length 1
        // picks the '2'. A wrong key is then one higher, '3', and '9' turns to '1' because no
        // digit follows it.
        char digit = box.text[work().textOf(work().row(), work().box()).size()];
        say("tap Key_" + std::string(1, right ? digit : digit == '9' ? '1' : static_cast<char>(digit + 1)));
    }
    void answer(bool right) override {
        // Choices are left to the base class.
        if (game()->usesChoices()) return GamePlayer::answer(right);
        // Goes on until the round is no longer open, so it can start in the middle of the rows.
        // The limit of 90 keys ends the loop if the question never closes.
        for (int keys = 0; keys < 90 && game()->state().state == Round::Open; ++keys) press(right);
    }
};
}  // namespace

TEST(FractionWork, EveryWayIsPlayedToItsResult) {
    const struct {
        const char* button;
        bool byChoices;
        const char* setting;
    } ways[] = {
        {"Fraction/txt_SimplifyFraction", true, ""},
        {"Fraction/txt_FracToDecMode", true, ""},
        {"Decimal/txt_DecToFracMode", true, ""},
        {"Fraction/txt_Addition", true, "Fraction/AdditionMode/questionDigits 2"},
        {"Fraction/txt_Addition", false, "Fraction/AdditionMode/Denominator 2"},
        {"Fraction/txt_Subtraction", false, "Fraction/SubtractionMode/Denominator 1"},
        {"Percentage/txt_FindPart", true, "Percentage/FindPartMode/modeType 1"},
        {"Percentage/txt_FindPart", false, "Percentage/FindPartMode/modeType 2"},
        {"Percentage/txt_FindPart", false, "Percentage/FindPartMode/modeType 3"},
    };
    for (const char* screen : {"start language=EN", "start language=AR size=1136x640"}) {
        WorkPlayer game(screen);
        for (const auto& way : ways)
            for (bool allRight : {true, false}) {
                SCOPED_TRACE(std::string(screen) + " " + way.button + " " + way.setting);
                if (*way.setting) game.say(std::string("set ") + way.setting);
                // Wrong answers are asked again in the rounds that have some, and not in those
                // where all are right.
                game.say(std::string("set isRetryQuestionOn ") + (allRight ? "0" : "1"));
                game.open(way.button, way.byChoices);
                playAndLookAtTheList(game, allRight);
            }
    }
}

TEST(FractionWork, FilmsKeepTheOrderInWhichTheChildHasWrittenTheFractions) {
    WorkPlayer game("start language=EN seed=3");
    game.say("set Fraction/AdditionMode/Denominator 2");
    game.say("set Fraction/AdditionMode/questionDigits 0");
    game.say("set isAutoSignEnterForFraction 1");
    game.open("Fraction/txt_Addition", false);
    while (game.work().row() == 0) game.press(true);   // each is widened
    // A copy, because the rows change with what is typed and the plan is compared afterwards.
    // Places 1 and 2 hold the first top and bottom, 3 the sign, 4 and 5 the second pair.
    const auto planned = game.work().rows()[1].boxes;  // = 3/6 + 2/6
    ASSERT_EQ(planned.size(), 6u);
    // The second fraction is typed first: for 3/6 + 2/6 the keys are 2, 6, 3, 6.
    for (char digit : planned[4].text + planned[5].text + planned[1].text + planned[2].text)
        game.say("tap Key_" + std::string(1, digit));
    ASSERT_EQ(game.work().row(), 2);
    // The third row starts with the common bottom, so its box 2 is the first top, here the 2 of
    // the example.
    EXPECT_EQ(game.work().rows()[2].boxes[2].text, planned[4].text) << "the next row goes on from there";
    game.say("tap Tutorial");
    game.wait(1);
    game.say("tap SolutionTab");
    game.wait(0.5);
    std::string solution;
    for (const Text* text : game.find("Solved")->allBelow<Text>()) solution += text->text() + " ";
    // The texts of the page were joined by spaces, so the turned row must appear as an unbroken
    // run such as "2 6 + 3".
    const std::string turned = planned[4].text + " " + planned[5].text + " + " + planned[1].text;
    EXPECT_NE(solution.find(turned), std::string::npos) << turned << " in " << solution;
}

TEST(FractionWork, ASumIsReportedWithItsKind) {
    WorkPlayer game;
    game.say("set Fraction/AdditionMode/questionDigits 1");
    game.say("set isAutoSignEnterForFraction 1");
    game.open("Fraction/txt_Addition", false);
    const auto& answer = game.work().rows().back().boxes;
    // Kept as text of its own before anything is typed, to be compared with both reports below.
    const std::string right = answer[1].text + "/" + answer[2].text;
    // Fills all rows but the last one rightly, so that the slip that follows falls into the answer
    // itself.
    while (game.work().row() + 1 < std::ssize(game.work().rows())) {
        EXPECT_NE(game.work().now().kind, StepBox::Sign) << "they fill themselves";
        game.press(true);
    }
    game.answer(false);
    game.wait(0.1);
    // The report names the kind of sum and not the button that was pressed.
    EXPECT_EQ(reported().back().button, "txt_Fraction3Addition");
    auto parts = split(reported().back().equation, ";");
    // Three numbers and the result make four parts. The sign hangs on the first two numbers, and
    // the result is written as top/bottom.
    ASSERT_EQ(parts.size(), 4u) << reported().back().equation;
    EXPECT_TRUE(parts[0].ends_with("+") && parts[1].ends_with("+"));
    EXPECT_EQ(parts[3], right);
    EXPECT_NE(reported().back().given, right);
    game.waitForTurn();
    game.answer(true);  // the last row is all that is left
    game.wait(0.1);
    EXPECT_EQ(reported().back().given, right);
    // The later right answer decides the mark, although a slip went before it.
    EXPECT_EQ(game.game()->state().questions[0].mark, Mark::Right);
}

// Doubles the first factor wherever that is possible. For 1/2 + 1/3 the factors are 3 and 2, and
// typing 6 in place of 3 leads to twelfths, where the second fraction needs 4.
TEST(FractionWork, AnyCommonDenominatorCounts) {
    WorkPlayer game;
    game.say("set Fraction/AdditionMode/Denominator 1");
    game.say("set isAutoSignEnterForFraction 1");
    game.open("Fraction/txt_Addition", false);
    int others = 0;
    for (int question = 0; question < 10; ++question) {
        const std::string factor = game.work().now().text;
        // All factors are looked at, not just the first, since the others have to double along
        // with it. Up to 4 the double is at most 8 and still one key.
        const bool canDouble = std::ranges::none_of(game.work().rows()[0].boxes, [](const StepBox& box) {
            return box.kind == StepBox::Typed && readInt(box.text) > 4;  // each has one place
        });
        if (canDouble) game.say("tap Key_" + std::to_string(2 * readInt(factor)));
        others += canDouble;
        // Types the rest by the rows as they stand after that key, so it works with the new
        // denominator without knowing it.
        game.answer(true);
        game.wait(0.1);
        game.waitForTurn();
    }
    // Without this, the test could pass although no question was ever doubled.
    EXPECT_GT(others, 0);
    EXPECT_EQ(game.game()->outcome().right, 10);
}

// 2/4 + 2/6 in twenty-fourths, after a slip in twelfths.
TEST(FractionWork, ExplanationsKeepTheDenominatorThatTheChildHasChosen) {
    WorkPlayer game("start language=EN seed=115");
    for (const char* value : {"Fraction/AdditionMode/Denominator 1", "Fraction/AdditionMode/questionDigits 0",
                              "isAutoSignEnterForFraction 1"})
        game.say(std::string("set ") + value);
    game.open("Fraction/txt_Addition", false);
    game.answer(false);
    game.wait(0.1);
    game.waitForTurn();
    game.say("tap Replay");
    game.wait(0.6);
    // Twice 3 is 6, which turns 2/4 into 12/24 and 2/6 into 8/24. The answer is then 20/24, not
    // 10/12.
    game.say("tap Key_" + std::to_string(2 * readInt(game.work().now().text)));
    // Read after the key, when the rows already follow the chosen denominator. The text made from
    // it stays the same while the question is later answered wrongly and replayed.
    const auto& wanted = game.work().rows().back().boxes;
    const std::string answer = wanted[1].text + "/" + wanted[2].text;
    // Used both for the tutorial in the game and for the one opened from the report. No caption
    // may speak of the L.C.M., since 24 isn't the least one for 4 and 6. The names count from one,
    // so ans_2 and ans_3 are the boxes 1 and 2 of the last row.
    auto explained = [&] {
        std::string captions;
        for (const Text* text : game.find("StepList")->allBelow<Text>(true)) captions += text->text() + "\n";
        EXPECT_EQ(captions.find("L.C.M."), captions.npos) << captions;
        game.say("tap SolutionTab");
        game.wait(0.5);
        return game.textOf("SolvedRows/Step_4/ans_2/Txt") + "/" + game.textOf("SolvedRows/Step_4/ans_3/Txt");
    };
    game.wait(1);
    game.say("tap Tutorial");
    game.wait(1);
    EXPECT_EQ(explained(), answer);
    game.say("back");
    game.wait(1);
    game.answer(false);
    game.wait(0.1);
    EXPECT_EQ(answersInReport(), 1) << "it is one question";
    game.leave();
    // The answer is now explained from what the report has kept, and must still be in
    // twenty-fourths.
    ASSERT_TRUE(replay(reported().back()));
    game.wait(2);
    EXPECT_EQ(explained(), answer);
}

TEST(FractionWork, TheListShowsASlipOnTheWay) {
    WorkPlayer game;
    for (const char* help : {"isRetryQuestionOn", "isShowAutoSignHelp"}) game.say("set " + std::string(help) + " 1");
    for (const char* button :
         {"Fraction/txt_Addition", "Percentage/txt_FindPart", "Algebra/txt_Addition", "Exponentiation/txt_Learnign"}) {
        SCOPED_TRACE(button);
        game.open(button, false);
        // Taken before the slip, as now() moves on with the typing.
        const std::string wanted = game.work().now().text;
        // Wrong keys are pressed just until the next box is reached, so one box is wrong
        // throughout, even if it has several digits. The rest is then filled rightly.
        for (const int first = game.work().box(); game.work().box() == first;) game.press(false);
        while (game.game()->state().state == Round::Open) game.press(true);
        game.wait(0.1);
        game.waitForTurn();
        game.playRound([](int) { return true; });
        game.wait(1);
        game.say("tap WrongScore");
        game.wait(1);
        const std::string told = game.find("AnswerList")->getBelow<ExpressionRow>()->expression();
        EXPECT_NE(told.find("<wrong>"), told.npos) << told;
        // The search starts at the last <right>, because the same digits may stand earlier in the
        // row. With no such mark rfind() gives npos, nothing is found from there, and the check
        // fails.
        EXPECT_NE(told.find(wanted, told.rfind("<right>")), told.npos) << told << " without " << wanted;
        game.say("back");
        game.goHome();
    }
}

TEST(FractionWork, APercentageIsReportedOnce) {
    WorkPlayer game;
    game.open("Percentage/txt_FindPart", false);
    int before = answersInReport();
    for (int slips = 0; slips < 3; ++slips) {
        game.answer(false);
        game.wait(0.1);
        game.waitForTurn();
    }
    // Slips are held back while the question can still be tried again.
    EXPECT_EQ(answersInReport(), before);
    game.answer(true);
    game.wait(0.1);
    EXPECT_EQ(answersInReport(), before + 1);
    EXPECT_EQ(reported().back().equation, "5,100,5;1");  // the first question of all
    // The tries are the three slips alone, while the marks also show the right answer that ended
    // them.
    EXPECT_EQ(reported().back().tries, 3);
    EXPECT_EQ(reported().back().marks, "W,W,W,C");
    EXPECT_EQ(reported().back().given, "5");

    game.waitForTurn();
    game.answer(false);
    game.wait(0.1);
    game.waitForTurn();
    // Skipping closes the question after one slip: it is reported with status 0, without a final
    // C, but with something given.
    game.say("tap Key_skip");
    game.wait(0.6);
    EXPECT_EQ(reported().back().status, 0);
    EXPECT_EQ(reported().back().marks, "W");
    EXPECT_FALSE(reported().back().given.empty());
}

// Lets each film run through, then looks at the solved page, and at last answers the question to
// see that the tutorial hasn't spoiled it.
TEST(FractionWork, TutorialsExplainItToTheEnd) {
    const std::pair<const char*, const char*> ways[] = {
        {"Fraction/txt_Addition", "Fraction/AdditionMode/Denominator 0"},
        {"Fraction/txt_Addition", "Fraction/AdditionMode/Denominator 1"},
        {"Fraction/txt_Subtraction", "Fraction/SubtractionMode/questionDigits 1"},
        {"Percentage/txt_FindPart", "Percentage/FindPartMode/modeType 1"},
        {"Percentage/txt_FindPart", "Percentage/FindPartMode/modeType 2"},
        {"Percentage/txt_FindPart", "Percentage/FindPartMode/modeType 3"},
    };
    for (const char* language : {"EN", "AR", "HI"}) {
        WorkPlayer game("start language=" + std::string(language));
        for (auto [button, setting] : ways) {
            SCOPED_TRACE(std::string(language) + " " + setting);
            game.say(std::string("set ") + setting);
            game.open(button, false);
            game.wait(1);
            game.say("tap Tutorial");
            game.wait(1);
            auto tutorial = Screens::topScreen()->get<TutorialPopup>();
            ASSERT_TRUE(tutorial);
            game.say("tap FilmTab");  // some begin with the page that was seen last
            size_t last = 0;
            // The film is over when its step falls back: after 0, 1, 2, 3 and again 0, last stays
            // at 3. If it never falls back, the loop ends after 900 waits of 0.1, which is 90
            // seconds.
            for (int i = 0; i < 900 && tutorial->currentStep() >= last; ++i) {
                last = tutorial->currentStep();
                game.wait(0.1);
            }
            EXPECT_GE(last, 3u);
            game.say("tap SolutionTab");
            game.wait(0.5);
            const auto& rows = game.work().rows();
            const bool saysPercent = std::string(button).starts_with("Percentage");  // 5% = 5/100, before the rows
            // Steps and boxes are named from one, so the sizes themselves name the last ones. A
            // percentage page has one more row at the top: three rows of work end at Step_4.
            std::string answer = "SolvedRows/Step_" + std::to_string(rows.size() + saysPercent) + "/ans_" +
                                 std::to_string(rows.back().boxes.size()) + "/Txt";
            EXPECT_EQ(game.textOf(answer), rows.back().boxes.back().text);
            game.say("back");
            game.wait(1);
            game.answer(true);
            game.wait(0.1);
            EXPECT_EQ(game.game()->state().questions[0].mark, Mark::Right);
            game.leave();
        }
    }
}

TEST(FractionWork, SolvedPagesEndWithTheAnswer) {
    for (const char* button : {"Fraction/txt_SimplifyFraction", "Fraction/txt_FracToDecMode",
                               "Decimal/txt_DecToFracMode", "Fraction/txt_FindMissingNumber", "FunMath/txt_FindSign"}) {
        SCOPED_TRACE(button);
        WorkPlayer game("start language=AR");
        ASSERT_TRUE(openByName(button));
        game.waitForTurn();
        game.wait(1);
        game.say("tap Tutorial");
        game.wait(1);
        const std::string name = button;
        // In these two games the expression row is an object within the page, in the others the
        // page itself.
        const bool hasFractions = name == "Fraction/txt_SimplifyFraction" || name == "Fraction/txt_FindMissingNumber";
        auto page = game.find(hasFractions ? "Page/Fractions" : "Page")->get<ExpressionRow>();
        ASSERT_TRUE(page);
        const std::string shown = page->expression();
        // Here something within the row was missing, so the page can't be checked by its end. It
        // is enough that the found part is marked, and for a sign the mark can't be at the end,
        // where a given number stands.
        if (name == "FunMath/txt_FindSign" || name == "Fraction/txt_FindMissingNumber") {
            EXPECT_NE(shown.find("<right>"), shown.npos) << shown;
            if (name == "FunMath/txt_FindSign") EXPECT_FALSE(shown.ends_with("</right>")) << "it was given: " << shown;
            continue;
        }
        const auto& boxes = game.work().rows()[0].boxes;
        // One box is a decimal number, two are the top and bottom of a fraction.
        const std::string answer = boxes[0].text + (boxes.size() > 1 ? "/" + boxes[1].text : "");
        // The marks are removed first, as they may stand between "=" and the answer or behind it.
        EXPECT_TRUE(replaced(replaced(shown, "<right>", ""), "</right>", "").ends_with("=" + answer)) << shown;
    }
}

TEST(FractionWork, WhatIsDoneToAFractionStandsBesideItHoweverTheScreenIsTurned) {
    GamePlayer game;
    game.say("set Fraction/MissingNumbersMode/questionDigits 1");  // there are three
    game.openExplanation("Fraction/txt_FindMissingNumber");
    for (const char* size : {"640 1136", "1136 640"}) {
        game.say(std::string("resize ") + size);
        game.wait(0.5);
        const auto& cells = game.find("Page/Fractions")->get<ExpressionRow>()->cells();
        // The cells are fetched again after each change of size, so their middle belongs to the
        // present layout. The text above has to follow it to within one unit.
        const float middle = (cells[0]->anchoredPosition().x + cells[4]->anchoredPosition().x) / 2;
        EXPECT_NEAR(game.find("Changes")->find("Above")->anchoredPosition().x, middle, 1) << size;
    }
}

TEST(FractionWork, AnswersOfTheReportAreExplainedAgain) {
    WorkPlayer game;
    for (const char* button :
         {"Fraction/txt_SimplifyFraction", "Decimal/txt_DecToFracMode", "Fraction/txt_Addition",
          "Fraction/txt_Subtraction", "Fraction/txt_FindMissingNumber", "Percentage/txt_FindPart"}) {
        SCOPED_TRACE(button);
        game.open(button, true);
        game.answer(false);
        game.wait(0.1);
        game.leave();
        // Explaining an old answer must leave the child's own level as it was, so it is read
        // before and after the replay.
        auto level = [] { return Children::choice("Percentage", "FindPartMode", "LevelCount"); };
        const std::string before = level();
        // Held as a copy, for it is still needed while the replay runs and in the message if that
        // fails.
        const KeptAnswer answer = reported().back();
        ASSERT_TRUE(replay(answer)) << answer.equation;
        game.wait(2);
        EXPECT_TRUE(Screens::topScreen()->get<TutorialPopup>());
        EXPECT_EQ(level(), before);
        game.leave();
    }
}
