// Sounds by their name, "press": assets/sounds/press.ogg. Nothing breaks without a sound card.
#pragma once
#include <string_view>

#include "platform/motion/tween.h"

class Speaker {
public:
    static void open();  // at the first sound at the latest
    static void close();

    static void play(std::string_view sound, float volume = 1);  // over others that still sound

    // One piece of music at a time: the old one fades out while the new one comes in. An empty name: silence.
    static void playMusic(std::string_view piece, float fadeSeconds = 1);
    static std::string_view music();
    static void pause(bool now);  // everything, while nobody sees the game
    static bool hasSound(std::string_view name);

    static int played(std::string_view sound);  // how often since the start; tests ask
};
