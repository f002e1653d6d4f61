// A block with a number. It can be chosen, and falls when those below it are gone.
#pragma once
#include "platform/world/component.h"
#include "platform/world/object.h"

class AddUpBlock : public Component {
public:
    void fields(Fields& f) override;
    void write(int value, Colour colour);
    void enter();
    void choose(bool on);
    void refuse();            // red for a moment
    void vanish();            // and is gone
    void fallTo(Object* to);  // an empty place below

    int value = 0;
    bool isChosen = false;
    bool isCleared = false;

private:
    void flash();
    Ref<Object> circle;
    Ref<class Image> face;
    Ref<class Text> number;
    Colour colour;
};
