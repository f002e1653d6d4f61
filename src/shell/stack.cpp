/*
 * Keeps the list of open screens, whose last entry is the one on top, and opens and closes them. A
 * full screen is made once from its template, then hidden and shown again, while a popup is made
 * anew and destroyed when it closes. begin() has to run first, because new screens are hung below
 * the canvas that it stores. Pushing a screen, or closing the top one, ends by raising the event
 * with the name of the screen now on top.
 */
#include "shell/stack.h"

#include <algorithm>

#include "platform/template/template.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "shell/gate.h"

Event<std::string> StackManager::OnScreenStatusUpdatedEvent;

namespace {
Registered<ScreenRoot> registered;

struct State {
    Ref<Object> canvas;
    std::vector<Ref<Object>> open, placed;  // placed: full screens, made once and then only hidden
};
State state;

// A Ref whose object is gone tests as empty. These are dropped first, so that back() and size()
// speak of living screens.
void forgetTheGone() {
    std::erase_if(state.open, [](const auto& screen) { return !screen; });
}

bool isFull(const Object& screen) {
    auto root = screen.get<ScreenRoot>();
    return root && root->isFullScreen();
}

void announceTop() { StackManager::OnScreenStatusUpdatedEvent.raise(StackManager::GetPeekScreenName()); }

void push(Object* screen) {
    forgetTheGone();
    if (std::find(state.open.begin(), state.open.end(), screen) == state.open.end()) state.open.emplace_back(screen);
    announceTop();
}

Ref<Object> placedScreen(const std::string& name) {
    // forgetTheGone() doesn't tidy this list, so a Ref may be empty here and is tested before its
    // name is read.
    for (const auto& screen : state.placed)
        if (screen && screen->name == name) return screen;
    return {};
}

// The top screen was closed: the one below can be seen again.
void showBelow() {
    forgetTheGone();
    if (auto below = StackManager::PeekScreen()) below->setActive(true);
    announceTop();
}
}  // namespace

void ScreenRoot::fields(Fields& f) {
    f.may("fullScreen", fullScreen);
    f("onCloseBtnClick", &ScreenRoot::onCloseBtnClick);
    f("onOpen", &ScreenRoot::onOpen);
}

Ref<Control> ScreenRoot::firstControl() const {
    // A main control wins wherever it stands; otherwise it is the first that is shown and usable.
    // Empty if there is none.
    Ref<Control> first;
    for (Control* control : object->allBelow<Control>()) {
        if (!control->isShown() || !control->isUsable()) continue;
        if (control->isMain()) return control;
        if (!first) first = control;
    }
    return first;
}

Sequence ScreenRoot::onCloseBtnClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    StackManager::OnBackButtonPressed(true);
}

Sequence ScreenRoot::onOpen(Object* button, std::string screen) {
    if (!press(button)) co_return;
    co_await pressed();
    StackManager::SpawnUIScreen(screen);
}

void StackManager::begin(Object* canvas) {
    state = {};
    state.canvas = canvas;
}

bool StackManager::exists(const std::string& name) { return hasTemplate(name); }

Ref<Object> StackManager::SpawnUIScreen(const std::string& name) {
    Ref<Object> screen = placedScreen(name);
    // Asked before push(), which would make the new screen the top one.
    Ref<Object> below = PeekScreen();
    if (!screen) {
        screen = fromTemplate(name);
        if (isFull(*screen)) state.placed.push_back(screen);
        screen->setParent(state.canvas);
    }
    // A popup leaves the screen below visible. A full screen that is on top already isn't switched
    // off just to be switched on again.
    if (isFull(*screen) && below && below != screen) below->setActive(false);
    screen->toFront();
    screen->setActive(true);
    push(screen);
    return screen;
}

void StackManager::close(Object* screen) {
    if (!screen || !screen->isAlive()) return;
    // Asked before the erasing, after which another screen is on top. Closing one further down
    // shows and announces nothing.
    bool wasTop = PeekScreen() == screen;
    std::erase(state.open, Ref<Object>(screen));
    if (isFull(*screen))
        screen->setActive(false);
    else
        destroy(screen);
    if (wasTop) showBelow();
}

void StackManager::closeDownTo(Object* screen) {
    // Without this the loop below would never end: it closes screens until this one is on top.
    if (std::find(state.open.begin(), state.open.end(), Ref<Object>(screen)) == state.open.end()) return;
    while (PeekScreen() != screen) close(PeekScreen());
    close(screen);
}

void StackManager::OnBackButtonPressed(bool ignoreTouch) {
    if (!ignoreTouch && !InputController::canInput()) return;
    Ref<Object> top = PeekScreen();
    if (!top) return;
    if (auto root = top->get<ScreenRoot>(); root && !root->OnBackButton()) return;
    // The popup opened here is the second entry, so the next press passes this test and closes the
    // popup.
    if (state.open.size() == 1) {  // there is nothing below the hub
        SpawnUIScreen("QuitConfirmPopup");
        return;
    }
    if (isFull(*top)) InputController::DisableInputForDelay(0.5f);
    close(top);
}

Ref<Object> StackManager::PeekScreen() {
    forgetTheGone();
    return state.open.empty() ? Ref<Object>() : state.open.back();
}

std::string StackManager::GetPeekScreenName() {
    auto top = PeekScreen();
    return top ? top->name : "";
}

bool StackManager::isOnTop(const Component& component) {
    auto top = PeekScreen();
    return top && component.object->isWithin(top);
}
