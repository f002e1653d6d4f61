// A call that can be kept: who, and which of its member functions. It compares equal to another one for the same
// function of the same thing, and does nothing once that thing is gone.
#pragma once
#include <array>
#include <cstring>
#include <type_traits>

#include "platform/world/living.h"

class Sequence;
void startOn(Living& owner, Sequence&& sequence);  // in sequence.cpp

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
                if constexpr (sizeof...(Taken) == 0) return (owner.*method)();
                else return (owner.*method)(args...);
            };
            if constexpr (std::is_same_v<Result, Sequence>) startOn(owner, call());
            else call();
        };
    }

    explicit operator bool() const { return invoke && target; }
    bool operator==(const Callback& other) const {
        return target.get() == other.target.get() && bytes == other.bytes;
    }
    bool isFor(const Living* living) const { return target.get() == living; }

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
