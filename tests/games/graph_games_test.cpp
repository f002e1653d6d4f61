// Graphs are completed piece by piece: cells of a bar, points of a line, slices of a pie.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/graphs/bar_graph_game.h"
#include "games/graphs/line_graph_game.h"
#include "games/graphs/pie_chart_game.h"
#include "platform/data/preferences.h"
#include "platform/world/world.h"
#include "play/result.h"
#include "shell/gate.h"

namespace {
// Plays as a child would, by taps on named places, but reads the solution from the game's own
// round to know where to tap.
struct GraphPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    template <class Kind>
    Ref<Kind> game() {
        return Games::screen()->get<Kind>();
    }
    // A failed ASSERT leaves only this helper; the test that called it goes on.
    void open(const std::string& button) {
        ASSERT_TRUE(openByName("Graph/txt_" + button));
        wait(6);
    }
    // Columns are counted from 0 here but from 1 in the names, while rows begin at 1 in both:
    // tapCell(0, 2) taps Cell_1_2.
    void tapCell(int column, int row) { tap("Cell_" + std::to_string(column + 1) + "_" + std::to_string(row)); }
    void tap(const std::string& place) {
        say("tap " + place);
        wait(1.1);
    }
    int placed() { return Game::live()->outcome().right; }

    void playBars() {
        auto heights = game<BarGraphGame>()->round().heights;
        for (size_t column = 0; column < heights.size(); ++column)
            for (int row = 1; row <= heights[column]; ++row) tapCell(static_cast<int>(column), row);
    }
    void playPoints() {
        auto points = game<LineGraphGame>()->round().points();
        // The row of a point is counted from 0, that of a cell from 1, so row 2 is tapped as cell
        // row 3.
        for (auto point : points) tapCell(point.column, point.row + 1);
    }
    void playPie() {
        auto pie = game<PieChartGame>();
        // A share has to be chosen by its box before any slice takes its colour. The next slice is
        // asked for again after each tap, because it depends on what is coloured by then.
        for (size_t share = 0; share < pie->chart().shares.size(); ++share) {
            tap("Question_Box_" + std::to_string(share + 1));
            while (!pie->round().isFinished(static_cast<int>(share)))
                tap("PieChart_Circle_" + std::to_string(pie->round().nextSlice()));
        }
    }
};
}  // namespace

TEST(GraphGames, AreCompletedAndExplained) {
    const struct {
        const char* button;
        void (GraphPlayer::*play)();
    } games[] = {{"Graph1Mode", &GraphPlayer::playBars},
                 {"LineGraphMode", &GraphPlayer::playPoints},
                 {"PieChartMode", &GraphPlayer::playPie}};
    for (const char* screen : {"start language=EN", "start language=AR size=1136x640"}) {
        GraphPlayer game(screen);
        for (const auto& [button, play] : games) {
            SCOPED_TRACE(std::string(screen) + " " + button);
            game.open(button);
            for (int round = 0; round < 3; ++round) {
                (game.*play)();
                game.wait(8);
                ASSERT_TRUE(game.hasResult());
                Outcome outcome = Game::live()->outcome();
                EXPECT_TRUE(outcome.right == outcome.total && outcome.total >= 2);
                game.wait(1);
                game.say("tap PlayAgain");
                game.wait(2);
                // A new round must not inherit what was placed in the one before.
                EXPECT_EQ(game.placed(), 0);
            }
            game.say("tap Tutorial");
            game.wait(1);
            EXPECT_EQ(Screens::topName(), Game::live()->tutorialScreen());
            game.stage().picture();
            game.say("back");
            game.wait(1);
            game.leave();
        }
    }
}

TEST(GraphGames, AWrongPlaceIsRefused) {
    GraphPlayer game;
    game.open("Graph1Mode");  // the first one has bars of 1, 2 and 3
    // This is the second cell of the bar of 2, tapped while the first one is still empty.
    game.tapCell(1, 2);
    EXPECT_EQ(game.placed(), 0) << "bars grow from below";
    game.tapCell(0, 1);
    // The first bar has a height of 1, so only the tap before this one counts.
    game.tapCell(0, 2);
    EXPECT_EQ(game.placed(), 1) << "higher than there are shapes";
    // Tapping a cell that is filled already neither counts again nor takes it back.
    game.tapCell(0, 1);
    EXPECT_EQ(game.placed(), 1);
    game.leave();

    game.open("PieChartMode");
    game.tap("PieChart_Circle_0");
    EXPECT_EQ(game.placed(), 0) << "no colour is chosen";
    game.playPie();
    Gate::open();  // as after a popup that came before the result
    // The pie is complete here, and one more tap on a coloured slice must not keep the result from
    // coming.
    game.tap("PieChart_Circle_0");
    EXPECT_TRUE(game.hasResult());
}

TEST(GraphGames, TryingAllPlacesEarnsNoThreeStars) {
    GraphPlayer game;
    game.open("LineGraphMode");
    auto points = game.game<LineGraphGame>()->round().points();
    // Climbs each column to its point: for a point in row 3, counted from 0, three taps miss and
    // the fourth hits. All points are found in the end, so only the misses can cost the stars.
    for (auto point : points)
        for (int row = 1; row <= point.row + 1; ++row) game.tapCell(point.column, row);
    Outcome outcome = Game::live()->outcome();
    EXPECT_EQ(outcome.right, outcome.total);
    EXPECT_LT(praiseFor(outcome).stars, 3);
}

TEST(GraphGames, TheFirstTimeAHandShowsHow) {
    GraphPlayer game;
    game.open("LineGraphMode");
    // The hand has placed points by itself, and they count for as long as the child hasn't joined
    // in.
    EXPECT_GE(game.placed(), 1);
    game.say("expect no Tutorial");
    auto point = game.game<LineGraphGame>()->round().points().back();
    game.tapCell(point.column, point.row + 1);
    EXPECT_EQ(game.placed(), 1) << "only the child's own";
    EXPECT_TRUE(Preferences::get(lineGraphHelpSeen));
    game.say("expect Tutorial");
    // Without any tap the hand comes back, even though the help is marked as seen.
    game.wait(12);
    game.say("expect Hand");  // it waits for long
    game.leave();

    game.open("PieChartMode");
    game.wait(10);
    // Unlike on the line graph, nothing counts as placed while the hand shows the pie.
    EXPECT_EQ(game.placed(), 0);
    game.say("expect Hand");
    game.tap("Question_Box_1");
    // Choosing a colour is enough to send the hand away; no slice has to be tapped.
    game.say("expect no Hand");
    game.leave();

    game.open("Graph1Mode");
    game.wait(25);
    EXPECT_FALSE(game.hasResult()) << "the hand has coloured it all, the child nothing";
    EXPECT_EQ(game.placed(), 0);
    game.tapCell(0, 1);
    EXPECT_EQ(game.placed(), 1);
}

TEST(GraphGames, WhoComesBackWhileTheLineIsDrawnCanGoOnAtOnce) {
    GraphPlayer game;
    game.open("LineGraphMode");
    game.playPoints();
    // Losing the focus and getting it back brings up the pause with its Resume button, while the
    // line is still being drawn.
    for (bool has : {false, true}) world().input.focus(has), game.wait(0.1);
    game.say("tap Resume");
    game.wait(0.6);
    EXPECT_EQ(Screens::topName(), "LineGraphGame");
    for (int row : {1, 2}) game.tapCell(0, row);  // stops nothing
    game.wait(4);
    ASSERT_TRUE(game.hasResult());
    // The two taps made after the last point must not be held against the child as slips.
    EXPECT_EQ(Game::live()->outcome().retried, 0);
}

TEST(GraphGames, TheHandArrivesOnATurnedScreen) {
    GraphPlayer game("start size=720x1280");
    ASSERT_TRUE(openByName("Graph/txt_PieChartMode"));
    game.wait(2.5);  // it is on its way to the first slice
    const auto hand = game.find("Hand");
    const Vec before = hand->worldPosition();
    game.wait(0.1);
    // Makes sure that the hand is still moving, or turning the screen now would prove nothing
    // about its way.
    ASSERT_NE(hand->worldPosition(), before);
    game.say("resize 1280 720");
    game.wait(1);
    const auto pie = game.find("Panel")->getBelow<PieBoard>();
    // The hand's place is turned into the board's own coordinates, so the check holds wherever the
    // new layout puts the pie.
    EXPECT_TRUE(pie->object->rect().contains(pie->object->fromWorld(hand->worldPosition())));
}
