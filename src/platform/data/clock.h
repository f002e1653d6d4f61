// What the time is. A script or a test can set the date, and then holds the clock.
#pragma once
#include <cstdint>
#include <ctime>

class Clock {
public:
    static std::int64_t now();                // seconds since 1970
    static std::tm local(std::int64_t time);  // the same as date and time of day, where the child lives
    static void set(std::int64_t time);       // from now on it is this time, and only `pass` moves it
    static void pass(double seconds);         // nothing while the clock runs by itself
    static void release();                    // runs by itself again
};
