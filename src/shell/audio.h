// Sounds, music and vibration, as the active child has set them.
#pragma once
#include <string_view>

class AudioManager {
public:
    static bool MusicStatus();
    static bool SoundStatus();
    static void SetMusicStatus(bool on);
    static void SetSoundStatus(bool on);
    static void followChild();  // another child plays, or its settings were read

    static void play(std::string_view sound);  // if sounds are on
    static void PlayButtonClickSound() { play("press"); }
    static void PlayGameplayClickSound() { play("choose"); }

    static void playMenuMusic();  // the track that is wanted; silent while music is off
    static void playGameMusic();
    static void Vibrate();  // after a wrong answer
};
