/*
 * Turns a question about a line or an angle into choices: how they are shown, which wrong ones
 * there are, and what is drawn for each. Where `namesFor` lists other names, these are the wrong
 * answers, else `wrongAngles` supplies them. The drawing functions take an answer, right or wrong,
 * and return something new; the question stays as it is.
 */
#include "boards/line_answers.h"

#include <algorithm>
#include <cmath>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/choices.h"

AnswerFace faceOf(LineTask task) {
    switch (task) {
        case LineTask::SignLine: return AnswerFace::Letters;
        case LineTask::ReadAngle:
        case LineTask::MeasureAngle: return AnswerFace::Degrees;
        case LineTask::FindOnProtractor:
        case LineTask::FindAngle: return AnswerFace::Angle;
        default: return AnswerFace::Name;
    }
}

std::vector<std::string> wrongAnswers(const LineQuestion& question, int optionCount) {
    std::vector<std::string> wrong;
    for (LineName name : namesFor(question.task))
        if (name != question.name) wrong.push_back(textOf(name));
    if (!wrong.empty()) return wrong;
    // These two tasks set their own number, whatever the caller asked for.
    if (question.task == LineTask::FindOnProtractor) optionCount = 2;
    if (question.task == LineTask::FindAngle) optionCount = 4;
    return wrongAngles(readFloat(question.answer()), optionCount);
}

// A line has the same name from either side, a ray has not.
std::string lettersOf(const LineQuestion& question, LineName line) {
    std::string letters = question.letters;
    if (line == LineName::Point) return letters.substr(0, 1);
    // The order hangs on the first arm, not on chance, so asking again gives the same letters: 35
    // gives 7, odd, and AB becomes BA; 40 gives 8 and AB stays.
    if (line == LineName::LineSegment || (line == LineName::Line && std::lround(question.firstArm / 5) % 2))
        std::reverse(letters.begin(), letters.end());
    return letters;
}

LineQuestion drawnAngle(const LineQuestion& question, const std::string& degrees) {
    LineQuestion angle = question;
    if (degrees == question.answer()) return angle;
    // Both arms stay within a half circle: a size of 120 lets the first go up to 60, a size of 40
    // up to 35.
    int size = readInt(degrees), first = 5 * chance().between(0, std::min(180 - size, size - 5) / 5);
    bool above = question.task == LineTask::FindOnProtractor || chance().oneIn(2);
    angle.firstArm = static_cast<float>(above ? -first : first);
    angle.secondArm = static_cast<float>(above ? -first - size : first + size);
    angle.fillClockwise = above;
    return angle;
}

Shape symbolOf(LineName line) {
    constexpr float half = 48, width = 5;
    Shape symbol;
    auto arrow = [&](float way) {
        symbol.polygon({{way * half, 0}, {way * (half - 16), way * 9}, {way * (half - 16), way * -9}});
    };
    if (line == LineName::Point) return symbol.disc({}, 8);
    bool first = line == LineName::Line, second = line != LineName::LineSegment;
    // Towards an arrow the line ends at 34, just inside the head, which begins at 32; without one
    // it runs to 48.
    symbol.line({{first ? 14 - half : -half, 0}, {second ? half - 14 : half, 0}}, width);
    if (first) arrow(-1);
    if (second) arrow(1);
    return symbol;
}
