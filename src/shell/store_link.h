// A link on a store's page can lead to something new in the game: "https://…/open?event=bingo". Its name is kept here
// until the hub has gone there.
#pragma once
#include <string>

class StoreLink {
public:
    static void follow(const std::string& address);
    static const std::string& pending();  // empty: nothing is pending
    static void forget();
};
