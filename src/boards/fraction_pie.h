// A fraction as a pie: cut into as many equal parts as its lower number says, and as many of them are there as the
// upper one says. The first begins at the top, the others follow clockwise.
#pragma once
#include "platform/show/graphic.h"
#include "platform/world/layout.h"
#include "questions/fractions/fraction.h"

class FractionPie : public Layout {
public:
    void arrange() override;
    void show(const Fraction& fraction, int flavour = 0);  // any number: its colour
    const Fraction& fraction() const { return shown; }

private:
    Fraction shown;
    Ref<Drawing> plate, filled, cuts;
};

// On tiles that have a "Pie".
void showAnswersAsPies(const class AnswerOptions& options, int flavour);
