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
    pixels = {std::max(1.f, pixels.x), std::max(1.f, pixels.y)};  // a page that nobody sees yet may have no size
    screen = Screen(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    painted = -1;
    game.setScreen(pixels, unitsHigh(pixels));
    Sprite::makeRoomFor(pixels);
    game.onResize.raise(pixels);
}

std::vector<PixelRect> Stage::frame(double passed) {
    constexpr double late = 0.25;  // after a longer stop the game goes on where it was
    const double seconds = std::min(passed, rest + late);
    Clock::pass(seconds);
    game.step(seconds);
    std::vector<PixelRect> changed;
    if (paints && isPictureOld()) changed = paint();
    game.isWatched |= paints;
    game.endFrame();
    Preferences::save();
    rest = nextDue();
    return changed;
}

std::vector<PixelRect> Stage::paint() {
    const DrawList& list = game.scene.list();
    painted = game.looks;
    return screen.paint(list);
}

const Picture& Stage::picture() {
    game.isWatched = true;
    do paint();
    while (screen.wantsSharper());
    return screen.picture();
}

bool Stage::showsNewScreen() const {
    constexpr int pictures = 3;  // a popup can't be seen in the first one, and none is on the screen at once
    return game.frameNumber() < game.newScreenIn + pictures;
}

double Stage::nextDue() const { return paints && isPictureOld() ? frameLength : std::max(frameLength, game.nextDue()); }
