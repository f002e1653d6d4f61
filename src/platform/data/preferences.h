// Values that belong to the device, not to a child: the language, the last child who played.
// A value keeps the kind it was stored as; asked for as another kind it reads as `otherwise`.
#pragma once
#include <string>
#include <string_view>

class Preferences {
public:
    static int integer(std::string_view key, int otherwise = 0);
    static float decimal(std::string_view key, float otherwise = 0);
    static std::string text(std::string_view key, std::string_view otherwise = "");
    static bool has(std::string_view key);

    static void set(std::string_view key, int value);
    static void set(std::string_view key, float value);
    static void set(std::string_view key, std::string_view value);
    static void set(std::string_view key, const char* value) { set(key, std::string_view(value)); }
    static void remove(std::string_view key);

    static void save();    // writes the file if something has changed; the game does it at the end of every frame
    static void reload();  // reads the file anew: at the start, and when the folder has changed
};
