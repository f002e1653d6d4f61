// Questions about lines and angles. An arm of an angle is turned from the left, counter-clockwise.
#include <algorithm>
#include <cmath>

#include "engines/geometry/geometry_maker.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "platform/world/fields.h"

namespace {
using enum LineName;

bool coin() { return chance().oneIn(2); }
// Both ends are brought inside the range before they are multiplied: 22 to 33 becomes 5 to 6,
// which is 25 or 30. The ends must not be negative, as the division cuts towards zero.
int degrees(int first, int last) { return 5 * chance().between((first + 4) / 5, last / 5); }  // 0, 5 .. 180

struct Arms {
    int first = 0, second = 0;
    bool clockwise = true;
};
// Negative degrees lie above the line. Both arms change their sign together, so the size of the
// angle stays, and the direction that comes in is replaced to fit.
Arms maybeAbove(Arms arms) {  // the angle stands above the line or hangs below it
    return coin() ? Arms{-arms.first, -arms.second, true} : Arms{arms.first, arms.second, false};
}
Arms turned(int angle) {  // somewhere within the half turn
    // The first arm leaves room for the second: an angle of 110 begins between 0 and 70, so it
    // ends at 180 at the latest.
    int first = degrees(0, 180 - angle);
    return maybeAbove({first, first + angle});
}

Arms armsOf(LineName name) {
    if (name == Straight) {
        bool clockwise = coin();
        int first = clockwise ? degrees(0, 90) : degrees(90, 180);
        return {first, first + 180, clockwise};
    }
    // Acute stays at 85 or less and obtuse between 110 and 175, so neither can be taken for a
    // right or a straight angle.
    if (name == Acute) return coin() ? Arms{0, -degrees(20, 80)} : turned(degrees(20, 85));
    if (name == Obtuse) return coin() ? maybeAbove({0, degrees(110, 170)}) : turned(degrees(110, 175));
    // Only the right angle is left here. Half of them have an arm at 0, the others end at 180 or
    // lie anywhere in the half turn.
    if (coin()) return maybeAbove({0, 90});
    return coin() ? maybeAbove({90, 180}) : turned(90);
}
Arms easyArmsOf(LineName name) {
    return {0, name == Straight ? 180 : name == Acute ? -45 : name == Obtuse ? -145 : -90};
}

Arms linesOf(LineName name, bool easy) {
    if (name == Point) return {};
    if (easy) return {name == Intersecting ? 45 : name == Perpendicular ? 90 : 0, 0};
    int first = degrees(0, 180);
    // At least 30 and at most 70 degrees apart, so that the lines look neither parallel nor
    // perpendicular.
    if (name == Intersecting) return {first, first + degrees(30, 70)};
    if (name == Perpendicular) return {first, first + 90};
    return {first, 0};
}

Arms armsToMeasure(LineTask task) {
    const int angle = degrees(20, 180), first = task == LineTask::ReadAngle && coin() ? 0 : degrees(0, 180 - angle);
    const int second = first + angle;
    // To be found on the protractor, an angle always stands above the line; for other tasks that
    // is left to chance.
    if (task == LineTask::FindOnProtractor || coin()) return {-first, -second, true};
    return {first, second, false};
}

// Goes through the names in random order, again and again, and never shows one twice in a row.
class Names {
public:
    explicit Names(LineTask task) : names(namesFor(task)) { chance().shuffle(names); }
    LineName now() const { return names[place]; }
    void advance() {
        if (++place < names.size()) return;
        // Kept before the shuffle, which may bring the same name to the front. Then the pass
        // starts at the second one and leaves the first out: after C, the order C, A, B begins
        // with A. This needs two names or more.
        const LineName last = names.back();
        chance().shuffle(names);
        place = names.front() == last ? 1 : 0;
        firstPass = false;
    }
    bool firstPass = true;

private:
    std::vector<LineName> names;
    size_t place = 0;
};

struct LineRound {
    std::vector<LineQuestion>& list;
    // The size the list is to reach, with the questions that were in it before.
    size_t wanted;
    LineTask task;

    bool isFull() const { return list.size() >= wanted; }

    void add(std::optional<LineName> name, Arms arms) {
        static const std::vector<std::string> letters{"AB", "BC", "XY", "ST", "PQ", "MN", "JK"};
        std::string pair = chance().pick(letters);
        // After 50 new picks a pair of letters may come twice, as there are only seven.
        for (int i = 0; i < 50 && has(name, arms, pair); ++i) pair = chance().pick(letters);
        list.push_back(
            {task, name, static_cast<float>(arms.first), static_cast<float>(arms.second), arms.clockwise, pair});
    }
    bool has(std::optional<LineName> name, Arms arms, const std::string& letters = "") const {  // none: any
        return std::any_of(list.begin(), list.end(), [&](const LineQuestion& other) {
            return other.task == task && other.name == name && other.firstArm == static_cast<float>(arms.first) &&
                   other.secondArm == static_cast<float>(arms.second) && (letters.empty() || other.letters == letters);
        });
    }
};

// Drawings that are already in the list use up tries too, so fewer questions than wanted may come
// out.
constexpr int mostTries = 200;

void askForNames(LineRound& round, bool isFirstTime) {
    Names names(round.task);
    for (int i = 0; i < mostTries && !round.isFull(); ++i) {
        const LineName name = names.now();
        const bool isEasy = isFirstTime && names.firstPass;
        const Arms arms = round.task != LineTask::NameAngle ? linesOf(name, isEasy)
                          : isEasy                          ? easyArmsOf(name)
                                                            : armsOf(name);
        // The name doesn't advance here, so the next try draws the same one with other arms. Easy
        // ones aren't compared, since a line and a ray both have the arms 0 and 0 or their fixed
        // angle.
        if (!isEasy && name != Point && round.has(name, arms)) continue;  // points have other letters
        round.add(name, arms);
        names.advance();
    }
}

void measureAngles(LineRound& round, bool isFirstTime) {
    if (isFirstTime)
        for (int angle : {45, 90, 120, 145, 180})
            if (!round.isFull()) round.add({}, {0, -angle, true});
    for (int i = 0; i < mostTries && !round.isFull(); ++i)
        if (Arms arms = armsToMeasure(round.task); !round.has({}, arms)) round.add({}, arms);
}
}  // namespace

std::string textOf(LineName name) { return "txt_" + nameOfValue(name); }
std::optional<LineName> lineNamed(const std::string& text) {
    return text.starts_with("txt_") ? enumNamed<LineName>(text.substr(4)) : std::nullopt;
}

std::optional<LineTask> lineTask(bool isAngle, int level) {
    if (level < 1 || level > (isAngle ? 5 : 3)) return {};
    // Relies on the order in LineTask. Level 3 of angles is two after NameAngle, MeasureAngle, and
    // levelOf counts back the same way.
    return static_cast<LineTask>(static_cast<int>(isAngle ? LineTask::NameAngle : LineTask::NameLine) + level - 1);
}

int levelOf(LineTask task) {
    const LineTask first = task >= LineTask::NameAngle ? LineTask::NameAngle : LineTask::NameLine;
    return static_cast<int>(task) - static_cast<int>(first) + 1;
}

std::vector<LineName> namesFor(LineTask task) {
    switch (task) {
        case LineTask::NameLine:
        case LineTask::SignLine: return {Line, Ray, LineSegment, Point};
        case LineTask::NamePair: return {Parallel, Perpendicular, Intersecting};
        case LineTask::NameAngle: return {Straight, Rightangle, Acute, Obtuse};
        default: return {};
    }
}

// The sign only tells above from below: arms at -30 and -75 give "45".
std::string LineQuestion::answer() const { return name ? textOf(*name) : general(std::abs(secondArm - firstArm)); }

void GeometryMaker::addLines(std::vector<LineQuestion>& list, int count, LineTask task, bool isFirstTime) {
    // A negative count adds nothing; cast as it is, it would become a huge size.
    LineRound round{list, list.size() + static_cast<size_t>(std::max(count, 0)), task};
    if (namesFor(task).empty())
        measureAngles(round, isFirstTime);
    else
        askForNames(round, isFirstTime);
}
