/*
 * Keeps a value between two ends, shows it by a knob and a bar, and lets a finger or the arrow
 * keys change it. Finger and keys both end in `set`, which snaps, clamps and draws, and only then
 * tells.
 */
#include "platform/control/slider.h"

#include <cmath>

#include "platform/world/world.h"

static Registered<Slider> registered;

void Slider::fields(Fields& f) {
    Control::fields(f);
    f.may("knob", knob);
    f.may("bar", bar);
    f.may("least", least);
    f.may("most", most);
    f.may("step", step);
    f.may("value", now);
    f.may("changed", changed);
}

void Slider::started() { set(now); }

void Slider::set(float value, bool tells) {
    // Steps count from `least`, not from 0: with least 1 and step 2, 4.2 becomes 1 + round(1.6) *
    // 2 = 5.
    if (step > 0) value = least + std::round((value - least) / step) * step;
    // Comes after the rounding, which may overshoot: from 0 to 10 by 4, 10 is rounded to 12.
    value = std::clamp(value, least, std::max(least, most));
    float part = most > least ? (value - least) / (most - least) : 0;
    if (bar) bar->setFill(part);
    if (knob) {
        Placing place = knob->placing();
        place.anchorMin.x = place.anchorMax.x = part;
        place.anchoredPosition.x = 0;
        knob->setPlacing(place);
    }
    // Only after drawing: `started` passes the value it already has and still needs the knob
    // placed.
    if (value == now) return;
    now = value;
    if (tells) changed(object, general(now));
}

void Slider::follow(const Touch& touch) {
    if (!isUsable()) return;
    Rect box = object->rect();
    float part = (object->fromWorld(touch.at).x - box.min.x) / box.width();
    set(least + (object->isMirrored() ? 1 - part : part) * (most - least), true);
}
void Slider::pressed(const Touch& touch) { follow(touch); }
bool Slider::wantsDrag(const Touch&, Vec way) { return std::abs(way.x) > std::abs(way.y); }
void Slider::dragged(const Touch& touch) { follow(touch); }

bool Slider::editsWith(const KeyPress& press) {
    float by = step > 0 ? step : (most - least) / 20;
    if (press.key != Key::Left && press.key != Key::Right) return false;
    bool isLess = (press.key == Key::Left) != object->isMirrored();
    set(now + (isLess ? -by : by), true);
    return true;
}
