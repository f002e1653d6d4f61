// The stage in a web page. web/page/window.js reports what happens there, and shows the picture.
#include "platform/app/window.h"

#include <emscripten.h>

#include <algorithm>
#include <array>

#include "platform/app/stage.h"
#include "platform/control/field.h"
#include "platform/data/files.h"
#include "platform/device/device.h"
#include "platform/show/text.h"

namespace {
constexpr double early = 0.004;  // that a screen may be; a quick one gets every second frame
Stage* theStage = nullptr;
double waited = 0;
bool showsKeyboard = false, isTurned = false;

Input& input() { return world().input; }

// A canvas wants red where the picture has blue. A few rows at a time: new memory is slow.
void show(const PixelRect& area) {
    static std::array<std::uint32_t, 0x20000> pixels;
    const Picture& picture = theStage->lastPicture();
    const int wide = area.right - area.left, most = std::max(1, static_cast<int>(pixels.size()) / wide);
    for (int top = area.top; top < area.bottom; top += most) {
        const int high = std::min(most, area.bottom - top);
        std::uint32_t* to = pixels.data();
        for (int y = top; y < top + high; ++y, to += wide) {
            const std::uint32_t* from = picture.row(y) + area.left;
            for (int x = 0; x < wide; ++x)
                to[x] = 0xff000000 | (from[x] & 0xff00) | (from[x] >> 16 & 0xff) | (from[x] & 0xff) << 16;
        }
        EM_ASM({Module.show($0, $1, $2, $3, $4)}, pixels.data(), area.left, top, wide, high);
    }
}

TextField* editedField() {
    auto field = dynamic_cast<TextField*>(world().focus.chosen().get());
    return field && field->isEditing() ? field : nullptr;
}

void play() {
    for (const PixelRect& area : theStage->frame(std::exchange(waited, 0))) show(area);
    if (theStage->showsNewScreen()) EM_ASM({Module.seen()});
}

// The page has a field of its own at the same place: there it calls for the keyboard.
void followField() {
    static Rect known;
    TextField* field = input().wantsText() ? editedField() : nullptr;
    if (std::exchange(showsKeyboard, field != nullptr) != showsKeyboard) {
        if (field)
            EM_ASM({Module.write(UTF8ToString($0), $1)}, field->value().c_str(), field->isReplaced());
        else
            EM_ASM({Module.endWriting()});
    }
    if (!field) return;
    const Rect place = world().toPixels().boundsOf(field->object->worldRect());
    if (place.min == known.min && place.max == known.max) return;
    known = place;
    EM_ASM({Module.placeField($0, $1, $2, $3)}, place.min.x, place.min.y, place.width(), place.height());
}
}  // namespace

extern "C" {
EMSCRIPTEN_KEEPALIVE void onSize(float wide, float high) {
    theStage->resize({wide, high});
    waited = std::max(waited, Stage::frameLength);  // the canvas is empty and black: the next frame has to paint
}
EMSCRIPTEN_KEEPALIVE void onPress(int finger, float x, float y) { input().press(finger, {x, y}); }
EMSCRIPTEN_KEEPALIVE void onMove(int finger, float x, float y) { input().move(finger, {x, y}); }
EMSCRIPTEN_KEEPALIVE void onRelease(int finger, float x, float y) { input().release(finger, {x, y}); }
EMSCRIPTEN_KEEPALIVE void onCancel() { input().cancelTouches(); }
EMSCRIPTEN_KEEPALIVE void onWheel(float x, float y, float across, float up) { input().wheel({x, y}, {across, up}); }
EMSCRIPTEN_KEEPALIVE void onText(const char* text) { input().text(text); }
EMSCRIPTEN_KEEPALIVE void onKey(const char* name, bool shift, bool again) {
    auto key = keyNamed(name);
    input().keyDown({key ? *key : keyWriting(name).value_or(Key::Other), shift, again});
}
EMSCRIPTEN_KEEPALIVE void onLink(const char* address) { Device::onLink.raise(address); }
EMSCRIPTEN_KEEPALIVE void onFocus(bool has) {
    if (!has) input().cancelTouches();
    input().focus(has);
}
EMSCRIPTEN_KEEPALIVE void onStoringFailed() { noteFailedWriting(); }

// The keyboard on a screen changes whole words. Returns what the game has taken of them.
EMSCRIPTEN_KEEPALIVE const char* onWritten(const char* all) {
    TextField* field = editedField();
    if (field) field->rewrite(all);
    return field ? field->value().c_str() : "";
}

// Returns how long the page may sleep.
EMSCRIPTEN_KEEPALIVE double onFrame(double seconds) {
    waited += seconds;
    if (input().isWaiting() || theStage->nextDue() <= waited + early) play();
    followField();
    if (static int known = -1; std::exchange(known, Wording::version) != Wording::version)
        EM_ASM({Module.speak(UTF8ToString($0))}, Wording::now().language.c_str());
    if (Device::isTurned() != isTurned) {
        EM_ASM({Module.turn($0)}, isTurned = Device::isTurned());
        play();  // what it looks like now is seen at once
    }
    if (Device::wantsToQuit()) EM_ASM({Module.leave()});
    return theStage->nextDue() - waited;
}
}

int runWindow(Stage& stage, const std::string&) {
    theStage = &stage;
    EM_ASM({Module.begin()});
    return 0;
}
