/*
 * Plays short sounds and looped music through SDL_mixer. The device opens with the first sound or
 * piece, and if that fails everything here stays silent. Sounds are decoded where they are first
 * played and then kept. Music is decoded on threads: begin() notes what is wanted, and whichever
 * comes later, the request or the finished piece, starts it. close() waits for those threads
 * before it frees anything.
 */
#include "platform/sound/sound_card.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "platform/data/files.h"
#include "platform/log.h"

namespace {
struct State {
    bool tried = false, works = false;
    std::map<std::string, Mix_Chunk*> sounds;
    int channel = 0;  // the two music tracks take turns
};
State& state() {
    static State instance;
    return instance;
}
// Channels 0 and 1 are for music, the other 16 for sounds.
constexpr int musicChannels = 2, channels = 18;

Mix_Chunk* read(const std::string& name) { return Mix_LoadWAV(asset("sounds/" + name + ".ogg").c_str()); }

// Its pieces are decoded beside the game, since each takes a tenth of a second, and begin when they are ready.
struct Music {
    // Guards the pieces and what is wanted, on which channel and with which fade, since the
    // loaders use them too.
    std::mutex mutex;
    std::map<std::string, Mix_Chunk*, std::less<>> pieces;  // null: under way, or it can't be played
    std::vector<std::thread> loaders;
    std::string wanted;
    int channel = 0, fade = 0;

    void begin(const std::string& piece, int onChannel, int fadeIn) {
        std::lock_guard lock(mutex);
        wanted = piece, channel = onChannel, fade = fadeIn;
        // An empty name loads nothing, but it is now what is wanted, so a piece still under way
        // won't start.
        auto [known, isNew] = pieces.try_emplace(piece, nullptr);
        if (isNew && !piece.empty()) loaders.emplace_back(&Music::load, this, piece);
        if (known->second) play(known->second);
    }
    ~Music() { join(); }
    void end() {
        join();
        // The mixer must stop reading the chunks before they are freed.
        Mix_HaltChannel(-1);
        for (auto& [name, chunk] : pieces)
            if (chunk) Mix_FreeChunk(chunk);
        pieces.clear();
    }

private:
    void join() {
        // Not under the mutex: a loader needs it to finish, and both would wait forever.
        for (std::thread& loader : loaders) loader.join();
        loaders.clear();
    }
    void load(const std::string& piece) {
        Mix_Chunk* chunk = read(piece);
        std::lock_guard lock(mutex);
        pieces[piece] = chunk;
        // Another piece may have been asked for meanwhile; then this one is only kept for later.
        if (chunk && wanted == piece) play(chunk);
    }
    void play(Mix_Chunk* chunk) const {
        Mix_Volume(channel, MIX_MAX_VOLUME);
        Mix_FadeInChannel(channel, chunk, -1, fade);
    }
};
Music& theMusic() {
    static Music music;
    return music;
}

int volumeOf(float part) { return static_cast<int>(part * MIX_MAX_VOLUME + .5f); }

void open() {  // with the first sound
    State& s = state();
    // Tried once, even if it fails. close() resets this, so the next sound tries again.
    if (std::exchange(s.tried, true)) return;
    Mix_Init(MIX_INIT_OGG);  // before two threads need it
    s.works = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(32000, AUDIO_S16SYS, 1, 1024) == 0;
    if (!s.works) {
        logLine("The game plays without sound: " + std::string(SDL_GetError()));
        return SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Mix_AllocateChannels(channels);
    // Keeps a sound that takes any free channel from landing on the music.
    Mix_ReserveChannels(musicChannels);
}
}  // namespace

void SoundCard::close() {
    State& s = state();
    if (s.works) {
        theMusic().end();
        for (auto& [name, chunk] : s.sounds)
            if (chunk) Mix_FreeChunk(chunk);
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    s = {};
}

void SoundCard::play(const std::string& sound, float volume) {
    open();
    if (!state().works) return;
    // One that can't be loaded stays as null and isn't looked for again.
    auto [known, isNew] = state().sounds.try_emplace(sound);
    if (isNew) known->second = read(sound);
    int channel = known->second ? Mix_PlayChannel(-1, known->second, 0) : -1;
    if (channel >= 0) Mix_Volume(channel, volumeOf(volume));
}

void SoundCard::playMusic(const std::string& piece, float fade) {
    open();
    State& s = state();
    if (!s.works) return;
    int length = static_cast<int>(fade * 1000);
    // The old piece fades out on its channel while the new one fades in on the other. A fade of
    // 1.5 becomes 1500 ms.
    Mix_FadeOutChannel(s.channel, length);
    s.channel = 1 - s.channel;
    theMusic().begin(piece, s.channel, length);
}

void SoundCard::pause(bool now) {
    if (state().works) now ? Mix_Pause(-1) : Mix_Resume(-1);
}
