#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"
#include "questions/worked_rounds.h"

using namespace forms;

std::string PercentageForm::write(const SteppedQuestion& q) {
    int asked = static_cast<int>(q.asks) + 1;
    return q.perVal + "," + q.wholeVal + "," + q.partVal + ";" + std::to_string(asked);
}

std::optional<SteppedQuestion> PercentageForm::read(const Answer& answer) {
    Texts numbers = parts(replaced(answer.equation, ";", ","), ",", 4);
    int type = numbers.empty() ? 0 : readInt(numbers[3]);
    if (type < 1 || type > 3) return {};
    auto question = percentageQuestion(PercentageAsks(type - 1), readInt(numbers[0]), readInt(numbers[1]));
    if (question.partVal != numbers[2] || question.partVal == "0") return {};
    return recordOf(question);
}

ShownAnswer PercentageForm::shown(const Answer& answer) {
    auto [numbers, asked] = cutAt(answer.equation, ";");
    auto all = split(numbers, ",");
    size_t place = asked == "1" ? 2 : asked == "2" ? 0 : 1;
    if (all.size() != 3) return {answer.equation};
    std::string right = std::exchange(all[place], "_");
    return filled(answer, all[0] + "%*" + all[1] + "=" + all[2], "_", right);
}
