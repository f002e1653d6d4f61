// A times table as a square: numbers above and on the left, products where they meet. Some are to be found.
#pragma once
#include "platform/world/layout.h"

class ChartBoard : public Layout {
public:
    void fields(Fields& f) override;
    void arrange() override;

    void build(int numbers);         // all products are there
    void hide(int row, int column);  // "?" until it is solved; `chosen` is called when it is pressed
    void ask(int row, int column);   // the one that is to be found now
    void solve(int row, int column);
    Object* at(int row, int column) const;  // 0: the numbers around the products

private:
    void write(int row, int column, const std::string& text);
    void rest();                     // none is asked
    Ref<Object> cell, across, down;  // the model for all; strips that lead to the one that is asked
    Handler chosen;
    std::vector<Ref<Object>> cells;
    int numbers = 0, askedRow = 0, askedColumn = 0;  // 0: none
    float side = 0;
};
