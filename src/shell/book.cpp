/*
 * Turns a page from one screen to the next. `wholeScreen` has to be called while the old screen
 * still shows, and `turnPageFrom` once the new one is there, because the picture of the old one is
 * laid over it. A `Leaf` then runs the turning and removes its own object at the end.
 */
#include "shell/book.h"

#include "platform/effects/page.h"
#include "platform/motion/tween.h"
#include "platform/show/snapshot.h"
#include "platform/world/world.h"
#include "shell/audio.h"

namespace {
constexpr float turning = 0.6f;

class Leaf : public Component {
public:
    void fields(Fields&) override {}
    void woken() override { world().onResize.subscribe(this, &Leaf::resized); }
    void started() override { start(turn()); }

private:
    void resized(Vec) { destroy(object); }  // it doesn't fit the next page any more
    // Runs across frames and waits at `co_await` until the page has turned. It needs the
    // `TurningPage` that `turnPageFrom` puts on the same object.
    Sequence turn() {
        Audio::play("page");
        co_await finished(turnPage(&*object->get<TurningPage>(), turning));
        destroy(object);
    }
};
Registered<Leaf> registered;
}  // namespace

// An unwatched world gives an empty sprite, and with that `turnPageFrom` does nothing.
Sprite wholeScreen() { return world().isWatched ? snapshotOf(*world().root()) : Sprite(); }

void turnPageFrom(const Sprite& screen) {
    if (!screen) return;
    Object* leaf = Object::make("Leaf", world().root());
    leaf->fillParent();
    leaf->add<TurningPage>()->show(screen);
    leaf->add<Layer>()->setHeight(9);  // the frame of the keys lies on the next page
    leaf->add<Leaf>();
}
