#include "platform/sound/sound.h"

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
    std::map<std::string, Mix_Chunk*, std::less<>> sounds;
    std::map<std::string, int, std::less<>> played;
    std::string piece;
    int channel = 0;  // the two music tracks take turns
};
State& state() {
    static State instance;
    return instance;
}
constexpr int musicChannels = 2, channels = 18;

Mix_Chunk* load(std::string_view name) {
    auto known = state().sounds.find(name);
    if (known != state().sounds.end()) return known->second;
    Path file = asset("sounds/" + std::string(name) + ".ogg");
    Mix_Chunk* chunk = state().works ? Mix_LoadWAV(file.c_str()) : nullptr;
    if (!Speaker::hasSound(name)) logFault("no sound " + std::string(name));
    return state().sounds[std::string(name)] = chunk;
}
// Its pieces are decoded beside the game, since each takes a tenth of a second, and begin when they are ready.
struct Music {
    std::mutex mutex;
    std::map<std::string, Mix_Chunk*, std::less<>> pieces;  // null: under way, or it can't be played
    std::vector<std::thread> loaders;
    std::string wanted;
    int channel = 0, fade = 0;

    void begin(const std::string& piece, int onChannel, int fadeIn) {
        std::lock_guard lock(mutex);
        wanted = piece, channel = onChannel, fade = fadeIn;
        auto [known, isNew] = pieces.try_emplace(piece, nullptr);
        if (isNew && !piece.empty()) loaders.emplace_back(&Music::load, this, piece);
        if (known->second) play(known->second);
    }
    ~Music() { join(); }
    void end() {
        join();
        Mix_HaltChannel(-1);
        for (auto& [name, chunk] : pieces)
            if (chunk) Mix_FreeChunk(chunk);
        pieces.clear();
    }

private:
    void join() {
        for (std::thread& loader : loaders) loader.join();
        loaders.clear();
    }
    void load(const std::string& piece) {
        Mix_Chunk* chunk = Mix_LoadWAV(asset("sounds/" + piece + ".ogg").c_str());
        std::lock_guard lock(mutex);
        pieces[piece] = chunk;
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
}  // namespace

void Speaker::open() {
    State& s = state();
    if (std::exchange(s.tried, true)) return;
    Mix_Init(MIX_INIT_OGG);  // before two threads need it
    s.works = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(32000, AUDIO_S16SYS, 1, 1024) == 0;
    if (!s.works) {
        logLine("The game plays without sound: " + std::string(SDL_GetError()));
        return SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Mix_AllocateChannels(channels);
    Mix_ReserveChannels(musicChannels);
}

void Speaker::close() {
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

bool Speaker::hasSound(std::string_view name) {
    std::error_code error;
    return std::filesystem::exists(asset("sounds/" + std::string(name) + ".ogg"), error);
}

void Speaker::play(std::string_view sound, float volume) {
    open();
    ++state().played[std::string(sound)];
    Mix_Chunk* chunk = load(sound);
    if (!chunk) return;
    int channel = Mix_PlayChannel(-1, chunk, 0);
    if (channel >= 0) Mix_Volume(channel, volumeOf(volume));
}

void Speaker::playMusic(std::string_view piece, float fade) {
    State& s = state();
    if (s.piece == piece) return;
    open();
    s.piece = piece;
    int length = static_cast<int>(fade * 1000);
    if (s.works) Mix_FadeOutChannel(s.channel, length);
    s.channel = 1 - s.channel;
    if (!piece.empty() && !hasSound(piece)) logFault("no sound " + s.piece);
    if (s.works) theMusic().begin(s.piece, s.channel, length);
}

void Speaker::pause(bool now) {
    if (state().works) now ? Mix_Pause(-1) : Mix_Resume(-1);
}

std::string_view Speaker::music() { return state().piece; }

int Speaker::played(std::string_view sound) {
    auto found = state().played.find(sound);
    return found == state().played.end() ? 0 : found->second;
}
