#include "engines/expressions/percentages.h"

#include "engines/expressions/solution_steps.h"
#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {
using Note = StepKind;

void addRow(PercentageQuestion& question, std::string equation, std::string part, std::string result,
            Note note = Note::None) {
    WorkStep step;
    step.row = nextRow(question.steps, true);
    step.before = question.steps.empty() ? equation : question.steps.back().after;
    step.after = std::move(equation);
    step.part = std::move(part);
    step.result = std::move(result);
    step.kind = note;
    question.steps.push_back(std::move(step));
}

void findPart(PercentageQuestion& question, int percent, int whole) {
    const std::string product = general(static_cast<float>(percent) * static_cast<float>(whole));
    addRow(question, "n=" + product + "÷100", question.perVal + "*" + question.wholeVal, product);
    addRow(question, "n=" + question.partVal, product + "÷100", question.partVal);
}

// `known` is the percentage or the whole: the way to the other one is the same.
void findFactor(PercentageQuestion& question, const std::string& known, const std::string& product) {
    const std::string& part = question.partVal;
    const std::string unknown = known + "n";
    addRow(question, unknown + "÷100=" + part, known + "*n", unknown);
    addRow(question, unknown + "=" + part + "*100", "", unknown, Note::MoveMultiplierInDiv);
    addRow(question, unknown + "=" + product, part + "*100", product);
    addRow(question, "n=" + product + "÷" + known, "", product);
    addRow(question, "n=" + question.answer, product + "÷" + known, question.answer);
}
}  // namespace

PercentageQuestion percentageQuestion(PercentageAsks type, int percent, int whole) {
    PercentageQuestion question;
    const float product = static_cast<float>(percent) * static_cast<float>(whole);
    question.asks = type;
    question.perVal = std::to_string(percent);
    question.wholeVal = std::to_string(whole);
    question.partVal = general(product / 100);
    const bool isPart = type == PercentageAsks::FindPart, isPercent = type == PercentageAsks::FindPercent;
    question.answer = isPart ? question.partVal : isPercent ? question.perVal : question.wholeVal;
    question.equation = (isPercent ? "n" : question.perVal) + "÷100*" +
                        (isPart || isPercent ? question.wholeVal : "n") + "=" + (isPart ? "n" : question.partVal);
    addRow(question, question.equation, "E", "", Note::EquationShape_1);
    if (isPart)
        findPart(question, percent, whole);
    else
        findFactor(question, isPercent ? question.wholeVal : question.perVal, general(product));
    return question;
}

std::optional<PercentageQuestion> drawPercentageQuestion(PercentageAsks type, int startFrom, int endAt) {
    for (int tries = 0; tries < 1000; ++tries) {
        const int whole = chance().between(startFrom, endAt);
        const std::vector<int> percentages = wholePercentages(whole);
        if (!percentages.empty()) return percentageQuestion(type, chance().pick(percentages), whole);
    }
    return {};
}

std::vector<int> wholePercentages(int No) {
    std::vector<int> percentages;
    for (int percent = 1; percent < 100; ++percent)
        if (No % 100 * percent % 100 == 0) percentages.push_back(percent);
    return percentages;
}
