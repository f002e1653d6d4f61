/*
 * Draws the random numbers for a round of each graph and keeps the state of a pie while it is
 * coloured. Bars and points are shuffled and then cut to length, so which heights remain is left
 * to chance. In a pie, a share is chosen, its slices are coloured one by one, and the choice is
 * dropped when it is complete. Before a slice is allowed, a search makes sure that all shares
 * still fit in unbroken runs.
 */
#include "games/graphs/graph_rounds.h"

#include <algorithm>
#include <numeric>

#include "platform/data/random.h"

namespace {
constexpr int mostBars = 5, highestBar = 7, mostInBars = 15;
constexpr int highestPoint = 6;
constexpr int mostSlices = 10, mostOfAColour = 4;
}  // namespace

std::vector<int> barHeights(int level, bool isFirstEver) {
    if (isFirstEver) return {1, 2, 3};
    std::vector<int> heights{1, 2, 3, 4, 5};
    // Draws again until the sum is at most 15: 7, 1, 3, 2, 2 is kept, 6, 5, 2, 1, 2 is not. The
    // usual 1 to 5 also make 15. The tall bar may still be cut off after the shuffle.
    if (level % 3 == 0) do {
            heights = {chance().between(highestBar - 1, highestBar)};
            while (heights.size() < mostBars) heights.push_back(chance().between(1, highestBar));
        } while (std::accumulate(heights.begin(), heights.end(), 0) > mostInBars);
    chance().shuffle(heights);
    heights.resize(static_cast<size_t>(chance().between(3, mostBars)));
    return heights;
}

std::vector<int> pointHeights() {
    std::vector<int> heights;
    // Puts each height in twice, which is why none can appear a third time.
    for (int height = 1; height <= highestPoint; ++height) heights.insert(heights.end(), 2, height);
    chance().shuffle(heights);
    heights.resize(static_cast<size_t>(chance().between(3, mostBars)));
    return heights;
}

// A share for which too little is left gets one from each of the larger ones before it.
std::vector<int> pieShares() {
    std::vector<int> shares;
    int total = 0;
    for (int count = chance().between(2, 4); count > 0; --count) {
        int share = chance().between(1, mostOfAColour);
        // After 4 and 4, a 3 would make 11, so both become 3 and the new share is 2. The total
        // stays 8, as slices only moved. An overflow needs at least 7 before it, so some earlier
        // share is above 1 and the new one isn't 0.
        if (total + share > mostSlices) {
            share = 0;
            for (int& earlier : shares)
                if (earlier > 1) --earlier, ++share;
        } else {
            total += share;
        }
        shares.push_back(share);
    }
    return shares;
}

// Reads the member, not the moved parameter; shares must stay declared before colours.
PieRound::PieRound(std::vector<int> all)
    : shares(std::move(all)), colours(static_cast<size_t>(std::accumulate(shares.begin(), shares.end(), 0)), -1) {}

int PieRound::coloured(int share) const { return static_cast<int>(std::count(colours.begin(), colours.end(), share)); }

bool PieRound::choose(int wanted) {
    // A share that was chosen but not begun may still be exchanged for another.
    if (isFinished(wanted) || (share >= 0 && coloured(share) > 0 && !isFinished(share))) return false;
    share = wanted;
    last = -1;
    return true;
}

// Tries all places for this share and those after it.
bool PieRound::canBeFinished(std::vector<int>& pie, size_t number) const {
    if (number == shares.size()) return true;
    const int colour = static_cast<int>(number), size = static_cast<int>(pie.size());
    const auto already = std::count(pie.begin(), pie.end(), colour);
    for (int start = 0; start < size; ++start) {
        std::vector<int> tried = pie;
        int kept = 0, taken = 0;
        for (int i = 0; i < shares[number]; ++i) {
            int& slice = tried[(start + i) % size];
            kept += slice == colour;
            taken += slice != colour && slice != -1;
            slice = colour;
        }
        // The run may cover free slices and its own, but must contain all of its own. Work is done
        // on a copy, so a failed start leaves the pie as it was.
        if (taken == 0 && kept == already && canBeFinished(tried, number + 1)) return true;
    }
    return false;
}

// With shares 2, 2, 2, the first on slices 0 and 1 and the second begun on 3, slice 4 is refused:
// 2 and 5 would be left apart. Slice 2 is allowed.
bool PieRound::mayColour(int slice) const {
    if (share < 0 || isFinished(share) || colours[slice] != -1) return false;
    const int size = static_cast<int>(colours.size());
    auto isOurs = [&](int other) { return colours[(other + size) % size] == share; };
    if (coloured(share) > 0 && !isOurs(slice - 1) && !isOurs(slice + 1)) return false;
    std::vector<int> then = colours;
    then[slice] = share;
    return canBeFinished(then, 0);
}

// Doesn't check anything itself; ask mayColour first.
void PieRound::colour(int slice) {
    colours[slice] = share;
    last = slice;
    if (isFinished(share)) share = -1;
}

int PieRound::nextSlice() const {
    const int size = static_cast<int>(colours.size());
    const int from = std::max(last, 0);
    if (share < 0) return -1;
    // Looks outwards on both sides. From slice 3 of 6 the order is 3, 4, 2, 5, 1, 0.
    for (int step = 0; step < size; ++step)
        for (int slice : {(from + step) % size, (from - step + size) % size})
            if (mayColour(slice)) return slice;
    return -1;
}
