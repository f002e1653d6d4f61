#include "menu/reports/answer_picture.h"

#include <algorithm>

#include "boards/expression_row.h"
#include "boards/geometry_picture.h"
#include "games/fractions/fraction_pie.h"
#include "games/geometry/answered.h"
#include "platform/show/text.h"
#include "questions/forms/forms.h"
#include "store/ways.h"

namespace {
Registered<AnswerPicture> registered;
constexpr float picturePart = 0.55f;  // of the width
}  // namespace

void AnswerPicture::fields(Fields& f) {
    f("question", question);
    f("correction", correction);
    f("figure", figure);
    f("pie", pie);
    f("words", words);
}

void AnswerPicture::show(const Answer& answer) {
    ShownAnswer shown = isFigure(answer) ? ShownAnswer() : shownAnswer(answer);
    Fraction part = Fraction::read(shown.pie);
    bool hasPie = !shown.pie.empty() && part.bottom > 0 && part.bottom < 100, hasQuestion = !shown.question.empty(),
         isCorrected = !shown.right.empty();
    figure->object->setActive(isFigure(answer));
    pie->object->setActive(hasPie);
    question->object->setActive(hasQuestion);
    correction->object->setActive(isCorrected);
    words->object->setActive(!hasQuestion);
    for (Object* old : words->object->childrenStarting("Sign")) destroy(old);
    if (isFigure(answer)) return showFigure(answer);
    if (hasPie) pie->show(part);
    question->show(shown.question);
    correction->show("<right>(" + shown.right + ")</right>");
    const float wanted = question->preferredWidth(), corrected = correction->preferredWidth();
    const float correctionPart = std::clamp(corrected / (wanted + corrected), 0.2f, 0.5f);
    question->object->setAnchors({0, 0}, {isCorrected ? 1 - correctionPart : 1, 1});
    question->object->setEdges({hasPie ? pie->object->size().x + 12 : 0, 0, isCorrected ? 12.f : 0, 0});
    correction->object->setAnchors({1 - correctionPart, 0}, {1, 1});
    if (hasQuestion) return;
    const Way* way = wayNamed(answer.topic, answer.button);
    words->object->setAnchors({0, 0}, {1, 1});
    words->setId(way ? captionOf(*way) : answer.button);
}

void AnswerPicture::showFigure(const Answer& answer) {
    const auto asked = FigureForm::read(answer);
    figure->object->setActive(asked.has_value());
    figure->object->setAnchors({0, 0}, {picturePart, 1});
    words->object->setAnchors({asked ? picturePart : 0, 0}, {1, 1});
    if (!asked) return words->setId(answer.button);
    const FigureAnswer given{answer.given, answer.status != Answer::Right, answer.answeredBy == Answer::Typed};
    showAnswered(*figure, *asked, given);
    writeAnswered(*words, *asked, given);
}
