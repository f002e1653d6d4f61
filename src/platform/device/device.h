// What the game asks of the device around it. On a desktop the system answers where it can; all else, and any answer
// that someone wants to try out, comes from the preferences: "device.country", "device.feature.<name>" ...
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/draw/geometry.h"
#include "platform/world/event.h"

// What has become of a picture that was shared, as far as there is something to say: a phone shows by itself what it
// does.
struct Shared {
    bool isSaved = false;        // the picture, on this device
    bool areWordsReady = false;  // to be pasted
};

class Device {
public:
    static std::string country();                                    // "US"; empty: unknown
    static std::string language();                                   // "en"
    static bool hasFeature(std::string_view feature);                // as the system names it
    static std::optional<bool> hasLanguage(const std::string& tag);  // none: it is being fetched

    static bool canVibrate();
    static void vibrate(int milliseconds);
    static int vibrations();  // so far; tests ask

    static void turn(bool wide);  // a phone is held on its side for what needs the width, until it is turned back
    static bool isTurned();
    static Vec shape(Vec screen);  // of a screen that follows

    static bool openPage(const std::string& address);  // in the browser; only http, https and store addresses
    // Hands a picture and some words to whoever is to see them. A PC keeps both for its user.
    static Shared share(const class Picture& picture, const std::string& words);
    static std::string storePage();  // the game's own, where it can be rated; empty: it has none

    static void quit();
    static bool wantsToQuit();

    static Event<std::string> onLink;  // the game was opened by a link, or got one while it runs
};
