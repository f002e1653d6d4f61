// A past answer as one reads it, behind a result and in reports: the question as the child saw it, what it gave in
// green or red, and what would have been right.
#pragma once
#include "boards/geometry_picture.h"
#include "questions/forms/forms.h"

class AnswerPicture : public Component {
public:
    void fields(Fields& f) override;
    void show(const Answer& answer);
    // How high a line must be to leave all of its picture readable; never lower than it is.
    static float lineHeight(const Object& line, const Answer& answer);

private:
    void showLine(const LineQuestion& line, const Answer& answer);
    void showAngles(const LineQuestion& angle, const Answer& answer);
    void addSign(const LineQuestion& question, const std::string& answer, Colour colour, float height);
    Ref<class ExpressionRow> question;
    Align align = Align::Left;
    Ref<GeometryPicture> figure, picked, right;  // the last two: angles to choose from
    Ref<class FractionPie> pie;
    Ref<class Text> words;  // beside a line, or where there is no question
    std::vector<Ref<Object>> signs;
};
