#include "shell/audio.h"

#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/sound/sound.h"
#include "store/children.h"

namespace {
std::string_view wanted;

bool isOn(const char* key) { return Children::number(key) == 0; }  // 0 is on

void set(const char* key, bool on) {
    Preferences::set(key, on ? 0 : 1);
    Children::set(key, on ? "0" : "1");
}

void playWanted() { Speaker::playMusic(Audio::hasMusic() ? wanted : "", 1.3f); }
}  // namespace

bool Audio::hasMusic() { return isOn("isMusicEnabled"); }
bool Audio::hasSound() { return isOn("isSoundEnabled"); }

void Audio::setMusic(bool on) {
    set("isMusicEnabled", on);
    playWanted();
}
void Audio::setSound(bool on) { set("isSoundEnabled", on); }
void Audio::followChild() { playWanted(); }

void Audio::play(std::string_view sound) {
    if (hasSound()) Speaker::play(sound);
}

void Audio::playMenuMusic() {
    wanted = "music-menu";
    playWanted();
}
void Audio::playGameMusic() {
    wanted = "music-play";
    playWanted();
}

void Audio::vibrate() {
    if (Children::number("isShowVibrationInGame") == 1) Device::vibrate(250);
}
