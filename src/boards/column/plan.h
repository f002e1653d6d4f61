// How a sum is written in columns: its cells, in which order the child fills them and with what, the carries, the
// rules. A plain function of the question, the settings and what has been written so far. Everything else about the
// board is computed from it anew at each key, so nothing is ever undone step by step.
//
// Columns are counted from the right, the last digit stands in column 0. A cell of two digits covers two columns.
#pragma once
#include <string>
#include <vector>

#include "platform/data/decimal.h"

struct ColumnNumber {  // exact: 12.50 is {1250, 2}
    long long units = 0;
    int places = 0;
    std::string digits() const;  // without the point
    Decimal value() const;
    bool operator==(const ColumnNumber&) const = default;
};

struct ColumnSum {
    char sign = '+';  // + - * / ^
    std::vector<ColumnNumber> numbers;
    int quotientPlaces = 0;    // a division goes on so far behind the point
    bool isOfDigits() const;   // 8 × 9, 2 + 3 + 4
    std::string text() const;  // "347+586"
    bool operator==(const ColumnSum&) const = default;
};

enum class Carries {
    Typed,   // by the child
    Filled,  // by themselves
    Unseen,  // so, too, but they aren't drawn
    None     // not in the plan
};
enum class Finds { Result, Row, Digits };  // what the child finds: the answer, any row, or a digit of each column

struct ColumnSettings {  // how the sum is written, and what of it the child finds
    Carries carries = Carries::Typed;
    bool leftToRight = false;  // one-row answers only
    bool longForm = true;      // partial products, division steps
    bool fromTens = false;     // long multiplication begins with the leading digit
    bool inOneLine = false;    // 347 + 586 = ___
    bool choices = false;      // nothing is typed: a chosen number goes where it is asked for
    size_t longestChoice = 0;  // each of its digits has a place
    bool remainders = false;   // a division keeps room for one behind its quotient
    bool allCarries = false;   // where digits are hidden: also those that no hidden one needs, for its solution
    Finds finds = Finds::Result;
    int askedRow = 0;         // Finds::Row: 0 is the first number
    std::vector<int> hidden;  // Finds::Digits: the row that is hidden in each column, from the right; -1: none
};

enum class CellKind { Digits, Carry, Borrow, Point, Sign, Remainder };  // the last one stands right of its column
enum class CellWhy {
    Given,
    Copy,
    Add,
    Carry,
    Lend,
    Nine,
    Borrow,
    Take,
    Times,
    Zero,
    Divide,
    Multiply,
    Subtract,
    BringDown,
    Append,
    Point
};

struct ColumnCell {
    CellKind kind = CellKind::Digits;
    int row = 0, column = 0;         // a point stands on the right edge of its column
    std::string text;                // given: what it shows; asked: what belongs there
    int asked = -1;                  // its place in the order of entry
    bool byItself = false;           // fills itself when its turn comes
    int room = 0;                    // it may be written with leading zeros up to this width
    int shownAt = 0, struckAt = -1;  // shown, struck out, once the cursor is there
    CellWhy why = CellWhy::Given;
    std::vector<int> from;   // the cells that it is worked out from
    bool isDivisor = false;  // this stands beside the dividend, in the same row
    std::string name;        // for scripts: "ans_4"
    bool isFull(const std::string& written) const;
    size_t leadingZeros(const std::string& written) const;  // 2 in "007" for 7, if there is room
};
enum class RowRole {
    Given,   // a number of the question
    Work,    // the child's: lines of the work, and the answer
    Carries  // or borrows
};
struct ColumnRow {
    std::string name;  // for scripts: "Digit_3"
    RowRole role = RowRole::Work;
    bool isSmall() const { return role == RowRole::Carries; }
};
struct ColumnRule {  // a line below a row, over the columns from `from` up to `to`
    int below = 0, from = 0, to = 0, shownAt = 0;
    bool bracket = false;  // that of a division
};

struct ColumnPlan {
    std::vector<ColumnRow> rows;  // from the top
    std::vector<ColumnCell> cells;
    std::vector<ColumnRule> rules;
    std::vector<int> order;   // the asked cells, in the order of entry
    std::vector<int> lines;   // where in the order each line of the work begins
    std::vector<int> result;  // the cells that spell the answer, from the left
    int answerRow = 0;
    std::string answer;         // "2.50", with all its places; where digits are hidden, these are the answer
    std::string remainder;      // that follows from what is written; empty: none
    int remainderRoom = 0;      // the digits that one may have
    bool everyCell = false;     // long forms: every cell counts, not only the result
    bool isInOneLine = false;   // numbers stand side by side as in a text
    std::vector<int> lineEnds;  // the last column of each line that this takes, from the top
    int lineOf(int column) const;
    int columns() const;
    std::vector<int> numberWith(int cell) const;       // all digits of the number that it belongs to, from the left
    std::string workOf(const ColumnCell& cell) const;  // of a long form, that gives its line: "24×10=", "9−8="
};

using Written = std::vector<std::string>;  // what stands in the asked cells, in the order of entry
ColumnPlan planFor(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar = {});
