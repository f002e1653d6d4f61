// Balloons with sums rise, and those that make the number in the corner want to be popped.
#pragma once
#include "boards/nib.h"
#include "games/balloons/balloon.h"
#include "games/balloons/balloon_feed.h"
#include "play/game.h"

class BalloonGame : public Game {
public:
    void fields(Fields& f) override;
    void started() override { newRound(false); }
    void hidden() override { cancelCalls(); }
    void frame() override;
    bool needsFrames() const override { return isOnTop(); }

    void newRound(bool fromResult) override;
    void endPlay() override { cancelCalls(); }
    Outcome outcome() const override;
    Ref<Control> firstControl() const override;

    void onBalloon(Object* pressed);

private:
    std::vector<Ref<Balloon>> balloons() const;  // those that can be popped
    void launch();
    float freeColumn();
    Sequence poppedRight(Ref<Balloon> balloon);
    Sequence poppedWrong(Ref<Balloon> balloon);
    Sequence blastAll();
    void sparkle(const Balloon& balloon);
    void pointAt(Ref<Balloon> balloon);
    void endHelp();

    Ref<Object> sky, pattern, cornerNumber, hand;
    Ref<class Sparks> sparks;
    Ref<Nib> nib;
    BalloonFeed feed;
    int wanted = 0, total = 10, rightCount = 0, wrongCount = 0;
    int arrived = 0;  // right ones that have arrived
    int made = 0, lastColumn = -1;
    float nextIn = 0;
    double time = 0;
    bool isFirstTime = false, waitsForChild = false, isWon = false;
};
