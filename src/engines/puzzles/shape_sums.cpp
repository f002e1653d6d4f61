#include "engines/puzzles/shape_sums.h"

#include <algorithm>
#include <optional>

#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/data/random.h"

namespace {

std::vector<int> numbers(int first, int last, int step = 1) {
    std::vector<int> all;
    for (int number = first; number <= last; number += step) all.push_back(number);
    return all;
}

// None where a division leaves something over.
std::optional<int> calculate(int first, const std::string& sign, int second) {
    if (sign == "+") return first + second;
    if (sign == "-") return first - second;
    if (sign == "*") return first * second;
    if (second == 0 || first % second) return {};
    return first / second;
}

// --- one sum with pictures ---

struct Template {
    std::string text, sign;
    bool leftTimes, rightTimes;  // a number is printed before the picture
    bool onlyHard;
};
const std::vector<Template> templates{
    {"X+Y", "+", false, false, false}, {"MX+Y", "+", true, false, false}, {"X+MY", "+", false, true, false},
    {"MX+MY", "+", true, true, true},  {"X-Y", "-", false, false, false}, {"MX-Y", "-", true, false, false},
    {"MX-MY", "-", true, true, true},  {"X*Y", "*", false, false, false}, {"MX*Y", "*", true, false, true},
    {"X*MY", "*", false, true, true},  {"X÷Y", "÷", false, false, false}, {"MX÷Y", "÷", true, false, true},
    {"MX÷MY", "÷", true, true, true},
};

struct Side {
    std::string text;
    int value = 0;  // 0: there was nothing to pick from
};

Side plain(const std::vector<int>& from) {
    if (from.empty()) return {};
    int number = chance().pick(from);
    return {std::to_string(number), number};
}

// Three times a picture worth 4: "3#4". With a limit, the product stays below it.
Side times(int largest, const std::string& sign, int limit = 0) {
    std::vector<std::pair<int, int>> fitting;
    for (int factor = 2; factor <= largest; ++factor)
        for (int worth = 2; worth <= 9; ++worth)
            if (limit ? factor * worth < limit : factor < 10 && (sign != "*" || factor * worth <= 20))
                fitting.emplace_back(factor, worth);
    if (fitting.empty()) return {};
    auto [factor, worth] = chance().pick(fitting);
    return {std::to_string(factor) + "#" + std::to_string(worth), factor * worth};
}

std::pair<Side, Side> sidesOf(const Template& form, int largest, const std::vector<int>& from) {
    bool both = form.leftTimes && form.rightTimes, shrinks = form.sign == "-" || form.sign == "÷";
    Side left, right;
    if (form.leftTimes) left = times(largest, form.sign);
    if (form.rightTimes) right = times(largest, form.sign, both && shrinks ? left.value : 0);
    const std::vector<int> digits = numbers(2, 9);
    bool small = form.sign == "*" && (form.leftTimes || form.rightTimes);
    if (!form.leftTimes) left = plain(small ? digits : from);
    if (!form.rightTimes) {
        std::vector<int> possible = small ? digits : from;
        if (form.sign == "-") std::erase_if(possible, [&](int number) { return number > left.value; });
        right = plain(possible);
    }
    return {left, right};
}

// --- three equations ---

// "x+y+y", in any order.
std::string sumOf(int x, int y) {
    std::vector<std::string> letters(static_cast<size_t>(x), "x");
    letters.resize(static_cast<size_t>(x + y), "y");
    chance().shuffle(letters);
    return joined(letters, "+");
}

// Whole and different values, or answer 0.
ShapeSum threeEquations(int first, int last) {
    int count = chance().between(3, 4), total = chance().between(first, last);
    if (total % count) return {};
    int x = total / count;
    std::string text = sumOf(count, 0) + "=" + std::to_string(total);

    count = chance().between(3, 4);
    int timesX = chance().between(1, count - 1), timesY = count - timesX;
    total = chance().between(first, last);
    int y = (total - timesX * x) / timesY;
    if (y < 1 || y == x || y > last || timesX * x + timesY * y != total) return {};
    text += "," + sumOf(timesX, timesY) + "=" + std::to_string(total);

    bool isX = chance().oneIn(2), adds = chance().oneIn(2);
    int known = isX ? x : y, result = chance().between(first, last);
    int z = adds ? result - known : known - result;
    if (z < 1 || z == x || z == y) return {};
    std::string sign = adds ? "+" : "-";
    text += std::string(",") + (isX ? "x" : "y") + sign + "z=" + std::to_string(result);
    return {.sign = sign, .first = x, .second = y, .third = z, .answer = x, .shown = text};
}

// Whether two others of these numbers give the answer, too.
bool hasSecondWay(const std::vector<int>& values, int answer, const std::string& sign) {
    for (size_t i = 0; i < values.size(); ++i)
        for (size_t j = 0; j < values.size(); ++j)
            if (i != j && i + j != 1 && calculate(values[i], sign, values[j]) == answer) return true;
    return false;
}
}  // namespace

std::vector<ShapeSum> ShapeSums::makeSums(int atLeast, int largest, bool isEasy) {
    std::vector<Template> order = templates;
    chance().shuffle(order);
    std::vector<ShapeSum> sums;
    int askingForShape = 0;
    while (static_cast<int>(sums.size()) < atLeast)
        for (const Template& form : order) {
            if (isEasy && form.onlyHard) continue;
            bool hasTimes = form.leftTimes || form.rightTimes;
            bool tens = largest > 9 && !hasTimes && chance().between(1, 9) % 2;
            std::vector<int> from = tens ? numbers(10, 90, 10) : numbers(2, largest);
            for (int attempt = 0; attempt < 250; ++attempt) {
                auto [left, right] = sidesOf(form, largest, from);
                if (left.value == 0 || right.value == 0) continue;
                int answer = calculate(left.value, form.sign, right.value).value_or(0);
                if (answer < 2 || answer > 9999) continue;
                bool asksForShape = !sums.empty() && askingForShape < 4 && !hasTimes;
                askingForShape += asksForShape;
                sums.push_back({form.sign, left.value, right.value, 0, answer,
                                form.text + "_" + left.text + form.sign + right.text, asksForShape, tens});
                break;
            }
        }
    return sums;
}

std::vector<ShapeSum> ShapeSums::makeEquations(int count, int first, int last) {
    std::vector<ShapeSum> sums;
    for (int attempt = 0; attempt < 200000 && static_cast<int>(sums.size()) < count; ++attempt) {
        ShapeSum sum = threeEquations(first, last);
        if (sum.answer > 0) sums.push_back(sum);
    }
    return sums;
}

std::vector<int> ShapeSums::shapeValues(int x, int y, int answer, const std::string& sign, bool isTens, int largest) {
    std::vector<int> pool = isTens ? numbers(10, 90, 10) : numbers(2, largest);
    std::erase_if(pool, [&](int number) { return number == x || number == y; });
    std::vector<int> values;
    for (int attempt = 0; attempt <= 100; ++attempt) {
        chance().shuffle(pool);
        values = {x, y, pool[0], pool[1]};
        if (!hasSecondWay(values, answer, sign)) break;
    }
    return values;
}

std::vector<std::string> ShapeSums::possibleSums(int number, int startFrom, int endAt, const std::string& signs,
                                                 bool isMatched) {
    std::vector<int> wanted;
    if (isMatched) wanted = {number};
    for (int away = 1; !isMatched && away <= endAt - startFrom && wanted.size() < 5; ++away) {
        if (number + away <= endAt) wanted.push_back(number + away);
        if (number - away >= startFrom) wanted.push_back(number - away);
    }
    std::vector<int> seconds = numbers(startFrom, signs == "÷" ? std::min(endAt, 15) : endAt);
    chance().shuffle(seconds);
    std::vector<std::string> found;
    for (int first : numbers(startFrom, endAt))
        for (int second : seconds)
            for (const char* sign : {"+", "-", "*", "÷"}) {
                auto result = calculate(first, sign, second);
                if (has(signs, sign) && std::find(wanted.begin(), wanted.end(), result) != wanted.end())
                    found.push_back(std::to_string(first) + sign + std::to_string(second));
            }
    return found;
}
