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
    bool isRight = ++sinceRight >= (isFirstGap ? 3 : 2);
    if (isRight) {
        sinceRight = 0;
        isFirstGap = !isFirstGap;
    }
    const auto& sums = isRight || at == 0 || lstNotMatched.empty() ? lstMatched : lstNotMatched;
    return sums[at % sums.size()];
}

std::string balloonSigns(const std::string& operators, bool isSecondGrade) {
    struct Sign {
        const char *topic, *sign;
        bool isForAll;
    };
    std::string signs;
    for (const Sign& each : {Sign{"Addition", "+", true}, Sign{"Subtraction", "-", true},
                             Sign{"Multiplication", "*", false}, Sign{"Division", "÷", false}})
        if (operators.find(each.topic) != operators.npos && (each.isForAll || !isSecondGrade)) signs += each.sign;
    return signs.empty() ? "+" : signs;
}
