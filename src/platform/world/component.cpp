/*
 * Decides when a component counts as shown, and passes its work on to the world. Newcomers,
 * stepped components, sequences and delayed calls all lie in the World, not in the component, so
 * cancelling means searching there for what belongs to it. Below that is the registry that finds a
 * component's type by its name.
 */
#include "platform/world/component.h"

#include <map>

#include "platform/world/object.h"
#include "platform/world/world.h"

std::string Component::title() const {
    return std::string(kind ? kind->name : "Component") + (object ? " on " + object->name : "");
}

void Component::setEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    showOrHide();
    if (object) object->wantsOtherSize();
}

void Component::showOrHide() {
    bool willShow = enabled && object && object->inWorld && isAlive();
    if (willShow == onShow) return;
    // Set before shown() or hidden() runs: if one of them leads back here with nothing changed,
    // the call returns above.
    onShow = willShow;
    if (willShow && !wasStarted) world().newcomers.emplace_back(this);
    if (willShow && kind->hasFrame) world().stepped.emplace_back(this);
    guarded(*this, [&] { willShow ? shown() : hidden(); });
    // After hidden(), so that a sequence started in there ends too.
    if (!onShow) stopSequences();
}

void Component::looksNew() { ++world().looks; }

void Component::sizesNew() {
    if (object) object->wantsOtherSize();
}

// --- sequences ---

void Component::start(Sequence&& sequence) {
    if (isAlive() && object && object->isShown()) return world().sequences.start(*this, std::move(sequence));
    logLine(title() + ": a sequence isn't started on what is hidden");
}
void Component::stop(std::string_view name) { world().sequences.stop(*this, name); }
void Component::stopSequences() { world().sequences.stop(*this, ""); }

// --- delayed calls ---

void Component::callLater(float delay, float interval, Callback<> call) {
    World& w = world();
    // At time 10, after(2, ...) is due at 12 with interval 0, and every(2, ..., 0.5) first at 10.5
    // with interval 2.
    w.calls.push_back({w.time() + delay, interval, w.frameNumber(), call});
}
bool Component::isPending(const Callback<>& call) const {
    for (const auto& pending : world().calls)
        if (pending.call == call) return true;
    return false;
}
void Component::cancel(const Callback<>& call) {
    std::erase_if(world().calls, [&](const auto& pending) { return pending.call == call; });
}
void Component::cancelCalls() {
    std::erase_if(world().calls, [&](const auto& pending) { return pending.call.whose() == this; });
}

// --- kinds of components ---

const Fields& ComponentType::fieldsOf(Component& any) const {
    // The first component asked describes its whole type, as places are kept as distances from its
    // start. A handler's call still points to that first one, so it must be pointed to another
    // before it is used there.
    if (!known) {
        known = std::make_unique<Fields>(any);
        any.fields(*known);
    }
    return *known;
}

namespace {
auto& registry() {
    // Made on first use, because registering may happen before main, in no fixed order between
    // .cpp files.
    static std::map<std::string_view, const ComponentType*> types;
    return types;
}
}  // namespace

void registerComponent(const ComponentType& type) { registry()[type.name] = &type; }

const ComponentType* componentNamed(std::string_view name) {
    auto found = registry().find(name);
    return found == registry().end() ? nullptr : found->second;
}
