#pragma once
#include <string>

// Plays sounds on the machine's audio output. All calls are no-ops until Open succeeds. Only SoundDevice.cpp includes the audio
// library.
struct SoundDevice {
    static bool Open();
    static void Close();
    static int Play(const std::string& bytes, bool loop, float volume);  // returns the sound's number, or -1 if it is not played
    static void SetVolume(int sound, float volume);
    static void Stop(int sound);  // fades the sound out; no-op if it has ended
};
