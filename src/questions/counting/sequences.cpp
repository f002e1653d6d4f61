/*
 * Builds rows of numbers and of shapes that follow a numbered rule, and chooses what is missing in
 * them. A number row is computed from a random start and step, checked against the range of 1 to
 * 100 and then given its gaps. A shape row takes a pattern of letters and fills it with shuffled
 * shapes and colours. The rule is stored with each row, and later decides how the steps are
 * written.
 */
#include "questions/counting/sequences.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
std::vector<int> row(int rule) {
    bool isGrowing = rule == 4 || rule == 5, isTurning = rule == 6 || rule == 7, isDoubling = rule > 7;
    // Doubling starts at 6 at most: 6, 12, 24, 48, 96 just stays within 100.
    int number = rule == 3 ? 5 * chance().between(1, 6) : chance().between(1, isDoubling ? 6 : rule == 7 ? 29 : 49);
    int step = rule == 3 ? 5 : chance().between(1, isGrowing ? 4 : isTurning ? 5 : 6), back = chance().between(1, 4);
    // Leaves 1 to 5 without the step: for a step of 3, 1 and 2 stay, and 3 and 4 become 4 and 5.
    if (back >= step) ++back;  // never the same way forth and back
    std::vector<int> numbers{number};
    const int length = isTurning ? 7 : isGrowing ? 6 : 5;  // 1, 2, 4 alone could go on with 7 as well
    for (int i = 1; i < length; ++i) {
        // Rule 6 goes up first, rule 7 down. By rule 6, with 10, a step of 5 and 2 back, the row
        // is 10 15 13 18 16 21 19.
        bool isBack = isTurning && (i % 2 == 0) == (rule == 6);
        number += isDoubling ? number : isBack ? -back : isGrowing ? step + i - 1 : step;
        numbers.push_back(number);
    }
    // Falling rows are built rising and turned round, so halving never leaves a remainder.
    if (rule == 2 || rule == 5 || rule == 9) std::reverse(numbers.begin(), numbers.end());
    return numbers;
}

// In order.
std::vector<int> blanks(int rule, int length) {
    if (rule == 6 || rule == 7) {
        // The second gap is at least two places further on, so a shown number always stands
        // between them.
        int first = chance().below(length - 2);
        return {first, chance().between(first + 2, length - 1)};
    }
    return {rule == 4 || rule == 5 || rule == 9 ? chance().below(length) : length - 1};
}

// Capital letters are shapes in colours of their own, small ones are the same shape in several colours.
constexpr const char* shapeRows[] = {"ABABABAB", "abababab", "ABCABCAB", "ABCDABCD", "AABBAABB",
                                     "ABBABBAB", "AABAABAA", "abcabcab", "abcdabcd", "aabaabaa"};
}  // namespace

bool NumberRow::isGap(int place) const { return std::ranges::find(gaps, place) != gaps.end(); }

std::vector<std::string> NumberRow::steps() const {
    std::vector<std::string> steps;
    for (size_t i = 1; i < numbers.size(); ++i) {
        const int a = numbers[i - 1], b = numbers[i];
        const bool isUp = b >= a;
        if (isDoubled())
            steps.push_back((isUp ? "×" : "÷") + std::to_string(isUp ? b / a : a / b));
        else
            steps.push_back((isUp ? "+" : "−") + std::to_string(isUp ? b - a : a - b));
    }
    return steps;
}

void addNumberRows(std::vector<NumberRow>& questions, int total, int rule) {
    drawUntil(total, 500, [&] {
        auto numbers = row(rule);
        auto [least, most] = std::minmax_element(numbers.begin(), numbers.end());
        // A row that turns can drop below 1: from 1, rule 7 goes down at once.
        if (*least < 1 || *most > 100) return false;
        const auto gaps = blanks(rule, static_cast<int>(numbers.size()));
        return addNew(questions, {rule, numbers, gaps}, &NumberRow::missing, &NumberRow::gaps);
    });
}

std::string ShapeRow::Shape::text() const { return std::to_string(kind) + "#" + std::to_string(colour); }

void addShapeRows(std::vector<ShapeRow>& questions, int total, int level) {
    auto shapes = numbersFrom(1, 7), colours = shapes;
    std::vector<int> rules;
    drawUntil(total, 500, [&] {
        if (rules.empty()) rules = numbersFrom(1, 10);
        // Shuffled before each draw, so a rejected row can be followed by another rule. A rule
        // leaves the list only when its row is accepted, and the list is filled again when empty.
        chance().shuffle(rules);
        chance().shuffle(shapes);
        chance().shuffle(colours);
        ShapeRow question{rules.back()};
        // A small letter changes only the colour; a capital changes shape and colour together.
        for (const char* item = shapeRows[rules.back() - 1]; *item != 0; ++item)
            question.shapes.push_back({*item >= 'a' ? shapes[0] : shapes[*item - 'A'],  //
                                       colours[*item - (*item >= 'a' ? 'a' : 'A')]});
        question.gap = level == 1 ? 7 : chance().below(8);
        if (!addNew(questions, question, &ShapeRow::gap, &ShapeRow::rule)) return false;
        rules.pop_back();
        return true;
    });
}
