#include "questions/daily_mix.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/algebra/signs.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"

namespace {
constexpr int wanted = DailyChallenge::preparedQuestions;

// An equal share for every button; the harder ones are prepared in full, and of the easiest a quick child needs more.
int equal(int share) { return share; }
int all(int) { return wanted; }
int doubled(int share) { return share >= 14 ? 28 : share; }
int tenMore(int share) { return share + std::min(share, 10); }

// Buttons are named as in the children's files.
struct SumKind {
    const char* button;
    int from, to, secondDigits;
    int (*count)(int share);
};
constexpr SumKind sumKinds[] = {
    {"txt_1DigitSub", 1, 9, 0, doubled},     {"txt_1DigitMulMain", 1, 9, 0, equal},
    {"txt_1DigitDiv", 1, 9, 0, tenMore},     {"txt_2DigitAdd", 10, 99, 0, equal},
    {"txt_2DigitSub", 10, 99, 0, equal},     {"txt_2DigitMulMain", 10, 99, 0, all},
    {"txt_2DigitDiv", 10, 99, 0, all},       {"txt_2Div2Digit", 10, 99, 2, equal},
    {"txt_2Add1Digit", 10, 99, 1, equal},    {"txt_2Sub1Digit", 10, 99, 1, equal},
    {"txt_3Add2Digit", 100, 999, 2, all},    {"txt_3Sub2Digit", 100, 999, 2, all},
    {"txt_3DigitAdd", 100, 999, 0, all},     {"txt_3DigitSub", 100, 999, 0, all},
    {"txt_3DigitMulMain", 100, 999, 0, all}, {"txt_3DigitDiv", 100, 999, 0, all},
};

struct FractionKind {
    const char* button;
    char sign;
    FractionNumbers numbers;
};
constexpr FractionKind fractionKinds[] = {
    {"txt_FractionAddition", '+', FractionNumbers::Two},
    {"txt_FractionSubtraction", '-', FractionNumbers::Two},
    {"txt_Fraction3Addition", '+', FractionNumbers::Three},
    {"txt_Fraction3Subtraction", '-', FractionNumbers::Three},
};
}  // namespace

std::vector<DailyQuestion> dailyMix(const std::vector<DailyEntry>& entries) {
    auto open = entries;
    std::erase_if(open, [](auto& entry) { return !entry.isUnlocked || entry.button == "txt_1DigitAdd"; });
    int share = open.empty() ? 0 : (wanted + static_cast<int>(open.size()) - 1) / static_cast<int>(open.size());

    std::vector<Sum> sums;
    std::vector<PartOfPie> parts;
    std::vector<FractionSum> fractions;
    for (const DailyEntry& entry : open) {
        const char sign = signOf(entry.topic);
        if (entry.button == "txt_negative") addNegatives(sums, wanted, sign);
        for (const SumKind& kind : sumKinds) {
            if (entry.button != kind.button) continue;
            SumSettings settings{.sign = sign, .startFrom = kind.from, .endTo = kind.to};
            settings.secondDigits = kind.secondDigits;
            settings.mostWithOne = 2;
            addSums(sums, kind.count(share), settings);
        }
        const bool findsPie = entry.button == "txtLearningFr";
        if (findsPie || entry.button == "txtBasicModeFr") addPartsOfPies(parts, 25, findsPie);
        for (const FractionKind& kind : fractionKinds)
            if (entry.button == kind.button) addFractionSums(fractions, wanted, {kind.sign, kind.numbers});
    }
    std::vector<DailyQuestion> mix(parts.begin(), parts.end());
    mix.insert(mix.end(), fractions.begin(), fractions.end());
    mix.insert(mix.end(), sums.begin(), sums.end());
    chance().shuffle(mix);

    std::vector<Sum> easy;
    addSums(easy, std::max(wanted - static_cast<int>(mix.size()), 10), {.mostWithOne = wanted});
    mix.insert(mix.end(), easy.begin(), easy.end());
    return mix;
}
