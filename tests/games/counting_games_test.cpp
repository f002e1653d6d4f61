// The games of the youngest, every one of them to its result.
#include <gtest/gtest.h>

#include <set>

#include "game_player.h"
#include "games/counting/clock_board.h"
#include "games/counting/counting_game.h"
#include "games/counting/story_board.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "store/children.h"

namespace {
// The screen decides and not the topic, so the clocks of TimeClock belong here too.
bool isCounting(const Way& way) { return way.screen == "CountingGame" || way.screen == "CompareSumsGame"; }

// Answers in whichever way the round wants: by a choice, by typed digits or by turning the hands
// of a clock. The tests can so play very different games with the same few calls.
struct CountingPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    // Typing is ruled out first, so the clock is reached only if its round says that it uses
    // choices. Other rounds with choices are left to GamePlayer.
    void answer(bool right) override {
        if (!round()->usesChoices()) return type(right);
        if (Games::way().name != "txt_AnalogClock") return GamePlayer::answer(right);
        auto clock = find("Boards/Hands/Clock");
        std::string time = find("Boards/Hands/Block_2/Txt")->get<Text>()->text();
        // A time such as "10:30" is cut into 10 and 30. The wrong answer is one hour late with the
        // minutes right.
        int hour = readInt(time.substr(0, 2)) + (right ? 0 : 1), minutes = readInt(time.substr(3));
        // Clockwise turns are negative. An hour is 30 degrees and each minute moves the short hand
        // half a degree more, so 10:30 puts it at -315 and the long hand at -180. A wrong 12
        // becomes 13, which is simply a full turn and one hour.
        clock->find("Hour")->setRotation(-30.f * static_cast<float>(hour) - 0.5f * static_cast<float>(minutes));
        clock->find("Minute")->setRotation(-6.f * static_cast<float>(minutes));
        say("tap Done");
        wait(0.5);
    }
    void type(bool right) {
        auto board = find("Boards/Cells")->get<CountingBoard>();
        std::string number = board->answers()[round()->state().blank];
        // Only the last digit changes and nothing is carried, so 16 becomes 17 and 19 becomes 10.
        // The wrong number keeps its length, and as many keys are pressed as for the right one.
        if (!right) number.back() = number.back() == '9' ? '0' : static_cast<char>(number.back() + 1);
        say("key " + number.substr(0, 1));
        // Longer numbers have their first digit deleted and typed again, which tries Backspace
        // along the way. No key confirms a number, so a single digit is complete at once and
        // leaves no time for that.
        if (number.size() > 1) say("key Backspace"), say("key " + number.substr(0, 1));
        for (char digit : number.substr(1)) say(std::string("key ") + digit);
    }
    // Calls playRound until there is a result. The function pointer takes only lambdas that
    // capture nothing.
    void playOn(bool (*isRight)(int)) {  // a question may want many answers
        while (!hasResult()) {
            int before = round()->state().finished();
            playRound(isRight);
            // Each pass must finish at least one question, or the loop would run forever. The
            // ASSERT leaves only this method, so the calling test goes on.
            ASSERT_GT(round()->state().finished(), before);
        }
    }
};

// The exact overloads win over the general one, which gives -1 for the other kinds, since
// std::visit needs an answer for every kind a question can have.
struct MainNumber {  // by which one recognises a question
    int operator()(const Steps& q) const { return q.step; }
    int operator()(const HowMany& q) const { return q.number; }
    int operator()(const SmallSum& q) const { return q.answer(); }
    int operator()(const ClockTime& q) const { return q.minutes; }
    int operator()(const auto&) const { return -1; }
};
}  // namespace

TEST(CountingGames, EveryOneEndsWithAllRight) {
    CountingPlayer game;
    int played = 0;
    for (const Way& way : allWays()) {
        if (!isCounting(way)) continue;
        SCOPED_TRACE(way.topic + " " + way.name);
        // The second opening follows a round that was all right, so the game is also played by a
        // child who has got on.
        for (int level = 1; level <= 2; ++level) {
            ASSERT_TRUE(openByName(way.topic + "/" + way.name));
            game.playOn([](int) { return true; });
            Outcome outcome = game.round()->outcome();
            EXPECT_EQ(outcome.right, outcome.total);
            // Without this an empty round would pass, with 0 right of 0.
            EXPECT_GE(outcome.total, 5);
            game.goHome();
        }
        ++played;
    }
    // The number is fixed so that a game that drops out of the list is noticed. It has to change
    // when one is added.
    EXPECT_EQ(played, 24);
    EXPECT_EQ(answersInReport(), 0);
}

TEST(CountingGames, EveryOneGoesOnAfterWrongAnswers) {
    for (const char* screen : {"start language=AR size=1136x640", "start language=HI size=852x1136"}) {
        CountingPlayer game(screen);
        for (const Way& way : allWays()) {
            if (!isCounting(way)) continue;
            SCOPED_TRACE(way.topic + " " + way.name);
            ASSERT_TRUE(openByName(way.topic + "/" + way.name));
            game.playOn([](int answer) { return answer % 3 == 2; });  // two wrong ones lose a question
            Outcome outcome = game.round()->outcome();
            // Each question ends as right or wrong, and none is left without a mark.
            EXPECT_EQ(outcome.right + outcome.wrong, outcome.total);
            // In the pattern wrong, wrong, right, a question is lost for each one that can be won,
            // so at least half are lost, rounded down for an odd total.
            EXPECT_GE(outcome.wrong, outcome.total / 2);
            game.goHome();
        }
    }
}

TEST(CountingGames, SequencesCanBeTyped) {
    CountingPlayer game("start language=AR size=1136x640");
    game.say("set isShowQuestionTypeSetHelp 1");
    game.say("set Counting/NumberSequenceMode/modeType 3");
    ASSERT_TRUE(openByName("Counting/txt_NumberSequence"));
    game.wait(2);
    game.say("tap AnswerType");
    game.wait(1);
    ASSERT_FALSE(game.round()->usesChoices());
    // Answers 0 and 1 both fall on the first question, so two slips cost only one question.
    game.playOn([](int answer) { return answer != 0 && answer != 1; });  // asked until it is right
    EXPECT_EQ(game.round()->outcome().right, 9);                         // but wrong once is wrong
    game.goHome();
    ASSERT_TRUE(openByName("Counting/txt_NumberSequence"));
    game.waitForTurn();
    // Typing was chosen in the round before, and the choice outlasts going home.
    EXPECT_FALSE(game.round()->usesChoices());
    auto gap = game.find("Boards/Cells")->get<CountingBoard>()->gapAt(0);
    EXPECT_EQ(gap->find("Digit_1/Place")->placing(), gap->find("Digit_2/Place")->placing()) << "alike below each digit";
}

// The seed is picked for a sequence whose gap has two digits among numbers of one. The check of
// "16" stops the test if chance deals another sequence, as the rest would then say nothing.
TEST(CountingGames, LinesOfTwoDigitsAreApartBesideNumbersOfOne) {
    CountingPlayer game("start seed=35 size=720x1600");
    game.say("set isShowQuestionTypeSetHelp 1");
    game.say("set Counting/txt_NumberSequence/isAnsType4Option 0");
    game.say("set Counting/NumberSequenceMode/modeType 1");
    ASSERT_TRUE(openByName("Counting/txt_NumberSequence"));
    game.wait(2);
    auto board = game.find("Boards/Cells")->get<CountingBoard>();
    ASSERT_EQ(board->answers()[0], "16") << "1 2 4 8 _";
    const Object &first = *board->gapAt(0)->find("Digit_1/Place"), &second = *board->gapAt(0)->find("Digit_2/Place");
    // The right edge of the first line has to end before the left edge of the second begins.
    EXPECT_LT(first.worldCorners()[2].x, second.worldCorners()[0].x);
}

TEST(CountingGames, TheFrameOfAGapSuitsItsSizeOnATurnedScreen) {
    CountingPlayer game("start size=720x1600");
    ASSERT_TRUE(openByName("FunMath/txt_ShapeSequence"));
    game.waitForTurn();
    // The reference is kept over the change of size, so the test relies on the board arranging the
    // same cells anew and not building others.
    const Object& gap = *game.find("Boards/Cells")->get<CountingBoard>()->gapAt(0);
    EXPECT_EQ(gap.get<Image>()->sprite(), Sprite::named("cell-now-small"));
    game.say("resize 1600 720");
    // Makes sure that turning the screen did enlarge the cell, since only then is the other frame
    // due.
    ASSERT_GT(gap.size().y, 100);
    EXPECT_EQ(gap.get<Image>()->sprite(), Sprite::named("cell-now"));
}

TEST(CountingGames, AChosenShapeGrowsWithItsCellOnATurnedScreen) {
    CountingPlayer game("start size=720x1600");
    ASSERT_TRUE(openByName("FunMath/txt_ShapeSequence"));
    game.waitForTurn();
    const Object& gap = *game.find("Boards/Cells")->get<CountingBoard>()->gapAt(0);
    game.answer(true);
    // The height is taken before the screen turns, and a shape already placed must grow with its
    // cell: one 40 high has to become more than 60.
    const float before = gap.findDeep("Shape")->size().y;
    game.say("resize 1600 720");
    ASSERT_GT(gap.size().y, 100);
    EXPECT_GT(gap.findDeep("Shape")->size().y, 1.5f * before);
}

TEST(CountingGames, TheColourOfAnAnswerStaysInItsCell) {
    CountingPlayer game;
    ASSERT_TRUE(openByName("Counting/txt_FillBlanks"));
    game.waitForTurn();
    const Object& gap = *game.find("Boards/Cells")->get<CountingBoard>()->gapAt(0);
    game.answer(true);
    ASSERT_TRUE(gap.find("Mark")->isShown());
    // The mark has exactly the size of the cell, so no colour spills over its edge.
    EXPECT_EQ(gap.find("Mark")->size(), gap.size());
}

TEST(CountingGames, EveryStoryIsToldBeforeOneComesAgain) {
    CountingPlayer game;
    for (int cycle = 0; cycle < 2; ++cycle) {
        std::set<int> told;
        for (int i = 0; i < 40; ++i) told.insert(nextStory(40));
        EXPECT_EQ(told.size(), 40u);
        // The draw after a full cycle may give any story. The forty that follow are all different
        // again, so this one takes none away from them.
        int any = nextStory(40);
        EXPECT_TRUE(any >= 1 && any <= 40);
    }
    nextStory(40);
    // Entries that are no numbers, or empty, are passed over. Stories 1 and 2 count as told, so of
    // three only the third is left.
    Children::set(storiesTold, "1,damaged,,2");
    EXPECT_EQ(nextStory(3), 3);
}

TEST(CountingGames, FirstRoundsBeginGently) {
    CountingPlayer game;
    using Numbers = std::vector<int>;
    // Each button stands with the main numbers of its first questions. Only as many as are listed
    // get compared, so three numbers leave the other seven questions open. For the clocks the
    // number is the minutes, 0 being a full hour.
    for (const auto& [button, first] :
         {std::pair{"Counting/txt_SkipCounting", Numbers{2, 3, 4, 5, 6, 7, 8, 9, 10}},
          {"Counting/txt_Counting", Numbers{1, 2, 3, 4, 5, 6, 7, 8, 9, 10}},
          {"Counting/txt_NumberBlock", Numbers{11, 12, 13, 14, 15, 16, 17, 18, 19, 21}},  // 20 has no ones
          {"Counting/txt_Addition", Numbers{2, 3, 4}},
          {"Counting/txt_Subtraction", Numbers{1, 2, 1}},
          {"TimeClock/txt_Clock", Numbers{0, 0, 0, 0, 0}},
          {"TimeClock/txt_AnalogClock", Numbers{30, 0, 0, 0, 0}}}) {
        SCOPED_TRACE(button);
        ASSERT_TRUE(openByName(button));
        game.wait(1);
        const auto& questions = Games::screen()->get<CountingGame>()->questions();
        // The size is asserted before the loop reads questions by index.
        ASSERT_EQ(questions.size(), 10u);
        for (size_t i = 0; i < first.size(); ++i) EXPECT_EQ(std::visit(MainNumber{}, questions[i]), first[i]) << i;
    }
    EXPECT_EQ(Children::choice("Counting", "AdditionMode", "LevelCount"), "1");
}

TEST(CountingGames, TheClockShowsWhatItsHandsAreTurnedTo) {
    CountingPlayer game;
    ASSERT_TRUE(openByName("TimeClock/txt_AnalogClock"));
    game.wait(2);
    auto board = game.find("Boards/Hands")->get<ClockBoard>();
    // The hands start at ten past ten, before anyone has turned them.
    EXPECT_EQ(board->time(), "10:10");
    // In the second case 330 degrees are 55 minutes, and 87.5 are two hours of 30 plus 27.5, which
    // is 55 half degrees: 02:55. In the last two the short hand is 2.5 degrees off and still read.
    // Turning by 270 equals turning by -90, so both directions lead to the same time.
    struct {
        float hour, minute;
        const char* time;
    } cases[] = {
        {-90, 0, "03:00"}, {-87.5f, -330, "02:55"}, {-112.5f, -270, "03:45"}, {0, -30, "12:05"}, {270, 330, "03:05"}};
    for (const auto& each : cases) {
        game.find("Clock/Hour")->setRotation(each.hour);
        game.find("Clock/Minute")->setRotation(each.minute);
        EXPECT_EQ(board->time(), each.time);
    }
    // A finger sets the short hand only nearly where it belongs.
    const std::string asked = game.textOf("Boards/Hands/Block_2/Txt");
    // The short hand belongs at 30 degrees for each hour plus half a degree for each minute, added
    // below as minutes / 2.
    const float hour = 30 * readFloat(asked.substr(0, 2)), minutes = readFloat(asked.substr(3));
    game.find("Clock/Minute")->setRotation(-6 * minutes);
    for (float off : {-40, -14, 14, 15, 40}) {  // half past five on the 6 is the slip to be caught
        game.find("Clock/Hour")->setRotation(-(hour + minutes / 2 + off));
        // Hours are 30 degrees apart, so 15 is halfway to the next one. An error of 14 is still
        // read as the hour that is asked, one of 15 no longer.
        EXPECT_EQ(board->time() == asked, std::abs(off) < 15) << off;
    }
    game.find("Clock/Hour")->setRotation(-90);
    game.say("drag Minute to Counter");  // up to the right: five past
    EXPECT_EQ(board->time(), "03:05");
    // One press moves the long hand on by five minutes, from 5 to 10. The short hand still points
    // at 3, only 5 degrees from its place.
    game.find("Clock/Minute")->get<Control>()->submit();  // by key
    EXPECT_EQ(board->time(), "03:10");
}

TEST(CountingGames, TheClockIsSetByKeysAlone) {
    for (const char* size : {"1366x768", "640x1136"}) {
        CountingPlayer game(std::string("start language=EN device=pc size=") + size);
        ASSERT_TRUE(openByName("TimeClock/txt_AnalogClock"));
        game.wait(2);
        // Brings the keys to the short hand. It is pressed once, before the loop, so each later
        // question has to begin there by itself.
        game.say("key Down");
        for (int question = 0; question < 10; ++question) {
            SCOPED_TRACE(question);
            const auto board = game.find("Boards/Hands")->get<ClockBoard>();
            const std::string asked = game.textOf("Boards/Hands/Block_2/Txt");
            auto turnUntil = [&](const char* key, auto isThere) {
                // Fifty presses are the limit, so a key without effect ends in a wrong answer and
                // not in an endless loop.
                for (int presses = 0; presses < 50 && !isThere(); ++presses) game.say(std::string("key ") + key);
            };
            // Only the hour is compared at first, as the long hand has not been set yet. For
            // "07:30" the keys turn until the time begins with "07".
            turnUntil("Right", [&] { return board->time().starts_with(asked.substr(0, 2)); });
            game.say("key Down");
            turnUntil("Left", [&] { return board->time() == asked; });
            game.say("key Down");
            game.say("key Enter");
            game.wait(0.5);
            game.waitForTurn();
        }
        EXPECT_EQ(game.round()->outcome().right, 10);
    }
}

TEST(CountingGames, AnotherPressAfterARightClockIsNotTheNextAnswer) {
    CountingPlayer game;
    ASSERT_TRUE(openByName("TimeClock/txt_AnalogClock"));
    game.waitForTurn();
    game.answer(true);
    game.wait(1);
    game.say("tap Done");
    game.wait(1);
    EXPECT_EQ(game.round()->state().question, 1);
    // The second question is already the current one, and the early tap has not been taken as a
    // wrong answer to it.
    EXPECT_EQ(game.round()->state().questions[1].slips, 0);
}

TEST(CountingGames, AFingerTurnsTheHandItLiesOn) {
    CountingPlayer game;
    ASSERT_TRUE(openByName("TimeClock/txt_AnalogClock"));
    game.wait(2);
    auto clock = game.find("Clock");
    // Along the face, from one direction to the other, as far out as the finger lies.
    auto drag = [&](float from, float to, float out) {
        auto pixel = [&](float degrees) {
            // Directions on the clock start at twelve and run clockwise, while those of
            // Vec::towards start at the right and run the other way. Three o'clock, 90 here,
            // becomes 0.
            return world().toPixels()(clock->toWorld()(Vec::towards(90 - degrees) * out));
        };
        world().input.press(0, pixel(from));
        // The pauses let press, move and release be handled one after another, as with a real
        // finger.
        game.wait(0.05);
        world().input.move(0, pixel(to));
        game.wait(0.05);
        world().input.release(0, pixel(to));
        game.wait(0.05);
    };
    float hour = 300, minute = 60;  // ten past ten
    for (int wanted = 1; wanted <= 12; ++wanted) {
        // The short hand goes 10 degrees past its number, although at 40 minutes it belongs 20
        // past. That is within the 15 allowed. For 4 it is put at 130 and belongs at 140.
        float next = 30 * static_cast<float>(wanted) + 10;
        drag(hour, next, 60);
        // 240 degrees are 40 minutes. The finger lies farther out than for the short hand, and at
        // 8 the hands stand at 250 and 240, so the distance from the centre has to tell them
        // apart.
        drag(minute, 240, wanted % 2 ? 100 : 140);  // or just beyond its tip
        EXPECT_EQ(game.find("Boards/Hands")->get<ClockBoard>()->time(),
                  (wanted < 10 ? "0" : "") + std::to_string(wanted) + ":40");
        // The long hand goes back to ten past, where the next pass takes hold of it again.
        drag(240, 60, 100);
        hour = next;
    }
}

TEST(CountingGames, TheChildPicksTheCellOfATallyTable) {
    CountingPlayer game;
    ASSERT_TRUE(openByName("Counting/txt_TallyMarks"));
    game.wait(2);
    auto board = game.find("Boards/Tally")->get<CountingBoard>();
    Ref<Object> last = board->gapAt(5);
    // The count is read before anything is filled in, to be compared with what the cell shows
    // later.
    std::string count = board->answers()[5];
    game.say("tap " + last->name);
    game.wait(1);
    game.answer(true);
    game.waitForTurn();
    EXPECT_EQ(last->find("Txt")->get<Text>()->text(), count);
    game.say("tap " + last->name);  // it stays filled
    game.wait(1);
    EXPECT_EQ(last->find("Txt")->get<Text>()->text(), count);
    EXPECT_EQ(board->gapAt(1)->worldPosition().y, last->worldPosition().y);  // the rest of its line comes first
    // With the chosen cell filled, five more right answers complete the table, which counts as one
    // question.
    for (int i = 0; i < 5; ++i, game.waitForTurn()) game.answer(true);
    EXPECT_EQ(game.round()->state().questions[0].mark, Mark::Right);
}

TEST(CountingGames, ATapSoonAfterAnAnswerChoosesTheNextCell) {
    CountingPlayer game;
    ASSERT_TRUE(openByName("Counting/txt_TallyMarks"));
    game.waitForTurn();
    auto board = game.find("Boards/Tally")->get<CountingBoard>();
    for (int gap : {5, 2}) {  // any, and the one that would come anyway
        Ref<Object> chosen = board->gapAt(gap);
        game.answer(true);
        // The tap comes before any waitForTurn, so the choice has to survive until the next turn
        // begins.
        game.wait(0.7);
        game.say("tap " + chosen->name);
        game.wait(0.6);
        game.waitForTurn();
        EXPECT_EQ(board->gapAt(game.round()->state().blank), chosen) << gap;
    }
    for (int slips : {1, 2}) {  // the second try was the last
        Ref<Object> other = board->gapAt(5);
        for (int i = 0; i < slips; ++i) {
            game.waitForTurn();
            game.answer(false);
            game.wait(0.7);
        }
        game.say("tap " + other->name);
        game.wait(0.3);
        game.waitForTurn();
        EXPECT_EQ(board->gapAt(game.round()->state().blank), other) << slips;
    }
}

TEST(CountingGames, EachCellOfATallyTableHasASecondTry) {
    CountingPlayer game("start language=EN seed=2");
    ASSERT_TRUE(openByName("Counting/txt_TallyMarks"));
    game.waitForTurn();
    game.answer(false);
    game.waitForTurn();
    game.say("tap Block_9");
    game.waitForTurn();
    game.answer(false);
    game.waitForTurn();
    EXPECT_EQ(game.round()->state().blank, 0);
    // Each cell counts for itself: the slip in Block_9 is not added to the one made here before,
    // so it is 1 and not 2.
    EXPECT_EQ(game.round()->state().tries, 1);
}

TEST(CountingGames, ChoicesBeginWithAnEmptyGap) {
    CountingPlayer game;
    game.say("set isShowQuestionTypeSetHelp 1");
    game.say("set Counting/NumberSequenceMode/modeType 2");
    ASSERT_TRUE(openByName("Counting/txt_NumberSequence"));
    game.waitForTurn();
    game.say("tap AnswerType");
    game.wait(1);
    // The digit is typed but, as the test shows, not kept: going back to choices has to clear it
    // from the gap.
    game.say("key 4");
    game.say("tap AnswerType");
    game.wait(1);
    auto gap = game.find("Boards/Cells")->get<CountingBoard>()->gapAt(0);
    EXPECT_EQ(gap->find("Txt")->get<Text>()->text(), "");
    // The text starts at the left edge of its cell again and no longer at the place of a digit.
    EXPECT_EQ(gap->find("Txt")->placing().anchorMin.x, 0);
}

TEST(CountingGames, NoAnswerIsWrittenLargerThanTheOthers) {
    CountingPlayer game("start language=EN seed=2");
    game.say("set optionForAnsSelection 6");
    ASSERT_TRUE(openByName("FunMath/txt_MakeNumber"));
    game.waitForTurn();
    // A set keeps equal sizes once, so a single entry means that all options are written alike.
    std::set<float> sizes;
    for (const auto& option : game.find("Options")->get<AnswerOptions>()->all())
        sizes.insert(option->getBelow<Text>(true)->layout()->fontSize());
    EXPECT_EQ(sizes.size(), 1u);
}
