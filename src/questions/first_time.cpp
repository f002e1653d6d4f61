/*
 * Asking also marks the key as met, so the next call with it gives false. Children and Preferences
 * keep their marks; those of the run are a set in memory.
 */
#include "questions/first_time.h"

#include <set>

#include "platform/data/preferences.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
std::set<std::string> seenInRun;
}

bool isFirstTimeOfChild(const Stored<bool>& begun) {
    if (Children::get(begun)) return false;
    Children::set(begun, true);
    return true;
}

bool isFirstTimeOnDevice(const std::string& key) {
    if (Preferences::integer(key) != 0) return false;
    Preferences::set(key, 1);
    return true;
}

bool isFirstTimeInRun(const std::string& key) { return seenInRun.insert(key).second; }

void forgetRun() { seenInRun.clear(); }
