#include "questions/algebra/signs.h"

#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

void addNegatives(std::vector<SumQuestion>& questions, int totalQuestion, const std::string& sign,
                  bool isEasyQuestion) {
    drawUntil(totalQuestion, 2000, [&] {
        int a = chance().between(-9, 9), b = isEasyQuestion ? chance().between(-5, 5) : chance().between(-9, 9);
        if (a == 0 || b == 0 || (a > 0 && b > 0)) return false;
        if (isEasyQuestion && a < 0 && b < 0) b = -b;
        SumQuestion question = equation(a, sign, b, resultOf(a, sign, b));
        question.kind = "negative";
        return addNew(questions, question, &SumQuestion::first, &SumQuestion::second);
    });
}

void addMissingSigns(std::vector<EquationQuestion>& questions, int totalQuestion, int endAt, SignDigits questionDigit) {
    using enum SignDigits;
    const int longOnes = questionDigit == _2Dx1Dx1D ? 1 : questionDigit == _2Dx2Dx1D ? 2 : 0;
    auto all = numbersFrom(1, longOnes > 0 ? 9 : endAt), twoDigits = numbersFrom(10, endAt);
    std::vector<std::string> patterns;
    drawUntil(totalQuestion, 200, [&] {
        if (patterns.empty()) {
            patterns = {"+#+", "+#-", "-#+"};
            chance().shuffle(patterns);
        }
        chance().shuffle(all);
        chance().shuffle(twoDigits);
        std::vector<int> n(twoDigits.begin(), twoDigits.begin() + std::min<long>(longOnes, std::ssize(twoDigits)));
        n.insert(n.end(), all.begin(), all.end());
        if (n.size() < 3) return false;

        const std::string& signs = patterns.back();
        if (signs == "+#-" && n[0] + n[1] < n[2]) std::swap(n[0], n[2]);
        if (signs == "-#+" && n[0] < n[1]) std::swap(n[0], n[1]);
        int result = n[0] + (signs[0] == '+' ? n[1] : -n[1]) + (signs[2] == '+' ? n[2] : -n[2]);
        std::vector<std::string> parts{std::to_string(n[0]),  signs.substr(0, 1),   std::to_string(n[1]),
                                       signs.substr(2),       std::to_string(n[2]), "=",
                                       std::to_string(result)};
        EquationQuestion question;
        question.firstText = question.equation = joined(parts, "");
        question.secondText = joined(parts, ",");
        question.answerText = parts.back();
        question.sign = signs;
        if (!addNew(questions, question, &EquationQuestion::firstText)) return false;
        patterns.pop_back();
        return true;
    });
}
