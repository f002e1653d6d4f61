// How questions stand in a child's report, which outlives every version of the game. Each form has a file of its own:
//   write  the question as it is kept: "48+26=74"
//   read   the same question again, to be explained; none: nobody can read it any more
//   shown  the question as one reads it, with what the child gave in its place
// What has been written once stays readable: a new spelling is a new form.
#pragma once
#include <string>

#include "store/report.h"

// What was asked with what the child gave in its place, each wrong number red and nothing that is right; then the right
// one whole. Rows are for an ExpressionRow.
struct ShownAnswer {
    std::string question;  // "48+26=<wrong>73</wrong>". Empty: the report doesn't hold it
    std::string right;     // "74"; empty where nothing is to be corrected, or nobody knows
    std::string pie;       // the fraction that a pie showed
};
std::string judged(const std::string& written, const std::string& wanted);  // red, if it is wrong
std::string corrected(const std::string& row, const std::string& right);    // "48+26=73  <right>(74)</right>"

// These find the form by topic and button.
ShownAnswer shownAnswer(const Answer& answer);
bool isReadable(const Answer& answer);

// What stands in `given` behind an answer: a wrong remainder, "61r4", and the row with the first slip on the way there,
// "4;=2×<wrong>3</wrong>  <right>(2×2)</right>".
constexpr const char* remainderSign = "r";
constexpr char slipSign = ';';
std::string rowWithSlip(const std::string& written, std::string right);
