#include "games/balloons/balloon_feed.h"

#include "platform/data/random.h"

void BalloonFeed::begin(const BalloonNumber& question) {
    fitting = question.fitting;
    unfitting = question.unfitting;
    chance().shuffle(fitting);
    chance().shuffle(unfitting);
    balloons = 0;
    sinceRight = 0;
}

std::string BalloonFeed::next() {
    size_t at = balloons++;
    bool isRight = ++sinceRight >= (isFirstGap ? 3 : 2);
    if (isRight) {
        sinceRight = 0;
        isFirstGap = !isFirstGap;
    }
    const auto& sums = isRight || at == 0 || unfitting.empty() ? fitting : unfitting;
    return sums[at % sums.size()];
}
