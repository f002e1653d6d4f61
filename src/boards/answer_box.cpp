#include "boards/answer_box.h"

#include <algorithm>
#include <cctype>

#include "boards/expression_row.h"
#include "platform/data/characters.h"
#include "platform/draw/text.h"
#include "platform/motion/tween.h"
#include "platform/show/graphic.h"
#include "platform/show/text.h"
#include "platform/world/object.h"
#include "questions/answer_lines.h"
#include "shell/colours.h"

static void removeMark(Object& box) {
    if (auto mark = box.find("Mark")) destroy(mark);
}

struct Frames {
    const Sprite thin = Sprite::named("cell"), thick = Sprite::named("cell-now"),
                 fine = Sprite::named("cell-now-small");
    bool isNext(const Sprite& sprite) const { return sprite == thick || sprite == fine; }
    const Sprite& next(const Object& box) const {  // a small one needs its room for digits
        constexpr float least = 52;
        return box.size().y < least ? fine : thick;
    }
};
static const Frames& frames() {
    static const Frames all;
    return all;
}

void suitFrame(Object& box) {
    if (auto image = box.get<Image>(); image && frames().isNext(image->sprite())) image->setSprite(frames().next(box));
}

void seatBox(Object& box) {
    suitFrame(box);
    const float fitting = box.size().y * 0.42f, size = std::clamp(fitting, 24.f, 44.f);
    auto mark = box.find("Mark");
    if (!mark) return;
    mark->setSizeDelta({size, size});
    float aside = std::max(0.f, size - fitting) / 2;  // a small box leaves its digit free, and so does a narrow one
    auto shown = box.find("Txt");
    const std::string text = shown ? shown->get<Text>()->text() : "";
    if (!text.empty() && std::isalnum(static_cast<unsigned char>(text.back())))  // + and − stand above the mark
        aside = std::max(aside, (size + sizeOfText(text, shown->get<Text>()->style()).x - box.size().x) / 2);
    mark->setAnchoredPosition({aside, 0});
}

// On the edge, where neither digits nor rules are.
static void addMark(Object& box, bool right) {
    Object* mark = Object::make("Mark", &box);
    mark->add<Image>()->setSprite(Sprite::named(right ? "check" : "cross"));
    mark->setAnchors({1, .25f}, {1, .25f});
    seatBox(box);
    if (box.parent()->get<ExpressionRow>()) box.toFront();  // else the next box would cover it
}

void showBox(Object& box, bool isNext) {
    auto image = box.get<Image>();
    if (!image) return;
    image->setSprite(isNext ? frames().next(box) : frames().thin);
    image->setColour({});
    removeMark(box);
    stopTweens(image);
    constexpr float faint = 0.5f, breath = 0.9f;
    if (isNext) fadeTo(image, faint, breath).swings(4);  // write here; then the board can sleep
}

void seatPlace(Object& digit) {
    Object* line = digit.find("Place");
    if (!line) return;
    const float size = digit.get<Text>()->style().size;
    // In one step: to set a position alone settles the layout first, and that may write smaller.
    line->setPlacing({.anchoredPosition = {0, -size * 0.32f}, .sizeDelta = {size * 0.5f, std::max(4.f, size * 0.08f)}});
}

static std::string placeName(size_t number) { return "Digit_" + std::to_string(number + 1); }

constexpr float placeEdges = 0.5f;  // of a box with several digits, in places

void writeLarge(Object& box, float size) {
    constexpr float wide = 0.62f;  // a digit and its gap, in sizes
    size_t places = 0;
    while (box.find(placeName(places))) ++places;
    if (places > 0) size = std::min(size, box.size().x / (static_cast<float>(places) + placeEdges) / wide);
    for (Text* text : box.allBelow<Text>()) {
        text->setSize(size);
        seatPlace(*text->object);
    }
}

// The line blinks for a while, then the board can sleep.
void showPlace(Object& digit, bool isEmpty, bool isNext) {
    constexpr float faint = 0.2f, blink = 0.45f;
    constexpr int blinks = 24;
    Object* line = digit.find("Place");
    if (!line) {
        line = Object::make("Place", &digit);
        auto image = line->add<Image>();
        image->setSprite(Sprite::named("line"));
        image->setColour(colours::helper);
        image->takesTaps = false;
    }
    seatPlace(digit);
    line->setActive(isEmpty);
    auto image = line->get<Image>();
    if (!isEmpty || !isNext) {
        stopTweens(image);
        image->setAlpha(255);
    } else if (!isTweening(image)) {
        fadeTo(image, faint, blink).swings(blinks);
    }
}

void markBox(Object& box, bool right, bool hasSign) {
    if (auto image = box.get<Image>()) {
        stopTweens(image);
        if (frames().isNext(image->sprite())) image->setSprite(frames().thin);  // nobody writes here any more
        image->setColour(right ? colours::rightVeil : colours::wrongVeil);
    }
    removeMark(box);
    if (hasSign) addMark(box, right);
    if (right)
        punchScale(&box, box.scale() * 0.12f, 0.4f, 4, 0.4f);
    else
        shakeRotation(&box, 7, 0.4f);  // its place may change meanwhile: a window can be turned
}

// Each digit stands over its line.
void writeDigits(Object& box, const std::string& text, size_t places, bool isNext) {
    const size_t written = signCount(text);
    const float all = static_cast<float>(places) + placeEdges;
    const Ref<Object> shown = box.find("Txt");
    const bool isBegun = written > 0 && written < places;
    const float aside = isBegun ? static_cast<float>(places - written) / 2 / all : 0;
    shown->setAnchors({-aside, 0}, {1 - aside, 1});
    shown->get<Text>()->set(signCount(text) > 1 ? spaced(text) : withMinus(text));
    const size_t lines = places > 1 ? places : 0;
    for (size_t i = lines; Object* old = box.find(placeName(i)); ++i) destroy(old);
    for (size_t i = 0; i < lines; ++i) {
        Object* digit = box.find(placeName(i));
        if (!digit) {
            digit = Object::make(placeName(i), &box);
            digit->add<Text>()->setStyle(shown->get<Text>()->style());
            digit->get<Text>()->takesTaps = false;
            const float at = (static_cast<float>(i) + (1 + placeEdges) / 2) / all;
            digit->setAnchors({at, .5f}, {at, .5f});
        }
        showPlace(*digit, i >= written, isNext && i == written);
    }
}

void hidePlaces(Object& box) {
    for (size_t i = 0; Object* digit = box.find(placeName(i)); ++i) showPlace(*digit, false, false);
}
