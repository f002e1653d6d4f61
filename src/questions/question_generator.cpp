/*
 * Keeps the questions of the running round in one shared object and hands them out by index.
 */
#include "questions/question_generator.h"

#include "store/exam.h"

RoundQuestions RoundQuestions::instance;

namespace {
template <class Question>
Question& current(std::vector<Question>& questions, int index) {
    // The index is ignored during an exam. An empty list throws there too, as its size minus 1
    // wraps to a huge index.
    return questions.at(Exam::isRunning() ? questions.size() - 1 : index);
}
}  // namespace

void RoundQuestions::clear() {
    bool isExam = Exam::isRunning();
    // Questions left from ordinary practice still go when an exam begins.
    if (isExam && isOfExam) return;
    *this = {};
    // Has to follow the reset, which sets it to false.
    isOfExam = isExam;
}

SumQuestion& RoundQuestions::sumAt(int QuestionIndex) { return current(sums, QuestionIndex); }
FractionQuestion& RoundQuestions::fractionAt(int QuestionIndex) { return current(fractions, QuestionIndex); }
EquationQuestion& RoundQuestions::equationAt(int QuestionIndex) { return current(equations, QuestionIndex); }
SteppedQuestion& RoundQuestions::steppedAt(int QuestionIndex) { return current(stepped, QuestionIndex); }
GeometryQuestion& RoundQuestions::figureAt(int QuestionIndex) { return current(figures, QuestionIndex); }
