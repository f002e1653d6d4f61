// The questions of the running round, read by index; an index behind the end throws. A round can be shorter than it
// was asked for: its length is that of its list.
//
// Generators are plain functions. Each adds questions to the list that it is given, at most as many as it is asked for
// and none that is there already. So a round can be put together by several calls, after `clear`.
#pragma once
#include "engines/geometry/question.h"
#include "questions/records.h"

class RoundQuestions {
public:
    static RoundQuestions instance;

    std::vector<SumQuestion> sums;
    std::vector<FractionQuestion> fractions;  // of the daily challenge too
    std::vector<EquationQuestion> equations;
    std::vector<SteppedQuestion> stepped;
    std::vector<GeometryQuestion> figures;

    void clear();  // but for the earlier questions of an exam: none comes twice

    // During an exam these read the last question: it is the one being asked.
    SumQuestion& sumAt(int QuestionIndex);
    FractionQuestion& fractionAt(int QuestionIndex);
    EquationQuestion& equationAt(int QuestionIndex);
    SteppedQuestion& steppedAt(int QuestionIndex);
    GeometryQuestion& figureAt(int QuestionIndex);

private:
    bool isOfExam = false;
};
