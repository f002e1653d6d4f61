// Work that is done beside the game. In a browser the game has one thread: there it is done at once, or when its result
// is needed.
#pragma once
#include <future>
#ifdef __EMSCRIPTEN__
#include <functional>
#include <utility>

constexpr auto besideTheGame = std::launch::deferred;

class Thread {
public:
    Thread() = default;
    template <class... Work>
    explicit Thread(Work&&... work) {
        std::invoke(std::forward<Work>(work)...);
    }
    bool joinable() const { return false; }
    void join() {}
};
#else
#include <thread>

constexpr auto besideTheGame = std::launch::async;
using Thread = std::thread;
#endif
