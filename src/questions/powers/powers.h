// Powers and roots.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/data/decimal.h"

struct Power {  // 3⁴
    Decimal base;
    int exponent = 2;
    Decimal value() const;
    bool operator==(const Power&) const = default;
};

struct PowerQuestion {  // 3⁴, or two with the same base or the same exponent: 2³ × 2¹, 8³ ÷ 2³
    Power first;
    std::optional<Power> second = {};
    char sign = '*';                                     // or '/', between them
    Power result() const;                                // 2⁴
    Decimal answer() const { return result().value(); }  // 16
    bool operator==(const PowerQuestion&) const = default;
};
using PowerQuestions = std::vector<PowerQuestion>;

struct Root {  // √49 = 7
    int answer = 0;
    bool isCube = false;
    Decimal number() const { return Power{answer, isCube ? 3 : 2}.value(); }
    bool operator==(const Root&) const = default;
};

// Exponents from 2 to 5, squares most often. The higher the exponent, the smaller the base.
void addPowers(PowerQuestions& questions, int total);

// Exponents are the digits that the child has chosen: "23". With negative bases the answer has the right sign.
struct PowerSettings {
    std::string powerValues = "2";
    int startFrom = 2, endTo = 15;
    bool hasNegativeBase = false;
};
void addChosenPowers(PowerQuestions& questions, int total, const PowerSettings& s);

void addEasyPowers(PowerQuestions& questions);  // puts 2², 3² and 4² in front: a run's first round

// Bases with one or two decimals. `exponents` is "2", "3" or both. A first round begins with three easy ones.
void addDecimalPowers(PowerQuestions& questions, int total, const std::string& exponents, int places, bool isFirstTime);

// 2³ × 2¹, or with two bases 2² × 3². A first round begins with an easy one.
void addPowerProducts(PowerQuestions& questions, int total, bool sameBase, bool isFirstTime);
void addPowerQuotients(PowerQuestions& questions, int total, bool sameBase, bool isFirstTime);

// `lastAsked`, the root that was asked last, isn't asked again in a short round.
void addRoots(std::vector<Root>& questions, int total, int startFrom, int endTo, bool isCubeRoot, int lastAsked = 0);
