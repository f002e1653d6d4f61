#include "questions/question_generator.h"

#include "store/exam.h"

QuestionGenerator QuestionGenerator::instance;

namespace {
template <class Question>
Question& current(std::vector<Question>& questions, int index) {
    return questions.at(ExamModeHelper::isExamRunning() ? questions.size() - 1 : index);
}
}  // namespace

void QuestionGenerator::clearAllQuestionList() {
    bool isExam = ExamModeHelper::isExamRunning();
    if (isExam && isOfExam) return;
    *this = {};
    isOfExam = isExam;
}

EquationDetail& QuestionGenerator::getCurrentQuestionDetail(int QuestionIndex) {
    return current(lstEquations, QuestionIndex);
}
EquationFractionDetail& QuestionGenerator::getCurrentEquationFractionDetail(int QuestionIndex) {
    return current(lstOfFractionEquations, QuestionIndex);
}
EquationAlgebraDetail& QuestionGenerator::getCurrentAlgebraEquation(int QuestionIndex) {
    return current(lstOfAlgebraEquations, QuestionIndex);
}
EquationBODMASDetail& QuestionGenerator::getCurrentBODMASQuestionDetail(int QuestionIndex) {
    return current(lstOfEquationBODMA, QuestionIndex);
}
GeometryEquationDetail& QuestionGenerator::getCurrentGeometryDetail(int QuestionIndex) {
    return current(lstOfEquationGeometry, QuestionIndex);
}
