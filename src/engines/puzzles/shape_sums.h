// Sums in which pictures or letters stand for numbers, and the sums that float on balloons.
#pragma once
#include <string>
#include <vector>

struct ShapeSide {  // three stars, each worth 4
    int times = 1, worth = 0;
    int total() const { return times * worth; }
    std::string shown(const std::string& letter, const std::string& sign = "") const;  // "3x", "3×x" or "x"
    bool operator==(const ShapeSide&) const = default;
};

struct ShapeSum {
    ShapeSide left, right;
    char sign = '+';            // + - * /
    bool asksForShape = false;  // the child picks pictures, not a number
    bool isTens = false;        // all its numbers are tens
    int answer() const;
};

struct ShapeSystem {  // x + x + x = 12, x + y + y = 20 and y - z = 3: each gives one more shape
    int x = 0, y = 0, z = 0;
    int first = 3;         // so many x make the first sum
    std::string second;    // the letters of the second: "xyy"
    bool isXKnown = true;  // the third begins with x, else with y,
    bool isZAdded = true;  // and ends with + z, else with − z
    std::vector<std::string> equations() const;
    bool operator==(const ShapeSystem&) const = default;
};

struct ShapeSums {
    static std::vector<ShapeSum> makeSums(int atLeast, int largest, bool isEasy,
                                          const std::string& signs);              // above 9, there are tens, too
    static std::vector<ShapeSystem> makeSystems(int count, int first, int last);  // with results from `first` to `last`

    // What four pictures are worth: those of the question and two more, none of which would give the answer as well.
    static std::vector<int> shapeValues(const ShapeSum& question, int largest);

    // "7+5" and all others that give the number, or that nearly do.
    static std::vector<std::string> possibleSums(int number, int startFrom, int endAt, const std::string& signs,
                                                 bool isMatched);
};
