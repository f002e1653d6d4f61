// Games with a play of their own: from a press in the hub to the result.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/balloons/balloon_game.h"
#include "games/memory/memory_game.h"
#include "platform/data/random.h"
#include "platform/world/world.h"
#include "play/chosen_signs.h"

namespace {
// Finds the cards by their names and their answers, so a test can solve a round without knowing
// which sums were dealt.
struct MemoryPlayer : GamePlayer {
    // Marks the help as seen. With 0 the hand for beginners would appear, which one test below
    // asks for.
    MemoryPlayer() { say("set IsShowMemoryMatchHelp 1"); }

    void begin(const std::string& button) {
        ASSERT_TRUE(openByName(button));
        wait(2);
    }
    Ref<Game> game() { return Game::live(); }
    Ref<MemoryCard> card(const std::string& name) { return find(name)->get<MemoryCard>(); }

    // The answer to this sum that still lies there, or any other one.
    std::string answerTo(const std::string& sum, bool right = true) {
        // Cards are matched by the value of their answer and not by the number in their name, so
        // with two equal answers either will do. Cards that are gone may still be among the
        // children and have to be passed over. If none fits, the name is empty.
        for (Object* each : find("Cards")->children()) {
            auto other = each->get<MemoryCard>();
            if (!other->isAnswer || other->isGone()) continue;
            if ((other->answer == card(sum)->answer) == right) return each->name;
        }
        return {};
    }
    // The first wait lets the first card turn before the second is tapped, and the longer one lets
    // the pair be judged.
    void turn(const std::string& first, const std::string& second) {
        say("tap " + first);
        wait(0.6);
        say("tap " + second);
        wait(1.2);
    }
    void solve(int sum) { turn("QueCard_" + std::to_string(sum), answerTo("QueCard_" + std::to_string(sum))); }
};

struct BalloonPlayer : GamePlayer {
    explicit BalloonPlayer(const std::string& hasSeenHelp = "1", const std::string& start = "start language=EN")
        : GamePlayer(start) {
        // Set before the game is opened, because the hand shows up at its beginning.
        say("set isShowBalloonPopHelp " + hasSeenHelp);
        // EXPECT and not ASSERT, which returns from the function and can't be used in a
        // constructor.
        EXPECT_TRUE(openByName("FunMath/txt_BalloonPop"));
    }
    Ref<Game> game() { return Game::live(); }

    // One that can be reached: the sum makes the number, or not.
    std::string balloon(bool right) {
        std::string number = textOf("CornerNumber/Txt");
        for (auto* each : find("Balloons")->allBelow<Balloon>()) {
            // Heights are taken from the middle of the field, with 40 units kept free at both
            // ends. In a field 1000 high, balloons between -460 and 460 can be reached.
            float height = each->object->anchoredPosition().y, most = each->object->parent()->size().y / 2 - 40;
            bool isRight = std::to_string(each->worth) == number;
            if (!each->isPopped && std::abs(height) < most && isRight == right) return each->object->name;
        }
        return {};
    }
    // Waits up to 100 times 0.2, or 20 seconds. The name is empty if no such balloon came, so a
    // caller that can run out of balloons has to check it.
    std::string waitForBalloon(bool right) {
        for (int i = 0; i < 100 && balloon(right).empty(); ++i) wait(0.2);
        return balloon(right);
    }
};

// Takes the first topic that holds exactly one answer, and gives an empty answer if there is none.
// It is meant for the moment after a single report.
KeptAnswer onlyAnswer() {
    for (const TopicAnswers& topic : AnswerReport::report())
        if (topic.answers.size() == 1) return topic.answers[0];
    return {};
}
}  // namespace

TEST(MemoryGame, EverySumFindsItsAnswerInAllTopicsAndSizes) {
    MemoryPlayer game;
    int played = 0;
    for (const char* topic : {"Addition", "Subtraction", "Multiplication", "Division"})
        for (const char* size : {"1", "2", "3"}) {
            SCOPED_TRACE(std::string(topic) + " " + size);
            game.say("set " + std::string(topic) + "/MemoryMatch/modeType " + size);
            game.begin(std::string(topic) + "/txt_MemoryMatch");
            EXPECT_FALSE(world().tweens.areMoving());  // while a child thinks
            for (int sum = 0; sum < 6; ++sum) game.solve(sum);
            ASSERT_TRUE(game.hasResult());
            EXPECT_EQ(game.game()->outcome().right, 6);
            // The report grows over all rounds of this player: 6 after the first, 12 after the
            // second, and 72 after the twelfth.
            EXPECT_EQ(answersInReport(), 6 * ++played);
            game.goHome();
            ASSERT_TRUE(game.find("MainScreen"));
        }
}

TEST(MemoryGame, DividesByOneOnlyForTheLastTwoAnswers) {
    MemoryPlayer game;
    game.say("set Division/MemoryMatch/modeType 1");
    for (int round = 0; round < 10; ++round) {
        game.begin("Division/txt_MemoryMatch");
        int byOne = 0;
        // The sums can be read before a card is turned. With its "=" the pattern fits a division
        // by 1 but not one by 10 or 11. Ten rounds are dealt, since the cards differ.
        for (const PastAnswer& each : game.game()->outcome().answers)
            byOne += each.answer.equation.find("/1=") != std::string::npos;
        EXPECT_EQ(byOne, 2);
    }
}

TEST(MemoryGame, AMistakeBelongsToTheCardThatWasChosenFirst) {
    MemoryPlayer game;
    game.say("set Addition/MemoryMatch/modeType 3");
    game.begin("Addition/txt_MemoryMatch");
    game.turn("QueCard_2", game.answerTo("QueCard_2", false));
    // A mismatch alone isn't reported yet, as the card can still be solved.
    EXPECT_EQ(answersInReport(), 0);
    EXPECT_TRUE(game.find("QueCard_2"));
    game.say("tap QueCard_0");  // another of the same kind: the choice moves
    game.wait(0.6);
    game.solve(2);
    // Just one sum has been solved by now, which onlyAnswer() relies on.
    KeptAnswer answer = onlyAnswer();
    EXPECT_EQ(answer.button, "txt_MemoryMatch");
    // The tries include the match itself, one slip and one hit, whereas the retries in the outcome
    // below come to 1.
    EXPECT_EQ(answer.tries, 2);
    EXPECT_EQ(answer.status, 1);
    EXPECT_EQ(answer.answeredBy, -1);
    // Sum 2 has already gone, so it is left out here.
    for (int sum : {0, 1, 3, 4, 5}) game.solve(sum);
    ASSERT_TRUE(game.hasResult());
    Outcome outcome = game.game()->outcome();
    // The sum with the slip stays wrong although its pair was found later, so six pairs give five
    // right and one wrong.
    EXPECT_EQ(outcome.right, 5);
    EXPECT_EQ(outcome.wrong, 1);
    EXPECT_EQ(outcome.guesses, 0) << "one slip takes one answer, not more";
    EXPECT_EQ(outcome.answers.at(2).mark, Mark::Wrong);
    EXPECT_EQ(outcome.answers.at(2).retries, 1);
    game.wait(1);
    game.say("tap PlayAgain");
    game.wait(3);
    EXPECT_FALSE(game.hasResult());
    // Six sums and six answers lie there again.
    EXPECT_EQ(game.find("Cards")->children().size(), 12u);
}

TEST(MemoryGame, BothCardsOfAQuickChoiceShowWhetherTheyMatch) {
    MemoryPlayer game;
    game.begin("Addition/txt_MemoryMatch");
    std::string other = game.answerTo("QueCard_0", false);
    game.say("tap QueCard_0");
    // Much shorter than the 0.6 that turn() waits, so the second card is chosen right on the heels
    // of the first.
    game.wait(0.1);
    game.say("tap " + other);
    game.wait(0.5);
    auto colourOf = [&](const std::string& card) { return game.find(card + "/Mark")->get<Image>()->colour(); };
    EXPECT_EQ(colourOf("QueCard_0"), colourOf(other));
}

TEST(MemoryGame, CanBePlayedByKeys) {
    MemoryPlayer game;
    game.say("set Addition/MemoryMatch/modeType 3");
    game.begin("Addition/txt_MemoryMatch");
    Random dice(3);
    // Wanders about by chance until the wanted card is chosen, then presses Enter. The fixed seed
    // makes the way the same in each run, and 500 keys are the limit. Nothing may be chosen at
    // first, so that is checked before the name is read.
    auto press = [&](const std::string& name) {
        auto isThere = [&] { return world().focus.chosen() && world().focus.chosen()->object->name == name; };
        for (int keys = 0; keys < 500 && !isThere(); ++keys) {
            game.say("key " + dice.pick(std::vector<std::string>{"Left", "Right", "Up", "Down"}));
            game.wait(0.05);
        }
        ASSERT_TRUE(isThere()) << name;
        game.say("key Enter");
        game.wait(0.6);
    };
    for (int sum = 0; sum < 6; ++sum) {
        // The answer is looked up before either card is pressed, while both still lie there.
        std::string question = "QueCard_" + std::to_string(sum), answer = game.answerTo(question);
        press(question);
        press(answer);
        game.wait(0.6);
    }
    ASSERT_TRUE(game.hasResult());
    EXPECT_EQ(game.game()->outcome().right, 6);
}

// The frame of the keys stood on a place that was empty a moment later.
TEST(MemoryGame, NoKeyLeadsToACardThatLeaves) {
    MemoryPlayer game;
    game.begin("Addition/txt_MemoryMatch");
    game.say("tap QueCard_0");
    game.wait(0.6);
    game.say("tap " + game.answerTo("QueCard_0"));
    game.wait(0.6);
    // Starts from every control among the cards, including the pair just matched, and looks in all
    // four directions. No neighbour, or one that isn't a card, is fine.
    for (Control* from : game.find("Cards")->allBelow<Control>())
        for (Direction way : {Direction::Left, Direction::Right, Direction::Up, Direction::Down})
            if (auto next = from->neighbour(way); next && next->object->get<MemoryCard>())
                EXPECT_FALSE(next->object->get<MemoryCard>()->isGone()) << next->object->name;
}

TEST(MemoryGame, TheResultWaitsWhileTheGamePauses) {
    MemoryPlayer game;
    game.begin("Subtraction/txt_MemoryMatch");
    for (int sum = 0; sum < 5; ++sum) game.solve(sum);
    game.say("tap QueCard_5");
    game.wait(0.3);
    game.say("tap " + game.answerTo("QueCard_5"));
    game.wait(0.1);
    // The pause opens just after the last pair was tapped, before the result is due. Three seconds
    // of pause must not bring it, but the time after going back must.
    Screens::open("PausePopup");
    game.wait(3);
    EXPECT_FALSE(game.hasResult());
    game.say("back");
    game.wait(1.5);
    EXPECT_TRUE(game.hasResult());
}

TEST(MemoryGame, TheFirstTimeAHandLeadsToASumAndItsAnswer) {
    MemoryPlayer game;
    // Undoes what the constructor has set, so that the help is shown.
    game.say("set IsShowMemoryMatchHelp 0");
    game.begin("Addition/txt_MemoryMatch");
    ASSERT_TRUE(game.find("MemoryHelp"));
    game.wait(0.5);  // first it is read
    game.say("tap QueCard_1");
    game.wait(1);
    ASSERT_TRUE(game.find("MemoryAnswerHelp"));
    // The sum and the answer with the same number belong together, which the one reported answer
    // confirms.
    game.say("tap AnsCard_1");
    game.wait(1.5);
    EXPECT_EQ(answersInReport(), 1);
    EXPECT_FALSE(game.find("MemoryAnswerHelp"));
    game.say("back");
    game.wait(1);
    game.say("tap Yes");
    game.wait(1);
    // The second round shows that the help, once followed, doesn't come back.
    game.begin("Addition/txt_MemoryMatch");
    EXPECT_FALSE(game.find("MemoryHelp"));
}

TEST(BalloonGame, RightSumsComeAfterTwoAndThreeBalloonsInTurn) {
    BalloonFeed feed;
    feed.begin({7, {"1+6", "2+5"}, {"1+7", "2+7", "3+7"}});
    std::vector<int> right;
    for (int i = 1; i <= 15; ++i)
        if (std::string sum = feed.next(); sum == "1+6" || sum == "2+5") right.push_back(i);
    // The first right sum comes at once. The gaps after it are 2, 2, 3, 2, 3 and 2, so wrong sums
    // fill one or two places between.
    EXPECT_EQ(right, (std::vector{1, 3, 5, 8, 10, 13, 15}));
}

// There are no wrong sums here, so all 100 are drawn from the right ones. An even draw from six
// would bring the single product about 17 times. More than 25 means that a sign gets a share of
// its own, however few sums it has.
TEST(BalloonGame, NoSignIsCrowdedOutAndNoSumComesTwiceRunning) {
    BalloonFeed feed;
    feed.begin({12, {"1+11", "2+10", "3+9", "4+8", "5+7", "2*6"}, {}});
    int products = 0;
    std::string last;
    for (int i = 0; i < 100; ++i) {
        const std::string sum = feed.next();
        EXPECT_NE(sum, last);
        last = sum;
        products += sum == "2*6";
    }
    EXPECT_GT(products, 25);
}

TEST(BalloonGame, AsksForWhatTheChildHasChosen) {
    EXPECT_EQ(signsOfOperators("Addition", false), "+");
    // The signs come in an order of their own, not in that of the names.
    EXPECT_EQ(signsOfOperators("Division,Subtraction", false), "-÷");
    // With true, multiplication and division are dropped, and "+" steps in when that leaves no
    // sign.
    EXPECT_EQ(signsOfOperators("Addition,Multiplication,Division", true), "+");
    EXPECT_EQ(signsOfOperators("Multiplication", true), "+");  // nothing would be left
}

TEST(BalloonGame, NoBalloonCoversTheSumOfAnother) {
    for (const char* size : {"640x1136", "720x1600", "540x1200", "1136x640"}) {
        SCOPED_TRACE(size);
        BalloonPlayer game("1", std::string("start language=EN size=") + size);
        for (int i = 0; i < 200; ++i) {
            game.wait(0.3);
            auto all = game.find("Balloons")->allBelow<Balloon>();
            // Each pair is compared once, as b stays below a.
            for (size_t a = 1; a < all.size(); ++a)
                for (size_t b = 0; b < a; ++b) {
                    Vec apart = all[a]->object->anchoredPosition() - all[b]->object->anchoredPosition();
                    // The width as drawn, with the scale included. A balloon 100 wide has to be
                    // more than 80 away from another, sideways or in height. One of the two is
                    // enough, hence the larger distance.
                    float wide = all[a]->object->size().x * all[a]->object->scale().x;
                    ASSERT_GT(std::max(std::abs(apart.x), std::abs(apart.y)), 0.8f * wide);
                }
        }
    }
}

TEST(BalloonGame, EndsWhenAllRightBalloonsArePopped) {
    BalloonPlayer game;
    for (const char* operators : {"Addition,Subtraction", "Multiplication,Division"}) {
        game.say("set FunMath/BalloonPopMode/Operators " + std::string(operators));
        // Opened again, because the constructor opened the game before these operators were set.
        ASSERT_TRUE(openByName("FunMath/txt_BalloonPop"));
        // One wrong balloon is popped first, which accounts for the single mistake in the outcome.
        game.say("tap " + game.waitForBalloon(false));
        for (int i = 0; i < 12 && !game.hasResult(); ++i) {
            std::string next = game.waitForBalloon(true);
            // No right balloon within the 20 seconds means that the game has run out of them, and
            // the checks below decide whether it ended properly.
            if (next.empty()) break;
            game.say("tap " + next);
            game.wait(0.9);
        }
        game.wait(4);
        ASSERT_TRUE(game.hasResult());
        Outcome outcome = game.game()->outcome();
        EXPECT_GE(outcome.right, 8);
        EXPECT_EQ(outcome.wrong, 1);
        EXPECT_EQ(outcome.total, outcome.right + outcome.wrong);
        game.say("tap PlayAgain");
        game.wait(3);
        EXPECT_EQ(game.game()->outcome().right, 0);
        EXPECT_FALSE(game.find("Balloons")->children().empty());
        game.say("back");
        game.wait(1);
        game.say("tap Yes");
        game.wait(1);
    }
    // Two rounds were played to the end, and still the report of answers stays empty.
    EXPECT_EQ(answersInReport(), 0);
}

TEST(BalloonGame, StandsStillWhileItPausesAndWhileTheHandWaits) {
    BalloonPlayer game("0");
    game.wait(20);  // the first balloon would be gone
    std::string first = game.balloon(true);
    ASSERT_TRUE(first.ends_with("_1"));
    EXPECT_TRUE(game.find("HandContent"));
    size_t count = game.find("Balloons")->children().size();
    // There may be no wrong balloon within reach. If there is one, tapping it while the hand waits
    // must not count as a mistake.
    if (std::string wrong = game.balloon(false); !wrong.empty()) game.say("tap " + wrong);
    EXPECT_EQ(game.game()->outcome().wrong, 0);
    game.say("tap " + first);
    game.wait(2);
    EXPECT_FALSE(game.find("HandContent"));
    EXPECT_EQ(game.game()->outcome().right, 1);
    // One balloon has been popped, so at least as many as before means that new ones are rising
    // again.
    EXPECT_GE(game.find("Balloons")->children().size(), count);

    std::string next = game.waitForBalloon(true);
    Screens::open("PausePopup");
    // Thirty seconds would carry a moving balloon out of the field, so finding it by name
    // afterwards shows that it stood still.
    game.wait(30);
    game.say("back");
    game.wait(0.5);
    EXPECT_TRUE(game.find(next));
}

TEST(BalloonGame, CanBePlayedByKeys) {
    BalloonPlayer game;
    Random dice(5);
    auto isRight = [&] {
        auto chosen = world().focus.chosen();
        // The empty Ref covers the time when nothing is chosen, and a chosen control that isn't a
        // balloon gives an empty one as well.
        auto balloon = chosen ? chosen->object->get<Balloon>() : Ref<Balloon>();
        return balloon && std::to_string(balloon->worth) == game.textOf("CornerNumber/Txt");
    };
    game.wait(4);
    for (int keys = 0; keys < 3000 && !game.hasResult(); ++keys) {
        // Enter is pressed just when the chosen balloon makes the number, otherwise a random arrow
        // moves on. So no mistake may be counted at the end. The 3000 steps of 0.1 allow 300
        // seconds.
        game.say(isRight() ? "key Enter" : "key " + dice.pick(std::vector<std::string>{"Left", "Right", "Up", "Down"}));
        game.wait(0.1);
    }
    ASSERT_TRUE(game.hasResult());
    EXPECT_EQ(game.game()->outcome().wrong, 0);
}
