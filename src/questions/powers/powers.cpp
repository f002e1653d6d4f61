#include "questions/powers/powers.h"

#include "platform/data/decimal.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "questions/powers/choices.h"

namespace {
EquationQuestion power(Decimal base, int exponent) {
    EquationQuestion question;
    question.firstText = base.text();
    question.secondText = std::to_string(exponent);
    question.thirdText = "-1";
    question.answerText = powerOf(base, exponent).text();
    return question;
}

bool addPower(PowerQuestions& questions, Decimal base, int exponent) {
    return addNew(questions, power(base, exponent), &EquationQuestion::firstText, &EquationQuestion::answerText);
}

struct TwoPowers {
    int base1, base2, exponent1, exponent2, answer;
};

struct Limit {
    int base, exponent;
};
constexpr Limit limits[] = {{2, 6}, {3, 4}, {4, 3}, {5, 3}, {6, 3}, {10, 3}, {20, 3}, {30, 3}, {40, 3}, {50, 3}};

int whole(int base, int exponent) { return static_cast<int>(powerOf(base, exponent).value()); }

std::vector<TwoPowers> products(bool sameBase) {
    std::vector<TwoPowers> all;
    for (auto [base, limit] : limits)
        for (int m = 1; sameBase && m < limit; ++m)
            for (int n = 1; m + n <= limit; ++n)
                if (m != n) all.push_back({base, base, m, n, whole(base, m + n)});
    for (int a = 2; !sameBase && a <= 4; ++a)
        for (int b = 2; b <= 4; ++b)
            for (int n = 2; n <= 4; ++n)
                if (a != b) all.push_back({a, b, n, n, whole(a * b, n)});
    return all;
}

std::vector<TwoPowers> quotients(bool sameBase) {
    std::vector<TwoPowers> all;
    for (auto [base, limit] : limits) {
        for (int m = 3; sameBase && m <= 9; ++m)
            for (int n = std::max(1, m - limit); n <= m - 2; ++n) all.push_back({base, base, m, n, whole(base, m - n)});
        for (int b = 2; !sameBase && base * b <= 99; ++b)
            for (int n = 2; n <= limit; ++n) all.push_back({base * b, b, n, n, whole(base, n)});
    }
    return all;
}

template <class... Field>
void addTwoPowers(PowerQuestions& questions, int total, std::vector<TwoPowers> all, const TwoPowers* first,
                  Field... unlike) {
    chance().shuffle(all);
    if (first != nullptr) all.insert(all.begin(), *first);
    for (const TwoPowers& p : all) {
        if (total <= 0) return;
        EquationQuestion question;
        question.firstText = std::to_string(p.base1);
        question.secondText = std::to_string(p.base2);
        question.thirdText = "-1";
        question.firstExponent = std::to_string(p.exponent1);
        question.secondExponent = std::to_string(p.exponent2);
        question.answerText = std::to_string(p.answer);
        total -= addNew(questions, question, unlike...);
    }
}

Decimal decimalBase(int places, int exponent) {
    int hundredths = 10 * chance().between(1, 9);
    if (places == 2) hundredths = chance().between(1, exponent == 3 ? 9 : 19);
    if (places == 2 && hundredths == 10) hundredths = 11;
    int base = 100 * chance().between(0, 4) + hundredths;
    return Decimal(std::max(base, 2)) / 100;
}
}  // namespace

void addPowers(PowerQuestions& questions, int totalQuestions) {
    static constexpr Limit largest[] = {{30, 2}, {20, 3}, {9, 4}, {6, 5}};
    std::vector<Limit> pool;  // each as often as it has bases
    for (Limit each : largest) pool.insert(pool.end(), each.base, each);
    drawUntil(totalQuestions, 1000, [&] {
        auto [base, exponent] = chance().pick(pool);
        return addPower(questions, chance().between(1, base), exponent);
    });
}

void addChosenPowers(PowerQuestions& questions, int totalQuestions, const PowerSettings& s) {
    std::vector<int> bases;
    drawUntil(totalQuestions, 1000, [&] {
        if (bases.empty()) {
            bases = numbersFrom(s.startFrom, s.endTo);
            chance().shuffle(bases);
        }
        if (bases.empty() || s.powerValues.empty()) return false;
        int base = bases.back();
        bases.pop_back();
        return addPower(questions, s.hasNegativeBase ? -base : base, chance().pick(s.powerValues) - '0');
    });
}

void addEasyPowers(PowerQuestions& questions) {
    std::vector<int> bases{2, 3, 4};
    chance().shuffle(bases);
    for (int base : bases) questions.insert(questions.begin(), power(base, 2));
}

void addDecimalPowers(PowerQuestions& questions, int totalQuestions, const std::string& exponents, int places,
                      bool isFirstTime) {
    const int total = static_cast<int>(questions.size()) + totalQuestions;
    auto missing = [&] { return total - static_cast<int>(questions.size()); };
    bool hasSquares = exponents.find('2') != exponents.npos, hasCubes = exponents.find('3') != exponents.npos;
    if (isFirstTime)
        for (int hundredths : places == 1 ? std::vector{20, 130, 230} : std::vector{2, 112, 103})
            if (missing() > 0) addPower(questions, Decimal(hundredths) / 100, hasSquares ? 2 : 3);
    drawUntil(missing(), 1000, [&] {
        int exponent = hasCubes && (!hasSquares || chance().oneIn(2)) ? 3 : 2;
        return addPower(questions, decimalBase(places, exponent), exponent);
    });
}

void addPowerProducts(PowerQuestions& questions, int totalQuestions, bool sameBase, bool isFirstTime) {
    const TwoPowers first = sameBase ? TwoPowers{2, 2, 3, 1, 16} : TwoPowers{2, 3, 2, 2, 36};
    addTwoPowers(questions, totalQuestions, products(sameBase), isFirstTime ? &first : nullptr,
                 &EquationQuestion::firstText, &EquationQuestion::answerText);
}

void addPowerQuotients(PowerQuestions& questions, int totalQuestions, bool sameBase, bool isFirstTime) {
    const TwoPowers first = sameBase ? TwoPowers{5, 5, 6, 3, 125} : TwoPowers{8, 2, 3, 3, 64};
    addTwoPowers(questions, totalQuestions, quotients(sameBase), isFirstTime ? &first : nullptr,
                 &EquationQuestion::firstText, &EquationQuestion::secondText, &EquationQuestion::firstExponent);
}

void addRoots(std::vector<SumQuestion>& questions, int totalQuestions, int startFrom, int endTo, bool isCubeRoot,
              int lastAsked) {
    auto roots = numbersFrom(startFrom, endTo);
    if (totalQuestions <= 10 && roots.size() > 1) std::erase(roots, lastAsked);
    chance().shuffle(roots);
    for (int root : roots) {
        if (totalQuestions <= 0) return;
        auto question = equation(isCubeRoot ? root * root * root : root * root, "+", -1, root);
        totalQuestions -= addNew(questions, question, &SumQuestion::first, &SumQuestion::answer);
    }
}
