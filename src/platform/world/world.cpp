/*
 * Drives a world frame by frame: step() moves the clock and runs what is due, endFrame() frees
 * what has gathered in `gone` and `goneParts`. Parts and calls may add or remove others while they
 * run, so the loops that call them go over a copy, by index, or search anew. Worlds nest: a new
 * one puts the current one aside and its destructor brings that back, so they must end in the
 * reverse order of their making.
 */
#include "platform/world/world.h"

#include <algorithm>

namespace {
World* current = nullptr;
std::vector<World*> outer;       // a rehearsal is a world within the game's
constexpr float sceneHigh = 10;  // the height of the screen in world places
constexpr double longestFrame = 0.1;
}  // namespace

World& world() { return *current; }

World::World() {
    outer.push_back(std::exchange(current, this));
    top = Object::make("Canvas");
    top->inWorld = true;
    setScreen(screen, high);
}

World::~World() {
    std::vector<Object*> scenes = top->below;
    for (Object* scene : scenes) destroy(scene);
    for (const auto& [name, prototype] : prototypes) destroy(prototype);
    // Frees while world() is still this one; `current` changes only afterwards.
    endFrame();
    delete top;
    current = outer.back();
    outer.pop_back();
}

void World::setScreen(Vec pixels, float unitsHigh) {
    screen = pixels;
    high = unitsHigh;
    top->setSizeDelta({unitsHigh * pixels.x / pixels.y, unitsHigh});
    top->setScale(sceneHigh / unitsHigh);
}

void World::setMirrored(bool now) {
    mirrored = now;
    top->placeChanged(true);  // and with it all that lies below
}

Affine World::toPixels() const {
    // World places have their origin in the middle of the screen and y upwards. At 1136 pixels a
    // place is 113.6 pixels, so y = 5 becomes 568 - 568 = 0, the top edge.
    float scale = screen.y / sceneHigh;
    return Affine::translation(screen * .5f) * Affine::scaling({scale, -scale});
}

void World::startNewcomers() {
    for (size_t i = 0; i < newcomers.size(); ++i) {  // they may bring more
        auto part = newcomers[i];
        if (!part || !part->onShow || part->wasStarted) continue;
        // Set before the call, so that a part listed twice is started once.
        part->wasStarted = true;
        guarded(*part, [&] { part->started(); });
    }
    newcomers.clear();
}

// The earliest first. What is called may add and cancel calls, so each time the list is looked through anew.
void World::makeCalls() {
    std::erase_if(calls, [](const Call& call) { return !call.call; });
    for (;;) {
        auto next = calls.end();
        for (auto call = calls.begin(); call != calls.end(); ++call)
            if (call->due <= now && call->madeIn != frames && (next == calls.end() || call->due < next->due))
                next = call;
        if (next == calls.end()) return;
        // Copied, and its entry moved on or erased before it runs, because the call may change the
        // list.
        Callback<> call = next->call;
        if (next->interval > 0) {
            // Missed turns are not made up: with an interval of 0.5, due at 1 and called at 3, it
            // is next due at 3, not 1.5, and `madeIn` holds it back until the next frame.
            next->due = std::max(next->due + next->interval, now);
            next->madeIn = frames;
        } else {
            calls.erase(next);
        }
        if (call) call();
    }
}

void World::step(double seconds) {
    ++frames;
    now += seconds;
    // After a pause of 2 seconds time() has moved by 2, but frameSeconds() gives 0.1, so that
    // nothing leaps.
    lastSeconds = std::min(seconds, longestFrame);
    input.deliver();
    startNewcomers();
    if (!stepped.empty()) {
        std::erase_if(stepped, [](const auto& part) { return !part || !part->onShow; });
        auto present = stepped;
        for (const auto& part : present)
            if (part && part->onShow && part->needsFrames()) guarded(*part, [&] { part->frame(); });
    }
    makeCalls();
    sequences.step();
    tweens.step(seconds);
}

void World::endFrame() {
    // Deleting may bring more to free, hence the loop over batches that were taken out first.
    while (!gone.empty() || !goneParts.empty()) {
        auto objects = std::exchange(gone, {});
        auto parts = std::exchange(goneParts, {});
        for (Object* object : objects) delete object;
    }
}

double World::nextDue() const {
    if (!newcomers.empty() || tweens.areMoving() || input.isWaiting()) return 0;
    for (const auto& part : stepped)
        if (part && part->onShow && part->needsFrames()) return 0;
    double next = sequences.nextDue();
    for (const auto& call : calls) next = std::min(next, call.due - now);
    return std::max(next, 0.0);
}
