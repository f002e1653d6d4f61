// A past answer as one reads it: the question as the child saw it, what it gave in green or red, and what would have
// been right.
#pragma once
#include "platform/world/component.h"
#include "questions/forms/forms.h"

class AnswerPicture : public Component {
public:
    void fields(Fields& f) override;
    void show(const Answer& answer);
    static bool isTall(const Answer& answer);  // a figure, or fractions in two rows

private:
    void showFigure(const Answer& answer);
    void showCorrected(const ShownAnswer& answer);
    Ref<class ExpressionRow> question;
    Align align = Align::Left;
    Ref<class GeometryPicture> figure;
    Ref<class FractionPie> pie;
    Ref<class Text> words;  // beside a figure, or where there is no question
};
