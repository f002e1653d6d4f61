/*
 * Makes rounds of percentage questions and turns the solution steps of a question into rows of
 * boxes. Numbers become boxes to type in, while n and the signs are given.
 */
#include "games/fractions/percentage_rows.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "questions/worked_rounds.h"

namespace {

// "50n÷100=10" as boxes. The child writes the numbers.
StepRow rowOf(const std::string& equation) {
    StepRow row;
    // Decoded, so that "×" and "÷" count as one sign each.
    const std::u32string signs = decoded(replaced(equation, "*", "×"));
    size_t factor = 0;  // where the last one began: all of 50n stands above the line
    bool isBelow = false;
    for (size_t at = 0; at < signs.size();) {
        const size_t start = at++;
        while (isDigit(signs[start]) && at < signs.size() && isDigit(signs[at])) ++at;
        const std::string text = encoded(signs.substr(start, at - start));
        if (text == "÷") {
            // In "50n÷100=10" the boxes 50 and n move above the line and 100 goes below. "÷" gets
            // no box. After "=" factor is 4, so a later division would leave the left side alone.
            for (size_t i = factor; i < row.boxes.size(); ++i) row.boxes[i].place = StepBox::Above;
            isBelow = true;
            continue;
        }
        const bool isNumber = isDigit(signs[start]), isFactor = isNumber || text == "n";
        row.boxes.push_back(
            {text, isNumber ? StepBox::Typed : StepBox::Given, isBelow ? StepBox::Below : StepBox::Line});
        isBelow = false;
        if (!isFactor) factor = row.boxes.size();
    }
    return row;
}
}  // namespace

std::vector<PercentageQuestion> percentageRound(int level, PercentageAsks type) {
    constexpr int total = 10, least = 10, morePerLevel = 24, most = 1000;
    std::vector<PercentageQuestion> questions;
    if (level == 1)
        for (auto [percent, whole] : {std::pair{5, 100}, {30, 100}, {10, 50}})
            questions.push_back(percentageQuestion(type, percent, whole));
    // Level 1 has three fixed questions and draws seven more. The upper limit is 24 at level 1 and
    // stays at 1000 from level 42 on.
    addPercentages(questions, total - static_cast<int>(questions.size()), least, std::min(morePerLevel * level, most),
                   type);
    return questions;
}

std::vector<StepRow> percentageRows(const PercentageQuestion& question) {
    std::vector<StepRow> rows;
    for (const WorkStep& step : question.steps) rows.push_back(rowOf(step.after));
    // Needs a question with at least one step.
    rows[0].isFixed = true;
    return rows;
}
