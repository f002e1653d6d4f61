#include "questions/counting/compare_sums.h"

#include "platform/data/random.h"
#include "questions/draw.h"

namespace {
struct Term {
    int first, second, value;
    char operation;

    std::string text() const {
        const char* sign = operation == 'A' ? " + " : operation == 'S' ? " - " : operation == 'M' ? " × " : " ÷ ";
        return std::to_string(first) + sign + std::to_string(second);
    }
    bool isLike(const Term& other) const {  // 3 + 4 and 4 + 3 too
        bool canTurn = operation == 'A' || operation == 'M';
        return operation == other.operation && ((first == other.first && second == other.second) ||
                                                (canTurn && first == other.second && second == other.first));
    }
};

Term term(char operation, int least, int most) {
    int a = chance().between(least, most), b = chance().between(least, operation == 'S' ? a : most);
    if (operation == 'A') return {a, b, a + b, operation};
    if (operation == 'S') return {a, b, a - b, operation};
    if (operation == 'M') return {a, b, a * b, operation};
    int divisor = chance().between(2, std::min(most, 12));
    int quotient = chance().between((least + divisor - 1) / divisor, most / divisor);
    return {divisor * quotient, divisor, quotient, operation};
}

bool has(const std::string& text, char sign) { return text.find(sign) != text.npos; }
}  // namespace

std::string cleanDigits(const std::string& raw) {
    bool hasLong = has(raw, '2') || has(raw, '3');
    if (raw == "-1" || !hasLong) return "1";
    return has(raw, '1') ? "12" : "2";
}

std::string cleanOperations(const std::string& raw) {
    std::string chosen;
    for (char operation : {'A', 'S', 'M', 'D'})
        if (has(raw, operation)) chosen += operation;
    return chosen.empty() ? "A" : chosen;
}

void addSumsToCompare(std::vector<CountingQuestion>& questions, int totalQuestion, const std::string& digitModes,
                      const std::string& selectedOps) {
    const std::string digits = cleanDigits(digitModes);
    const std::string operations = cleanOperations(selectedOps);
    drawUntil(totalQuestion, 200, [&] {
        const bool isLong = chance().pick(digits) == '2';
        const int least = isLong ? 10 : 1, most = isLong ? 99 : 9, wanted = chance().between(-1, 1);
        std::string others = operations;
        char left = chance().pick(operations);
        if (others.size() > 1) std::erase(others, left);
        char right = chance().pick(others);
        return drawUntil(1, 500, [&] {
                   Term a = term(left, least, most), b = term(right, least, most);
                   int answer = (a.value > b.value) - (a.value < b.value);
                   if (answer != wanted || a.isLike(b)) return false;
                   CountingQuestion question = equation(a.value, "+", b.value, answer);
                   question.shown = a.text() + "|" + b.text();
                   return addNew(questions, question, &CountingQuestion::shown);
               }) == 1;
    });
}
