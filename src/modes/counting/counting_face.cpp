/*
 * Shows an answer in the form its text calls for: a slash makes a fraction, a # a coloured shape,
 * a | at the end tally marks, and the rest is plain text. showAnswer switches the parts of one
 * place on or off and fills those in use, taking its marks from tallyMarks and its colours from
 * countingColour.
 */
#include "modes/counting/counting_face.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "play/expression_row.h"

namespace {
// Every fifth mark lies across the four before it.
Shape tallyMarks(int count) {
    constexpr float apart = 15, high = 28, width = 7, group = 5.4f * apart;
    Shape marks;
    // Centres the marks by the span from first to last. For 7 there is one full group of 81 and
    // one step of 15, so left is -48 and the last mark stands at 48. The limit of 3 keeps a fifth
    // mark, which lies across, from widening its group.
    const int last = std::min((count - 1) % 5, 3);
    const float left = -(static_cast<float>((count - 1) / 5) * group + static_cast<float>(last) * apart) / 2;
    for (int i = 0; i < count; ++i) {
        float x = left + static_cast<float>(i / 5) * group;
        if (i % 5 == 4)
            marks.line({{x - apart * .6f, -high * .55f}, {x + apart * 3.6f, high * .55f}}, width);
        else
            marks.line({{x + static_cast<float>(i % 5) * apart, -high}, {x + static_cast<float>(i % 5) * apart, high}},
                       width);
    }
    return marks;
}
}  // namespace

Colour countingColour(size_t number) {
    constexpr Colour colours[] = {{0xF7, 0x76, 0x6E}, {0x45, 0xBD, 0xF5}, {0xFF, 0xCB, 0x3D}, {0x5A, 0xD1, 0x9B},
                                  {0xB9, 0x88, 0xEE}, {0xFF, 0x8F, 0x57}, {0x33, 0x51, 0xA5}};
    // Numbers past the last colour start again, so 7 gets the colour of 0.
    return colours[number % std::size(colours)];
}

void showAnswer(Object& place, const std::string& answer) {
    auto fraction = place.findDeep("Fraction"), shape = place.findDeep("Shape"), marks = place.findDeep("Marks");
    fraction->setActive(answer.find('/') != answer.npos);
    shape->setActive(answer.find('#') != answer.npos);
    marks->setActive(answer.ends_with('|'));
    bool isText = !fraction->isActive() && !shape->isActive() && !marks->isActive();
    // Emptied for the other forms, or an earlier text would stay beside the picture.
    place.find("Txt")->get<Text>()->set(isText ? answer : "");
    if (fraction->isActive()) fraction->get<ExpressionRow>()->show(answer);
    if (marks->isActive()) marks->get<Drawing>()->setShape(tallyMarks(readInt(answer.substr(0, answer.size() - 1))));
    if (shape->isActive()) {
        // Needs a part on both sides of the #: the first names the sprite, the second is the
        // number of the colour.
        auto parts = split(answer, "#");
        const float side = std::min(84.f, place.size().y * .7f);
        shape->setSizeDelta({side, side});
        shape->get<Image>()->setSprite(Sprite::named("shape-" + parts[0]));
        shape->get<Image>()->setColour(countingColour(static_cast<size_t>(readInt(parts[1]))));
    }
}
