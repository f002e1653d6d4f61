// A row of an equation, cut into its terms.
#pragma once
#include "boards/steps/entry.h"

struct Term {
    std::vector<int> boxes;                      // with its sign
    std::vector<int> factor = {}, divisor = {};  // 4(x + 2) has the factor 4 for both, x/4 a line and a 4
    std::string text = "", letter = "";          // "-3x^2", "x^2"
    bool isRight = false;
};

class Terms {
public:
    explicit Terms(const StepRow& row) : boxes(row.boxes) {
        while (at < std::ssize(boxes)) read();
    }
    std::vector<Term> all;
    std::vector<int> rightSide;
    std::vector<int> leftSide() const;

private:
    bool is(std::string_view signs) const { return at < std::ssize(boxes) && signs.find(boxes[at].text) != signs.npos; }
    std::vector<int> factor();
    std::vector<int> divisor();
    void read();
    const std::vector<StepBox>& boxes;
    int at = 0;
};

std::vector<int> boxesFromTo(int from, int end);
std::string withSign(const std::string& term);  // "+3" for "3"
std::string opposite(const std::string& term);  // "-3": so it stands on the other side
