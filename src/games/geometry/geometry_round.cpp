/*
 * Puts together the questions of a round and decides how their answers look. makeGeometryRound
 * collects questions for the levels the child has chosen, mixes them and cuts the list to ten.
 * faceOf tells from the figure or the task how an answer is shown, and wrongAnswers picks its
 * wrong ones by that face. lettersOf, symbolOf and drawnAngle turn the text of an answer into
 * something to look at.
 */
#include "games/geometry/geometry_round.h"

#include <algorithm>
#include <cmath>

#include "engines/geometry/geometry_maker.h"
#include "games/geometry/formula.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "play/round_game.h"
#include "questions/choices.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
using Questions = std::vector<GeometryQuestion>;
constexpr size_t questionCount = 10;

std::string childsLevels(GeometryKind kind) {
    std::string levels = choiceOfButton(levelsChosen);
    // The highest level of each kind; digits above it are dropped. The "1" for an empty choice
    // also matters to makeGeometryRound, which divides by the number of levels.
    const char last = kind == GeometryKind::Angles ? '5' : kind == GeometryKind::Lines ? '3' : '2';
    std::erase_if(levels, [&](char c) { return c < '1' || c > last; });
    return levels.empty() ? "1" : levels;
}

bool hasTwins(const Questions& questions) {  // the same line or angle twice in a row
    return std::adjacent_find(questions.begin(), questions.end(), [](auto& one, auto& next) {
               return !one.name.empty() && one.name == next.name;
           }) != questions.end();
}

bool takeFirstTime(const StoredText& setting) {
    // Asking uses it up: "0" becomes "1", and the next call for the same way and setting returns
    // false. Ask once and keep the result.
    const Way& way = Games::way();
    if (Children::choice(way, setting) != "0") return false;
    Children::setChoice(way, setting, "1");
    return true;
}
}  // namespace

bool takeFirstTimeOfShapes() { return takeFirstTime(playedOnce); }

Questions makeGeometryRound(GeometryKind kind, bool isFirstTime) {
    const std::string levels = childsLevels(kind);
    // Lines and angles share the ten questions, rounded up: three levels ask for (10 + 2) / 3 = 4
    // each, 12 in all, and the cut below leaves 10. Figures ask for ten at every level and leave
    // the mix to the shuffle.
    const size_t each = asksForFigures(kind) ? questionCount : (questionCount + levels.size() - 1) / levels.size();
    const int count = static_cast<int>(each);
    Questions questions;
    for (char digit : levels) {
        const int level = digit - '0';
        if (asksForFigures(kind))
            GeometryMaker::addFigures(questions, count, kind == GeometryKind::Perimeter, level, isFirstTime);
        else
            GeometryMaker::addLines(questions, count, *lineTask(kind == GeometryKind::Angles, level),
                                    takeFirstTime(StoredText{("isOnceOpen_" + std::to_string(level)).c_str()}));
    }
    // Mixed before the cut, or the last level would lose its questions. Twins get five more
    // shuffles at most, so a pair may remain when a round has few different names.
    if (levels.size() > 1) {
        chance().shuffle(questions);
        for (int i = 0; i < 5 && hasTwins(questions); ++i) chance().shuffle(questions);
    }
    if (questions.size() > questionCount) questions.resize(questionCount);
    return questions;
}

GeometryQuestion sampleQuestion(GeometryKind kind, int level) {
    GeometryQuestion sample{.letters = "AB"};
    if (!asksForFigures(kind)) {
        sample.task = *lineTask(kind == GeometryKind::Angles, level);
        sample.name = sample.task == LineTask::NamePair    ? "txt_Parallel"
                      : sample.task == LineTask::NameAngle ? "txt_Acute"
                      : sample.isAngle()                   ? ""
                                                           : "txt_Ray";
        if (sample.isAngle()) sample.secondArm = -60;
        return sample;
    }
    const auto second = level == 1 ? FigureShape::None : FigureShape::Triangle;
    const auto shapes = GeometryMaker::possibleFigures(kind == GeometryKind::Perimeter, level);
    // The figure is copied, so the changes below stay in the sample. The search has to succeed:
    // possibleFigures must hold a rectangle alone for level 1, and one with a triangle for any
    // other level.
    sample.figure = std::make_shared<Figure>(*std::ranges::find_if(shapes, [&](const Figure& shape) {
        return shape.firstShape == FigureShape::Rectangle && shape.secondShape == second;
    }));
    sample.figure->isPerimeter = kind == GeometryKind::Perimeter;
    GeometryMaker::layOut(*sample.figure);
    sample.figure->heightLine.clear(), sample.figure->borderLine.clear();  // they would want values
    return sample;
}

bool isAskedByPicture(const GeometryQuestion& question) {
    const AnswerFace face = faceOf(question);
    return !question.figure && face != AnswerFace::Protractor && face != AnswerFace::Angle;
}

AnswerFace faceOf(const GeometryQuestion& question) {
    // With a figure the task is not looked at.
    if (question.figure) return AnswerFace::Value;
    switch (question.task) {
        case LineTask::SignLine: return AnswerFace::Letters;
        case LineTask::ReadAngle:
        case LineTask::MeasureAngle: return AnswerFace::Degrees;
        case LineTask::FindOnProtractor: return AnswerFace::Protractor;
        case LineTask::FindAngle: return AnswerFace::Angle;
        default: return AnswerFace::Name;
    }
}

std::vector<std::string> wrongAnswers(const GeometryQuestion& question, int optionCount) {
    const std::string right = question.answer();
    AnswerFace face = faceOf(question);
    // Here optionCount plays no part, all other names are returned: two for a pair of lines, three
    // for a line or an angle.
    if (face == AnswerFace::Name || face == AnswerFace::Letters) {
        std::vector<std::string> names{"txt_Line", "txt_Ray", "txt_LineSegment", "txt_Point"};
        if (question.isAngle())
            names = {"txt_Straight", "txt_Rightangle", "txt_Acute", "txt_Obtuse"};
        else if (question.task == LineTask::NamePair)
            names = {"txt_Parallel", "txt_Perpendicular", "txt_Intersecting"};
        std::erase(names, right);
        return names;
    }
    if (face == AnswerFace::Protractor) optionCount = 2;
    if (face == AnswerFace::Angle) optionCount = 4;
    if (right.find('.') != right.npos) {
        const std::string rounded = question.figure ? formulaRows(*question.figure).back().boxes[2].rounded : "";
        for (;;)  // a result that was cut would be as right when rounded
            if (auto wrong = wrongDecimals(right, optionCount); std::ranges::find(wrong, rounded) == wrong.end())
                return wrong;
    }
    if (question.figure) return wrongNumbers(readFloat(right), optionCount);
    return wrongAngles(readFloat(right), optionCount);
}

// A line has the same name from either side, a ray has not.
std::string lettersOf(const GeometryQuestion& question, const std::string& line) {
    std::string letters = question.letters;
    if (line == "txt_Point") return letters.substr(0, 1);
    // The drawing decides, not chance, so a question keeps its letters however often it is shown.
    // A line at 15° gives 15 / 5 = 3, which is odd, and reads "BA"; at 20° it stays "AB".
    if (line == "txt_LineSegment" || (line == "txt_Line" && std::lround(question.firstArm / 5) % 2))
        std::reverse(letters.begin(), letters.end());
    return letters;
}

GeometryQuestion drawnAngle(const GeometryQuestion& question, const std::string& degrees) {
    GeometryQuestion angle = question;
    bool onProtractor = faceOf(question) == AnswerFace::Protractor;
    if (degrees == question.answer()) return angle;
    // first is the arm nearer to 0, in steps of 5°. 180 - size keeps the other arm within the half
    // circle, and size - 5 keeps first below the size. For 40° it is 0 to 35, for 150° 0 to 30.
    int size = readInt(degrees), first = 5 * chance().between(0, std::min(180 - size, size - 5) / 5);
    bool above = onProtractor || chance().oneIn(2);
    // Above means negative degrees for both arms, and fillClockwise has to change with them.
    angle.firstArm = static_cast<float>(above ? -first : first);
    angle.secondArm = static_cast<float>(above ? -first - size : first + size);
    angle.fillClockwise = above;
    return angle;
}

Shape symbolOf(const std::string& line) {
    constexpr float half = 48, width = 5;
    Shape symbol;
    auto arrow = [&](float way) {
        symbol.polygon({{way * half, 0}, {way * (half - 16), way * 9}, {way * (half - 16), way * -9}});
    };
    if (line == "txt_Point") return symbol.disc({}, 8);
    bool first = line == "txt_Line", second = line != "txt_LineSegment";
    // Where an arrow stands the line stops at 48 - 14 = 34. The arrow reaches from 32 to its tip
    // at 48, so they overlap by 2 and the line leaves no gap.
    symbol.line({{first ? 14 - half : -half, 0}, {second ? half - 14 : half, 0}}, width);
    if (first) arrow(-1);
    if (second) arrow(1);
    return symbol;
}
