#include "platform/audio/SoundDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <map>

#include "platform/base/Log.h"

static bool g_open = false;
static std::map<int, Mix_Chunk*>& Chunks() {
    static std::map<int, Mix_Chunk*> chunks;
    return chunks;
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
    for (auto& [channel, chunk] : Chunks()) Mix_FreeChunk(chunk);
    Chunks().clear();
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
    if (Mix_Chunk* old = std::exchange(Chunks()[channel], chunk)) Mix_FreeChunk(old);
    SetVolume(channel, volume);
    return channel;
}
void SoundDevice::SetVolume(int channel, float volume) {
    if (g_open && channel >= 0) Mix_Volume(channel, static_cast<int>(volume * MIX_MAX_VOLUME));
}
void SoundDevice::Stop(int channel) {
    if (!g_open || channel < 0) return;
    if (Mix_Volume(channel, -1) == 0) Mix_HaltChannel(channel);  // the library fades no silent one: it would keep its channel
    else Mix_FadeOutChannel(channel, 100);  // cut off, it would click
}
