/*
 * Makes questions of the form percent÷100*whole=part with n for one of the three, and writes down
 * the way to n. percentageQuestion fills in the numbers first, because the rows are built from
 * them, and then adds row after row. Each row starts from the equation that the row before ended
 * with, so their order matters.
 */
#include "engines/expressions/percentages.h"

#include "engines/expressions/solution_steps.h"
#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {
void addRow(PercentageQuestion& question, std::string equation, std::string part, std::string result) {
    WorkStep step;
    step.row = nextRow(question.steps, true);
    // Read before `equation` is moved away below. The first row has nothing before it and begins
    // with its own equation.
    step.before = question.steps.empty() ? equation : question.steps.back().after;
    step.after = std::move(equation);
    step.part = std::move(part);
    step.result = std::move(result);
    question.steps.push_back(std::move(step));
}

// For 25 percent of 80: n=2000÷100, then n=20.
void findPart(PercentageQuestion& question, int percent, int whole) {
    const std::string product = general(static_cast<float>(percent) * static_cast<float>(whole));
    addRow(question, "n=" + product + "÷100", question.percent + "*" + question.whole, product);
    addRow(question, "n=" + question.part, product + "÷100", question.part);
}

// `known` is the percentage or the whole: the way to the other one is the same.
void findFactor(PercentageQuestion& question, const std::string& known, const std::string& product) {
    // With 80 known and a part of 20 the rows are 80n÷100=20, 80n=20*100, 80n=2000, n=2000÷80 and
    // n=25. The two rows with an empty part only move a number to the other side.
    const std::string& part = question.part;
    const std::string unknown = known + "n";
    addRow(question, unknown + "÷100=" + part, known + "*n", unknown);
    addRow(question, unknown + "=" + part + "*100", "", unknown);
    addRow(question, unknown + "=" + product, part + "*100", product);
    addRow(question, "n=" + product + "÷" + known, "", product);
    addRow(question, "n=" + question.answer, product + "÷" + known, question.answer);
}
}  // namespace

PercentageQuestion percentageQuestion(PercentageAsks type, int percent, int whole) {
    PercentageQuestion question;
    // A float is exact for whole numbers up to 16777216, so the product should stay below that.
    const float product = static_cast<float>(percent) * static_cast<float>(whole);
    question.asks = type;
    question.percent = std::to_string(percent);
    question.whole = std::to_string(whole);
    question.part = general(product / 100);
    const bool isPart = type == PercentageAsks::FindPart, isPercent = type == PercentageAsks::FindPercent;
    question.answer = isPart ? question.part : isPercent ? question.percent : question.whole;
    // For 25, 80 and 20 this gives 25÷100*80=n, n÷100*80=20 or 25÷100*n=20.
    question.equation = (isPercent ? "n" : question.percent) + "÷100*" + (isPart || isPercent ? question.whole : "n") +
                        "=" + (isPart ? "n" : question.part);
    // The question itself is the first row, from which the others go on.
    addRow(question, question.equation, "E", "");
    if (isPart)
        findPart(question, percent, whole);
    else
        findFactor(question, isPercent ? question.whole : question.percent, general(product));
    return question;
}

std::optional<PercentageQuestion> drawPercentageQuestion(PercentageAsks type, int startFrom, int endAt) {
    for (int tries = 0; tries < 1000; ++tries) {
        const int whole = chance().between(startFrom, endAt);
        // Empty for a whole such as 7, which no percentage from 1 to 99 divides evenly; then
        // another one is drawn.
        const std::vector<int> percentages = wholePercentages(whole);
        if (!percentages.empty()) return percentageQuestion(type, chance().pick(percentages), whole);
    }
    return {};
}

// The percentages that give a whole part: for 80 these are 5, 10, 15 and so on. The last two
// digits of `whole` decide this alone, and using only them keeps the product small.
std::vector<int> wholePercentages(int whole) {
    std::vector<int> percentages;
    for (int percent = 1; percent < 100; ++percent)
        if (whole % 100 * percent % 100 == 0) percentages.push_back(percent);
    return percentages;
}
