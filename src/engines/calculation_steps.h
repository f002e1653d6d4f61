// One step of a worked solution. Step boards let the child type these row by row, tutorials animate them.
#pragma once
#include <string>

enum class StepKind {  // what kind of step it is
    None,
    SolveRoot,
    SolvePower,
    SolveDivide,
    ConstantSum,
    VariableSum,
    MoveVariable,
    MoveConstant,
    MoveMultiplierInDiv,
    DivisionSum,
    BothSideRoot,
    MulWithBracket,
    FormulaShape_1,
    EquationShape_1,
    FormulaShape_2,
    EquationShape_2,
    FormulaFinalSum,
    EquationFinalSum,
    MulWithDivFirstNo
};

struct WorkStep {
    int row = 0;         // its row, from 1: the steps of one row share it
    std::string part;    // the part that is worked out. "F": a formula, "E": values put in, "S": a sum of results
    std::string result;  // what the part became
    std::string after, before;  // all of it, after and before
    StepKind kind = StepKind::None;
    int shapeSequence = 1;  // of two shapes; -1: their sum
};
