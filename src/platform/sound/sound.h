// Sounds by their name, "press": assets/sounds/press.ogg. Nothing breaks without a sound card.
#pragma once
#include <string_view>

class Speaker {
public:
    static void close();

    static void play(std::string_view sound, float volume = 1);  // over others that still sound

    // One piece of music at a time: the old one fades out while the new one comes in. An empty name: silence.
    static void playMusic(std::string_view piece, float fadeSeconds = 1);
    static std::string_view music();
    static void pause(bool now);  // everything, while nobody sees the game
    static bool hasSound(std::string_view name);
};
