/*
 * Waits for pressed() after a press that press() accepts, and only then calls Device::quit; a
 * refused press leaves the popup open.
 */
#include "platform/device/device.h"
#include "shell/gate.h"
#include "shell/screens.h"

// Asks before the game closes.
class QuitPopup : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("onYes", &QuitPopup::onYes);
    }
    Sequence onYes(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        Device::quit();
    }
};
static Registered<QuitPopup> registered;
