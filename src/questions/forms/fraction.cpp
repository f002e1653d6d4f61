/*
 * Turns questions on fractions into the text kept in a report and back. Writing picks the overload
 * for the kind of question; reading exists for sums and for equal fractions, and both readers
 * compute again, so numbers that don't agree give none. Showing has only the text to go by: it
 * looks first at what stands behind the last #, then for a plus or minus, and takes what is left
 * for a pie.
 */
#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/fraction.h"
#include "questions/forms/parts.h"

using namespace forms;

namespace {
constexpr const char* blank = "-1";

std::string written(const PartOfPie& q) { return q.part.text() + ";" + q.part.text(); }
std::string written(const FractionPair& q) { return q.left.text() + ";" + q.right.text() + " # " + q.sign(); }
std::string written(const FractionSum& q) { return FractionSumForm::write(q); }
std::string written(const EqualFractions& q) { return EqualFractionsForm::write(q); }

// So many, none of them over 0.
std::vector<Fraction> fractionsIn(const Texts& texts, size_t least, size_t most) {
    // All or nothing: one text that is no fraction, or has 0 below, makes the sizes differ and the
    // list comes back empty. Callers divide by these bottoms, so no 0 may get through.
    std::vector<Fraction> fractions;
    for (const std::string& text : texts)
        if (isFraction(text) && Fraction::read(text).bottom != 0) fractions.push_back(Fraction::read(text));
    const bool isWhole = fractions.size() == texts.size() && least <= texts.size() && texts.size() <= most;
    return isWhole ? fractions : std::vector<Fraction>{};
}
}  // namespace

std::string FractionForm::write(const FractionQuestion& question) {
    return std::visit([](const auto& q) { return written(q); }, question);
}

std::string FractionSumForm::write(const FractionSum& q) {
    return replaced(q.text(), std::string(1, q.sign), std::string{q.sign, ';'}) + ";" + q.answer().text();
}

std::optional<FractionSum> FractionSumForm::read(const Answer& answer) {
    const bool isSum = answer.button.find("Addition") != std::string::npos;
    if (!isSum && answer.button.find("Subtraction") == std::string::npos) return {};
    // Without its signs "1/4+;2/4;3/4" falls into 1/4, 2/4 and 3/4: two or three numbers, and the
    // result last.
    auto numbers = fractionsIn(split(replaced(replaced(answer.equation, "+", ""), "-", ""), ";"), 3, 4);
    if (numbers.empty()) return {};
    const Fraction result = numbers.back();
    numbers.pop_back();
    const FractionSum sum{numbers, isSum ? '+' : '-'};
    // The result has to agree in value, not in spelling: 1/2+1/3 may be kept with 10/12, and
    // over(12) then makes the sum answer in twelfths again, not in sixths.
    return sum.answer().comparedTo(result) == 0 ? std::optional(sum.over(result.bottom)) : std::nullopt;
}

std::string EqualFractionsForm::write(const EqualFractions& q) {
    return joined(q.with(Texts(q.blanks.size(), blank)), ";") + "#" + joined(q.missing(), "_");
}

std::optional<EqualFractions> EqualFractionsForm::read(const Answer& answer) {
    const Texts both = parts(replaced(answer.equation, ",", "_"), "#", 2);
    if (both.empty()) return {};
    std::string whole = both[0];
    for (const std::string& number : split(both[1], "_")) {
        const size_t at = whole.find(blank);
        if (number.empty()) continue;
        if (at == whole.npos) return {};
        // The leftmost blank is filled each time, so the numbers behind # have to stand in the
        // order of the blanks.
        whole.replace(at, std::string_view(blank).size(), number);
    }
    EqualFractions question{fractionsIn(split(whole, ";"), 2, 3)};
    // Cut at both signs, "1/2;-1/4" is 1, 2, -1, 4. The blank is at 2, which is how EqualFractions
    // counts: tops at even places, bottoms at odd ones.
    const Texts asked = split(replaced(both[0], ";", "/"), "/");
    for (int i = 0; i < std::ssize(asked); ++i)
        if (asked[i] == blank) question.blanks.push_back(i);
    // 2/4 and 3/6 are equal but don't pass, as neither bottom is a multiple of the other.
    auto makesNone = [](const Fraction& one, const Fraction& next) {  // of one the other, by a whole number
        const bool isMultiple = next.bottom % one.bottom == 0 || one.bottom % next.bottom == 0;
        return one.comparedTo(next) != 0 || !isMultiple;
    };
    const bool isTrue = std::ranges::adjacent_find(question.fractions, makesNone) == question.fractions.end();
    return isTrue && !question.fractions.empty() && !question.blanks.empty() ? std::optional(question) : std::nullopt;
}

ShownAnswer FractionForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, "#");
    if (isOneOf(right, {"<", "=", ">"})) {
        ShownAnswer compared = filled(answer, replaced(question, ";", " _ "), right);
        compared.question = replaced(compared.question, "□", "∘");  // a box for a sign, which joins no fraction
        return compared;
    }
    if (!right.empty()) {
        const Texts wanted = split(replaced(right, ",", "_"), "_");
        Texts given = split(answer.given, "_");
        // A child may have left off early: numbers that weren't given become empty ones, which are
        // shown as boxes.
        given.resize(wanted.size());
        std::vector<Blank> blanks;
        for (size_t i = 0; i < wanted.size(); ++i) blanks.push_back({given[i], wanted[i]});
        return filled(answer, replaced(replaced(question, blank, "_"), ";", "="), blanks);
    }
    auto [sum, result] = cutAt(question, ";");
    if (sum.find_first_of("+-") != std::string::npos) return filled(answer, replaced(sum, ";", "") + "=_", result);
    ShownAnswer ofPie = asSentence(filled(answer, "_", sum));
    // "1/4;1/4" has the same fraction on both sides, so the first half serves as the pie and as
    // the right answer.
    ofPie.pie = sum;
    return ofPie;
}
