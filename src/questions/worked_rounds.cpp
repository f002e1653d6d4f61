#include "questions/worked_rounds.h"

#include "questions/draw.h"

namespace {
EquationBODMASDetail recordOf(const WorkedQuestion& question) {
    EquationBODMASDetail record;
    record.FirstNumberStr = question.equation;
    record.AnsStr = question.answer;
    record.lstSteps = question.steps;
    return record;
}

bool addNew(std::vector<EquationBODMASDetail>& questions, EquationBODMASDetail record) {
    for (const EquationBODMASDetail& other : questions)
        if (other.FirstNumberStr == record.FirstNumberStr) return false;
    questions.push_back(std::move(record));
    return true;
}
}  // namespace

void GenerateBODMASQuestions(std::vector<EquationBODMASDetail>& questions, int total,
                             const MixedDifficulty& difficulty) {
    drawUntil(total, 10 * total, [&] {
        const auto question = drawMixedQuestion(difficulty);
        return question && addNew(questions, recordOf(*question));
    });
}

void GeneratePercentageModeQuestions(std::vector<EquationBODMASDetail>& questions, int total, int startFrom, int endAt,
                                     PercentageModeType type) {
    drawUntil(total, 10 * total, [&] {
        const auto question = drawPercentageQuestion(type, startFrom, endAt);
        return question && addNew(questions, recordOf(*question));
    });
}

EquationBODMASDetail recordOf(const PercentageQuestion& question) {
    EquationBODMASDetail record = recordOf(static_cast<const WorkedQuestion&>(question));
    record.perVal = question.perVal;
    record.wholeVal = question.wholeVal;
    record.partVal = question.partVal;
    return record;
}
