// A call that can be kept: who, and which of its member functions. It compares equal to another one for the same
// function of the same thing, and does nothing once that thing is gone.
//
// The function may take fewer arguments than it is called with, picked by their kind; a number or a flag is read from
// a text: `void onKey(std::string sign)`, `Sequence onDigit(Object* pressed, int digit)` and `void onHome()` all fit a
// Callback<Object*, std::string>. A sequence is started on its component.
#pragma once
#include <array>
#include <cstring>
#include <string>
#include <type_traits>

#include "platform/data/number.h"
#include "platform/world/living.h"

class Sequence;
void startOn(Living& owner, Sequence&& sequence);

template <class Wanted, class First, class... Rest>
Wanted pickArgument(const First& first, const Rest&... rest) {
    constexpr bool isText = std::is_same_v<First, std::string>;
    if constexpr (std::is_convertible_v<First, Wanted> &&
                  (std::is_arithmetic_v<First> == std::is_arithmetic_v<Wanted>)) {
        return first;
    } else if constexpr (isText && std::is_same_v<Wanted, bool>) {
        return first == "true" || first == "1";
    } else if constexpr (isText && std::is_arithmetic_v<Wanted>) {
        return static_cast<Wanted>(readFloat(first));
    } else {
        static_assert(sizeof...(Rest) > 0, "the function wants something that it isn't given");
        return pickArgument<Wanted>(rest...);
    }
}

template <class... Args>
class Callback {
public:
    Callback() = default;

    template <class T, class Owner, class Result, class... Taken>
        requires std::derived_from<T, Owner>
    Callback(T* target, Result (Owner::*method)(Taken...)) : target(target) {
        static_assert(sizeof method <= sizeof(Bytes));
        std::memcpy(bytes.data(), &method, sizeof method);
        invoke = [](Living& living, const Bytes& bytes, Args... args) {
            Result (Owner::*method)(Taken...);
            std::memcpy(&method, bytes.data(), sizeof method);
            auto& owner = static_cast<Owner&>(living);
            auto call = [&] {
                if constexpr (std::is_same_v<std::tuple<Taken...>, std::tuple<Args...>>)
                    return (owner.*method)(args...);
                else
                    return (owner.*method)(pickArgument<std::decay_t<Taken>>(args...)...);
            };
            if constexpr (std::is_same_v<Result, Sequence>)
                startOn(owner, call());
            else
                call();
        };
    }

    explicit operator bool() const { return invoke && target; }
    bool operator==(const Callback& other) const { return target.get() == other.target.get() && bytes == other.bytes; }
    Living* whose() const { return target; }
    void pointTo(Living* other) { target = other; }  // the same function of another thing of the same type

    // Also reaches a target that has been destroyed in this frame.
    void operator()(Args... args) const {
        if (!invoke) return;
        Living& living = *target;
        guarded(living, [&] { invoke(living, bytes, args...); });
    }

private:
    using Bytes = std::array<std::byte, 16>;
    Ref<Living> target;
    void (*invoke)(Living&, const Bytes&, Args...) = nullptr;
    Bytes bytes{};
};
