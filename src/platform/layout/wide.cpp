/*
 * Gives objects a second place for wide screens and shrinks those that don't fit their parent.
 * Wide keeps the upright placing when woken, and follow chooses between the two on showing and on
 * each resize; Long overrides that choice only when arrange is called.
 */
#include "platform/layout/wide.h"

#include "platform/template/template.h"
#include "platform/world/world.h"

static Registered<Wide> registered;
static Registered<Long> registeredLong;
static Registered<FitsIn> fits;

void OtherPlace::fields(Fields& f) {
    f.may("to", to);
    f.may("at", at);
    f.may("size", size);
    f.may("edges", edges);
    f.may("scale", scale);
    f.may("hidden", isHidden);
}

Placing OtherPlace::placing() const {
    Placing placing = placingOn(to, at, size, edges);
    placing.scale = isHidden ? Vec{} : Vec{scale, scale};
    return placing;
}

void Long::arrange(const Object& screen, bool isLong) {
    for (Long* each : screen.allBelow<Long>(true))
        isLong ? each->object->setPlacing(each->placing()) : each->object->get<Wide>()->follow();
}

bool Wide::isNow() { return world().pixels().x > world().pixels().y; }

void Wide::woken() {
    upright = object->placing();
    known = true;
    world().onResize.subscribe(this, &Wide::resized);
}

void Wide::follow() {
    if (known) object->setPlacing(isNow() ? placing() : upright);
}

void FitsIn::fields(Fields& f) {
    f.may("above", above);
    f.may("below", below);
    f.may("aside", aside);
    f.may("grows", grows);
}

void FitsIn::woken() { world().onResize.subscribe(this, &FitsIn::resized); }

void FitsIn::follow() {
    // With room 300 by 600, size 380 by 300 and aside 10, wanted is 400 by 300 and scale 0.75.
    // Growing then gives 380 by 800, which yields 0.75 again, so repeated calls change nothing.
    const Vec room = object->parent()->size(), around{2 * aside, above + below}, wanted = object->size() + around;
    const float scale = std::min({1.f, room.x / wanted.x, room.y / wanted.y});
    if (grows && !Wide::isNow()) object->setSize(room / scale - around);
    object->setScale(scale);
    object->setAnchoredPosition({0, (below - above) / 2 * scale});
}
