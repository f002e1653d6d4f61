/*
 * Draws a line, an angle or a figure with a stored function that makes the drawing for a given
 * look. Setters keep what is wanted and call renew, where the geometry may change, or repaint,
 * where the layout can stay. fill then works on demand: it lays out the drawing with places for
 * the names and turns it into a flat list of parts. Painting, spot, valueAt and leavesFree call
 * fill first and read that list, so they agree on what stands where. The cached state is mutable
 * because const queries fill it too.
 */
#include "boards/geometry_picture.h"

#include <ranges>

#include "platform/data/characters.h"
#include "platform/world/object.h"
#include "shell/colours.h"

static Registered<GeometryPicture> registered;
static constexpr Colour lightColour{0xFF, 0xCB, 0x3D};

// The amount goes into the drawing itself, so each step needs a new layout.
const TweenProperty GeometryPicture::drawn{
    FillFamily, 1, [](Living& p) { return TweenValue{static_cast<GeometryPicture&>(p).partDrawn}; },
    [](Living& p, const TweenValue& v) {
        static_cast<GeometryPicture&>(p).partDrawn = v[0];
        static_cast<GeometryPicture&>(p).renew();
    }};
const TweenProperty GeometryPicture::laid{
    SizeFamily, 1, [](Living& p) { return TweenValue{static_cast<GeometryPicture&>(p).partLaid}; },
    [](Living& p, const TweenValue& v) {
        static_cast<GeometryPicture&>(p).partLaid = v[0];
        static_cast<GeometryPicture&>(p).renew();
    }};
// The alpha is read in addTo, so neither the layout nor the parts have to be made again.
const TweenProperty GeometryPicture::glow{
    AlphaFamily, 1, [](Living& p) { return TweenValue{static_cast<GeometryPicture&>(p).lightAlpha}; },
    [](Living& p, const TweenValue& v) {
        static_cast<GeometryPicture&>(p).lightAlpha = v[0];
        static_cast<GeometryPicture&>(p).looksNew();
    }};

void GeometryPicture::fields(Fields& f) {
    Graphic::fields(f);
    f.may("textSize", textSize);
    f.may("lineWidth", lineWidth);
}

void GeometryPicture::showLine(const LineQuestion& question, LineView view) {
    // The function keeps its own copies of the question and the view, because it runs again for
    // each new layout.
    shown = [=](GeometryLook look) {
        if (view == LineView::RightAnswer) look.ink = colours::rightText;
        if (view == LineView::WrongAnswer) look.ink = colours::wrongText;
        return drawLine(question, view, look);
    };
    isCentred = question.isAngle();  // a line stays while it is drawn
    renew();
}

void GeometryPicture::showFigure(const Figure& figure, FigureValues values, const std::vector<Letters>& sets) {
    letters = sets;
    lettersNow = 0;
    shown = [=](GeometryLook look) {
        const float readable = std::min(look.room.x, look.room.y) * .12f;
        // The text takes 12% of the shorter side, but at least 20 and at most textSize. With a
        // textSize of 40, a side of 200 gives 24, one of 100 gives 20 and one of 500 gives 40. The
        // inner min keeps the lower limit from passing the upper one, which std::clamp doesn't
        // allow.
        if (values != FigureValues::Letters)
            look.textSize = std::clamp(readable, std::min(20.f, look.textSize), look.textSize);
        return drawFigure(figure, look, values);
    };
    isCentred = true;
    renew();
}

// The layout has room for the letters of all sets, so only the parts are made again. The set must
// be an index into those given to showFigure, since wordsAt doesn't check it.
void GeometryPicture::turnToLetters(size_t set) {
    lettersNow = set;
    repaint();
}

void GeometryPicture::setProtractor(std::optional<float> next) {
    turn = next;
    renew();
}

void GeometryPicture::light(const std::vector<Vec>& part) {
    if (lit == part) return;
    lit = part;
    repaint();
}

void GeometryPicture::nameShapes(std::vector<NamedShape> next) {
    if (names == next) return;
    // Shapes that differ only in isKnown keep the layout, because their areas had a place from the
    // start. Another number of shapes counts as a difference and needs a new one.
    const bool haveTheirPlaces = std::ranges::equal(names, next, &NamedShape::hasPlaceOf);
    names = std::move(next);
    haveTheirPlaces ? repaint() : renew();
}

std::string GeometryPicture::valueAt(const std::string& place) const {
    fill(object->size());
    for (const Part& part : parts)
        if (part.place == place) {
            // From "r = 5 m" it takes what follows the last "= " up to the next space: "5".
            // Without a "= " it begins at the first letter, and without a space it goes on to the
            // end.
            size_t number = part.words.rfind("= ");
            number = number == part.words.npos ? 0 : number + 2;
            return part.words.substr(number, part.words.find(' ', number) - number);
        }
    return {};
}

// With a frame around a value, which leaves the one below it free.
Place GeometryPicture::placeOf(const Part& part) const {
    const Rect framed{part.box.min - Vec{8, 3}, part.box.max + Vec{8, 3}};
    // The middle of the picture lies on the centre of the object. addTo shifts by the same amount
    // and leavesFree by its opposite, so the three must change together.
    const Affine toWorld = object->toWorld() * Affine::translation(object->rect().centre() - middle);
    return {toWorld.boundsOf(framed), part.size * object->toWorld().d};
}

Spot GeometryPicture::spot(const std::string& place, const std::string& written) const {
    // The place is looked up at each call, so it follows the object and the latest parts. The
    // picture is held by a bare pointer and must outlive the spot.
    return [this, place, written]() -> Place {
        fill(object->size());
        auto found = std::ranges::find(parts, place, &Part::place);
        if (found == parts.end()) return {};
        Part part = *found;
        // A number is sought from the end, so in "5 - 0 = 5 cm" the 5 found is the result.
        const size_t at = isDigit(written[0]) ? part.words.rfind(written) : part.words.find(written);  // 8 - 3 = 5 cm
        if (!written.empty() && part.text && at != part.words.npos) {
            // The text layout counts letters while the string counts bytes, and a sign such as "π"
            // has more than one. If `written` isn't there, the place of the whole part is used.
            const int first = letterCount(part.words.substr(0, at)), last = first + letterCount(written) - 1;
            const Rect letters = united(part.text->letter(first), part.text->letter(last));
            part.box = {part.box.min + letters.min, part.box.min + letters.max};
        }
        return placeOf(part);
    };
}

// Without a layout, the next fill makes one, even if the room is the same.
void GeometryPicture::renew() {
    layout.reset();
    repaint();
}

// Empty parts are the sign for fill to build them again from the layout it has.
void GeometryPicture::repaint() {
    parts.clear();
    looksNew();
}

// All letters have room in it, so nothing moves when they come and go.
GeometryDrawing GeometryPicture::draw(Vec room) const {
    if (!shown) return {};
    return shown({.room = room,
                  .textSize = textSize,
                  .lineWidth = lineWidth,
                  .letters = allLetters(),
                  .protractor = turn,
                  .laid = partLaid,
                  .drawn = partDrawn});
}

// Where the names of the shapes have room; none: where there is too little.
std::optional<std::vector<ShapeNames::Place>> GeometryPicture::namePlaces(const GeometryDrawing& drawing,
                                                                          bool isTight) const {
    ShapeNames finder{.lines = drawing.lines, .pointers = drawing.pointers, .room = madeFor, .lineWidth = lineWidth};
    for (const NamedShape& each : names) {
        finder.shapes.emplace_back();
        for (Vec p : each.outline) finder.shapes.back().push_back(drawing.origin + p * drawing.block);
    }
    for (const auto& label : drawing.labels) finder.texts.push_back(label.box());
    std::vector<ShapeNames::Place> places(names.size());
    // Each try works on its own copy of the finder, so places taken in a failed try don't block
    // the next one. A tight try can't fail: a name without room gets a place for its area alone.
    auto placeAll = [&](auto order) {
        ShapeNames free = finder;
        for (size_t i : order) {
            // Room is sought for name and area together even while the area is unknown, so nothing
            // moves once it appears.
            const auto place = free.placeOf(i, names[i].name + " = " + names[i].area);
            if (!place && !isTight) return false;
            places[i] = place ? *place : free.tightPlaceOf(i, names[i].area);
            free.take(places[i]);
        }
        return true;
    };
    const auto order = std::views::iota(size_t{0}, names.size());
    // The place of one name can block the next, so the other order may succeed where the first
    // fails.
    if (placeAll(order) || placeAll(order | std::views::reverse)) return places;
    return {};
}

// The name stands where it will stand with its area, which has a place of its own: "A1=".
void GeometryPicture::writeName(const NamedShape& shape, const ShapeNames::Place& place, Colour colour) const {
    const TextStyle style{.bold = true, .size = place.letters, .wraps = false, .colour = colour};
    const std::string whole = shape.name + " = " + shape.area;
    // A tight place is only as wide as the area. The 1 allows for rounding.
    const bool hasName = sizeOfText(whole, style).x <= place.box.width() + 1;  // else its colour says whose it is
    const std::string text = !shape.isKnown ? shape.name : hasName ? whole : shape.area;
    const Vec size = sizeOfText(text, style);
    const Rect box{place.box.min, {place.box.min.x + size.x, place.box.max.y}};
    const float areaWidth = sizeOfText(shape.area, style).x;
    // This part has neither shape nor text, so addTo and leavesFree pass over it. It is there for
    // spot, which finds the area at the right end of the place.
    parts.push_back({.box = {{place.box.max.x - areaWidth, place.box.min.y}, place.box.max},
                     .place = shape.name + "=",
                     .size = place.letters});
    if (place.pointer) {
        const auto [from, to] = *place.pointer;
        auto line = std::make_shared<Shape>();
        line->line({from, to}, lineWidth / 2).disc(to, lineWidth);
        // The pointer begins beside the full place. If that ends at 100 and "A1" at 40, a line
        // width of 6 adds a piece from 46 to 100, so the pointer reaches the name.
        if (const float gap = lineWidth; from.x > box.max.x + gap)  // through the place of the area, which isn't known
            line->line({{box.max.x + gap, box.centre().y}, {from.x, box.centre().y}, from}, lineWidth / 2);
        parts.push_back({line, nullptr, colour, line->bounds()});
    }
    parts.push_back({nullptr, TextLayout::make(text, style, size), {}, box, shape.name, text, place.letters});
}

// It leaves a gap where a value stands in the line.
Shape GeometryPicture::lightAround(const GeometryDrawing& drawing) const {
    Shape light;
    for (size_t i = 1; i < lit.size(); ++i) {
        const Vec from = drawing.origin + lit[i - 1] * drawing.block, way = (lit[i] - lit[i - 1]) * drawing.block;
        // Both ends at 1 mean no gap: the first piece is the whole line and the second is left
        // out. A gap from 0.4 to 0.6 gives pieces from 0 to 0.4 and from 0.6 to 1.
        std::pair gap{1.f, 1.f};
        for (const auto& label : drawing.labels) {
            const Rect box = label.box().grownBy(lineWidth);
            gap = partWithin(box, from, from + way).value_or(gap);
        }
        if (gap.first > 0) light.line({from, from + way * gap.first}, lineWidth * 3);
        if (gap.second < 1) light.line({from + way * gap.second, from + way}, lineWidth * 3);
    }
    return light;
}

GeometryPicture::Letters GeometryPicture::allLetters() const {
    Letters all;
    // insert keeps what is there, so where two sets name the same place, the earlier letter goes
    // into the drawing.
    for (const Letters& set : letters) all.insert(set.begin(), set.end());
    return all;
}

// "r = 5 m", or only "5 m" as long as this letter isn't shown.
std::string GeometryPicture::wordsAt(const GeometryDrawing::Label& label) const {
    // The drawing was made with the letters of allLetters, so the label begins with that letter.
    // From "r = 5 m" the "r" and " = " are cut off, which leaves "5 m"; a set with "x" there makes
    // it "x = 5 m".
    const Letters all = allLetters(), &now = letters[lettersNow];
    const auto drawn = all.find(label.place), wanted = now.find(label.place);
    if (drawn == all.end() || (wanted != now.end() && wanted->second == drawn->second)) return label.text;
    const std::string value = label.text.substr(drawn->second.size() + std::string(" = ").size());
    return wanted == now.end() ? value : wanted->second + " = " + value;
}

GeometryPicture::Layout GeometryPicture::layOut() const {
    Layout made{.drawing = draw(madeFor)};
    auto places = namePlaces(made.drawing, false);
    // Names are sought in the full room though the drawing is made for less. Without names the
    // first search succeeds at once and this loop doesn't run.
    for (float part = 0.95f; !places && part > 0.7f; part -= 0.05f) {  // a little smaller, it leaves more room
        GeometryDrawing smaller = draw(madeFor * part);
        places = namePlaces(smaller, false);
        if (places) made.drawing = std::move(smaller);
    }
    // If no smaller drawing helped, the one in full size stays and its names are placed tightly,
    // which gives a result in any case.
    made.names = places ? *places : *namePlaces(made.drawing, true);
    Rect around;
    for (const auto& part : made.drawing.parts) around = united(around, part.shape.bounds());
    for (const auto& label : made.drawing.labels) around = united(around, label.box());
    for (const auto& name : made.names) around = united(around, name.box);
    made.middle = around.centre();
    return made;
}

void GeometryPicture::fill(Vec room) const {
    if (room == madeFor && !parts.empty()) return;
    if (room != madeFor || !layout) {
        // layOut reads madeFor, so it has to be set first.
        madeFor = room;
        layout = layOut();
    }
    parts.clear();
    const GeometryDrawing& drawing = layout->drawing;
    origin = drawing.origin;
    block = drawing.block;
    auto addShape = [&](const Shape& shape, Colour colour) {
        parts.push_back({std::make_shared<Shape>(shape), nullptr, colour, shape.bounds()});
    };
    // The light has to be the first part: it then lies under the lines, and addTo knows it by that
    // position.
    if (!lit.empty()) addShape(lightAround(drawing), lightColour);
    for (const auto& part : drawing.parts) addShape(part.shape, part.colour);
    for (const auto& label : drawing.labels) {
        const TextStyle style{.bold = true, .size = label.textSize, .wraps = false};
        const std::string words = wordsAt(label);
        const Vec size{sizeOfText(words, style).x, label.size.y};
        // Words shorter than the label's room may slide towards `near`, by half of what is spare:
        // 60 in a room of 100 moves at most 20 to either side.
        const float spare = std::max(label.size.x - size.x, 0.f) / 2;
        const Vec at{std::clamp(label.near.x, label.at.x - spare, label.at.x + spare), label.at.y};
        parts.push_back(
            {nullptr, TextLayout::make(words, style, size), {}, boxAt(at, size), label.place, words, label.textSize});
    }
    for (size_t i = 0; i < names.size(); ++i) writeName(names[i], layout->names[i], shapeColours[i]);
    // While there is a protractor, this keeps the middle from before. As partLaid goes from 0 to
    // 1, the picture moves from there until its origin is in the centre.
    if (!turn) alone = isCentred ? layout->middle : Vec{};
    middle = turn ? alone * (1 - partLaid) : alone;  // an angle stays while its protractor turns
}

void GeometryPicture::addTo(View& seen) {
    fill(seen.box.size());
    for (const Part& part : parts) {
        if (!part.shape && !part.text) continue;
        const bool isLight = !lit.empty() && &part == parts.data();
        DrawItem item =
            seen.item((isLight ? part.colour.withAlpha(static_cast<int>(255 * lightAlpha)) : part.colour) * tint);
        item.toPixels = item.toPixels * Affine::translation(seen.box.centre() - middle);
        item.box = part.box;
        item.shape = part.shape;
        item.text = part.text;
        seen.add(std::move(item), this);
    }
}

bool GeometryPicture::leavesFree(const Rect& place) const {
    fill(object->size());
    const Affine toMiddle = Affine::translation(middle - object->rect().centre()) * object->toWorld().inverse();
    const Rect taken = toMiddle.boundsOf(place);
    constexpr float pixel = 8;  // exact enough
    for (const Part& part : parts) {
        if (intersected(part.box, taken).isEmpty()) continue;
        // A text takes its whole box, gaps between letters included.
        if (part.text) return false;
        if (!part.shape) continue;
        // The shape is drawn at an eighth of its size, upside down because the rows of the mask go
        // downwards. The way back takes the middle of a pixel: column 3 stands for x = 28.
        Mask mask = part.shape->drawn(Affine::scaling({1 / pixel, -1 / pixel}));
        for (int y = 0; y < mask.height; ++y)
            for (int x = 0; x < mask.width; ++x) {
                Vec at{(static_cast<float>(mask.left + x) + .5f) * pixel,
                       -(static_cast<float>(mask.top + y) + .5f) * pixel};
                if (mask.cover[y * mask.width + x] > 0 && taken.contains(at)) return false;
            }
    }
    return true;
}
