/*
 * Keeps a question on percentages as its three numbers and which of them is asked. Reading makes
 * the question anew from the percentage and the whole, and accepts it if the same part comes out.
 * Showing takes the three numbers as they are and puts a blank in place of the one that is asked.
 */
#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"
#include "questions/forms/percentage.h"
#include "questions/percentage_words.h"

using namespace forms;

std::string PercentageForm::write(const PercentageQuestion& q) {
    int asked = static_cast<int>(q.asks) + 1;
    return q.percent + "," + q.whole + "," + q.part + ";" + std::to_string(asked);
}

std::optional<PercentageQuestion> PercentageForm::read(const Answer& answer) {
    Texts numbers = parts(replaced(answer.equation, ";", ","), ",", 4);
    // Without four full parts the type is 0, which the range check refuses.
    int type = numbers.empty() ? 0 : readInt(numbers[3]);
    if (type < 1 || type > 3) return {};
    auto question = percentageQuestion(PercentageAsks(type - 1), readInt(numbers[0]), readInt(numbers[1]));
    if (question.part != numbers[2] || question.part == "0") return {};
    return question;
}

ShownAnswer PercentageForm::shown(const Answer& answer) {
    const auto [numbers, asked] = cutAt(answer.equation, ";");
    const Texts all = parts(numbers, ",", 3);
    if (all.empty()) return {answer.equation};
    PercentageQuestion question;
    question.percent = all[0], question.whole = all[1], question.part = all[2];
    // A number outside 1 to 3 is moved to the nearest one, so a damaged text can still be shown.
    question.asks = PercentageAsks(std::clamp(readInt(asked), 1, 3) - 1);
    const std::string& right = all[question.asks == PercentageAsks::FindPart      ? 2
                                   : question.asks == PercentageAsks::FindPercent ? 0
                                                                                  : 1];
    return asSentence(filled(answer, percentageEquation(question, "_", WrittenAs::Row), right));
}
