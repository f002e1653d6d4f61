/*
 * Turns an answered geometry question into what the list of answers shows, as marked text or as a
 * picture. Both start from the stored question, and a wrong answer is shown together with the
 * right one in the text.
 */
#include "modes/geometry/answered.h"

#include "engines/geometry/geometry_helper.h"
#include "locale/locale.h"
#include "modes/geometry/geometry_round.h"
#include "play/geometry_picture.h"

std::string asWritten(const GeometryEquationDetail& question, const std::string& answer) {
    if (question.isKeyboard && answer != question.AnsStr) return answer;  // a whole row
    if (question.thisShape) return answer + " " + question.thisShape->mUnit;
    std::string name = LocaleManager::GetTextFromID(answer);
    // An answer without a text of its own is taken as an angle: what follows "@" is dropped, so
    // 45@2 becomes 45°, and without "@" all of it stays.
    return name.empty() ? answer.substr(0, answer.find('@')) + "°" : name;
}

std::string answeredText(const GeometryEquationDetail& question) {
    std::string right = asWritten(question, question.AnsStr);
    if (!question.isWrongAns) return "<right>" + right + "</right>";
    return "<wrong>" + asWritten(question, question.enterAnsStr) + "</wrong>\n<right>(" + right + ")</right>";
}

// Where an angle was to be drawn, that is what the picture shows.
void showAnswered(GeometryPicture& picture, GeometryEquationDetail question) {
    AnswerFace face = faceOf(question);
    bool isDrawn = face == AnswerFace::Protractor || face == AnswerFace::Angle;
    // question is a copy, so putting the wrong angle into it leaves the caller's record as it was.
    if (isDrawn && question.isWrongAns) question = GeometryHelper::withAnswer(question, question.enterAnsStr);
    picture.show(question, !isDrawn              ? GeometryView::Question
                           : question.isWrongAns ? GeometryView::WrongAnswer
                                                 : GeometryView::RightAnswer);
}
