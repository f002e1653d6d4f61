/*
 * Mixes the questions of a day from the topics a child has unlocked. Each open button adds its
 * share to one of three lists, for sums, parts of pies and fractions. These are joined and
 * shuffled, and easy sums follow at the end. Buttons are matched by name, so an entry with an
 * unknown name adds nothing but still counts when the shares are worked out.
 */
#include "questions/daily_mix.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/algebra/signs.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"
#include "store/ways.h"

namespace {
constexpr int wanted = DailyChallenge::preparedQuestions;

// An equal share for every button; the harder ones are prepared in full, and of the easiest a quick child needs more.
int equal(int share) { return share; }
int all(int) { return wanted; }
// From 14 on it's a fixed 28: a share of 13 stays 13, while 14 and 20 both give 28.
int doubled(int share) { return share >= 14 ? 28 : share; }
// Doubles a share up to 10 and adds 10 to a larger one: 8 gives 16, 25 gives 35.
int tenMore(int share) { return share + std::min(share, 10); }

// Buttons are named as in the children's files.
struct SumKind {
    const char* button;
    int (*count)(int share);
};
constexpr SumKind sumKinds[] = {
    {"txt_1DigitSub", doubled}, {"txt_1DigitMulMain", equal}, {"txt_1DigitDiv", tenMore}, {"txt_2DigitAdd", equal},
    {"txt_2DigitSub", equal},   {"txt_2DigitMulMain", all},   {"txt_2DigitDiv", all},     {"txt_2Div2Digit", equal},
    {"txt_2Add1Digit", equal},  {"txt_2Sub1Digit", equal},    {"txt_3Add2Digit", all},    {"txt_3Sub2Digit", all},
    {"txt_3DigitAdd", all},     {"txt_3DigitSub", all},       {"txt_3DigitMulMain", all}, {"txt_3DigitDiv", all},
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
    // This button gets no share, whether it's unlocked or not.
    std::erase_if(open, [](auto& entry) { return !entry.isUnlocked || entry.button == "txt_1DigitAdd"; });
    // Rounded up, so that the shares together reach at least `wanted`: 50 among 7 buttons would be
    // 56 / 7 = 8 each. With no open button the share is 0, which avoids dividing by zero.
    int share = open.empty() ? 0 : (wanted + static_cast<int>(open.size()) - 1) / static_cast<int>(open.size());

    std::vector<Sum> sums;
    std::vector<PartOfPie> parts;
    std::vector<FractionSum> fractions;
    for (const DailyEntry& entry : open) {
        const char sign = signOf(entry.topic);
        if (entry.button == "txt_negative") addNegatives(sums, wanted, sign);
        // There may be no way of this name, for instance for a button that isn't about sums, so
        // the pointer is checked before its digits are used.
        const Way* way = wayNamed(entry.topic, entry.button);
        for (const SumKind& kind : sumKinds)
            if (way && entry.button == kind.button)
                addSums(sums, kind.count(share),
                        sized({.sign = sign, .mostWithOne = 2}, way->digits, way->secondDigits));
        const bool findsPie = entry.button == "txtLearningFr";
        if (findsPie || entry.button == "txtBasicModeFr") addPartsOfPies(parts, 25, findsPie);
        for (const FractionKind& kind : fractionKinds)
            if (entry.button == kind.button) addFractionSums(fractions, wanted, {kind.sign, kind.numbers});
    }
    std::vector<DailyQuestion> mix(parts.begin(), parts.end());
    mix.insert(mix.end(), fractions.begin(), fractions.end());
    mix.insert(mix.end(), sums.begin(), sums.end());
    // Has to come before the easy sums are added, or they would be spread over the whole mix
    // instead of waiting at its end.
    chance().shuffle(mix);

    std::vector<Sum> easy;
    // At least 10 are asked for, even when the mix is full; an empty mix gets `wanted` or 10,
    // whichever is more. They are drawn into a list of their own, apart from the sums above.
    addSums(easy, std::max(wanted - static_cast<int>(mix.size()), 10), {.mostWithOne = wanted});
    mix.insert(mix.end(), easy.begin(), easy.end());
    return mix;
}
