/*
 * Plays sounds, music and vibration only as far as the active child's settings allow. The wanted
 * track is remembered apart from whether music is on, so switching it on or changing the child
 * picks up the right one.
 */
#include "shell/audio.h"

#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/sound/sound.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
// A view doesn't own its text. It is set from literals here, which last as long as the program.
std::string_view wanted;

// The device remembers it, too, for the time before a child is known.
void set(const Stored<bool>& setting, bool on) {
    // The device keeps the opposite, true for off, under the same key; whoever reads it there must
    // turn it round.
    Preferences::set(OnDevice<bool>{setting.key}, !on);
    Children::set(setting, on);
}

// With music off an empty name is passed on, while `wanted` keeps the track for later.
void playWanted() { Speaker::playMusic(Audio::hasMusic() ? wanted : "", 1.3f); }
}  // namespace

bool Audio::hasMusic() { return Children::get(musicOn); }
bool Audio::hasSound() { return Children::get(soundOn); }

void Audio::setMusic(bool on) {
    set(musicOn, on);
    playWanted();
}
void Audio::setSound(bool on) { set(soundOn, on); }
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
    if (Children::get(vibrationOn)) Device::vibrate(250);
}
