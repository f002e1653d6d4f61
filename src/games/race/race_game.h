// A car drives into boards with true equations and past those with false ones, faster and faster. It is played on a
// wide screen: a phone is turned for it.
#pragma once
#include "games/race/loop_background.h"
#include "games/race/race.h"
#include "platform/input/receiver.h"
#include "play/game.h"

class CarJump : public Receiver {  // wherever a finger comes down on the landscape
public:
    void pressed(const Touch&) override;
};

class RaceGame : public Game {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;
    void frame() override;
    bool needsFrames() const override { return isOnTop(); }
    void hidden() override { cancelCalls(); }
    void destroyed() override;

    void newRound(bool fromResult) override { load(); }
    bool canBePaused() const override { return state == Running; }
    void paused() override;
    bool mayClose() override;
    Outcome outcome() const override;
    Ref<Control> firstControl() const override;

    void onCar(Object* pressed, std::string car);
    Sequence onPauseButton(Object* pressed);  // start, pause, or once more
    Sequence onClose(Object* pressed);
    void jump();
    const Race& rules() const { return race; }

private:
    enum State { Choosing, Running, Over };
    void setCar(const std::string& car);
    void load();
    void show(State now);
    void onKey(KeyPress key);
    float carX() const;  // from the left edge
    void moveCar(float seconds);
    void moveBoards();
    Ref<Object> signOf(const Race::Board& board);
    void right(const Race::Board& board);
    void crash(const Race::Board& board);
    void counted();
    void celebrate();
    void storeHighScore();

    struct Sign {
        int number;
        Ref<Object> object;
    };
    Race race;
    State state = Choosing;
    std::vector<Ref<LoopBackground>> layers;
    std::vector<Sign> signs;
    std::vector<Ref<Object>> flying;  // sums on their way to the score
    Ref<Object> road, car, body, wheel1, wheel2, lowSign, highSign, playButton, carPanel, gameOverPanel, hint, best,
        cheer;
    Ref<class Text> score, highScore, lastScore, hintText;
    Ref<class Sparks> sparks, confetti;
    Ref<class Nib> nib;
    std::string chosenCar = "1";
    double time = 0;
    float wheelAngle = 0;
    int recordBefore = 0;  // this run
};
