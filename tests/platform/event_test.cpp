/*
 * Checks what handlers and references can rely on when a listener ends during an event, a handler
 * throws or an object's memory is freed. Listener offers one handler for each such disturbance,
 * and its heard text records which calls got through.
 */
#include "platform/world/event.h"

#include <gtest/gtest.h>

namespace {
struct Listener : Living {
    using Living::end;
    std::string heard;
    Event<std::string>* event = nullptr;
    Ref<Listener> other;

    void hear(std::string word) { heard += word; }
    void endOther(std::string) { other->end(); }
    void subscribeAgain(std::string) { event->subscribe(this, &Listener::hear); }
    void fail(std::string) { throw std::runtime_error("no"); }
};
}  // namespace

TEST(Event, ReachesAllWhoWereThereAndNobodyWhoIsGone) {
    Event<std::string> event;
    Listener first, second;
    first.event = &event;
    first.other = &second;
    event.subscribe(&first, &Listener::subscribeAgain);
    event.subscribe(&first, &Listener::endOther);
    event.subscribe(&second, &Listener::hear);
    // Whoever subscribed before the raise is reached, even when an earlier handler ends it
    // meanwhile, so second still hears "a". The handler that first adds during this round waits
    // for the next one.
    event.raise("a");
    EXPECT_EQ(second.heard, "a");
    EXPECT_EQ(first.heard, "");
    event.raise("b");
    EXPECT_EQ(second.heard, "a");
    EXPECT_EQ(first.heard, "b");
}

TEST(Event, AFaultEndsOnlyItsOwnHandler) {
    std::vector<std::string> faults;
    FaultListener listen([&](std::string_view line) { faults.emplace_back(line); });
    Event<std::string> event;
    Listener listener;
    event.subscribe(&listener, &Listener::fail);
    event.subscribe(&listener, &Listener::hear);
    event.raise("a");
    EXPECT_EQ(listener.heard, "a");
    EXPECT_EQ(faults, std::vector<std::string>{"Something: no"});
}

TEST(Ref, IsEmptyAtOnceAndThrowsWhenTheMemoryIsGone) {
    auto thing = std::make_unique<Listener>();
    Ref<Listener> ref = thing.get();
    Ref<Living> same = ref;
    EXPECT_TRUE(same);
    thing->other = ref;
    thing->endOther("");
    // Ending empties the reference at once, yet the object can be reached through it until its
    // memory goes.
    EXPECT_FALSE(ref);
    EXPECT_EQ(ref->heard, "");
    thing.reset();
    // A newcomer must not be mistaken for the object that is gone.
    Listener successor;
    EXPECT_THROW(ref->heard = "x", Missing);
    EXPECT_THROW(Ref<Listener>()->heard = "x", Missing);
}
