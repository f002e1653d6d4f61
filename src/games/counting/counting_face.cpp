/*
 * Turns the text of an answer into what is seen: plain text, a fraction, a coloured shape or tally
 * marks. The place holds a part for each form, and showAnswer() switches them by the signs in the
 * text, so cells and tiles can be reused for any answer.
 */
#include "games/counting/counting_face.h"

#include <algorithm>

#include "boards/coloured_shape.h"
#include "boards/expression_row.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/answer_lines.h"

namespace {
// Every fifth mark lies across the four before it.
Shape tallyMarks(int count) {
    // Centres the marks around 0. For 7, one group of 81 and one gap of 15 give left = -48, and
    // the last mark stands at 33 + 15 = 48. The crossing fifth adds no width, so last stops at 3.
    constexpr float apart = 15, high = 28, width = 7, group = 5.4f * apart;
    Shape marks;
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

// With a frame, a height of 100 gives a side of 70, and 120 gives 78, the limit; without one, 100
// gives 110.
void seatShape(Object& place) {
    const bool isFramed = place.get<Image>()->colour().a > 0;  // else it fills its place
    const float side = isFramed ? std::min(78.f, place.size().y * .7f) : place.size().y * 1.1f;
    place.findDeep("Shape")->setSizeDelta({side, side});
}

// Each part is set on every call, so nothing of the answer before remains. An empty answer clears
// the place.
void showAnswer(Object& place, const std::string& answer) {
    auto fraction = place.findDeep("Fraction"), shape = place.findDeep("Shape"), marks = place.findDeep("Marks");
    fraction->setActive(answer.find('/') != answer.npos);
    shape->setActive(answer.find('#') != answer.npos);
    marks->setActive(answer.ends_with('|'));
    bool isText = !fraction->isActive() && !shape->isActive() && !marks->isActive();
    place.find("Txt")->get<Text>()->set(isText ? withMinus(answer) : "");
    if (fraction->isActive()) fraction->get<ExpressionRow>()->show(answer);
    if (marks->isActive()) marks->get<Drawing>()->setShape(tallyMarks(readInt(answer.substr(0, answer.size() - 1))));
    if (shape->isActive()) {
        auto parts = split(answer, "#");
        seatShape(place);
        auto [sprite, colour] = shapeOf(readInt(parts[0]) - 1, readInt(parts[1]));
        shape->get<Image>()->setSprite(sprite);
        shape->get<Image>()->setColour(colour);
    }
}
