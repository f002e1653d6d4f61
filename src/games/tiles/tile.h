// A tile with a number, on the board or in the tray.
#pragma once
#include "platform/world/component.h"
#include "platform/world/object.h"

class NumberTile : public Component {
public:
    void fields(Fields& f) override;
    void write(int number, int value);
    void setFree(bool isFree);                                      // bright, and can be taken
    void flyTo(Object* place, Vec at, float scale, float seconds);  // from wherever it is
    void vanish(float delay);
    void light();  // this one

    int number = 0;  // on the table

private:
    void gone();
    Colour colour;  // when it is free
    Ref<class Image> face;
    Ref<class Text> text;
};
