// Sliders that a finger moves, and things that can be dragged somewhere.
#pragma once
#include "platform/control/control.h"
#include "platform/show/graphic.h"

class Slider : public Control {
public:
    void fields(Fields& f) override;
    void started() override;
    void pressed(const Touch& touch) override;
    bool wantsDrag(const Touch& touch, Vec way) override;
    void dragged(const Touch& touch) override;
    bool editsWith(const KeyPress& press) override;  // the arrows move it

    float value() const { return now; }
    void set(float value, bool tells = false);
    Handler changed;  // with the new value

private:
    void follow(const Touch& touch);
    Ref<Object> knob;
    Ref<Image> bar;  // filled up to the value
    float least = 0, most = 1, step = 0, now = 0;
};

// Follows the finger above everything else, and goes back unless someone takes it.
class Draggable : public Receiver {
public:
    void fields(Fields& f) override;
    bool wantsDrag(const Touch& touch, Vec way) override;
    void dragBegan(const Touch& touch) override;
    void dragged(const Touch& touch) override;
    void dragEnded(const Touch& touch) override;
    void stay() { returns = false; }  // for whoever takes it, when it is dropped

    Handler began, ended;
    bool isMovable = true;

private:
    Vec home, grip;
    bool returns = true;
};

// Where something can be dropped.
class DropTarget : public Receiver {
public:
    void fields(Fields& f) override { f("dropped", dropped); }
    void droppedOn(const Touch&, Object* what) override { dropped(what); }
    Handler dropped;  // with what was dropped as the object
};
