// Fractions and their pies, every kind of question played to its result, by choice and by keypad.
#include <gtest/gtest.h>

#include <set>

#include "game_player.h"
#include "games/fractions/fraction_game.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"

namespace {
// Plays the fraction games through text commands and adds the keypad to what GamePlayer does:
// choices are left to the base class, while keys are worked out from the text the game itself
// expects.
struct FractionPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    // Asks the screen anew at each call, so the answer still fits after open or goHome has changed
    // the screen.
    Ref<FractionGame> game() { return Games::screen()->get<FractionGame>(); }
    void open(const std::string& button, bool byChoices) {
        // The way of answering is set before the game opens. If opening fails, the ASSERT leaves
        // just this method and the test itself runs on.
        say("set Fraction/" + button + "/isAnsType4Option " + (byChoices ? "1" : "0"));
        ASSERT_TRUE(openByName("Fraction/" + button));
        waitForTurn();
    }
    void answer(bool right) override {
        if (game()->usesChoices()) return GamePlayer::answer(right);
        // Taps digit after digit until the question is no longer open, but nine at most, so that a
        // question that stays open cannot hang the test.
        for (int keys = 0; keys < 9 && game()->state().state == Round::Open; ++keys) {
            const StepEntry& work = game()->work();
            // The digits already in the box are passed over: with 1 typed of 12, the next one is
            // 2.
            char digit = work.now().text[work.textOf(0, work.box()).size()];
            // A wrong digit is the right one plus one; 9 turns into 1, as the character after '9'
            // is no digit.
            say("tap Key_" + std::string(1, right ? digit : digit == '9' ? '1' : static_cast<char>(digit + 1)));
        }
    }
};
}  // namespace

TEST(FractionGames, EveryKindIsPlayedToItsResult) {
    const struct {
        const char *button, *digits;
        bool byChoices;
    } ways[] = {{"txtBasicModeFr", "", true},         {"txtBasicModeFr", "", false},
                {"txtLearningFr", "", true},          {"txt_Compare", "", true},
                {"txt_FindMissingNumber", "0", true}, {"txt_FindMissingNumber", "1", true},
                {"txt_FindMissingNumber", "2", false}};
    for (const char* screen : {"start language=EN", "start language=AR size=1136x640"}) {
        FractionPlayer game(screen);
        for (const auto& way : ways) {
            SCOPED_TRACE(std::string(screen) + " " + way.button + " " + way.digits);
            // Empty digits leave the setting alone. Seven ways, on two screens and with two values
            // of allRight, make 28 rounds.
            if (*way.digits) game.say(std::string("set Fraction/MissingNumbersMode/questionDigits ") + way.digits);
            for (bool allRight : {true, false}) {
                game.open(way.button, way.byChoices);
                EXPECT_EQ(game.game()->usesChoices(), way.byChoices);
                playAndLookAtTheList(game, allRight);
            }
        }
    }
}

TEST(FractionGames, TheChallengeAsksEveryKindOnce) {
    FractionPlayer game;
    for (int kind = 1; kind <= 6; ++kind) {
        SCOPED_TRACE(kind);
        game.say("set Fraction/ChallengeMode/questionDigits " + std::to_string(kind));
        // Even kinds are answered by choice and odd ones by keypad, so both ways have their turn.
        game.open("txt_ChallengeMode", kind % 2 == 0);
        game.answer(false);
        game.wait(0.1);
        game.waitForTurn();
        EXPECT_EQ(game.game()->state().questions[0].mark, Mark::Wrong) << "no second try";
        // The first question is already wrong, so with the others right the result must show
        // exactly one wrong answer.
        game.playRound([](int) { return true; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.round()->outcome().wrong, 1);
        game.goHome();
    }
}

TEST(FractionGames, TheReportTellsQuestionAndAnswer) {
    FractionPlayer game;
    game.open("txtBasicModeFr", false);
    // Read before answering, because work() moves on with the game; the same goes for first and
    // second below.
    std::string fraction =
        game.game()->work().rows()[0].boxes[0].text + "/" + game.game()->work().rows()[0].boxes[1].text;
    game.answer(true);
    game.wait(0.1);
    EXPECT_EQ(reported().back().equation, fraction + ";" + fraction);
    EXPECT_EQ(reported().back().given, fraction);
    game.leave();

    game.say("set Fraction/MissingNumbersMode/questionDigits 1");
    game.open("txt_FindMissingNumber", false);
    std::string first = game.game()->work().now().text;
    game.answer(true);
    game.wait(0.1);
    game.waitForTurn();
    auto firstBox = game.find("Equation")->get<ExpressionRow>()->boxes()[0];
    EXPECT_EQ(firstBox->find("Txt")->get<Text>()->text(), first) << "stays while the second one is asked";
    std::string second = game.game()->work().now().text;
    game.answer(true);
    game.wait(0.1);
    const KeptAnswer answer = reported().back();
    // The right numbers stand after the # and are joined by _, so 3 and 12 would be 3_12.
    EXPECT_EQ(split(answer.equation, "#").at(1), first + "_" + second);
    EXPECT_EQ(answer.given, first + "_" + second);
}

TEST(FractionGames, OneWrongNumberOfTwoIsAWrongAnswerAndIsTold) {
    for (const char* retries : {"1", "0"}) {  // 0: there are some
        FractionPlayer game;
        game.say(std::string("set isRetryQuestionOn ") + retries);
        game.say("set Fraction/MissingNumbersMode/questionDigits 1");
        game.open("txt_FindMissingNumber", false);
        // The first answer is wrong and the later ones are right. How many are needed depends on
        // whether a slip may be tried again, so the loop watches the question's number instead of
        // counting.
        for (int answer = 0; game.game()->state().question == 0; ++answer) {
            game.answer(answer > 0);
            game.wait(0.1);
            game.waitForTurn();
        }
        const KeptAnswer answer = reported().back();
        EXPECT_EQ(answer.status, 0);
        auto given = split(answer.given, "_"), right = split(split(answer.equation, "#").at(1), "_");
        // Even where the first number could be put right afterwards, the report keeps the slip in
        // its place.
        EXPECT_NE(given.at(0), right.at(0));
        EXPECT_EQ(given.at(1), right.at(1));
    }
}

TEST(FractionGames, AMissingNumberThatIsPutRightCountsButTheReportTellsOfTheSlip) {
    FractionPlayer game;
    game.open("txt_FindMissingNumber", true);
    game.answer(false);
    game.wait(0.1);
    game.waitForTurn();
    game.answer(true);
    game.wait(0.1);
    EXPECT_EQ(game.game()->outcome().right, 1);
    EXPECT_EQ(reported().back().status, Answer::Wrong);
    // One mark for each try, in order: W for the slip, then C for the number that put it right.
    EXPECT_EQ(reported().back().marks, "W,C");
}

TEST(FractionGames, QuickTypistsLoseNoDigit) {
    FractionPlayer game;
    game.say("set Fraction/MissingNumbersMode/questionDigits 1");  // two are missing
    game.open("txt_FindMissingNumber", false);
    game.answer(false);
    game.wait(0.6);
    game.say("key Backspace");  // the slip has gone by then
    const std::string both = split(game.game()->pastAnswer(0).equation, "#").at(1);
    for (char digit : both) {
        // For 3_12 the keys are 3, 1 and 2, as the _ only parts the numbers.
        if (digit != '_') game.say(std::string("key ") + digit);
        game.wait(0.2);
    }
    // A lost digit would leave the question undone or turn the next digit into a second slip, and
    // Backspace must not take away anything that counts.
    EXPECT_EQ(game.game()->state().questions[0].slips, 1);
    EXPECT_TRUE(game.game()->state().questions[0].done);
}

TEST(FractionGames, TheLastSlipIsFollowedByTheRightNumber) {
    FractionPlayer game;
    game.say("set isRetryQuestionOn 1");  // none
    game.open("txt_FindMissingNumber", false);
    const std::string right = game.game()->work().now().text;
    game.answer(false);
    game.wait(1.5);
    // With no second try the game itself replaces the slip, so the box holds the expected number
    // although it was never typed.
    EXPECT_EQ(game.game()->work().textOf(0, 0), right);
    EXPECT_EQ(game.game()->outcome().wrong, 1);
}

TEST(FractionGames, WhoSkipsAQuestionSeesAllItsNumbers) {
    FractionPlayer game;
    game.say("set Fraction/MissingNumbersMode/questionDigits 1");  // two are missing
    game.open("txt_FindMissingNumber", false);
    game.answer(false);
    game.wait(2);
    game.say("tap Key_skip");
    game.wait(0.5);
    // Two numbers were missing and one answer was given, so at least one of these boxes can only
    // have been filled by the skip.
    for (const auto& box : game.find("Equation")->get<ExpressionRow>()->boxes())
        EXPECT_NE(box->find("Txt")->get<Text>()->text(), "");
}

TEST(FractionGames, SignsStandInTheirOrder) {
    FractionPlayer game("start language=AR");
    game.open("txt_Compare", true);
    game.wait(1.5);
    auto options = game.find("Options")->get<AnswerOptions>();
    std::string signs;
    // Joins the signs in the order of the options, which must stay the same in Arabic although it
    // is written from right to left.
    for (const auto& option : options->all()) signs += options->valueOf(option);
    EXPECT_EQ(signs, "<=>");
    const Fraction &left = game.find("LeftPie")->get<FractionPie>()->fraction(),
                   &right = game.find("RightPie")->get<FractionPie>()->fraction();
    auto order = left.comparedTo(right);
    // The pies decide which sign is right: with 1/4 on the left and 1/2 on the right, order is
    // below 0 and the sign is <.
    EXPECT_EQ(options->valueOf(options->rightOption()), order < 0 ? "<" : order > 0 ? ">" : "=");
}
