// "1@txt_Ray@35@0@txt_Ray@1@PQ" is a line, "3@@0@-90@90@1@AB" an angle of 90°.
#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/line.h"

// A direction in degrees, up to a full turn either way; a text that is no number is refused as
// well.
static bool isArm(const std::string& degrees) {
    const auto number = decimalNumber(degrees);
    return number && std::abs(*number) <= 360;
}

std::string LineForm::write(const LineQuestion& q) {
    // The answer takes the fifth field. read doesn't use it, but counts it: there must be seven.
    return joined({std::to_string(levelOf(q.task)), q.name ? textOf(*q.name) : "", general(q.firstArm),
                   general(q.secondArm), q.answer(), q.fillClockwise ? "1" : "0", q.letters},
                  "@");
}

std::optional<LineQuestion> LineForm::read(const Answer& answer) {
    const bool isAngle = answer.button == "txt_IdentifyAngles";
    if (!isAngle && answer.button != "txt_IdentifyLines") return {};
    const auto fields = split(answer.equation, "@");
    const auto task = lineTask(isAngle, readInt(fields[0]));
    if (fields.size() != 7 || !task || !isArm(fields[2]) || !isArm(fields[3])) return {};
    const auto name = lineNamed(fields[1]);
    const auto names = namesFor(*task);
    // Where a task has a list of names, the kept one must be among them, so an unknown name is
    // refused. A task without a list takes any.
    if (!names.empty() && std::find(names.begin(), names.end(), name) == names.end()) return {};
    return LineQuestion{*task, name, readFloat(fields[2]), readFloat(fields[3]), fields[5] == "1", fields[6]};
}

// The answer comes first, then both arms and the side that is filled; readAngle needs only the
// last three.
std::string LineForm::writeAngle(const LineQuestion& angle) {
    return angle.answer() + "@" + general(angle.firstArm) + "@" + general(angle.secondArm) +
           (angle.fillClockwise ? "@1" : "@0");
}

LineQuestion LineForm::readAngle(const std::string& given, LineQuestion question) {
    const auto fields = split(given, "@");
    // A damaged or empty text leaves the question with the arms it came with, so there is still an
    // angle to draw.
    if (fields.size() != 4 || !isArm(fields[1]) || !isArm(fields[2])) return question;
    question.firstArm = readFloat(fields[1]);
    question.secondArm = readFloat(fields[2]);
    question.fillClockwise = fields[3] == "1";
    return question;
}
