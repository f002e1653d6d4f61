// The multiplication chart, played to its result.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/chart/chart_game.h"
#include "platform/show/text.h"
#include "questions/forms/forms.h"
#include "store/child_documents.h"
#include "store/children.h"

namespace {
// The chart, given as "0", "1" or "2" for 5x5, 10x10 and 12x12, is set before the game is opened,
// so that the first round is already built for it. The constructor returns only when the first gap
// takes an answer.
struct ChartPlayer : GamePlayer {
    explicit ChartPlayer(const std::string& chart, const std::string& start = "start language=EN") : GamePlayer(start) {
        say("set Multiplication/ChartMode/modeType " + chart);
        EXPECT_TRUE(openByName("Multiplication/txt_Chart"));
        waitForTurn();
    }
    static std::string level(const std::string& size) {
        return Children::choice("Multiplication", "ChartMode", "LevelCount_" + size);
    }
    // Cells are named by their factors, so the gap of 3*4 is "Block_3_4" and can be tapped by that
    // name. The number counts within the round, not on the chart, and at() throws when it is
    // beyond the last question.
    static std::string gap(size_t number) {
        const Sum& gap = Games::screen()->get<ChartGame>()->questions().at(number);
        return "Block_" + gap.first.text() + "_" + gap.second.text();
    }
    int gaps() { return static_cast<int>(round()->state().questions.size()); }
    int now() { return round()->state().question; }
    // The short wait lets the answer take hold first, so that waitForTurn sees the turn after it
    // and not the one just answered.
    void answerAndWait(bool right) {
        answer(right);
        wait(0.1);
        waitForTurn();
    }
};

int mistakes() {
    auto file = ChildDocuments::read("Child 1_Difficulties.xml");
    auto entries = file->document_element().children("EquationEntry");
    return static_cast<int>(std::distance(entries.begin(), entries.end()));
}
}  // namespace

// The second chart is played in Arabic on a wide screen, so the same checks cover a language
// written from right to left.
TEST(ChartGame, EveryGapIsFilledOnEveryChart) {
    const char* sizes[] = {"5x5", "10x10", "12x12"};
    for (int chart = 0; chart < 3; ++chart) {
        SCOPED_TRACE(sizes[chart]);
        ChartPlayer game(std::to_string(chart), chart == 1 ? "start language=AR size=1136x640" : "start language=EN");
        game.playRound([](int) { return true; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.round()->outcome().right, game.gaps());
        EXPECT_EQ(answersInReport(), game.gaps());
        // The level has gone up by one step for the whole round, however many gaps were right.
        EXPECT_EQ(game.level(sizes[chart]), "1");
    }
}

TEST(ChartGame, ASlipIsRememberedAndAskedUntilItIsRight) {
    ChartPlayer game("1");
    game.answerAndWait(false);
    // A wrong answer does not move on: the first gap stays the one that is asked.
    EXPECT_EQ(game.now(), 0);
    game.answerAndWait(false);
    EXPECT_EQ(mistakes(), 1) << "the same slip counts once";
    // Neither slip is in the report while the gap is still open.
    EXPECT_EQ(answersInReport(), 0);
    EXPECT_EQ(game.level("10x10"), "1");
    game.playRound([](int) { return true; });
    ASSERT_TRUE(game.hasResult());
    EXPECT_EQ(game.round()->outcome().wrong, 1);
    const PastAnswer past = game.round()->outcome().answers.at(0);
    EXPECT_EQ(past.mark, Mark::Wrong);
    // Two slips and the right answer that ended them make three. The question still counts as one
    // wrong answer in the outcome.
    EXPECT_EQ(past.retries, 3);
    EXPECT_FALSE(shownAnswer(past.answer).right.empty()) << "the list shows the slip";
    const KeptAnswer& first = AnswerReport::report().at(0).answers.at(0);
    EXPECT_EQ(first.status, 1);
    EXPECT_EQ(first.answeredBy, 2);
    // What follows the '=' has to be the answer that was given. Without any '=' find returns npos,
    // npos + 1 wraps to 0, and the whole equation would be compared.
    EXPECT_EQ(first.equation.substr(first.equation.find('=') + 1), first.given);
    game.wait(1);
    game.say("tap PlayAgain");
    game.wait(1);
    game.waitForTurn();
    EXPECT_EQ(game.level("10x10"), "1") << "it rises with the first answer";
}

TEST(ChartGame, TheChildChoosesAnyGap) {
    ChartPlayer game("0");
    int last = game.gaps() - 1;
    // The slip leaves gap 0 open, which is what lets the game come back to it after the last gap.
    game.answerAndWait(false);
    game.say("tap " + game.gap(static_cast<size_t>(last)));
    game.wait(0.6);
    game.waitForTurn();
    EXPECT_EQ(game.now(), last);
    game.answerAndWait(true);
    EXPECT_EQ(game.now(), 0) << "from the end it begins anew";
    // Gap 2 is chosen and then left without an answer, so a choice may be changed before it is
    // used.
    game.say("tap " + game.gap(2));
    game.wait(0.6);
    game.waitForTurn();
    game.say("tap " + game.gap(1));
    game.wait(0.6);
    game.waitForTurn();
    EXPECT_EQ(game.now(), 1);
    game.answerAndWait(true);
    // After a right answer the next open gap in order follows, here 2 after 1.
    EXPECT_EQ(game.now(), 2);
    game.say("tap " + game.gap(1));  // it is found already
    game.wait(0.6);
    EXPECT_EQ(game.now(), 2);
}

TEST(ChartGame, ATapSoonAfterAnAnswerChoosesTheNextGap) {
    ChartPlayer game("0");
    for (bool right : {true, false}) {
        // The first pass ends on the last gap, so the second has to choose the one before it.
        // Otherwise it would tap the gap it stands on and prove nothing.
        const int last = game.gaps() - (right ? 1 : 2);
        game.answer(right);
        game.wait(0.6);
        game.say("tap " + game.gap(static_cast<size_t>(last)));
        game.wait(0.4);
        EXPECT_EQ(game.now(), last);
    }
}

TEST(ChartGame, OnlyTheGapThatIsAskedBreathes) {
    ChartPlayer game("0");
    for (size_t asked : {0, 1}) {
        const auto gap = game.find(game.gap(asked))->get<Image>();
        EXPECT_TRUE(isTweening(gap)) << asked;
        // Gap 0 is left by a tap on another and gap 1 by a right answer, so both ways of leaving
        // must stop the movement.
        asked == 0 ? game.say("tap " + game.gap(1)) : game.answer(true);
        game.wait(0.1);
        EXPECT_FALSE(isTweening(gap)) << asked;
    }
}

// The largest chart on a narrow screen has the least room for each number. A text may take less
// than nine tenths of its cell: in one 60 wide, less than 54.
TEST(ChartGame, LongNumbersStandApart) {
    ChartPlayer game("2", "start language=EN size=720x1600");
    for (const Text* text : game.find("Board")->allBelow<Text>())
        EXPECT_LT(text->layout()->bounds().width(), 0.9f * text->object->size().x) << text->text();
}
