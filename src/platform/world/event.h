// Tells everyone who wants to know. Handlers run in the order in which they subscribed. Those that are there when it
// is raised all run, even if an earlier one ends them; a handler that is gone by then is forgotten.
//
//     Children::onChange.subscribe(this, &Housekeeper::childChanged);
#pragma once
#include <vector>

#include "platform/world/callback.h"

template <class... Args>
class Event {
public:
    template <class T, class Method>
    void subscribe(T* who, Method method) {
        handlers.emplace_back(who, method);
    }
    void raise(Args... args) {
        forgetTheGone();
        auto present = handlers;
        for (const auto& handler : present) handler(args...);
    }

private:
    void forgetTheGone() {
        std::erase_if(handlers, [](const auto& handler) { return !handler; });
    }
    std::vector<Callback<Args...>> handlers;
};
