#include "shell/audio.h"

#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/sound/sound.h"
#include "store/children.h"

namespace {
std::string_view wanted;

bool isOn(const char* key) { return MultiUserController::GetCurrentChildValueInt(key) == 0; }  // 0 is on

void set(const char* key, bool on) {
    Preferences::set(key, on ? 0 : 1);
    MultiUserController::SetCurrentChildValue(key, on ? "0" : "1");
}

void playWanted() { Speaker::playMusic(AudioManager::MusicStatus() ? wanted : "", 1.3f); }
}  // namespace

bool AudioManager::MusicStatus() { return isOn("isMusicEnabled"); }
bool AudioManager::SoundStatus() { return isOn("isSoundEnabled"); }

void AudioManager::SetMusicStatus(bool on) {
    set("isMusicEnabled", on);
    playWanted();
}
void AudioManager::SetSoundStatus(bool on) { set("isSoundEnabled", on); }
void AudioManager::followChild() { playWanted(); }

void AudioManager::play(std::string_view sound) {
    if (SoundStatus()) Speaker::play(sound);
}

void AudioManager::playMenuMusic() {
    wanted = "music-menu";
    playWanted();
}
void AudioManager::playGameMusic() {
    wanted = "music-play";
    playWanted();
}

void AudioManager::Vibrate() {
    if (MultiUserController::GetCurrentChildValueInt("isShowVibrationInGame") == 1) Device::vibrate(250);
}
