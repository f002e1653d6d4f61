// Questions on fractions, written "3/4".
#pragma once
#include "questions/fractions/fraction.h"
#include "questions/records.h"

enum class FractionNumbers { Two, Three, TwoThenThree };  // in sums, and to find what is missing
enum class FractionDenominators { Like, Unlike, Mixed };  // in sums

struct FractionSettings {
    std::string kind = "Learning";  // or "Addition", "Subtraction", "Compare" or "Missing"
    FractionNumbers numbers = FractionNumbers::Two;
    FractionDenominators denominators = FractionDenominators::Like;
    bool isTimeChallengeOrDuel = false;  // smaller sums, the first ones with like denominators
};
// answerText is a fraction that isn't reduced; "<", "=" or ">"; or what is missing: "3", with three fractions "3,8".
// There the missing places read "-1". To learn what a fraction is, firstText is the answer too, and answerText is
// empty.
void addFractions(std::vector<FractionQuestion>& questions, int totalQuestion, const FractionSettings& s);

// The usual slip: tops and bottoms each added by themselves.
Fraction workedApart(const FractionQuestion& sum);

// Wrong answers of the same kind as the right one. None is worth as much: 3/4 isn't wrong where 6/8 is right. A sum has
// the `slip` among them, if it makes a fraction.
std::vector<std::string> wrongFractions(const std::string& rightAnswer, int totalOptionCount, const std::string& kind,
                                        const Fraction& slip = {});
