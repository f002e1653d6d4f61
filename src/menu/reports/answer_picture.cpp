/*
 * Draws an answer in one of three ways: a geometry figure with words, an expression with or
 * without a pie, or just the name of the game if there is no question. show() decides and sets the
 * visibility of all parts at each call, so one picture can serve several answers in turn. A wrong
 * answer with a known right one goes through showCorrected, which tries several line breaks.
 */
#include "menu/reports/answer_picture.h"

#include <algorithm>

#include "boards/expression_row.h"
#include "boards/geometry_picture.h"
#include "games/fractions/fraction_pie.h"
#include "games/geometry/answered.h"
#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "store/ways.h"

namespace {
Registered<AnswerPicture> registered;
constexpr float picturePart = 0.55f;  // of the width

bool isFigure(const Answer& answer) { return answer.topic == "Geometry"; }
}  // namespace

void AnswerPicture::fields(Fields& f) {
    f("question", question);
    f("figure", figure);
    f("pie", pie);
    f("words", words);
    f("align", align);
}

bool AnswerPicture::isTall(const Answer& answer) {
    if (isFigure(answer)) return true;
    // Closing tags go first, or their slash would pass for a fraction's. A question is tall only
    // with both a line break and a fraction.
    const std::string question = replaced(shownAnswer(answer).question, "</", "");
    return question.find('\n') != std::string::npos && question.find('/') != std::string::npos;
}

void AnswerPicture::show(const Answer& answer) {
    ShownAnswer shown = isFigure(answer) ? ShownAnswer() : shownAnswer(answer);
    Fraction part = Fraction::read(shown.pie);
    bool hasPie = !shown.pie.empty() && part.bottom > 0 && part.bottom < 100, hasQuestion = !shown.question.empty();
    figure->object->setActive(isFigure(answer));
    pie->object->setActive(hasPie);
    question->object->setActive(hasQuestion);
    words->object->setActive(!hasQuestion);
    // Removed before any branch, so signs left from an earlier answer do not stay.
    for (Object* old : words->object->childrenStarting("Sign")) destroy(old);
    if (isFigure(answer)) return showFigure(answer);
    if (hasPie) pie->show(part);
    // A pie 80 wide moves the question's edge to 92; without one it starts at 0.
    question->object->setEdges({hasPie ? pie->object->size().x + 12 : 0, 0, 0, 0});
    question->setAlign(readsFromRight() && align == Align::Left ? Align::Right : align);
    // With a right answer to show, showCorrected chooses the breaks itself.
    question->breaks = shown.right.empty();
    if (question->breaks)
        question->show(shown.question);
    else
        showCorrected(shown);
    if (hasQuestion) return;
    const Way* way = wayNamed(answer.topic, answer.button);
    // showFigure may have narrowed the words to the part beside the figure, so they get the full
    // width back.
    words->object->setAnchors({0, 0}, {1, 1});
    words->setId(way ? captionOf(*way) : answer.button);
}

// The right answer stays in one line, behind the child's own or below it: wherever all of it is larger.
void AnswerPicture::showCorrected(const ShownAnswer& answer) {
    const std::string right = "<right>(" + answer.right + ")</right>",
                      inOneLine = answer.question + "\u00A0\u00A0" + right;
    const std::string inTwoLines = replaced(inOneLine, "=<wrong>", "\n=<wrong>"), below = "\n" + right;
    const Vec room = question->object->size();
    constexpr float worthIt = 1.15f, anyWidth = 1e6f;
    float best = 0;
    std::string chosen = inOneLine;
    // From fewest breaks to most. A later way must be over 1.15 times as large as the best so far:
    // after 20, only more than 23 wins.
    for (const std::string& way : {inOneLine, inTwoLines, answer.question + below,
                                   replaced(answer.question, "=<wrong>", "\n=<wrong>") + below}) {
        // Measuring works on the expression being shown, so each way is shown first.
        question->show(way);
        const float size = std::min(question->sizeIn(room.x), room.y / question->extent().y);
        if (size > best * worthIt) best = size, chosen = way;
        if (size == question->sizeIn(anyWidth)) break;  // as large as can be
    }
    // The last way tried need not be the chosen one.
    if (question->expression() != chosen) question->show(chosen);
}

void AnswerPicture::showFigure(const Answer& answer) {
    const auto line = LineForm::read(answer);
    const auto shape = FigureForm::read(answer);
    figure->object->setActive(line || shape);
    figure->object->setAnchors({0, 0}, {picturePart, 1});
    // Beside a figure the words get the remaining 45 percent; if neither form can be read, the
    // figure is hidden and they take it all.
    words->object->setAnchors({line || shape ? picturePart : 0, 0}, {1, 1});
    if (line)
        showAnswered(*figure, *words, *line, answer);
    else if (shape)
        showAnswered(*figure, *words, *shape, answer);
    else
        words->setId(answer.button);
}
