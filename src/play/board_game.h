// Games on a board in which a child looks for the next move. A hand shows one to a child who doesn't find it for a
// while, and the hint button opens the board once more with a good move on it. Such a game knows the next move; the
// rest is here. Its screen holds all that is played with in one object, "play", and a "PointingHand".
#pragma once
#include "play/game.h"

class PointingHand : public Component {
public:
    void frame() override;
    void pointAt(Object* target);  // and stays there, wherever that goes
    void press();                  // it taps no more: what it points at is held, and drawn
    void away();

private:
    Ref<Object> target;
};

class BoardGame : public Game {
public:
    void fields(Fields& f) override;
    void hidden() override { cancelCalls(); }
    void endPlay() override { cancelCalls(); }
    std::string tutorialScreen() const override { return isFirstTime ? "" : hintScreen; }

    virtual Ref<Object> nextMove() { return {}; }  // what the hand points at; none: it stays away
    virtual void markMove(Object& copy) = 0;       // on a copy of `play`, which nobody plays with
    float movesFor() const;                        // seconds, until all that follows from a move has happened
    Ref<Object> play;

protected:
    void helpAfter(float seconds = 10);  // the child has done something: the hand goes, and comes when nothing follows
    virtual void showHelp();
    virtual void noHelp();
    void setFirstTime(bool isFirst);  // the hand leads; the hint button waits
    void rest(float seconds);         // the board takes no taps meanwhile; the buttons around it do
    void movesOn(float seconds);      // without that: only the hint waits
    bool takesTaps() const;
    void moveFocus(const Object& from);  // who plays by keys goes on beside it
    bool isFirstTime = false;
    Ref<PointingHand> hand;

private:
    void help();
    std::string hintScreen;
    double restsUntil = 0, movesUntil = 0;
};

// The popup behind the hint button.
class BoardHint : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;
    void hidden() override { cancelCalls(); }

private:
    void resized(Vec);
    void show();  // the board as it is now
    void mark();
    Ref<Object> room, copy;
};
