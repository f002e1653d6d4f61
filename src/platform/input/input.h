// What comes from outside: fingers, keys, text. A window or a script reports it, and it is delivered at the start of
// the next frame, in order. A mouse counts as a finger.
#pragma once
#include <string>
#include <vector>

#include "platform/draw/geometry.h"
#include "platform/input/keys.h"
#include "platform/world/event.h"

class Object;
class Receiver;

// One finger on the screen. All places are in the world.
struct Touch {
    int finger = 0;
    Vec began, at, moved;    // moved: since the last report
    Ref<Receiver> pressed;   // who took it when it came down
    Ref<Receiver> dragging;  // who follows it
    Ref<Object> over;        // the topmost object under it that takes taps
};

class Input {
public:
    // Reports, in pixels from the upper left corner.
    void press(int finger, Vec pixel);
    void move(int finger, Vec pixel);
    void release(int finger, Vec pixel);
    void cancelTouches();  // the window has lost them
    void wheel(Vec pixel, Vec steps);
    void keyDown(KeyPress press);
    void text(std::string typed);  // in the child's own script
    void focus(bool has);          // the app is in front, or not

    // Whoever wants to know of keys listens here. A text field that is being edited keeps them to itself.
    Event<KeyPress> onKey;
    Event<bool> onFocus;
    Event<> onPress;  // a finger came down anywhere
    Event<> onWheel;  // it has moved something

    void deliver();
    bool isWaiting() const { return !reports.empty(); }
    void setWantsText(bool wants) { wantsTyping = wants; }
    bool wantsText() const { return wantsTyping; }  // the window shows the device's keyboard
    const std::vector<Touch>& touches() const { return fingers; }
    bool isInFront() const { return focused; }                 // the app
    bool wasKey() const { return latest == Report::KeyDown; }  // what came last

private:
    struct Report {
        enum Kind { Press, Move, Release, Cancel, Wheel, KeyDown, Typed, Focus } kind;
        int finger = 0;
        Vec pixel, steps;
        KeyPress key;
        std::string typed;
        bool on = false;
    };
    void handle(const Report& report);
    void begin(int finger, Vec at);
    void follow(Touch& touch, Vec at);
    void finish(int finger, Vec at, bool cancelled);
    std::vector<Report> reports;
    std::vector<Touch> fingers;
    Report::Kind latest = Report::Focus;
    bool focused = true, wantsTyping = false;
};
