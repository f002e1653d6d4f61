// Find x and balanced equations, played to their result in every way that they can be asked and answered.
#include <gtest/gtest.h>

#include "engines/expressions/evaluator.h"
#include "game_player.h"
#include "games/equations/find_number_game.h"
#include "platform/data/characters.h"
#include "platform/data/preferences.h"
#include "play/exam_run.h"
#include "play/replay.h"
#include "store/exam.h"

namespace {
// Opens find x and balanced equations and writes their answers box by box. The overridden answer()
// reads from the game what belongs in the next box, so playRound can play either kind without
// knowing its steps.
struct EquationPlayer : GamePlayer {
    explicit EquationPlayer(const std::string& start = "start language=EN") : GamePlayer(start) {
        // Marks the help about signs as shown, so that it doesn't lie over the keys.
        // SignsCanBeTyped sets it back to 0 because it wants to see it.
        say("set isShowAutoSignHelp 1");
    }
    Ref<FindNumberGame> game() { return Games::screen()->get<FindNumberGame>(); }

    // Levels are written one after the other in one string, "012" for three of them. They are set
    // before the game opens, like the way of answering.
    void open(const std::string& topic, const std::string& button, const std::string& element,
              const std::string& levels, bool byChoices) {
        say("set " + topic + "/" + element + "/questionDigits " + levels);
        say("set " + topic + "/" + button + "/isAnsType4Option " + (byChoices ? "1" : "0"));
        ASSERT_TRUE(openByName(topic + "/" + button));
        waitForTurn();
    }
    // Odd presses tap the key on the screen and even ones use the keyboard, so both get tested
    // within the same answer.
    void press(const std::string& sign) { say((++pressed % 2 ? "tap Key_" : "key ") + sign); }
    void answer(bool right) override {
        if (game()->usesChoices()) return GamePlayer::answer(right);
        // Goes on until the question is no longer open, which may be at a slip or at the end.
        // Twenty keys are the limit, so that keys which do nothing can't keep it here for good.
        for (int keys = 0; keys < 20 && game()->state().state == Round::Open; ++keys) {
            const StepBox& box = game()->work().now();
            if (box.kind == StepBox::Sign) {
                // Signs have keys of their own. A wrong one is a minus in place of a plus, and a
                // plus in place of anything else.
                say("tap Key_" + (right ? box.text : box.text == "+" ? "-" : "+"));
                continue;
            }
            // What is written so far tells which digit is next: with "1" in a box for "18" the
            // length is 1, and that digit is the 8. A wrong digit is one more, and 9 becomes 1, so
            // a wrong one is never 0.
            char digit = box.text[game()->work().textOf(0, game()->work().box()).size()];
            press(std::string(1, right ? digit : digit == '9' ? '1' : static_cast<char>(digit + 1)));
        }
    }
    int pressed = 0;
};

// The left side must have a value of its own. Without that check two sides that can't be worked
// out would count as equal.
bool isTrue(const std::string& equation) {
    auto sides = split(equation, "=");
    auto value = wholeValue(sides[0]);
    return sides.size() == 2 && value && value == wholeValue(sides[1]);
}
}  // namespace

TEST(EquationGames, EveryLevelEndsWithAllRight) {
    const struct {
        const char *topic, *button, *element;
        std::vector<std::string> levels;
    } all[] = {
        {"Algebra", "txt_Addition", "AdditionMode", {"0", "1", "20", "012"}},
        {"Algebra", "txt_Subtraction", "SubtractionMode", {"0", "21"}},
        {"Algebra", "txt_Multiplication", "MultiplicationMode", {"1", "2", "12"}},
        {"Algebra", "txt_Division", "DivisionMode", {"0", "1", "01"}},
        {"Algebra", "txt_Easy", "EasyMode", {"0"}},
        {"Addition", "txt_BalanceEquation", "BalanceEquation", {"1", "32", "123"}},
        {"Subtraction", "txt_BalanceEquation", "BalanceEquation", {"2", "13"}},
        {"Multiplication", "txt_BalanceEquation", "BalanceEquation", {"1", "2"}},
        {"Division", "txt_BalanceEquation", "BalanceEquation", {"1", "21"}},
        {"BODMAS", "txt_BalanceEquation", "BalanceEquation", {"1", "123"}},
    };
    EquationPlayer game("start language=AR size=1136x640");
    int played = 0;
    for (const auto& way : all)
        for (const std::string& levels : way.levels) {
            SCOPED_TRACE(std::string(way.topic) + " " + way.button + " " + levels);
            // Of three games in a row the third is asked with choices. There are 24 games, so 8
            // are answered by choices and 16 by writing.
            game.open(way.topic, way.button, way.element, levels, ++played % 3 == 0);
            game.playRound([](int) { return true; });
            ASSERT_TRUE(game.hasResult());
            EXPECT_EQ(game.game()->outcome().right, 10);
            game.goHome();
        }
    for (const KeptAnswer& answer : reported()) {
        EXPECT_EQ(answer.status, 1);
        bool isFindX = answer.topic == "Algebra";
        // Find x keeps its answer after a semicolon, balanced equations after a "#". "_+7=6+3#2"
        // becomes "2+7=6+3", which is 9 on both sides. What the child gave must be the same
        // number.
        auto parts = split(answer.equation, isFindX ? ";" : "#");
        ASSERT_EQ(parts.size(), 2u) << answer.equation;
        EXPECT_TRUE(isTrue(replaced(parts[0], isFindX ? "x" : "_", parts[1]))) << answer.equation;
        EXPECT_EQ(answer.given, parts[1]);
    }
}

// Four boxes are filled: a number, the minus that comes by itself, a number with a slip and the
// result. The slip is found only when the last box is full, and the second try begins at the box
// that has it.
TEST(EquationGames, TheFirstSlipIsWhereTheSecondTryBegins) {
    EquationPlayer game;
    game.open("Algebra", "txt_Addition", "AdditionMode", "2", false);
    const StepEntry& work = game.game()->work();
    auto box = [&](size_t number) { return work.rows()[0].boxes[number].text; };
    for (char digit : box(0)) game.press(std::string(1, digit));
    EXPECT_EQ(work.textOf(0, 1), "-") << "signs fill themselves";
    // No digit of this box is right, but the result after it is. So the first slip is in the third
    // box, number 2.
    for (char digit : box(2)) game.press(std::string(1, digit == '9' ? '1' : static_cast<char>(digit + 1)));
    EXPECT_EQ(game.game()->state().state, Round::Open) << "the answer counts when all is written";
    for (char digit : box(3)) game.press(std::string(1, digit));
    game.wait(0.1);
    EXPECT_EQ(game.game()->state().questions[0].slips, 1);
    game.waitForTurn();
    // The first number and its sign stay, while the wrong number and the result after it are gone.
    // answer(true) goes on from there.
    EXPECT_EQ(work.written(0), box(0) + "-");
    game.answer(true);
    game.waitForTurn();
    EXPECT_EQ(game.game()->state().questions[0].mark, Mark::Right);
    EXPECT_EQ(game.game()->state().question, 1);
}

TEST(EquationGames, AfterTheLastSlipTheRightWayStandsThereAndTheReportKeepsTheSlip) {
    EquationPlayer game("start language=EN seed=8");
    game.say("set isRetryQuestionOn 1");  // no second tries
    game.open("Algebra", "txt_Subtraction", "SubtractionMode", "0", false);
    const StepEntry& work = game.game()->work();
    // A copy, taken before the answer, so the texts compared below are those of the question that
    // was asked.
    const auto boxes = work.rows()[0].boxes;
    game.answer(false);
    game.wait(0.5);
    // The report has the slip half a second after it. The right way appears on the board later,
    // and must not take the place of what the child wrote.
    EXPECT_NE(reported().at(0).given.find("<wrong>"), std::string::npos) << reported().at(0).given;
    EXPECT_EQ(game.game()->state().question, 0);
    game.wait(1);
    // After another second each box shows its right text, and the game still stays at this
    // question, so there is time to read it.
    for (size_t box = 0; box < boxes.size(); ++box) EXPECT_EQ(work.textOf(0, static_cast<int>(box)), boxes[box].text);
    EXPECT_EQ(game.game()->state().question, 0);
}

// Filling in signs is switched off by the button that the help points at. From then on the keys
// change with the box: signs where a sign is due, digits elsewhere.
TEST(EquationGames, SignsCanBeTyped) {
    EquationPlayer game;
    game.say("set isShowAutoSignHelp 0");
    game.open("Algebra", "txt_Division", "DivisionMode", "0", false);
    game.say("wait for SignsHelp");  // it shows which button to tap
    game.wait(0.6);
    game.say("tap Signs");
    EXPECT_FALSE(Preferences::get(signsFilled));
    game.wait(0.6);
    for (char digit : game.game()->work().now().text) game.press(std::string(1, digit));
    EXPECT_EQ(game.game()->work().now().text, "×");
    EXPECT_FALSE(game.find("Key_1"));
    game.say("tap Key_×");
    EXPECT_TRUE(game.find("Key_1"));
    // Takes the sign back although the next box had begun, so a × is due once more.
    game.say("tap Key_10");
    game.wait(0.1);
    EXPECT_EQ(game.game()->work().now().text, "×");
    // Answer 0 is a slip and the others are right. All ten questions still count as right, thanks
    // to the second try.
    game.playRound([](int answer) { return answer != 0; });
    EXPECT_EQ(game.game()->outcome().right, 10);
}

TEST(EquationGames, BoxesAndFilmFollowTheChildsOwnOrder) {
    EquationPlayer game;
    fixEquation("x-5=18");
    game.open("Algebra", "txt_Subtraction", "SubtractionMode", "0", false);
    fixEquation("");
    // The child writes 5 and then 18, where 18 + 5 would do as well. The second number gets the
    // wider box, and the film has to say x = 5 + 18 in that order. The non-breaking spaces of its
    // text are replaced for the comparison.
    for (const char* digit : {"5", "1", "8"}) game.press(digit);
    EXPECT_GT(game.find("ans_10")->size().x, game.find("ans_8")->size().x);
    game.say("tap Tutorial");
    game.wait(1);
    EXPECT_EQ(replaced(game.textOf("Page_0"), "\u00A0", " "), "x = 5 + 18");
}

TEST(EquationGames, BalancedOnesAreTypedUntilTheyAreRight) {
    EquationPlayer game;
    game.open("BODMAS", "txt_BalanceEquation", "BalanceEquation", "2", false);
    // Three slips in a row leave the same question there. It counts as right in the end, with the
    // three tries kept beside it.
    for (int i = 0; i < 3; ++i) {
        game.answer(false);
        game.wait(0.1);
        game.waitForTurn();
        EXPECT_EQ(game.game()->state().question, 0);
    }
    game.playRound([](int) { return true; });
    EXPECT_EQ(game.game()->outcome().right, 10);
    EXPECT_EQ(game.game()->outcome().answers.at(0).retries, 3);
}

TEST(EquationGames, AnExamSaysNothingAboutTheAnswer) {
    EquationPlayer game;
    ExamSettings settings;
    settings.topic = "Addition";
    settings.ways = {"txt_BalanceEquation"};
    settings.questionCount = 4;
    settings.byChoices = true;
    ASSERT_TRUE(Exam::start(settings));
    askNextExamQuestion();
    for (int i = 0; i < 4; ++i) {
        game.waitForTurn();
        // Only the third answer is wrong. Nothing on the screen tells so, since the totals stay
        // away after each answer, and the report is where it shows: 1, 1, 0, 1.
        game.answer(i != 2);
        game.wait(0.5);
        EXPECT_FALSE(game.find("Totals"));
        game.wait(1);
    }
    const auto& answers = Exam::reports().at(0).answers;
    ASSERT_EQ(answers.size(), 4u);
    for (size_t i = 0; i < 4; ++i) EXPECT_EQ(answers[i].status, i == 2 ? 0 : 1) << answers[i].equation;
}

// chooseForExam gives the place of a question that may be asked, or -1 if there is none. It
// remembers what it chose, so the order of these lines matters.
TEST(EquationGames, ATestAsksNoQuestionTurnedRound) {
    EquationPlayer game;
    ASSERT_TRUE(Exam::start({.topic = "Addition", .ways = {"txt_BalanceEquation"}}));
    EXPECT_EQ(chooseForExam({"_+7=6+3#2"}, false), 0);
    // 7 + 2 = 3 + 6 is the question before with both sides turned round, so it is refused. In the
    // next line it is passed over for the one at place 1.
    EXPECT_EQ(chooseForExam({"7+_=3+6#2"}, false), -1);
    EXPECT_EQ(chooseForExam({"7+_=3+6#2", "_+7=4+5#2"}, false), 1);
    // 5 - 4 = 1 and 5 - 1 = 4 use the same numbers but are different questions, and so are the two
    // divisions. Turning round concerns none of them.
    for (const char* other : {"5-4=1", "5-1=4", "6/3=2", "6/2=3"}) EXPECT_EQ(chooseForExam({other}, false), 0) << other;
}
