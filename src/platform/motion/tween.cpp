/*
 * Leads properties of living things to their values, frame by frame. Making a tween adds it to the
 * world's list and returns a handle that holds only its number, so each later setting looks the
 * tween up again. Once the delay is over, begin reads the start value and ends the rivals, and
 * advance then writes a value in each step until the rounds are done. Whatever ends a tween only
 * marks it; step removes the marked ones after its loop.
 */
#include "platform/motion/tween.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "platform/data/random.h"
#include "platform/world/world.h"

struct Tween {
    std::uint64_t number;
    Ref<Living> target;
    TweenProperty property;
    // `last` serves only tweens with stops: a value that differs from it was set by someone else
    // in the meantime.
    TweenValue from{}, to{}, last{};  // last: what it has set
    struct Stop {
        float at;  // of its length, 0 to 1
        TweenValue offset;
    };
    std::vector<Stop> stops;  // a punch, a shake, a path: offsets from where it began, in place of `to`
    bool curved = false;      // smoothly through the stops

    float length, delay = 0;
    // Counts from the making, so the delay is part of it. The movement itself is at passed -
    // delay.
    double passed = 0;
    int rounds = 1;  // -1: without end
    Ease ease = Ease::OutQuad;
    bool swings = false, hasFrom = false;
    bool begun = false, ended = false;
    int madeIn = 0;  // the frame: it doesn't move before the next one
    std::string id;
    Callback<> atStart, atEnd;
};

struct TweenAccess {
    static auto& all() { return world().tweens.all; }
    // An ended tween counts as gone although it may stay in the list until step clears it. Its
    // handle then changes nothing and reports that it isn't running.
    static Tween* find(std::uint64_t number) {
        for (const auto& tween : all())
            if (tween->number == number && !tween->ended) return tween.get();
        return nullptr;
    }
    // The reference outlives growth of the list, because the list holds pointers. Without a target
    // it throws before anything is added, and negative seconds become zero.
    static Tween& make(Living* target, const TweenProperty& property, float seconds) {
        if (!target) throw Missing("nothing there to move");
        auto tween = std::make_unique<Tween>();
        tween->number = ++world().tweens.lastNumber;
        tween->target = target;
        tween->property = property;
        tween->length = std::max(0.f, seconds);
        tween->madeIn = world().frameNumber();
        all().push_back(std::move(tween));
        return *all().back();
    }
};

namespace {
auto& all() { return TweenAccess::all(); }

TweenValue sum(const TweenValue& a, const TweenValue& b, float factor = 1) {
    TweenValue result;
    for (int i = 0; i < 4; ++i) result[i] = a[i] + b[i] * factor;
    return result;
}
TweenValue mixed(const TweenValue& a, const TweenValue& b, float part) {
    TweenValue result;
    for (int i = 0; i < 4; ++i) result[i] = a[i] + (b[i] - a[i]) * part;
    return result;
}

// Needs at least two stops. swingStops gives three or more, and moveAlong puts the start before a
// path that isn't empty.
TweenValue offsetAt(const Tween& tween, float part) {
    const auto& stops = tween.stops;
    size_t next = 1;
    while (next + 1 < stops.size() && stops[next].at < part) ++next;
    const auto &a = stops[next - 1], &b = stops[next];
    // Two stops at the same moment would divide by zero; the later one counts as reached.
    float within = b.at > a.at ? std::clamp((part - a.at) / (b.at - a.at), 0.f, 1.f) : 1;
    if (!tween.curved) return mixed(a.offset, b.offset, eased(Ease::OutQuad, within));
    // The first and the last stop have no neighbour beyond them and stand in for it themselves.
    const auto &before = stops[next > 1 ? next - 2 : 0].offset,
               &after = stops[std::min(next + 1, stops.size() - 1)].offset;
    TweenValue result;
    for (int i = 0; i < 4; ++i) {  // Catmull-Rom
        float t = within, p0 = before[i], p1 = a.offset[i], p2 = b.offset[i], p3 = after[i];
        result[i] = .5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t +
                           (3 * p1 - p0 - 3 * p2 + p3) * t * t * t);
    }
    return result;
}

// Where it ends if nothing stops it; what swings for ever, where it began.
TweenValue endOf(const Tween& tween) {
    if (!tween.stops.empty()) return sum(tween.from, tween.stops.back().offset);
    // An even number of rounds ends at the start, an odd one at the far value. -1 % 2 is -1, so
    // endless swinging falls under the start too.
    return tween.swings && tween.rounds % 2 != 1 ? tween.from : tween.to;
}

void begin(Tween& tween) {
    tween.begun = true;
    // `last` is set along with `from`, so that the first step of a punch doesn't take the object
    // for moved by others.
    if (!tween.hasFrom) tween.from = tween.last = tween.property.get(*tween.target);
    const bool isPunch = !tween.stops.empty() && !tween.curved;
    for (const auto& other : all()) {
        // Only rivals already begun end here. One still waiting for its delay stays, and ends this
        // one when its own turn comes.
        if (other.get() == &tween || !other->begun || other->ended || other->target.get() != tween.target.get() ||
            other->property.family != tween.property.family || !(other->property.axes & tween.property.axes))
            continue;
        other->ended = true;
        // A punch that catches a scale on its way from 1 to 2 at 1.5 swings around 2, not around
        // the halfway value. `last` stays at 1.5, which keeps advance from replacing this start.
        if (isPunch && other->property.get == tween.property.get) tween.from = endOf(*other);  // it comes back to there
    }
    tween.atStart();
}

void advance(Tween& tween, double seconds) {
    // A tween made by a callback is reached by the same loop of step, and without this check it
    // would take the time of a frame in which it didn't exist yet.
    if (tween.madeIn != world().frameNumber()) tween.passed += seconds;
    if (tween.passed < tween.delay) return;
    if (!tween.begun) begin(tween);
    // Asked again after begin, because atStart may have stopped the tween or removed its target.
    if (!tween.target || tween.ended) return;

    double moved = tween.passed - tween.delay;
    // Zero length is done at once, even with endless rounds. That also keeps the two lines below
    // from dividing by zero.
    bool done = tween.length == 0 || (tween.rounds >= 0 && moved >= static_cast<double>(tween.length) * tween.rounds);
    double round = done ? std::max(0, tween.rounds - 1) : std::floor(moved / tween.length);
    float part = done ? 1 : static_cast<float>(moved / tween.length - round);
    // Odd rounds run backwards. With length 2 and 2.5 seconds moved, round is 1 and part 0.25,
    // turned to 0.75. At the end of 6 rounds, round is 5 and part 1 becomes 0, the start.
    if (tween.swings && static_cast<long long>(round) % 2 == 1) part = 1 - part;
    part = eased(tween.ease, part);
    if (tween.stops.empty()) {
        tween.property.set(*tween.target, mixed(tween.from, tween.to, part));
    } else {
        // A punch goes on around the place that a turned window gives to its object.
        TweenValue now = tween.property.get(*tween.target);
        // A path is left out: its offsets belong to the start that moveAlong measured.
        if (!tween.curved && now != tween.last) tween.from = now;
        tween.property.set(*tween.target, sum(tween.from, offsetAt(tween, part)));
        // Read back instead of keeping the value written, so that rounding in the property doesn't
        // look like a move by someone else in the next step.
        tween.last = tween.property.get(*tween.target);
    }
    if (!done) return;
    // Marked before the callback, which therefore finds the tween no longer running and may start
    // a new one on the same property.
    tween.ended = true;
    tween.atEnd();
}

TweenHandle handed(Tween& tween) { return TweenHandle(tween.number); }

// Holds only for targets that are Objects. The properties below stay within this file, and the
// functions that use them take an Object.
Object& object(Living& living) { return static_cast<Object&>(living); }

// Bits, so that a shared axis shows in an and: x and y give 0 and run side by side, while both
// meets either of them. Places on the parent and in the world share a family and so end each
// other.
constexpr unsigned x = 1, y = 2, both = 3;
const TweenProperty anchored{PositionFamily, both,
                             [](Living& o) {
                                 Vec v = object(o).anchoredPosition();
                                 return TweenValue{v.x, v.y};
                             },
                             [](Living& o, const TweenValue& v) {
                                 object(o).setAnchoredPosition({v[0], v[1]});
                             }};
// A single axis always travels in slot 0, here and for y. The other coordinate is read afresh at
// each write, so a tween on it isn't undone.
const TweenProperty anchoredX{PositionFamily, x, [](Living& o) { return TweenValue{object(o).anchoredPosition().x}; },
                              [](Living& o, const TweenValue& v) {
                                  object(o).setAnchoredPosition({v[0], object(o).anchoredPosition().y});
                              }};
const TweenProperty anchoredY{PositionFamily, y, [](Living& o) { return TweenValue{object(o).anchoredPosition().y}; },
                              [](Living& o, const TweenValue& v) {
                                  object(o).setAnchoredPosition({object(o).anchoredPosition().x, v[0]});
                              }};
const TweenProperty inWorld{PositionFamily, both,
                            [](Living& o) {
                                Vec v = object(o).worldPosition();
                                return TweenValue{v.x, v.y};
                            },
                            [](Living& o, const TweenValue& v) {
                                object(o).setWorldPosition({v[0], v[1]});
                            }};
const TweenProperty scale{ScaleFamily, both,
                          [](Living& o) {
                              return TweenValue{object(o).scale().x, object(o).scale().y};
                          },
                          [](Living& o, const TweenValue& v) {
                              object(o).setScale({v[0], v[1]});
                          }};
const TweenProperty rotation{RotationFamily, x, [](Living& o) { return TweenValue{object(o).rotation()}; },
                             [](Living& o, const TweenValue& v) { object(o).setRotation(v[0]); }};
const TweenProperty size{SizeFamily, both,
                         [](Living& o) {
                             return TweenValue{object(o).sizeDelta().x, object(o).sizeDelta().y};
                         },
                         [](Living& o, const TweenValue& v) {
                             object(o).setSizeDelta({v[0], v[1]});
                         }};

// The ways get shorter, and the times with them, so that it swings ever more gently.
std::vector<Tween::Stop> swingStops(float seconds, int vibrato,
                                    const std::function<TweenValue(int step, float left)>& offset) {
    // At least two steps, so that one stop lies away from the start before the return. 0.05
    // seconds at 10 a second would give 0.
    int count = std::max(2, static_cast<int>(static_cast<float>(vibrato) * seconds));
    std::vector<Tween::Stop> stops{{0, {}}};
    float total = 0;
    for (int i = 1; i <= count; ++i) total += static_cast<float>(i);
    float at = 0;
    for (int i = 0; i < count; ++i) {
        at += static_cast<float>(i + 1) / total;
        // The last stop is set to exactly 1 and to no offset. Rounding in the sum can't leave it
        // short, and the object ends where it started.
        bool last = i == count - 1;
        stops.push_back(
            {last ? 1 : at, last ? TweenValue{} : offset(i, 1 - static_cast<float>(i) / static_cast<float>(count))});
    }
    return stops;
}

TweenHandle punch(Object* object, const TweenProperty& property, Vec strength, float seconds, int vibrato,
                  float elasticity) {
    Tween& tween = TweenAccess::make(object, property, seconds);
    // Linear over the whole, because offsetAt already eases each single way.
    tween.ease = Ease::Linear;
    tween.stops = swingStops(seconds, vibrato, [&](int step, float left) {
        // Even steps go along the strength, odd ones against it. Strength 20, elasticity 0.5 and
        // four steps give 20, -7.5, 10 and 0.
        float way = left * (step % 2 == 0 ? 1 : -elasticity);
        return TweenValue{strength.x * way, strength.y * way};
    });
    return handed(tween);
}

// `scatter`: by how many degrees it may miss the way back.
TweenHandle shake(Object* object, const TweenProperty& property, Vec strength, float seconds, float scatter) {
    constexpr int perSecond = 10;
    Tween& tween = TweenAccess::make(object, property, seconds);
    tween.ease = Ease::Linear;
    float angle = dice().between(0.f, 360.f);
    tween.stops = swingStops(seconds, perSecond, [&](int, float left) {
        // The angle carries over from step to step, so each way leads roughly back across the
        // middle. With scatter 0 it turns by exactly 180 degrees.
        angle += 180 + dice().between(-scatter, scatter);
        Vec way = Vec::towards(angle) * left;
        // On one axis only the sign of the direction counts; otherwise a random angle near the
        // upright would leave hardly any movement.
        if (strength.y == 0) way.x = std::copysign(left, way.x);
        return TweenValue{way.x * strength.x, way.y * strength.y};
    });
    return handed(tween);
}
}  // namespace

// --- making them ---

TweenHandle tween(Living* target, const TweenProperty& property, TweenValue to, float seconds) {
    Tween& tween = TweenAccess::make(target, property, seconds);
    tween.to = to;
    // The value is there before this returns, but the tween stays in the list until a step
    // completes it, so a callback given through `then` is still called.
    if (tween.length == 0) {
        begin(tween);
        property.set(*target, to);
    }
    return handed(tween);
}

TweenHandle moveTo(Object* o, Vec to, float seconds) { return tween(o, anchored, {to.x, to.y}, seconds); }
TweenHandle moveXTo(Object* o, float to, float seconds) { return tween(o, anchoredX, {to}, seconds); }
TweenHandle moveYTo(Object* o, float to, float seconds) { return tween(o, anchoredY, {to}, seconds); }
TweenHandle moveInWorldTo(Object* o, Vec to, float seconds) { return tween(o, inWorld, {to.x, to.y}, seconds); }
TweenHandle scaleTo(Object* o, Vec to, float seconds) { return tween(o, scale, {to.x, to.y}, seconds); }
TweenHandle scaleTo(Object* o, float to, float seconds) { return tween(o, scale, {to, to}, seconds); }
TweenHandle turnTo(Object* o, float to, float seconds) { return tween(o, rotation, {to}, seconds); }
TweenHandle resizeTo(Object* o, Vec to, float seconds) { return tween(o, size, {to.x, to.y}, seconds); }

TweenHandle moveAlong(Object* object, std::vector<Vec> places, float seconds) {
    if (places.empty()) throw std::invalid_argument("a path without places");
    Tween& tween = TweenAccess::make(object, anchored, seconds);
    // Read only after make, which has thrown if there is no object.
    Vec start = object->anchoredPosition();
    places.insert(places.begin(), start);
    float total = 0, at = 0;
    for (size_t i = 1; i < places.size(); ++i) total += (places[i] - places[i - 1]).length();
    for (size_t i = 0; i < places.size(); ++i) {
        if (i > 0) at += (places[i] - places[i - 1]).length();
        Vec offset = places[i] - start;
        // Stops lie by distance, so that long and short ways go at the same pace: ways of 30 and
        // 10 give 0, 0.75 and 1. If all places coincide, total is 0 and nothing is divided.
        tween.stops.push_back({total > 0 ? at / total : 1, {offset.x, offset.y}});
    }
    tween.from = {start.x, start.y};
    // hasFrom keeps the start measured here even if a delay follows, since the offsets count from
    // it.
    tween.hasFrom = tween.curved = true;
    return handed(tween);
}

TweenHandle punchPosition(Object* o, Vec strength, float seconds, int vibrato, float elasticity) {
    return punch(o, anchored, strength, seconds, vibrato, elasticity);
}
TweenHandle punchScale(Object* o, Vec strength, float seconds, int vibrato, float elasticity) {
    return punch(o, scale, strength, seconds, vibrato, elasticity);
}
TweenHandle shakePosition(Object* o, Vec strength, float seconds) { return shake(o, anchored, strength, seconds, 90); }
TweenHandle shakeRotation(Object* o, float degrees, float seconds) {
    return shake(o, rotation, {degrees, 0}, seconds, 0);
}

// --- telling them ---

template <class Change>
static TweenHandle changed(const TweenHandle& handle, std::uint64_t number, Change change) {
    if (Tween* tween = TweenAccess::find(number)) change(*tween);
    return handle;
}

TweenHandle TweenHandle::ease(Ease ease) const {
    return changed(*this, number, [&](Tween& t) { t.ease = ease; });
}
TweenHandle TweenHandle::delay(float seconds) const {
    return changed(*this, number, [&](Tween& t) {
        t.delay = seconds;
        if (!t.begun) return;
        t.property.set(*t.target, t.from);  // it had no length and has jumped already
        // It begins anew after the delay and reads its start again, which is why the old value has
        // to be back first. Rivals it has already ended stay ended.
        t.begun = false;
    });
}
TweenHandle TweenHandle::from(TweenValue value) const {
    return changed(*this, number, [&](Tween& t) {
        t.from = value;
        t.hasFrom = true;
        // The order in a chain matters: `from` before `delay` shows the value at once, `delay`
        // before `from` leaves the old one until the start.
        if (t.delay == 0 && !t.begun) t.property.set(*t.target, value);  // not one frame of the old one
    });
}
TweenHandle TweenHandle::swings(int times) const {
    return changed(*this, number, [&](Tween& t) {
        t.rounds = times;
        t.swings = true;
    });
}
TweenHandle TweenHandle::named(std::string id) const {
    return changed(*this, number, [&](Tween& t) { t.id = std::move(id); });
}
TweenHandle TweenHandle::calling(Callback<> call, bool atStart) const {
    // There is one place for each kind of call, so a second `then` replaces the first.
    return changed(*this, number, [&](Tween& t) { (atStart ? t.atStart : t.atEnd) = call; });
}
bool TweenHandle::isRunning() const { return TweenAccess::find(number); }

void stopTweens(const Living* target) {
    // Only marks, because a callback may call this while step is still going through the list.
    for (const auto& tween : all())
        if (tween->target.get() == target) tween->ended = true;
}
void stopTweens(std::string_view id) {
    for (const auto& tween : all())
        if (tween->id == id) tween->ended = true;
}
bool isTweening(const Living* target) {
    return std::any_of(all().begin(), all().end(),
                       [&](const auto& t) { return !t->ended && t->target.get() == target; });
}

// --- all of them ---

Tweens::Tweens() = default;
// Stands here because destroying the list needs the whole Tween, which the header only declares.
Tweens::~Tweens() = default;

bool Tweens::areMoving() const {
    // A tween with an end counts even while it waits or its object is hidden.
    return std::ranges::any_of(all,
                               [](const auto& t) { return t->rounds >= 0 || (t->target && t->target->isShown()); });
}

void Tweens::step(double seconds) {
    // By index, with the size asked anew each time: a new tween can make the list move and would
    // break an iterator.
    for (size_t i = 0; i < all.size(); ++i) {  // callbacks may bring more
        Tween& tween = *all[i];
        if (!tween.target || tween.ended) continue;
        // One that fails is ended, so it doesn't fail again in every frame.
        if (!guarded(*tween.target, [&] { advance(tween, seconds); })) tween.ended = true;
    }
    std::erase_if(all, [](const auto& tween) { return tween->ended || !tween->target; });
}
