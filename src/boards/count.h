// A blue disc with a number on something that was counted, as in films: solutions show how many there are.
#pragma once
#include "platform/world/layout.h"

class Count : public Layout {
public:
    static void show(Object& thing, int number);
    void arrange() override;
};
