/*
 * Shows a clock that is either read or, when sets is true, has hands to be turned to a written
 * time. build() puts the answer into expected without adding a gap, so ask(), write() and solved()
 * work on the clock as a whole. Rotations grow counter-clockwise from 12, hence the minus signs
 * wherever a time becomes an angle. Drags and keys end in ClockHand::turn(), and time() reads the
 * answer back from the rotations.
 */
#include "games/counting/clock_board.h"

#include <algorithm>
#include <cmath>

#include "boards/answer_options.h"
#include "platform/data/random.h"
#include "platform/motion/tween.h"

namespace {
Registered<ClockBoard> board;
Registered<ClockHand> hand;

constexpr Colour longHand{0x1B, 0x7F, 0xC4};

// Hands may have gone round several times: a rotation of 450 gives -90, then 270, which is 9
// o'clock.
float clockwise(const Object& hand) {  // degrees from 12, up to 360
    float angle = std::fmod(-hand.rotation(), 360.f);
    return angle < 0 ? angle + 360 : angle;
}

// The short hand moves on between the hours: 7:45 gives 210 + 22.5 = 232.5.
float hourAngle(const ClockTime& time) {
    return 30.f * static_cast<float>(time.hour % 12) + 0.5f * static_cast<float>(time.minutes);
}

void turnHands(const Object& clock, const char* hourHand, const char* minuteHand, const ClockTime& to) {
    clock.find(hourHand)->setRotation(-hourAngle(to));
    clock.find(minuteHand)->setRotation(-6.f * static_cast<float>(to.minutes));
}
}  // namespace

void ClockBoard::fields(Fields& f) {
    CountingBoard::fields(f);
    f("model", model);
    f.may("sets", sets);
}

void ClockBoard::build(const CountingQuestion& question) {
    asked = std::get<ClockTime>(question);
    expected = {asked.text()};
    clock = add(model->copy("Clock"));
    clock->setActive(true);
    // Null when the clock is only read; layOut() then gives it the whole room.
    written = sets ? addCell(expected[0]) : nullptr;
    if (sets)
        turnHands(*clock, "Hour", "Minute", {10, 10});
    else
        turnHands(*clock, "Hour", "Minute", asked);
    for (const char* hand : {"Hour", "Minute"}) clock->find(hand)->get<ClockHand>()->setEnabled(sets);
}

// A short hand that stands almost where it belongs shows the hour, too: a finger gets no nearer.
std::string ClockBoard::time() const {
    // In steps of 30 degrees the short hand can't stand at 232.5 for 7:45. At 240 it is 7.5 off
    // and counts as right, where the division alone would say 08:45. For 7:30 both 210 and 240 are
    // exactly 15 off, so the division decides: 07:30 or 08:30.
    constexpr float nearly = 15;
    const float hourHand = clockwise(*clock->find("Hour"));
    int hours = static_cast<int>(std::round(hourHand)) / 30 % 12;
    int shown = static_cast<int>(std::round(clockwise(*clock->find("Minute")) / 6)) % 60;
    if (shown == asked.minutes && std::abs(std::remainder(hourHand - hourAngle(asked), 360.f)) < nearly)
        return asked.text();
    return ClockTime{hours == 0 ? 12 : hours, shown}.text();
}

void ClockBoard::showHow() {
    auto finger = clock->find("Finger");
    finger->setActive(true);
    moveTo(finger, finger->anchoredPosition() - Vec{0, 112}, 1.2f).swings();
}

void ClockBoard::pointOut() {
    turnHands(*clock, "HourHint", "MinuteHint", asked);
    for (const char* hint : {"HourHint", "MinuteHint"}) clock->find(hint)->setActive(true);
}

// Up and down lead from one to the next, as editsWith() keeps Left and Right for turning. Each
// build() copies a new clock, so the links must be set again after it.
void ClockBoard::leadKeys(Control& done) const {
    const Ref<Control> longHand = clock->find("Minute")->get<Control>();
    shortHand()->neighbours.down = longHand;
    longHand->neighbours = {.up = shortHand(), .down = &done};
    done.neighbours.up = done.neighbours.left = longHand;
}

// The copy starts as the child left the clock, so mark, hints and finger have to go. The base
// class removes buttons only; the hands are switched off here.
Object* ClockBoard::solved() const {
    Object* copy = CountingBoard::solved();
    auto face = copy->find("Clock");
    unmarkAnswer(*face);
    turnHands(*face, "Hour", "Minute", asked);
    for (const char* help : {"HourHint", "MinuteHint", "Finger"}) face->find(help)->setActive(false);
    for (const char* hand : {"Hour", "Minute"}) face->find(hand)->get<ClockHand>()->setEnabled(false);
    countMinutes(*face);
    return copy;
}

// Around the clock, in fives, as far as the long hand has come.
void ClockBoard::countMinutes(Object& face) const {
    constexpr float distance = 226, smaller = 0.8f;
    // A full hour gets a single 00; 45 gets 5, 10 and so on, up to a larger 45.
    for (int minute = std::min(asked.minutes, 5); minute <= asked.minutes; minute += 5) {
        auto text = Object::make("Minutes", &face)->add<Text>();
        place(text->object, Vec::towards(90 - static_cast<float>(minute) * 6) * distance, {60, 44});
        const bool isRead = minute == asked.minutes;
        text->setStyle({.bold = true, .size = isRead ? 42.f : 28.f, .wraps = false});
        text->setColour(longHand);
        text->set((isRead && minute < 10 ? "0" : "") + std::to_string(minute));
    }
    face.setScale(face.scale() * smaller);
}

void ClockBoard::ask(int) { unmarkAnswer(*clock); }

// The short hand may only almost be where it belongs.
void ClockBoard::write(int, const std::string&, bool right) {
    if (!sets) return;
    markAnswer(*clock, right);
    const Ref<Object> hour = clock->find("Hour");
    // remainder() takes the shorter way: for 7:45, a hand at rotation 120 is -352.5 from its goal,
    // and turns by 7.5.
    if (right) turnTo(hour, hour->rotation() + std::remainder(-hourAngle(asked) - hour->rotation(), 360.f), 0.3f);
}

// The clock takes the largest square that leaves room for the written time, and both are centred
// together. A room of 600 by 300 gives min(600 - 204, 300) = 300, a scale of 0.75; the cell is
// min(272, 230) = 230 wide, and the centres lie at 129 and -164.
void ClockBoard::layOut(Vec room) {
    constexpr float face = 400, high = 96, narrowest = 176, widest = 230;
    const bool isWide = room.x > room.y * 1.3f;
    const float gap = isWide ? 28 : 16;  // solutions write minutes between them
    const float beside = written && isWide ? narrowest + gap : 0, above = written && !isWide ? high + gap : 0;
    const float size = std::min(room.x - beside, room.y - above);
    clock->setScale(size / face);
    const float wide = isWide ? std::min(room.x - size - gap, widest) : widest;
    place(clock, !written ? Vec{} : isWide ? Vec{(wide + gap) / 2, 0} : Vec{0, (size - room.y) / 2}, {face, face});
    if (written) place(written, isWide ? Vec{-(size + gap) / 2, 0} : Vec{0, (room.y - high) / 2}, {wide, high});
}

// Other minutes of this hour, and of the one that the long hand points to.
std::vector<std::string> ClockBoard::wrongAnswers(int, int optionCount) const {
    const bool isQuarter = asked.minutes % 15 == 0;
    int other = asked.minutes / 5;
    // At 3:15 the long hand points to the same hour, and at 3:00 other is 0. Both take a neighbour
    // instead: 3 % 12 + 1 = 4 or 13 % 12 + 1 = 2.
    if (isQuarter && (other == 0 || other == asked.hour)) other = (asked.hour + (chance().oneIn(2) ? 10 : 0)) % 12 + 1;
    std::vector<std::string> all;
    for (int each : {asked.hour, other})
        for (int minute = isQuarter ? 0 : 5; minute < 60; minute += isQuarter ? 15 : 5)
            if (std::string time = ClockTime{each, minute}.text();
                time != expected[0] && std::find(all.begin(), all.end(), time) == all.end())
                all.push_back(time);
    chance().shuffle(all);
    all.resize(std::min(all.size(), static_cast<size_t>(optionCount - 1)));
    return all;
}

void ClockHand::fields(Fields& f) {
    Control::fields(f);
    f("step", step);
}

// Beyond either end of the line the distance is to that end, so a finger opposite the hand isn't
// near it.
float ClockHand::distanceTo(Vec inWorld) const {  // its line leads up from its middle
    Vec at = object->fromWorld(inWorld);
    return std::hypot(at.x, at.y - std::clamp(at.y, 0.f, object->rect().max.y));
}

// One hand may lie over the other: that moves whose line is nearest to the finger.
void ClockHand::pressed(const Touch& touch) {
    // The touched hand keeps getting the drag and passes it on to moved; a tie leaves it with
    // itself.
    moved = this;
    for (ClockHand* other : object->parent()->allBelow<ClockHand>())
        if (other->distanceTo(touch.at) < moved->distanceTo(touch.at)) moved = other;
}

void ClockHand::dragged(const Touch& touch) {
    Vec at = object->parent()->fromWorld(touch.at);
    moved->turn(at.degrees() - 90);  // it points up when it isn't turned
}

bool ClockHand::editsWith(const KeyPress& key) {
    if (key.key != Key::Left && key.key != Key::Right) return false;
    // A step coarser than 7.5 wins, or turn() could round the move away. With 30, Right takes -305
    // to round(-335 / 30) * 30 = -330.
    const float quarter = std::max(step, 7.5f);
    const float way = key.key == Key::Left ? quarter : -quarter;
    turn(std::round((object->rotation() + way) / quarter) * quarter);
    return true;
}

void ClockHand::turn(float degrees) {
    object->parent()->find("Finger")->setActive(false);
    object->setRotation(std::round(degrees / step) * step);
}
