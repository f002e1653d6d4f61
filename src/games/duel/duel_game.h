// Two children at one screen: each has a half, both see the same question, and the first right answer wins it.
#pragma once
#include "games/duel/duel_player.h"

class DuelGame : public Game {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { newRound(false); }
    void hidden() override { cancelCalls(); }

    void newRound(bool fromResult) override;
    void endPlay() override { cancelCalls(); }
    Outcome outcome() const override { return outcomeOf(0); }
    const Outcome& outcomeOf(int player) const { return players[player]->score; }

    void onAnswer(Object* option, std::string answer);
    Sequence onPause(Object* button);
    Sequence onHome(Object* button);

private:
    void tick();  // every second, while it is the children's turn
    void runClock();
    void onScreenChange(std::string) { runClock(); }
    void ask();
    void leave();
    void finishQuestion();
    void showProgress();

    std::vector<Ref<DuelPlayer>> players;
    Ref<Object> timeLeft;
    std::vector<DuelQuestion> questions;
    size_t question = 0;
    int startsIn = 0, secondsPerQuestion = 0, secondsLeft = 0;
    bool isOpen = false;
};
