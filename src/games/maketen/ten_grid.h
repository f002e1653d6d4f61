// The rules of "Make ten": a grid of numbers in which straight lines over two or three of them make the target. Cells
// count row by row from 0.
#pragma once
#include <vector>

struct TenLevel {
    int target = 10, lines = 10;  // so many are to be found
};
TenLevel drawLevel(int number);  // from 1

class TenGrid {
public:
    static constexpr int rows = 9, columns = 5, cells = rows * columns;
    static constexpr int longest = 3;  // cells of a line
    using Line = std::vector<int>;     // its cells from the lowest on

    void plant(const TenLevel& level);
    static Line between(int from, int to);  // straight or diagonal, three at most; empty: no line leads there
    bool connect(const Line& line);         // right, and new
    const Line* unfound() const;            // one that was planted

    std::vector<int> numbers;
    std::vector<Line> planted, found;
    TenLevel level;

private:
    bool place(int count, const std::vector<int>& summands);
    int filler(int cell) const;
};
