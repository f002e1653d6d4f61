/*
 * Fills both halves of the screen at the end of a duel, from the outcomes that the live DuelGame
 * keeps. Each half is compared with the other one, so exactly one of won, lost and tie shows on
 * it.
 */
#include "games/duel/duel_result.h"

#include "games/duel/duel_game.h"
#include "platform/show/text.h"
#include "shell/audio.h"

static Registered<DuelResultScreen> registered;

void DuelResultScreen::fields(Fields& f) {
    ResultScreen::fields(f);
    f("players", players);
}

// Only right answers decide.
void DuelResultScreen::started() {
    auto duel = Game::live()->object->get<DuelGame>();
    for (int i : {0, 1}) {
        const Outcome &own = duel->outcomeOf(i), &other = duel->outcomeOf(1 - i);
        // players must follow the numbering of outcomeOf(), 0 and then 1.
        auto half = players[i];
        auto write = [&](const char* row, int count) {
            half->findDeep(row)->find("ScoreTxt")->get<Text>()->set(std::to_string(count));
        };
        write("Right", own.right);
        write("Wrong", own.wrong);
        write("Skipped", own.skipped);
        half->findDeep("TxtWin")->setActive(own.right > other.right);
        half->findDeep("TxtLost")->setActive(own.right < other.right);
        half->findDeep("TxtTie")->setActive(own.right == other.right);
        half->findDeep("Trophy")->setActive(own.right > other.right);
        // With 5 right each, both halves get the nib and neither the trophy.
        half->findDeep("Nib")->setActive(own.right <= other.right);
    }
    Audio::play("opening");
}
