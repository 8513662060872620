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
}  // namespace
static bool g_open = false;
static std::map<int, Sound>& Sounds() {  // the last one of each channel
    static auto& sounds = *new std::map<int, Sound>;
    return sounds;
}
// The device gives the channel of a sound that is over to the next one.
static int ChannelOf(int number) {
    for (const auto& [channel, sound] : Sounds())
        if (sound.number == number) return channel;
    return -1;
}

bool SoundDevice::Open() {
    if (g_open) return true;
    g_open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    if (g_open) Mix_AllocateChannels(32);
    else Log::Info(std::string("no sound device: ") + SDL_GetError());
    return g_open;
}
void SoundDevice::Close() {
    if (!g_open) return;
    Mix_HaltChannel(-1);
    for (auto& [channel, sound] : Sounds()) Mix_FreeChunk(sound.chunk);
    Sounds().clear();
    Mix_CloseAudio();
    g_open = false;
}
int SoundDevice::Play(const std::string& bytes, bool loop, float volume) {
    if (!g_open) return -1;
    Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    if (!chunk) return -1;
    int channel = Mix_PlayChannel(-1, chunk, loop ? -1 : 0);
    if (channel < 0) {
        Mix_FreeChunk(chunk);
        return -1;
    }
    static int last = 0;
    Sound& sound = Sounds()[channel];
    if (sound.chunk) Mix_FreeChunk(sound.chunk);
    sound = {++last, chunk};
    SetVolume(last, volume);
    return last;
}
void SoundDevice::SetVolume(int sound, float volume) {
    if (int channel = ChannelOf(sound); channel >= 0) Mix_Volume(channel, static_cast<int>(volume * MIX_MAX_VOLUME));
}
void SoundDevice::Stop(int sound) {
    const int channel = ChannelOf(sound);
    if (channel < 0) return;
    if (Mix_Volume(channel, -1) == 0) Mix_HaltChannel(channel);  // the library fades no silent one: it would keep its channel
    else Mix_FadeOutChannel(channel, 100);  // cut off, it would click
}
