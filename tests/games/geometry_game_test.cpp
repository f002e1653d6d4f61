// Geometry as a child plays it, every kind of question to its result.
#include <gtest/gtest.h>

#include <set>

#include "engines/geometry/geometry_maker.h"
#include "game_player.h"
#include "games/geometry/figure_game.h"
#include "games/geometry/lessons.h"
#include "games/geometry/line_game.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "questions/forms/line.h"
#include "store/children.h"

namespace {
// Each character of levels is one level, so "12345" stands for five. A test can take them singly
// or hand over the whole text to mix them in one round. The button holds the setting for choices,
// the element the one for levels.
struct WayToTest {
    const char *button, *element, *levels;
};
// The tests below pick ways by their place: 1 for angles, 2 for area, 3 for perimeter. Another
// order would quietly make them play something else.
constexpr WayToTest ways[] = {{"txt_IdentifyLines", "IdentifyLinesMode", "123"},
                              {"txt_IdentifyAngles", "IdentifyAngleMode", "12345"},
                              {"txt_FindArea", "FindAreaMode", "12"},
                              {"txt_FindPerimeter", "FindPerimeterMode", "12"}};

struct GeometryPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    // Looked up anew at each call, since the screen changes from game to game. It is meant for the
    // figure games; lines and angles are played in a LineGame.
    Ref<FigureGame> figures() { return Games::screen()->get<FigureGame>(); }

    // With choices the common player answers. Otherwise the steps are typed, and 100 rows are more
    // than the working needs, so the typing ends when the question is no longer Open.
    void answer(bool right) override {
        if (round()->usesChoices()) return GamePlayer::answer(right);
        type(right, 100);
    }
    // Types sign by sign until the given row is reached or the question is no longer Open. With
    // rows at 1 just the first row is written and the rest is left to the caller. The limit of 200
    // keys ends the loop if a key has no effect.
    void type(bool right, int rows) {
        for (int keys = 0; keys < 200 && round()->state().state == Round::Open; ++keys) {
            if (figures()->work().row() == rows) return;
            const StepEntry& work = figures()->work();
            const StepBox& box = work.now();
            std::string sign = box.text;
            // A number is typed one sign at a time, and the next one stands where the text typed
            // so far ends. For "12.5" with "12" in the box it is the point.
            if (box.isNumber()) sign = sign.substr(work.textOf(work.row(), work.box()).size(), 1);
            // The wrong sign is of the same kind as the right one but differs from it: a number
            // gets "1", or "2" if "1" is right, and a letter box gets "b", or "a" if "b" is right.
            if (!right) sign = box.isNumber() ? (sign == "1" ? "2" : "1") : sign == "b" ? "a" : "b";
            // Single signs go in turn to the screen's keys and to the real keyboard, so one answer
            // tries both. The point and longer signs are tapped each time.
            bool isOnKeyboard = sign.size() == 1 && sign != ".";
            say((isOnKeyboard && keys % 2 ? "key " : "tap Key_") + sign);
        }
    }
};

// Sets the kind of answer and the levels before opening the way, so that the game starts with
// them. More than one level may be given, as in "123".
void open(GamePlayer& game, const WayToTest& way, const std::string& levels, bool choices = true) {
    game.say(std::string("set Geometry/") + way.button + "/isAnsType4Option " + (choices ? "1" : "0"));
    game.say(std::string("set Geometry/") + way.element + "/modeType " + levels);
    // The help that comes by itself would lie over the question and take the taps. All lessons are
    // therefore written down as seen, each name followed by a comma.
    std::string lessons;  // all seen
    for (bool isPerimeter : {false, true})
        for (LessonName lesson : allLessons(isPerimeter)) lessons += nameOfValue(lesson) + ",";
    // The two ways with shapes have elements that begin with F, those with lines and angles begin
    // with I. Each kind keeps what was seen under a name of its own.
    bool isShapes = way.element[0] == 'F';
    game.say(std::string("set Geometry/") + way.element +
             (isShapes ? "/HelpShownShapes " + lessons : "/HelpShownIn 123"));
    ASSERT_TRUE(openByName(std::string("Geometry/") + way.button));
}
}  // namespace

TEST(Geometry, TheSumOfManySidesStaysInSightWhileItIsWorkedOut) {
    size_t most = 0;
    // Which figures come depends on the seed, so one seed after another is tried until a figure
    // with at least eight sides has been asked. If 19 seeds bring none, the check at the end
    // fails.
    for (int seed = 1; most < 8 && seed < 20; ++seed) {
        GeometryPlayer game("start language=EN seed=" + std::to_string(seed));
        open(game, ways[3], "2", false);
        for (game.waitForTurn(); !game.hasResult(); game.waitForTurn()) {
            most = std::max(most, game.figures()->asked().sideLengths.size());
            // Only the first row is typed, so the sum of the sides stands there while the working
            // is still open.
            game.type(true, 1);
            game.wait(0.5);
            // The board is made larger by 1 on its edges to allow for rounding. The sum is in
            // sight if both its least and its greatest corner lie within.
            const Rect board = game.find("Steps")->worldRect().grownBy(1), sum = game.find("Step_1")->worldRect();
            EXPECT_TRUE(board.contains(sum.min) && board.contains(sum.max)) << game.figures()->work().written(0);
            // Goes on from the second row, as the typing starts from what is already in the boxes.
            game.answer(true);
            game.wait(0.1);
        }
    }
    EXPECT_GE(most, 8u);
}

TEST(Geometry, EveryLevelEndsWithAllRight) {
    GeometryPlayer game;
    // The levels are walked through as characters, up to the zero that ends the text.
    for (const WayToTest& way : ways)
        for (const char* level = way.levels; *level; ++level) {
            SCOPED_TRACE(std::string(way.button) + " " + *level);
            open(game, way, std::string(1, *level));
            game.playRound([](int) { return true; });
            ASSERT_TRUE(game.hasResult());
            EXPECT_EQ(game.round()->outcome().right, 10);
            game.goHome();
        }
}

// Beside 12.57 no 12.56: that is 3.14 × 2².
TEST(Geometry, WhoKnowsPiOtherwiseFindsNoChoiceThatIsRightAndRefused) {
    GeometryPlayer game;
    int circles = 0;
    for (int round = 0; round < 20; ++round) {
        // Area and perimeter take turns. Every fourth round, from round 0 on, is at level 2, so
        // these are rounds of area.
        open(game, ways[2 + round % 2], round % 4 == 0 ? "2" : "1");  // half circles, too
        for (game.waitForTurn(); !game.hasResult(); game.waitForTurn()) {
            const Figure& figure = game.figures()->asked();
            const auto options = game.find("Options")->get<AnswerOptions>();
            const auto right = options->rightOption();
            for (const double pi : {3.14, 3.14159265}) {
                if (figure.circleBlocks == 0) continue;
                ++circles;
                // The answer is reckoned with 22/7, and only the circle's share changes with
                // another pi. For a whole circle of radius 2 the area is 12.57, and (3.14 - 22/7)
                // × 4 is about -0.0114, which gives 12.5586. An option of 12.56 would be nearer
                // than 0.01 and fail.
                const double other = std::stod(figure.answer) + (pi - 22 / 7.) * figure.circlePart * figure.radius *
                                                                    (figure.isPerimeter ? 2 : figure.radius);
                for (const auto& option : options->all())
                    if (option != right) EXPECT_GT(std::abs(std::stod(options->valueOf(&*option)) - other), 0.01);
            }
            // The right option is handed straight to the round, without a tap, so that the many
            // rounds go by quickly.
            game.round()->answer({options->valueOf(&*right), right});
            game.wait(0.1);
        }
        Games::backToMenu();
        game.wait(0.1);
    }
    // If no figure with a circle had come up, the checks above would have been skipped and the
    // test would prove nothing.
    EXPECT_GT(circles, 0);
}

TEST(Geometry, TheWayToEveryFigureCanBeWritten) {
    GeometryPlayer game;
    for (const char* level : {"1", "2"})
        for (const WayToTest& way : {ways[2], ways[3]}) {
            SCOPED_TRACE(std::string(way.button) + " " + level);
            open(game, way, level, false);
            // The first try at each question is a slip and the second is right, so the working is
            // written both ways and all ten still count as right.
            game.playRound([](int answer) { return answer % 2 == 1; });
            ASSERT_TRUE(game.hasResult());
            EXPECT_EQ(game.round()->outcome().right, 10);
            game.goHome();
        }
    // The comma belongs to the search, as it ends the name in the list.
    std::string known = Children::get(StoredText{"isShowHintAnswerHelpPerimeterGeometry"});
    EXPECT_NE(known.find("Hexagon,"), known.npos) << known;  // no more hints for it
}

TEST(Geometry, EqualSidesAreCalledInTheFilmAsTheChildCallsThem) {
    for (const std::string typed : {"a+a+a", "c+a+b"}) {
        GeometryPlayer game;
        auto isEven = [&] {
            const Figure& figure = game.figures()->asked();
            // A set keeps equal lengths once, so a single entry means that all three sides are
            // equal.
            return figure.firstShape == FigureShape::Triangle &&
                   std::set(figure.sideLengths.begin(), figure.sideLengths.end()).size() == 1;
        };
        do {
            open(game, ways[3], "1", false);
            game.waitForTurn();
        } while (!isEven());
        for (const char key : typed) game.say(std::string("tap Key_") + key);
        game.say("tap Tutorial");
        game.wait(1);
        const auto figure = game.find("Figure")->get<GeometryPicture>();
        std::set<float> widths;  // of "a = 8 m"
        // The letter before the length makes the labels differ in width. Rounding to thousandths
        // keeps tiny differences of floats from counting as another width.
        for (const char* side : {"1", "2", "3"}) widths.insert(std::round(1000 * figure->spot(side)().box.width()));
        // After "a+a+a" the sides share one letter and thus one width. After "c+a+b" they have
        // different letters, so there must be more than one width.
        EXPECT_EQ(widths.size() == 1, typed == "a+a+a") << typed;
    }
}

TEST(Geometry, WhatIsNewIsExplainedOnce) {
    GeometryPlayer game;
    game.say("set Geometry/FindAreaMode/isOnceOpen 1");
    for (const char* button : {"txt_IdentifyLines", "txt_FindArea"})
        for (int time : {1, 2}) {
            SCOPED_TRACE(button);
            // Were other shapes to come the second time, their help would rightly open again, and
            // the test could not tell whether the first one was remembered.
            chance() = Random(1);  // the same shapes again
            ASSERT_TRUE(openByName(std::string("Geometry/") + button));
            game.wait(3);
            // One side is made a std::string so that the texts are compared and not their
            // addresses.
            auto help = game.find(button == std::string("txt_FindArea") ? "ShapeHelp" : "LinesHelp");
            EXPECT_EQ(bool(help), time == 1);
            if (help) game.say("tap Close");
            game.wait(2);
            game.say("tap Home");
            game.wait(1);
            game.say("tap Yes");
            game.wait(1);
        }
}

TEST(Geometry, WhoAsksForWhatComesByItselfSeesItOnce) {
    GeometryPlayer game;
    ASSERT_TRUE(openByName("Geometry/txt_FindArea"));
    game.wait(0.8);
    // The help is asked for before it has come by itself. After it is closed, the one that was due
    // must not follow.
    game.say("tap ShapeInfo");
    game.wait(1.5);
    game.say("expect ShapeHelp");
    game.say("back");
    game.wait(0.5);
    game.say("expect no ShapeHelp");
}

TEST(Geometry, FromAFigureOneCanTurnToAllLessons) {
    GeometryPlayer game;
    // All lessons are marked as seen here, so the help opens through the button alone.
    open(game, ways[2], "1");
    game.wait(2);
    game.say("tap ShapeInfo");
    game.wait(1);
    std::string first = game.textOf("Header/Title");
    std::set<std::string> titles;
    // Eight steps must show eight different titles and end at the first again, so the lessons go
    // round in a ring, wherever one enters it.
    for (int i = 0; i < 8; ++i) {
        titles.insert(game.textOf("Header/Title"));
        game.say("tap Next");
        game.wait(0.4);
        // Looked at while the page is still moving: a positive x means that it comes in from the
        // right. The second wait lets it arrive before the next title is read.
        EXPECT_GT(game.find("Window/Page")->anchoredPosition().x, 0) << "the next one comes after this one";
        game.wait(0.6);
    }
    EXPECT_EQ(titles.size(), 8u);
    EXPECT_EQ(game.textOf("Header/Title"), first);
    game.say("tap Close");
    game.wait(1);
    // After the help is closed, the question below must still take an answer.
    game.answer(true);
}

TEST(Geometry, AProtractorIsLaidOnAndTurned) {
    GeometryPlayer game;
    open(game, ways[1], "3");
    game.wait(1);
    game.say("tap Protractor");
    game.wait(1);
    EXPECT_EQ(Screens::topName(), "ProtractorHelp") << "the first time a hand shows how to turn it";
    game.say("back");
    game.wait(1);
    auto figure = game.find("Figure")->get<GeometryPicture>();
    EXPECT_EQ(figure->protractor(), 35);
    game.say("tap TurnLeft");
    game.say("tap TurnLeft");
    game.say("tap TurnRight");
    // A turn to the left adds one degree and a turn to the right takes one away: 35 + 1 + 1 - 1 =
    // 36.
    EXPECT_EQ(figure->protractor(), 36);
    game.answer(true);
    game.wait(4);
    // The protractor is put away with its question and does not lie on the next one.
    EXPECT_FALSE(figure->protractor());
}

TEST(Geometry, WrongAnswersCanBeDrawnAgainFromTheReport) {
    for (const char* screen : {"start language=AR size=1136x640", "start language=HI size=852x1136"}) {
        GeometryPlayer game(screen);
        for (const WayToTest& way : ways) {
            SCOPED_TRACE(way.button);
            open(game, way, way.levels);                                 // all levels in one round
            // Answers 0 and 1 lose the first question and answer 2 wins the second, then it begins
            // again. Three answers go with two questions, so ten questions end with five right and
            // five wrong.
            game.playRound([](int answer) { return answer % 3 == 2; });  // two wrong ones lose a question
            ASSERT_TRUE(game.hasResult());
            EXPECT_EQ(game.round()->outcome().right, 5);
            EXPECT_EQ(game.round()->outcome().wrong, 5);
            game.wait(1);
            game.say("tap WrongScore");
            game.wait(1);
            // The picture is taken while the wrong answers are open, so their figures are really
            // drawn.
            game.stage().picture();
            EXPECT_TRUE(game.find("QuestionTxt/Figure"));
            game.say("back");
            game.goHome();
        }
        for (const TopicAnswers& topic : AnswerReport::report())
            for (const KeptAnswer& answer : topic.answers) {
                ASSERT_TRUE(isReadable(answer)) << answer.equation;
                const auto question = LineForm::read(answer);
                // Answers that are not about lines give no question here, and tasks before
                // FindOnProtractor are not answered with an angle that could be read.
                if (!question || question->task < LineTask::FindOnProtractor) continue;
                // The given answer is read back as an angle and compared with the right one. They
                // must be the same exactly when the answer was kept as right, or the report would
                // draw something else than was judged.
                const bool isSame = LineForm::readAngle(answer.given, *question).answer() == question->answer();
                EXPECT_EQ(isSame, answer.status == Answer::Right) << answer.equation << " " << answer.given;
            }
    }
}

TEST(Geometry, ALevelBeginsEasilyOnce) {
    GeometryPlayer game;
    // Opens the level anew for each round, looks only at its first question and leaves. The
    // comparison adds 1 for each round that begins with 45 degrees.
    auto roundsFrom45Degrees = [&](int rounds) {
        int count = 0;
        for (int i = 0; i < rounds; ++i) {
            open(game, ways[1], "2");
            game.waitForTurn();
            count += Games::screen()->get<LineGame>()->asked().answer() == "45";
            game.leave();
        }
        return count;
    };
    EXPECT_EQ(roundsFrom45Degrees(1), 1);
    // 45 may still come up by chance later on, so the check is only that not all five rounds begin
    // with it.
    EXPECT_LT(roundsFrom45Degrees(5), 5);
}

TEST(Geometry, WhoIsWrongAtTheLastTrySeesTheWholeWay) {
    GeometryPlayer game;
    game.say("set isRetryQuestionOn 1");
    open(game, ways[2], "1", false);
    game.wait(2);
    game.answer(false);
    EXPECT_NE(game.figures()->work().written(0), "");
    game.wait(2);
    const StepEntry& work = game.figures()->work();
    const int last = static_cast<int>(work.rows().size()) - 1;
    // Only the part before the point is looked for, so for an answer of 12.57 it is "12". The last
    // row must hold it although it was never typed.
    EXPECT_NE(work.written(last).find(split(game.figures()->asked().answer, ".")[0]), std::string::npos);
    EXPECT_EQ(game.round()->state().questions[0].mark, Mark::Wrong);
    game.wait(4);
    // The questions are counted from 0, so 1 means that the round has gone on to the second one.
    EXPECT_EQ(game.round()->state().question, 1);
}
