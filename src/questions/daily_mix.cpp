#include "questions/daily_mix.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/algebra/signs.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"

namespace {
constexpr int wanted = DailyChallenge::preparedQuestions;

enum Count { Share, All };  // an equal share for every button; the harder ones are prepared in full

struct SumKind {
    const char* button;
    int from, to, secondDigits;
    Count count;
};
constexpr SumKind sumKinds[] = {
    {"txt_1DigitSub", 1, 9, 0, Share},       {"txt_1DigitMulMain", 1, 9, 0, Share},
    {"txt_1DigitDiv", 1, 9, 0, Share},       {"txt_2DigitAdd", 10, 99, 0, Share},
    {"txt_2DigitSub", 10, 99, 0, Share},     {"txt_2DigitMulMain", 10, 99, 0, All},
    {"txt_2DigitDiv", 10, 99, 0, All},       {"txt_2Div2Digit", 10, 99, 2, Share},
    {"txt_2Add1Digit", 10, 99, 1, Share},    {"txt_2Sub1Digit", 10, 99, 1, Share},
    {"txt_3Add2Digit", 100, 999, 2, All},    {"txt_3Sub2Digit", 100, 999, 2, All},
    {"txt_3DigitAdd", 100, 999, 0, All},     {"txt_3DigitSub", 100, 999, 0, All},
    {"txt_3DigitMulMain", 100, 999, 0, All}, {"txt_3DigitDiv", 100, 999, 0, All},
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

// The easiest ones are so short that there can be more of them.
int countOf(const SumKind& kind, int share) {
    const std::string_view button = kind.button;
    if (button == "txt_1DigitSub" && share >= 14) return 28;
    if (button == "txt_1DigitDiv") return share + std::min(share, 10);
    return kind.count == Share ? share : wanted;
}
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
            addSums(sums, countOf(kind, share), settings);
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
