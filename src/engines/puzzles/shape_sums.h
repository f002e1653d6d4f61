// Sums in which pictures or letters stand for numbers, and the sums that float on balloons.
#pragma once
#include <string>
#include <vector>

struct ShapeSum {
    std::string sign;                      // "+", "-", "*" or "÷"
    int first = 0, second = 0, third = 0;  // both sides of a sum; x, y and z of three equations
    int answer = 0;                        // of three equations: x
    std::string shown;                     // "MX+Y_3#4+7": three times a picture worth 4, and one worth 7
    bool asksForShape = false;             // the child picks a picture, not a number
    bool isTens = false;                   // all its numbers are tens
};

struct ShapeSums {
    static std::vector<ShapeSum> makeSums(int atLeast, int largest, bool isEasy);  // above 9, there are tens, too
    // "x+x+x=12,x+y+y=20,y-z=3", with results from `first` to `last`
    static std::vector<ShapeSum> makeEquations(int count, int first, int last);

    // What four pictures are worth: those of the question and two more, none of which would give the answer as well.
    static std::vector<int> shapeValues(int x, int y, int answer, const std::string& sign, bool isTens, int largest);

    // "7+5" and all others that give the number, or that nearly do.
    static std::vector<std::string> possibleSums(int number, int startFrom, int endAt, const std::string& signs,
                                                 bool isMatched);
};
