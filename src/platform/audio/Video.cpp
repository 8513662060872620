#include "platform/audio/Video.h"

template struct Registered<VideoPlayer>;

void VideoPlayer::Play() {
    m_time = 0;
    m_playing = Prepared();
}
void VideoPlayer::Update() {
    if (!m_playing) return;
    m_time += Clock::delta;
    onFrame.Raise();
    if (!clip || m_time < clip->length) return;
    if (loop && clip->length > 0) m_time -= clip->length;
    else m_playing = false;
    onEnd.Raise();
}

void Film::Play(const std::string& name, Color, bool, bool) {
    played.push_back(name);
    Log::Info("the film " + name + " is not shown on this machine");
}
