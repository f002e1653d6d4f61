// A puzzle on squared paper: boxes with numbers and signs, some of them blank, and lines that must come out right.
// It has no screen.
#pragma once
#include <string>
#include <vector>

inline const std::vector<std::string> puzzleSigns{"+", "-", "×", "÷"};
bool isSign(const std::string& text);

struct PuzzleCell {
    int row = 0, column = 0;
    std::string text;      // what belongs there
    bool isBox = true;     // signs and results may stand beside the boxes
    bool isBlank = false;  // the child fills it
    bool isSolved = false;
    std::string given;  // the child's last answer, as long as it is wrong

    bool isOpen() const { return isBlank && !isSolved; }
};

struct Puzzle {
    std::vector<PuzzleCell> cells;        // in reading order
    std::vector<std::vector<int>> lines;  // the cells of "3 + 4 = 7"; or of "3 4 7", numbers and their sum
    int largest = 0;                      // where other fillings may be right too: the largest number in one

    std::vector<int> blanks() const;
    bool isComplete(const std::vector<int>& line) const;
    int add(int row, int column, const std::string& text, bool isBox = true);
    void putInOrder();  // of reading, when all cells are there
};

// Which blank is asked after `current`, a cell; -1: none was yet, or none is left.
struct Asking {
    int known = 0;        // first come blanks with so many known boxes in one of their lines
    bool isNear = false;  // the nearest one first, else the next one in reading order
};
int nextBlank(const Puzzle& puzzle, int current, Asking asking);
bool isReady(const Puzzle& puzzle, int blank, int known);  // one of its lines has so many known boxes

// Whether the puzzle can be solved with this answer in an open blank. Then the other blanks expect what fits to it.
bool accept(Puzzle& puzzle, int cell, const std::string& answer);
