// What is asked about a line or an angle.
#pragma once
#include <optional>
#include <string>
#include <vector>

enum class LineName {  // children's files keep these, see textOf
    Line,
    Ray,
    LineSegment,
    Point,
    Parallel,
    Perpendicular,
    Intersecting,
    Straight,
    Rightangle,
    Acute,
    Obtuse
};
std::string textOf(LineName name);  // "txt_Ray", the id of its text
std::optional<LineName> lineNamed(const std::string& text);

enum class LineTask {  // what is to be found about a line or an angle
    NameLine,          // "Ray"
    SignLine,          // AB with a little ray over it
    NamePair,          // "Parallel"
    NameAngle,         // "Acute"
    ReadAngle,         // its degrees, on a protractor
    MeasureAngle,      // its degrees, without one
    FindOnProtractor,  // the angle that has so many degrees
    FindAngle          // the same without a protractor
};
// Children choose them by their levels, 1 to 3 of lines and 1 to 5 of angles, and their files keep these.
std::optional<LineTask> lineTask(bool isAngle, int level);
int levelOf(LineTask task);
std::vector<LineName> namesFor(LineTask task);  // one of them is right; none where degrees are asked or given

struct LineQuestion {
    LineTask task = LineTask::NameLine;
    std::optional<LineName> name;       // what is drawn; none where degrees are asked or given
    float firstArm = 0, secondArm = 0;  // the arms of an angle: degrees, counter-clockwise from the left
    bool fillClockwise = true;          // the way from the first arm to the second
    std::string letters;                // "AB"

    bool isAngle() const { return task >= LineTask::NameAngle; }
    std::string answer() const;  // "txt_Ray", "60"
};
