#pragma once
#include <string>

// The machine's loudspeaker; SoundDevice.cpp alone knows the library. Without Open everything is silently taken.
struct SoundDevice {
    static bool Open();
    static void Close();
    static int Play(const std::string& bytes, bool loop, float volume);  // the sound's number, or -1
    static void SetVolume(int sound, float volume);
    static void Stop(int sound);  // nothing once it is over
};
