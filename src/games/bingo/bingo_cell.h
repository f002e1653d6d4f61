// A card on the bingo board: a number, and a star once its sum was found.
#pragma once
#include "platform/world/component.h"
#include "platform/world/object.h"

class BingoCell : public Component {
public:
    void fields(Fields& f) override;
    void write(int value, int square);
    void enter(float delay);
    void turnToStar();
    void shake();
    void cheer();
    void light();  // it is the one

    int value = 0, square = 0;

private:
    void showStar();
    Ref<Object> star;
    Ref<class Image> face;
    Ref<class Text> number;
};
