// One step of a worked solution. Step boards let the child type these row by row, tutorials animate them.
#pragma once
#include <string>

enum class StepKind {
    Calculates,
    MultipliesBracket,
    MovesTerm,    // to the other side
    MovesFactor,  // the same: there it divides
    TakesRoot,    // of both sides
};

struct WorkStep {
    int row = 0;         // its row, from 1: the steps of one row share it
    std::string part;    // the part that is worked out. "F": a formula, "E": values put in, "S": a sum of results
    std::string result;  // what the part became
    std::string after, before;  // all of it, after and before
    StepKind kind = StepKind::Calculates;
    int shapeSequence = 1;  // the one of two shapes that it belongs to; -1: both
};
