// The rounds of the games with graphs, and the rules of the pie.
#pragma once
#include <vector>

std::vector<int> barHeights(int level, bool isFirstEver);  // three to five; every third level may repeat one
std::vector<int> pointHeights();                           // three to five, each from 1 to 6, none more than twice
std::vector<int> pieShares();                              // two to four, each from 1 to 4, 10 in all at most

// A pie of equal slices. Each share has its colour; its slices lie side by side, in any place that leaves room for the
// others. A colour that was begun is finished before the next one.
class PieRound {
public:
    PieRound() = default;
    explicit PieRound(std::vector<int> shares);

    bool choose(int share);           // false: another one isn't finished yet, or this one is
    bool mayColour(int slice) const;  // with the chosen colour
    void colour(int slice);
    int nextSlice() const;                // that may be coloured, beside the last one if possible; -1: none is chosen
    int chosen() const { return share; }  // -1: none
    int coloured(int share) const;
    bool isFinished(int share) const { return coloured(share) == shares[share]; }
    const std::vector<int>& slices() const { return colours; }  // the share that each belongs to, or -1

private:
    bool canBeFinished(std::vector<int>& colours, size_t share) const;
    std::vector<int> shares, colours;
    int share = -1, last = -1;
};
