// Which questions the daily challenge can ask the active child, and when the next one opens.
#pragma once
#include <string>
#include <vector>

#include "platform/world/event.h"

struct DailyEntry {
    int id = 0;
    std::string topic, button;
    int rightAnswers = 0;
    int order = 0;            // in its topic
    bool isUnlocked = false;  // five right answers open it, and with it the earlier ones of its topic
};

class DailyChallenge {
public:
    static constexpr int secondsForAll = 60;
    static constexpr int preparedQuestions = 45;  // more than a child answers in that time

    static const std::vector<DailyEntry>& entries();
    static void load();
    static void countRightAnswer(const std::string& topic, const std::string& button);

    static void played();  // the next opens in a day
    static bool isOpen();
    static void secondPassed();                // to be called once a second
    static Event<std::string, bool> onSecond;  // "23:59:59" until the next one; whether that is open
};
