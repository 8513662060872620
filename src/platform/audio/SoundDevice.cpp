#include "platform/audio/SoundDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <utility>

#include "platform/base/Log.h"

namespace {
struct Sound {
    int number = 0;
    Mix_Chunk* chunk = nullptr;
};

// Background music is decoded while it plays, as decoding a whole track at once would delay the frame. The library can do this
// for one track at a time.
struct Music {
    int number = 0;
    std::string file;  // a copy, as the clip may be unloaded while the music plays
    Mix_Music* decoder = nullptr;
};
}  // namespace

static bool g_open = false;
static int g_lastNumber = 0;  // the number of the latest sound, counted from 1
static std::array<Sound, 32> g_sounds;  // the latest sound of each channel; a channel is reused once its sound has ended
static Music& g_music = *new Music;  // never destroyed: music may still be stopped while the program exits

static int ChannelOf(int number) {
    const auto found = std::ranges::find(g_sounds, number, &Sound::number);
    return found == g_sounds.end() ? -1 : static_cast<int>(found - g_sounds.begin());
}

static void FreeMusic() {
    Mix_HaltMusic();  // otherwise Mix_FreeMusic waits until the music has faded out
    Mix_FreeMusic(g_music.decoder);
    g_music = {};
}

static int LevelOf(float volume) { return static_cast<int>(volume * MIX_MAX_VOLUME); }

bool SoundDevice::Open() {
    if (g_open) return true;
    g_open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    if (g_open) Mix_AllocateChannels(static_cast<int>(g_sounds.size()));
    else Log::Info(std::string("no sound device: ") + SDL_GetError());
    return g_open;
}

void SoundDevice::Close() {
    if (!g_open) return;
    FreeMusic();
    Mix_HaltChannel(-1);
    for (const Sound& sound : g_sounds) Mix_FreeChunk(sound.chunk);
    g_sounds = {};
    Mix_CloseAudio();
    g_open = false;
}

static SDL_RWops* Reader(const std::string& bytes) { return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())); }

static bool PlayMusic(const std::string& bytes, float volume) {
    FreeMusic();
    g_music.file = bytes;
    g_music.decoder = Mix_LoadMUS_RW(Reader(g_music.file), 1);
    Mix_VolumeMusic(LevelOf(volume));
    if (!g_music.decoder || Mix_PlayMusic(g_music.decoder, -1) != 0) return false;
    g_music.number = ++g_lastNumber;
    return true;
}

int SoundDevice::Play(const std::string& bytes, bool loop, float volume) {
    if (!g_open) return -1;
    const bool musicIsOver = !Mix_PlayingMusic() || Mix_FadingMusic() == MIX_FADING_OUT;
    if (loop && musicIsOver && PlayMusic(bytes, volume)) return g_lastNumber;
    const int channel = Mix_GroupAvailable(-1);
    Mix_Chunk* chunk = channel < 0 ? nullptr : Mix_LoadWAV_RW(Reader(bytes), 1);
    if (!chunk) return -1;
    Sound& sound = g_sounds.at(static_cast<std::size_t>(channel));
    Mix_FreeChunk(std::exchange(sound.chunk, chunk));
    Mix_Volume(channel, LevelOf(volume));  // before the sound starts
    Mix_PlayChannel(channel, chunk, loop ? -1 : 0);
    sound.number = ++g_lastNumber;
    return sound.number;
}

void SoundDevice::SetVolume(int sound, float volume) {
    if (sound == g_music.number) Mix_VolumeMusic(LevelOf(volume));
    else if (int channel = ChannelOf(sound); channel >= 0) Mix_Volume(channel, LevelOf(volume));
}

// Fades the sound out, as cutting it off would click. Silent sounds are halted instead: the library does not fade them, and they
// would keep their channel.
void SoundDevice::Stop(int sound) {
    constexpr int kFadeTime = 100;  // milliseconds
    if (sound == g_music.number) {
        if (Mix_VolumeMusic(-1) == 0) Mix_HaltMusic();
        else Mix_FadeOutMusic(kFadeTime);
    } else if (const int channel = ChannelOf(sound); channel >= 0) {
        if (Mix_Volume(channel, -1) == 0) Mix_HaltChannel(channel);
        else Mix_FadeOutChannel(channel, kFadeTime);
    }
}
