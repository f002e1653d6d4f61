// What sounds: the card of a PC (desktop/), or the browser (web/).
#pragma once
#include <string>

class SoundCard {
public:
    static void close();
    static void play(const std::string& sound, float volume);
    static void playMusic(const std::string& piece, float fadeSeconds);
    static void pause(bool now);
};
