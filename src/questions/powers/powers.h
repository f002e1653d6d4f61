// Powers and roots. Of a power, firstText is the base and secondText the exponent.
#pragma once
#include "questions/records.h"

using PowerQuestions = std::vector<EquationQuestion>;

// Exponents from 2 to 5, squares most often. The higher the exponent, the smaller the base.
void addPowers(PowerQuestions& questions, int totalQuestions);

// Exponents are the digits that the child has chosen: "23". With negative bases the answer has the right sign.
struct PowerSettings {
    std::string powerValues = "2";
    int startFrom = 2, endTo = 15;
    bool hasNegativeBase = false;
};
void addChosenPowers(PowerQuestions& questions, int totalQuestions, const PowerSettings& s);

void addEasyPowers(PowerQuestions& questions);  // puts 2², 3² and 4² in front: a run's first round

// Bases with one or two decimals. `exponents` is "2", "3" or both. A first round begins with three easy ones.
void addDecimalPowers(PowerQuestions& questions, int totalQuestions, const std::string& exponents, int places,
                      bool isFirstTime);

// 2³ × 2¹, or with two bases 2² × 3². The bases are firstText and secondText, the exponents firstExponent and
// secondExponent. A first round begins with an easy one.
void addPowerProducts(PowerQuestions& questions, int totalQuestions, bool sameBase, bool isFirstTime);
void addPowerQuotients(PowerQuestions& questions, int totalQuestions, bool sameBase, bool isFirstTime);

// The root is answer. `lastAsked`, the root that was asked last, isn't asked again in a short round.
void addRoots(std::vector<SumQuestion>& questions, int totalQuestions, int startFrom, int endTo, bool isCubeRoot,
              int lastAsked = 0);
