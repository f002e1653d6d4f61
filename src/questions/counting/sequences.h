// Rows that follow a rule, with something missing.
#pragma once
#include <string>
#include <vector>

// Rules 1 and 2: the same step up or down. 3: by five. 4 and 5: a growing step. 6 and 7: up and down in turn, with two
// numbers missing. 8 and 9: doubled or halved.
struct NumberRow {  // 3 6 9 □
    int rule = 1;
    std::vector<int> numbers, gaps;  // places from 0, in order
    bool isGap(int place) const;
    int missing() const { return numbers[gaps[0]]; }  // the first of them
    bool isDoubled() const { return rule > 7; }
    std::vector<std::string> steps() const;  // from each number to the next one: "+5", "×2"
    bool operator==(const NumberRow&) const = default;
};
void addNumberRows(std::vector<NumberRow>& questions, int total, int rule);

struct ShapeRow {  // ● ▲ ● □
    struct Shape {
        int kind = 1, colour = 1;
        std::string text() const;  // for tiles and cells: "3#5" is the third shape in the fifth colour
        bool operator==(const Shape&) const = default;
    };
    int rule = 1;
    std::vector<Shape> shapes;
    int gap = 0;
    bool operator==(const ShapeRow&) const = default;
};
void addShapeRows(std::vector<ShapeRow>& questions, int total, int level);  // 1: the last one is missing
