/*
 * Draws, moves and removes the frames, signs, guests and strokes that lie over a board while a
 * film explains. A gesture adds child objects with an entry in `marks`; frame() puts an entry
 * again when the box of its spot has moved, but leaves it to its tween once `at` is empty. The
 * kind decides how long a mark lives: fade() spares guests, settle() takes guests and strokes,
 * result() takes all but guests. Order matters: look() links to the last frame, and join() expects
 * the pair from both() at the end of the list.
 */
#include "play/tutorial/marks.h"

#include <cmath>

#include "platform/motion/tween.h"
#include "platform/show/graphic.h"
#include "platform/show/text.h"
#include "shell/audio.h"
#include "shell/colours.h"

namespace {
Registered<TutorialMarks> registered;
using colours::helper, colours::ink;
constexpr Colour sun{0xFF, 0xB8, 0x1C}, leaf{0x1F, 0x9D, 0x55}, pale{0x7F, 0x91, 0xB5};
constexpr float digitFoot = 0.44f;                  // below the middle of its line, in letters
constexpr float tileRoom = 0.4f, tileHalf = 0.55f;  // around what stands on it, in letters
// In units of this layer. A sign has 0.56 of the size of the letters within its limits: 50 gives
// 28, while 30 is raised to 24 and 100 is held at 40.
constexpr float frameRoom = 2, signPart = 0.56f, leastSign = 24, largestSign = 40;
constexpr float popping = 0.25f, gliding = 0.45f, lifting = 0.35f, flying = 0.8f, fading = 0.25f;
constexpr float lifted = 1.12f;  // so large it becomes
constexpr float onDisc = 0.85f;  // the letters, of its side

void pop(Object* mark, float from = 1.25f) {
    mark->setScale(from);
    scaleTo(mark, 1, popping).ease(Ease::OutBack);
}

void addTile(Object* mark) {
    auto tile = mark->add<Image>();
    tile->setSprite(Sprite::named("cell"));
    tile->takesTaps = false;
}

void addText(Object* mark, const std::string& text, float size, Colour colour) {
    auto letters = Object::make("Txt", mark)->add<Text>();
    letters->object->setAnchors({0, 0}, {1, 1});
    letters->object->setSizeDelta({40, 40});
    letters->setStyle({.bold = true, .size = size, .wraps = false});
    letters->set(text);
    letters->setColour(colour);
    letters->takesTaps = false;
}

// From one frame to the other: on their left where one stands over the other, so that no digit is covered.
std::pair<Vec, Vec> linkBetween(Rect a, Rect b) {
    // The gap between two ranges, as the edge of the first and then that of the other: 0 to 10 and
    // 30 to 40 give {10, 30}, the other way round {30, 10}. Ranges that overlap have none; their 0
    // is replaced below.
    auto between = [](float min, float max, float otherMin, float otherMax) {
        return max < otherMin   ? std::pair{max, otherMin}
               : otherMax < min ? std::pair{min, otherMax}
                                : std::pair{0.f, 0.f};
    };
    auto across = between(a.min.x, a.max.x, b.min.x, b.max.x), up = between(a.min.y, a.max.y, b.min.y, b.max.y);
    bool isOver = std::min(a.max.x, b.max.x) > std::max(a.min.x, b.min.x);
    bool isBeside = std::min(a.max.y, b.max.y) > std::max(a.min.y, b.min.y);
    if (isOver) across.first = across.second = std::min(a.min.x, b.min.x);
    // The middle of the height they share: 0 to 10 and 4 to 20 share 4 to 10, so the link runs
    // level at 7.
    if (isBeside) up.first = up.second = (std::max(a.min.y, b.min.y) + std::min(a.max.y, b.max.y)) / 2;
    return {{across.first, up.first}, {across.second, up.second}};
}

void addDisc(Object* mark, const std::string& text, float side, Colour colour, Colour textColour) {
    auto disc = mark->add<Drawing>();
    disc->setShape(Shape().disc({}, side / 2));
    disc->setColour(colour);
    disc->takesTaps = false;
    addText(mark, text, side * onDisc, textColour);
    pop(mark, 0.2f);
}
}  // namespace

// --- marks stay with their spots ---

Rect TutorialMarks::here(const Place& place) const { return object->toWorld().inverse().boundsOf(place.box); }
float TutorialMarks::signSide(const Place& place) const {
    return std::clamp(lettersHere(place) * signPart, leastSign, largestSign);
}
// A place is measured in the world: letters of 60 are 30 here if the layer is scaled by 2.
float TutorialMarks::lettersHere(const Place& place) const { return place.letters / object->toWorld().d; }

void TutorialMarks::put(Mark& mark) {
    mark.place = mark.at();
    Rect box = here(mark.place).grownBy(mark.room);
    mark.object->setAnchoredPosition(box.centre());
    mark.object->setSizeDelta(box.size());
}

bool TutorialMarks::needsFrames() const {
    // put() keeps the box it used, and this compares it with where the spot is now. A mark without
    // a spot is never asked for, or frame() would pull it back from its glide.
    return std::any_of(marks.begin(), marks.end(),
                       [](const Mark& mark) { return mark.object && mark.at && !(mark.at().box == mark.place.box); });
}

void TutorialMarks::frame() {
    for (Mark& mark : marks)
        if (mark.object && mark.at) put(mark);
}

Object* TutorialMarks::add(Kind kind, const std::string& name, const Spot& at, float room) {
    Object* mark = Object::make(name, object);
    // Both anchors lie on the pivot of the layer, so that put() can use positions in the layer as
    // they are, and the size delta is the whole size.
    mark->setAnchors(object->placing().pivot, object->placing().pivot);
    // The new entry is the last one, where callers reach for it. Adding may move the entries in
    // memory, so no reference to a Mark may be kept across this.
    marks.push_back({mark, kind, at, room, {}});
    put(marks.back());
    return mark;
}

// Around small letters it is thinner, and leaves free what stands beside them.
Object* TutorialMarks::addFrame(Kind kind, const std::string& name, const Spot& at, Colour colour) {
    constexpr float small = 56;
    Object* mark = add(kind, name, at, frameRoom);
    auto image = mark->add<Image>();
    image->setSprite(Sprite::named(lettersHere(marks.back().place) < small ? "ring-thin" : "ring"));
    image->setColour(colour);
    image->takesTaps = false;
    return mark;
}

void TutorialMarks::clear() {
    destroyChildren(object);
    marks.clear();
}

void TutorialMarks::fade(Mark& mark) {
    for (Graphic* graphic : mark.object->allBelow<Graphic>()) fadeTo(graphic, 0, fading);
}

// What has landed stays: the ten waits for the 5 that joins it.
void TutorialMarks::fade() {
    for (Mark& mark : marks)
        if (mark.kind != Kind::Guest) fade(mark);
    // Without an entry frame() no longer places them, and no later gesture takes them for a frame
    // or a sign.
    std::erase_if(marks, [](const Mark& mark) { return mark.kind != Kind::Guest; });  // the next clear() removes them
}

// --- the gestures ---

void TutorialMarks::look(const Spot& at, const std::string& sign) {
    // A result that still stands ends the sum before, so its marks go and nothing is linked to
    // them.
    if (std::any_of(marks.begin(), marks.end(), [](const Mark& mark) { return mark.kind == Kind::Result; })) fade();
    Spot before;
    // The last frame counts. One that meet() has sent off has no spot any more, so no sign is set
    // beside it.
    for (const Mark& mark : marks)
        if (mark.kind == Kind::Frame) before = mark.at;
    Object* frame = addFrame(Kind::Frame, "Look", at, sun);
    frame->setIndex(0);  // discs stay whole
    pop(frame);
    if (before && !sign.empty()) {
        auto link = [before, at] { return linkBetween(before().box, at().box); };
        auto [from, to] = link();
        Affine back = object->toWorld().inverse();
        Vec half = (back(to) - back(from)) / 2;
        auto middle = [link]() -> Place {
            auto [from, to] = link();
            return {{(from + to) / 2, (from + to) / 2}, 0};
        };
        const float side = signSide(at());
        // The line reaches half to each side of the middle, the disc side / 2. With a side of 30
        // it is drawn only if half is longer than 15, else the disc would hide it. It is added
        // first to lie below the disc.
        if (half.length() > side / 2) {
            auto line = add(Kind::Sign, "Link", middle)->add<Drawing>();
            line->setShape(Shape().line({-half, half}, 6));
            line->setColour(sun);
            line->takesTaps = false;
        }
        addDisc(add(Kind::Sign, "Sign", middle), sign, side, sun, ink);
    }
    Audio::play("choose");
}

void TutorialMarks::signOn(const Spot& number, const std::string& sign) {
    // The side is in units of the layer but the spot in those of the world, hence the scale: a
    // side of 28 at scale 2 puts the middle 14 above the corner.
    const float side = signSide(number()), above = side * object->toWorld().d * 0.25f;
    auto corner = [=]() -> Place {
        const Rect box = number().box;
        const Vec middle{box.min.x, box.max.y + above};  // free of the sign before the number
        return {{middle, middle}, 0};
    };
    addDisc(add(Kind::Sign, "Sign", corner), sign, side, sun, ink);
}

void TutorialMarks::rule(const Spot& at) {
    // A sign by its kind, though it looks like a frame: meet() fades it instead of sending it to
    // the result, and look() sets no sign between it and the next number.
    pop(addFrame(Kind::Sign, "Rule", at, sun));
    Audio::play("choose");
}

void TutorialMarks::refuse() {
    for (const Mark& mark : marks)
        if (mark.kind == Kind::Frame || mark.kind == Kind::Sign) shakeRotation(mark.object, 9, 0.5f);
    Audio::play("closing");
}

void TutorialMarks::meet(const Spot& result) {
    Rect target = here(result()).grownBy(frameRoom);
    for (Mark& mark : marks) {
        if (mark.kind != Kind::Frame) {
            if (mark.kind == Kind::Sign) fade(mark);
            continue;
        }
        // From here the tweens own it; with its spot, frame() could put it back on the way. It
        // ends with the same room as the frame that result() sets there.
        mark.at = {};
        moveTo(mark.object, target.centre(), gliding).ease(Ease::InOutSine);
        resizeTo(mark.object, target.size(), gliding).ease(Ease::InOutSine);
        colourTo(mark.object->get<Image>(), leaf, gliding);
    }
}

void TutorialMarks::change(const Spot& at) {
    // Guests go first, or they would cover the number that the board writes now.
    settle();
    pop(addFrame(Kind::Result, "Change", at, helper));
    Audio::play("press");
}

void TutorialMarks::result(const Spot& at) {
    // Guests stay, as make() may have put one there just before. The entries whose object is gone
    // are dropped below.
    for (const Mark& mark : marks)
        if (mark.kind != Kind::Guest) destroy(mark.object);
    std::erase_if(marks, [](const Mark& mark) { return !mark.object; });
    pop(addFrame(Kind::Result, "Result", at, leaf));
    Audio::play("star");
}

void TutorialMarks::guest(const std::string& text, const Spot& at) {
    Object* mark = add(Kind::Guest, "Guest", at);
    addText(mark, text, lettersHere(at()), ink);
    pop(mark);
}

// Below the sides, or as near as they have room. On a tile each, or they would read like one sum.
void TutorialMarks::both(const std::string& text, const Spot& one, const Spot& other, const Spot& row) {
    fade();
    auto place = [=, this](bool isLeft) -> Place {
        const Place line = row();
        Rect left = one().box, right = other().box;
        if (left.min.x > right.min.x) std::swap(left, right);
        const float width = sizeOfText(text, {.bold = true, .size = line.letters}).x + line.letters * tileRoom,
                    half = width / 2;
        // Each is centred on its side if it fits. A wider one keeps to the inner edge and spills
        // outwards, but the left one not beyond the start of its side or the line, and the right
        // one keeps a gap to it and ends within the layer. With letters of 50 and a width of 100,
        // a left side from 0 to 60 on a line from 0 gives 50. A right side from 100 to 140 then
        // gives 50 + 100 + 20 = 170, if the layer reaches to 220.
        const float first = std::max(std::min(left.centre().x, left.max.x - half),
                                     std::min(left.min.x, line.box.min.x) + half),
                    second = std::min(
                        object->worldRect().max.x - half,
                        std::max({right.centre().x, right.min.x + half, first + width + line.letters * tileRoom}));
        const Vec middle{isLeft ? first : second, line.box.centre().y}, corner{half, line.letters * tileHalf};
        return {{middle - corner, middle + corner}, line.letters};
    };
    const bool isOneLeft = one().box.min.x < other().box.min.x;
    // The one that belongs to `one` is added first, whichever side it is on, since join() fades
    // the first and keeps the other.
    for (bool isLeft : {isOneLeft, !isOneLeft}) {
        guest(text, [=] { return place(isLeft); });
        addTile(marks.back().object);
        marks.back().object->getBelow<Text>()->setColour(helper);
    }
    Audio::play("press");
}

void TutorialMarks::join(const Spot& to) {
    // Needs the two guests of both() as the last marks, with nothing added in between.
    Mark &one = *(marks.end() - 2), &other = marks.back();
    fade(one);
    if (!to) return fade(other);
    const Place end = to();
    other.at = {};
    moveTo(other.object, here(end).centre(), gliding).ease(Ease::InOutSine).delay(lifting);
    scaleTo(other.object, end.letters / other.place.letters, gliding).delay(lifting);
}

void TutorialMarks::note(const std::string& text, const Spot& at) {
    guest(text, at);
    Audio::play("choose");
}

// On a small tile of its own, so that it can be read on its way over other digits.
void TutorialMarks::fly(const std::string& text, const Spot& from, const Spot& to, const std::string& becomes) {
    fade();
    Place start = from(), end = to();
    Rect begin = here(start), target = here(end);
    // It is known by its box. The flying mark takes its place, so that the digit isn't seen twice.
    for (const Mark& mark : marks)  // a guest that leaves
        if (mark.place.box == start.box) destroy(mark.object);
    std::erase_if(marks, [](const Mark& mark) { return !mark.object; });
    // It takes the shape of the place that it goes to, and begins with the size of the letters that it comes from.
    const float larger = end.letters > 0 ? start.letters / end.letters : 1, letters = lettersHere(start);
    Object* mark = add(Kind::Guest, "Flying", from);
    marks.back().at = {};
    // Where it will land, so that a later flight from there finds this guest and removes it.
    marks.back().place = end;
    mark->setSizeDelta(target.size() * larger);
    addTile(mark);
    auto widthOf = [&](const std::string& each) { return sizeOfText(each, {.bold = true, .size = letters}).x; };
    const Vec shape{std::max(mark->sizeDelta().x, widthOf(becomes) * 1.2f), mark->sizeDelta().y};  // "r 10"
    const float wide = widthOf(text);
    // The text may fill 0.86 of the final width: at a width of 100, a text of 172 gets half its
    // size.
    const float size = letters * std::min(1.f, shape.x * 0.86f / wide);
    mark->setSizeDelta({std::min(shape.x, std::max(wide * 1.3f, shape.y * 0.7f)), shape.y});
    // Measured at its lifted size, so that the tile doesn't leave the layer at the sides when it
    // grows.
    const float half = mark->sizeDelta().x / 2 * lifted;
    const Rect stage = object->rect();
    mark->setAnchoredPosition({std::clamp(begin.centre().x, stage.min.x + half, stage.max.x - half), begin.centre().y});
    resizeTo(mark, shape, flying).delay(lifting);
    addText(mark, text, size, helper);
    if (!becomes.empty()) {
        // The first text goes at 0.35 + 0.4 = 0.75, the other comes at 0.79, about halfway. This
        // has to find its text before the second one is added.
        fadeTo(mark->getBelow<Text>(), 0, 0.1f).delay(lifting + flying * 0.5f);
        addText(mark, becomes, size, helper);
        auto other = mark->children().back()->get<Text>();
        other->setAlpha(0);
        fadeTo(other, 1, 0.1f).delay(lifting + flying * 0.55f);
    }
    scaleTo(mark, lifted, lifting).ease(Ease::OutBack);
    // A bow of 12 % of the way, at right angles to it. The sign follows the direction, so it bends
    // upwards both to the right and to the left.
    Vec way = target.centre() - begin.centre(), aside = Vec{-way.y, way.x} * (way.x > 0 ? 0.12f : -0.12f);
    moveAlong(mark, {begin.centre() + way / 2 + aside, target.centre()}, flying).ease(Ease::InOutSine).delay(lifting);
    scaleTo(mark, 1 / larger, flying).delay(lifting);
    Audio::play("page");
}

void TutorialMarks::carry(const Spot& from, const Spot& to) {
    Place start = from(), end = to();
    if (start.box.isEmpty() || end.box.isEmpty()) return;
    // A guest by its kind, so that it stays until settle(), when the board has written the row
    // below.
    Object* mark = addFrame(Kind::Guest, "Same", from, pale);
    mark->setIndex(0);  // no number on its way is covered
    marks.back().at = {};
    Rect target = here(end).grownBy(frameRoom);
    moveTo(mark, target.centre(), gliding).ease(Ease::InOutSine).delay(lifting);
    resizeTo(mark, target.size(), gliding).ease(Ease::InOutSine).delay(lifting);
}

void TutorialMarks::settle() {
    for (const Mark& mark : marks)
        if (mark.kind == Kind::Guest || mark.kind == Kind::Stroke) destroy(mark.object);
    std::erase_if(marks, [](const Mark& mark) { return !mark.object; });
}

void TutorialMarks::strike(const Spot& at) {
    fade();
    Object* mark = add(Kind::Stroke, "Stroke", at);
    auto line = mark->add<Drawing>();
    // From the middle to both sides: in a box of 50 by 100 the line runs from (−18, −36) to (18,
    // 36).
    Vec corner = mark->size() * 0.36f;
    line->setShape(Shape().line({-corner, corner}, 7));
    line->setColour(helper);
    line->takesTaps = false;
    mark->setScale(0.1f);
    scaleTo(mark, 1, popping);
    Audio::play("press");
}

void TutorialMarks::count(int number, const Spot& at) {
    addDisc(add(Kind::Sign, "Count", countOf(at)), std::to_string(number), signSide(at()), helper, {255, 255, 255});
    Audio::play("choose");
}

Spot TutorialMarks::countOf(const Spot& at) const {
    return [this, at]() -> Place {
        const Place digit = at();
        const float side = signSide(digit) * object->toWorld().d;
        // Below the foot of the digit, in units of the world: letters of 100 at scale 1 have a
        // disc of 40, so its middle is 44 + 20 = 64 lower. The size given back is that of the
        // number on the disc, so a flight from there begins with it.
        const Vec middle = digit.box.centre() - Vec{0, digit.letters * digitFoot + side / 2};
        return {{middle, middle}, side * onDisc};
    };
}
