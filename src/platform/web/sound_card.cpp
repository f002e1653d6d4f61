// The browser decodes the sounds and mixes them beside the game: web/page/sound.js.
#include "platform/sound/sound_card.h"

#include <emscripten.h>

void SoundCard::close() {}
void SoundCard::pause(bool) {}  // the page sees by itself when nobody looks

void SoundCard::play(const std::string& sound, float volume) {
    EM_ASM({Module.play(UTF8ToString($0), $1)}, sound.c_str(), volume);
}

void SoundCard::playMusic(const std::string& piece, float fade) {
    EM_ASM({Module.playMusic(UTF8ToString($0), $1)}, piece.c_str(), fade);
}
