/*
 * Shows an answered question as a picture and, beside it, the answer: the right one alone, or the
 * wrong one with the right one below it. For lines, the task decides between written answers and
 * drawn signs; for figures the answer is written as a value. Drawn signs are added to the text's
 * object as children, after the text itself is emptied.
 */
#include "games/geometry/answered.h"

#include "boards/geometry_picture.h"
#include "games/geometry/line_answers.h"
#include "locale/locale.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "play/game.h"
#include "questions/forms/forms.h"
#include "shell/colours.h"

namespace {
void write(Text& text, const Answer& answer, const std::string& given, const std::string& right) {
    const bool isRight = answer.status == Answer::Right;
    writeAnswer(text, isRight ? "<right>" + right + "</right>"
                              : "<wrong>" + given + "</wrong>\n<right>(" + right + ")</right>");
}

// Of an angle the part before the @ is kept; without an @, find returns npos and the whole text
// stays.
std::string asWritten(const std::string& answer) {  // "Ray", "60°"
    return lineNamed(answer) ? Languages::text(answer) : answer.substr(0, answer.find('@')) + "°";
}

void addSign(Text& text, const LineQuestion& question, const std::string& answer, Colour colour, float height) {
    const auto line = lineNamed(answer);
    if (!line) return;
    Object* sign = fromTemplate("AnswerSign");
    sign->name = "Sign";  // whoever shows another answer removes it by this name
    sign->get<Text>()->set(lettersOf(question, *line));
    sign->get<Text>()->setColour(colour);
    sign->getBelow<Drawing>()->setShape(symbolOf(*line));
    sign->getBelow<Drawing>()->setColour(colour);
    sign->setParent(text.object);
    sign->setAnchors({.5f, height}, {.5f, height});
}
}  // namespace

void showAnswered(GeometryPicture& picture, Text& text, const LineQuestion& question, const Answer& answer) {
    const bool isRight = answer.status == Answer::Right;
    const AnswerFace face = faceOf(question.task);
    // A wrong angle is drawn as the one that was given, not as the one asked for.
    if (face != AnswerFace::Angle)
        picture.showLine(question);
    else if (isRight)
        picture.showLine(question, LineView::RightAnswer);
    else
        picture.showLine(LineForm::readAngle(answer.given, question), LineView::WrongAnswer);
    if (face != AnswerFace::Letters) return write(text, answer, asWritten(answer.given), asWritten(question.answer()));
    writeAnswer(text, "");  // whoever chose between drawn signs sees them again
    // The wrong sign stands at three quarters of the height and the right one at a quarter; a
    // right answer has the middle to itself.
    if (!isRight) addSign(text, question, answer.given, colours::wrongText, .75f);
    addSign(text, question, question.answer(), colours::rightText, isRight ? .5f : .25f);
}

void showAnswered(GeometryPicture& picture, Text& text, const Figure& figure, const Answer& answer) {
    picture.showFigure(figure);
    // A wrong answer that was typed is shown just as it was entered; the others go through
    // withUnit.
    const bool isRow = answer.answeredBy == Answer::Typed && answer.given != figure.answer;
    write(text, answer, isRow ? answer.given : figure.withUnit(answer.given), figure.withUnit(figure.answer));
}
