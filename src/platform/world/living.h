// What lives in the game and can go at any time: objects, their components, and whatever listens to events.
//
// A Ref points to such a thing and knows whether it is still there. After it has been destroyed, `if (ref)` is false
// at once, while `ref->` works until the end of the frame, so that a handler that closes its own screen can finish
// its sentence. After that `ref->` throws Missing, which ends the handler and leaves one line in the log.
#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "platform/log.h"

struct Missing : std::runtime_error {
    using runtime_error::runtime_error;
};

class Living {
public:
    Living();
    virtual ~Living();
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;

    bool isAlive() const { return lives[slot].alive; }
    virtual std::string title() const { return "Something"; }  // for the log
    virtual bool isShown() const { return false; }             // it can be seen

protected:
    void end() { lives[slot].alive = false; }  // every Ref to it reads as empty from now on

private:
    template <class T>
    friend class Ref;
    friend class Object;
    mutable Living* copied = nullptr;  // while its tree is being copied: what became of it there
    struct Life {
        std::uint32_t birth;
        bool alive;
    };
    static inline std::vector<Life> lives{{1, false}};  // the first one belongs to empty Refs
    static inline std::vector<std::uint32_t> freeSlots;
    std::uint32_t slot, birth;
};

template <class T>
constexpr std::string_view nameOf() {  // "PausePopup", wherever it is declared
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("T = ") + 4);
    if (auto scope = name.rfind("::"); scope != name.npos) name.remove_prefix(scope + 2);
    return name.substr(0, name.size() - 1);
}

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : pointer(thing) {
        if (!thing) return;
        const Living& living = *thing;
        slot = living.slot;
        birth = living.birth;
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : pointer(other.pointer), slot(other.slot), birth(other.birth) {}

    explicit operator bool() const { return Living::lives[slot].alive && Living::lives[slot].birth == birth; }
    operator T*() const { return *this ? pointer : nullptr; }
    T* get() const { return *this; }

    T* operator->() const {
        if (Living::lives[slot].birth != birth) throw Missing("no " + std::string(nameOf<T>()) + " there");
        return pointer;
    }
    T& operator*() const { return *operator->(); }

private:
    template <class U>
    friend class Ref;
    T* pointer = nullptr;
    std::uint32_t slot = 0, birth = 0;
};

// Every call into the game's own code goes through here: a fault ends that call, and the game goes on.
template <class Call>
bool guarded(const Living& whose, Call&& call) {
    try {
        call();
        return true;
    } catch (const std::exception& fault) {
        logFault(whose.title() + ": " + fault.what());
        return false;
    }
}
