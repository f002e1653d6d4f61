/*
 * Writes lines to standard error and hands faults to the innermost living listener instead, if
 * there is one.
 */
#include "platform/log.h"

#include <cstdio>

namespace {
std::function<void(std::string_view)> listener;

void print(const char* mark, std::string_view line) {
    // A string_view needn't end in a zero, so the length goes along.
    std::fprintf(stderr, "%s%.*s\n", mark, static_cast<int>(line.size()), line.data());
}
}  // namespace

void logLine(std::string_view line) { print("", line); }

void logFault(std::string_view line) {
    if (listener)
        listener(line);
    else
        print("Fault: ", line);
}

FaultListener::FaultListener(std::function<void(std::string_view)> heard) : before(std::move(listener)) {
    listener = std::move(heard);
}

FaultListener::~FaultListener() { listener = std::move(before); }
