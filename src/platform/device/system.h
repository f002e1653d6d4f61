// What the system below the game does for it: a PC's (desktop/), or a browser (web/).
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class Picture;
struct Shared;

class System {
public:
    static bool hasFeature(std::string_view feature);
    // What a language needs, by its tag, "pt": a page may have to fetch it first. None: it's on its way.
    static std::optional<bool> hasLanguage(const std::string& tag);
    static void vibrate(int milliseconds);
    static bool openPage(const std::string& address);
    static Shared share(const Picture& picture, const std::string& words);
    // As people of a language and country write it, "de-AT", the month by its name. The seconds count from 1970, by the
    // clock on the wall.
    static std::string date(const std::string& people, std::int64_t seconds, bool withTime);
};
