#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string FractionForm::write(const FractionQuestion& q) {
    const std::string &a = q.firstText, &b = q.secondText, &c = q.thirdText;
    if (q.sign == "==") return a + ";" + b + " # " + q.answerText;
    if (q.sign == "?") return a + ";" + b + (c.empty() ? "" : ";" + c) + "#" + replaced(q.answerText, ",", "_");
    if (b.empty()) return a + ";" + a;
    return a + q.sign + ";" + b + (c.empty() ? "" : q.sign + ";" + c) + ";" + q.answerText;
}

namespace {
// What both parts of the first fraction are multiplied or divided by to give the second.
std::string factorBetween(const std::string& first, const std::string& second) {
    Texts a = parts(first, "/", 2), b = parts(second, "/", 2);
    int a1 = readInt(a[0]), a2 = readInt(a[1]), b1 = readInt(b[0]), b2 = readInt(b[1]);
    for (int k = 1; k <= 20; ++k)
        if (a1 * k == b1 && a2 * k == b2) return "*" + std::to_string(k);
    for (int k = 1; k <= a1; ++k)
        if (b1 * k == a1 && b2 * k == a2) return "/" + std::to_string(k);
    return "";
}

std::optional<FractionQuestion> missingNumbers(const Answer& answer) {
    Texts both = parts(replaced(answer.equation, "_", ","), "#", 2);
    if (both.empty()) return {};
    std::string shown = both[0];
    for (const std::string& value : split(both[1], ",")) {
        size_t blank = shown.find("-1");
        if (value.empty()) continue;
        if (blank == shown.npos || !wholeNumber(value)) return {};
        shown.replace(blank, 2, value);
    }
    Texts fractions = split(shown, ";");
    for (const std::string& fraction : fractions)
        if (!isFraction(fraction)) return {};
    if (fractions.size() < 2 || fractions.size() > 3) return {};
    FractionQuestion question;
    Texts asked = split(both[0], ";");  // with its blanks
    question.firstText = asked[0], question.secondText = asked[1];
    question.firstFactor = factorBetween(fractions[0], fractions[1]);
    if (fractions.size() == 3) {
        question.thirdText = asked[2];
        question.secondFactor = factorBetween(fractions[1], fractions[2]);
    }
    question.answerText = both[1], question.sign = "?", question.kind = "Missing";
    return question;
}
}  // namespace

std::optional<FractionQuestion> FractionForm::read(const Answer& answer) {
    if (answer.button == "txt_FindMissingNumber") return missingNumbers(answer);
    bool isSum = answer.button.find("Addition") != std::string::npos;
    if (!isSum && answer.button.find("Subtraction") == std::string::npos) return {};
    Texts fractions = split(replaced(replaced(answer.equation, "+", ""), "-", ""), ";");
    for (const std::string& fraction : fractions)
        if (!isFraction(fraction)) return {};
    if (fractions.size() < 3 || fractions.size() > 4) return {};
    FractionQuestion question;
    question.firstText = fractions[0], question.secondText = fractions[1], question.answerText = fractions.back();
    if (fractions.size() == 4) question.thirdText = fractions[2];
    question.sign = isSum ? "+" : "-";
    question.kind = isSum ? "Addition" : "Subtraction";
    return question;
}

namespace {
ShownAnswer withBlanks(const Answer& answer, std::string question, const std::string& right) {
    auto rightParts = split(replaced(right, ",", "_"), "_"), given = split(answer.given, "_");
    bool isRight = answer.status == Answer::Right;
    given.resize(rightParts.size());
    for (size_t i = 0; i < rightParts.size(); ++i) {
        if (size_t blank = question.find("-1"); blank != question.npos)
            question.replace(blank, 2,
                             isRight ? marked(rightParts[i], true) : marked(given[i], given[i] == rightParts[i]));
    }
    return {replaced(question, ";", "="), isRight ? "" : joined(rightParts, ", ")};
}
}  // namespace

ShownAnswer FractionForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, "#");
    if (isOneOf(right, {"<", "=", ">"})) {
        ShownAnswer compared = filled(answer, replaced(question, ";", " _ "), "_", right);
        compared.question = replaced(compared.question, "□", "∘");  // a box for a sign, which joins no fraction
        return compared;
    }
    if (!right.empty()) return withBlanks(answer, question, right);
    auto [sum, result] = cutAt(question, ";");
    if (sum.find_first_of("+-") != std::string::npos) return filled(answer, replaced(sum, ";", "") + "=_", "_", result);
    ShownAnswer ofPie = filled(answer, "_", "_", sum);
    ofPie.pie = sum;
    return ofPie;
}
