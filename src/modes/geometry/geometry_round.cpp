/*
 * Builds a round of up to ten geometry questions from the pressed button and the child's chosen
 * levels, then supplies the answers to choose from. faceOf() decides from the question alone how
 * its answers look, and wrongAnswers() and drawnAngle() both follow that decision. A wrong answer
 * starts as a text; the last functions turn such a text into letters, an angle or a line symbol.
 * Nothing is kept here between calls: button and levels are read afresh.
 */
#include "modes/geometry/geometry_round.h"

#include <algorithm>

#include "engines/geometry/geometry_helper.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/choices.h"
#include "shell/game_controller.h"
#include "store/children.h"

namespace {
using Children = MultiUserController;
using Questions = std::vector<GeometryEquationDetail>;
constexpr size_t questionCount = 10;

// Only the digits 1 to 5 stay, so separators between levels fall away. The result is never empty,
// and makeGeometryRound() relies on that when it divides by the number of levels.
std::string childsLevels(const ModeButton& button) {
    std::string stored = Children::GetModeTypeOrQuestionDigits(button.topic, button.element, "modeType");
    std::string levels = chosen(stored, GameUIController::objGradeModeDetails().MultiSelectValue);
    std::erase_if(levels, [](char c) { return c < '1' || c > '5'; });
    return levels.empty() ? "1" : levels;
}

// Questions without a name never count as twins.
bool hasTwins(const Questions& questions) {  // the same line or angle twice in a row
    return std::adjacent_find(questions.begin(), questions.end(), [](auto& one, auto& next) {
               return !one.NameStr.empty() && one.NameStr == next.NameStr;
           }) != questions.end();
}
}  // namespace

// Answers true only while the stored flag is "0" and sets it to "1" in the same call, so ask once
// per round and keep the result.
bool takeFirstTimeOfShapes() {
    const ModeButton& button = GameUIController::button();
    if (Children::GetModeTypeOrQuestionDigits(button.topic, button.element, "isOnceOpen") != "0") return false;
    Children::SetGameplayDetailsFromSubOperatorSetting(button.topic, button.element, "isOnceOpen", "1");
    return true;
}

Questions makeGeometryRound(bool isFirstTime) {
    const ModeButton& button = GameUIController::button();
    std::string levels = childsLevels(button);
    bool isShapes = button.text == "txt_FindArea" || button.text == "txt_FindPerimeter";
    // For lines and angles the ten are shared among the levels and rounded up: three levels give
    // (10 + 3 - 1) / 3 = 4 each, 12 in all, and the surplus is cut below. Shapes ask for ten at
    // each level.
    size_t each = isShapes ? questionCount : (questionCount + levels.size() - 1) / levels.size();
    Questions questions;
    for (char digit : levels) {
        std::string level(1, digit);
        if (isShapes)
            GeometryHelper::GenerateGeometryQuestionsShapes(questions, static_cast<int>(each), isFirstTime, button.text,
                                                            level);
        else
            GeometryHelper::GenerateGeometryQuestions(questions, static_cast<int>(each), button.text, level,
                                                      GeometryHelper::takeFirstTime(button.text, level));
    }
    // Questions arrive level by level, so they are mixed before the cut; otherwise the last level
    // would lose the most. A single level keeps the order it was made in.
    if (levels.size() > 1) {
        chance().shuffle(questions);
        // Five more shuffles at most, because a small set of names may have no order without
        // twins. After that the round is taken as it is.
        for (int i = 0; i < 5 && hasTwins(questions); ++i) chance().shuffle(questions);
    }
    if (questions.size() > questionCount) questions.resize(questionCount);
    return questions;
}

// A shape wins over everything else. For angles, levels 2 and 3 fall through to Degrees.
AnswerFace faceOf(const GeometryEquationDetail& question) {
    if (question.thisShape) return AnswerFace::Value;
    const std::string& level = question.difficultyDigit;
    if (question.subModeName == "txt_IdentifyLines") return level == "2" ? AnswerFace::Letters : AnswerFace::Name;
    return level == "1"   ? AnswerFace::Name
           : level == "4" ? AnswerFace::Protractor
           : level == "5" ? AnswerFace::Angle
                          : AnswerFace::Degrees;
}

std::vector<std::string> wrongAnswers(const GeometryEquationDetail& question, int optionCount) {
    const std::string& right = question.AnsStr;
    AnswerFace face = faceOf(question);
    // Named answers come from a fixed list, so optionCount has no effect here: three wrong ones
    // remain, or two at level 3 of the lines. For Letters the names are kinds of line that
    // lettersOf() can write.
    if (face == AnswerFace::Name || face == AnswerFace::Letters) {
        std::vector<std::string> names{"txt_Line", "txt_Ray", "txt_LineSegment", "txt_Point"};
        if (question.subModeName == "txt_IdentifyAngles")
            names = {"txt_Straight", "txt_Rightangle", "txt_Acute", "txt_Obtuse"};
        else if (question.difficultyDigit == "3")
            names = {"txt_Parallel", "txt_Perpendicular", "txt_Intersecting"};
        std::erase(names, right);
        return names;
    }
    if (face == AnswerFace::Protractor) optionCount = 2;
    if (face == AnswerFace::Angle) optionCount = 4;
    // The decimal point is looked for first, so a shape with an answer like 12.5 gets decimal
    // options too.
    if (right.find('.') != right.npos) return Generat4AnsOptionForDeciaml(right, optionCount);
    if (question.thisShape) return Generat4AnsOption(readFloat(right), optionCount, {.rangeEndto = 99});
    return Generat4AnsOption_Geometry(readFloat(right), optionCount);
}

// A line has the same name from either side, a ray has not.
std::string lettersOf(const GeometryEquationDetail& question, const std::string& line) {
    // With points "AB" a point gives "A", a segment "BA", a ray "AB", and a line either of the
    // last two.
    std::string letters = question.LinePoints;
    if (line == "txt_Point") return letters.substr(0, 1);
    if (line == "txt_LineSegment" || (line == "txt_Line" && chance().oneIn(2)))
        std::reverse(letters.begin(), letters.end());
    return letters;
}

GeometryEquationDetail drawnAngle(const GeometryEquationDetail& question, const std::string& degrees) {
    GeometryEquationDetail angle = question;
    bool onProtractor = faceOf(question) == AnswerFace::Protractor;
    angle.difficultyDigit = onProtractor ? "2" : "3";  // seen as a question to measure
    // The right answer keeps the lines of the question itself; only wrong ones get new lines.
    if (degrees == question.AnsStr) return angle;
    // The start is a multiple of 5, stays below the size and leaves room up to 180. For 60 degrees
    // min(120, 55) / 5 = 11, so it starts at 55 at most and ends at 115 at most.
    int size = readInt(degrees), first = 5 * chance().between(0, std::min(180 - size, size - 5) / 5);
    bool above = onProtractor || chance().oneIn(2);
    angle.AnsStr = degrees;
    // Above means negative values and a clockwise fill: a start of 35 and a size of 60 give -35
    // and -95.
    angle.Line1Val = static_cast<float>(above ? -first : first);
    angle.Line2Val = static_cast<float>(above ? -first - size : first + size);
    angle.fillClockwise = above;
    return angle;
}

std::string storedAngle(const GeometryEquationDetail& angle) {
    return angle.AnsStr + "@" + general(angle.Line1Val) + "@" + general(angle.Line2Val) +
           (angle.fillClockwise ? "@1" : "@0");
}

Shape symbolOf(const std::string& line) {
    constexpr float half = 48, width = 5;
    Shape symbol;
    auto arrow = [&](float way) {
        symbol.polygon({{way * half, 0}, {way * (half - 16), way * 9}, {way * (half - 16), way * -9}});
    };
    if (line == "txt_Point") return symbol.disc({}, 8);
    // Any name but a line, a segment or a point is drawn as a ray, with one arrow on the right.
    bool first = line == "txt_Line", second = line != "txt_LineSegment";
    // An end with an arrow stops at 34, two units inside the arrow head that begins at 32, so no
    // gap shows and the line doesn't stick out at the tip.
    symbol.line({{first ? 14 - half : -half, 0}, {second ? half - 14 : half, 0}}, width);
    if (first) arrow(-1);
    if (second) arrow(1);
    return symbol;
}
