/*
 * Keeps one stack of open screens, the last entry being the top, and makes what is seen follow it.
 * open() reuses a placed full screen or makes one from its template, and close() hides a full
 * screen but destroys a popup. Both change the stack first, then let showFromTheTop() set what is
 * active, and then announce the top, so listeners find the new state.
 */
#include "shell/screens.h"

#include <algorithm>

#include "platform/template/template.h"
#include "platform/world/world.h"
#include "shell/gate.h"

Event<std::string> Screens::onTopChange;

namespace {
Registered<ScreenRoot> registered;

struct State {
    Ref<Object> canvas;
    std::vector<Ref<Object>> open, placed;  // placed: full screens, made once and then only hidden
    // Lets a pass of showFromTheTop() notice that another ran inside it.
    int changes = 0;
};
State state;

void forgetTheGone() {
    std::erase_if(state.open, [](const auto& screen) { return !screen; });
}

// Without a ScreenRoot a screen counts as a popup.
bool isFull(const Object& screen) {
    auto root = screen.get<ScreenRoot>();
    return root && root->isFullScreen();
}

void announceTop() { Screens::onTopChange.raise(Screens::topName()); }

// What was seen below a popup isn't new when that is closed.
void noteNewScreen() { world().newScreenIn = world().frameNumber(); }

bool isOpen(const Object* screen) {
    return std::find(state.open.begin(), state.open.end(), screen) != state.open.end();
}

Ref<Object> placedScreen(const std::string& name) {
    for (const auto& screen : state.placed)
        if (screen && screen->name == name) return screen;
    return {};
}

// From the top down to the first full screen all can be seen, and nothing below that.
void showFromTheTop() {
    forgetTheGone();
    int change = ++state.changes;
    // A copy, since setActive() can open or close screens and so change the stack under the loop.
    // With hub, full game and popup, the popup and the game are shown and the hub is hidden.
    auto screens = state.open;
    bool covered = false;
    for (auto screen = screens.rbegin(); screen != screens.rend(); ++screen) {
        bool covers = isFull(**screen);
        (*screen)->setActive(!covered);
        if (state.changes != change) return;  // it opened or closed another one, and all has been seen to
        covered = covered || covers;
    }
}
}  // namespace

void ScreenRoot::fields(Fields& f) {
    f.may("fullScreen", fullScreen);
    f("onClose", &ScreenRoot::onClose);
    f("onOpen", &ScreenRoot::onOpen);
}

// A main control wins wherever it stands, else the first that can be used; empty if there is none.
Ref<Control> ScreenRoot::firstControl() const {
    Ref<Control> first;
    for (Control* control : object->allBelow<Control>()) {
        if (!control->isShown() || !control->isUsable()) continue;
        if (control->isMain()) return control;
        if (!first) first = control;
    }
    return first;
}

bool ScreenRoot::isOnTop() const { return Screens::isOnTop(*this); }

// Calls back() and not backByKey(): the wait takes 0.3 seconds but press() closes the gate for
// 0.5, so the latter would do nothing.
Sequence ScreenRoot::onClose(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::back();
}

// The name is taken by value because it is needed after the wait.
Sequence ScreenRoot::onOpen(Object* button, std::string screen) {
    if (!press(button)) co_return;
    co_await pressed();
    Screens::open(screen);
}

void Screens::begin(Object* canvas) {
    state = {};
    state.canvas = canvas;
}

bool Screens::exists(const std::string& name) { return hasTemplate(name); }

// A full screen that is already open keeps its place, and only the announcement is repeated. A
// popup is made anew each time.
Ref<Object> Screens::open(const std::string& name) {
    Ref<Object> screen = placedScreen(name);
    if (!screen) {
        screen = fromTemplate(name);
        if (isFull(*screen)) state.placed.push_back(screen);
        screen->setParent(state.canvas);
    }
    if (!isOpen(screen)) {
        // A placed screen may lie behind others from its last use; drawing order has to match the
        // stack.
        screen->toFront();
        state.open.push_back(screen);
        noteNewScreen();
        showFromTheTop();
    }
    announceTop();
    return screen;
}

void Screens::close(Object* screen) {
    if (!screen || !screen->isAlive()) return;
    // Asked before the stack changes; closing a screen further down announces nothing.
    bool wasTop = topScreen() == screen;
    std::erase(state.open, Ref<Object>(screen));
    if (isFull(*screen)) {
        screen->setActive(false);
        noteNewScreen();
    } else {
        destroy(screen);
    }
    showFromTheTop();
    if (wasTop) announceTop();
}

void Screens::closeDownTo(Object* screen) {
    // Without this the loop would never meet a screen that isn't open.
    if (!isOpen(screen)) return;
    while (topScreen() != screen) close(topScreen());
    close(screen);
}

void Screens::backByKey() {
    if (Gate::isOpen()) back();
}

void Screens::back() {
    Ref<Object> top = topScreen();
    if (!top) return;
    if (auto root = top->get<ScreenRoot>(); root && !root->mayClose()) return;
    if (state.open.size() == 1) {  // there is nothing below the hub
        open("QuitPopup");
        return;
    }
    // The gate is closed first, so that a second press doesn't reach the screen that now appears.
    if (isFull(*top)) Gate::closeFor(0.5f);
    close(top);
}

Ref<Object> Screens::topScreen() {
    forgetTheGone();
    return state.open.empty() ? Ref<Object>() : state.open.back();
}

std::string Screens::topName() {
    auto top = topScreen();
    return top ? top->name : "";
}

bool Screens::isOnTop(const Component& component) {
    auto top = topScreen();
    return top && component.object->isWithin(top);
}
