/*
 * Fills a grid so that at least the wanted number of lines adds up to the target, and judges the
 * lines that are drawn on it. plant() lays summands into empty cells and only then fills the rest;
 * between() turns two cells into a line for connect() to judge. Lines are lists of cells in rising
 * order, so that one drawn from either end compares equal to the one planted or found.
 */
#include "games/maketen/ten_grid.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>

#include "platform/data/random.h"

namespace {
constexpr int triplets = 3, plantedLines = 13, draws = 200;
struct Step {
    int row, column;
};
constexpr Step steps[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {-1, 1}, {1, -1}, {1, 1}, {-1, -1}};

// Counts in rows and columns, so that a step over the edge doesn't come in again on the other
// side: one to the right of cell 4 is column 5, which gives -1 and not cell 5.
int moved(int cell, Step step, int times) {  // -1: outside
    int row = cell / TenGrid::columns + step.row * times, column = cell % TenGrid::columns + step.column * times;
    bool isInside = row >= 0 && row < TenGrid::rows && column >= 0 && column < TenGrid::columns;
    return isInside ? row * TenGrid::columns + column : -1;
}

// All ways to write the target with so many numbers from 1 on.
std::vector<std::vector<int>> sumsOf(int target, int count) {
    // The order of the summands counts: for 10 there are nine pairs, 3 + 7 and 7 + 3 among them,
    // and 36 triples. Counts other than 2 and 3 give an empty list.
    std::vector<std::vector<int>> sums;
    for (int first = 1; first < target; ++first) {
        if (count == 2) sums.push_back({first, target - first});
        for (int second = 1; count == 3 && first + second < target; ++second)
            sums.push_back({first, second, target - first - second});
    }
    chance().shuffle(sums);
    return sums;
}
}  // namespace

TenLevel drawLevel(int number) {
    if (number <= 1) return {10, 5};
    // The limits for the target are 10 and 20 for numbers 2 to 10, 20 and 30 for 12 to 20, and 10
    // and 30 for 11 and from 21 on.
    int least = number > 11 && number < 21 ? 20 : 10, most = number < 11 ? 20 : 30;
    return {chance().between(least, most), 10};
}

void TenGrid::plant(const TenLevel& wanted) {
    level = wanted;
    do {  // a crowded grid has no room for all of them
        numbers.assign(cells, 0);
        planted.clear();
        found.clear();
        auto threes = sumsOf(level.target, 3), twos = sumsOf(level.target, 2);
        // Three triples come first, while there is room, then pairs. A sum leaves its list only
        // once it is placed; else the next draw tries it from another cell. As each is used once,
        // 10 allows twelve lines at most, three triples and nine pairs: level.lines must stay
        // within such a limit, or the outer loop doesn't end.
        for (int draw = 0; draw < draws && planted.size() < plantedLines; ++draw) {
            auto& sums = planted.size() < triplets ? threes : twos;
            if (sums.empty()) break;
            if (place(chance().below(cells), sums.back())) sums.pop_back();
        }
    } while (static_cast<int>(planted.size()) < level.lines);
    for (int cell = 0; cell < cells; ++cell)
        if (numbers[cell] == 0) numbers[cell] = filler(cell);
}

// From this cell on, in any direction in which there is room.
bool TenGrid::place(int start, const std::vector<int>& summands) {
    std::vector<Step> ways(std::begin(steps), std::end(steps));
    chance().shuffle(ways);
    for (Step way : ways) {
        Line line;
        for (int i = 0; i < static_cast<int>(summands.size()); ++i)
            if (int cell = moved(start, way, i); cell >= 0 && numbers[cell] == 0) line.push_back(cell);
        // Cells outside or already taken were left out, so a short line means that this way has no
        // room.
        if (line.size() < summands.size()) continue;
        // Written before the sorting, while line[i] is still the cell of summands[i].
        for (size_t i = 0; i < line.size(); ++i) numbers[line[i]] = summands[i];
        std::ranges::sort(line);
        planted.push_back(line);
        return true;
    }
    return false;
}

// A number that completes no line by accident, if there is one.
int TenGrid::filler(int cell) const {
    std::vector<int> candidates(static_cast<size_t>(level.target - 1));
    std::iota(candidates.begin(), candidates.end(), 1);
    chance().shuffle(candidates);
    auto at = [&](Step way, int times) {
        int other = moved(cell, way, times);
        return other < 0 ? 0 : numbers[other];
    };
    auto completes = [&](int number) {
        return std::ranges::any_of(steps, [&](Step way) {
            // The cell may be the end of a line of two or three, or the middle of three; the other
            // end is covered by the opposite step. Empty cells are 0 and don't count yet: they are
            // checked when their own turn comes. With target 10, a 6 next to the cell and a 1
            // behind it rule out 4 and 3.
            int next = at(way, 1), afterNext = at(way, 2), before = at(way, -1);
            auto makes = [&](int a, int b) { return a > 0 && b > 0 && number + a + b == level.target; };
            return (next > 0 && number + next == level.target) || makes(next, afterNext) || makes(before, next);
        });
    };
    auto good = std::ranges::find_if_not(candidates, completes);
    return good == candidates.end() ? candidates.back() : *good;
}

TenGrid::Line TenGrid::between(int from, int to) {
    int down = to / columns - from / columns, across = to % columns - from % columns;
    if (down != 0 && across != 0 && std::abs(down) != std::abs(across)) return {};
    int length = std::max(std::abs(down), std::abs(across));
    if (length >= longest) return {};
    Step way{(down > 0) - (down < 0), (across > 0) - (across < 0)};
    Line line;
    for (int i = 0; i <= length; ++i) line.push_back(moved(from, way, i));
    std::ranges::sort(line);
    return line;
}

bool TenGrid::connect(const Line& line) {
    if (line.size() < 2 || std::ranges::find(found, line) != found.end()) return false;
    int sum = std::accumulate(line.begin(), line.end(), 0, [&](int all, int cell) { return all + numbers[cell]; });
    // Only the sum decides, so a line that came about by accident counts as well as a planted one.
    if (sum != level.target) return false;
    found.push_back(line);
    return true;
}

// The pointer leads into planted and holds until the next plant(). Null means that all planted
// lines are found.
const TenGrid::Line* TenGrid::unfound() const {
    auto line =
        std::ranges::find_if(planted, [&](const Line& l) { return std::ranges::find(found, l) == found.end(); });
    return line == planted.end() ? nullptr : &*line;
}
