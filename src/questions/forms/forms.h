// How questions stand in a child's report, which outlives every version of the game. Each form has a file of its own:
//   write  the question as it is kept: "48+26=74"
//   read   the same question again, to be explained; none: nobody can read it any more
//   shown  the question as one reads it, with what the child gave in its place
// What has been written once stays readable: a new spelling is a new form.
#pragma once
#include <optional>

#include "engines/expressions/percentages.h"
#include "engines/geometry/figure.h"
#include "engines/geometry/line_question.h"
#include "questions/algebra/equations.h"
#include "questions/fractions/conversions.h"
#include "questions/fractions/fractions.h"
#include "questions/powers/powers.h"
#include "questions/sums/sum.h"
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

struct SumForm {  // 48+26=74, 2+3+4=9, 4.35-1.2=3.15
    static std::string write(const Sum& question);
    static std::optional<Sum> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};

struct DigitsForm {  // 2□+13=3□, in place of 48+26=74; the game writes it, since it has hidden the digits
    static ShownAnswer shown(const Answer& answer);
};

struct BalanceForm {  // _+7=5+8#6, 37+_=100#63: an equation with a gap, in any game
    static std::string write(const Balance& question);
    static std::optional<Balance> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};

struct FindXForm {  // x+5=12;7
    static std::string write(const FindX& question);
    static std::optional<FindX> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};

struct PowerForm {  // 2^3=8, 2^3 × 2^1 = 16, 5^6÷5^3 = 125
    static std::string write(const PowerQuestion& question);
    static std::optional<PowerQuestion> read(const Answer& answer);  // of one power
    static ShownAnswer shown(const Answer& answer);
};

struct RootForm {  // √49=7; shown as a sum
    static std::string write(const Root& question);
    static std::optional<Root> read(const Answer& answer);
};

struct PercentageForm {  // 25,80,20;1: the last number says which of them is asked: the part, the percentage, the whole
    static std::string write(const PercentageQuestion& question);
    static std::optional<PercentageQuestion> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};

struct MixedForm {  // (2+3)*4=20; shown as a sum
    static std::string write(const WorkedQuestion& question);
    static std::optional<WorkedQuestion> read(const Answer& answer);
};

struct SimplifyForm {  // 2x+3y-x=x+3y; shown as a sum
    static std::string write(const WorkedQuestion& question);
    static std::optional<WorkedQuestion> read(const Answer& answer);
};

struct EquationForm {  // 2(4x+3)=30;3; shown like x+5=12, but what is divided stands over a line
    static std::string write(const WorkedQuestion& question);
    static std::optional<WorkedQuestion> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};

struct ConversionForm {  // 1/2=0.5, 8/12=2/3
    static std::string write(const Conversion& question);
    static std::optional<Conversion> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};

struct FractionSumForm {  // 1/4+;2/4;3/4
    static std::string write(const FractionSum& question);
    static std::optional<FractionSum> read(const Answer& answer);
};

struct EqualFractionsForm {  // 1/2;-1/4#2
    static std::string write(const EqualFractions& question);
    static std::optional<EqualFractions> read(const Answer& answer);
};

struct FractionForm {  // all that is asked of fractions: 1/4;1/4 of a pie and 1/2;3/4 # <, too, which nobody reads
    static std::string write(const FractionQuestion& question);
    static ShownAnswer shown(const Answer& answer);
};

// Lines, angles and figures are drawn, not written: play/answer_picture.h
struct LineForm {  // 1@txt_Ray@35@0@txt_Ray@1@PQ
    static std::string write(const LineQuestion& question);
    static std::optional<LineQuestion> read(const Answer& answer);
    static std::string writeAngle(const LineQuestion& angle);  // a wrong one that was chosen: 60@-35@-95@1
    static LineQuestion readAngle(const std::string& given, LineQuestion question);  // in place of the right one
};

struct FigureForm {  // 35.10_3_0_0_0_0_0_2,3_9,9,9_1.5_9_0_7.8_0_0_0_0_0_0_m²
    static std::string write(const Figure& figure);
    static std::optional<Figure> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);  // beside its picture
};
