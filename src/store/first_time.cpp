/*
 * Reads a stored flag and, while it is unset, sets it before returning true, so asking is itself
 * what uses up the first time.
 */
#include "store/first_time.h"

#include "platform/data/preferences.h"
#include "store/children.h"
#include "store/settings.h"

bool takeFirstTimeOfChild(const Stored<bool>& begun) {
    if (Children::get(begun)) return false;
    Children::set(begun, true);
    return true;
}

bool takeFirstTimeOnDevice(const OnDevice<bool>& begun) {
    if (Preferences::get(begun)) return false;
    Preferences::set(begun, true);
    return true;
}
