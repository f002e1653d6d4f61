// A link on a store's page can lead to something new in the game: "https://…/open?event=bingo". Its name is kept here
// until the hub has gone there.
#pragma once
#include <string>

class StoreEventManager {
public:
    static void onDeepLinkActivated(const std::string& address);
    static const std::string& myEventName();  // empty: nothing is pending
    static void forget();
};
