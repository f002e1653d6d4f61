/*
 * Scrolls a content object behind a window, by finger, wheel or call. An offset says how far it is
 * scrolled, from 0 at the start to room() at the end, and setOffset() is where the content is
 * moved and `moved` is told. Dragging measures a speed, dragEnded() lets it run on, and frame()
 * slows it and pulls it to its resting place. `kept` and `keptPart` remember the place as a share
 * of the room or as a part to be seen, for goBack() after a resize.
 */
#include "platform/control/scroll.h"

#include <cmath>

#include "platform/show/graphic.h"
#include "platform/world/world.h"

namespace {
Registered<ScrollView> registered;
constexpr float wheelStep = 90, slowing = 0.03f, overshoot = 0.4f;  // slowing: what is left of the speed after a second

class ScrollBar : public Graphic {
public:
    ScrollBar() {
        tint = {0x7F, 0x91, 0xB5, 150};
        takesTaps = false;
    }
    void fields(Fields&) override {}
    void addTo(View& view) override {
        constexpr float width = 6, least = 40, margin = 2;
        auto scroll = object->getAbove<ScrollView>();
        // Clamped because the content can be pulled past its ends, while the bar stays within the
        // window's height.
        float part = scroll->partSeen(), way = std::clamp(scroll->position().y, 0.f, 1.f);
        if (part > 0.995f) return;
        static const Sprite track = Sprite::named("track");
        const Rect window = object->rect();
        const auto cut = scroll->object->get<Cut>();
        constexpr float clear = 10;  // of what it stands beside
        const float beside = cut ? std::clamp(cut->edge + cut->side - margin, 0.f, clear) : 0;
        const float left = object->isMirrored() ? window.min.x - beside : window.max.x + beside - width;
        // In a window 400 high, half the content seen gives 200, and a twentieth gives 40 instead
        // of 20. A window lower than 40 is filled by it.
        float length = std::max(std::min(least, window.height()), window.height() * part);
        float top = window.max.y - way * (window.height() - length);
        DrawItem item = view.item(tint);
        item.sprite = track;
        item.look.mode = SpriteLook::Sliced;
        item.box = {{left, top - length}, {left + width, top}};
        view.add(std::move(item), this);
    }
};
Registered<ScrollBar> registeredBar;

float rowFrom(const std::vector<float>& rows, float offset) {
    constexpr float tolerance = 1.5f;  // rows may fill the window exactly
    // Needs the rows from top to bottom. With rows at 0, 100, 200 an offset of 150 gives 200, but
    // 101 still gives 100.
    auto next = std::ranges::find_if(rows, [&](float row) { return row > offset - tolerance; });
    return next == rows.end() ? offset : *next;
}

float nearestRow(const std::vector<float>& rows, float offset) {
    auto distance = [&](float row) { return std::abs(row - offset); };
    return rows.empty() ? offset : *std::ranges::min_element(rows, {}, distance);
}

// Signed: with room 300, -20 gives -20, 330 gives 30, and all between gives 0.
float beyond(float offset, float room) { return offset < 0 ? offset : offset > room ? offset - room : 0; }
}  // namespace

void ScrollView::fields(Fields& f) {
    f("content", content);
    f.may("across", across);
    f.may("down", down);
}

void ScrollView::woken() {
    world().onResize.subscribe(this, &ScrollView::resized);
    if (!down) return;
    Object* bar = Object::make("ScrollBar", object);
    // It belongs to the window and not to the content, so it stays while that moves.
    bar->fillParent();
    bar->add<ScrollBar>();
}

float ScrollView::partSeen() const {
    float all = content->size().y * content->scale().y;
    return all > 0 ? std::min(1.f, object->size().y / all) : 1;
}

std::vector<float> ScrollView::rowOffsets() const {
    std::vector<float> offsets;
    for (const Object* row : content->children())
        if (row->isActive())
            offsets.push_back((content->rect().max.y - row->position().y - row->rect().max.y) * content->scale().y);
    return offsets;
}

Vec ScrollView::room() const {
    Vec more = content->size() * content->scale() - object->size();
    // The end must be the start of a row too: ten rows of 100 in a window of 350 leave 650, which
    // becomes 700.
    if (wholeRows && more.y > 0) more.y = rowFrom(rowOffsets(), more.y);
    return {across ? std::max(0.f, more.x) : 0, down ? std::max(0.f, more.y) : 0};
}

Vec ScrollView::offset() const {
    Rect window = object->rect(), inside = content->rect();
    Vec at = content->position();
    // Grows as the content goes left or up; y points up, hence the opposite signs here and in
    // setOffset().
    return {window.min.x - (at.x + inside.min.x * content->scale().x),
            at.y + inside.max.y * content->scale().y - window.max.y};
}

void ScrollView::setOffset(Vec to) {
    Vec change = to - offset();
    if (!across) change.x = 0;
    if (!down) change.y = 0;
    if (change == Vec{}) return;
    content->setPosition(content->position() + Vec{-change.x, change.y});
    moved(object);
}

void ScrollView::keepPlace() {
    if (room() == Vec{}) return;  // what fits now may be scrolled again when it is turned back
    kept = Rect{{}, {1, 1}}.nearest(position());
    keptPart = nullptr;
}

Vec ScrollView::position() const {
    Vec r = room(), at = offset();
    return {r.x > 0 ? at.x / r.x : 0, r.y > 0 ? at.y / r.y : 0};
}
void ScrollView::setPosition(Vec position) {
    stop();
    setOffset(room() * position);
    // Kept as asked for, even if there is no room now, so that goBack() can use it when there is.
    kept = position;
    keptPart = nullptr;
}

void ScrollView::show(const Object& part) {
    stop();
    setOffset(offsetFor(part));
    keepPlace();
    // Has to come after keepPlace(), which forgets the part.
    keptPart = &part;
}

Vec ScrollView::offsetFor(const Object& part) const {
    Rect window = object->rect();
    Affine here = object->toWorld().inverse() * part.toWorld();
    Rect box = here.boundsOf(part.rect());
    Vec to = offset();
    // Moves only as far as needed. Of a part larger than the window, the left and upper edges are
    // tested first and win.
    if (box.min.x < window.min.x)
        to.x += box.min.x - window.min.x;
    else if (box.max.x > window.max.x)
        to.x += box.max.x - window.max.x;
    if (box.max.y > window.max.y)
        to.y -= box.max.y - window.max.y;
    else if (box.min.y < window.min.y)
        to.y -= box.min.y - window.min.y;
    // Rounds onward to the next row, since going back could push a part at the lower edge out
    // again.
    if (wholeRows && to.y > 0) to.y = rowFrom(rowOffsets(), to.y);
    return Rect{{}, room()}.nearest(to);
}

Vec ScrollView::restFrom(Vec offset) const {
    if (wholeRows) offset.y = nearestRow(rowOffsets(), offset.y);
    return Rect{{}, room()}.nearest(offset);
}

void ScrollView::glideFrom(Vec offset) {
    // Read before the jump: a glide starts at the given offset and ends where the content stands
    // now.
    restsAt = this->offset().y;
    setOffset(offset);
    runs = glides = true;
}

void ScrollView::stop() {
    // In a glide the content is away from its real place, so it goes there at once; an ordinary
    // run just halts.
    if (runs && glides) setOffset({offset().x, restsAt});
    speed = {};
    runs = glides = false;
}

void ScrollView::resized(Vec) {
    stop();  // or it would keep another place first
    after(0, &ScrollView::goBack);
}

void ScrollView::goBack() {
    // `kept` isn't written here, so resizing back and forth doesn't make the place drift. The
    // part, if there is one, has the last word.
    setOffset(restFrom(room() * kept));
    if (keptPart) setOffset(offsetFor(*keptPart));
}

void ScrollView::comeBack() {
    restsAt = restFrom(offset()).y;
    runs = true;
}

bool ScrollView::isRunning() const {
    constexpr float seen = 100;
    return runs && !glides && speed.length() > seen;
}

bool ScrollView::wantsDrag(const Touch&, Vec way) {
    Vec r = room();
    return std::abs(way.x) > std::abs(way.y) ? r.x > 0 : r.y > 0;
}

// One frame back, so that the first movement is divided by a frame's time and not by nearly
// nothing.
void ScrollView::dragBegan(const Touch&) { movedAt = world().time() - world().frameSeconds(); }

bool ScrollView::isLedBy(const Touch& touch) const {
    const std::vector<Touch>& all = world().input.touches();
    auto drags = [&](const Touch& each) { return each.dragging == this; };
    // Of several fingers on the view the last in the list leads; if each moved the content, their
    // ways would add up. One of them must be dragging this view.
    return std::find_if(all.rbegin(), all.rend(), drags)->finger == touch.finger;
}

void ScrollView::dragged(const Touch& touch) {
    if (!isLedBy(touch)) return;
    runs = glides = false;  // a finger on a part of it has taken it while it ran out
    Affine here = object->toWorld().inverse();
    Vec way = here(touch.at) - here(touch.at - touch.moved);
    Vec r = room(), at = offset(), to{at.x - way.x, at.y + way.y};
    if (beyond(to.x, r.x) != 0) to.x = at.x - way.x * overshoot;  // it pulls back
    if (beyond(to.y, r.y) != 0) to.y = at.y + way.y * overshoot;
    // At least 4 ms, or two movements at almost the same time would give an enormous speed.
    auto passed = static_cast<float>(std::max(0.004, world().time() - movedAt));
    movedAt = world().time();
    // Smoothed over several movements: from rest, 10 units in 0.02 s are 500 a second and count as
    // 300, the next such movement makes it 420.
    speed = speed * .4f + (to - at) / passed * .6f;
    setOffset(to);
    keepPlace();
}

void ScrollView::dragEnded(const Touch&) {
    constexpr float runsOn = 0.3f;                   // seconds at its speed
    if (world().time() - movedAt > 0.1) speed = {};  // the finger had stopped
    // Where it would be after 0.3 s: from 120 at speed 500 that is 270, and with whole rows 100
    // apart it rests at 300.
    restsAt = restFrom(offset() + speed * runsOn).y;
    runs = true;
}

void ScrollView::frame() {
    auto passed = static_cast<float>(world().frameSeconds());
    Vec r = room(), at = offset();
    // Whole rows and glides are drawn to `restsAt` all the time, anything else only from beyond
    // its ends.
    Vec over{beyond(at.x, r.x), wholeRows || glides ? at.y - restsAt : beyond(at.y, r.y)};
    // A power of the time passed, so the slowing is the same at any frame rate.
    speed = speed * std::pow(slowing, passed);
    // At 60 frames a second this is 12, a fifth of the way each frame; at 0.1 s it is 4, two
    // fifths, which is the most.
    const float pull = std::min(12.f, 0.4f / passed);  // after a long frame it would shoot past its place
    if (over.x != 0) speed.x = -over.x * pull;
    if (over.y != 0) speed.y = -over.y * pull;
    bool rests = speed.length() < 12 && over.length() < 1;
    // Close and slow enough, it takes the exact place, or it would creep towards it for long.
    const Vec to = rests ? at - over : at + speed * passed;
    if (to != at) setOffset(to);
    // The offsets of a glide are only passed through and mustn't become the place to return to.
    if (to != at && !glides) keepPlace();
    runs = !rests;
    glides = glides && runs;
}

bool ScrollView::wheeled(Vec steps) {
    const Vec at = offset(), to = restFrom(at + Vec{steps.x, -steps.y} * wheelStep);
    // Before stop(), so a wheel that can't move anything leaves a run as it is.
    if (to == at) return false;
    stop();
    setOffset(to);
    keepPlace();
    return true;
}
