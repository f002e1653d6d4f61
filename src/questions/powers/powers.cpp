/*
 * Works out powers and fills lists with questions on powers, their products and quotients, and
 * roots. Single powers are mostly drawn at random and pass through addPower; pairs are listed in
 * full by products or quotients, then picked by addTwoPowers. Both ways end in add, which refuses
 * a question that the given comparison finds alike to one in the list. Earlier questions therefore
 * limit later ones, and callers count only what was really added.
 */
#include "questions/powers/powers.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

// Multiplies by the base once per step down to exponent 0, which gives 1: 2³ is 2 × 2 × 2 × 1.
Decimal Power::value() const { return exponent > 0 ? base * Power{base, exponent - 1}.value() : 1; }

Power PowerQuestion::result() const {
    if (!second) return first;
    const auto [base, exponent] = *second;
    const bool isProduct = sign == '*';
    // With one base the exponents are added or subtracted: 5⁶ / 5³ = 5³. Otherwise the bases are
    // combined, which is right only if both exponents are equal: 8³ / 2³ = 4³.
    if (base == first.base) return {base, isProduct ? first.exponent + exponent : first.exponent - exponent};
    return {isProduct ? first.base * base : first.base / base, exponent};
}

namespace {
using Alike = bool(const PowerQuestion&, const PowerQuestion&);

bool add(PowerQuestions& questions, const PowerQuestion& question, Alike areAlike) {
    if (std::ranges::any_of(questions, [&](auto& asked) { return areAlike(asked, question); })) return false;
    questions.push_back(question);
    return true;
}

// 1² and 1³, 2³ × 2¹ and 2¹ × 2³.
bool haveOneAnswer(const PowerQuestion& a, const PowerQuestion& b) {
    return a.first.base == b.first.base && a.answer() == b.answer();
}

// Both questions must have a second power, as it is read without a check.
bool areTurned(const PowerQuestion& a, const PowerQuestion& b) {  // 2⁴ × 3⁴ and 3⁴ × 2⁴
    return a.sign == '*' && a.first == *b.second && b.first == *a.second;
}

// Leaves out the second exponent, so 5⁶ / 5³ and 5⁶ / 5⁴ count as alike.
bool beginAlike(const PowerQuestion& a, const PowerQuestion& b) {
    return a.first == b.first && a.second->base == b.second->base;
}

bool addPower(PowerQuestions& questions, Decimal base, int exponent) {
    return add(questions, {{base, exponent}}, haveOneAnswer);
}

// In `limits` this is a base with the highest exponent its results may have; in addPowers it is an
// exponent with its largest base.
struct Limit {
    int base, exponent;
};
constexpr Limit limits[] = {{2, 6}, {3, 4}, {4, 3}, {5, 3}, {6, 3}, {10, 3}, {20, 3}, {30, 3}, {40, 3}, {50, 3}};

PowerQuestions products(bool sameBase) {
    PowerQuestions all;
    for (auto [base, limit] : limits)
        for (int m = 1; sameBase && m < limit; ++m)
            for (int n = 1; m + n <= limit; ++n)
                if (m != n) all.push_back({{base, m}, Power{base, n}});
    for (int a = 2; !sameBase && a <= 4; ++a)
        for (int b = 2; b <= 4; ++b)
            for (int n = 2; n <= 4; ++n)
                if (a != b) all.push_back({{a, n}, Power{b, n}});
    return all;
}

PowerQuestions quotients(bool sameBase) {
    PowerQuestions all;
    for (auto [base, limit] : limits) {
        for (int m = 3; sameBase && m <= 9; ++m)
            for (int n = std::max(1, m - limit); n <= m - 2; ++n) all.push_back({{base, m}, Power{base, n}, '/'});
        // Built backwards from the result, so that it divides evenly: base 4 and b = 2 give 8ⁿ /
        // 2ⁿ = 4ⁿ.
        for (int b = 2; !sameBase && base * b <= 99; ++b)
            for (int n = 2; n <= limit; ++n) all.push_back({{base * b, n}, Power{b, n}, '/'});
    }
    return all;
}

void addTwoPowers(PowerQuestions& questions, int total, PowerQuestions all, const PowerQuestion* first,
                  Alike areAlike) {
    chance().shuffle(all);
    // Goes in after the shuffle to be tried first. Its copy further on is refused by `areAlike`.
    if (first != nullptr) all.insert(all.begin(), *first);
    // The first pass skips worn answers and turned products; the second lets them in if there are
    // still too few. `areAlike` holds in both.
    for (bool mayRepeat : {false, true})
        for (const PowerQuestion& question : all) {
            if (total <= 0) return;
            auto isTurned = [&](const PowerQuestion& asked) { return areTurned(asked, question); };
            if (mayRepeat || (!isAnswerWorn(questions, question, &PowerQuestion::answer) &&
                              std::ranges::none_of(questions, isTurned)))
                total -= add(questions, question, areAlike);
        }
}

Decimal decimalBase(int places, int exponent) {
    int hundredths = 10 * chance().between(1, 9);
    if (places == 2) hundredths = chance().between(1, exponent == 3 ? 9 : 19);
    // 0.10 would have just one decimal place.
    if (places == 2 && hundredths == 10) hundredths = 11;
    // Counted in hundredths: 300 + 7 is 3.07. The least is 2, so 0.01 becomes 0.02.
    int base = 100 * chance().between(0, 4) + hundredths;
    return Decimal(std::max(base, 2)) / 100;
}
}  // namespace

void addPowers(PowerQuestions& questions, int total) {
    static constexpr Limit largest[] = {{30, 2}, {20, 3}, {9, 4}, {6, 5}};
    std::vector<Limit> pool;  // each as often as it has bases
    // The pool has 30 + 20 + 9 + 6 = 65 entries, so squares come up most and 30² is as likely as
    // 6⁵.
    for (Limit each : largest) pool.insert(pool.end(), each.base, each);
    drawUntil(total, 1000, [&] {
        auto [base, exponent] = chance().pick(pool);
        return addPower(questions, chance().between(1, base), exponent);
    });
}

void addChosenPowers(PowerQuestions& questions, int total, const PowerSettings& s) {
    std::vector<int> bases;
    drawUntil(total, 1000, [&] {
        // Each base is used once before the range is shuffled anew, even if its power was refused.
        if (bases.empty()) {
            bases = numbersFrom(s.startFrom, s.endTo);
            chance().shuffle(bases);
        }
        if (bases.empty() || s.powerValues.empty()) return false;
        int base = bases.back();
        bases.pop_back();
        // The exponents are single digits kept as characters: '3' - '0' is 3.
        return addPower(questions, s.hasNegativeBase ? -base : base, chance().pick(s.powerValues) - '0');
    });
}

void addEasyPowers(PowerQuestions& questions) {
    std::vector<int> bases{2, 3, 4};
    chance().shuffle(bases);
    // Puts them ahead of what is already there, without the check in add.
    for (int base : bases) questions.insert(questions.begin(), PowerQuestion{{base, 2}});
}

void addDecimalPowers(PowerQuestions& questions, int total, const std::string& exponents, int places,
                      bool isFirstTime) {
    // The size to reach; what is missing is counted afresh, because addPower may refuse the fixed
    // examples.
    const int all = static_cast<int>(questions.size()) + total;
    auto missing = [&] { return all - static_cast<int>(questions.size()); };
    bool hasSquares = exponents.find('2') != exponents.npos, hasCubes = exponents.find('3') != exponents.npos;
    if (isFirstTime)
        for (int hundredths : places == 1 ? std::vector{20, 130, 230} : std::vector{2, 112, 103})
            if (missing() > 0) addPower(questions, Decimal(hundredths) / 100, hasSquares ? 2 : 3);
    drawUntil(missing(), 1000, [&] {
        int exponent = hasCubes && (!hasSquares || chance().oneIn(2)) ? 3 : 2;
        return addPower(questions, decimalBase(places, exponent), exponent);
    });
}

void addPowerProducts(PowerQuestions& questions, int total, bool sameBase, bool isFirstTime) {
    const PowerQuestion first = sameBase ? PowerQuestion{{2, 3}, Power{2, 1}} : PowerQuestion{{2, 2}, Power{3, 2}};
    addTwoPowers(questions, total, products(sameBase), isFirstTime ? &first : nullptr, haveOneAnswer);
}

void addPowerQuotients(PowerQuestions& questions, int total, bool sameBase, bool isFirstTime) {
    const PowerQuestion first =
        sameBase ? PowerQuestion{{5, 6}, Power{5, 3}, '/'} : PowerQuestion{{8, 3}, Power{2, 3}, '/'};
    addTwoPowers(questions, total, quotients(sameBase), isFirstTime ? &first : nullptr, beginAlike);
}

void addRoots(std::vector<Root>& questions, int total, int startFrom, int endTo, bool isCubeRoot, int lastAsked) {
    auto roots = numbersFrom(startFrom, endTo);
    // A short round leaves out the root asked last, unless it would have no other to ask.
    if (total <= 10 && roots.size() > 1) std::erase(roots, lastAsked);
    chance().shuffle(roots);
    for (int root : roots) {
        if (total <= 0) return;
        total -= addNew(questions, Root{root, isCubeRoot});
    }
}
