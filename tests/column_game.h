// Plays the games on the column board as a child does, by every way of answering in turn.
#pragma once
#include "game_player.h"
#include "platform/show/text.h"
#include "play/column/written_game.h"

// Answers either by choices, which the base class handles, or digit by digit on the column board,
// where each key is also a check that the sum stays in its place.
struct ColumnPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    Ref<WrittenGame> column() { return Games::screen()->get<WrittenGame>(); }

    void type(const std::string& digits) {
        // The count goes on from call to call, so even single digits alternate: the first is
        // tapped on the board's key, the second comes from the keyboard.
        for (char digit : digits) say((++typed % 2 ? "tap Key_" : "key ") + std::string(1, digit));
    }

    int typed = 0;

    // All of the sum can be seen, and nothing lies on it.
    void expectTidyBoard() {
        auto board = find("Board")->get<ColumnBoard>();
        Rect panel = find("Panel")->worldRect();
        for (Object* row : find("Board")->children())
            for (Object* cell : row->children()) {
                Rect taken = cell->worldRect(), seen = intersected(taken, panel);
                EXPECT_NEAR(seen.width(), taken.width(), 0.1) << row->name << cell->name;
                EXPECT_NEAR(seen.height(), taken.height(), 0.1) << row->name << cell->name;
            }
        for (const char* other : {"Direction", "Carries", "Table", "Clock", "TimeTrack", "Nib"})
            if (auto shown = find(other); shown && (!shown->get<Text>() || !textOf(other).empty()))
                EXPECT_TRUE(board->leavesFree(shown->worldRect())) << other;
    }
    Rect placeOfSum() { return find("Board")->get<ColumnBoard>()->cell(0)->worldRect(); }

    void answer(bool right) override {
        auto game = column();
        if (game->usesChoices()) return GamePlayer::answer(right);
        // The limit ends the loop if wrong digits never complete the work.
        for (int keys = 0; !game->work().isComplete() && keys < 200; ++keys) {
            const ColumnEntry& work = game->work();
            const ColumnCell& cell = work.plan().cells[work.plan().order[work.cursor()]];
            const std::string& written = work.textOf(work.cursor());
            // The next digit is the one after those already written; the minimum keeps the index
            // inside the text when the cell is full.
            char digit = cell.text[std::min(written.size(), cell.text.size() - 1)];
            // Wrong by one, and always a single digit: 4 becomes 5, 9 becomes 1.
            if (!right) digit = digit == '9' ? '1' : static_cast<char>(digit + 1);
            Rect before = placeOfSum();
            type(std::string(1, digit));
            EXPECT_EQ(placeOfSum(), before) << work.sum().text() << ": the board jumps";
        }
    }
};
