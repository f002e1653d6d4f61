/*
 * Lays out a past answer as one of three kinds: a line or angle, a shape, or a written question.
 * show() finds out which, switches the child objects on and off and places them; lines go on to
 * showLine(), and angles from there to showAngles(). lineHeight() reckons the height of a list row
 * without laying anything out, and shares placesOf() with show() so that both come to the same
 * division. Places are parts of the picture from 0 to 1, with y counted from the bottom.
 */
#include "play/answer_picture.h"

#include <algorithm>

#include "boards/expression_row.h"
#include "boards/fraction_pie.h"
#include "boards/line_answers.h"
#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "play/game.h"
#include "questions/forms/figure.h"
#include "questions/forms/line.h"
#include "shell/colours.h"
#include "store/ways.h"

namespace {
Registered<AnswerPicture> registered;

std::string nameOf(const std::string& answer) {  // "Ray", "60°"
    return lineNamed(answer) ? Languages::text(answer) : answer + "°";
}

// Sides within the picture get the gap, those on its border none. The top never gets one: of two
// parts above each other, the upper one already keeps its distance below.
void place(Object& picture, const Rect& parts) {
    constexpr float gap = 8;
    picture.setAnchors(parts.min, parts.max);
    picture.setEdges({parts.min.x > 0 ? gap : 0, parts.min.y > 0 ? gap : 0, parts.max.x < 1 ? gap : 0, 0});
}
void place(Object& picture, float from, float to) { place(picture, {{from, 0}, {to, 1}}); }  // parts of the width

// About as much as it takes in its full size: most rows are never seen, so none is laid out for it.
float heightOf(const ShownAnswer& shown, float width) {
    constexpr float most = 240, line = 46, fraction = 1.7f * line, wide = 23;
    constexpr std::u32string_view unseen = U" \u00A0⟨⟩";
    // Lines break early, so more than one line is reckoned 15% longer: 20 signs take 460, which at
    // a width of 230 makes 2.3 and thus 3 lines, not 2.
    auto linesOf = [&](float taken) {  // they don't end together
        constexpr float ragged = 1.15f;
        return taken <= width ? 1 : std::ceil(taken * ragged / width);
    };
    float height = 0, taken = 0, each = line;
    bool isMark = false;
    // The added line break closes the last line, whose height would otherwise be missing. What
    // stands from < to > takes no width, and the / of a closing tag makes no fraction.
    for (const char32_t sign : decoded(corrected(shown.question, shown.right) + "\n")) {
        isMark |= sign == '<';
        // Both values start afresh with the next line. In "1/2" the stroke takes back the width of
        // the 1, so the fraction counts as one sign wide, but its line as 1.7 lines high.
        if (sign == '\n')
            height += linesOf(std::exchange(taken, 0.f)) * std::exchange(each, line);
        else if (!isMark && sign == '/')
            each = fraction, taken -= wide;  // what is above takes no room of its own
        else if (!isMark && unseen.find(sign) == unseen.npos)
            taken += wide;
        // Only after the sign was looked at, so that the > itself still belongs to the mark.
        isMark &= sign != '>';
    }
    return std::min(height, most);
}

// Of the picture: where the figure is, and its answer; and how high that is in a list.
struct Places {
    Rect figure{{0, 0}, {.55f, 1}}, answer{{.55f, 0}, {1, 1}};
    float height = 162;
};

// Two joined shapes have more numbers, and a T has them on all sides: where that is too narrow, its answer stands
// below.
Places placesOf(const Figure& figure, const Answer& answer, float width) {
    constexpr float drawn = 200, enough = 450;
    if (figure.shapeCount() == 1) return {};
    if (!figure.isT() || width >= enough) return {.height = drawn};
    // A T at width 400 with one line of text: 200 + 46 = 246 high, of which the text gets the
    // lower 46/246, about 0.19.
    const float text = heightOf(shownAnswer(answer), width), height = drawn + text, below = text / height;
    return {{{0, below}, {1, 1}}, {{0, 0}, {1, below}}, height};
}
}  // namespace

void AnswerPicture::fields(Fields& f) {
    f("question", question);
    f("figure", figure);
    f("picked", picked);
    f("right", right);
    f("pie", pie);
    f("words", words);
    f("align", align);
}

float AnswerPicture::lineHeight(const Object& line, const Answer& answer) {
    // The row's height less the picture's is what surrounds it, and is added to what the picture
    // needs: a row of 180 around a picture of 150 grows to 230 for a drawing of 200.
    const Vec size = line.size(), inside = line.getBelow<AnswerPicture>(true)->object->size();
    float height = Places().height;  // of a line or an angle
    if (const auto figure = FigureForm::read(answer))
        height = placesOf(*figure, answer, inside.x).height;
    else if (answer.topic != "Geometry")
        height = heightOf(shownAnswer(answer), inside.x);
    return std::max(size.y, height + size.y - inside.y);
}

void AnswerPicture::show(const Answer& answer) {
    const auto line = LineForm::read(answer);
    const auto shape = FigureForm::read(answer);
    // Left empty for a line, which turns pie and question off and `words` on; showLine() fills
    // that in.
    const ShownAnswer shown = line ? ShownAnswer() : shownAnswer(answer);
    const Fraction part = Fraction::read(shown.pie);
    const bool hasPie = !shown.pie.empty() && part.bottom > 0 && part.bottom < 100,
               hasQuestion = !shown.question.empty();
    figure->object->setActive(line || shape);
    picked->object->setActive(false);
    right->object->setActive(false);
    pie->object->setActive(hasPie);
    question->object->setActive(hasQuestion);
    words->object->setActive(!hasQuestion);
    // Signs from the last answer go first, so that a picture can be shown again with another one.
    for (const auto& old : std::exchange(signs, {})) destroy(old);
    if (line) return showLine(*line, answer);
    if (shape) figure->showFigure(*shape);
    const Places places = shape ? placesOf(*shape, answer, object->size().x) : Places{.answer = {{0, 0}, {1, 1}}};
    place(*figure->object, places.figure);
    if (hasPie) pie->show(part);
    place(*question->object, places.answer);
    // After place(), which sets the edges too and would undo the room left for the pie.
    if (hasPie) question->object->setEdges({pie->object->size().x + 12, 0, 0, 0});
    // Just the T with its answer underneath ends below the top. Elsewhere the alignment from the
    // template counts, with left turned to right for languages read from there.
    const bool isBelow = places.answer.max.y < 1;
    question->setAlign(isBelow ? Align::Centre : readsFromRight() && align == Align::Left ? Align::Right : align);
    question->show(corrected(shown.question, shown.right));
    if (hasQuestion) return;
    const Way* way = wayNamed(answer.topic, answer.button);
    place(*words->object, 0, 1);
    words->setId(way ? captionOf(*way) : answer.button);
}

void AnswerPicture::showLine(const LineQuestion& line, const Answer& answer) {
    const bool isRight = answer.status == Answer::Right;
    const AnswerFace face = faceOf(line.task);
    words->object->setActive(face != AnswerFace::Angle);
    if (face == AnswerFace::Angle) return showAngles(line, answer);
    figure->showLine(line);
    place(*figure->object, Places().figure);
    place(*words->object, Places().answer);
    if (face == AnswerFace::Letters) {  // whoever chose between drawn signs sees them again
        // The text is emptied but its object stays on, because addSign() hangs the signs below it.
        words->set("");
        // A wrong sign stands above the right one; a right answer has its single sign in the
        // middle. Without a given answer the right one still stands at .25.
        if (!isRight && !answer.given.empty()) addSign(line, answer.given, colours::wrongText, .75f);
        return addSign(line, line.answer(), colours::rightText, isRight ? .5f : .25f);
    }
    const std::string wanted = nameOf(line.answer());
    words->set(coloured(isRight ? "<right>" + wanted + "</right>"
                                : "<wrong>" + nameOf(answer.given) + "</wrong>\n<right>(" + wanted + ")</right>"));
}

// The degrees that were asked, the angle that was picked, and the right one.
void AnswerPicture::showAngles(const LineQuestion& angle, const Answer& answer) {
    // A question left without an answer is no slip: there is no picked angle to draw.
    const bool isSlip = answer.status != Answer::Right && !answer.given.empty();
    constexpr float asked = .24f;
    // After a slip the width is divided at .24 and .62, so both angles are equally wide. Otherwise
    // `middle` is .24 and the right angle takes all the rest.
    const float middle = isSlip ? (1 + asked) / 2 : asked;
    figure->showLine(angle);
    place(*figure->object, 0, asked);
    picked->object->setActive(isSlip);
    if (isSlip) picked->showLine(LineForm::readAngle(answer.given, angle), LineView::WrongAnswer);
    place(*picked->object, asked, middle);
    right->object->setActive(true);
    right->showLine(angle, LineView::RightAnswer);
    place(*right->object, middle, 1);
}

void AnswerPicture::addSign(const LineQuestion& question, const std::string& answer, Colour colour, float height) {
    const auto line = lineNamed(answer);
    // A given answer that names no line adds no sign.
    if (!line) return;
    Object* sign = fromTemplate("AnswerSign");
    sign->get<Text>()->set(lettersOf(question, *line));
    sign->get<Text>()->setColour(colour);
    sign->getBelow<Drawing>()->setShape(symbolOf(*line));
    sign->getBelow<Drawing>()->setColour(colour);
    sign->setParent(words->object);
    // Both anchors are the same point, so the sign is pinned there and not stretched.
    sign->setAnchors({.5f, height}, {.5f, height});
    // Remembered for the next show(), which destroys it.
    signs.emplace_back(sign);
}
