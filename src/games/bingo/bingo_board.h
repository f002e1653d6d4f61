// The rules of bingo: which numbers lie on the board, and which sum is asked next. Squares count row by row from 0.
#pragma once
#include <array>
#include <deque>
#include <optional>
#include <vector>

struct BingoSum {
    int first = 0, second = 0;
};

// One-digit numbers that make this together, or two-digit ones.
std::optional<BingoSum> drawBingoSum(int target, bool isMedium);

class BingoBoard {
public:
    static constexpr int side = 5, squares = side * side, leastRight = 10;

    void deal(bool small, bool large);
    int askNext();  // the square whose number is the next sum
    BingoSum sum() const { return asked; }
    int target() const { return now < 0 ? 0 : numbers[now]; }
    bool star(int square);                 // the right one, or nothing happens
    std::vector<int> winningLine() const;  // empty until the child has found enough of them

    std::array<int, squares> numbers{};
    std::array<bool, squares> starred{};
    int right = 0;

private:
    bool completes(int square) const;  // a line
    bool isNear(int square) const;     // to one of the last that were asked
    bool hasSmall = true, hasLarge = false;
    int now = -1;
    BingoSum asked;
    std::deque<int> recent;
};
