#include "questions/first_time.h"

#include <set>

#include "platform/data/preferences.h"
#include "store/children.h"

namespace {
std::set<std::string> seenInRun;
}

bool isFirstTimeOfChild(const std::string& key) {
    if (Children::number(key) != 0) return false;
    Children::set(key, "1");
    return true;
}

bool isFirstTimeOnDevice(const std::string& key) {
    if (Preferences::integer(key) != 0) return false;
    Preferences::set(key, 1);
    return true;
}

bool isFirstTimeInRun(const std::string& key) { return seenInRun.insert(key).second; }

void forgetRun() { seenInRun.clear(); }
