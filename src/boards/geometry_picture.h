// A line, an angle, or a figure with its values, drawn as large as its object. Games, answer lists and reports show the
// same picture.
#pragma once
#include "boards/shape_names.h"
#include "boards/spot.h"
#include "engines/geometry/drawing.h"
#include "platform/show/graphic.h"

// One of two joined shapes: "A1", and "A1 = 144" as soon as its area is known.
struct NamedShape {
    std::vector<Vec> outline;  // in blocks
    std::string name, area;
    bool isKnown = false;
    bool operator==(const NamedShape&) const = default;
    bool hasPlaceOf(const NamedShape& other) const {  // there is room for the area before it is known
        return outline == other.outline && name == other.name && area == other.area;
    }
};
constexpr Colour shapeColours[] = {{0xC2, 0x25, 0x5C}, {0x33, 0x51, 0xA5}};  // of the first and the second

class GeometryPicture : public Graphic {
public:
    void fields(Fields& f) override;
    void addTo(View& view) override;
    void showLine(const LineQuestion& question, LineView view = LineView::Question);
    // Letters stand before values, one set after the other: "D1" is "h". The figure keeps its size and place meanwhile.
    using Letters = std::map<std::string, std::string>;
    void showFigure(const Figure& figure, FigureValues values = FigureValues::Asked,
                    const std::vector<Letters>& letters = {Letters{}});
    void turnToLetters(size_t set);
    void setProtractor(std::optional<float> turn);   // under an angle; none: without one
    void light(const std::vector<Vec>& part);        // a side or an outline of the figure, in blocks; none: nothing
    void nameShapes(std::vector<NamedShape> names);  // in the shape, or joined to it by a line
    // Of a value, "3" or "D1", a name, "A1", or its area, "A1="; or of what is `written` there, the h of "h = 4 m".
    Spot spot(const std::string& place, const std::string& written = "") const;
    std::string valueAt(const std::string& place) const;  // "12"; empty: it isn't shown
    std::optional<float> protractor() const { return turn; }
    bool leavesFree(const Rect& place) const;  // in the world: it draws nothing there

    static const TweenProperty drawn;  // of a line, that draws itself: 0 nothing yet, 1 all of it
    static const TweenProperty laid;   // of the protractor: 0 not yet, 1 it lies there
    static const TweenProperty glow;   // of the part that is lit

private:
    struct Layout {
        GeometryDrawing drawing;
        std::vector<ShapeNames::Place> names;
        Vec middle;  // of the picture
    };
    GeometryDrawing draw(Vec room) const;
    Layout layOut() const;
    Letters allLetters() const;
    std::string wordsAt(const GeometryDrawing::Label& label) const;
    void renew();
    void repaint();
    void fill(Vec room) const;
    Shape lightAround(const GeometryDrawing& drawing) const;
    std::optional<std::vector<ShapeNames::Place>> namePlaces(const GeometryDrawing& drawing, bool isTight) const;
    void writeName(const NamedShape& shape, const ShapeNames::Place& place, Colour colour) const;
    std::function<GeometryDrawing(GeometryLook)> shown;
    std::vector<Letters> letters{Letters{}};
    size_t lettersNow = 0;
    bool isCentred = true;  // else its own middle stays there, whatever is drawn
    std::optional<float> turn;
    std::vector<Vec> lit;
    std::vector<NamedShape> names;
    float textSize = 40, lineWidth = 6, partDrawn = 1, partLaid = 1, lightAlpha = 1;

    struct Part {
        std::shared_ptr<const Shape> shape;  // neither: a place for what will stand there
        std::shared_ptr<const TextLayout> text;
        Colour colour;
        Rect box;
        std::string place, words;
        float size = 0;
    };
    Place placeOf(const Part& part) const;
    mutable std::optional<Layout> layout;
    mutable std::vector<Part> parts;
    mutable Vec madeFor, middle, origin;
    mutable Vec alone;  // the middle of an angle without its protractor
    mutable float block = 1;
};
