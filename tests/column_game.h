// Plays the games on the column board as a child does, by every way of answering in turn.
#pragma once
#include "game_player.h"
#include "play/column/written_game.h"

struct ColumnPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    Ref<WrittenGame> column() { return Games::screen()->get<WrittenGame>(); }

    void type(const std::string& digits) {
        for (char digit : digits) say((++typed % 2 ? "tap Key_" : "key ") + std::string(1, digit));
    }

    int typed = 0;

    void answer(bool right) override {
        auto game = column();
        if (game->usesChoices()) return GamePlayer::answer(right);
        for (int keys = 0; !game->work().isComplete() && keys < 200; ++keys) {
            const ColumnEntry& work = game->work();
            const ColumnCell& cell =
                work.plan().cells[static_cast<size_t>(work.plan().order[static_cast<size_t>(work.cursor())])];
            const std::string& written = work.textOf(work.cursor());
            char digit = cell.text[std::min(written.size(), cell.text.size() - 1)];
            if (!right) digit = digit == '9' ? '1' : static_cast<char>(digit + 1);
            type(std::string(1, digit));
        }
    }
};
