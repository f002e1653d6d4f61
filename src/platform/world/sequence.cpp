/*
 * Runs each sequence as a stack of coroutines, the outermost at the front and the one now working
 * at the back. start() pushes the first and advance() resumes the back one until it waits for a
 * time or a condition; step() then asks isDue() in later frames and advances what is ready. Code
 * inside a sequence may start or stop others, so loops that run such code go by number and look it
 * up anew.
 */
#include "platform/world/sequence.h"

#include <limits>

#include "platform/world/component.h"
#include "platform/world/world.h"

TimedWait seconds(float time) { return {{.time = world().time() + time}}; }

void startOn(Living& owner, Sequence&& sequence) {
    if (auto* component = dynamic_cast<Component*>(&owner)) component->start(std::move(sequence));
}

void Sequences::start(Component& owner, Sequence&& sequence) {
    // The record is allocated on its own, so this reference holds even if advance() starts more
    // sequences and the list grows. After advance() it may be gone.
    auto& running = *all.emplace_back(std::make_unique<Running>());
    running.number = ++lastNumber;
    running.owner = &owner;
    running.stack.push_back(sequence.release());
    advance(running);
}

Sequences::Running* Sequences::find(std::uint64_t number) {
    for (const auto& running : all)
        if (running->number == number) return running.get();
    return nullptr;
}

void Sequences::advance(Running& running) {
    running.onStage = true;
    running.startedIn = world().frameNumber();
    bool sound = guarded(*running.owner, [&] {
        while (!running.stack.empty() && !running.stopped) {
            Sequence::Handle leg = running.stack.back();
            if (!leg.promise().owner) {
                running.stopped = true;
                return;
            }
            // Cleared so that after resume() they tell what this leg waits for now; an old inner
            // handle would be pushed a second time.
            leg.promise().inner = {};
            leg.promise().wait = {};
            leg.resume();
            if (leg.promise().fault) std::rethrow_exception(leg.promise().fault);
            // With A waiting for B, a finished B is popped and A goes on in the same frame. B is
            // not destroyed here, since the Sequence that A awaits owns it.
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
    // Must come before end(), which otherwise would just set the mark and return.
    running.onStage = false;
    if (!sound || running.stopped || !running.owner) end(running);
}

// The outermost one owns those inside it.
void Sequences::end(Running& running) {
    running.stopped = true;
    if (running.onStage) return;  // its own code asked for it: it ends at the next wait
    // Taken out first, because erasing frees `running`. The coroutine is destroyed last, when the
    // list is in order again for whatever its variables do as they go.
    Sequence::Handle outermost = running.stack.front();
    std::erase_if(all, [&](const auto& other) { return other.get() == &running; });
    outermost.destroy();
}

void Sequences::stop(const Living& owner, std::string_view name) {
    std::vector<std::uint64_t> theirs;
    // A name is compared with the outermost function, so that of an inner sequence finds nothing.
    for (const auto& running : all)
        if (running->owner.get() == &owner && (name.empty() || running->stack.front().promise().name == name))
            theirs.push_back(running->number);
    for (std::uint64_t number : theirs)
        if (Running* running = find(number)) end(*running);  // the end of one may end others
}

bool Sequences::isDue(const Running& running) {
    const Wait& wait = running.stack.back().promise().wait;
    // One that went on in frame 12 is not asked before frame 13, even after seconds(0).
    if (running.startedIn == world().frameNumber()) return false;
    return wait.holds ? wait.holds(wait.condition) : world().time() >= wait.time;
}

void Sequences::step() {
    std::vector<std::uint64_t> present;
    present.reserve(all.size());
    for (const auto& running : all) present.push_back(running->number);
    for (std::uint64_t number : present) {
        Running* running = find(number);
        if (!running || running->onStage) continue;
        bool due = false;
        if (!running->owner || !guarded(*running->owner, [&] { due = isDue(*running); }))
            end(*running);
        else if (due)
            advance(*running);
    }
}

double Sequences::nextDue() const {
    double next = std::numeric_limits<double>::infinity();
    for (const auto& running : all) {
        const Wait& wait = running->stack.back().promise().wait;
        // A condition has to be asked in the next frame, so there is no time to sleep.
        if (wait.holds) return 0;
        next = std::min(next, wait.time - world().time());
    }
    return next;
}
