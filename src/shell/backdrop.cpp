#include "platform/show/graphic.h"
#include "platform/world/object.h"
#include "platform/world/world.h"
#include "shell/screens.h"

namespace {
constexpr float slowly = 0.35f;

// Darkens what lies under a popup, as slowly as the popup comes: at once it would blink. Of several popups only the one
// on top does, or it would soon be night. Where one goes as another comes, it stays dark.
class Backdrop : public Component {
public:
    void woken() override {
        Screens::onTopChange.subscribe(this, &Backdrop::follow);
        image()->setAlpha(0);
        darken(true, lastGone == world().frameNumber() ? 0 : slowly);
    }
    void hidden() override {
        if (isOnTop) lastGone = world().frameNumber();
    }

private:
    static inline int lastGone = 0;

    Ref<Image> image() const { return object->get<Image>(); }
    void darken(bool on, float seconds) { fadeTo(image(), on ? 150 / 255.f : 0, seconds); }
    void follow(std::string) {
        const bool wasOnTop = std::exchange(isOnTop, Screens::isOnTop(*this));
        if (isOnTop != wasOnTop) darken(isOnTop, isOnTop ? 0 : slowly);  // what lay above it is gone at once
    }
    bool isOnTop = true;
};
Registered<Backdrop> registered;

// On the frame of a popup that isn't seen behind what it opens.
class GivesWay : public Component {
public:
    void woken() override { Screens::onTopChange.subscribe(this, &GivesWay::follow); }

private:
    void follow(std::string) {
        const bool isOnTop = Screens::isOnTop(*this);
        fadeTo(object->get<Fade>(), isOnTop, isOnTop ? 0 : slowly);
    }
};
Registered<GivesWay> registeredFrame;
}  // namespace
