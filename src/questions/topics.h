// The topics of the menu, and what the child has chosen for rounds against the clock and duels in each.
#pragma once
#include <string>

std::string signOf(const std::string& topic);  // "+" of "Addition"; "" beyond "Division"

struct TimedSettings {
    int NumberOfQuestion, timer;  // seconds for a question; 0: no limit
    std::string questionDigits, difficultyLevel;
};
TimedSettings timedSettings(const std::string& topic, const std::string& element);  // "ChallengeMode" or "DualMode"
