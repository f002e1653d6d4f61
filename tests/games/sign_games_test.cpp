// Numbers below zero and missing signs, played to their results.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "boards/expression_row.h"
#include "engines/expressions/evaluator.h"
#include "game_player.h"
#include "games/signs/find_sign_game.h"
#include "games/signs/negative_game.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/exam_run.h"
#include "questions/forms/forms.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
// A topic without answers gives an empty list, so a test that checks the size fails there.
std::vector<KeptAnswer> answersOf(const std::string& topic) {
    for (const TopicAnswers& each : AnswerReport::report())
        if (each.topic == topic) return each.answers;
    return {};
}

// Just one of the two numbers is below zero, and the second lies from -5 to 5: 7 and -4 are easy,
// -7 and -4 are not, nor are -3 and 6. Zero counts as not below zero.
bool isEasy(const Sum& q) { return (q.first < 0) != (q.second < 0) && q.second >= -5 && q.second <= 5; }
}  // namespace

TEST(BelowZero, SumsDifferencesAndProductsEndWithAllRight) {
    GamePlayer game("start language=AR size=1136x640");
    for (const char* topic : {"Addition", "Subtraction", "Multiplication"}) {
        SCOPED_TRACE(topic);
        ASSERT_TRUE(openByName(std::string(topic) + "/txt_negative"));
        game.playRound([](int) { return true; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.round()->outcome().right, 10);
        game.goHome();
        auto answers = answersOf(topic);
        ASSERT_EQ(answers.size(), 10u);
        for (const KeptAnswer& answer : answers) {
            // An equation such as 4 + (-7)=-3 is cut at its sign of equality. The left side is
            // worked out anew and must give the right side, which is also the answer given.
            auto sides = split(answer.equation, "=");
            ASSERT_EQ(sides.size(), 2u);
            EXPECT_EQ(wholeValue(replaced(sides[0], " ", "")), wholeNumber(sides[1])) << answer.equation;
            EXPECT_NE(sides[0].find("(-"), std::string::npos) << answer.equation;
            EXPECT_EQ(answer.given, sides[1]);
            EXPECT_EQ(answer.answeredBy, -1);
        }
    }
}

TEST(BelowZero, WhatWasWrongOnceStaysWrong) {
    GamePlayer game;
    ASSERT_TRUE(openByName("Addition/txt_negative"));
    // Answer 0 is the one slip and answer 1 its second try, so the round takes eleven answers. The
    // question still counts as wrong.
    game.playRound([](int answer) { return answer != 0; });  // the second try is right
    ASSERT_TRUE(game.hasResult());
    EXPECT_EQ(game.round()->outcome().right, 9);
    EXPECT_EQ(game.round()->outcome().wrong, 1);
    EXPECT_FALSE(shownAnswer(game.round()->pastAnswer(0)).right.empty());
    EXPECT_EQ(answersOf("Addition").size(), 10u) << "both tries are one answer";
}

TEST(BelowZero, WithoutRetriesTheRightAnswerIsShown) {
    GamePlayer game;
    // With this setting at 1 there is no second try: one wrong answer ends the question.
    game.say("set isRetryQuestionOn 1");
    ASSERT_TRUE(openByName("Subtraction/txt_negative"));
    game.waitForTurn();
    game.answer(false);
    game.wait(1.5);
    auto box = game.find("Equation")->get<ExpressionRow>()->boxes()[0];
    // The box shows the long minus sign, while the text of a number has the short one.
    EXPECT_EQ(replaced(box->find("Txt")->get<Text>()->text(), "−", "-"),
              Games::screen()->get<NegativeGame>()->sums[0].answer().text());
    game.waitForTurn();
    EXPECT_EQ(game.round()->state().question, 1);
}

TEST(BelowZero, TheFirstProductsOfAChildAreEasy) {
    GamePlayer game;
    auto easyOnes = [&](const std::string& topic) {
        EXPECT_TRUE(openByName(topic + "/txt_negative"));
        game.waitForTurn();
        const auto& questions = Games::screen()->get<NegativeGame>()->sums;
        EXPECT_EQ(questions.size(), 10u);
        // Just the first five of the ten sums are counted. The round is left without an answer, so
        // having opened it is enough for the next one not to be the first.
        auto easy = std::count_if(questions.begin(), questions.begin() + 5, isEasy);
        game.leave();
        return easy;
    };
    EXPECT_LT(easyOnes("Addition"), 5);
    // This exam in Multiplication comes before the first round, which must still be easy after it.
    // The order of the two calls below matters, as the first uses up the easy start.
    ASSERT_TRUE(Exam::start({.topic = "Multiplication", .ways = {"txt_negative"}}));
    askNextExamQuestion();
    game.wait(1);
    game.leave();
    EXPECT_EQ(easyOnes("Multiplication"), 5) << "a test is no first round";
    EXPECT_LT(easyOnes("Multiplication"), 5);
}

TEST(BelowZero, AProductIsOfferedWithBothSigns) {
    GamePlayer game;
    int offered = 0;
    for (int i = 0; i < 20; ++i) {
        ASSERT_TRUE(openByName("Multiplication/txt_negative"));
        game.waitForTurn();
        auto options = game.find("Options")->get<AnswerOptions>();
        // A multiset keeps equal options apart, which a set would hide. With each value there
        // once, a round adds at most 1, so 20 rounds must give 20.
        std::multiset<std::string> values;
        for (const auto& option : options->all()) values.insert(options->valueOf(option));
        for (const std::string& value : values) EXPECT_EQ(values.count(value), 1u) << value;
        std::string other = (-Games::screen()->get<NegativeGame>()->sums[0].answer()).text();
        offered += static_cast<int>(values.count(other));
        game.leave();
    }
    EXPECT_EQ(offered, 20);
}

namespace {
struct FindSignPlayer : GamePlayer {
    explicit FindSignPlayer(const std::string& start = "start language=EN") : GamePlayer(start) {}
    void begin() {
        ASSERT_TRUE(openByName("FunMath/txt_FindSign"));
        waitForTurn();
    }
    std::string sign(size_t place) {
        return replaced(find("Equation")->get<ExpressionRow>()->boxes()[place]->find("Txt")->get<Text>()->text(), "−",
                        "-");
    }
    static std::string level() { return Children::choice("FunMath", "FindSignMode", "LevelCount"); }
    // The equations belong to the game on the screen, so the reference must not be kept once that
    // is left.
    static const MissingSigns& question(int number) {
        return Games::screen()->get<FindSignGame>()->equations.at(static_cast<size_t>(number));
    }
};
}  // namespace

TEST(FindSign, EachRoundIsOneLevelHigherAndOnlyFirstTriesCount) {
    FindSignPlayer game("start language=AR size=1136x640");
    game.begin();
    for (const char* level : {"1", "2"}) {
        EXPECT_EQ(game.level(), level);
        // A question has two signs, so with one slip it takes three answers: 0 to 2 are the first
        // question, 3 to 5 the second. Answers 0 and 3 are wrong and from 6 on all are right,
        // which leaves 8 right and 2 wrong.
        game.playRound([](int answer) { return answer > 5 || answer % 3 != 0; });  // the first two with a slip in each
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.round()->outcome().right, 8);
        EXPECT_EQ(game.round()->outcome().wrong, 2);
        game.wait(1);
        if (*level == '1') game.say("tap PlayAgain");
        game.wait(1);
    }
    EXPECT_EQ(answersInReport(), 0);
}

TEST(FindSign, TheSecondSignCanBeFoundFirst) {
    FindSignPlayer game;
    game.begin();
    game.wait(1);
    game.say("tap ans_4");
    game.wait(0.6);
    game.say("tap ans_4");  // it is the one already
    game.wait(0.6);
    auto sign = [&](size_t place) { return std::string(1, game.question(0).signs[place]); };
    game.answer(true);
    game.wait(0.1);
    EXPECT_EQ(game.sign(1), sign(1));
    EXPECT_EQ(game.sign(0), "");
    game.waitForTurn();
    game.say("tap ans_4");  // found: it stays
    game.wait(0.6);
    EXPECT_EQ(game.sign(1), sign(1));
    // The tap did not move the turn back, so this answer goes to the first box.
    game.answer(true);
    game.wait(0.1);
    EXPECT_EQ(game.sign(0), sign(0));
    game.waitForTurn();
    EXPECT_EQ(game.round()->state().question, 1);
}

TEST(FindSign, TheOtherBoxHasTriesOfItsOwn) {
    FindSignPlayer game;
    game.begin();
    // One slip in each box comes first. Were the tries counted together, the second slip would be
    // the last and the sign would be shown at once.
    game.answer(false);
    game.wait(0.6);
    game.say("tap ans_4");  // at once, while the slip is still red
    game.wait(0.6);
    game.answer(false);
    game.wait(0.1);
    game.waitForTurn();
    EXPECT_EQ(game.sign(1), "") << "it is asked again";
    game.answer(false);
    game.wait(1.5);
    EXPECT_EQ(game.sign(1), std::string(1, game.question(0).signs[1])) << "now it is shown";
    game.waitForTurn();
    // The second box is done, but the first is still open, so the question stays.
    EXPECT_EQ(game.round()->state().question, 0);
    EXPECT_EQ(game.sign(0), "");
}

TEST(FindSign, NoSignIsLeftOutWhereTheOtherBoxIsTappedAfterTheLastTry) {
    FindSignPlayer game;
    game.say("set isRetryQuestionOn 1");
    game.begin();
    game.answer(false);
    game.wait(2.6);  // the right sign has been shown
    // The tap goes to the second box after the last try at the first, whose shown sign must
    // outlast the change.
    game.say("tap ans_4");
    game.wait(0.1);
    game.waitForTurn();
    game.answer(true);
    game.wait(0.1);
    for (size_t place : {0, 1}) EXPECT_EQ(game.sign(place), std::string(1, game.question(0).signs[place]));
}

TEST(FindSign, ASignThatIsFoundStaysAtEveryMoment) {
    FindSignPlayer game;
    game.begin();
    for (int question = 0; question < 10; ++question) {
        game.answer(true);
        // The wait grows by 0.01 with each question, from 1.34 to 1.43, so the ten taps sweep over
        // the change of box.
        game.wait(1.34 + 0.01 * question);  // around the moment in which the other box is asked
        game.say("tap ans_2");
        game.wait(0.1);
        EXPECT_EQ(game.sign(0), std::string(1, game.question(question).signs[0])) << question;
        game.waitForTurn();
        // The second sign ends the question, so the loop's number and that of the game go up
        // together.
        game.answer(true);
        game.wait(0.1);
        game.waitForTurn();
    }
}
