// Only one copy of the game writes into a family's folder. A second start calls the one that runs, and ends.
#pragma once
#include <functional>
#include <string>
#include <thread>

#include "platform/data/files.h"

class OnlyCopy {
public:
    explicit OnlyCopy(const Path& folder);
    ~OnlyCopy();
    OnlyCopy(const OnlyCopy&) = delete;
    explicit operator bool() const { return isOnly; }

    // For the second one: hands over the link by which it was opened. False: the other one doesn't listen.
    bool call(const std::string& link) const;
    // For the one that runs. It is called on a thread of its own.
    void listen(std::function<void(std::string link)> called);

private:
    Path door;
    int lock = -1, calls = -1;
    bool isOnly = true;
    std::thread listener;
};
