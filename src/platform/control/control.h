// What can be pressed and can have the focus of the keys: buttons, switches, fields.
#pragma once
#include "platform/input/focus.h"
#include "platform/input/receiver.h"

class Control : public Receiver {
public:
    void fields(Fields& f) override;
    void hidden() override;
    void frameView(View& view) override;

    bool isUsable() const { return usable; }
    void setUsable(bool usable);  // a control that isn't looks faint and can't be pressed

    virtual void submit() {}  // by key or finger
    void clicked(const Touch&) override {
        if (usable) submit();
    }
    virtual bool editsWith(const KeyPress&) { return false; }  // true: the key is used up
    virtual void typed(const std::string&) {}
    virtual void endEditing() {}  // a finger came down elsewhere
    virtual void focusChanged(bool has) {}

    // Where the arrow keys lead, left and right mirrored like all else; where none is named, to the nearest control on
    // that side.
    struct Neighbours {
        Ref<Control> left, right, up, down;
    } neighbours;
    Ref<Control> neighbour(Direction way) const;

    bool isMain() const { return main; }  // what most want next: the keys begin here

private:
    bool usable = true, main = false;
};
