// The one control that the keys act on.
#pragma once
#include <string>

#include "platform/input/keys.h"
#include "platform/world/event.h"

class Control;
class Object;

enum class Direction { Left, Right, Up, Down };

class Focus {
public:
    Ref<Control> chosen() const { return control; }
    void choose(Control* control);  // none: nothing is chosen
    void submit();                  // what a finger would do to it
    Event<Control*> onChange;

    // The nearest control that lies on that side and can be reached.
    static Ref<Control> nearest(const Control& from, Direction way);

    // For the input: keys and texts that a field being edited takes for itself, and a press that ends editing.
    bool editsWith(const KeyPress& press);
    void typed(const std::string& text);
    void pressedElsewhere(Object* where);

private:
    Ref<Control> control;
};
