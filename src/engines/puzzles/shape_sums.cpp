/*
 * Draws sums and equations at random and keeps those whose numbers come out whole and in range.
 * makeSums goes through shuffled forms, lets sidesOf fill both sides and draws again when a side
 * is worth 0 or the answer is unfit. makeSystems repeats threeEquations, which gives nothing for a
 * bad draw. calculate works out the answers, the check behind shapeValues and the list of
 * possibleSums, so an uneven division is refused in the same way everywhere.
 */
#include "engines/puzzles/shape_sums.h"

#include <algorithm>
#include <optional>

#include "platform/data/contains.h"
#include "platform/data/random.h"

namespace {

std::vector<int> numbers(int first, int last, int step = 1) {
    std::vector<int> all;
    for (int number = first; number <= last; number += step) all.push_back(number);
    return all;
}

// None where a division leaves something over.
std::optional<int> calculate(int first, char sign, int second) {
    if (sign == '+') return first + second;
    if (sign == '-') return first - second;
    if (sign == '*') return first * second;
    // Zero is tested first, so no remainder is ever taken by it. 12 / 5 gives none, 12 / 4 gives
    // 3.
    if (second == 0 || first % second) return {};
    return first / second;
}

// --- one sum with pictures ---

struct Template {
    char sign;
    bool leftTimes, rightTimes;  // a number is printed before the picture
    bool onlyHard;
};
const std::vector<Template> templates{
    {'+', false, false, false}, {'+', true, false, false}, {'+', false, true, false},  {'+', true, true, true},
    {'-', false, false, false}, {'-', true, false, false}, {'-', true, true, true},    {'*', false, false, false},
    {'*', true, false, true},   {'*', false, true, true},  {'/', false, false, false}, {'/', true, false, true},
    {'/', true, true, true},
};

// An empty list gives worth 0, which makeSums takes for a failed draw.
ShapeSide single(const std::vector<int>& from) { return {1, from.empty() ? 0 : chance().pick(from)}; }

// With a limit, the product stays below it. Worth 0: there was nothing to pick from.
ShapeSide several(int largest, char sign, int limit = 0) {
    std::vector<ShapeSide> fitting;
    // All fitting pairs are listed first, so each is equally likely. The smallest product is 4, so
    // a limit of 4 leaves nothing to pick from.
    for (int factor = 2; factor <= largest; ++factor)
        for (int worth = 2; worth <= 9; ++worth)
            if (limit ? factor * worth < limit : factor < 10 && (sign != '*' || factor * worth <= 20))
                fitting.push_back({factor, worth});
    return fitting.empty() ? ShapeSide{} : chance().pick(fitting);
}

std::pair<ShapeSide, ShapeSide> sidesOf(const Template& form, int largest, const std::vector<int>& from) {
    bool both = form.leftTimes && form.rightTimes, shrinks = form.sign == '-' || form.sign == '/';
    ShapeSide left, right;
    if (form.leftTimes) left = several(largest, form.sign);
    // Keeps a difference above 0 and a quotient above 1: with 3 × 4 on the left, the right side
    // stays below 12.
    if (form.rightTimes) right = several(largest, form.sign, both && shrinks ? left.total() : 0);
    const std::vector<int> digits = numbers(2, 9);
    bool small = form.sign == '*' && (form.leftTimes || form.rightTimes);
    if (!form.leftTimes) left = single(small ? digits : from);
    if (!form.rightTimes) {
        std::vector<int> possible = small ? digits : from;
        // Equal numbers stay in; makeSums refuses their answer of 0. Divisions aren't filtered
        // here, but drawn again there if they are uneven.
        if (form.sign == '-') std::erase_if(possible, [&](int number) { return number > left.total(); });
        right = single(possible);
    }
    return {left, right};
}

// --- three equations ---

std::string sumOf(const std::string& letters, int result) {
    std::string text;
    for (char letter : letters) text += std::string(text.empty() ? "" : "+") + letter;
    return text + "=" + std::to_string(result);
}

// Whole and different values, or none.
std::optional<ShapeSystem> threeEquations(int first, int last) {
    // If first is 3 and the total 12, x is 4. With "xyy" making 20, y is (20 - 4) / 2 = 8. If y -
    // z makes 3, z is 5.
    ShapeSystem drawn{.first = chance().between(3, 4)};
    int total = chance().between(first, last);
    if (total % drawn.first) return {};
    drawn.x = total / drawn.first;

    int count = chance().between(3, 4);
    // Each letter comes at least once, so the second equation leads from x to y and timesY is
    // never 0.
    int timesX = chance().between(1, count - 1), timesY = count - timesX;
    total = chance().between(first, last);
    drawn.y = (total - timesX * drawn.x) / timesY;
    // The division above drops remainders, so the sum is worked out again: with x = 4 and "xyy"
    // making 21, y becomes 8, but 4 + 16 is only 20.
    if (drawn.y < 1 || drawn.y == drawn.x || drawn.y > last || timesX * drawn.x + timesY * drawn.y != total) return {};
    drawn.second = std::string(static_cast<size_t>(timesX), 'x') + std::string(static_cast<size_t>(timesY), 'y');
    chance().shuffle(drawn.second);

    drawn.isXKnown = chance().oneIn(2);
    drawn.isZAdded = chance().oneIn(2);
    int known = drawn.isXKnown ? drawn.x : drawn.y, result = chance().between(first, last);
    drawn.z = drawn.isZAdded ? result - known : known - result;
    if (drawn.z < 1 || drawn.z == drawn.x || drawn.z == drawn.y) return {};
    return drawn;
}

// Whether two others of these numbers give the answer, too.
bool hasSecondWay(const std::vector<int>& values, int answer, char sign) {
    // i + j is 1 just for places 0 and 1, the question's own pair in either order. For 3 + 5, the
    // values 3, 5, 2, 6 fail, since 2 + 6 is 8 as well.
    for (size_t i = 0; i < values.size(); ++i)
        for (size_t j = 0; j < values.size(); ++j)
            if (i != j && i + j != 1 && calculate(values[i], sign, values[j]) == answer) return true;
    return false;
}
}  // namespace

std::string ShapeSide::shown(const std::string& letter, const std::string& sign) const {
    return times == 1 ? letter : std::to_string(times) + sign + letter;
}

// An uneven division counts as 0, which makeSums refuses because it is below 2.
int ShapeSum::answer() const { return calculate(left.total(), sign, right.total()).value_or(0); }

std::vector<std::string> ShapeSystem::equations() const {
    const auto xs = static_cast<int>(std::ranges::count(second, 'x')), ys = static_cast<int>(second.size()) - xs;
    const int known = isXKnown ? x : y;
    return {sumOf(std::string(static_cast<size_t>(first), 'x'), first * x), sumOf(second, xs * x + ys * y),
            std::string(isXKnown ? "x" : "y") + (isZAdded ? "+" : "-") +
                "z=" + std::to_string(isZAdded ? known + z : known - z)};
}

std::vector<ShapeSum> ShapeSums::makeSums(int atLeast, int largest, bool isEasy, const std::string& signs) {
    std::vector<Template> order = templates;
    chance().shuffle(order);
    std::vector<ShapeSum> sums;
    int askingForShape = 0;
    // Each pass runs to its end, so more than atLeast may come back. One of + - * / has to be in
    // signs, as the loop goes on until there are enough sums.
    while (static_cast<int>(sums.size()) < atLeast)
        for (const Template& form : order) {
            if ((isEasy && form.onlyHard) || signs.find(form.sign) == signs.npos) continue;
            bool hasTimes = form.leftTimes || form.rightTimes;
            bool tens = largest > 9 && !hasTimes && chance().between(1, 9) % 2;
            std::vector<int> from = tens ? numbers(10, 90, 10) : numbers(2, largest);
            // A form that fails 250 times is passed over until the next pass.
            for (int attempt = 0; attempt < 250; ++attempt) {
                auto [left, right] = sidesOf(form, largest, from);
                ShapeSum sum{left, right, form.sign, false, tens};
                if (left.worth == 0 || right.worth == 0 || sum.answer() < 2 || sum.answer() > 9999) continue;
                // The first sum never asks for a picture, nor does one with a printed number, and
                // at most four do in all.
                sum.asksForShape = !sums.empty() && askingForShape < 4 && !hasTimes;
                askingForShape += sum.asksForShape;
                sums.push_back(sum);
                break;
            }
        }
    return sums;
}

std::vector<ShapeSystem> ShapeSums::makeSystems(int count, int first, int last) {
    std::vector<ShapeSystem> systems;
    // The limit ends the search where the range allows few systems or none; then fewer than count
    // come back.
    for (int attempt = 0; attempt < 200000 && static_cast<int>(systems.size()) < count; ++attempt)
        if (auto drawn = threeEquations(first, last)) systems.push_back(*drawn);
    return systems;
}

std::vector<int> ShapeSums::shapeValues(const ShapeSum& question, int largest) {
    const int x = question.left.worth, y = question.right.worth;
    // Two numbers must be left once x and y are out, so without tens, largest has to be at least 5
    // to be sure of them.
    std::vector<int> pool = question.isTens ? numbers(10, 90, 10) : numbers(2, largest);
    std::erase_if(pool, [&](int number) { return number == x || number == y; });
    std::vector<int> values;
    // After 101 draws the last one is kept, even if it has a second way.
    for (int attempt = 0; attempt <= 100; ++attempt) {
        chance().shuffle(pool);
        values = {x, y, pool[0], pool[1]};
        if (!hasSecondWay(values, question.answer(), question.sign)) break;
    }
    return values;
}

std::vector<std::string> ShapeSums::possibleSums(int number, int startFrom, int endAt, const std::string& signs,
                                                 bool isMatched) {
    std::vector<int> wanted;
    if (isMatched) wanted = {number};
    // Nearest first. The size is tested before a step that may add two, so there can be six: for
    // 10 between 2 and 30, they are 11, 9, 12, 8, 13 and 7.
    for (int away = 1; !isMatched && away <= endAt - startFrom && wanted.size() < 5; ++away) {
        if (number + away <= endAt) wanted.push_back(number + away);
        if (number - away >= startFrom) wanted.push_back(number - away);
    }
    std::vector<int> seconds = numbers(startFrom, signs == "÷" ? std::min(endAt, 15) : endAt);
    chance().shuffle(seconds);
    std::vector<std::string> found;
    for (int first : numbers(startFrom, endAt))
        for (int second : seconds)
            for (char sign : {'+', '-', '*', '/'}) {
                const std::string written = sign == '/' ? "÷" : std::string{sign};
                auto result = calculate(first, sign, second);
                // An empty result equals no wanted number, so uneven divisions drop out here.
                if (has(signs, written) && std::find(wanted.begin(), wanted.end(), result) != wanted.end())
                    found.push_back(std::to_string(first) + written + std::to_string(second));
            }
    return found;
}
