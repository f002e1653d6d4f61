// The questions of the running round, read by index; an index behind the end throws. A round can be shorter than it
// was asked for: its length is that of its list.
//
// Generators are plain functions. Each adds questions to the list that it is given, at most as many as it is asked for
// and none that is there already. So a round can be put together by several calls, after `clearAllQuestionList`.
#pragma once
#include "engines/geometry/question.h"
#include "questions/records.h"

class QuestionGenerator {
public:
    static QuestionGenerator instance;

    std::vector<EquationDetail> lstEquations;
    std::vector<EquationFractionDetail> lstOfFractionEquations;  // of the daily challenge too
    std::vector<EquationAlgebraDetail> lstOfAlgebraEquations;
    std::vector<EquationBODMASDetail> lstOfEquationBODMA;
    std::vector<GeometryEquationDetail> lstOfEquationGeometry;

    void clearAllQuestionList();  // but for the earlier questions of an exam: none comes twice

    // During an exam these read the last question: it is the one being asked.
    EquationDetail& getCurrentQuestionDetail(int QuestionIndex);
    EquationFractionDetail& getCurrentEquationFractionDetail(int QuestionIndex);
    EquationAlgebraDetail& getCurrentAlgebraEquation(int QuestionIndex);
    EquationBODMASDetail& getCurrentBODMASQuestionDetail(int QuestionIndex);
    GeometryEquationDetail& getCurrentGeometryDetail(int QuestionIndex);

private:
    bool isOfExam = false;
};
