// What puts things in their places by a rule: lines, grids, and rectangles that follow their content.
#pragma once
#include "platform/world/component.h"
#include "platform/world/object.h"

class Layout : public Component {
public:
    virtual void fit() {}      // may change the size of its own object, before that is used
    virtual void arrange() {}  // places the children, once the size of its own object is known
};
