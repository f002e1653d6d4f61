// Values that belong to the device, not to a child: the language, the last child who played.
// A value keeps the kind it was stored as; asked for as another kind it reads as if nobody had set it.
#pragma once
#include <string>
#include <string_view>

// One of them: its name in the file, and what it is until it is set. Those of the game stand in store/settings.h.
template <class T>
struct OnDevice {
    std::string_view key;
    T otherwise = {};
};
using TextOnDevice = OnDevice<std::string_view>;

class Preferences {
public:
    static bool get(const OnDevice<bool>& value);
    static int get(const OnDevice<int>& value);
    static std::string get(const TextOnDevice& value);
    static void set(const OnDevice<bool>& value, bool on);
    static void set(const OnDevice<int>& value, int number);
    static void set(const TextOnDevice& value, std::string_view text);

    static void save();    // writes the file if something has changed; the game does it at the end of every frame
    static void reload();  // reads the file anew: at the start, and when the folder has changed
};
