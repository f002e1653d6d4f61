// The buttons that all games share, around the area that the game's own screen is put into.
#pragma once
#include "shell/screens.h"

class GameBar : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void shown() override;
    void hidden() override;
    bool mayClose() override { return false; }  // the game on it answers

    Sequence onPause(Object* pressed);
    Sequence onHome(Object* pressed);
    void onReplay(Object* pressed);
    Sequence onTutorial(Object* pressed);
    Sequence switchInput(Object* pressed);  // choices or keypad

    // A child who does nothing for a while, or has made a slip, is shown the tutorial button: by a hand once in a run,
    // or `always`; else the button itself moves.
    static void pointAtTutorial(bool always);
    static void stopPointing();
    static void beginQuestion();  // one that hasn't been explained yet

    // Play ends: the game stops everything, the menu comes back.
    static void leaveGame();

private:
    void focusChanged(bool has);
    void showPause();
    void explainReplay();
    void topChanged(std::string);
    void followGame();
    static Ref<GameBar> current();  // around the running game
    Ref<Object> tools, replay, tutorial, answerType, hand;
    bool isExplaining = false;  // a past answer from the report
};
