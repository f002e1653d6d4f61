/*
 * Gives each Living a slot in a shared table and counts its births, so that Refs to former holders
 * stop matching.
 */
#include "platform/world/living.h"

Living::Living() {
    if (freeSlots.empty()) {
        slot = static_cast<std::uint32_t>(lives.size());
        lives.push_back({0, false});
    } else {
        slot = freeSlots.back();
        freeSlots.pop_back();
    }
    lives[slot].alive = true;
    birth = ++lives[slot].birth;
}

Living::~Living() {
    lives[slot].alive = false;
    ++lives[slot].birth;
    freeSlots.push_back(slot);
}
