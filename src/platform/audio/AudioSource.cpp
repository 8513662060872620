#include "platform/audio/AudioSource.h"

#include <algorithm>
#include <limits>

#include "platform/audio/SoundDevice.h"

template struct Registered<AudioSource>;

AudioSource::~AudioSource() { Stop(); }

void AudioSource::OnEnable() {
    if (playOnStart && clip) Play();
}

void AudioSource::SetVolume(float volume) {
    m_volume = volume > 0 ? std::min(volume, 1.0F) : 0;
    SoundDevice::SetVolume(m_soundNumber, m_volume);
}

void AudioSource::Play() {
    Stop();
    if (!clip) return;
    m_playing = clip;
    m_end = loop ? std::numeric_limits<double>::infinity() : Clock::realTime + static_cast<double>(clip->length);
    constexpr std::size_t kMaxHistory = 1000;
    if (history.size() >= kMaxHistory) history.erase(history.begin());
    history.push_back({clip->name, Clock::realTime, loop});
    m_soundNumber = SoundDevice::Play(clip->bytes, loop, m_volume);
}

void AudioSource::Stop() {
    SoundDevice::Stop(std::exchange(m_soundNumber, -1));
    m_end = -1;
    m_playing = {};
}

bool AudioSource::Playing() const { return m_playing && Clock::realTime < m_end; }
