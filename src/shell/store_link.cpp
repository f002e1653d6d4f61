/*
 * Holds the name after a link's first '=' until forget() empties it; other links leave it alone.
 */
#include "shell/store_link.h"

namespace {
std::string event;
}

void StoreLink::follow(const std::string& address) {
    auto begin = address.find('=');
    if (begin == address.npos) return;
    ++begin;
    event = address.substr(begin, address.find('=', begin) - begin);
}
const std::string& StoreLink::pending() { return event; }
void StoreLink::forget() { event.clear(); }
