// What a row says, whatever order it is written in: 5 + 7 is as right as 7 + 5.
#pragma once
#include <functional>
#include <vector>

struct StepBox;
struct StepRow;

// Whether a true row may begin with these boxes; all but the last one have been asked before.
using RowBegins = std::function<bool(const std::vector<StepBox>&)>;

RowBegins beginningOf(const std::vector<StepBox>& row);  // and no other

// What a child may write instead: all rows, with another one in the place of `row`. None: nothing true begins so.
using OtherRows = std::vector<StepRow> (*)(std::vector<StepRow> rows, int row, const RowBegins& isRight);
std::vector<StepRow> inAnyOrder(std::vector<StepRow> rows, int row, const RowBegins& isRight);  // 7 + 13 for 13 + 7
std::vector<StepRow> inAnyWay(std::vector<StepRow> rows, int row, const RowBegins& isRight);    // and 17 + 3

// The row above with so much worked out that it fits boxes like these. Any two terms or factors may come first. Its
// boxes know what they were worked out from. Empty: there is no such row.
std::vector<StepBox> workedOut(std::vector<StepBox> above, const std::vector<StepBox>& places,
                               const RowBegins& isRight);
