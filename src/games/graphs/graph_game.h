// What the games with graphs share. A graph is completed piece by piece. On a device where nobody has played it a hand
// shows how it is done; later it only points, when a child waits for long.
#pragma once
#include "play/game.h"
#include "store/settings.h"

class GraphGame : public Game {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { newRound(false); }
    void hidden() override { endPlay(); }

    void newRound(bool fromResult) override;
    void endPlay() override;
    Outcome outcome() const override;
    std::string tutorialScreen() const override { return isShowing ? "" : tutorial; }

protected:
    struct Help {
        OnDevice<bool> seen;
        float pointsAfter = 10;  // seconds; 0: never
    };
    GraphGame(std::string tutorial, Help help) : tutorial(std::move(tutorial)), helping(help) {}

    virtual int begin() = 0;               // a new round, of so many pieces
    virtual Ref<Object> next() const = 0;  // where the next piece may go
    virtual void put(Object* place) {}     // it, as the hand does it
    virtual Sequence demonstrate();        // all of it
    virtual void lay() = 0;                // the graph, empty
    virtual void pointOut();               // what comes next
    virtual void complete() { endSoon(1.3f); }

    void placed();                                   // one more piece
    void startOver();                                // none is there
    void refuse(Object* place, bool isSlip = true);  // no piece belongs there now
    bool stopHelp();                                 // whether it was being shown: what the hand did is gone then
    void helpSoon(float more = 0);
    void pointAt(Object* target);
    TimedWait aLook() const { return seconds(1.3f); }
    bool takesTaps() const;  // on the graph; not once it is complete
    Ref<Object> hand;
    bool isShowing = false;  // how it is done

private:
    bool hasSeenHow();
    void help();
    void forgive();
    void resized(Vec);
    std::string tutorial;
    Help helping;
    int done = 0, total = 0, retried = 0;
    bool hasSlipped = false;  // since the last piece
    Ref<Object> target, refused;
};
