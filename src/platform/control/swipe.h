// A stroke sideways over its object turns the page.
#pragma once
#include "platform/input/receiver.h"

class Swipe : public Receiver {
public:
    void fields(Fields& f) override { f("turned", turned); }
    bool wantsDrag(const Touch& touch, Vec way) override;
    void dragEnded(const Touch& touch) override;
    Handler turned;  // with "1" for the next page, "-1" for the one before
};
