#include "questions/first_time.h"

#include <set>

#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "store/children.h"

bool isFirstTimeOfChild(const std::string& key) {
    if (MultiUserController::GetCurrentChildValueInt(key) != 0) return false;
    MultiUserController::SetCurrentChildValue(key, "1");
    return true;
}

bool isFirstTimeOnDevice(const std::string& key) {
    if (Preferences::integer(key) != 0) return false;
    Preferences::set(key, 1);
    return true;
}

bool isFirstTimeInRun(const std::string& key) {
    static std::set<std::string> seen;
    return seen.insert(key).second;
}

int nextLevel(const std::string& topic, const std::string& element, const char* attribute) {
    auto setting = MultiUserController::GetGameplayDetailsFromSubOperatorSetting(topic, element);
    int level = readInt(setting.attribute(attribute).value()) + 1;
    MultiUserController::SetGameplayDetailsFromSubOperatorSetting(topic, element, attribute, std::to_string(level));
    return level;
}
