/*
 * Deals out the sums for the balloons, mixing right ones among wrong ones at changing distances.
 */
#include "modes/balloons/balloon_feed.h"

#include "platform/data/random.h"

void BalloonFeed::begin(const EquationDetail& question) {
    lstMatched = question.lstMatched;
    lstNotMatched = question.lstNotMatched;
    chance().shuffle(lstMatched);
    chance().shuffle(lstNotMatched);
    balloons = 0;
    sinceRight = 0;
}

std::string BalloonFeed::next() {
    size_t at = balloons++;
    // Right sums come alternately three and two balloons after the last; the very first balloon is
    // right in any case.
    bool isRight = ++sinceRight >= (isFirstGap ? 3 : 2);
    if (isRight) {
        sinceRight = 0;
        isFirstGap = !isFirstGap;
    }
    const auto& sums = isRight || at == 0 || lstNotMatched.empty() ? lstMatched : lstNotMatched;
    return sums[at % sums.size()];
}
