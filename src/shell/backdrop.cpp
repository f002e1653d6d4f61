#include "platform/show/graphic.h"
#include "platform/world/object.h"
#include "shell/screens.h"

namespace {
constexpr int darkness = 150;

// Darkens what lies under a popup. Of several popups only the one on top does, or it would soon be night.
class Backdrop : public Component {
public:
    void woken() override { Screens::onTopChange.subscribe(this, &Backdrop::follow); }
    void shown() override {
        auto below = Screens::topScreen();
        auto root = below ? below->get<ScreenRoot>() : Ref<ScreenRoot>();
        if (root && !root->isFullScreen()) return;
        image()->setAlpha(0);
        fadeTo(image(), darkness / 255.f, 0.35f);
    }

private:
    Ref<Image> image() const { return object->get<Image>(); }
    void follow(std::string) {
        if (!isTweening(image())) image()->setAlpha(Screens::isOnTop(*this) ? darkness : 0);
    }
};
Registered<Backdrop> registered;
}  // namespace
