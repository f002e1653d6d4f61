// Times to read on a clock, and tally marks to count.
#pragma once
#include <string>
#include <vector>

struct ClockTime {
    int hour = 12, minutes = 0;
    std::string text() const;  // "03:15"
    bool operator==(const ClockTime&) const = default;
};
void addTimes(std::vector<ClockTime>& questions, int total, int difficulty);  // 1: quarters of an hour

struct Tallies {
    std::vector<int> groups;  // how many there are of three kinds
    bool operator==(const Tallies&) const = default;
};
void addTallies(std::vector<Tallies>& questions, int total, int level);
