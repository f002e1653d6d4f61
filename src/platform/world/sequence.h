// Timed sequences, written as a story:
//
//     Sequence Board::turnPage() {
//         page->show(snapshot());
//         co_await seconds(0.85f);
//         page->hide();
//     }
//     start(turnPage());
//
// A started sequence runs up to its first wait before start() returns; a wait ends in a later frame at the earliest.
// It ends with the component that started it and with the one it belongs to, when the owner is hidden, and by stop().
#pragma once
#include <coroutine>
#include <exception>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/world/living.h"

class Component;

// What a sequence waits for: a time, or a condition, which is asked in every frame.
struct Wait {
    double time = 0;
    bool (*holds)(const void* condition) = nullptr;  // none: the time counts
    const void* condition = nullptr;
};

class [[nodiscard("start() it or co_await it")]] Sequence {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct promise_type {
        template <class Owner, class... Args>
        promise_type(Owner& owner, Args&&...) : owner(&owner) {}
        Sequence get_return_object(const char* name = __builtin_FUNCTION()) {
            this->name = name;
            return Sequence(Handle::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { fault = std::current_exception(); }

        Ref<Living> owner;  // the component whose function this is
        const char* name = "";
        Wait wait;
        Handle inner;              // the sequence that this one waits for
        std::exception_ptr fault;  // thrown on by advance(): from in here, clang destroys the variables a second time
    };

    Sequence(Sequence&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Sequence& operator=(Sequence&&) = delete;
    ~Sequence() {
        if (handle) handle.destroy();
    }
    Handle release() { return std::exchange(handle, {}); }

    // co_await another sequence: it runs inside this one, and ends with it.
    bool await_ready() const noexcept { return false; }
    void await_suspend(Handle outer) noexcept { outer.promise().inner = handle; }
    void await_resume() const noexcept {}

private:
    explicit Sequence(Handle handle) : handle(handle) {}
    Handle handle;
};

template <class... Args>
struct std::coroutine_traits<Sequence, Args...> {
    static_assert(sizeof...(Args) > 0, "a sequence is a member function of a component");
    template <class Owner, class... Rest>
    static constexpr bool sound =
        std::is_base_of_v<Living, std::remove_reference_t<Owner>> && (!std::is_reference_v<Rest> && ...);
    static_assert(sound<Args...>, "a sequence belongs to a component and takes its arguments by value");
    using promise_type = Sequence::promise_type;
};

struct TimedWait {
    Wait wait;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Sequence::Handle handle) noexcept { handle.promise().wait = wait; }
    void await_resume() const noexcept {}
};

template <class Condition>
struct ConditionWait {
    static_assert(std::is_trivially_destructible_v<Condition>, "capture this, numbers and Refs, and no texts or lists");
    Condition condition;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Sequence::Handle handle) noexcept {
        handle.promise().wait = {
            .holds = [](const void* c) { return static_cast<bool>((*static_cast<const Condition*>(c))()); },
            .condition = &condition};
    }
    void await_resume() const noexcept {}
};

TimedWait seconds(float time);
template <class Condition>
ConditionWait<Condition> until(Condition condition) {
    return {condition};
}

// All sequences that are under way. The world steps them once in every frame.
class Sequences {
public:
    void start(Component& owner, Sequence&& sequence);
    void stop(const Living& owner, std::string_view name);  // those that `owner` started, or all of them without a name
    void step();
    double nextDue() const;  // seconds until something may go on

private:
    struct Running {
        std::uint64_t number;
        Ref<Component> owner;
        std::vector<Sequence::Handle> stack;  // the outermost first; it owns the inner ones
        int startedIn = 0;                    // the frame in which it last went on
        bool onStage = false, stopped = false;
    };
    Running* find(std::uint64_t number);
    void advance(Running& running);
    void end(Running& running);
    static bool isDue(const Running& running);
    std::vector<std::unique_ptr<Running>> all;
    std::uint64_t lastNumber = 0;
};
