/*
 * Makes two kinds of puzzle: nine numbers with the sums of their rows and columns, and four
 * numbers joined by signs across and down. Both add the number boxes first, at even rows and
 * columns, then put signs and results between and behind them, and sort the cells last. The random
 * parts are drawn again until the puzzle can be solved step by step, or until its signs fit its
 * numbers.
 */
#include "games/grids/square_puzzles.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "platform/data/random.h"
#include "questions/digits.h"

namespace {
constexpr int side = 3, beyondPools = 31;  // from that level on, numbers are as large as sums up to 99 let them be

int resultOf(int a, const std::string& sign, int b) {
    return sign == "+" ? a + b : sign == "-" ? a - b : sign == "×" ? a * b : a / b;
}

std::vector<int> largeNumbers() {
    std::vector<int> all;
    int rows[side] = {}, columns[side] = {};
    for (int i = 0; i < side * side; ++i) {
        int row = i / side, column = i % side;
        // What is left up to 99, less 1 for each box still to come in the direction that is
        // further on. For the first box that is 99 - 0 + 0 - 2 = 97, so at most 96 is drawn and
        // the row can still go on with 1 and 1. Near the limit the inner max keeps 1 as a possible
        // number.
        int room = 99 - std::max(rows[row], columns[column]) + std::max(row, column) - 2;
        all.push_back(chance().between(1, std::max(2, room) - 1));
        rows[row] += all.back();
        columns[column] += all.back();
    }
    return all;
}

std::vector<int> boxNumbers(int level) {
    if (level >= beyondPools) return largeNumbers();
    std::vector<int> all, pool;
    while (std::ssize(all) < side * side) {
        if (pool.empty()) {
            // The largest number grows in steps of five: levels 1 to 5 give 5, level 6 gives 10. A
            // number comes again only when the pool is used up.
            pool = numbersFrom(1, (std::max(level, 1) + 4) / 5 * 5);
            chance().shuffle(pool);
        }
        all.push_back(pool.back());
        pool.pop_back();
    }
    return all;
}

// One in each row and column, and two more in two rows.
std::vector<int> anyBlanks() {
    std::vector<int> rows = numbersFrom(0, side - 1), columns = rows;
    chance().shuffle(rows);
    chance().shuffle(columns);
    std::vector<int> all;
    for (size_t i = 0; i < rows.size(); ++i) all.push_back(rows[i] * side + columns[i]);
    // A shift by 1 or 2 stays in the row but never hits its first blank: row 1, column 2, shifted
    // by 1, is column 0, so cell 3.
    for (size_t i = 0; i < 2; ++i) all.push_back(rows[i] * side + (columns[i] + chance().between(1, 2)) % side);
    return all;
}
}  // namespace

bool isStepByStep(const Puzzle& puzzle) {
    Puzzle solved = puzzle;
    int next = -1;
    // nextBlank prefers ready blanks, so getting one that isn't ready means that there is none.
    // Blanks at the four corners of a rectangle get stuck like this: each of their lines has two.
    while ((next = nextBlank(solved, next, {.known = side - 1})) >= 0 && isReady(solved, next, side - 1))
        solved.cells[next].isSolved = true;
    return std::ranges::none_of(solved.cells, &PuzzleCell::isOpen);
}

Puzzle boxPuzzle(int level) {
    Puzzle puzzle;
    std::vector<int> numbers = boxNumbers(level);
    int rows[side] = {}, columns[side] = {};
    puzzle.lines.resize(2 * side);
    for (int i = 0; i < side * side; ++i) {
        int row = i / side, column = i % side, number = numbers[i];
        int cell = puzzle.add(row * 2, column * 2, std::to_string(number));
        rows[row] += number;
        columns[column] += number;
        puzzle.lines[row].push_back(cell);
        puzzle.lines[side + column].push_back(cell);
    }
    // anyBlanks counts boxes from 0 to 8, which matches the cell indexes only as long as no signs
    // are added and nothing is sorted.
    do {
        for (PuzzleCell& cell : puzzle.cells) cell.isBlank = false;
        for (int blank : anyBlanks()) puzzle.cells[blank].isBlank = true;
    } while (!isStepByStep(puzzle));
    for (int i = 0; i < side; ++i) {  // "3 + 5 + 4 = 12", across and down
        for (int place = 1; place < 2 * side; place += 2) {
            const char* sign = place == 2 * side - 1 ? "=" : "+";
            puzzle.add(i * 2, place, sign, false);
            puzzle.add(place, i * 2, sign, false);
        }
        // These lines hold three numbers and their sum, without signs. largest has to stay 0 with
        // them, as the search in accept reads five cells per line.
        puzzle.lines[i].push_back(puzzle.add(i * 2, 2 * side, std::to_string(rows[i]), false));
        puzzle.lines[side + i].push_back(puzzle.add(2 * side, i * 2, std::to_string(columns[i]), false));
    }
    puzzle.putInOrder();
    return puzzle;
}

Puzzle squarePuzzle(const std::vector<int>& numbers, const std::vector<std::string>& signs) {
    Puzzle puzzle;
    std::vector<int> boxes;
    for (int i = 0; i < 4; ++i) boxes.push_back(puzzle.add(i / 2 * 2, i % 2 * 2, std::to_string(numbers[i])));
    for (int i = 0; i < 4; ++i) {
        bool isDown = i > 1;
        auto first = static_cast<size_t>(isDown ? i - 2 : i * 2), second = first + (isDown ? 2 : 1);
        const std::string& sign = signs[i];
        auto add = [&](int place, const std::string& text) {
            int beside = i % 2 * 2;
            return isDown ? puzzle.add(place, beside, text, false) : puzzle.add(beside, place, text, false);
        };
        int made = resultOf(numbers[first], sign, numbers[second]);
        puzzle.lines.push_back({boxes[first], add(1, sign), boxes[second], add(3, "="), add(4, std::to_string(made))});
    }
    puzzle.putInOrder();
    return puzzle;
}

Puzzle digitPuzzle(int largestDigit) {
    const std::vector<std::string> all{"+", "-", "×", "÷"};
    std::vector<int> numbers = numbersFrom(2, largestDigit);
    std::vector<std::string> signs(4);
    auto fits = [&](size_t sign, size_t first, size_t second) {
        int a = numbers[first], b = numbers[second];
        return signs[sign] == "-" ? a > b : signs[sign] != "÷" || a % b == 0;
    };
    do {
        chance().shuffle(numbers);
        for (std::string& sign : signs) sign = chance().pick(all);
    } while (std::set(signs.begin(), signs.end()).size() < 3 || !fits(0, 0, 1) || !fits(1, 2, 3) || !fits(2, 0, 2) ||
             !fits(3, 1, 3));
    Puzzle puzzle = squarePuzzle(numbers, signs);
    for (PuzzleCell& cell : puzzle.cells) cell.isBlank = cell.isBox;
    puzzle.largest = 9;
    return puzzle;
}
