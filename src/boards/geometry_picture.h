// A geometry question, drawn as large as its object: a line, an angle, or a figure with its values. Games, answer lists
// and reports show the same picture.
#pragma once
#include "boards/spot.h"
#include "engines/geometry/drawing.h"
#include "platform/show/graphic.h"

class GeometryPicture : public Graphic {
public:
    void fields(Fields& f) override;
    void addTo(View& view) override;
    void show(const GeometryQuestion& question, GeometryView view = GeometryView::Question);
    void showFigure(const GeometryQuestion& question, FigureValues values,
                    std::map<std::string, std::string> letters = {});
    void setProtractor(std::optional<float> turn);  // under an angle; none: without one
    void light(const std::vector<Vec>& part);       // a side or an outline of the figure, in blocks; none: nothing
    // Written into the shapes of a figure: "A1", "A1 = 144". Each has its outline, in blocks.
    void nameShapes(std::vector<std::pair<std::vector<Vec>, std::string>> names);
    Spot spot(const std::string& place) const;            // of a value, "3" or "D1", or of a shape's name, "A1"
    Spot beside(const std::vector<Vec>& side) const;      // the value nearest to it
    std::string valueAt(const std::string& place) const;  // "12"; empty: it isn't shown
    std::optional<float> protractor() const { return turn; }
    const GeometryQuestion& question() const { return shown; }
    bool leavesFree(const Object& other) const;  // whether it draws nothing there

private:
    GeometryDrawing draw(Vec room) const;
    void renew();
    void fill(Vec room) const;
    GeometryQuestion shown;
    GeometryView view = GeometryView::Question;
    FigureValues values = FigureValues::Asked;
    std::optional<float> turn;
    std::map<std::string, std::string> letters;
    std::vector<Vec> lit;
    std::vector<std::pair<std::vector<Vec>, std::string>> names;
    float textSize = 40, lineWidth = 6;

    struct Part {
        std::shared_ptr<const Shape> shape;
        std::shared_ptr<const TextLayout> text;
        Colour colour;
        Rect box;
        std::string place, words;
        float size = 0;
    };
    mutable std::vector<Part> parts;
    mutable Vec madeFor, middle, origin;
    mutable float block = 1;
};
