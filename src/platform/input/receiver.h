// A component that fingers can reach: on its own object or anything below it that has no nearer receiver.
#pragma once
#include "platform/input/input.h"
#include "platform/world/component.h"

class Receiver : public Component {
public:
    virtual bool isRunning() const { return false; }  // a finger that comes down stops it, and presses nothing on it
    virtual void pressed(const Touch&) {}
    virtual void released(const Touch&) {}  // always follows `pressed`, wherever the finger is by then
    virtual void clicked(const Touch&) {}   // let go over it, and nobody took it for a drag

    // When a finger has moved far enough, the nearest that wants this way gets it: a row that scrolls sideways leaves
    // an upward drag to the page around it.
    virtual bool wantsDrag(const Touch&, Vec way) { return false; }
    virtual void dragBegan(const Touch&) {}
    virtual void dragged(const Touch&) {}
    virtual void dragEnded(const Touch&) {}
    virtual bool wheeled(Vec steps) { return false; }  // true: used up
};
