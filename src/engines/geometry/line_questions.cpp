// Questions about lines and angles. An arm of an angle is turned from the left, counter-clockwise.
#include <algorithm>
#include <cmath>

#include "engines/geometry/geometry_maker.h"
#include "platform/data/random.h"

namespace {
bool coin() { return chance().oneIn(2); }
int degrees(int first, int last) { return 5 * chance().between((first + 4) / 5, last / 5); }  // 0, 5 .. 180

struct Arms {
    int first = 0, second = 0;
    bool clockwise = true;
};
Arms maybeAbove(Arms arms) {  // the angle stands above the line or hangs below it
    return coin() ? Arms{-arms.first, -arms.second, true} : Arms{arms.first, arms.second, false};
}
Arms turned(int angle) {  // somewhere within the half turn
    int first = degrees(0, 180 - angle);
    return maybeAbove({first, first + angle});
}

Arms armsOf(const std::string& name) {
    if (name == "txt_Straight") {
        bool clockwise = coin();
        int first = clockwise ? degrees(0, 90) : degrees(90, 180);
        return {first, first + 180, clockwise};
    }
    if (name == "txt_Acute") return coin() ? Arms{0, -degrees(20, 80)} : turned(degrees(20, 85));
    if (name == "txt_Obtuse") return coin() ? maybeAbove({0, degrees(110, 170)}) : turned(degrees(110, 175));
    if (coin()) return maybeAbove({0, 90});
    return coin() ? maybeAbove({90, 180}) : turned(90);
}
Arms easyArmsOf(const std::string& name) {
    return {0, name == "txt_Straight" ? 180 : name == "txt_Acute" ? -45 : name == "txt_Obtuse" ? -145 : -90};
}

Arms linesOf(const std::string& name, bool easy) {
    if (name == "txt_Point") return {};
    if (easy) return {name == "txt_Intersecting" ? 45 : name == "txt_Perpendicular" ? 90 : 0, 0};
    int first = degrees(0, 180);
    if (name == "txt_Intersecting") return {first, first + degrees(30, 70)};
    if (name == "txt_Perpendicular") return {first, first + 90};
    return {first, 0};
}

Arms armsToMeasure(LineTask task) {
    int first = task == LineTask::ReadAngle && coin() ? 0 : degrees(0, 160);
    int second = degrees(first + 20, 180);
    if (task == LineTask::FindOnProtractor || coin()) return {-first, -second, true};
    return {first, second, false};
}

// Goes through the names in random order, again and again, and never shows one twice in a row.
class Names {
public:
    explicit Names(std::vector<std::string> names) : names(std::move(names)) { chance().shuffle(this->names); }
    const std::string& now() const { return names[place]; }
    void advance() {
        if (++place < names.size()) return;
        std::string last = names.back();
        chance().shuffle(names);
        place = names.front() == last ? 1 : 0;
        firstPass = false;
    }
    bool firstPass = true;

private:
    std::vector<std::string> names;
    size_t place = 0;
};

class QuestionList {
public:
    QuestionList(GeometryMaker::Questions& list, int count, LineTask task)
        : list(list), wanted(list.size() + static_cast<size_t>(std::max(count, 0))), task(task) {}
    bool isFull() const { return list.size() >= wanted; }

    void add(const std::string& name, Arms arms) {
        static const std::vector<std::string> letters{"AB", "BC", "XY", "ST", "PQ", "MN", "JK"};
        GeometryQuestion question;
        question.task = task;
        question.name = name;
        question.firstArm = static_cast<float>(arms.first);
        question.secondArm = static_cast<float>(arms.second);
        question.fillClockwise = arms.clockwise;
        question.letters = chance().pick(letters);
        list.push_back(question);
    }
    bool has(const std::string& answer, Arms arms) const {
        return std::any_of(list.begin(), list.end(), [&](const GeometryQuestion& other) {
            return other.answer() == answer && other.firstArm == static_cast<float>(arms.first) &&
                   other.secondArm == static_cast<float>(arms.second);
        });
    }

private:
    GeometryMaker::Questions& list;
    size_t wanted;
    LineTask task;
};

void nameLines(QuestionList& round, Names names, bool isFirstTime) {
    for (; !round.isFull(); names.advance())
        round.add(names.now(), linesOf(names.now(), isFirstTime && names.firstPass));
}

constexpr int mostTries = 200;

void nameAngles(QuestionList& round, bool isFirstTime) {
    Names names({"txt_Straight", "txt_Rightangle", "txt_Acute", "txt_Obtuse"});
    for (int i = 0; i < mostTries && !round.isFull(); ++i) {
        bool easy = isFirstTime && names.firstPass;
        Arms arms = easy ? easyArmsOf(names.now()) : armsOf(names.now());
        if (!easy && round.has(names.now(), arms)) continue;
        round.add(names.now(), arms);
        names.advance();
    }
}

void measureAngles(QuestionList& round, LineTask task, bool isFirstTime) {
    if (isFirstTime)
        for (int angle : {45, 90, 120, 145, 180})
            if (!round.isFull()) round.add("", {0, -angle, true});
    for (int i = 0; i < mostTries && !round.isFull(); ++i) {
        Arms arms = armsToMeasure(task);
        std::string angle = std::to_string(std::abs(arms.second - arms.first));
        if (!round.has(angle, arms)) round.add("", arms);
    }
}
}  // namespace

void GeometryMaker::addLines(Questions& list, int count, LineTask task, bool isFirstTime) {
    QuestionList round(list, count, task);
    if (task == LineTask::NamePair)
        nameLines(round, Names({"txt_Parallel", "txt_Perpendicular", "txt_Intersecting"}), isFirstTime);
    else if (!isOfAngle(task))
        nameLines(round, Names({"txt_Line", "txt_Ray", "txt_LineSegment", "txt_Point"}), isFirstTime);
    else if (task == LineTask::NameAngle)
        nameAngles(round, isFirstTime);
    else
        measureAngles(round, task, isFirstTime);
}
