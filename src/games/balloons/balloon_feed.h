// Which sums the balloons of a round carry: every second or third one is right.
#pragma once
#include "questions/fun/fun_rounds.h"

// Sums to take from: first a sign is drawn, then the next sum with it, so that no sign is crowded out.
class SumDeck {
public:
    void fill(const std::vector<std::string>& sums);
    std::string take();  // never the same twice running, if there is another
    bool isEmpty() const { return bySign.empty(); }

private:
    std::vector<std::vector<std::string>> bySign;
    std::string last;
};

class BalloonFeed {
public:
    void begin(const BalloonNumber& question);  // the first balloon of a round is right
    std::string next();

private:
    SumDeck fitting, unfitting;
    bool isFirst = true;
    int sinceRight = 0;
    bool isFirstGap = true;  // goes on from round to round
};
