// Draws lines and angles. An angle's arms are turned from the left, counter-clockwise.
#include "engines/geometry/drawing.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/draw/text.h"

namespace {
// A quarter turn counter-clockwise that keeps the length.
Vec across(Vec way) { return {-way.y, way.x}; }

constexpr float dotsPart = 0.25f;  // of the time in which a line is drawn

// Gathers all strokes in one shape of one colour, and the texts beside it; drawing() then lays
// this over the parts it is given. It keeps a reference to the look, which has to outlive it.
class Pen {
public:
    explicit Pen(const GeometryLook& look) : look(look) {}

    void line(Vec from, Vec to) {
        if ((to - from).length() > 0) ink.line({from, to}, look.lineWidth);
    }
    void dot(Vec at) { ink.disc(at, look.lineWidth * 1.6f * std::min(look.drawn / dotsPart, 1.f)); }
    void arrow(Vec from, Vec to) {
        // The head alone is four line widths long, so anything shorter is left out. This also
        // keeps a length of 0 out of the division below, as at the start of a growing line.
        if ((to - from).length() < look.lineWidth * 4) return;
        Vec way = (to - from) / (to - from).length() * look.lineWidth;
        // The shaft ends two widths before the tip, hidden under the head, or its blunt end would
        // stick out around the point.
        line(from, to - way * 2);
        ink.polygon({to, to - way * 4 + across(way) * 2, to - way * 4 - across(way) * 2});
    }
    void write(const std::string& text, Vec at, float size) {
        labels.push_back({"", text, at, {sizeOfText(text, {.bold = true, .size = size}).x, size}, size});
    }
    GeometryDrawing drawing(std::vector<GeometryDrawing::Part> below = {}) {
        GeometryDrawing made;
        made.parts = std::move(below);
        made.parts.push_back({ink, look.ink});
        made.labels = labels;
        return made;
    }
    Shape ink;
    std::vector<GeometryDrawing::Label> labels;

private:
    const GeometryLook& look;
};

// --- lines ---

GeometryDrawing drawSingle(const LineQuestion& question, const GeometryLook& look) {
    Pen pen(look);
    const auto name = question.name;
    bool named = question.task == LineTask::SignLine && signCount(question.letters) == 2;
    // Without names this is 0, and the line keeps the room that the letters would take.
    float letter = named ? std::min(look.textSize, look.room.y / 4) : 0;
    // substr cuts by bytes, so each letter has to be a single byte.
    std::string first = question.letters.substr(0, 1), second = question.letters.substr(named ? 1 : 0);
    if (name == LineName::Point) {
        pen.dot({});
        if (named) pen.write(first, {0, letter}, letter);
        return pen.drawing();
    }
    const Vec turned = Vec::towards(question.firstArm), half = look.room / 2;
    const float reach = std::min(half.x / std::abs(turned.x), half.y / std::abs(turned.y));  // to the edge of its room
    // In a room of 200 by 100 a level line could reach 100 each way. It gets at most 1.6 times
    // half the height, 80, less 8 for two line widths of 4: 72, and less still with letters.
    Vec way = turned * (std::min(reach, half.y * 1.6f) - look.lineWidth * 2 - letter);
    Vec from = -way, to = way;
    // The dots have the first quarter of the time, the line the rest: at `drawn` .25 this is 0, at
    // .625 a half, at 1 the whole.
    const float grown = std::max(look.drawn - dotsPart, 0.f) / (1 - dotsPart);
    if (name == LineName::Line) {
        pen.arrow({}, from * grown);
        pen.arrow({}, to * grown);
    } else if (name == LineName::Ray) {
        pen.arrow(from, from + (to - from) * grown);
        pen.dot(from);
    } else {
        pen.line(from, from + (to - from) * grown);
        pen.dot(from);
        pen.dot(to);
    }
    if (named) {  // below the line, however it is turned
        // across() points up where the line runs to the right and down where it runs to the left,
        // so only the first case is reversed.
        Vec below = across(way) / way.length() * (way.x > 0 ? -1.f : 1.f) * (letter * .8f);
        pen.write(first, from * .85f + below, letter);
        pen.write(second, to * .85f + below, letter);
    }
    return pen.drawing();
}

GeometryDrawing drawPair(const LineQuestion& question, const GeometryLook& look) {
    Pen pen(look);
    float reach = std::min(look.room.x, look.room.y) / 2;
    auto both = [&](float degrees, Vec middle) {
        // A line beside the middle is shortened so that its ends stay in the room. With a reach of
        // 100, parallels lie 25 off the middle and run 87.5 each way, so their ends are about 91
        // from it.
        Vec way = Vec::towards(degrees) * (reach - middle.length() / 2);
        pen.arrow(middle, middle + way);
        pen.arrow(middle, middle - way);
    };
    if (question.name == LineName::Parallel) {
        Vec apart = across(Vec::towards(question.firstArm)) * (reach / 4);
        both(question.firstArm, apart);
        both(question.firstArm, -apart);
    } else {
        both(question.firstArm, {});
        both(question.secondArm, {});
    }
    return pen.drawing();
}

// --- angles ---

constexpr Colour degreesColour{0xD9, 0x5B, 0x00}, readColour{0xFF, 0xB8, 0x1C};

struct Sweep {
    float from, to;  // degrees, counter-clockwise from the right
};
Sweep sweepOf(const LineQuestion& question) {
    // Arms count from the left, a Sweep from the right, hence the 180. Arms at 0 and -60 give 120
    // to 180, above the edge; 0 and 60 give 180 to 240, below it.
    float first = 180 + question.firstArm, way = question.secondArm - question.firstArm;
    // The arms of a straight angle are the same for both halves, so the question has to say which
    // one is meant.
    if (std::abs(way) == 180) way = question.fillClockwise ? -180 : 180;
    return {std::min(first, first + way), std::max(first, first + way)};
}

// Adds the area and its marks to `below`, but the numbers to the pen's labels.
void drawProtractor(Pen& pen, std::vector<GeometryDrawing::Part>& below, Vec centre, float radius, bool hangs,
                    Colour colour, float turn) {
    float start = turn + (hangs ? 180.f : 0.f);
    Shape marks;
    marks.arc(centre, radius, start, start + 180, 1.5f);
    float text = radius / 15;
    // Numbers smaller than 9 are left out altogether, which means below a radius of 135.
    bool numbered = text >= 9;
    for (int degrees = 0; degrees <= 180; degrees += 5) {
        // 0 lies at the left end in both positions, where the arms count from as well: an arm at
        // -60 points at the mark 60 of an upright protractor.
        Vec way = Vec::towards(turn + 180 + static_cast<float>(hangs ? degrees : -degrees));
        float length = degrees % 10 ? .05f : .09f;
        marks.line({centre + way * radius, centre + way * radius * (1 - length)}, 1.5f);
        if (numbered && degrees % 10 == 0) pen.write(std::to_string(degrees), centre + way * radius * .85f, text);
    }
    below.push_back({Shape().sector(centre, radius, start, start + 180), colour.withAlpha(90)});
    below.push_back({marks, colour});
}

// Where the degrees lie on no arm: between them, or in a narrow angle beside them. `up`: 1 above the protractor's edge,
// -1 below it, 0 where there is none.
Vec besideArms(Sweep sweep, float up, float radius, Vec half) {
    const float middle = (sweep.from + sweep.to) / 2;
    auto isFree = [&](Vec at) {
        const Rect box{at - half, at + half};
        // Clear of the small arc, which has a third of the radius, and wholly on the side that
        // `up` names. With `up` 0 both sides of that comparison are 0, so it holds anywhere.
        return box.nearest({}).length() > radius / 3 && at.y * up >= half.y * std::abs(up) &&
               !partWithin(box, {}, Vec::towards(sweep.from) * radius) &&
               !partWithin(box, {}, Vec::towards(sweep.to) * radius);
    };
    // Moves away from the middle in steps of 4 degrees to both sides and tries three distances at
    // each, so the first free place is the one turned least.
    for (float turn = 0; turn < 120; turn += 4)
        for (float away : {.52f, .6f, .68f})
            for (float way : {middle - turn, middle + turn})
                if (const Vec at = Vec::towards(way) * (radius * away); isFree(at)) return at;
    // Nothing was free: the text goes between the arms even if it touches them.
    return Vec::towards(middle) * (radius * .56f);
}

GeometryDrawing drawAngle(const LineQuestion& question, LineView view, const GeometryLook& look) {
    Sweep sweep = sweepOf(question);
    const Vec first = Vec::towards(sweep.from), second = Vec::towards(sweep.to);
    bool hangs = question.firstArm >= 0 && question.secondArm > 0;
    // For a straight angle the filled half decides, just as in sweepOf; the two must agree or the
    // protractor would lie on the other side.
    if (sweep.to - sweep.from == 180) hangs = !question.fillClockwise;
    const float edge = look.lineWidth * 2, high = look.room.y;
    auto radiusIn = [&](float height) { return std::min(look.room.x / 2, height) - edge; };
    const bool isStraight = question.name == LineName::Straight;
    float radius = radiusIn(isStraight ? high / 2 : high - edge), reach = radius;  // of the arms, and the protractor
    // Moved by half the radius, so that the half circle, and not its centre, lies in the middle of
    // the room.
    Vec centre = isStraight ? Vec{} : Vec{0, hangs ? radius / 2 : -radius / 2};
    const bool isRead = question.task == LineTask::ReadAngle || question.task == LineTask::FindOnProtractor ||
                        (view == LineView::Explained && !isStraight);
    constexpr float within = .75f;
    if (look.protractor) {  // it can be turned any way
        // Turned, the protractor needs room all around, so its radius must fit into half the
        // height. In a room of 400 by 200 with lines of 4 that is 92. While `laid` goes from 0 to
        // 1, the arms shrink from 184 to 69, and their centre moves to the middle.
        const float whole = radiusIn(high / 2);
        reach = whole * look.laid;
        radius += (whole * within - radius) * look.laid;
        centre = centre * (1 - look.laid);
    } else if (isRead) {
        // The arms end at three quarters of the protractor, whose size stays in `reach`, so that
        // its marks remain visible beyond them.
        radius *= within;
    }

    Pen pen(look);
    std::vector<GeometryDrawing::Part> below;
    if (look.protractor || isRead) {
        Colour colour = view == LineView::RightAnswer   ? Colour{89, 218, 136}
                        : view == LineView::WrongAnswer ? Colour{255, 138, 138}
                                                        : Colour{77, 229, 255};
        drawProtractor(pen, below, centre, reach, hangs, colour, look.protractor.value_or(0));
        Shape read;  // where the arms point at
        for (Vec arm : {first, second})
            read.line({centre + arm * (reach * .8f), centre + arm * (reach * .95f)}, reach / 11);
        if (view == LineView::Explained) below.push_back({read, readColour.withAlpha(150)});
    }
    Shape area;
    // A right angle is shown by a small square instead of an arc.
    if (sweep.to - sweep.from == 90)
        area.polygon({centre, centre + first * (radius / 4), centre + (first + second) * (radius / 4),
                      centre + second * (radius / 4)});
    else
        area.sector(centre, radius / 3, sweep.from, sweep.to);
    below.push_back({area, look.ink.withAlpha(70)});
    if (view == LineView::Explained) {
        below.push_back({Shape().arc(centre, radius / 3, sweep.from, sweep.to, look.lineWidth), degreesColour});
        const std::string degrees = general(sweep.to - sweep.from) + "°";
        const float letters = std::min(look.textSize, radius / 4);
        const float wide = sizeOfText(degrees, {.bold = true, .size = letters}).x;
        // The margin of one line width keeps the text off the arms.
        const Vec half = Vec{wide, letters} / 2 + Vec{look.lineWidth, look.lineWidth};
        pen.write(degrees, centre + besideArms(sweep, isStraight ? 0.f : hangs ? -1.f : 1.f, radius, half), letters);
    }
    pen.arrow(centre, centre + first * radius);
    pen.arrow(centre, centre + second * radius);
    pen.dot(centre);
    return pen.drawing(std::move(below));
}

GeometryDrawing writeDegrees(const LineQuestion& question, const GeometryLook& look) {
    Pen pen(look);
    pen.write(question.answer() + "°", {}, std::min(look.textSize * 2, look.room.y));
    return pen.drawing();
}
}  // namespace

GeometryDrawing drawLine(const LineQuestion& question, LineView view, const GeometryLook& look) {
    if (!question.isAngle())
        return question.task == LineTask::NamePair ? drawPair(question, look) : drawSingle(question, look);
    // These two tasks name the degrees and want the angle, so the question shows only the number;
    // the choices and answers show angles.
    const bool isGiven = question.task == LineTask::FindOnProtractor || question.task == LineTask::FindAngle;
    return isGiven && view == LineView::Question ? writeDegrees(question, look) : drawAngle(question, view, look);
}
