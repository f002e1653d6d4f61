// A popup with a tile for each topic, or for each grade. The hub shows what is chosen there.
#pragma once
#include "shell/screens.h"

class ChooserPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void started() override;
    void rehearsed() override { lay(); }
    Ref<Control> firstControl() const override;  // what is chosen now
    Sequence onChosen(Object* pressed, std::string which);
    Sequence onExam(Object* pressed);

    bool isFirst = false;  // a new child's: all is new to it, and a dot would draw it into a test

private:
    void lay();
    Ref<Object> tile, chosen, newExam;
    bool grades = false;
};
