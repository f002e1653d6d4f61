// Questions of the arcade games.
#pragma once
#include <string>
#include <vector>

#include "engines/puzzles/shape_sums.h"

struct BalloonNumber {  // pop the balloons that make 12
    int number = 0;
    std::vector<std::string> fitting, unfitting;  // sums that make it, and sums that don't
};
BalloonNumber drawBalloonNumber(int startFrom, int endAt, const std::string& signs);

struct RaceSum {  // 7 + 5 = 13, on a board. Is it true?
    int first = 0, second = 0, result = 0;
    char sign = '+';
    bool isTrue() const;
    bool operator==(const RaceSum&) const = default;
};
// Whether it is true depends on how many came before; none is added when nothing new is found.
void addRaceSum(std::vector<RaceSum>& questions, char sign);

void addShapeSums(std::vector<ShapeSum>& questions, int total, int largest, bool isEasy,
                  const std::string& signs = "+-*/");
void addShapeSystems(std::vector<ShapeSystem>& questions, int total, int first, int last);

struct ProductSquare {  // four numbers, one of which is hidden
    std::vector<int> numbers;
    int hidden = 1;  // to 4
    bool operator==(const ProductSquare&) const = default;
};
void addProductSquares(std::vector<ProductSquare>& questions, int total, int endAt);
