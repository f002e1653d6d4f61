// Buttons and switches. While a finger is on them they shrink a little.
#pragma once
#include "platform/control/control.h"
#include "platform/show/graphic.h"

class Button : public Control {
public:
    void fields(Fields& f) override;
    void hidden() override;
    void pressed(const Touch& touch) override;
    void released(const Touch& touch) override;
    void submit() override;
    bool editsWith(const KeyPress& key) override;

    Handler click;
    Handler held;  // again and again while the finger stays, or the key

private:
    void hold();
    void shrink(bool down);
    Vec fullScale{1, 1};
    bool isDown = false, wasHeld = false;
};

class Toggle : public Control {
public:
    void fields(Fields& f) override;
    void woken() override;
    void submit() override;

    bool isOn() const { return on; }
    void set(bool on, bool tells = true);  // tells: `changed` is called

    Handler changed;  // with "true" or "false"

private:
    void showMark();
    Ref<Object> mark, knob;  // shown while it is on; slides to the other side
    bool on = false;
};

// On an object around toggles: only one of them is on.
class ToggleGroup : public Component {
public:
    void fields(Fields& f) override;
    Ref<Toggle> chosen() const;
    bool mayBeNone = false;
};
