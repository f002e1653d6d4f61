// Which sums the balloons of a round carry: every second or third one is right.
#pragma once
#include "questions/fun/fun_rounds.h"

class BalloonFeed {
public:
    void begin(const BalloonNumber& question);  // the first balloon of a round is right
    std::string next();

private:
    std::vector<std::string> fitting, unfitting;
    size_t balloons = 0;
    int sinceRight = 0;
    bool isFirstGap = true;  // goes on from round to round
};
