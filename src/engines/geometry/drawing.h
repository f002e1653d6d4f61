// Figures, lines and angles as lines, areas and labels around 0, 0, as large as their room allows. No screen in here: a
// game shows the parts as drawings and the labels as texts, or paints both at once.
#pragma once
#include <map>
#include <optional>

#include "engines/geometry/figure.h"
#include "engines/geometry/line_question.h"
#include "platform/draw/shape.h"

struct GeometryDrawing {
    struct Part {
        Shape shape;
        Colour colour;
    };
    struct Label {
        std::string place;  // of a figure's value, see lineAt; or empty
        std::string text;
        Vec at, size;  // its middle, and the room that it takes
        float textSize;
        Vec near;  // to its line: there a shorter text stands
        Rect box() const { return boxAt(at, size); }
    };
    std::vector<Part> parts;  // from the back to the front
    std::vector<Label> labels;
    std::vector<std::vector<Vec>> lines;  // of a figure, and the pointers: no text may lie over them
    std::vector<Segment> pointers;        // thin lines that lead from a text to what it measures
    Vec origin;                           // a point of the figure's record lies at origin + point * block
    float block = 0;

    bool isEmpty() const { return parts.empty() && labels.empty(); }
};

struct GeometryLook {
    Vec room;
    float textSize = 28, lineWidth = 4;  // the text shrinks where it must
    Colour ink = colours::ink;
    std::map<std::string, std::string> letters;  // of a formula, before the values at these places: "D1" is "h"
    std::optional<float> protractor;             // lies under an angle, turned by so many degrees: a help to measure it
    float laid = 1;                              // so much of it: it grows, and the angle makes room
    float drawn = 1;                             // so much of a line: first its points, then it grows out of them
};

enum class LineView {
    Question,
    Choice,  // one of the angles that may have the degrees
    RightAnswer,
    WrongAnswer,
    Explained  // with its degrees, on a protractor
};
GeometryDrawing drawLine(const LineQuestion& question, LineView view, const GeometryLook& look);  // or an angle

enum class FigureValues {
    Asked,    // what the question shows
    All,      // the more the easier: for a child's first questions
    Letters,  // only those of its formula
    Worked    // also how the leg of a joined triangle follows from the side that it is a part of: "8 - 5 = 3 cm"
};
GeometryDrawing drawFigure(const Figure& shape, const GeometryLook& look, FigureValues values = FigureValues::Asked);
