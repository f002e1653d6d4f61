/*
 * Draws two aids for reckoning: a scrolling list of sums with boxes for their answers, and a
 * number line with arrows and a bar. The list is copied from a model line; turnTo picks the
 * current line, and answer and correct then write into that line. The number line keeps its ticks
 * and hops as data, because a redraw removes its objects and makes them anew. A change of size
 * therefore only runs arrange or draw again.
 */
#include "games/column/counting_aids.h"

#include "platform/motion/tween.h"
#include "platform/world/object.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "shell/colours.h"

namespace {
Registered<TableLines> lineList;
Registered<NumberLine> numberLine;
// Sets the height of a row and how far the list may scroll: twelve lines leave seven that can go
// out at the top.
constexpr float linesInView = 5;
constexpr int pale = 70;
constexpr Colour hopColour{0x94, 0x3C, 0x00};
}  // namespace

void TableLines::fields(Fields& f) {
    f("line", line);
    f("list", list);
}

// The model is only copied from, so it stays switched off; build switches on each copy.
void TableLines::woken() {
    line->setActive(false);
    object->setFixedDirection(true);
    world().onResize.subscribe(this, &TableLines::resized);
}

// Replaces the lines of the round before. The names count from 0 again because the list is empty
// by then. Digit_3, the box for the answer, is left as the model has it.
void TableLines::build(const std::vector<Sum>& questions) {
    for (const auto& old : lines) destroy(old);
    lines.clear();
    for (const Sum& question : questions) {
        Object* each = line->copy("Table_" + std::to_string(lines.size()));
        each->find("Digit_1")->get<Text>()->set(question.first.text());
        each->find("Sign_1")->get<Text>()->set(printedSign(question.sign));
        each->find("Digit_2")->get<Text>()->set(question.second.text());
        each->setActive(true);
        each->setParent(list);
        lines.emplace_back(each);
    }
    turnTo(0);
}

void TableLines::arrange() {
    constexpr float button = 56;  // the way to another table lies over the left edge
    float step = object->size().y / linesInView, room = object->size().x, width = line->size().x;
    float scale = std::min({1.f, step / 98, (room - button) / width});
    // A centred line of 544 in 600 leaves 28 at the left, so it moves 28 to the right and begins
    // at 56, just beside the button.
    float right = std::max(0.f, button + (width * scale - room) / 2);
    for (size_t i = 0; i < lines.size(); ++i) {
        lines[i]->setAnchoredPosition({right, -step * (static_cast<float>(i) + 0.5f)});
        lines[i]->setScale(scale);
    }
    int page = now < 5 ? 0 : (now - 1) / 4 * 4;  // the line before stays in view
    int last = std::max(0, static_cast<int>(lines.size()) - static_cast<int>(linesInView));
    moveTo(list, {0, step * static_cast<float>(std::min(page, last))}, 0.3f);
}

// Lines count from 0. The boxes above the current line are left alone, since answer has already
// given them the plain cell.
void TableLines::turnTo(int wanted) {
    now = wanted;
    for (size_t i = 0; i < lines.size(); ++i) {
        bool isNow = static_cast<int>(i) == now;
        lines[i]->get<Fade>()->setAlpha(isNow ? 1 : 0.45f);
        auto box = lines[i]->find("Digit_3")->get<Image>();
        if (isNow)
            box->setSprite(Sprite::named("cell-now"));
        else if (static_cast<int>(i) > now)
            box->setSprite(Sprite::named("cell"));
    }
    arrange();
}

// Writes into the line that turnTo made current, so that line must exist. The plain cell takes the
// place of the highlighted one before the tint is set.
void TableLines::answer(const std::string& text, bool right) {
    auto box = lines[now]->find("Digit_3");
    box->find("Txt")->get<Text>()->set(text);
    box->get<Image>()->setSprite(Sprite::named("cell"));
    box->get<Image>()->setColour(right ? colours::rightVeil : colours::wrongVeil);
}

// Overwrites the answer in the current line, and its tint with the default colour, so it has to
// come before turnTo moves on.
void TableLines::correct(const std::string& text) {
    auto box = lines[now]->find("Digit_3");
    box->find("Txt")->get<Text>()->set(text);
    box->get<Image>()->setColour({});
}

void NumberLine::woken() {
    object->setFixedDirection(true);
    world().onResize.subscribe(this, &NumberLine::resized);
}

// Begins a new line without hops. The fill of the bar is kept, so that a growTo afterwards moves
// from the old amount.
void NumberLine::show(int newTicks, int newStep, int newStart, int newLit) {
    ticks = newTicks, step = newStep, start = newStart, lit = newLit;
    hops.clear();
    draw();
}

// Makes everything below the object again from the stored values, so it can run at any change of
// size. The hops come last, in their old order, which leaves `label` at the last one again.
void NumberLine::draw() {
    destroyChildren(object);
    numbers.clear();
    // Nothing has been shown yet. Going on would divide by zero in placeOf.
    if (ticks == 0) return;
    float gap = placeOf(1) - placeOf(0);
    // Only numbers of two digits need this. In a width of 680, 18 ticks lie 33 apart, so the odd
    // numbers go lower and each has 67 for itself.
    bool isCrowded = ticks * step >= 10 && gap < 46;  // then every other number stands lower
    Shape line, mark;
    line.line({{placeOf(0), 10}, {placeOf(ticks), 10}}, 6);
    for (int i = 0; i <= ticks; ++i) {
        float x = placeOf(i);
        bool isLow = isCrowded && i % 2 == 1;
        line.line({{x, isLow ? -36.f : -6.f}, {x, 26}}, isLow ? 3 : 6);
        // A lowered number hangs on a long thin stroke; the usual thick one is drawn over its
        // upper part.
        if (isLow) line.line({{x, -6}, {x, 26}}, 6);
        // A start of -1 matches no tick, so nothing is marked.
        if (i == start) mark.disc({x, 10}, 15);
        auto text = Object::make("Line_" + std::to_string(i), object)->add<Text>();
        text->object->setAnchoredPosition({x, isLow ? -58.f : -26.f});
        float room = isCrowded ? gap * 2 : gap;
        text->object->setSizeDelta({std::max(room, 24.f), 40});
        text->setStyle({.bold = true, .size = std::min(30.f, room * 0.85f), .leastSize = 12, .wraps = false});
        text->set(std::to_string(i * step));
        if (i > lit) text->setAlpha(pale);
        numbers.emplace_back(text->object);
    }
    auto add = [&](const char* name, const Shape& shape, Colour colour) {
        auto drawing = Object::make(name, object)->add<Drawing>();
        drawing->setShape(shape);
        drawing->setColour(colour);
    };
    bar = Object::make("Bar", object)->add<Image>();
    bar->object->setAnchoredPosition({0, 10});
    bar->object->setSizeDelta({placeOf(ticks) - placeOf(0), 22});
    bar->setSprite(Sprite::named("track"));
    bar->setColour(colours::chosen);
    bar->setLook({.fill = SpriteLook::FromLeft, .amount = static_cast<float>(filled) / static_cast<float>(ticks)});
    add("LineContainer", line, colours::ink);
    add("Start", mark, colours::chosen);
    for (const Hop& each : hops) draw(each);
}

// Needs a line that is shown, as draw makes the bar. The new amount is stored at once, so a redraw
// during the movement already shows the end.
void NumberLine::growTo(int tick) {
    filled = tick;
    fillTo(&*bar, static_cast<float>(tick) / static_cast<float>(ticks), 0.4f);
}

// Measured from the middle of the object. With a width of 680 and ten ticks, tick 0 lies at -300,
// tick 5 at 0 and tick 10 at 300.
float NumberLine::placeOf(int tick) const {
    constexpr float margin = 40;
    float room = object->size().x - 2 * margin;
    return room * (static_cast<float>(tick) / static_cast<float>(ticks) - 0.5f);
}

// The hop is stored as well as drawn, or it would be gone after a change of size.
void NumberLine::hop(int from, int to, const std::string& label, const std::string& sign) {
    hops.push_back({from, to, label, sign});
    draw(hops.back());
}

// The arrow is half as high as it is wide, within 36 and 84: a hop of 33 still rises 36, one of
// 333 only 84. Hops back begin at -62 and bend downwards. Both ends are drawn in by 4, so that
// hops that follow each other do not touch.
void NumberLine::draw(const Hop& wanted) {
    const bool isBack = wanted.to < wanted.from;
    float start = placeOf(wanted.from), end = placeOf(wanted.to),
          height = std::clamp(std::abs(end - start) * 0.5f, 36.f, 84.f);
    float side = isBack ? -1.f : 1.f, foot = isBack ? -62.f : 34.f, way = end > start ? 1.f : -1.f;
    Object* hop = Object::make("Hop_" + std::to_string(wanted.from), object);
    Vec top{(start + end) / 2, foot + side * height};
    auto drawing = hop->add<Drawing>();
    drawing->setShape(Shape().arrow(curveThrough({{start + way * 4, foot}, top, {end - way * 4, foot}}), 6, 12));
    drawing->setColour(hopColour);
    auto write = [&](const char* name, const std::string& text, Vec at, float size) {
        auto letters = Object::make(name, hop)->add<Text>();
        letters->setStyle({.bold = true, .size = size, .leastSize = 14, .wraps = false});
        letters->set(text);
        letters->setColour(hopColour);
        letters->object->setAnchoredPosition(at);
        letters->object->setSizeDelta({80, 44});
        return letters->object;
    };
    label = write("Txt", wanted.label, top + Vec{0, side * 24}, 34);
    // The sign stands 16 outside the arrow's beginning, on the side it comes from.
    if (!wanted.sign.empty()) write("Sign", wanted.sign, {start - way * 16, foot + side * height * 0.6f}, 44);
}
