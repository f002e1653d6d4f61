// A number in the grid. A finger that comes down on it draws a line from there; by keys one end is chosen, and then the
// other.
#pragma once
#include "platform/control/control.h"
#include "platform/world/object.h"

class TenNumber : public Control {
public:
    void fields(Fields& f) override;
    void write(int cell, int number);
    void mark(Colour line);    // one lies under it
    void refuse(Colour line);  // for a moment
    void keep(Colour line);    // for good
    void unmark();

    void pressed(const Touch& touch) override;
    void released(const Touch& touch) override;
    bool wantsDrag(const Touch&, Vec) override { return true; }
    void dragged(const Touch& touch) override;
    void clicked(const Touch&) override {}
    void submit() override;
    void focusChanged(bool has) override;

    int cell = 0;

private:
    Ref<class MakeTenGame> game() const;
    Ref<class Image> face;
    Ref<class Text> number;
    Colour kept;
};
