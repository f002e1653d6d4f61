// What the system below the game does for it: a PC's (desktop/), or a browser (web/).
#pragma once
#include <string>
#include <string_view>

class Picture;

class System {
public:
    static bool hasFeature(std::string_view feature);
    static void vibrate(int milliseconds);
    static bool openPage(const std::string& address);
    static bool share(const Picture& picture, const std::string& words);
};
