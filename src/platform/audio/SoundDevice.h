#pragma once
#include <string>

// The machine's loudspeaker; SoundDevice.cpp alone knows the library. Without Open everything is silently taken.
struct SoundDevice {
    static bool Open();
    static void Close();
    static int Play(const std::string& bytes, bool loop, float volume);  // a channel, or -1
    static void SetVolume(int channel, float volume);
    static void Stop(int channel);
};
