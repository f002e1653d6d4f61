// The topics of the menu, and what the child has chosen for rounds against the clock and duels in each.
#pragma once
#include <string>

std::string signOf(const std::string& topic);  // "+" of "Addition"; "" beyond "Division"

struct TimedSettings {
    int questions = 10;
    int timer = 30;  // seconds for a question; 0: no limit
    std::string questionDigits = "1", difficultyLevel = "1";
};
TimedSettings timedSettings(const std::string& topic, const std::string& element);  // "ChallengeMode" or "DualMode"
