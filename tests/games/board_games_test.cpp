// Games in which a child looks for the next move on a board.
#include <gtest/gtest.h>

#include <map>

#include "game_player.h"
#include "games/additup/add_up_game.h"
#include "games/bingo/bingo_game.h"
#include "games/maketen/make_ten_game.h"
#include "games/tiles/tiles_game.h"
#include "platform/device/device.h"
#include "platform/world/world.h"
#include "play/result.h"
#include "store/children.h"

namespace {
// Opens one board game with its helps either seen already or still new, then follows whatever move
// the game itself names next. So a test can play without knowing what lies on the board.
struct BoardPlayer : GamePlayer {
    explicit BoardPlayer(const std::string& button, bool isFirstTime = false,
                         const std::string& settings = "start language=EN")
        : GamePlayer(settings) {
        // Stored before openByName, so that the game finds them when it starts.
        for (const auto& help : {addUpHelpSeen, bingoHelpSeen, tilesHelpSeen}) Children::set(help, !isFirstTime);
        // Make Ten keeps a count here and not a yes or no: 0 is a child who is new to it, 3 one
        // who has been shown enough.
        say("set Make10HintHelpCompleteStatus " + std::string(isFirstTime ? "0" : "3"));
        EXPECT_TRUE(openByName(button));
        wait(2);
    }
    template <class Kind = BoardGame>
    Ref<Kind> game() {
        // Looked up afresh at each call, so it is the game that is live now, also after another
        // one was opened.
        return Game::live()->object->get<Kind>();
    }
    // With nothing left to tap it just waits, so a loop may go on calling it until the result
    // comes.
    void tapNext() {
        if (std::string name = next(); !name.empty()) say("tap " + name);
        wait(0.3);
    }
    // Where the game has no move to offer, its first control is taken instead. Callers get a name
    // either way and must be ready for an empty one.
    std::string next() {  // nothing: all is done
        auto move = game()->nextMove();
        auto first = game()->firstControl();
        return move ? move->name : first ? first->object->name : "";
    }
    // Arrows until the focus is there.
    void choose(const std::string& name) {
        auto isThere = [&] { return world().focus.chosen() && world().focus.chosen()->object->name == name; };
        // The arrows are drawn by chance, so this needs no idea of how the focus travels over a
        // board. 3000 keys with 0.02 after each make at most 60 of waiting.
        for (int keys = 0; keys < 3000 && !isThere(); ++keys) {
            say("key " + dice.pick(std::vector<std::string>{"Left", "Right", "Up", "Down"}));
            wait(0.02);
        }
        // A failed ASSERT leaves choose but not its caller, which goes on to press Enter on
        // whatever has the focus.
        ASSERT_TRUE(isThere()) << name;
    }
    // Begun with a fixed number and shared by choose and the tests that tap or draw at random.
    Random dice{7};
};

// As they are called, and how many moves they take at most.
struct BoardCase {
    const char* button;
    // A bound and not a goal: the loops stop as soon as there is a result, and a game that hangs
    // fails its test instead of running on.
    int moves;
};
// FunMath/txt_MakeNumbers isn't here because it is played by lines between two cells; TenPlayer
// below does that.
constexpr BoardCase cases[] = {
    {"FunMath/txt_AdditupMode", 90}, {"FunMath/Bingo", 60}, {"FunMath/txt_ClearTheNumber", 90}};
}  // namespace

TEST(BoardGames, CanBePlayedToTheEndAndAgain) {
    for (const BoardCase& each : cases) {
        SCOPED_TRACE(each.button);
        BoardPlayer player(each.button);
        // The second round runs on what PlayAgain has set up, so anything left over from the first
        // one shows here.
        for (int round = 0; round < 2; ++round) {
            for (int i = 0; i < each.moves && !player.hasResult(); ++i) {
                player.tapNext();
                player.wait(0.9);
            }
            // The last move may be made while its result is still on the way, so it gets up to ten
            // more waits.
            for (int i = 0; i < 10 && !player.hasResult(); ++i) player.wait(1);
            ASSERT_TRUE(player.hasResult());
            EXPECT_GT(player.game()->outcome().right, 0);
            player.wait(1);
            player.say("tap PlayAgain");
            player.wait(3);
            // Zero again, where the line before PlayAgain wanted more than zero: the new round
            // must not inherit the old outcome.
            EXPECT_EQ(player.game()->outcome().right, 0);
        }
    }
}

// Random taps must bring the game to an end too, within 1500 of them, but not to full praise.
TEST(BoardGames, WhoeverTapsAnythingEarnsNoThreeStars) {
    for (const char* button : {"FunMath/txt_AdditupMode", "FunMath/Bingo"}) {
        SCOPED_TRACE(button);
        BoardPlayer player(button);
        for (int taps = 0; taps < 1500 && !player.hasResult(); ++taps) {
            // Collected anew for each tap, since a control from the last list may have left the
            // board by now.
            auto all = player.game()->object->findDeep("Board")->allBelow<Control>();
            try {
                if (!all.empty()) player.say("tap " + player.dice.pick(all)->object->name);
            } catch (const Player::Failed&) {  // it is still falling
            }
            player.wait(0.3);
        }
        ASSERT_TRUE(player.hasResult());
        EXPECT_LT(praiseFor(player.game()->outcome()).stars, 3);
    }
}

// Fills six places of the tray without making three alike, so that one is left. The seventh place
// must then look different, and normal again once a tile goes back.
TEST(TilesGame, TheLastFreePlaceWarns) {
    BoardPlayer player("FunMath/txt_ClearTheNumber");
    // Tells a warning by comparison with the first place, so the test doesn't depend on a certain
    // colour.
    auto warns = [&] {
        auto colourOf = [&](const char* place) { return player.find(place)->get<Image>()->colour(); };
        return colourOf("Slot_7") != colourOf("Slot_1");
    };
    std::map<std::string, int> taken;
    int count = 0;
    for (auto* tile : player.find("Board")->allBelow<NumberTile>()) {
        const std::string name = tile->object->name;
        // Tiles that don't lie on top are passed over before anything is counted. Of each number
        // two are taken: for 4, 4, 4 the count before the tap is 0, 1, 2, and the third is
        // skipped.
        if (!name.starts_with("Top") || taken[player.textOf(name)]++ >= 2) continue;  // three would leave
        // Checked before each tap, thus with none to five tiles in the tray.
        EXPECT_FALSE(warns());
        player.say("tap " + name);
        player.wait(0.5);
        if (++count == 6) break;
    }
    EXPECT_TRUE(warns());
    // Back to five tiles and two free places.
    player.say("tap Undo");
    player.wait(0.5);
    EXPECT_FALSE(warns());
}

// The same way through the games as by taps, but each move has to be reached with the arrows. It
// shows that no control a child needs is out of reach for the focus.
TEST(BoardGames, CanBePlayedByKeys) {
    for (const BoardCase& each : cases) {
        SCOPED_TRACE(each.button);
        BoardPlayer player(each.button);
        for (int i = 0; i < each.moves && !player.hasResult(); ++i) {
            if (std::string name = player.next(); !name.empty()) {
                player.choose(name);
                player.say("key Enter");
            }
            // As long as tapNext and the wait after it take together, 0.3 and 0.9, so the bounds
            // in cases hold here as well.
            player.wait(1.2);
        }
        for (int i = 0; i < 10 && !player.hasResult(); ++i) player.wait(1);
        EXPECT_TRUE(player.hasResult());
    }
}

// A new child sees the hand and no Tutorial button. Once the guided moves are done the two change
// places, and the hand returns after a while without a tap.
TEST(BoardGames, TheFirstTimeAHandLeadsAndLaterItComesWhenNothingHappens) {
    for (const BoardCase& each : cases) {
        SCOPED_TRACE(each.button);
        BoardPlayer first(each.button, true);
        first.wait(2);
        EXPECT_TRUE(first.find("Hand"));
        EXPECT_FALSE(first.find("Tutorial"));
        // Twelve guided moves are the limit; the button tells that the guidance is over.
        for (int i = 0; i < 12 && !first.find("Tutorial"); ++i) {
            first.wait(2.5);
            first.tapNext();
        }
        EXPECT_TRUE(first.find("Tutorial"));
        EXPECT_FALSE(first.find("Hand"));
        // Nothing is tapped in this time, which is what calls the hand back.
        first.wait(12);
        EXPECT_TRUE(first.find("Hand"));
        first.goHome();
        Children::add("Mira", true);  // the next child of the device
        // The constructor isn't used again, so nothing marks the helps as seen or unseen for this
        // child: the hand has to come from a fresh start.
        openByName(each.button);
        first.wait(4);
        EXPECT_TRUE(first.find("Hand"));
    }
}

// The hint plays in Room/Play beside the real game. Its controls must be hidden, and neither
// turning the screen nor closing it may change the score.
TEST(BoardGames, TheHintShowsACopyThatNobodyPlaysWith) {
    for (const char* button :
         {"FunMath/txt_AdditupMode", "FunMath/Bingo", "FunMath/txt_ClearTheNumber", "FunMath/txt_MakeNumbers"}) {
        SCOPED_TRACE(button);
        BoardPlayer player(button);
        player.tapNext();  // much is still moving
        // Kept after the first tap, so that the comparison at the end covers just the time of the
        // hint.
        const int right = player.game()->outcome().right;
        player.say("tap Tutorial");
        player.wait(0.4);
        EXPECT_TRUE(player.find("Room/Play"));
        player.wait(1.5);
        ASSERT_TRUE(player.find("Close"));
        for (const Control* control : player.find("Room/Play")->allBelow<Control>()) EXPECT_FALSE(control->isShown());
        // Turned while the hint is open, because both the copy and the game behind it have to be
        // laid out again.
        player.stage().resize({1136, 640});
        player.wait(1.5);
        player.say("back");
        player.wait(0.5);
        EXPECT_FALSE(player.find("Close"));
        EXPECT_EQ(player.game()->outcome().right, right);
    }
}

TEST(AddItUp, ChosenBlocksCanBeGivenBackAndTooMuchIsDropped) {
    BoardPlayer player("FunMath/txt_AdditupMode");
    std::string first = player.game()->nextMove()->name;
    auto isChosen = [&](const std::string& name) { return player.find(name)->get<AddUpBlock>()->isChosen; };
    player.say("tap " + first);
    EXPECT_TRUE(isChosen(first));
    player.say("tap " + first);  // too quick to be meant
    EXPECT_TRUE(isChosen(first));
    player.wait(0.6);
    player.say("tap " + first);
    EXPECT_FALSE(isChosen(first));
    // A buzz is how the game tells that the sum went too high, so the loops below run until this
    // number changes.
    int buzzes = Device::vibrations();
    for (int column = 0; column < 5 && Device::vibrations() == buzzes; ++column)
        for (int row = 0; row < 4 && Device::vibrations() == buzzes; ++row) {
            auto block = player.find("Block_" + std::to_string(column) + "_" + std::to_string(row));
            // Small blocks are left out, so each tap adds at least 4.
            if (block->get<AddUpBlock>()->value > 3) player.say("tap " + block->name);
            if (player.game()->outcome().right > 0) return;  // they made it by chance
        }
    // Too much drops the whole choice, not just the block that was tapped last.
    for (auto* block : player.find("Board")->allBelow<AddUpBlock>()) EXPECT_FALSE(block->isChosen);
    EXPECT_EQ(player.game()->outcome().right, 0);
}

TEST(AddItUp, BlocksFallIntoTheGaps) {
    BoardPlayer player("FunMath/txt_AdditupMode");
    for (int i = 0; i < 3; ++i) player.tapNext();
    player.wait(3);
    for (int column = 0; column < 5; ++column) {
        bool isAbove = false;
        // Runs over the rows 3, 2, 1, 0. The first empty one sets isAbove, and a block after it
        // fails: with blocks in 3 and 1 but none in 2, the one in 1 should have fallen.
        for (int row = 4; row-- > 0;) {
            auto block = player.find("Block_" + std::to_string(column) + "_" + std::to_string(row));
            EXPECT_FALSE(block && isAbove);
            isAbove = isAbove || !block;
            // No offset left means that the block has come to rest in its place.
            if (block) EXPECT_EQ(block->anchoredPosition(), Vec());
        }
    }
}

TEST(BingoGame, ATapBeforeTheFirstSumIsNoSlip) {
    BoardPlayer player("FunMath/Bingo");
    player.game()->newRound();
    player.wait(0.5);
    // Two different cards, so that at least one of them would be wrong for whatever sum comes
    // first.
    for (const char* card : {"BingoCard_1", "BingoCard_2"}) player.say("tap " + std::string(card));
    player.wait(2);
    EXPECT_EQ(player.game()->outcome().total, 0);
}

TEST(BingoGame, AWrongCardCountsNothing) {
    BoardPlayer player("FunMath/Bingo");
    // The return type is spelled out because a lambda would otherwise return a copy of the board.
    auto rules = [&]() -> const BingoBoard& { return player.game<BingoGame>()->rules(); };
    int target = rules().target();
    std::string right = player.game()->nextMove()->name;
    player.say("tap " + std::string(right == "BingoCard_1" ? "BingoCard_2" : "BingoCard_1"));
    player.wait(1);
    EXPECT_EQ(rules().right, 0);
    EXPECT_EQ(rules().target(), target);
    player.say("tap " + right);
    player.wait(2);
    EXPECT_EQ(rules().right, 1);
    // The numbers on a board are all different, so another square always means another target.
    EXPECT_NE(rules().target(), target);
}

TEST(ClearItGame, TilesComeBackFromTheTray) {
    BoardPlayer player("FunMath/txt_ClearTheNumber");
    auto game = player.game<TilesGame>();
    Vec place = game->nextMove()->worldPosition();
    std::string tile = game->nextMove()->name;
    player.say("tap " + tile);
    player.wait(0.5);  // the next one may lie under it
    player.say("tap " + game->nextMove()->name);
    player.wait(0.5);
    EXPECT_EQ(game->rules().tray.size(), 2u);
    EXPECT_TRUE(player.find(tile)->isWithin(player.find("Tray")));
    // The focus is put on the button that is about to be greyed out, for the last check: it must
    // have moved on to something usable.
    world().focus.choose(&*player.find("Undo")->get<Control>());
    // Two tiles lie in the tray, and one comes back with each tap.
    for (int i = 0; i < 2; ++i) {
        player.say("tap Undo");
        player.wait(0.5);
    }
    EXPECT_TRUE(game->rules().tray.empty());
    EXPECT_NEAR((player.find(tile)->worldPosition() - place).length(), 0, 0.5f);
    EXPECT_THROW(player.say("tap Undo"), Player::Failed);  // greyed out
    EXPECT_TRUE(world().focus.chosen()->isUsable());
}

// The place is measured on the wide screen first. Then the tile is taken on the tall one and the
// screen turned during its way back, so a goal worked out before the turn would be wrong.
TEST(ClearItGame, ATileOnItsWayBackFindsItsPlaceOnATurnedScreen) {
    BoardPlayer player("FunMath/txt_ClearTheNumber");
    auto turnTo = [&](Vec pixels) {
        player.stage().resize(pixels);
        player.wait(0.5);
    };
    const std::string tile = player.game()->nextMove()->name;
    turnTo({1136, 640});
    const Vec place = player.find(tile)->worldPosition();
    turnTo({640, 1136});
    player.say("tap " + tile);
    player.wait(0.5);
    player.say("tap Undo");
    // No wait between Undo and this, or the tile would have arrived already.
    turnTo({1136, 640});
    EXPECT_NEAR((player.find(tile)->worldPosition() - place).length(), 0, 0.5f);
}

namespace {
struct TenPlayer : BoardPlayer {
    explicit TenPlayer(bool isFirstTime = false) : BoardPlayer("FunMath/txt_MakeNumbers", isFirstTime) {}
    const TenGrid& grid() { return game<MakeTenGame>()->rules(); }
    // Cells are numbered row by row, five to a row: 7 is Cell_1_2.
    static std::string cell(int at) { return "Cell_" + std::to_string(at / 5) + "_" + std::to_string(at % 5); }
    void draw(int from, int to) {
        say("drag " + cell(from) + " to " + cell(to));
        wait(0.1);
    }
    void finishLevel(bool byKeys = false) {
        while (grid().unfound() && !hasResult()) {
            // Copied, because drawing the line changes the grid that the pointer was asked from.
            TenGrid::Line line = *grid().unfound();
            if (byKeys) {
                // The keys go from the last cell to the first, the drag the other way, so both
                // directions are used.
                choose(cell(line.back()));
                say("key Enter");
                choose(cell(line.front()));
                say("key Enter");
                wait(0.1);
            } else {
                draw(line.front(), line.back());
            }
            // More lines may be planted than the level asks for, so unfound alone wouldn't end the
            // loop, and the result comes a little later.
            if (static_cast<int>(grid().found.size()) >= grid().level.lines) break;
        }
        wait(2);
    }
    std::string stored() { return Children::choice("FunMath", "Make10Mode", "LevelCount"); }
};
}  // namespace

TEST(MakeTenGame, EveryLevelLeadsToTheNext) {
    TenPlayer player;
    EXPECT_EQ(player.stored(), "1");
    for (int level = 1; level <= 3; ++level) {
        const std::string goal = player.textOf("Title");
        player.finishLevel(level == 2);
        ASSERT_TRUE(player.hasResult());
        // The first level asks for five lines, the later ones for ten.
        EXPECT_EQ(player.game()->outcome().total, level == 1 ? 5 : 10);
        EXPECT_EQ(player.textOf("GameName"), goal) << "not the next one";
        EXPECT_EQ(player.stored(), std::to_string(level + 1));
        player.say("tap PlayAgain");
        player.wait(2);
        EXPECT_TRUE(player.grid().found.empty());
    }
}

TEST(MakeTenGame, WhoeverDrawsAnythingEarnsNoThreeStars) {
    TenPlayer player;
    for (int lines = 0; lines < 2000 && !player.hasResult(); ++lines)
        player.draw(player.dice.below(TenGrid::cells), player.dice.below(TenGrid::cells));
    // The last line may have finished the level just before the loop ran out.
    if (!player.hasResult()) player.wait(2);
    ASSERT_TRUE(player.hasResult());
    EXPECT_LT(praiseFor(player.game()->outcome()).stars, 3);
}

// A line that was found already counts as wrong when drawn again. Each must be gone after a
// moment, which leaves one child in Lines; the third leaves a second one there as help.
TEST(MakeTenGame, AWrongLineGoesAndTheThirdOneBringsHelp) {
    TenPlayer player;
    TenGrid::Line right = *player.grid().unfound();
    player.draw(right.front(), right.back());
    EXPECT_EQ(player.grid().found.size(), 1u);
    for (int i = 0; i < 3; ++i) {
        player.wait(1);
        EXPECT_EQ(player.find("Lines")->children().size(), 1u);
        player.draw(right.back(), right.front());  // found already
    }
    player.wait(1);
    EXPECT_EQ(player.grid().found.size(), 1u);
    EXPECT_EQ(player.find("Lines")->children().size(), 2u);
}

TEST(MakeTenGame, ALineBegunByKeysIsTurnedWithTheScreen) {
    TenPlayer player;
    player.choose("Cell_0_0");
    player.say("key Enter");
    // Moves the focus to the next cell, so the open line now spans Cell_0_0 and Cell_0_1 and its
    // middle can be checked after the turn.
    player.say("key Right");
    player.wait(0.2);
    player.stage().resize({1136, 640});
    player.wait(0.5);
    const Vec middle = (player.find("Cell_0_0")->worldPosition() + player.find("Cell_0_1")->worldPosition()) / 2;
    EXPECT_NEAR((player.find("Lines/Line")->worldPosition() - middle).length(), 0, 0.5f);
}

TEST(MakeTenGame, TheHintShowsWhatIsFoundAlready) {
    TenPlayer player;
    const TenGrid::Line line = *player.grid().unfound();
    player.draw(line.front(), line.back());
    player.say("tap Tutorial");
    player.wait(1.5);
    const Object* ring = player.find("Room/Play")->findDeep("Ring");
    ASSERT_TRUE(ring);
    // An empty list makes at(0) throw, so the ring has to draw something in the copy as well.
    EXPECT_TRUE(world().scene.listOf(*ring, {}).items.at(0).shape);
}

TEST(MakeTenGame, TheHandAtTheHintButtonDoesNotComeAlongToTheNextGame) {
    TenPlayer player;
    player.wait(16);
    EXPECT_TRUE(player.find("Hand_ClickParent"));
    // Leaves by the question and not through goHome, while the hand is still showing.
    for (const char* line : {"back", "tap Yes"}) player.say(line), player.wait(1);
    EXPECT_TRUE(openByName("FunMath/txt_ClearTheNumber"));
    player.wait(1);
    EXPECT_FALSE(player.find("Hand_ClickParent"));
}

TEST(MakeTenGame, TheFirstLevelIsShownUntilTheChildHasBegunThreeTimes) {
    TenPlayer player(true);
    for (int times = 1; times <= 3; ++times) {
        player.wait(3.5);
        EXPECT_TRUE(player.find("Hand"));
        player.say("tap Cell_0_0");
        EXPECT_FALSE(player.find("Hand"));
        // The count goes up with the child's tap, not when the hand appears.
        EXPECT_EQ(Children::get(makeTenShown), times);
    }
    player.wait(8);
    EXPECT_FALSE(player.find("Hand"));
}
