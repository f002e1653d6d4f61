// The game's log: plain lines on standard error.
#pragma once
#include <functional>
#include <string_view>

void logLine(std::string_view line);

// Something that should never happen and that the game survived: a damaged file, a template without a field.
// A test in which a fault is reported fails, unless it listens for it.
void logFault(std::string_view line);

// Listens for faults as long as it lives, in place of the log.
class FaultListener {
public:
    explicit FaultListener(std::function<void(std::string_view)> heard);
    ~FaultListener();
    FaultListener(const FaultListener&) = delete;

private:
    std::function<void(std::string_view)> before;
};
