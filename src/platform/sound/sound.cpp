/*
 * Passes sounds and music on to the card, and remembers which names were played and which piece is
 * on. A name without a file is logged, but still passed on.
 */
#include "platform/sound/sound.h"

#include <set>
#include <string>

#include "platform/data/files.h"
#include "platform/log.h"
#include "platform/sound/sound_card.h"

namespace {
struct State {
    std::set<std::string> played;  // so far: each is looked for once
    std::string piece;
};
State& state() {
    static State instance;
    return instance;
}

void expectSound(std::string_view name) {
    if (!Speaker::hasSound(name)) logFault("no sound " + std::string(name));
}
}  // namespace

void Speaker::close() {
    SoundCard::close();
    state() = {};
}

bool Speaker::hasSound(std::string_view name) {
    std::error_code error;
    return std::filesystem::exists(asset("sounds/" + std::string(name) + ".ogg"), error);
}

void Speaker::play(std::string_view sound, float volume) {
    const std::string name(sound);
    // insert() tells whether the name is new, so a missing file is logged once and not at each
    // play, until close() forgets the names.
    if (state().played.insert(name).second) expectSound(name);
    SoundCard::play(name, volume);
}

void Speaker::playMusic(std::string_view piece, float fade) {
    State& s = state();
    // Asking again for the piece that is on must not start it anew.
    if (s.piece == piece) return;
    s.piece = piece;
    if (!piece.empty()) expectSound(piece);
    SoundCard::playMusic(s.piece, fade);
}

void Speaker::pause(bool now) { SoundCard::pause(now); }
std::string_view Speaker::music() { return state().piece; }
