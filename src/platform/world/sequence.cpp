#include "platform/world/sequence.h"

#include <limits>

#include "platform/world/component.h"
#include "platform/world/world.h"

TimedWait seconds(float gameTime) { return {{.what = Wait::For::GameTime, .time = world().time() + gameTime}}; }
TimedWait realSeconds(float time) { return {{.what = Wait::For::RealTime, .time = world().realTime() + time}}; }

void startOn(Living& owner, Sequence&& sequence) {
    if (auto* component = dynamic_cast<Component*>(&owner)) component->start(std::move(sequence));
}

SequenceId Sequences::start(Component& owner, Sequence&& sequence) {
    auto running = std::make_unique<Running>();
    running->id = {++lastNumber};
    running->owner = &owner;
    running->stack.push_back(sequence.release());
    SequenceId id = running->id;
    all.push_back(std::move(running));
    advance(id);
    return isRunning(id) ? id : SequenceId{};
}

Sequences::Running* Sequences::find(SequenceId id) {
    for (const auto& running : all)
        if (running->id == id) return running.get();
    return nullptr;
}

void Sequences::advance(SequenceId id) {
    Running& running = *find(id);
    running.onStage = true;
    running.startedIn = world().frameNumber();
    bool sound = guarded(*running.owner, [&] {
        while (!running.stack.empty() && !running.stopped) {
            Sequence::Handle leg = running.stack.back();
            if (!leg.promise().owner) {
                running.stopped = true;
                return;
            }
            leg.promise().inner = {};
            leg.promise().wait = {};
            leg.resume();
            if (leg.promise().fault) std::rethrow_exception(leg.promise().fault);
            if (leg.done() && running.stack.size() == 1)
                running.stopped = true;
            else if (leg.done())
                running.stack.pop_back();
            else if (leg.promise().inner)
                running.stack.push_back(leg.promise().inner);
            else
                return;
        }
    });
    running.onStage = false;
    if (!sound || running.stopped || !running.owner) end(running);
}

// The outermost one owns those inside it.
void Sequences::end(Running& running) {
    running.stopped = true;
    if (running.onStage) return;  // its own code asked for it: it ends at the next wait
    Sequence::Handle outermost = running.stack.front();
    std::erase_if(all, [&](const auto& other) { return other.get() == &running; });
    outermost.destroy();
}

void Sequences::stop(SequenceId id) {
    if (Running* running = find(id)) end(*running);
}

void Sequences::stop(const Living& owner, std::string_view name) {
    std::vector<SequenceId> theirs;
    for (const auto& running : all)
        if (running->owner.get() == &owner && (name.empty() || running->stack.front().promise().name == name))
            theirs.push_back(running->id);
    for (SequenceId id : theirs) stop(id);
}

bool Sequences::isRunning(SequenceId id) const {
    for (const auto& running : all)
        if (running->id == id) return !running->stopped;
    return false;
}

bool Sequences::isRunning(const Living& owner, std::string_view name) const {
    for (const auto& running : all)
        if (!running->stopped && running->owner.get() == &owner && running->stack.front().promise().name == name)
            return true;
    return false;
}

bool Sequences::isDue(const Running& running, bool frameEnd) {
    const Wait& wait = running.stack.back().promise().wait;
    if (frameEnd != (wait.what == Wait::For::FrameEnd)) return false;
    if (!frameEnd && running.startedIn == world().frameNumber()) return false;
    switch (wait.what) {
        case Wait::For::GameTime: return world().time() >= wait.time;
        case Wait::For::RealTime: return world().realTime() >= wait.time;
        case Wait::For::Condition: return wait.ready(wait.condition);
        default: return true;
    }
}

void Sequences::step(bool frameEnd) {
    std::vector<SequenceId> present;
    present.reserve(all.size());
    for (const auto& running : all) present.push_back(running->id);
    for (SequenceId id : present) {
        Running* running = find(id);
        if (!running || running->onStage) continue;
        bool due = false;
        if (!running->owner || !guarded(*running->owner, [&] { due = isDue(*running, frameEnd); }))
            end(*running);
        else if (due)
            advance(id);
    }
}

double Sequences::nextDue(double gameTime, double realTime, double scale) const {
    double next = std::numeric_limits<double>::infinity();
    for (const auto& running : all) {
        const Wait& wait = running->stack.back().promise().wait;
        if (wait.what == Wait::For::RealTime)
            next = std::min(next, wait.time - realTime);
        else if (wait.what != Wait::For::GameTime)
            return 0;
        else if (scale > 0)
            next = std::min(next, (wait.time - gameTime) / scale);
    }
    return next;
}
