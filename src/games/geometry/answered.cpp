#include "games/geometry/answered.h"

#include "boards/geometry_picture.h"
#include "engines/geometry/geometry_maker.h"
#include "games/geometry/geometry_round.h"
#include "locale/locale.h"

std::string asWritten(const GeometryQuestion& question, const std::string& answer) {
    if (question.isKeyboard && answer != question.answerText) return answer;  // a whole row
    if (question.figure) return answer + " " + question.figure->unit;
    std::string name = Languages::text(answer);
    return name.empty() ? answer.substr(0, answer.find('@')) + "°" : name;
}

std::string answeredText(const GeometryQuestion& question) {
    std::string right = asWritten(question, question.answerText);
    if (!question.isWrongAns) return "<right>" + right + "</right>";
    return "<wrong>" + asWritten(question, question.givenText) + "</wrong>\n<right>(" + right + ")</right>";
}

// Where an angle was to be drawn, that is what the picture shows.
void showAnswered(GeometryPicture& picture, GeometryQuestion question) {
    AnswerFace face = faceOf(question);
    bool isDrawn = face == AnswerFace::Protractor || face == AnswerFace::Angle;
    if (isDrawn && question.isWrongAns) question = GeometryMaker::withAnswer(question, question.givenText);
    picture.show(question, !isDrawn              ? GeometryView::Question
                           : question.isWrongAns ? GeometryView::WrongAnswer
                                                 : GeometryView::RightAnswer);
}
