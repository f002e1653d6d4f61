// A made-up game of a few lines uses all that games share.
#include <gtest/gtest.h>

#include "boards/expression_row.h"
#include "game_player.h"
#include "platform/data/random.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "play/answer_hint.h"
#include "play/exam_run.h"
#include "play/game_bar.h"
#include "play/pause.h"
#include "play/result.h"
#include "play/round_game.h"
#include "shell/games.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
// The games are built by Games::play, so a test can't hand them anything directly. These variables
// are the way in and out: rules and hints are set before play(), and the counts are read
// afterwards.
int verdicts, records;  // of the running game
RoundRules nextRules;
Outcome::Rows nextRows;
std::string tutorial, hinted;  // its screen; the kind of hint that the game gives

// Asks for the double of 6, 7, 8, 9 and 10, so the right answers are 12, 14, 16, 18 and 20. All
// have two digits, which is why one key is an unfinished answer and two keys are judged. The same
// questions can be answered by choices or by keypad.
class Doubling : public RoundGame {
public:
    std::string tutorialScreen() const override { return tutorial; }
    Outcome outcome() const override {
        Outcome all = RoundGame::outcome();
        // RightWrong means that the test wants nothing special, and the rows that the base class
        // gives stay.
        if (nextRows != Outcome::RightWrong) all.rows = nextRows;
        return all;
    }

protected:
    // Five questions to a round; the tests count on it when they add up outcomes.
    int generate() override { return 5; }
    RoundRules rules() const override { return nextRules; }
    void ask(Why why) override {
        // Also on a retry: the digits of the wrong try must go, or the next key would be added to
        // them.
        typed.clear();
        rightAnswer = std::to_string(2 * (round.question + 6));
        // On a retry the choices stay as they were dealt, so the one already tried keeps its
        // place.
        if (why != Why::Retry) options->deal({"1", "2", "3"}, rightAnswer);
        // Called for every question on the keypad. Whether the child has already learnt this kind
        // of hint isn't looked at here.
        if (!round.choices && !hinted.empty()) showAnswerHint(object->findDeep("Box"), rightAnswer, hinted);
    }
    Verdict judge(const AnswerEntry& e) override {
        if (!round.choices) {
            // Backspace clears all that is typed, not only the last digit.
            if (e.value == Keypad::backspace) return typed.clear(), Verdict::Unfinished;
            typed += e.value;
            if (typed.size() < 2) return Verdict::Unfinished;
        }
        // Reached only by a finished answer, so verdicts doesn't count single keys or Backspace.
        ++verdicts;
        return (round.choices ? e.value : typed) == rightAnswer ? Verdict::Right : Verdict::Wrong;
    }
    void describe(Answer& data) const override {
        ++records;
        data.equation = std::to_string(round.question);
    }
    void show(Do what) override {
        // The kind of hint counts as learnt only by a right answer. A wrong one leaves it to come
        // again.
        if (what == Do::Right && !hinted.empty()) hintLearnt(hinted);
    }
    // What the list of answers shows for a question: number 1 gives 1+1=2, whatever was really
    // asked.
    std::string stored(int question) const override {
        return "1+" + std::to_string(question) + "=" + std::to_string(question + 1);
    }
    std::string typed;
};
Registered<Doubling> registered;

// The constructor sets back what the tests change in the shared variables, so none inherits the
// rules, rows or hints of another.
struct MadeUp : testing::Test, GamePlayer {
    MadeUp() {
        // Box is an empty place in the middle: the hint goes there, and tests tap it when they
        // mean a press beside the buttons.
        addTemplate("Doubling",
                    "<Doubling over='RoundFrame'><Image name='Box' size='200 100'><Text name='Txt' to='fill'/></Image>"
                    "</Doubling>");
        nextRules = {};
        nextRows = Outcome::RightWrong;
        tutorial = hinted = "";
    }
    void play(const char* topic = "Addition", const char* text = "txt_1DigitAdd", const char* hints = "") {
        // The counts start anew with each game, so a test that plays several can compare them for
        // one game at a time.
        verdicts = records = 0;
        Way button{
            .topic = topic, .slot = 1, .name = text, .screen = "Doubling", .title = "txt_1DigitAdd", .hints = hints};
        ASSERT_TRUE(Games::play(button));
        wait(1);
    }
    Doubling& game() { return *Games::screen()->get<Doubling>(); }
    // Does nothing if the right choice isn't fully there, so tests wait before calling it and
    // loops simply call it again.
    void tapRight() {
        auto right = find("Options")->get<AnswerOptions>()->rightOption();
        if (right->scale().x > 0.5f) say("tap " + right->name);  // else it is coming or going
    }
    bool isOver() { return Game::isOver(); }
};
}  // namespace

TEST_F(MadeUp, ChoicesKeypadSkipReplayResultAndList) {
    play();
    tapRight();
    wait(2.5);
    say("tap AnswerType");  // keypad
    wait(0.7);
    say("key 9");
    say("key 9");  // wrong
    wait(2.5);
    // The question answered with 99 is still open and stays counted as wrong; the skip leads on to
    // question 2, whose answer is 16. The skip itself adds no record, so there are five records
    // for five questions.
    say("tap Key_skip");
    wait(2);
    say("key 1");
    // Replay empties what is typed. Otherwise the 1 before it and the 1 after it would make 11, a
    // slip.
    say("tap Replay");
    say("key 1");  // while the button still bounces
    say("key 6");
    wait(2.5);
    say("tap AnswerType");
    for (int i = 0; i < 2; ++i) {
        wait(1.5);
        tapRight();
        wait(2);
    }
    wait(2);
    ASSERT_TRUE(isOver());
    EXPECT_EQ(game().outcome().right, 4);
    EXPECT_EQ(game().outcome().wrong, 1);
    EXPECT_EQ(records, 5);
    say("tap WrongScore");
    wait(1);
    EXPECT_TRUE(find("AnswerList"));
    say("back");
    wait(1);
    say("tap PlayAgain");
    wait(2);
    EXPECT_FALSE(isOver());
    EXPECT_EQ(game().outcome().right, 0);
    EXPECT_EQ(game().state().state, Round::Open);
}

TEST_F(MadeUp, APressBesideTheButtonsGoesOnAtOnce) {
    play();
    wait(1);
    tapRight();
    wait(0.5);
    // Half a second after a right answer it is still being shown. Pausing and resuming must not
    // cut that short, but a press on an empty place does.
    EXPECT_EQ(game().state().question, 0);
    say("tap Pause");  // a button does only its own work
    wait(0.5);
    say("tap Resume");
    wait(0.6);
    EXPECT_EQ(game().state().question, 0);
    say("tap Box");  // the answers leave
    wait(0.45);
    EXPECT_EQ(game().state().question, 1);
}

TEST_F(MadeUp, DrummingOnAWrongAnswerIsOneSlipAndAnotherAnswerCountsAtOnce) {
    play();
    wait(1);
    auto right = find("Options")->get<AnswerOptions>()->rightOption();
    // Option_1 unless that is the right one, then Option_2, so the choice is wrong wherever the
    // answer was dealt.
    std::string wrong = right->name == "Option_1" ? "Option_2" : "Option_1";
    for (int i = 0; i < 5; ++i) {
        say("tap " + wrong);
        wait(0.2);
    }
    // Five taps on the same wrong choice within a second are judged once. Another choice need not
    // wait for the slip to finish and is judged at once.
    EXPECT_EQ(verdicts, 1);
    tapRight();
    EXPECT_EQ(verdicts, 2);
    EXPECT_EQ(game().outcome().right, 1);
}

TEST_F(MadeUp, AWrongAnswerChosenAgainWhileItStillTremblesStaysInItsPlace) {
    // By this rule the same question can be answered wrongly three times in a row.
    nextRules.choices.retries = Retries::UntilRight;
    play();
    wait(1);
    auto right = find("Options")->get<AnswerOptions>()->rightOption();
    auto wrong = find(right->name == "Option_1" ? "Option_2" : "Option_1");
    const Vec place = wrong->anchoredPosition();
    for (int i = 0; i < 3; ++i) {
        say("tap " + wrong->name);
        wait(0.45);
        say("tap Box");  // the next try comes at once
        wait(0.1);
    }
    wait(1);
    EXPECT_EQ(verdicts, 3);
    // The place is compared exactly. If the trembling started from wherever the choice stood just
    // then, each early try would leave it a little further off.
    EXPECT_EQ(wrong->anchoredPosition(), place);
}

TEST_F(MadeUp, TimeRunsOnlyWhileTheQuestionCanBeSeen) {
    nextRules.secondsPerQuestion = 10;
    play();
    wait(3);
    int left = game().state().secondsLeft();
    say("tap Pause");
    // A minute of pause is far more than the ten seconds of a question, so any time lost to it
    // would show at once.
    wait(60);
    say("tap Resume");
    wait(0.5);
    EXPECT_NEAR(game().state().secondsLeft(), left, 1);
    // 80 seconds are enough for five questions of ten seconds each and the changes between them.
    // Nobody answers, so all five run out and count as skipped.
    wait(80);
    EXPECT_TRUE(isOver());
    EXPECT_EQ(game().outcome().skipped, 5);
}

TEST_F(MadeUp, OnlyTheTimesTableBelongsToTheTimeOfAnAnswer) {
    play();
    wait(1);
    say("tap Pause");
    wait(100);
    say("tap Resume");
    wait(1);
    Screens::open("TimesTable")->get<TimesTablePopup>()->show(7);
    wait(30);
    say("tap Close");
    wait(1);
    tapRight();
    wait(1);
    // The question could be seen for 1 + 1 seconds before the pause and 1 second after it; then
    // come 30 seconds of the times table and 1 more, 34 in all. The 100 seconds of pause are left
    // out.
    EXPECT_NEAR(AnswerReport::report().back().answers.back().seconds, 34, 2);
}

TEST_F(MadeUp, KeysCountOnlyWhileTheQuestionIsOpenAndOnTop) {
    play();
    if (game().usesChoices()) say("tap AnswerType");
    wait(1);
    say("tap Pause");
    wait(0.5);
    // Two keys would make a whole answer. If the game heard them under the pause, verdicts would
    // be 1 after resuming.
    say("key 9");
    say("key 9");
    say("tap Resume");
    wait(0.5);
    EXPECT_EQ(verdicts, 0);
    say("key 1");
    say("key 2");
    say("key 9");  // the answer is given
    say("key 9");
    EXPECT_EQ(verdicts, 1);
    wait(2);
    EXPECT_EQ(game().state().question, 1);
}

TEST_F(MadeUp, AnyOrderOfAnythingEndsWithCountsThatAddUp) {
    // A fixed seed, so the same mixture of presses comes in each run and a failure can be
    // repeated.
    Random dice(3);
    for (int round = 0; round < 40; ++round) {
        SCOPED_TRACE(round);
        nextRules = {};
        // Every third round is also pressed for time, so questions can run out in the middle of
        // anything.
        nextRules.secondsPerQuestion = round % 3 == 0 ? 5 : 0;
        play();
        for (int step = 0; step < 400 && !isOver() && find("SafeArea"); ++step) {
            static const char* const buttons[] = {"Option_1", "Option_2", "Option_3", "Option_4", "Key_1",
                                                  "Key_2",    "Key_10",   "Key_skip", "Replay",   "AnswerType",
                                                  "Pause",    "Resume",   "No"};
            // Of twenty numbers, 13 press a button, one goes back, one loses and regains the
            // focus, and five type a digit. Yes isn't among the buttons, so the question whether
            // to leave is not answered with it.
            int what = dice.below(20);
            if (what < 13) {
                try {
                    say(std::string("tap ") + buttons[what]);
                } catch (const Failed&) {  // not there now
                }
            } else if (what == 13) {
                say("back");
            } else if (what == 14) {
                world().input.onFocus.raise(false);
                world().input.onFocus.raise(true);
            } else {
                say(std::string("key ") + static_cast<char>('0' + dice.below(10)));
            }
            wait(dice.below(4) * 0.4);
        }
        // What lies on top is closed first, since the choices and keys below it don't count until
        // then. Then right choices or the key 1 bring the round to its end.
        for (int i = 0; i < 400 && !isOver(); ++i) {  // whatever is open now: finish it
            if (find("Resume"))
                say("tap Resume");
            else if (find("No"))
                say("tap No");
            else if (find("Options"))
                tapRight();
            else
                say("key 1");
            wait(1);
        }
        ASSERT_TRUE(isOver());
        wait(1);
        Outcome outcome = game().outcome();
        // Whatever was pressed, each of the five questions ends up in exactly one of the three
        // counts.
        EXPECT_EQ(outcome.right + outcome.wrong + outcome.skipped, 5);
        // Each judged answer is described once. With a time limit the skipped questions are
        // described as well, though judge was not asked about them.
        EXPECT_EQ(records, verdicts + (nextRules.secondsPerQuestion > 0 ? outcome.skipped : 0));
        say("tap Home");
        wait(1);
        ASSERT_TRUE(find("MainScreen"));
        ASSERT_FALSE(find("SafeArea"));
    }
}

namespace {
bool hasHand(Player& player) { return static_cast<bool>(player.find("Hand_ClickParent")); }
}  // namespace

// What each way of leaving or staying does, with two taps instead of one.
TEST_F(MadeUp, DoubleTapsAndBackLeaveOnlyTheGame) {
    // Each text is a chain of presses, for example Pause and then Home. The word back is the key
    // of the device, the others are buttons.
    for (std::string way :
         {"Pause Home", "Pause Resume", "Home Yes", "Home No", "Pause back", "back Yes", "back back"}) {
        SCOPED_TRACE(way);
        play();
        std::istringstream words(way);
        for (std::string word; words >> word;) {
            std::string tap = word == "back" ? "back" : "tap " + word;
            say(tap);
            // The second press follows so quickly that it meets a screen that is just opening or
            // closing. It must not fall through to what lies below.
            wait(0.02);
            try {
                say(tap);
            } catch (const Failed&) {  // it is gone already
            }
            wait(0.8);
        }
        // From the pause Home leaves at once, while Home or back in the game asks first and needs
        // a Yes.
        bool left = way.ends_with("Yes") || way == "Pause Home";
        EXPECT_EQ(static_cast<bool>(find("SafeArea")), !left);
        EXPECT_EQ(static_cast<bool>(find("MainScreen")), left);
        EXPECT_FALSE(find("QuitPopup"));
        if (!left) {
            // Not only is the game still there, nothing is left lying over it. It is then left, so
            // the next chain begins in the menu.
            EXPECT_TRUE(Screens::isOnTop(game()));
            GameBar::leaveGame();
        }
    }
}

TEST_F(MadeUp, AButtonPressedAtTheVeryEndDoesNotCoverTheResult) {
    for (const char* button : {"Pause", "Home"}) {
        play();
        for (int i = 0; i < 5; ++i) {
            wait(1.5);
            tapRight();
            // After the last answer the wait is longer, so the press comes in the last moment
            // before the result, when the game is not yet over.
            wait(i < 4 ? 1 : 1.35);
        }
        ASSERT_FALSE(isOver());
        say(std::string("tap ") + button);
        wait(1);
        EXPECT_TRUE(isOver());
        // Losing the focus pauses a game that is being played. Here it is over, so no pause may
        // cover the result.
        world().input.onFocus.raise(false);
        wait(1);
        EXPECT_TRUE(isOver());
        say("back");
        wait(1);
        EXPECT_TRUE(find("MainScreen"));
    }
}

TEST_F(MadeUp, WhoHasLeftSinceThePressThatBeganItFindsItPaused) {
    // The focus is gone before the game opens, so the game can't hear of the loss and has to look
    // for itself.
    world().input.focus(false);
    wait(0.1);
    play();
    EXPECT_EQ(Screens::topName(), "PausePopup");
}

TEST_F(MadeUp, LeavingAnExamByPauseEndsIt) {
    ExamSettings settings;
    settings.topic = "Addition";
    settings.ways = {"txt_1DigitAdd"};
    settings.questionCount = 3;
    settings.isTimed = true;
    settings.minutes = 1;
    ASSERT_TRUE(Exam::start(settings));
    askNextExamQuestion();
    wait(1);
    std::string clock = textOf("TestClock");
    wait(2);
    // Shows that the clock of the exam really runs, so that stopping it later means something.
    EXPECT_NE(textOf("TestClock"), clock);
    say("tap Pause");
    wait(1);
    EXPECT_FALSE(find("Vibration"));
    // The whole path is given because the bar of the game has a button called Home as well.
    say("tap PausePopup/Frame/Card/Buttons/Home");
    wait(1);
    EXPECT_FALSE(Exam::isRunning());
    // Longer than the exam's one minute. Its clock must not run out after the exam has ended and
    // bring something up over the menu.
    wait(70);
    EXPECT_TRUE(find("MainScreen"));
}

TEST_F(MadeUp, AnIdleChildIsShownTheTutorial) {
    tutorial = "KeysHelp";  // any screen
    play();
    const int choices = Children::get(Games::way(), answeredByChoices);
    // With the second in play() this makes 19 seconds without a press, and 2 more make 21: the
    // hand comes at about 20.
    wait(18);
    EXPECT_FALSE(hasHand(*this));
    wait(2);
    EXPECT_TRUE(hasHand(*this));
    say("tap Option_1");
    wait(0.1);
    EXPECT_FALSE(hasHand(*this));
    // A press takes the hand away and the waiting starts again from there.
    wait(24);
    EXPECT_TRUE(hasHand(*this));
    // A copy, to be compared after the tutorial. Looking something up must change neither the
    // question nor the way of answering, on the screen or as stored.
    Round before = game().state();
    say("tap Tutorial");
    wait(30);
    EXPECT_FALSE(hasHand(*this));
    Screens::close(Screens::topScreen());
    wait(1);
    EXPECT_EQ(game().state().state, Round::Open);
    EXPECT_EQ(game().state().question, before.question);
    EXPECT_EQ(game().state().choices, before.choices);
    EXPECT_EQ(Children::get(Games::way(), answeredByChoices), choices);
}

// After a slip the explanation draws attention, but not to a child that comes from there.
TEST_F(MadeUp, NobodyIsSentBackToAnExplanation) {
    tutorial = "KeysHelp";  // any screen
    for (const bool looksItUp : {false, true}) {
        play();
        wait(1);
        say(find("Options")->get<AnswerOptions>()->rightOption()->name == "Option_1" ? "tap Option_2" : "tap Option_1");
        if (looksItUp) {
            wait(0.5);
            say("tap Tutorial");
            wait(1);
            ASSERT_EQ(Screens::topName(), tutorial);
            Screens::close(Screens::topScreen());
        }
        bool isPointing = false;
        // Looks thirty times in three seconds, because a button that swings passes through
        // rotation 0 and a single look could miss it.
        for (int i = 0; i < 30; ++i, wait(0.1)) isPointing |= hasHand(*this) || find("Tutorial")->rotation() != 0;
        EXPECT_EQ(isPointing, !looksItUp);
        leave();
    }
}

// Whatever can be pressed is pressed, in any order, and more than once.
TEST_F(MadeUp, AnyButtonsLeadToAMenuThatWorks) {
    Random dice(11);
    tutorial = "KeysHelp";
    int results = 0;
    for (int round = 0; round < 15; ++round) {
        SCOPED_TRACE(round);
        nextRules = {};
        nextRules.secondsPerQuestion = round % 3 == 0 ? 4 : 0;
        play();
        for (int step = 0; step < 300 && !find("MainScreen"); ++step) {
            pressAnything(dice);
            // Counts the steps on which a result was showing, not the rounds. It is there to make
            // sure that the presses got that far at all.
            results += isOver();
        }
        // The loop may also have ended by its number of steps, with the game still open.
        leave();
        ASSERT_TRUE(find("MainScreen"));
        // Gives anything that was still waiting to happen the time to do so; the menu must stay on
        // top.
        wait(5);
        ASSERT_EQ(Screens::topName(), "MainScreen");
        ASSERT_FALSE(find("SafeArea"));
    }
    EXPECT_GT(results, 5);
}

// The answer stands faintly in the cell until the child has once found one of that kind.
TEST_F(MadeUp, AHintComesUntilItIsUnderstood) {
    struct {
        // Each kind is stored under the key of its topic. Three of them end in a comma, but the
        // percentage is stored as 0,2.
        const char *topic, *button, *kind, *key, *stored;
    } cases[] = {
        {"Algebra", "txt_FindX", "Easy", "isShowHintAnswerHelpAlgebra", "Easy,"},
        {"Exponentiation", "txt_Learnign", "Learnign", "isShowHintAnswerHelpExponent", "Learnign,"},
        {"Geometry", "txt_FindPerimeter", "Medium", "isShowHintAnswerHelpPerimeterGeometry", "Medium,"},
        {"Percentage", "txt_Percentage", "2", "PercentageHintHelpCompleteStatus", "0,2"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.topic);
        hinted = c.kind;
        play(c.topic, c.button, c.key);
        // The game gives its hint on the keypad only.
        if (game().usesChoices()) say("tap AnswerType");
        wait(1);
        ASSERT_TRUE(find("HintObject"));
        // The first question asks for the double of 6, so the hint is 12.
        EXPECT_EQ(textOf("HintObject"), "12");
        say("key 9");
        say("key 9");
        wait(2);
        EXPECT_TRUE(find("HintObject"));  // that was wrong
        say("key 1");
        say("key 2");
        wait(2);
        // The next question is already open here, and it comes without a hint because the first
        // was answered.
        EXPECT_FALSE(find("HintObject"));
        EXPECT_EQ(Children::get(StoredText{c.key}), c.stored);
        GameBar::leaveGame();
        // Played a second time to see that what was learnt is stored and outlasts the game.
        play(c.topic, c.button, c.key);
        if (game().usesChoices()) say("tap AnswerType");
        wait(1);
        EXPECT_FALSE(find("HintObject"));
        GameBar::leaveGame();
    }
}

TEST_F(MadeUp, TheListShowsWhatWasRightAndHowManyTriesItTook) {
    play();
    for (int i = 0; i < 5; ++i) {
        wait(1.5);
        // Question 1 gets a wrong answer first and is then answered rightly below, so all five end
        // up right and one of them was retried.
        if (i == 1) {
            say(find("Options")->get<AnswerOptions>()->rightOption()->name == "Option_1" ? "tap Option_2"
                                                                                         : "tap Option_1");
            wait(3);
        }
        tapRight();
        wait(1.5);
    }
    wait(1);
    ASSERT_TRUE(isOver());
    EXPECT_EQ(textOf("RightScore/Retried/Txt"), "1");
    say("tap RightScore");
    wait(1);
    EXPECT_TRUE(find("obj_0/Icon"));
    EXPECT_FALSE(find("obj_0/Icon_retry"));
    EXPECT_FALSE(find("obj_1/Icon"));
    // The number beside the icon is how often it was tried wrongly first.
    EXPECT_EQ(textOf("obj_1/Icon_retry/Txt"), "1");
    // The text is that of stored(1), with the result marked as right.
    EXPECT_EQ(find("obj_1/Answer")->getBelow<ExpressionRow>()->expression(), "1+1=<right>2</right>");
}

TEST_F(MadeUp, TheResultHasTheRowsOfItsGame) {
    struct {
        Outcome::Rows rows;
        std::string shown;
    } cases[] = {{Outcome::RightWrong, "RightScore WrongScore"},
                 {Outcome::RightWrongSkipped, "RightScore WrongScore SkippedScore"},
                 {Outcome::RightRetried, "RightScore WrongScore"},
                 {Outcome::RightOnly, "RightScore"},
                 {Outcome::Picture, "daily_challenge"}};
    for (auto& c : cases) {
        SCOPED_TRACE(c.shown);
        nextRows = c.rows;
        play();
        // The result is asked for directly. Which rows it has depends on the game, not on its
        // answers, so none need be given.
        Game::live()->showResult();
        wait(2);
        std::string shown;
        // The parts are looked for in a fixed order, so one text shows both a row that is missing
        // and one too many.
        for (const char* part : {"RightScore", "WrongScore", "SkippedScore", "daily_challenge"})
            if (find(part)) shown += (shown.empty() ? "" : " ") + std::string(part);
        EXPECT_EQ(shown, c.shown);
        // With RightRetried the second row is still WrongScore, but it is labelled as retried.
        if (find("WrongScore"))
            EXPECT_EQ(textOf("WrongScore/Txt"), c.rows == Outcome::RightRetried ? "Retried" : "Wrong");
        say("tap Home");
        wait(1);
    }
}

TEST(Result, PraisesByTheShareOfRightAnswers) {
    struct {
        int right, total;
        const char* praise;
        // 91 of 100 is just enough for the best praise, while 10 of 11, about 90.9 percent, is
        // not, so the share isn't rounded up. 2 of 10 still earns a star and 0 of 10 none. A round
        // without questions is treated like one without right answers.
        int stars;
    } cases[] = {{10, 10, "txtOutstanding", 3}, {91, 100, "txtOutstanding", 3}, {10, 11, "txtExcellent", 3},
                 {9, 10, "txtExcellent", 3},    {8, 10, "txtVeryGood", 2},      {7, 10, "txtGood", 2},
                 {5, 10, "txtYouCanDoIt", 1},   {3, 10, "txtYouCanDoIt", 1},    {2, 10, "txtKeepLearning", 1},
                 {0, 10, "txtKeepLearning", 0}, {0, 0, "txtKeepLearning", 0}};
    for (auto& c : cases) {
        Praise praise = praiseFor(c.right, c.total);
        EXPECT_STREQ(praise.text, c.praise) << c.right << " of " << c.total;
        EXPECT_EQ(praise.stars, c.stars) << c.right << " of " << c.total;
    }
    // Up to 3 guesses in 10 keep the three stars; the fourth costs one, even with every answer
    // right in the end.
    EXPECT_EQ(praiseFor({.right = 10, .total = 10, .guesses = 3}).stars, 3);
    EXPECT_EQ(praiseFor({.right = 10, .total = 10, .guesses = 4}).stars, 2) << "found by trying";
}
