#include "games/geometry/answered.h"

#include "boards/geometry_picture.h"
#include "games/geometry/geometry_round.h"
#include "locale/locale.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "play/game.h"
#include "questions/forms/forms.h"
#include "shell/colours.h"

std::string asWritten(const GeometryQuestion& question, const std::string& answer) {
    if (question.figure) return answer + " " + question.figure->unit;
    std::string name = Languages::text(answer);
    return name.empty() ? answer.substr(0, answer.find('@')) + "°" : name;
}

std::string answeredText(const GeometryQuestion& question, const FigureAnswer& answer) {
    std::string right = asWritten(question, question.answer());
    if (!answer.isWrong) return "<right>" + right + "</right>";
    bool isRow = answer.isTyped && answer.given != question.answer();
    return "<wrong>" + (isRow ? answer.given : asWritten(question, answer.given)) + "</wrong>\n<right>(" + right +
           ")</right>";
}

// Whoever chose between drawn signs sees them again.
void writeAnswered(Text& text, const GeometryQuestion& question, const FigureAnswer& answer) {
    const bool hasSigns = faceOf(question) == AnswerFace::Letters;
    writeAnswer(text, hasSigns ? "" : answeredText(question, answer));
    if (!hasSigns) return;
    auto add = [&](const std::string& line, Colour colour, float height) {
        Object* sign = fromTemplate("AnswerSign");
        sign->name = "Sign";  // whoever shows another answer removes it by this name
        sign->get<Text>()->set(lettersOf(question, line));
        sign->get<Text>()->setColour(colour);
        sign->getBelow<Drawing>()->setShape(symbolOf(line));
        sign->getBelow<Drawing>()->setColour(colour);
        sign->setParent(text.object);
        sign->setAnchors({.5f, height}, {.5f, height});
    };
    if (answer.isWrong) add(answer.given, colours::wrongText, .75f);
    add(question.answer(), colours::rightText, answer.isWrong ? .25f : .5f);
}

// Where an angle was to be drawn, that is what the picture shows.
void showAnswered(GeometryPicture& picture, GeometryQuestion question, const FigureAnswer& answer) {
    AnswerFace face = faceOf(question);
    bool isDrawn = face == AnswerFace::Protractor || face == AnswerFace::Angle;
    if (isDrawn && answer.isWrong) question = FigureForm::readAngle(answer.given, question);
    picture.show(question, !isDrawn         ? GeometryView::Question
                           : answer.isWrong ? GeometryView::WrongAnswer
                                            : GeometryView::RightAnswer);
}
