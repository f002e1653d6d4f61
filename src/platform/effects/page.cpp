#include "platform/effects/page.h"

#include "platform/world/object.h"
#include "platform/world/world.h"

namespace {
Registered<TurningPage> registered;

// The part of a polygon on the side of the line that `out` points to.
std::vector<Vec> cutBy(const std::vector<Vec>& polygon, Vec onLine, Vec out) {
    auto side = [&](Vec p) { return (p.x - onLine.x) * out.x + (p.y - onLine.y) * out.y; };
    std::vector<Vec> left;
    for (size_t i = 0; i < polygon.size(); ++i) {
        Vec a = polygon[i], b = polygon[(i + 1) % polygon.size()];
        float sa = side(a), sb = side(b);
        if (sa >= 0) left.push_back(a);
        if ((sa >= 0) != (sb >= 0)) left.push_back(a + (b - a) * (sa / (sa - sb)));
    }
    return left;
}
}  // namespace

void TurningPage::show(const Sprite& next) {
    page = next;
    size = object->size();
    turned = 0;
    looksNew();
}

void TurningPage::setTurned(float part) {
    turned = part;
    if (part >= 1) page = {};
    looksNew();
}

void TurningPage::addTo(View& below) {
    if (!page) return;
    View view = below;
    Rect& box = view.box;
    box.min.y = box.max.y - size.y;
    object->isMirrored() ? box.min.x = box.max.x - size.x : box.max.x = box.min.x + size.x;
    // The fold runs from the lower right corner to beyond the upper left one, and leans less and less.
    Vec out = Vec{1, -.45f + .3f * turned};
    out = out / out.length();
    Vec start{box.max.x, box.min.y}, end{box.min.x - box.width() * .1f, box.max.y};
    if (world().isMirrored()) {  // books that are read from the right turn their pages the other way
        out.x = -out.x;
        for (Vec* p : {&start, &end}) p->x = box.min.x + box.max.x - p->x;
    }
    Vec fold = start + (end - start) * turned;

    // What still lies flat: everything on the near side of the fold, through a window turned along it.
    View flat = view;
    float far = box.width() + box.height();
    Affine along = Affine::translation(fold) * Affine{out.x, out.y, -out.y, out.x, 0, 0};
    flat.toPixels = view.toPixels * along;
    flat.clipTo({{-2 * far, -2 * far}, {0, 2 * far}});
    DrawItem front = view.item(Colour{});
    front.clip = flat.clip;
    front.sprite = page;
    view.add(std::move(front), this);

    // What is folded over shows its white back, with a shade along the fold.
    std::vector<Vec> lifted = cutBy({box.min, {box.min.x, box.max.y}, box.max, {box.max.x, box.min.y}}, fold, out);
    if (lifted.size() < 3) return;
    for (Vec& p : lifted) {
        float beyond = (p.x - fold.x) * out.x + (p.y - fold.y) * out.y;
        p -= out * (beyond * 1.7f);  // less than mirrored: it curls up towards the child
    }
    auto fill = [&](std::vector<Vec> points, Colour colour) {
        DrawItem item = view.item(colour);
        item.shape = std::make_shared<Shape>(Shape().polygon(std::move(points)));
        view.add(std::move(item), this);
    };
    std::vector<Vec> shadow = lifted;
    for (Vec& p : shadow) p -= out * 10;
    fill(std::move(shadow), colours::ink.withAlpha(30));
    fill(lifted, {0xFF, 0xFD, 0xF7});
    fill(cutBy(lifted, fold - out * 26, out), {0xD5, 0xE7, 0xF7});
    fill(cutBy(lifted, fold - out * 10, out), {0xE8, 0xF3, 0xFC});
}

const TweenProperty TurningPage::turnedProperty{
    FillFamily, 1, [](Living&) { return TweenValue{0}; },
    [](Living& p, const TweenValue& v) { static_cast<TurningPage&>(p).setTurned(v[0]); }};

TweenHandle turnPage(TurningPage* page, float seconds) {
    return tween(page, TurningPage::turnedProperty, {1}, seconds).ease(Ease::InOutQuad);
}
