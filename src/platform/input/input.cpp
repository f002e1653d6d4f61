/*
 * Turns raw reports into calls on receivers and events. Reports only queue up until `deliver`
 * hands them on in order, so nothing reacts in the middle of a frame. A press opens a touch and
 * settles who is pressed, moves may find somebody who wants the drag, and a release or a cancel
 * closes the touch. The list of open touches is what ties these steps together, with one entry at
 * most for a finger.
 */
#include "platform/input/input.h"

#include <algorithm>

#include "platform/input/focus.h"
#include "platform/input/receiver.h"
#include "platform/show/scene.h"
#include "platform/world/world.h"

namespace {
constexpr float dragStart = 12;  // units that a finger may tremble

// A child's finger rests on a key for long: held down, only those repeat that move or erase.
bool repeats(Key key) { return key == Key::Backspace || key == Key::Tab || (key >= Key::Left && key <= Key::Down); }

// The nearest receiver that wants something, from an object outwards.
template <class Wants>
Ref<Receiver> nearest(Object* from, Wants wants) {
    // Starting from nothing finds nobody. The search stops at the first that agrees, so `wants` is
    // not asked of anything further out.
    for (Object* at = from; at; at = at->parent())
        for (const auto& part : at->parts())
            if (auto* receiver = dynamic_cast<Receiver*>(part.get());
                receiver && receiver->isShown() && wants(*receiver))
                return receiver;
    return {};
}
}  // namespace

void Input::press(int finger, Vec pixel) { reports.push_back({Report::Press, finger, pixel}); }
void Input::release(int finger, Vec pixel) { reports.push_back({Report::Release, finger, pixel}); }
void Input::cancelTouches() { reports.push_back({Report::Cancel}); }
void Input::wheel(Vec pixel, Vec steps) { reports.push_back({Report::Wheel, 0, pixel, steps}); }
void Input::keyDown(KeyPress key) { reports.push_back({.kind = Report::KeyDown, .key = key}); }
void Input::text(std::string typed) { reports.push_back({.kind = Report::Typed, .typed = std::move(typed)}); }
void Input::focus(bool has) { reports.push_back({.kind = Report::Focus, .on = has}); }

void Input::move(int finger, Vec pixel) {
    // Many small moves within a frame are one, whatever other fingers do.
    auto last = std::find_if(reports.rbegin(), reports.rend(), [&](const Report& r) { return r.finger == finger; });
    // Only the finger's latest report may be overwritten, and only if it is a move; a move after a
    // press stays a report of its own, or the press would shift.
    if (last != reports.rend() && last->kind == Report::Move)
        last->pixel = pixel;
    else
        reports.push_back({Report::Move, finger, pixel});
}

void Input::deliver() {
    // The queue is emptied first: what is reported while these are handled waits for the next
    // delivery.
    auto now = std::exchange(reports, {});
    for (const Report& report : now) {
        world().startNewcomers();  // a second tap may already mean what the first one has opened
        handle(report);
    }
}

void Input::handle(const Report& report) {
    latest = report.kind;
    // This raises no onFocus, and a later report that the app is in front then changes nothing and
    // is not announced either.
    if (latest == Report::Press || latest == Report::KeyDown) focused = true;  // whatever the window has said
    Vec at = world().toPixels().inverse()(report.pixel);
    switch (report.kind) {
        case Report::Press: begin(report.finger, at); break;
        case Report::Move:
            // A finger that is not down, such as a mouse that only hovers, has no touch, and its
            // move is dropped.
            for (Touch& touch : fingers)
                if (touch.finger == report.finger) return follow(touch, at);
            break;
        case Report::Release: finish(report.finger, at, false); break;
        case Report::Cancel:
            while (!fingers.empty()) finish(fingers.back().finger, fingers.back().at, true);
            break;
        case Report::Wheel:
            // Asking is already acting: receivers get the steps from the inside outwards until one
            // uses them up.
            if (nearest(world().scene.topAt(at), [&](Receiver& r) { return r.wheeled(report.steps); })) onWheel.raise();
            break;
        case Report::KeyDown:
            if (!world().focus.editsWith(report.key) && (!report.key.again || repeats(report.key.key)))
                onKey.raise(report.key);
            break;
        case Report::Typed: world().focus.typed(report.typed); break;
        case Report::Focus:
            if (focused == report.on) break;
            focused = report.on;
            onFocus.raise(focused);
            break;
    }
}

void Input::begin(int finger, Vec at) {
    finish(finger, at, true);  // its release was lost
    Touch touch{.finger = finger, .began = at, .at = at, .over = world().scene.topAt(at)};
    // Something running further out goes before a nearer receiver that stands still: a tap on a
    // button in a moving list stops the list.
    touch.pressed = nearest(touch.over, [](Receiver& r) { return r.isRunning(); });
    if (!touch.pressed) touch.pressed = nearest(touch.over, [](Receiver&) { return true; });
    fingers.push_back(touch);
    world().focus.pressedElsewhere(touch.over);
    onPress.raise();
    if (touch.pressed) guarded(*touch.pressed, [&] { touch.pressed->pressed(touch); });
}

void Input::follow(Touch& live, Vec at) {
    live.moved = at - live.at;
    live.at = at;
    live.over = world().scene.topAt(at);
    Vec way = at - live.began;
    float unit = world().root()->scale().x;
    // The way is measured from where the finger came down, so slow moves add up too. At a scale of
    // 1.5 it must exceed 18 world units. As long as nobody wants the drag, each further move asks
    // again.
    if (!live.dragging && way.length() > dragStart * unit) {
        Touch touch = live;
        live.dragging = nearest(touch.pressed ? touch.pressed->object : nullptr,
                                [&](Receiver& r) { return r.wantsDrag(touch, way); });
        if (live.dragging) {
            Touch begun = live;
            guarded(*begun.dragging, [&] { begun.dragging->dragBegan(begun); });
        }
    }
    // Copied anew, so that the move that begins a drag is also its first `dragged`.
    Touch touch = live;
    if (touch.dragging) guarded(*touch.dragging, [&] { touch.dragging->dragged(touch); });
}

void Input::finish(int finger, Vec at, bool cancelled) {
    auto found = std::find_if(fingers.begin(), fingers.end(), [&](const Touch& t) { return t.finger == finger; });
    if (found == fingers.end()) return;
    Touch touch = *found;
    // Removed before anyone is called: `touches` no longer lists this finger during the calls
    // below, and cancelling all touches comes to an end.
    fingers.erase(found);
    touch.at = at;
    touch.over = world().scene.topAt(at);
    // The order is released, clicked, dragEnded. If a list took the drag over from a button, the
    // button is released without a click.
    if (auto target = touch.pressed) {
        guarded(*target, [&] { target->released(touch); });
        bool stillThere = touch.over && touch.over->isWithin(target->object);
        if (!cancelled && target && stillThere && (!touch.dragging || touch.dragging == target))
            guarded(*target, [&] { target->clicked(touch); });
    }
    if (touch.dragging) guarded(*touch.dragging, [&] { touch.dragging->dragEnded(touch); });
}
