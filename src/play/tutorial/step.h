// One step of a film, told in gestures: each waits until the one before has been seen, and none needs a time of its
// own.
//
//     TutorialStep("9 + 6 = 15").look(nine).look(six, "+").make(2, answer, "1", tens).bring("1", tens, carry, 3);
//
// What is written on the board is a number: how much of the work stands there. The player asks the tutorial to write
// so much, and knows by it what the board looks like before each step.
#pragma once
#include <string>
#include <vector>

#include "boards/spot.h"

class TutorialMarks;

struct Beat {           // something happens
    float seconds = 0;  // how long the child looks at it
    std::function<void(TutorialMarks&)> shows;
    int written = -1;     // so much of the work from now on; -1: as before
    bool goesOn = false;  // the next one ends this gesture
};

struct TutorialStep {
    TutorialStep(std::string caption = "") : caption(caption) {}
    float seconds() const;
    bool isSum() const;        // its caption is nothing else
    std::string told() const;  // the caption to be shown: its words may be broken, its sum not

    TutorialStep& look(Spot at, std::string sign = "");  // at this; the sign says what is done with the one before
    // The same, with the sign on its corner: other digits lie between them, or this one stands above.
    TutorialStep& lookFar(Spot at, std::string sign);
    TutorialStep& rule(Spot at);  // this says so; it isn't part of the sum
    TutorialStep& refuse();       // it can't be done: 5 − 6
    // What was looked at becomes this. A digit that belongs elsewhere stands there as a guest, until it is brought.
    TutorialStep& make(int written, Spot result, std::string guest = "", Spot guestAt = {});
    TutorialStep& bring(std::string text, Spot from, Spot to, int written = -1, std::string becomes = "");
    TutorialStep& bring(std::string text, std::vector<std::pair<Spot, Spot>> ways, int written);  // all at once
    // "− 2" is done on both sides of an equation: it stands below these, where the next row will be written. One of
    // them is gone then, the other side keeps it, `to` there. None: it is worked out at once.
    TutorialStep& both(std::string text, Spot one, Spot other, Spot row, Spot to = {});
    TutorialStep& strike(Spot old);
    TutorialStep& write(int written, Spot at);  // another number stands here now
    TutorialStep& write(int written);           // without a word: a sign, a bracket
    // All this stays as it is, in the next row. It comes down together.
    TutorialStep& copy(std::vector<std::pair<Spot, Spot>> ways, int written);
    TutorialStep& count(std::vector<Spot> things);
    TutorialStep& note(std::string text, Spot at);  // a thought beside the work, until a number is brought away
    TutorialStep& choose(Spot noted);               // of several thoughts this one
    TutorialStep& rest(float seconds = 0.6f);
    TutorialStep& add(float seconds, std::function<void(TutorialMarks&)> shows, int written = -1);  // anything else

    std::string caption;  // none: the line says it
    std::string line;     // of a long sum, which begins here: "34 × 20 = 680"
    std::vector<Beat> beats;
};
