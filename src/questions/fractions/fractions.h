// Questions on fractions.
#pragma once
#include <variant>
#include <vector>

#include "questions/fractions/fraction.h"

struct PartOfPie {  // how much of the pie is there?
    Fraction part;
    bool findsPie = false;  // or: which pie shows it?
    bool operator==(const PartOfPie&) const = default;
};

struct FractionSum {  // 1/2 + 1/3, 3/4 − 1/4 − 1/8
    std::vector<Fraction> numbers;
    char sign = '+';
    int bottom = 0;                      // the common denominator that a child has chosen; 0: the least
    FractionSum over(int common) const;  // worked out with this one, if that can be written down
    Fraction answer() const;             // over the common denominator, not reduced
    Fraction workedApart() const;        // the usual slip: tops and bottoms each added by themselves
    std::string text() const;            // "1/2+1/3"
    bool operator==(const FractionSum&) const = default;
};

struct FractionPair {  // 1/2 < 3/4
    Fraction left, right;
    std::string sign() const;
    bool operator==(const FractionPair&) const = default;
};

struct EqualFractions {  // 1/2 = □/4 = 3/□
    std::vector<Fraction> fractions;
    std::vector<int> blanks;  // top and bottom of the first are 0 and 1, those of the second 2 and 3
    std::vector<std::string> missing() const;
    std::vector<std::string> with(const std::vector<std::string>& numbers) const;  // in place of those missing
    bool operator==(const EqualFractions&) const = default;
};

using FractionQuestion = std::variant<PartOfPie, FractionSum, FractionPair, EqualFractions>;

enum class FractionNumbers { Two, Three, TwoThenThree };  // in sums, and to find what is missing
enum class FractionDenominators { Like, Unlike, Mixed };

struct FractionSumSettings {
    char sign = '+';
    FractionNumbers numbers = FractionNumbers::Two;
    FractionDenominators denominators = FractionDenominators::Like;
    bool isQuick = false;  // smaller ones; mixed, those with like denominators come first
};

void addPartsOfPies(std::vector<PartOfPie>& questions, int total, bool findsPie);
void addFractionSums(std::vector<FractionSum>& questions, int total, FractionSumSettings s);
void addFractionPairs(std::vector<FractionPair>& questions, int total);
void addEqualFractions(std::vector<EqualFractions>& questions, int total, FractionNumbers numbers);

// None is worth as much as the right one: 3/4 isn't wrong where 6/8 is right. `total` counts that, too.
std::vector<std::string> wrongFractions(const Fraction& answer, int total);
std::vector<std::string> wrongAnswers(const PartOfPie& question, int total);    // that look different as pies
std::vector<std::string> wrongAnswers(const FractionSum& question, int total);  // the slip, if it makes a fraction
// All belong to a fraction that is equal: 2/5 = □/30 has an even number.
std::vector<std::string> wrongAnswers(const EqualFractions& question, int blank, int total);
