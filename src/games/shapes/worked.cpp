/*
 * Writes out the working of shape puzzles as plain text, from questions whose solution is already
 * known. A single sum becomes one text of several lines; a system becomes three texts, for x, y
 * and z, each of which begins with its equation and ends with the value found.
 */
#include "games/shapes/worked.h"

#include <algorithm>

#include "questions/answer_lines.h"

std::string workedSum(const ShapeSum& q) {
    const std::string between = rowSign(q.sign);
    auto sum = [&](const std::string& sign) {
        auto side = [&](const ShapeSide& side, const char* letter) {
            const std::string product = side.shown(letter, sign);
            // In a division, 6×x over 2×y without brackets would read as dividing by 2 and then
            // multiplying by y.
            const bool isApart = q.sign == '/' && !sign.empty() && side.times > 1;
            return isApart ? "(" + product + ")" : product;
        };
        return side(q.left, "x") + between + side(q.right, "y");
    };
    std::string text = "x=" + std::to_string(q.left.worth) + "\ny=" + std::to_string(q.right.worth) + "\n" + sum("");
    // For x+y both forms are the same, and the line would stand there twice.
    if (sum("") != sum("×")) text += "\n=" + sum("×") + "\n";
    return text + "=" + std::to_string(q.left.total()) + between + std::to_string(q.right.total()) +
           "\n=" + std::to_string(q.answer());
}

std::vector<std::string> workedSystem(const ShapeSystem& q) {
    const auto equations = q.equations();
    const std::string x = std::to_string(q.x), y = std::to_string(q.y), z = std::to_string(q.z);

    const auto xs = std::ranges::count(q.second, 'x'), ys = std::ranges::count(q.second, 'y');
    // With x=4, y=3 and the letters x, y, y, known is 4 and result 10: "4+y+y=10", "y+y=10-4",
    // "y+y=6", "y=3".
    const std::string known = std::to_string(xs * q.x), result = std::to_string(xs * q.x + ys * q.y);
    std::string rest = "y";
    for (auto i = ys; i > 1; --i) rest += "+y";
    std::string toY =
        equations[1] + "\n" + known + "+" + rest + "=" + result + "\n" + rest + "=" + result + "-" + known;
    if (ys > 1) toY += "\n" + rest + "=" + std::to_string(ys * q.y);

    const int given = q.isXKnown ? q.x : q.y;
    // The first letter of the third equation gives way to its number. With 4 given and z=3 taken
    // away, last is 1, and z=4-1.
    const std::string first = std::to_string(given), last = std::to_string(q.isZAdded ? given + q.z : given - q.z);
    return {equations[0] + "\nx=" + x, toY + "\ny=" + y,
            equations[2] + "\n" + first + equations[2].substr(1) +
                "\nz=" + (q.isZAdded ? last + "-" + first : first + "-" + last) + "\nz=" + z};
}
