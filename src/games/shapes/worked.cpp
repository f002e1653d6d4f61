#include "games/shapes/worked.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"

// "MX+Y_3#4+7" is 3x + y, where x is 4 and y is 7.
std::vector<ShapeSide> sidesOf(const ShapeSum& question) {
    std::vector<ShapeSide> both;
    for (const std::string& side : split(split(question.shown, "_")[1], question.sign)) {
        auto parts = split(side, "#");
        both.push_back({parts.size() > 1 ? parts[0] : "", readInt(parts.back())});
    }
    return both;
}

std::string workedSum(const ShapeSum& q) {
    const auto sides = sidesOf(q);
    auto sum = [&](const std::string& sign) {
        auto side = [&](size_t i, const char* letter) {
            std::string product = sides[i].times + (sides[i].times.empty() ? "" : sign) + letter;
            bool isApart = q.sign == "÷" && !sign.empty() && !sides[i].times.empty();
            return isApart ? "(" + product + ")" : product;
        };
        return side(0, "x") + q.sign + side(1, "y");
    };
    std::string text = "x=" + std::to_string(sides[0].worth) + "\ny=" + std::to_string(sides[1].worth) + "\n" + sum("");
    if (sum("") != sum("×")) text += "\n=" + sum("×") + "\n";
    return text + "=" + std::to_string(q.first) + q.sign + std::to_string(q.second) + "\n=" + std::to_string(q.answer);
}

std::vector<std::string> workedEquations(const ShapeSum& q) {
    const auto equations = split(q.shown, ",");
    const std::string x = std::to_string(q.first), y = std::to_string(q.second), z = std::to_string(q.third);

    const std::string &second = equations[1], result = split(second, "=")[1];
    const auto stars = std::count(second.begin(), second.end(), 'x'),
               others = std::count(second.begin(), second.end(), 'y');
    const std::string known = std::to_string(stars * q.first);
    std::string rest = "y";
    for (auto i = others; i > 1; --i) rest += "+y";
    std::string toY = second + "\n" + known + "+" + rest + "=" + result + "\n" + rest + "=" + result + "-" + known;
    if (others > 1) toY += "\n" + rest + "=" + std::to_string(readInt(result) - readInt(known));

    const std::string &third = equations[2], last = split(third, "=")[1], given = third[0] == 'x' ? x : y;
    const bool adds = third[1] == '+';
    return {equations[0] + "\nx=" + x, toY + "\ny=" + y,
            third + "\n" + given + third.substr(1) + "\nz=" + (adds ? last + "-" + given : given + "-" + last) +
                "\nz=" + z};
}
