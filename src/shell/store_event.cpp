/*
 * Keeps what follows the first '=' of a link until it is forgotten; a link without one changes
 * nothing.
 */
#include "shell/store_event.h"

namespace {
std::string event;
}

void StoreEventManager::onDeepLinkActivated(const std::string& address) {
    auto begin = address.find('=');
    if (begin == address.npos) return;
    ++begin;
    event = address.substr(begin, address.find('=', begin) - begin);
}
const std::string& StoreEventManager::myEventName() { return event; }
void StoreEventManager::forget() { event.clear(); }
