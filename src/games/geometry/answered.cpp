#include "games/geometry/answered.h"

#include "boards/geometry_picture.h"
#include "engines/geometry/geometry_maker.h"
#include "games/geometry/geometry_round.h"
#include "locale/locale.h"

std::string asWritten(const GeometryQuestion& question, const std::string& answer) {
    if (question.figure) return answer + " " + question.figure->unit;
    std::string name = Languages::text(answer);
    return name.empty() ? answer.substr(0, answer.find('@')) + "°" : name;
}

std::string answeredText(const GeometryQuestion& question, const FigureAnswer& answer) {
    std::string right = asWritten(question, question.answerText);
    if (!answer.isWrong) return "<right>" + right + "</right>";
    bool isRow = answer.isTyped && answer.given != question.answerText;
    return "<wrong>" + (isRow ? answer.given : asWritten(question, answer.given)) + "</wrong>\n<right>(" + right +
           ")</right>";
}

// Where an angle was to be drawn, that is what the picture shows.
void showAnswered(GeometryPicture& picture, GeometryQuestion question, const FigureAnswer& answer) {
    AnswerFace face = faceOf(question);
    bool isDrawn = face == AnswerFace::Protractor || face == AnswerFace::Angle;
    if (isDrawn && answer.isWrong) question = GeometryMaker::withAnswer(question, answer.given);
    picture.show(question, !isDrawn         ? GeometryView::Question
                           : answer.isWrong ? GeometryView::WrongAnswer
                                            : GeometryView::RightAnswer);
}
