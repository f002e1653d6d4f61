// The decimal game, played to its result in every way that it can be asked and answered.
#include <gtest/gtest.h>

#include "column_game.h"
#include "platform/data/decimal.h"
#include "questions/digits.h"
#include "store/report.h"

namespace {
// Opens a decimal game in a chosen size and way of asking and plays it to its end. What it types,
// taps and waits for goes through the ColumnPlayer below it, so one player can go through many
// games in a row.
struct DecimalPlayer : ColumnPlayer {
    using ColumnPlayer::ColumnPlayer;
    // The settings are written before the game is opened by its name. An ASSERT that fails here
    // returns from this method alone; the test that called it goes on.
    void open(const std::string& button, const std::string& size, bool byChoices, bool inColumns = true) {
        // "txt_Addition" loses its first four letters and becomes "AdditionMode". The prefix is
        // cut by its length and not looked for, so a button has to begin with it.
        std::string element = button.substr(std::string("txt_").size()) + "Mode";
        say("set Decimal/" + element + "/modeType " + size);
        say("set Decimal/" + button + "/isAnsType4Option " + (byChoices ? "1" : "0"));
        say("set Decimal/" + button + "/isShowVertical " + (inColumns ? "1" : "0"));
        ASSERT_TRUE(openByName("Decimal/" + button));
        waitForTurn();
    }

    // Plays until the result is there, with 30 turns as the limit, so that a game which hangs
    // fails at the ASSERT instead of running on. Ten questions have to come out right.
    void playAllRight() {
        for (int i = 0; i < 30 && !hasResult(); ++i) {
            expectTidyBoard();
            // A 7 is typed and taken back with Key_10 before the real answer. If anything of it
            // stayed, the answer would be wrong and the ten right ones below would be missed.
            if (!column()->usesChoices()) {  // a slip, taken back
                type("7");
                say("tap Key_10");
            }
            answer(true);
            wait(0.1);
            waitForTurn();
        }
        ASSERT_TRUE(hasResult());
        EXPECT_EQ(column()->outcome().right, 10);
        EXPECT_EQ(column()->outcome().total, 10);
    }
};

Decimal valueOf(const std::string& equation) {
    // In "1.5+2.25=3.75" the sign is at 3 and the equals sign at 8, so the second number has 8 - 3
    // - 1 = 4 letters. The first sign found counts as the operation, so the first number must not
    // begin with a minus.
    size_t sign = equation.find_first_of("+-*"), equals = equation.find('=');
    Decimal a = *Decimal::read(equation.substr(0, sign)),
            b = *Decimal::read(equation.substr(sign + 1, equals - sign - 1));
    return equation[sign] == '+' ? a + b : equation[sign] == '-' ? a - b : a * b;
}
}  // namespace

TEST(DecimalGames, EverySizeAndWayEndsWithAllRight) {
    const std::map<std::string, std::vector<std::string>> ways{
        {"language=EN size=640x1136", {"keypad", "from the tens", "line"}},
        {"language=AR size=1136x640", {"choices", "by themselves", "from the left"}}};
    for (const auto& [screen, waysThere] : ways) {
        DecimalPlayer game("start " + screen);
        for (const char* button : {"txt_Addition", "txt_Subtraction", "txt_Multiplication"})
            for (const char* size : {"1", "2", "3"})
                for (const std::string& way : waysThere) {
                    SCOPED_TRACE(screen + " " + button + " " + size + " " + way);
                    // Both settings are written in each pass, also when they are off, because the
                    // same player goes on to the next way and would keep what the last one had
                    // set.
                    game.say(std::string("set isAnsFromLeftTORight ") + (way == "from the left" ? "1" : "0"));
                    game.say(std::string("set isMulFromTens ") + (way == "from the tens" ? "1" : "0"));
                    game.open(button, size, way == "choices", way != "line");
                    if (way == "by themselves") game.say("tap Carries");
                    game.playAllRight();
                    game.goHome();
                }
        // Read after the 27 games of this screen: three buttons, three sizes, three ways. The
        // result is worked out anew from the two numbers in the equation, so a wrong sum that the
        // game itself takes for right is found too.
        for (const KeptAnswer& answer : reported()) {
            EXPECT_EQ(answer.status, 1) << answer.equation;
            std::string result = answer.equation.substr(answer.equation.find('=') + 1);
            EXPECT_EQ(Decimal::read(result), valueOf(answer.equation)) << answer.equation;
        }
    }
}

TEST(DecimalGames, ASecondTryCountsAsRight) {
    DecimalPlayer game;
    for (bool byChoices : {true, false}) {
        game.open("txt_Multiplication", "2", byChoices);
        // The function is asked with the number of the answer, from 0. Odd ones are right, so a
        // question gets a slip first and then its right answer, and still counts as right.
        game.playRound([](int answer) { return answer % 2 == 1; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.column()->outcome().right, 10);
        game.goHome();
        game.open("txt_Subtraction", "2", byChoices);
        // With nothing but wrong answers the second tries are used up too, and the ten questions
        // count as wrong.
        game.playRound([](int) { return false; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.column()->outcome().wrong, 10);
        game.goHome();
    }
}

TEST(DecimalGames, AgainstTheClockEveryKeyGivesNewTime) {
    DecimalPlayer game("start language=EN size=1136x640");
    game.say("set Decimal/ChallengeMode/timer 5");
    game.say("set Decimal/ChallengeMode/numberOfQuestion 20");
    game.say("set Decimal/txt_ChallengeMode/isAnsType4Option 0");
    for (const char* sign : {"1", "2", "3"}) {
        SCOPED_TRACE(sign);
        game.say(std::string("set Decimal/ChallengeMode/questionDigits ") + sign);
        game.say(std::string("set Decimal/ChallengeMode/difficultyLevel ") + sign);
        ASSERT_TRUE(openByName("Decimal/txt_ChallengeMode"));
        game.waitForTurn();
        game.expectTidyBoard();
        // Twelve seconds go by in three parts of four, more than the five on the clock, yet the
        // question stays because a key came in between. Two more seconds make six since the last
        // key, and the question is skipped.
        game.wait(4);
        game.say("tap Key_8");
        game.wait(4);
        game.say("tap Key_10");
        game.wait(4);
        EXPECT_EQ(game.column()->state().question, 0);
        game.wait(2);
        EXPECT_EQ(game.column()->state().question, 1);
        // Question 0 is gone already. The first answer given now is wrong and the rest are right:
        // 1 skipped + 1 wrong + 18 right = 20 questions. A slip gets no second try here.
        game.playRound([](int answer) { return answer > 0; });
        ASSERT_TRUE(game.hasResult());
        Outcome outcome = game.column()->outcome();
        EXPECT_EQ(outcome.skipped, 1);
        EXPECT_EQ(outcome.wrong, 1);
        EXPECT_EQ(outcome.right, 18);
        game.goHome();
    }
}

// The first press shows the help and leaves the way of answering as it was. Closing the help, by
// its bubble or by the button itself, then makes the change once; the press after that works
// without help.
TEST(DecimalGames, AButtonIsExplainedAtItsFirstPressAndThenWorksOnce) {
    DecimalPlayer game;
    for (const char* closedBy : {"Bubble", "AnswerType"}) {
        SCOPED_TRACE(closedBy);
        // Set back in both passes, else the help would count as shown in the second one and its
        // first press would change the way at once.
        game.say("set isShowQuestionTypeSetHelp 0");
        game.open("txt_Addition", "2", true);
        game.wait(1);
        game.say("tap AnswerType");
        game.wait(1);
        ASSERT_TRUE(game.find("AnswerTypeHelp"));
        EXPECT_TRUE(game.column()->usesChoices());
        game.say(std::string("tap ") + closedBy);
        game.wait(2);
        EXPECT_FALSE(game.find("AnswerTypeHelp"));
        EXPECT_FALSE(game.column()->usesChoices());
        game.say("tap AnswerType");
        game.wait(2);
        EXPECT_TRUE(game.column()->usesChoices());
        game.say("tap Home");
        game.wait(1);
        game.say("tap Yes");
        game.wait(1);
    }
    game.say("set isShowAutoCarrySetHelp 0");
    game.open("txt_Addition", "2", false);
    game.wait(1);
    game.say("tap Carries");
    game.wait(1);
    ASSERT_TRUE(game.find("CarriesHelp"));
    game.say("tap Bubble");
    game.wait(1);
    game.playAllRight();
}

TEST(DecimalGames, AChildsFirstTwoRoundsCarryNothing) {
    DecimalPlayer game;
    auto roundsWithCarries = [&](int rounds) {
        int count = 0;
        for (int i = 0; i < rounds; ++i) {
            game.open("txt_Addition", "1", false);
            // Times ten, the first place after the point moves into the whole number, 2.7 to 27,
            // so that carries() can look at whole numbers.
            count += std::ranges::any_of(game.column()->sums, [](const Sum& sum) {
                return carries((sum.first * 10).whole(), (sum.second * 10).whole());
            });
            game.leave();
        }
        return count;
    };
    // The rounds add up over both calls: these are the first and second, and the five of the next
    // call are the third to the seventh. The order of the two lines matters.
    EXPECT_EQ(roundsWithCarries(2), 0);
    EXPECT_GT(roundsWithCarries(5), 0);
}
