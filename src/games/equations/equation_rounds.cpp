#include "games/equations/equation_rounds.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/algebra/equations.h"
#include "questions/first_time.h"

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
    {"+-", "", {{10, 2, 20, _All}}},
    {"*", "1", {{10, 2, 20, _2Dx1D}}},
    {"*", "2", {{10, 10, 50, _2Dx2D}}},
    {"*", "", {{10, 2, 50, _All}}},
    {"/", "0", {{10, 2, 9, _1Dx1D}}},
    {"/", "1", {{10, 10, 20, _2Dx1D}}},
    {"/", "", {{10, 2, 20, _All}}},
};
const std::vector<Level> balancedLevels = {
    {"+-", "1", {{10, 2, 9, _1Dx1D}}},
    {"+-", "2", {{10, 11, 99, _2Dx2D}}},
    {"+-", "3", {{10, 100, 999, _3Dx3D}}},
    {"+-", "12", {{5, 2, 9, _1Dx1D}, {5, 11, 99, _2Dx2D}}},
    {"+-", "13", {{5, 2, 9, _1Dx1D}, {5, 100, 999, _3Dx3D}}},
    {"+-", "23", {{5, 11, 99, _2Dx2D}, {5, 100, 999, _3Dx3D}}},
    {"+-", "", {{10, 2, 999, _All}}},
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

char signNamed(const std::string& kind) {
    return kind == "Addition" ? '+' : kind == "Subtraction" ? '-' : kind == "Multiplication" ? '*' : '/';
}
}  // namespace

std::vector<EquationQuestion> findXRound(const std::string& kind, std::string levels) {
    std::vector<EquationQuestion> questions;
    auto add = [&](char sign, const Part& part) {
        addFindX(questions, part.count, {std::string(1, sign), part.startFrom, part.endAt, part.digits});
    };
    bool isMixed = kind == "Easy";
    char sign = signNamed(kind);
    bool isLowest = !isMixed && levels == (sign == '*' ? "1" : "0");
    std::vector<Part> parts = partsOf(findXLevels, sign, levels);
    if (!isMixed && isFirstTimeInRun("Algebra" + kind) && isLowest) {
        parts.front().count -= 2;
        parts.insert(parts.begin(), {2, 2, sign == '*' ? 9 : 5, parts.front().digits});
    }
    if (isMixed)
        for (char each : {'+', '-', '*', '/'}) {
            Part some = partsOf(findXLevels, each, "any").front();
            some.count = 3;
            add(each, some);
        }
    else
        for (const Part& part : parts) add(sign, part);
    if (isMixed || (levels != "0" && !isLowest)) chance().shuffle(questions);
    questions.resize(std::min(questions.size(), questionsOfRound));
    return questions;
}

std::vector<EquationQuestion> balancedRound(const std::string& topic, std::string levels) {
    std::vector<EquationQuestion> questions;
    char sign = topic == "BODMAS" ? '?' : signNamed(topic);
    for (const Part& part : partsOf(balancedLevels, sign, levels))
        addBalanced(questions, part.count,
                    {sign == '?' ? "" : std::string(1, sign), part.startFrom, part.endAt, part.digits});
    chance().shuffle(questions);
    return questions;
}
