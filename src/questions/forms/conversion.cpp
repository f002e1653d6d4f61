/*
 * Keeps a conversion as question, "=" and answer. The kind isn't written: reading finds it from
 * which sides are fractions, then writes the question anew to compare.
 */
#include "questions/forms/conversion.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string ConversionForm::write(const Conversion& q) { return q.question() + "=" + q.answer(); }

std::optional<Conversion> ConversionForm::read(const Answer& answer) {
    const Texts both = parts(answer.equation, "=", 2);
    if (both.empty()) return {};
    const bool fromFraction = isFraction(both[0]), toFraction = isFraction(both[1]);
    // With fractions on both sides the left one counts: 8/12=2/3 is about 8/12.
    const Fraction fraction = Fraction::read(both[fromFraction ? 0 : 1]);
    if ((!fromFraction && !toFraction) || fraction.bottom == 0) return {};
    const Conversion question{fraction, !toFraction    ? Conversion::ToDecimal
                                        : fromFraction ? Conversion::Reduce
                                                       : Conversion::ToFraction};
    // The answer is worked out anew here, so 1/2=0.6 is refused.
    return write(question) == answer.equation ? std::optional(question) : std::nullopt;
}

ShownAnswer ConversionForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, "=");
    return filled(answer, question + "=_", right);
}
