// Sounds, music and vibration, as the active child has set them.
#pragma once
#include <string_view>

class Audio {
public:
    static bool hasMusic();
    static bool hasSound();
    static void setMusic(bool on);
    static void setSound(bool on);
    static void followChild();  // another child plays, or its settings were read

    static void play(std::string_view sound);  // if sounds are on
    static void press() { play("press"); }
    static void choose() { play("choose"); }

    static void playMenuMusic();  // the track that is wanted; silent while music is off
    static void playGameMusic();
    static void vibrate();  // after a wrong answer
};
