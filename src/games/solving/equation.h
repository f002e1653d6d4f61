// A row of an equation: its terms, and what else may follow from it than the planned row.
#pragma once
#include "boards/steps/entry.h"

std::vector<int> boxesFromTo(int from, int end);

struct Term {
    std::vector<int> boxes;                      // with its sign
    std::vector<int> factor = {}, divisor = {};  // 4(x + 2) has the factor 4 for both, x/4 a line and a 4
    std::string text = "", letter = "";          // "-3x^2", "x^2"
    bool isRight = false;
};

// Cuts a row of an equation into its terms.
class Terms {
public:
    explicit Terms(const StepRow& row) : boxes(row.boxes) {
        while (at < std::ssize(boxes)) read();
    }
    std::vector<Term> all;
    std::vector<int> rightSide;
    std::vector<int> leftSide() const { return boxesFromTo(0, rightSide.front() - 1); }

private:
    bool is(std::string_view signs) const { return at < std::ssize(boxes) && signs.find(boxes[at].text) != signs.npos; }
    std::vector<int> factor();
    std::vector<int> divisor();
    void read();
    const std::vector<StepBox>& boxes;
    int at = 0;
};

std::string withSign(const std::string& term);  // "+3" for "3"
std::string opposite(const std::string& term);  // "-3": so it stands on the other side

// A row that fits the places: terms are put together or change sides, fractions and brackets are worked out, both sides
// are divided or multiplied by a whole number. Its boxes know what they come from, the "=" what was done to both sides.
// Empty: there is none.
std::vector<StepBox> otherEquation(const StepRow& above, const StepRow& places, const RowBegins& isRight);
bool isOwn(const StepRow& row);  // it was found so
