// A tutorial lies over the question, explains it, and leaves it as it was.
#include <gtest/gtest.h>

#include "boards/expression_row.h"
#include "column_game.h"
#include "engines/expressions/evaluator.h"
#include "platform/data/characters.h"
#include "play/column/tutorial.h"

namespace {
// Each test gets a player of its own. The tutorial is looked up anew on the top screen at every
// call, so nothing held here outlives the popup, and a test can ask whether it is still there.
struct Tutorials : testing::Test {
    // The seed is fixed, so the questions, and with them the number of steps, are the same in
    // every run.
    ColumnPlayer game{"start language=EN seed=3"};
    Ref<TutorialPopup> tutorial() { return Screens::topScreen()->get<TutorialPopup>(); }
    void open(const std::string& button) {
        game.say("open " + button);
        game.waitForTurn();
        game.wait(1);
    }
};
}  // namespace

// Steps are counted from 0. Pausing must hold the step for a whole minute, while a jump by Next
// must start the film again.
TEST_F(Tutorials, PlayPauseAndJump) {
    open("Addition/txt_3DigitAdd");
    game.say("tap Tutorial");
    game.wait(1);
    ASSERT_TRUE(tutorial() && tutorial()->isPlaying());
    EXPECT_EQ(tutorial()->currentStep(), 0u);

    game.say("tap Play");
    game.wait(60);
    EXPECT_EQ(tutorial()->currentStep(), 0u) << "it stands still";
    game.say("tap Next");
    EXPECT_EQ(tutorial()->currentStep(), 1u);
    EXPECT_TRUE(tutorial()->isPlaying()) << "a jump plays on";
    game.wait(1);
    game.say("tap Page_0");
    game.wait(1);
    EXPECT_EQ(tutorial()->currentStep(), 0u);

    // Follows the film until its step falls, for at most 30 seconds (300 times 0.1). With steps 0,
    // 1, 2, 3, 0 the loop ends with 3 in last and 0 as the current step, which is what the two
    // checks below want.
    size_t last = 0;
    for (int i = 0; i < 300 && tutorial()->currentStep() >= last; ++i) {
        last = tutorial()->currentStep();
        game.wait(0.1);
    }
    EXPECT_EQ(last, 3u) << "all steps, then the finished work";
    EXPECT_EQ(tutorial()->currentStep(), 0u) << "and from the beginning";

    game.say("tap SolutionTab");
    game.wait(1);
    EXPECT_FALSE(tutorial()->isPlaying());
    game.say("expect Solved");
}

// The counter is compared before and after a visit to another tab. Both tabs with a film are
// tried, first the one with the lines and then the one with all steps.
TEST_F(Tutorials, EachPageTellsOfWhatPlaysThere) {
    game.say("set isMulFromTens 0");
    open("Multiplication/txt_2Mul2Digit");
    game.say("tap Tutorial");
    game.wait(1);
    const std::string allSteps = game.textOf("Counter");
    game.say("tap LinesTab");
    game.wait(1);
    const std::string firstLine = game.textOf("Counter");
    for (const char* next : {"LinesTab", "FilmTab"}) {
        // The first loop finds the last step by waiting until the film begins again. By then it is
        // back at an early step, so a second loop waits until the last one plays once more, and
        // the tab is left just there.
        const size_t first = tutorial()->currentStep();
        size_t last = first;
        for (int i = 0; i < 600 && tutorial()->currentStep() >= last; ++i)
            last = tutorial()->currentStep(), game.wait(0.1);
        EXPECT_GT(last, first);
        for (int i = 0; i < 600 && tutorial()->currentStep() < last; ++i) game.wait(0.1);  // its end is shown
        game.say("tap SolutionTab");
        game.wait(0.5);
        game.say("tap " + std::string(next));
        game.wait(0.5);
        const std::string counter = game.textOf("Counter");
        // The lines must come back to the very line they were left at. For the whole film only the
        // part from the slash on is compared, the number of steps, since the step before the slash
        // may differ.
        if (next == std::string("LinesTab"))
            EXPECT_EQ(counter, firstLine) << "the line that was left";
        else
            EXPECT_EQ(counter.substr(counter.find('/')), allSteps.substr(allSteps.find('/')));
    }
}

TEST_F(Tutorials, GlideToTheNextLineInTheirList) {
    game.say("set isMulFromTens 0");
    open("Multiplication/txt_2Mul2Digit");
    game.say("tap Tutorial");
    game.wait(1);
    // The line is looked up once and followed through the whole film, so it has to stay the same
    // object while the list moves.
    const Object* line = Screens::topScreen()->findDeep("Line_2");
    // Looks every 0.02 seconds, for at most 40 seconds, until the fourth step after the first is
    // reached.
    for (int i = 0; i < 2000 && tutorial()->currentStep() < 4; ++i) {
        const Rect before = line->worldRect();
        game.wait(0.02);
        // Between two looks the line may move by less than its own height. A list that was set to
        // its next line at once would move it by a whole line or more.
        ASSERT_LT(std::abs(line->worldRect().min.y - before.min.y), before.height()) << "it jumped";
    }
}

TEST_F(Tutorials, AreWatchedAndReadByKeys) {
    // Starts the game anew on a wide screen and a device with keys, in place of the start the
    // fixture made.
    game.say("start language=EN seed=2 size=1136x640 device=chromebook");
    game.say("set isShowQuestionTypeSetHelp 1");
    open("Multiplication/txt_3DigitMulNew");
    game.say("tap Tutorial");
    game.wait(1);
    game.say("key Down");
    // Puts the focus straight on a control, so that the checks don't depend on the way the arrow
    // keys take to it.
    auto choose = [&](const char* name) { world().focus.choose(&*game.find(name)->get<Control>()); };
    auto framed = [] { return world().focus.chosen()->object->name; };

    choose("Page_0");
    for (int i = 0; i < 30 && tutorial()->currentStep() < 2; ++i) game.wait(1);
    // No time passes between the two pictures, so the film is the same in both. They can differ
    // only by the frame around the chosen control, and at step 2 there must be none for the page
    // of step 0.
    const auto film = game.stage().picture().pixels;
    world().focus.choose(nullptr);
    EXPECT_EQ(game.stage().picture().pixels, film) << "a frame where no step is any more";

    choose("Next");
    // Presses Enter until the focus leaves Next, which happens when there is no step left to go
    // to. The pause lets each jump take effect, and the limit of 40 ends the loop if the focus
    // stays.
    for (int i = 0; i < 40 && framed() == "Next"; ++i) game.say("key Enter"), game.wait(0.7);
    EXPECT_EQ(framed(), "Play") << "there is no next step";

    choose("SolutionTab");
    game.say("key Enter");
    game.wait(1);
    auto text = game.find("Steps");
    // Down first scrolls the text and leaves the tab only at its end, so the number of presses
    // depends on the length of the text.
    for (int i = 0; i < 20 && framed() == "SolutionTab"; ++i) game.say("key Down");
    EXPECT_EQ(framed(), "Close");
    // The bottom edge of the text must not lie below that of the frame it scrolls in, give or take
    // one unit.
    EXPECT_GE(text->worldRect().min.y, text->parent()->worldRect().min.y - 1) << "its end wasn't seen";
}

TEST_F(Tutorials, EndAGestureBeforeTheyStandStill) {
    // The colour by which the mark of a result is told from the other marks below.
    constexpr Colour green{0x1F, 0x9D, 0x55};
    open("Addition/txt_3DigitAdd");
    game.say("tap Tutorial");
    int results = 0;
    // Each turn plays 0.6 seconds further, pauses, and waits 2 seconds, in which a gesture that
    // has begun can end. Fifty turns stop the film at many different moments, also in the middle
    // of a gesture.
    for (int i = 0; i < 50; ++i) {
        game.wait(0.6);
        game.say("tap Play");
        ASSERT_FALSE(tutorial()->isPlaying());
        game.wait(2);
        for (const Object* mark : game.find("Marks")->children()) {
            if (!mark->get<Image>() || mark->get<Image>()->colour() != green) continue;
            EXPECT_EQ(mark->name, "Result") << "an empty frame waits for its number";
            ++results;
        }
        game.say("tap Play");
    }
    // Without this the test would also pass if no green mark had ever been met.
    EXPECT_GT(results, 0);
}

// Covers questions that are typed and questions with choices. Whatever was written before the
// tutorial must be there after it, and the answer given then must count as usual.
TEST_F(Tutorials, LeaveTheQuestionAsItWas) {
    for (const char* button :
         {"Subtraction/txt_3DigitSub", "Division/txt_2DigitDiv", "Division/txt_3DigitDiv",
          "Multiplication/txt_2Mul2Digit", "Decimal/txt_Addition", "Addition/txt_FindMissingNumber"}) {
        open(button);
        int answers = answersInReport();
        bool isChosen = game.column()->usesChoices();
        // Leaves a cell filled, so that a tutorial that clears or overwrites the work is noticed.
        // With choices there is nothing to type.
        if (!isChosen) game.type("7");
        // This is a copy, as auto drops a reference. It keeps the state from before the tutorial,
        // while the game's own work could change.
        auto work = game.column()->work();
        game.wait(1);
        game.say("tap Tutorial");
        game.wait(40);
        ASSERT_TRUE(tutorial()) << button;
        game.say("back");
        game.wait(1);
        EXPECT_EQ(game.column()->usesChoices(), isChosen) << button;
        EXPECT_EQ(game.column()->work().written(), work.written()) << button;
        EXPECT_EQ(game.column()->work().sum().text(), work.sum().text()) << button;
        game.answer(true);
        game.waitForTurn();
        // Exactly one more answer than before: the tutorial's own working has not been reported as
        // the child's.
        EXPECT_EQ(answersInReport(), answers + 1) << button;
        EXPECT_TRUE(AnswerReport::report().back().answers.back().marks.starts_with("T")) << button;
        game.leave();
    }
}

TEST_F(Tutorials, AreOfferedWhereThereIsSomethingToExplain) {
    const std::pair<const char*, bool> cases[] = {
        {"Addition/txt_1DigitAdd", false},       {"Addition/txt_LineAddition", true},
        {"Addition/txt_3NumberAddition", false}, {"Addition/txt_ChallengeMode", false},
        {"Division/txt_EasyMath", false},        {"Subtraction/txt_2DigitSub", true},
    };
    for (auto [button, isOffered] : cases) {
        open(button);
        EXPECT_EQ(static_cast<bool>(game.find("Tutorial")), isOffered) << button;
        game.leave();
    }
    // Taken with a question that had the button in the list above, so its absence can only come
    // from the setting.
    game.say("set isShowTutorialInGame 0");
    open("Subtraction/txt_2DigitSub");
    EXPECT_FALSE(game.find("Tutorial"));
}

TEST_F(Tutorials, ExplainEveryKindOfGeometry) {
    for (const char* button : {"IdentifyLines", "IdentifyAngles", "FindArea", "FindPerimeter"})
        for (const char* level : {"1", "2", "3", "4", "5"}) {
            SCOPED_TRACE(std::string(button) + " " + level);
            // The setting is named in the singular for angles, unlike its button: "IdentifyAngles"
            // becomes "IdentifyAngleMode".
            std::string element = std::string(button) == "IdentifyAngles" ? "IdentifyAngle" : button;
            try {
                game.say("set Geometry/" + element + "Mode/modeType " + level);
            } catch (const Player::Failed&) {
                continue;  // it has fewer levels
            }
            open("Geometry/txt_" + std::string(button));
            game.wait(1);
            // One or more help screens may lie over the question. They are closed one by one, or
            // the button below them could not be found.
            while (Screens::topScreen()->name.ends_with("Help")) {
                game.say("back");
                game.wait(1);
            }
            // Not every kind has to offer a tutorial. Where there is one, it must still be open
            // after a minute and end without a fault.
            if (game.find("Tutorial")) {
                game.say("tap Tutorial");
                game.wait(60);
                ASSERT_TRUE(tutorial());
                game.say("back");
                game.wait(1);
            }
            game.leave();
        }
}

TEST_F(Tutorials, LevelEveryPairOfScales) {
    // Eight questions of each kind, because the numbers and the place of the missing one change
    // from question to question.
    for (const char* button : {"Addition", "Subtraction", "Multiplication", "Division", "BODMAS"})
        for (int i = 0; i < 8; ++i) {
            open(std::string(button) + "/txt_BalanceEquation");
            game.say("tap Tutorial");
            game.wait(0.5);
            std::string solved = Screens::topScreen()->findDeep("SolvedLines")->get<ExpressionRow>()->expression();
            // Takes out the marks around the right-hand side and puts plain signs for the printed
            // ones, so that "6×7" becomes "6*7", which can be calculated.
            for (auto [shown, sign] : {std::pair{"<right>", ""}, {"</right>", ""}, {"×", "*"}, {"−", "-"}})
                solved = replaced(solved, shown, sign);
            EXPECT_EQ(split(solved, "\n").size(), 3u) << "the question, its totals and how the number is found";
            // Each line must be a true equation by itself. A second "=" or none would give a
            // number of sides other than 2.
            for (const std::string& line : split(solved, "\n")) {
                auto sides = split(line, "=");
                ASSERT_EQ(sides.size(), 2u);
                EXPECT_EQ(wholeValue(sides[0]), wholeValue(sides[1])) << line;
            }
            game.leave();
        }
}
