/*
 * Recomputes powers, products and quotients of powers with std::pow and compares them with the
 * answers of the generated questions; roots and wrong choices have checkers of their own. powers
 * and twoPowers fill a round, test its size and hand it to faultsIn with faultOf. everyPower lists
 * all settings as named calls for the EveryRound suite.
 */
#include <cmath>

#include "every_round.h"
#include "questions/powers/choices.h"
#include "questions/powers/powers.h"

namespace {
std::string name(const Power& power) { return power.base.text() + "^" + std::to_string(power.exponent); }
std::string name(const PowerQuestion& q) { return name(q.first) + (q.second ? q.sign + name(*q.second) : ""); }

std::string faultOf(const PowerQuestion& q) {
    auto value = [](const Power& power) { return std::pow(power.base.value(), power.exponent); };
    double answer = value(q.first);
    if (q.second) answer = q.sign == '*' ? answer * value(*q.second) : answer / value(*q.second);
    // The tolerance grows with the answer, since rounding errors do too: for 15^5 = 759375 it is
    // about 0.00076, while near zero it stays about 1e-9.
    return std::abs(answer - q.answer().value()) < 1e-9 * (1 + std::abs(answer)) ? "" : "wrong";
}

template <class Make>
std::string powers(size_t count, Make make) {
    PowerQuestions round;
    make(round);
    return round.size() == count ? faultsIn(round, faultOf, [](auto& q) { return name(q); })
                                 : std::to_string(round.size()) + " questions";
}

std::string twoPowers(bool isProduct, bool sameBase, bool isFirstTime) {
    PowerQuestions round;
    (isProduct ? addPowerProducts : addPowerQuotients)(round, 10, sameBase, isFirstTime);
    if (round.size() != 10) return "too few";
    // The opening question of a first round is fixed by its answer: 16 or 36 for products, 125 or
    // 64 for quotients, the former of each with the same base.
    if (isFirstTime && round[0].answer() != (isProduct ? sameBase ? 16 : 36 : sameBase ? 125 : 64))
        return "begins with " + name(round[0]);
    return faultsIn(round, faultOf, [](auto& q) { return name(q); });
}

std::string roots(bool isCube, int startFrom, int endTo, int last, size_t count) {
    std::vector<Root> round;
    addRoots(round, 10, startFrom, endTo, isCube, last);
    if (round.size() != count) return std::to_string(round.size()) + " questions";
    auto fault = [&](const Root& q) {
        // The root asked last must not return, unless the range offers nothing else: from 3 to 3,
        // the single question has to be 3 again.
        return q.isCube != isCube || (q.answer == last && endTo > startFrom) ? "wrong" : "";
    };
    return faultsIn(round, fault, [](auto& q) { return std::to_string(q.answer); });
}

std::string choices() {
    for (int total : {2, 4, 5})
        for (int base : {-30, -3, -1, 1, 2, 3, 10, 30})
            for (int exponent = 1; exponent <= 5; ++exponent)
                for (bool isSameLength : {false, true}) {
                    // The largest size here is 30^5 = 24300000, which fits an int and which a
                    // double holds exactly.
                    int answer = static_cast<int>(std::pow(base, exponent));
                    auto wrong = wrongPowers({base, exponent}, total, isSameLength);
                    std::string name = std::to_string(answer), fault = faultsInChoices(wrong, name, total);
                    for (const std::string& each : wrong) {
                        // A choice with another sign would give itself away: beside (-3)^3 = -27,
                        // all wrong choices must be negative.
                        if ((each[0] == '-') != (answer < 0)) fault = "another sign";
                        // The length counts the minus sign too, which both texts have or lack
                        // alike once the signs agree.
                        if (isSameLength && each.size() != name.size()) fault = "another length";
                    }
                    if (!fault.empty()) return name + ": " + fault;
                }
    for (int root = 1; root <= 30; ++root)
        if (auto fault = faultsInChoices(wrongRoots(root, 4), std::to_string(root), 4); fault != "")
            return "root " + std::to_string(root) + ": " + fault;
    for (std::string base : {"0.02", "0.2", "0.5", "1.12", "4.9"})
        for (int exponent : {2, 3}) {
            const Power power{*Decimal::read(base), exponent};
            if (auto fault = faultsInChoices(wrongPowers(power, 4), power.value().text(), 4); !fault.empty())
                return base + ": " + fault;
        }
    return "";
}

std::vector<WayToTest> everyPower() {
    std::vector<WayToTest> ways{
        {"mixed", [] { return powers(10, [](auto& round) { addPowers(round, 10); }); }},
        {"firstInRun", [] { return powers(3, addEasyPowers); }},
        {"roots", [] { return roots(false, 1, 30, 7, 10); }},
        {"cubeRoots", [] { return roots(true, 1, 30, 7, 10); }},
        {"oneRoot", [] { return roots(true, 3, 3, 3, 1); }},
        {"choices", choices},
    };
    for (std::string exponents : {"2", "3", "23", "2345"})
        for (bool isNegative : {false, true})
            ways.push_back({"exponents" + exponents + (isNegative ? "negative" : ""), [=] {
                                // The inner lambda may capture by reference, because powers calls
                                // it before returning. The outer one runs only when the test does,
                                // after the loops have ended, so it needs copies.
                                return powers(10, [&](auto& round) {
                                    addChosenPowers(round, 10, {exponents, 1, 15, isNegative});
                                });
                            }});
    for (int places : {1, 2})
        for (std::string exponents : {"2", "3", "23"})
            for (bool isFirst : {false, true})
                ways.push_back({"places" + std::to_string(places) + "of" + exponents + (isFirst ? "first" : ""), [=] {
                                    return powers(10, [&](auto& round) {
                                        addDecimalPowers(round, 10, exponents, places, isFirst);
                                    });
                                }});
    // The three bits of kind are the three switches: 1 for a product, 2 for the same base, 4 for
    // the first time. two5 is 4 + 1, a first round of products with different bases, which must
    // open with the answer 36.
    for (int kind = 0; kind < 8; ++kind)
        ways.push_back({"two" + std::to_string(kind), [=] { return twoPowers(kind & 1, kind & 2, kind & 4); }});
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Powers, EveryRound, testing::ValuesIn(everyPower()), wayName);
}  // namespace
