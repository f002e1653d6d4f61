// The screens that are open, one upon the other, and the one way back. Every screen and popup is opened by the name of
// its template and closed by back, whether by the back key or by a button of its own.
#pragma once
#include <string>
#include <vector>

#include "platform/control/control.h"
#include "platform/world/event.h"
#include "platform/world/object.h"

// The root of every screen's template. It answers what the stack asks.
class ScreenRoot : public Component {
public:
    void fields(Fields& f) override;
    virtual bool mayClose() { return true; }            // whether it may be closed; if not, it has done something else
    virtual Ref<Control> firstControl() const;          // where the keys begin
    virtual bool takesDigits() const { return false; }  // typed ones; then nothing has the focus
    bool isFullScreen() const { return fullScreen; }

    // For its buttons.
    Sequence onClose(Object* pressed);
    Sequence onOpen(Object* pressed, std::string screen);

protected:
    bool isOnTop() const;

    // For a call that must not come while another screen lies over this one: then it comes again later.
    template <class T>
    bool isOnTopOrLater(void (T::*call)()) {
        if (isOnTop()) return true;
        after(1, call);
        return false;
    }

private:
    bool fullScreen = false;  // hides what lies below, and is itself hidden, not destroyed, when it is closed
};

class Screens {
public:
    static Ref<Object> open(const std::string& name);  // throws if there is no such screen
    static bool exists(const std::string& name);
    static void back();                       // closes the top screen; from the hub it asks whether to quit
    static void backByKey();                  // the same, but not while the gate is closed
    static void close(Object* screen);        // this very screen, wherever it lies
    static void closeDownTo(Object* screen);  // with all that lies over it
    static Ref<Object> topScreen();
    static std::string topName();
    static bool isOnTop(const Component& component);  // its screen is the top one
    static Event<std::string> onTopChange;            // another screen is on top

    static void begin(Object* canvas);
};
