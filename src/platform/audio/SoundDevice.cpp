#include "platform/audio/SoundDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <map>

#include "platform/base/Log.h"

namespace {
struct Sound {
    int number;
    Mix_Chunk* chunk;
};
// Decoded while it sounds: a whole music at once would hold up the frame that begins it. The library plays one at a time.
struct Music {
    int number = 0;
    std::string file;  // of its own: the clip may be unloaded meanwhile
    Mix_Music* decoder = nullptr;
};
}  // namespace
static bool g_open = false;
static int g_last = 0;  // sounds are numbered from 1
static std::map<int, Sound>& Sounds() {  // the last one of each channel
    static auto& sounds = *new std::map<int, Sound>;
    return sounds;
}
static Music& TheMusic() {
    static auto& music = *new Music;
    return music;
}
// The device gives the channel of a sound that is over to the next one.
static int ChannelOf(int number) {
    for (const auto& [channel, sound] : Sounds())
        if (sound.number == number) return channel;
    return -1;
}
static void FreeMusic() {
    Mix_FreeMusic(TheMusic().decoder);
    TheMusic() = {};
}
static int LevelOf(float volume) { return static_cast<int>(volume * MIX_MAX_VOLUME); }

bool SoundDevice::Open() {
    if (g_open) return true;
    g_open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    if (g_open) Mix_AllocateChannels(32);
    else Log::Info(std::string("no sound device: ") + SDL_GetError());
    return g_open;
}
void SoundDevice::Close() {
    if (!g_open) return;
    Mix_HaltMusic();
    FreeMusic();
    Mix_HaltChannel(-1);
    for (auto& [channel, sound] : Sounds()) Mix_FreeChunk(sound.chunk);
    Sounds().clear();
    Mix_CloseAudio();
    g_open = false;
}
static SDL_RWops* Reader(const std::string& bytes) { return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())); }
static bool PlayMusic(const std::string& bytes, float volume) {
    FreeMusic();
    Music& music = TheMusic();
    music.file = bytes;
    music.decoder = Mix_LoadMUS_RW(Reader(music.file), 1);
    Mix_VolumeMusic(LevelOf(volume));
    if (!music.decoder || Mix_PlayMusic(music.decoder, -1) != 0) return false;
    music.number = ++g_last;
    return true;
}
int SoundDevice::Play(const std::string& bytes, bool loop, float volume) {
    if (!g_open) return -1;
    if (loop && !Mix_PlayingMusic() && PlayMusic(bytes, volume)) return g_last;
    Mix_Chunk* chunk = Mix_LoadWAV_RW(Reader(bytes), 1);
    if (!chunk) return -1;
    int channel = Mix_PlayChannel(-1, chunk, loop ? -1 : 0);
    if (channel < 0) {
        Mix_FreeChunk(chunk);
        return -1;
    }
    Sound& sound = Sounds()[channel];
    if (sound.chunk) Mix_FreeChunk(sound.chunk);
    sound = {++g_last, chunk};
    SetVolume(g_last, volume);
    return g_last;
}
void SoundDevice::SetVolume(int sound, float volume) {
    if (sound == TheMusic().number) Mix_VolumeMusic(LevelOf(volume));
    else if (int channel = ChannelOf(sound); channel >= 0) Mix_Volume(channel, LevelOf(volume));
}
// Cut off, a sound would click. The library fades no silent one: it would keep its channel.
void SoundDevice::Stop(int sound) {
    constexpr int kFade = 100;  // milliseconds
    if (sound == TheMusic().number) {
        if (Mix_VolumeMusic(-1) == 0) Mix_HaltMusic();
        else Mix_FadeOutMusic(kFade);
    } else if (const int channel = ChannelOf(sound); channel >= 0) {
        if (Mix_Volume(channel, -1) == 0) Mix_HaltChannel(channel);
        else Mix_FadeOutChannel(channel, kFade);
    }
}
