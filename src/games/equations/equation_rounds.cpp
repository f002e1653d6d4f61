#include "games/equations/equation_rounds.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/topics.h"

namespace {
constexpr size_t questionsOfRound = 10;

struct Part {
    int count, startFrom, endAt;
    SideDigits digits;
};
struct Level {
    const char *signs, *levels;  // no levels: whatever else is chosen
    std::vector<Part> parts;
};
using enum SideDigits;

const std::vector<Level> findXLevels = {
    {"+-", "0", {{10, 2, 9, _1Dx1D}}},
    {"+-", "1", {{10, 2, 20, _2Dx1D}}},
    {"+-", "2", {{10, 10, 20, _2Dx2D}}},
    {"+-", "01", {{5, 2, 9, _1Dx1D}, {5, 2, 20, _2Dx1D}}},
    {"+-", "02", {{5, 2, 9, _1Dx1D}, {5, 10, 20, _2Dx2D}}},
    {"+-", "12", {{5, 2, 20, _2Dx1D}, {5, 10, 20, _2Dx2D}}},
    {"+-", "", {{10, 2, 20, Any}}},
    {"*", "1", {{10, 2, 20, _2Dx1D}}},
    {"*", "2", {{10, 10, 50, _2Dx2D}}},
    {"*", "", {{10, 2, 50, Any}}},
    {"/", "0", {{10, 2, 9, _1Dx1D}}},
    {"/", "1", {{10, 10, 20, _2Dx1D}}},
    {"/", "", {{10, 2, 20, Any}}},
};
const std::vector<Level> balancedLevels = {
    {"+-", "1", {{10, 2, 9, _1Dx1D}}},
    {"+-", "2", {{10, 11, 99, _2Dx2D}}},
    {"+-", "3", {{10, 100, 999, _3Dx3D}}},
    {"+-", "12", {{5, 2, 9, _1Dx1D}, {5, 11, 99, _2Dx2D}}},
    {"+-", "13", {{5, 2, 9, _1Dx1D}, {5, 100, 999, _3Dx3D}}},
    {"+-", "23", {{5, 11, 99, _2Dx2D}, {5, 100, 999, _3Dx3D}}},
    {"+-", "", {{10, 2, 999, Any}}},
    {"*", "1", {{10, 2, 20, _2Dx1D}}},
    {"*", "2", {{10, 11, 20, _2Dx2D}}},
    {"*", "", {{5, 2, 20, _2Dx1D}, {5, 11, 20, _2Dx2D}}},
    {"/", "1", {{10, 2, 99, _2Dx1D}}},
    {"/", "2", {{10, 2, 99, _2Dx2D}}},
    {"/", "", {{5, 2, 99, _2Dx1D}, {5, 2, 99, _2Dx2D}}},
    {"?", "1", {{10, 2, 20, _2Dx1D}}},
    {"?", "2", {{10, 2, 100, _2Dx2D}}},
    {"?", "", {{5, 2, 20, _2Dx1D}, {5, 2, 100, _2Dx2D}}},
};

const std::vector<Part>& partsOf(const std::vector<Level>& all, char sign, std::string levels) {
    std::sort(levels.begin(), levels.end());  // they stand in the order in which they were chosen
    return std::find_if(all.begin(), all.end(),
                        [&](const Level& level) {
                            bool isIt = levels == level.levels || !*level.levels;
                            return isIt && std::string(level.signs).find(sign) != std::string::npos;
                        })
        ->parts;
}
}  // namespace

std::vector<FindX> findXRound(FindXKind kind, const std::string& levels, bool isFirst) {
    std::vector<FindX> questions;
    auto add = [&](char sign, const Part& part) {
        addFindX(questions, part.count, {sign, part.startFrom, part.endAt, part.digits});
    };
    const char sign = "+-*/?"[static_cast<int>(kind)];
    const bool isMixed = kind == FindXKind::Easy, isLowest = !isMixed && levels == (sign == '*' ? "1" : "0");
    if (isMixed) {
        for (char each : {'+', '-', '*', '/'}) {
            Part some = partsOf(findXLevels, each, "").front();
            some.count = 3;
            add(each, some);
        }
    } else {
        std::vector<Part> parts = partsOf(findXLevels, sign, levels);
        if (isFirst && isLowest) {
            parts.front().count -= 2;
            parts.insert(parts.begin(), {2, 2, sign == '*' ? 9 : 5, parts.front().digits});
        }
        for (const Part& part : parts) add(sign, part);
    }
    if (!isLowest) chance().shuffle(questions);
    questions.resize(std::min(questions.size(), questionsOfRound));
    return questions;
}

std::vector<Balance> balancedRound(const std::string& topic, const std::string& levels) {
    std::vector<Balance> questions;
    const char sign = signOf(topic) != 0 ? signOf(topic) : '?';
    for (const Part& part : partsOf(balancedLevels, sign, levels))
        addBalanced(questions, part.count, {sign, part.startFrom, part.endAt, part.digits});
    chance().shuffle(questions);
    return questions;
}
