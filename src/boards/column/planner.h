// What the plans of all operations are made of: numbers in rows, cells that are asked one after the other, and digits
// that are hidden in a finished sum. Each operation has a file of its own.
#pragma once
#include <algorithm>

#include "boards/column/plan.h"
#include "questions/digits.h"

ColumnPlan planAddition(const ColumnSum& sum, const ColumnSettings& settings);
ColumnPlan planSubtraction(const ColumnSum& sum, const ColumnSettings& settings);
ColumnPlan planMultiplication(const ColumnSum& sum, const ColumnSettings& settings);
ColumnPlan planDivision(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar);
ColumnPlan planPower(const ColumnSum& sum, const ColumnSettings& settings);

inline int digitAt(long long number, int column) {
    return static_cast<int>(number / powerOfTen<long long>(column) % 10);
}
inline int digitCount(const ColumnNumber& number) {  // 0.45: 3
    return std::max(digitCount(number.units), number.places + 1);
}

// Both numbers of a sum with points get the same shape: 12.50 + 03.75. In one line they keep their own, and the answer
// has as many places as the longer one: 3.4 + 2.25 = 5.65.
struct SameShape {
    SameShape(const ColumnSum& sum, const ColumnSettings& settings);
    std::vector<long long> numbers;
    int places = 0, width = 0;
    int lengthOf(long long number) const { return places > 0 ? width : digitCount(number); }
};

class Planner {
public:
    Planner(const ColumnSum& sum, const ColumnSettings& settings) : sum(sum), settings(settings) {}

protected:
    struct Help {  // above a column whose digit is hidden: a carry, or what a borrow has made of its upper digit
        int column, value, replaced = -1;
    };

    int row(std::string name, RowRole role = RowRole::Work);
    int number(const std::string& name, long long digits, int length, int places, char sign = 0, int signColumn = 0);

    int add(ColumnCell cell);
    int given(int row, int column, std::string text, CellKind kind = CellKind::Digits);
    int ask(ColumnCell cell);  // next in the order of entry
    int askDigits(int row, int column, std::string text, CellWhy why, std::vector<int> from = {});
    int askCarry(int row, int column, int carry, std::vector<int> from = {});
    void point(int row, int column);
    int cellAt(int row, int column) const;  // -1: there is no digit
    void beginLine() { plan.lines.push_back(static_cast<int>(plan.order.size())); }

    bool hasCarries() const { return settings.carries != Carries::None && !settings.choices; }
    bool showsCarries() const { return hasCarries() && settings.carries != Carries::Unseen; }
    bool carriesAreTyped() const { return settings.carries == Carries::Typed; }

    // The answer row of a sum of columns: a digit for each, and the carry that goes into the next one before that one.
    void sumOfColumns(const std::vector<long long>& numbers, const std::vector<int>& rows, int width, int places,
                      int carryRow);
    void answerAtOnce(const ColumnNumber& answer, CellWhy why, int leastDigits = 0);
    void hideInRows(const ColumnNumber& answer, const std::vector<int>& rows, int carryRow,
                    const std::vector<Help>& helps);
    ColumnPlan finished(const ColumnNumber& answer);

    ColumnPlan plan;
    const ColumnSum& sum;
    const ColumnSettings& settings;

private:
    int lineStart() const { return plan.lines.empty() ? 0 : plan.lines.back(); }
    std::vector<int> cellsIn(const std::vector<int>& rows, int column) const;
    void showHelp(Help help, int carryRow, int hidden);
    void nameCells();
};
