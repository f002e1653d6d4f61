/*
 * Draws the questions of the first number games: amounts, rows with hidden numbers, tables,
 * numbers to order and pairs to compare. The adding functions share one pattern: a draw builds a
 * candidate from random numbers and returns false if it can't be used, and another draw follows.
 * Rows are stored as a start, a length or step and what is hidden, so the numbers themselves are
 * worked out later.
 */
#include "questions/counting/counting.h"

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
// Two shown numbers never stand side by side. Few gaps are longer than one number.
std::vector<bool> gaps(int count) {
    // Each turn of the loop adds one shown number and then a gap of 1, 2 or 3, so the first number
    // is always shown. For 8 numbers with the long gap first that makes 3 + 2 + 2 + 2 = 9 places,
    // and the resize below cuts the last one off.
    bool hasGapOfThree = count != 8 && count != 10 && chance().oneIn(2);
    int longGaps = hasGapOfThree || count == 8 ? 1 : count == 10 ? 2 : 3;
    std::vector<bool> hidden;
    while (static_cast<int>(hidden.size()) < count) {
        bool isLong = longGaps > 0 && chance().oneIn(2);
        longGaps -= isLong;
        hidden.push_back(false);
        hidden.insert(hidden.end(), !isLong ? 1 : hasGapOfThree ? 3 : 2, true);
    }
    hidden.resize(count);
    return hidden;
}

int countOfSteps(int step) { return step > 8 ? 8 : chance().pick(std::vector{8, 10, 12, 15}); }

Steps stepsFrom(int start, int step) {
    // `last` is how many numbers from `start` on stay within 100: for 3 and a step of 10 it's 97 /
    // 10 + 1 = 10. With a count of 8 nothing can be skipped then, and the row is 3 to 73. The
    // minimum below keeps a row from running past 100.
    const int count = countOfSteps(step), last = std::min(51, (100 - start) / step + 1);
    const int skipped = chance().between(0, last - count - 2);
    return {start + skipped * step, step, gaps(std::min(last - skipped, count))};
}
}  // namespace

std::vector<HowMany> drawAmounts(int total, std::vector<int> among, bool inOrder) {
    if (!inOrder) chance().shuffle(among);
    // Without the minimum a short list would be filled up with zeros. So fewer questions than
    // `total` may come back.
    among.resize(std::min<size_t>(among.size(), total));
    std::vector<HowMany> questions;
    for (int number : among) questions.push_back({number});
    return questions;
}

void addHiddenNumbers(std::vector<HiddenNumber>& questions, int total, int endAt) {
    drawUntil(total, 1000, [&] {
        const int first = chance().between(1, endAt - 5);
        return addNew(questions, {first, 5, chance().below(5)});
    });
}

void addNeighbours(std::vector<HiddenNumber>& questions, int total, int endAt, const std::string& kinds) {
    std::vector<int> places;
    for (char kind : kinds)
        if (kind >= '1' && kind <= '3') places.push_back(std::vector{2, 0, 1}[kind - '1']);
    if (places.empty()) places = {2};
    drawUntil(total, 1000, [&] {
        const int first = chance().between(1, endAt - 2);
        return addNew(questions, {first, 3, chance().pick(places)});
    });
}

Steps easySteps(int step) {
    Steps steps{step, step, std::vector<bool>(countOfSteps(step))};
    for (size_t i = 1; i < steps.hidden.size(); i += 2) steps.hidden[i] = true;
    return steps;
}

void addSteps(std::vector<Steps>& questions, int total) {
    constexpr int least = 2, most = 10;
    std::vector<int> steps;
    drawUntil(total, 1000, [&] {
        if (steps.empty()) {
            steps = numbersFrom(least, most);
            chance().shuffle(steps);
        }
        const int start = chance().between(least, most);
        if (!addNew(questions, stepsFrom(start, steps.back()), &Steps::step, &Steps::hidden)) return false;
        // Only a row that was accepted uses up its step. After a rejected one the same step is
        // tried again, with another start or other gaps.
        steps.pop_back();
        return true;
    });
}

void addNumbersToOrder(std::vector<NumbersToOrder>& questions, int total, int endAt) {
    drawUntil(total, 1000, [&] {
        auto numbers = numbersFrom(1, endAt);
        chance().shuffle(numbers);
        NumbersToOrder question;
        // The first five of a shuffled list can't repeat a number. `endAt` has to be at least 5.
        for (size_t i = 0; i < 5; ++i) question.numbers.push_back(std::to_string(numbers[i]));
        return addNew(questions, question);
    });
}

void addPairs(std::vector<NumberPair>& questions, int total, int endAt) {
    drawUntil(total, 1000, [&] {
        // The smaller number stays below `endAt`, so that a larger one is left to draw.
        int wanted = nextRelation(questions), less = chance().between(1, endAt - 1);
        int more = wanted == 0 ? less : chance().between(less + 1, endAt);
        return addNewPair(questions, wanted > 0 ? NumberPair{more, less} : NumberPair{less, more});
    });
}
