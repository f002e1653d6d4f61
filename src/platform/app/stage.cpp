#include "platform/app/stage.h"

#include <algorithm>

#include "platform/data/clock.h"
#include "platform/data/preferences.h"

namespace {
// Landscape screens that are nearly square get more height rather than too little width.
float unitsHigh(Vec pixels) {
    constexpr float leastWidth = 1100;
    return pixels.x > pixels.y ? std::max(640.f, leastWidth * pixels.y / pixels.x) : 1136;
}
}  // namespace

Stage::Stage(Vec pixels) : screen(static_cast<int>(pixels.x), static_cast<int>(pixels.y)) {
    game.setScreen(pixels, unitsHigh(pixels));
    Sprite::makeRoomFor(pixels);
}

void Stage::resize(Vec pixels) {
    screen = Screen(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    game.setScreen(pixels, unitsHigh(pixels));
    Sprite::makeRoomFor(pixels);
    game.onResize.raise(pixels);
}

std::vector<PixelRect> Stage::frame(double seconds, bool paints) {
    Clock::pass(seconds);
    game.step(seconds);
    std::vector<PixelRect> changed;
    if (paints && (game.looksNew || screen.wantsSharper())) changed = screen.paint(game.scene.list());
    game.isWatched |= paints;
    game.endFrame();
    Preferences::save();
    return changed;
}

const Picture& Stage::picture() {
    game.isWatched = true;
    do screen.paint(game.scene.list());
    while (screen.wantsSharper());
    return screen.picture();
}

double Stage::nextDue() const { return game.looksNew || screen.wantsSharper() ? 0 : game.nextDue(); }
