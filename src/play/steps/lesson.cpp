/*
 * Finds what changes between neighbouring rows of a worked solution and puts it in words.
 * solutionSteps() makes one step per row: a row that goes on from the one before is compared with
 * it by stepBetween(), any other stands as a new beginning. workOf() runs the same comparison and
 * turns the changed part of the row above into the sum for one box, so captions and sums rest on
 * the same ranges of boxes.
 */
#include "play/steps/lesson.h"

#include <algorithm>

#include "engines/geometry/units.h"
#include "platform/data/characters.h"

namespace {
// The place counts too: a 2 on the line and a 2 as a power are different boxes.
bool isSame(const StepBox& a, const StepBox& b) { return a.text == b.text && a.place == b.place; }

bool isSign(const StepBox& box) {
    return box.kind == StepBox::Sign || box.text == "=" || box.text == "×" || box.text == "+" || box.text == "-" ||
           box.text == "÷";
}

// As one writes it in a line: "(5 + 3)/2 × 4 = 16 cm²".
std::string inWords(const StepRow& row, size_t from, size_t end) {
    std::string text;
    for (size_t i = from; i < end; ++i) {
        const StepBox& box = row.boxes[i];
        bool isBelow = box.place == StepBox::Below && i > from && row.boxes[i - 1].place == StepBox::Above;
        if (isBelow) text += "/";
        if (isUnit(box.text)) text += " ";
        text += box.place == StepBox::Power ? superscript(box.text)
                : isSign(box)               ? " " + (box.text == "-" ? "−" : box.text) + " "
                                            : box.text;
    }
    return text;
}

// Only the first byte of a box is looked at, so a unit such as "cm" counts as letters too. The
// cast is needed because isalpha() is undefined for negative values.
bool hasLetters(const StepRow& row, size_t from, size_t end) {
    return std::any_of(row.boxes.begin() + static_cast<std::ptrdiff_t>(from),
                       row.boxes.begin() + static_cast<std::ptrdiff_t>(end),
                       [](const StepBox& box) { return std::isalpha(static_cast<unsigned char>(box.text[0])) != 0; });
}

// The first ")" must be the last character: "(5 + 3)" loses its brackets, "(1 + 2) × (3 + 4)"
// keeps them, as they don't belong together.
std::string withoutOuterBrackets(std::string text) {
    if (!text.starts_with("(") || !text.ends_with(")") || text.find(')') + 1 != text.size()) return text;
    return text.substr(1, text.size() - 2);
}

std::vector<int> numbers(size_t from, size_t end) {
    std::vector<int> all;
    for (size_t i = from; i < end; ++i) all.push_back(static_cast<int>(i));
    return all;
}

// Skips the boxes that are equal at the front, then those equal at the back; what is left between
// them was worked out. "A = 5 × 3" and "A = 15" share two at the front and none at the back, so
// boxes 2 to 4 become box 2. The search from the back stops at `most - first`, or a box of the
// shorter row could be counted twice.
SolutionStep stepBetween(const StepRow& before, const StepRow& now) {
    size_t most = std::min(before.boxes.size(), now.boxes.size()), first = 0, last = 0;
    while (first < most && isSame(before.boxes[first], now.boxes[first])) ++first;
    auto fromEnd = [](const StepRow& row, size_t i) -> const StepBox& { return row.boxes[row.boxes.size() - 1 - i]; };
    while (last < most - first && isSame(fromEnd(before, last), fromEnd(now, last))) ++last;
    const size_t same = first + last;
    const bool hasResultOfBefore = same == now.boxes.size() && same < before.boxes.size();  // 5 × 1 = 5, 1 × 100 = 100
    // Here the whole new row was found in the old one, and `to` would be empty. One box is given
    // back: for 5 × 1 = 5 the front had taken the 5 and a sign follows, so `first` goes back; for
    // 1 × 100 = 100 the back had taken the 100, so `last` does.
    if (hasResultOfBefore) --(isSign(before.boxes[first]) || last == 0 ? first : last);
    size_t beforeEnd = before.boxes.size() - last, nowEnd = now.boxes.size() - last;
    size_t result = first;
    if (first < nowEnd && now.boxes[first].text == "×") ++result;  // 2(14 + 7) goes on as 2 × 21
    SolutionStep step{.from = numbers(first, beforeEnd), .to = numbers(result, nowEnd)};
    // Where letters are replaced, or one side is empty, there is no sum to tell, and the caption
    // is the whole row.
    bool isWorkedOut = !hasLetters(before, first, beforeEnd) && first < beforeEnd && first < nowEnd;
    step.caption = isWorkedOut ? withoutOuterBrackets(inWords(before, first, beforeEnd)) + " = " +
                                     withoutOuterBrackets(inWords(now, result, nowEnd))
                               : inWords(now, 0, now.boxes.size());
    return step;
}
}  // namespace

std::vector<SolutionStep> solutionSteps(const std::vector<StepRow>& rows) {
    std::vector<SolutionStep> steps;
    for (size_t i = 0; i < rows.size(); ++i) {
        const StepRow& row = rows[i];
        // Rows of one part need at least one box, since their first boxes are compared.
        bool goesOn = i > 0 && rows[i - 1].part == row.part && isSame(rows[i - 1].boxes[0], row.boxes[0]);
        SolutionStep step = goesOn ? stepBetween(rows[i - 1], row) : SolutionStep{inWords(row, 0, row.boxes.size())};
        if (!goesOn) step.to = numbers(0, row.boxes.size());
        step.row = static_cast<int>(i);
        steps.push_back(std::move(step));
    }
    return steps;
}

std::string workOf(const std::vector<StepRow>& rows, int row, int box) {
    const SolutionStep step = solutionSteps(rows)[row];
    // An empty `from` also covers the first row, so `row - 1` below exists.
    if (step.from.empty() || std::ranges::find(step.to, box) == step.to.end()) return {};
    const StepRow& before = rows[row - 1];
    size_t first = static_cast<size_t>(step.from.front()), end = static_cast<size_t>(step.from.back()) + 1;
    if (hasLetters(before, first, end)) return {};
    // While a fraction remains, what stands above and below its line is worked out apart: 1/2 × 22/7 takes 2 × 7.
    auto isBelowLine = [](const StepBox& box) { return box.place == StepBox::Below; };
    const StepRow& now = rows[row];
    bool isFraction = std::any_of(step.to.begin(), step.to.end(), [&](int box) { return isBelowLine(now.boxes[box]); });
    std::string work, below;
    for (size_t i = first; i < end; ++i) {
        const StepBox& box = before.boxes[i];
        if (isFraction && isBelowLine(box)) {
            below += (below.empty() ? "" : "×") + box.text;
            continue;
        }
        bool isUnderNumber = isBelowLine(box) && i > first && before.boxes[i - 1].place == StepBox::Above;
        work += (isUnderNumber ? "÷" : box.place == StepBox::Power ? "^" : "") + box.text;
    }
    // For 1/2 × 22/7 = 22/14 the 14 gets "2×7". A single number below the line was only taken over
    // and gives nothing.
    if (isFraction && isBelowLine(now.boxes[box])) return below.find("×") != below.npos ? below : "";
    // Above the line "1×22" is no work worth asking for.
    if (isFraction && work.starts_with("1×")) return {};
    return withoutOuterBrackets(work);
}
