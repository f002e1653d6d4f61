/*
 * Deals out the sums of a round, mixing right and wrong ones by a count that alternates between
 * gaps of three and two.
 */
#include "games/balloons/balloon_feed.h"

#include <algorithm>
#include <map>
#include <utility>

#include "platform/data/random.h"

void SumDeck::fill(const std::vector<std::string>& sums) {
    std::map<char, std::vector<std::string>> signs;
    // Each sum needs a sign after its first digits, as that character is its group.
    for (const std::string& sum : sums) signs[sum[sum.find_first_not_of("0123456789")]].push_back(sum);
    bySign.clear();
    for (auto& [sign, each] : signs) {
        chance().shuffle(each);
        bySign.push_back(std::move(each));
    }
    last.clear();
}

std::string SumDeck::take() {
    auto isNew = [&](const auto& sums) { return sums.size() > 1 || sums[0] != last; };
    chance().shuffle(bySign);
    // A sum just taken lies at the back of its group, so only a group of one can repeat it.
    auto sums = std::ranges::find_if(bySign, isNew);
    if (sums == bySign.end()) sums = bySign.begin();
    last = sums->front();
    std::rotate(sums->begin(), sums->begin() + 1, sums->end());
    return last;
}

void BalloonFeed::begin(const BalloonNumber& question) {
    fitting.fill(question.fitting);
    unfitting.fill(question.unfitting);
    isFirst = true;
    sinceRight = 0;
}

std::string BalloonFeed::next() {
    // Starting with the longer gap, balloons 1, 3, 5, 8 and 10 are right.
    bool isRight = ++sinceRight >= (isFirstGap ? 3 : 2);
    if (isRight) {
        sinceRight = 0;
        isFirstGap = !isFirstGap;
    }
    return std::exchange(isFirst, false) || isRight || unfitting.isEmpty() ? fitting.take() : unfitting.take();
}
