// Roots, powers and factor trees, played to their result in every way that they can be asked and answered.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/powers/factor_tree_game.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "play/box_game.h"
#include "play/exam_run.h"
#include "store/children.h"
#include "store/exam.h"
#include "store/settings.h"

namespace {
// Answers by keypad one digit at a time, taking the next one from the game's own steps, and leaves
// rounds with choices to GamePlayer.
struct PowerPlayer : GamePlayer {
    explicit PowerPlayer(const std::string& start = "start language=EN") : GamePlayer(start) {
        say("set isShowAutoSignHelp 1");
    }
    Ref<BoxGame> game() { return Games::screen()->get<BoxGame>(); }
    void open(const std::string& name) {
        ASSERT_TRUE(openByName(name));
        // Callers may answer right after this, so it returns only when the round is ready for
        // them.
        waitForTurn();
    }
    void answer(bool right) override {
        if (game()->usesChoices()) return GamePlayer::answer(right);
        // Ends as soon as the round is no longer open, be it by the last digit or by a slip; forty
        // keys are the limit if neither happens.
        for (int keys = 0; keys < 40 && game()->state().state == Round::Open; ++keys) {
            const StepBox& box = game()->work().now();
            // The length of what is typed is the index of the next digit: with "1" in a box for
            // "16", it is '6'.
            char digit = box.text[game()->work().textOf(0, game()->work().box()).size()];
            // A wrong digit is the next higher one, 7 for 6, and 1 for 9, so it is still a single
            // digit and never the right one.
            say("key " + std::string(1, right ? digit : digit == '9' ? '1' : static_cast<char>(digit + 1)));
        }
    }
    std::string shown() { return find("Equation")->get<ExpressionRow>()->expression(); }
};
}  // namespace

TEST(PowerGames, EveryKindIsPlayedToItsResult) {
    // The button opens the way; element and choice are the setting made for its topic beforehand.
    // The first row sets Squareroot/RangeFrom/txt_Learnign to 2.
    const struct {
        const char *button, *element, *choice;
    } ways[] = {{"Squareroot/txt_Learnign", "RangeFrom/txt_Learnign", "2"},
                {"Squareroot/txt_CubeRoot", "RangeFrom/txt_CubeRoot", "1"},
                {"Exponentiation/txt_Learnign", "RangeFrom/modeType", "2345"},
                {"Exponentiation/txt_Multiplication", "Multiplication/modeType", "12"},
                {"Exponentiation/txt_Division", "Division/modeType", "1"},
                {"Exponentiation/txt_Division", "Division/modeType", "2"},
                {"Exponentiation/txt_Decimal", "RangeFrom/modeType", "3"},
                {"Exponentiation/txt_negative", "RangeFrom/modeType", "23"}};
    for (const char* screen : {"start language=EN", "start language=AR size=1136x640"}) {
        PowerPlayer game(screen);
        for (const auto& way : ways)
            for (bool byChoices : {true, false}) {
                SCOPED_TRACE(std::string(screen) + " " + way.button + " " + way.choice);
                game.say("set " + split(way.button, "/")[0] + "/" + way.element + " " + way.choice);
                game.say(std::string("set ") + way.button + "/isAnsType4Option " + (byChoices ? "1" : "0"));
                game.open(way.button);
                // A way that offers no other type of answer keeps its choices, even when the
                // setting asks for the keypad.
                EXPECT_EQ(game.game()->usesChoices(), byChoices || !game.game()->offersAnswerTypes());
                // Rounds set to choices are played all wrong and the others all right, so both
                // ends of the score are seen: 0 and 10 of 10.
                game.playRound(byChoices ? [](int) { return false; } : [](int) { return true; });
                ASSERT_TRUE(game.hasResult());
                EXPECT_EQ(game.game()->outcome().right, byChoices ? 0 : 10);
                EXPECT_EQ(game.game()->outcome().total, 10);
                game.wait(1);
                // Taps the score that isn't zero in this round.
                game.say(byChoices ? "tap WrongScore" : "tap RightScore");
                game.wait(1);
                game.say("back");
                game.goHome();
            }
    }
}

TEST(PowerGames, TheReportTellsQuestionAndAnswer) {
    PowerPlayer game("start language=EN seed=4");
    auto firstOf = [&](const std::string& button) {
        game.open(button);
        game.answer(true);
        game.wait(0.1);
        // Copied before the game is left. With no report an empty answer is returned, as back()
        // must not be called on an empty list.
        KeptAnswer answer = reported().empty() ? KeptAnswer() : reported().back();
        game.leave();
        return answer;
    };
    KeptAnswer root = firstOf("Squareroot/txt_CubeRoot");
    EXPECT_EQ(root.equation, "∛8=2") << "a child's first cube";
    EXPECT_EQ(root.given, "2");
    EXPECT_EQ(root.answeredBy, -1);
    EXPECT_EQ(firstOf("Exponentiation/txt_Multiplication").equation, "2^3 × 2^1 = 16");
    EXPECT_EQ(firstOf("Exponentiation/txt_Division").equation, "5^6÷5^3 = 125");
    EXPECT_TRUE(firstOf("Exponentiation/txt_negative").equation.starts_with("-"));
    size_t before = reported().size();
    firstOf("Exponentiation/txt_Decimal");
    // Decimal powers are played like the others but add nothing to the report.
    EXPECT_EQ(reported().size(), before);
}

TEST(PowerGames, ATestIsNoFirstRound) {
    PowerPlayer game;
    for (auto [topic, way, easiest] : {std::tuple{"Squareroot", "txt_CubeRoot", "∛8"},
                                       {"Exponentiation", "txt_Multiplication", "2^3×2^1"},
                                       {"Exponentiation", "txt_Division", "5^6÷5^3"}}) {
        // A test asks one question of the way before the child has ever played it. Opening the way
        // afterwards must still begin with the easiest question, so the test may not use up the
        // first round.
        ASSERT_TRUE(Exam::start({.topic = topic, .ways = {way}}));
        askNextExamQuestion();
        game.wait(1);
        game.leave();
        game.open(std::string(topic) + "/" + way);
        EXPECT_TRUE(game.shown().starts_with(easiest)) << "a child's first one is still to come: " << game.shown();
        game.leave();
    }
}

TEST(PowerGames, PowersAreWrittenOut) {
    PowerPlayer game;
    for (const char* button : {"txt_Learnign", "txt_Multiplication", "txt_Division"})
        game.say("set Exponentiation/" + std::string(button) + "/isAnsType4Option 0");
    game.say("set Exponentiation/Division/modeType 2");
    game.open("Exponentiation/txt_Multiplication");
    // Each line is a step and each □ a box: the base with both exponents, then the base with their
    // sum, then the two digits of 16. The _ stands where the sign goes.
    EXPECT_EQ(game.shown(), "2^3×2^1\n=□^(□_□)\n=□^□\n=□□");
    // The base and the first exponent are typed, and the plus follows without a key.
    game.say("key 2");
    game.say("key 3");
    EXPECT_EQ(game.game()->work().written(0), "23+") << "signs fill themselves";
    // 1 ends the first step and 2 is the base of the next. 5 is the slip, as 3+1 is 4, and the 1
    // and 6 typed after it must not get into any box.
    for (const char* key : {"1", "2", "5", "1", "6"}) game.say("key " + std::string(key));
    game.wait(0.1);
    game.waitForTurn();
    // What was right before the slip stays, so the child doesn't type 23+12 again.
    EXPECT_EQ(game.game()->work().written(0), "23+12") << "a second try begins at the slip";
    game.leave();
    game.open("Exponentiation/txt_Division");
    // With equal exponents the bases are divided: (8÷2)^3 is 4^3, which is 64 and needs two boxes.
    EXPECT_EQ(game.shown(), "8^3÷2^3\n=(□_□)^□\n=□^□\n=□□");
    game.leave();
    game.open("Exponentiation/txt_Learnign");
    // Two parts mean that the pair of boxes with a sign between them occurs just once.
    EXPECT_EQ(split(game.shown(), "□_□").size(), 2u) << "a square has two factors: " << game.shown();
}

TEST(PowerGames, TheSolutionHasTheOrderOfTheChild) {
    PowerPlayer game;
    game.say("set Exponentiation/txt_Multiplication/isAnsType4Option 0");
    game.open("Exponentiation/txt_Multiplication");
    // The base, then the exponents the other way round, 1 before 3, which is as right as 3 before
    // 1.
    for (const char* key : {"2", "1", "3"}) game.say("key " + std::string(key));
    game.wait(0.6);
    game.say("tap Tutorial");
    game.wait(1);
    // The rule follows what was typed, 1+3, though the question has 3 first. The lines after it
    // don't depend on the order.
    EXPECT_EQ(game.find("Page")->get<ExpressionRow>()->expression(),
              "2^3×2^1\n=<rule>2^(1+3)</rule>\n=2^4\n=<right>16</right>");
}

TEST(PowerGames, TheSolutionOfATypedPowerHasOnlyItsFactors) {
    PowerPlayer game;
    game.say("set Exponentiation/txt_Learnign/isAnsType4Option 0");
    game.openExplanation("Exponentiation/txt_Learnign");
    game.say("tap SolutionTab");
    game.wait(0.5);
    const auto lines = split(game.find("Solved")->getBelow<ExpressionRow>()->expression(), "\n");
    // The base is read from the question itself, so the check holds for any square: 7^2 must be
    // followed by 7×7 and no further factor.
    const std::string base = split(lines[0], "^")[0];
    EXPECT_EQ(lines[1], "=" + base + "×" + base);
}

TEST(PowerGames, AKeyboardHasSignsToo) {
    PowerPlayer game;
    // With signs filled by themselves, the key for × would have nothing to do.
    Preferences::set(signsFilled, false);
    game.say("set Exponentiation/txt_Learnign/isAnsType4Option 0");
    for (const char* times : {"PadTimes", "*", "x"}) {
        game.open("Exponentiation/txt_Learnign");
        // Taken before typing, since the next box is another one once the base is complete.
        const std::string base = game.game()->work().now().text;
        for (char digit : base) game.say(std::string("key ") + digit);
        game.say(std::string("key ") + times);
        EXPECT_EQ(game.game()->work().written(0), base + "×") << times;
        game.leave();
    }
}

TEST(PowerGames, AgainstTheClockOnlyTheAnswerCounts) {
    PowerPlayer game;
    game.say("set Squareroot/ChallengeMode/difficultyLevel 1");
    game.say("set Squareroot/ChallengeMode/timer 10");
    game.open("Squareroot/txt_ChallengeMode");
    EXPECT_TRUE(game.shown().starts_with("∛"));
    game.answer(false);
    game.wait(0.1);
    game.waitForTurn();
    // The slip closes the first question at once, and the second one, with index 1, is asked.
    EXPECT_EQ(game.game()->state().question, 1) << "no second try";
    // Just longer than the 10 seconds set above, so the second question runs out of time
    // unanswered.
    game.wait(10.5);
    game.waitForTurn();
    EXPECT_EQ(game.game()->state().questions[1].mark, Mark::Skipped);
    // Neither the slip nor the skipped question may reach the report.
    EXPECT_TRUE(reported().empty());
    game.leave();
    game.say("set Exponentiation/txt_ChallengeMode/isAnsType4Option 0");
    game.open("Exponentiation/txt_ChallengeMode");
    // A single line means that there are no boxes for the steps between, only for the answer.
    EXPECT_EQ(game.shown().find('\n'), std::string::npos);
    game.playRound([](int) { return true; });
    EXPECT_EQ(game.game()->outcome().right, 10);
}

TEST(PowerGames, TheFirstRootsShowTheirAnswers) {
    PowerPlayer game;
    // Read anew at each call, because the value changes during the test.
    auto hint = [] { return Children::get(squareRootHintSeen); };
    game.open("Squareroot/txt_Learnign");
    // The hint stays for three questions and is marked as seen only when the third is answered, so
    // both are checked before every answer and once more after the last.
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(game.find("HintObject"));
        EXPECT_FALSE(hint());
        game.answer(true);
        game.wait(0.1);
        game.waitForTurn();
    }
    EXPECT_FALSE(game.find("HintObject"));
    EXPECT_TRUE(hint());
}

TEST(PowerGames, TutorialsExplainTheQuestion) {
    // Exact texts are possible because a child's first questions are fixed. Nothing has been typed
    // yet, so the rule keeps the order of the question: 2^(3+1), not 2^(1+3).
    const struct {
        const char *button, *solution;
    } pages[] = {{"Squareroot/txt_CubeRoot", "<rule>2×2×2=8</rule>\n∛8=<right>2</right>"},
                 {"Exponentiation/txt_Multiplication", "2^3×2^1\n=<rule>2^(3+1)</rule>\n=2^4\n=<right>16</right>"},
                 {"Exponentiation/txt_Division", "5^6÷5^3\n=<rule>5^(6-3)</rule>\n=5^3\n=<right>125</right>"},
                 {"Exponentiation/txt_Decimal", "(0.2)^2\n=0.2×0.2\n=<right>0.04</right>"}};
    PowerPlayer game;
    for (const auto& [button, solution] : pages) {
        game.open(button);
        game.wait(0.6);
        game.say("tap Tutorial");
        game.wait(1);
        game.say("expect SolvedSolution");
        EXPECT_EQ(game.find("Page")->get<ExpressionRow>()->expression(), solution);
        game.say("back");
        game.wait(0.6);
        // Looking at the solution costs nothing: the answer given after it still counts as right
        // at the first try.
        game.answer(true);
        game.wait(0.1);
        EXPECT_EQ(game.game()->state().questions[0].mark, Mark::Right) << button;
        game.leave();
    }
    game.say("set Exponentiation/RangeFrom/modeType 4");
    game.open("Exponentiation/txt_Learnign");
    game.wait(0.6);
    game.say("tap Tutorial");
    game.wait(90);  // several times from the beginning
    game.say("expect PowerTutorial");
    game.say("tap SolutionTab");
    game.say("expect Solved");
    game.leave();
    game.say("set Exponentiation/RangeFrom/modeType 3");
    game.open("Exponentiation/txt_negative");
    // Cuts the question out of the first line and the base out of the question, so the solution
    // can be checked for whatever base is asked.
    std::string task = split(game.shown(), "=")[0], base = split(task, "^")[0];
    game.wait(0.6);
    game.say("tap Tutorial");
    game.wait(1);
    std::string solution = game.find("Page")->get<ExpressionRow>()->expression();
    EXPECT_TRUE(solution.starts_with(task + "\n=" + base + "×" + base)) << solution;
    // An odd power of a negative number is negative, so the result has to begin with a minus.
    EXPECT_NE(solution.find("\n=<right>-"), solution.npos) << solution;
}

namespace {
// Adds the view into the trees, so that a test can read the current one and find its blocks by
// number.
struct TreePlayer : PowerPlayer {
    using PowerPlayer::PowerPlayer;
    void start(int rounds) {
        say("set Factor/FactorTreeMode/LevelCount " + std::to_string(rounds));
        open("Factor/txt_FactorTree");
    }
    const FactorNode& tree() {
        // There is one tree for each question, under the same index; at() throws if the round is
        // past its last tree.
        return Games::screen()->get<FactorTreeGame>()->trees.at(static_cast<size_t>(game()->state().question));
    }
    // The base has to be named, because this function hides the one that takes a path.
    std::string textOf(int node) { return Player::textOf("Number_" + std::to_string(node) + "/Txt"); }
};
}  // namespace

TEST(FactorTrees, EachNumberIsFoundRowByRow) {
    TreePlayer game;
    for (int rounds : {0, 1, 4}) {
        SCOPED_TRACE(rounds);
        game.start(rounds);
        // The other rounds keep their choices, so trees are played in both ways.
        if (rounds == 4) game.say("tap AnswerType");
        game.wait(1);
        // Only answer 0 is wrong. Its tree is completed later all the same, but doesn't count as
        // right, which leaves nine of ten.
        game.playRound([](int answer) { return answer != 0; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.game()->outcome().right, 9);
        EXPECT_EQ(game.game()->outcome().wrong, 1) << "a tree with a slip counts as retried";
        game.wait(1);
        game.say("tap PlayAgain");
        game.wait(2);
        // The type of answer chosen before has to outlast PlayAgain.
        EXPECT_EQ(game.game()->usesChoices(), rounds != 4) << "as it was played before";
        game.leave();
    }
    EXPECT_TRUE(reported().empty());
}

TEST(FactorTrees, AnyBlockOfTheRowMayComeFirst) {
    TreePlayer game;
    game.start(0);
    // The rest counts on 4 = 2 × 2, with Number_2 and Number_3 as the only blocks to find.
    ASSERT_EQ(game.tree().number, 4);
    EXPECT_TRUE(game.find("HintObject"));
    game.say("tap Number_3");
    game.wait(0.6);
    game.waitForTurn();
    game.answer(true);
    game.wait(0.1);
    game.waitForTurn();
    // The answer went into the tapped block, and the one before it is still empty.
    EXPECT_EQ(game.textOf(3), "2");
    EXPECT_EQ(game.textOf(2), "");
    game.wait(0.5);
    game.say("tap Number_3");  // found: stays as it is
    game.wait(0.6);
    // Number_3 is found already, so this answer must go to Number_2. That completes the tree, and
    // the next question has index 1.
    game.answer(true);
    game.wait(0.1);
    game.waitForTurn();
    EXPECT_EQ(game.game()->state().question, 1);
}

TEST(FactorTrees, EachFactorCountsAsItIsTyped) {
    // Both orders of the factors are tried. In "223" the 2 is followed by 23 without a pause, and
    // its empty second text types nothing.
    const struct {
        int number;
        const char *first, *second;
    } trees[] = {{33, "11", "3"}, {33, "3", "11"}, {46, "23", "2"}, {46, "2", "23"}, {46, "223", ""}};  // at one go
    TreePlayer game;
    game.start(0);
    game.say("tap AnswerType");
    game.wait(1);
    auto type = [&](const std::string& factor) {
        for (char digit : factor) game.say("key " + std::string(1, digit));
        // The wait lets a digit count that could also be the start of a longer factor.
        game.wait(2);  // of 46, 2 might have become 23
        game.waitForTurn();
    };
    auto& round = Games::screen()->get<FactorTreeGame>()->trees;
    // Trees 1 to 5 are replaced before they are asked. Tree 0 is on the screen already and stays.
    for (size_t i = 0; i < std::size(trees); ++i) round[i + 1] = factorTreeOf(trees[i].number);
    type("2"), type("2");  // the first one is 4
    for (const auto& [number, first, second] : trees) type(first), type(second);
    // The tree of 4 and the five put in by hand.
    EXPECT_EQ(game.game()->outcome().right, 6);
    EXPECT_EQ(game.game()->outcome().wrong, 0);
}

TEST(FactorTrees, WhoGoesOnElsewhereTakesAlongWhatFits) {
    for (const char* elsewhere : {"Number_3", "AnswerType"})
        for (const char* typed : {"2", "1"}) {  // 2 × 17; 1 may become 17
            SCOPED_TRACE(std::string(typed) + ", then " + elsewhere);
            TreePlayer game;
            game.start(0);
            game.say("tap AnswerType");
            game.wait(1);
            // Replaced while the first tree is still being solved, so the blocks for 34 are made
            // from this one.
            Games::screen()->get<FactorTreeGame>()->trees[1] = factorTreeOf(34);
            for (int i = 0; i < 2; ++i) {  // the first one is 4
                game.say("key 2");
                game.wait(2);
                game.waitForTurn();
            }
            game.say(std::string("key ") + typed);
            game.say(std::string("tap ") + elsewhere);
            game.wait(3);
            // 2 is a factor by itself and is kept when the child goes elsewhere. 1 is only the
            // start of 17, so it is dropped, and without counting as a slip.
            EXPECT_EQ(game.textOf(2), *typed == '2' ? "2" : "");
            EXPECT_EQ(game.textOf(3), "");
            EXPECT_EQ(game.game()->state().questions[1].slips, 0);
        }
}

TEST(FactorTrees, ABlockCanBeTappedAsSoonAsDigitsCount) {
    // The tap comes soon, a little later and late after the digit, as it must work at each of
    // these moments.
    for (float later : {0.1f, 0.35f, 0.6f}) {
        SCOPED_TRACE(later);
        TreePlayer game;
        game.start(0);
        game.say("tap AnswerType");
        game.wait(1);
        FactorNode& tree = Games::screen()->get<FactorTreeGame>()->trees[1];
        while (tree.number != 36 || tree.children[0].number != 4) tree = factorTreeOf(36);
        auto type = [&](const std::string& factor) {
            for (char digit : factor) game.say("key " + std::string(1, digit));
        };
        for (const char* factor : {"2", "2", "9"}) type(factor), game.wait(2), game.waitForTurn();
        type("2");  // below 4; 3 is below 9
        game.wait(later);
        game.say("tap Number_6");
        type("3");
        game.wait(0.1);
        // The 3 must land in the tapped block, not in the one that would have been next after the
        // 2.
        EXPECT_EQ(game.textOf(6), "3");
        EXPECT_EQ(game.game()->outcome().wrong, 0);
    }
}

TEST(FactorTrees, ManySlipsMakeTheNextTreeEasier) {
    TreePlayer game;
    // Starts over until the first tree is deep enough to have three blocks to slip on before the
    // next tree is asked.
    for (game.start(6); game.tree().depth < 4; game.start(6)) game.leave();
    // A reference into the game's own list, so it shows when the game puts an easier tree in this
    // place.
    FactorNode& next = Games::screen()->get<FactorTreeGame>()->trees[1];
    next = factorTreeOf(64);
    for (int blocks = 1; blocks <= 3; ++blocks) {
        // Checked before each block, so one or two slips may not change the next tree yet; only
        // the third does.
        EXPECT_GT(next.depth, 2);
        // Each block gets one slip and then its right answer, which moves the play on to another
        // block.
        for (bool right : {false, true}) {
            game.answer(right);
            game.wait(0.1);
            game.waitForTurn();
        }
    }
    EXPECT_EQ(next.depth, 2);
}
