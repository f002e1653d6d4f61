/*
 * Keeps an equation with a gap together with the number that belongs there. Reading fills the gap
 * first, so that each side is one number or two with a sign, and accepts the equation only if both
 * sides weigh the same. Where the gap was is noted separately.
 */
#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/balance.h"
#include "questions/forms/parts.h"

using namespace forms;

namespace {
std::optional<Side> sideIn(const std::string& text) {
    const size_t sign = text.find_first_of("+-*/");
    const auto first = wholeNumber(text.substr(0, sign));
    if (sign == text.npos) return first ? std::optional(Side{*first}) : std::nullopt;
    const auto second = wholeNumber(text.substr(sign + 1));
    return first && second ? std::optional(Side{*first, *second, text[sign]}) : std::nullopt;
}
}  // namespace

std::string BalanceForm::write(const Balance& q) {
    return replaced(q.with("_"), "×", "*") + "#" + std::to_string(q.missing());
}

std::optional<Balance> BalanceForm::read(const Answer& answer) {
    const Texts both = parts(plainSigns(answer.equation), "#", 2);
    const Texts sides = both.empty() ? Texts{} : parts(both[0], "=", 2);
    if (sides.empty() || split(both[0], "_").size() != 2) return {};
    // In 37+_=100 the gap is at 3 on the left and nowhere on the right. The smaller position is 0
    // only where the gap opens its side, as in _+7=5+8.
    const size_t gapInLeft = sides[0].find('_'), gapInRight = sides[1].find('_');
    const auto left = sideIn(replaced(sides[0], "_", both[1])), right = sideIn(replaced(sides[1], "_", both[1]));
    if (!left || !right) return {};
    const Balance question{*left, *right, gapInLeft != std::string::npos, std::min(gapInLeft, gapInRight) == 0};
    const bool isTrue = left->weight() == right->weight(), mayBeAlone = answer.button != "txt_BalanceEquation";
    // The side with the gap needs a sign. The other may be a lone number, such as 100, except
    // under the balance button.
    const bool isWhole = question.open().sign != 0 && (question.full().sign != 0 || mayBeAlone);
    return isTrue && isWhole ? std::optional(question) : std::nullopt;
}

ShownAnswer BalanceForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, "#");
    return filled(answer, question, right);
}
