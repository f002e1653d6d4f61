#include "platform/layout/wide.h"

#include "platform/template/template.h"
#include "platform/world/world.h"

static Registered<Wide> registered;
static Registered<FitsHeight> fits;

void Wide::fields(Fields& f) {
    f.may("to", to);
    f.may("at", at);
    f.may("size", size);
    f.may("edges", edges);
    f.may("scale", scale);
    f.may("hidden", isHidden);
}

bool Wide::isNow() { return world().pixels().x > world().pixels().y; }

void Wide::woken() {
    upright = object->placing();
    known = true;
    world().onResize.subscribe(this, &Wide::resized);
}

void Wide::follow() {
    if (!known) return;
    Placing placing = isNow() ? placingOn(to, at, size, edges) : upright;
    if (isNow()) placing.scale = {scale, scale};
    if (isNow() && isHidden) placing.scale = {};
    object->setPlacing(placing);
}

void FitsHeight::fields(Fields& f) {
    f.may("above", above);
    f.may("below", below);
}

void FitsHeight::woken() { world().onResize.subscribe(this, &FitsHeight::resized); }

void FitsHeight::follow() {
    float room = object->parent()->size().y, high = object->size().y + above + below,
          scale = std::min(1.f, room / high);
    object->setScale(scale);
    object->setAnchoredPosition({0, (below - above) / 2 * scale});
}
