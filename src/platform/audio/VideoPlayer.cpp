#include "platform/audio/VideoPlayer.h"

#include "platform/audio/SoundDevice.h"
#include "platform/audio/VideoReader.h"
#include "platform/render/Draw.h"

template struct Registered<VideoPlayer>;

VideoPlayer::VideoPlayer() = default;

VideoPlayer::~VideoPlayer() { SoundDevice::Stop(m_soundNumber); }

void VideoPlayer::Play() {
    Stop();
    m_playing = Prepared();
    if (m_playing) Open();
}

void VideoPlayer::Stop() {
    m_playing = false;
    SoundDevice::Stop(std::exchange(m_soundNumber, -1));
}

void VideoPlayer::Open() {
    m_time = 0;
    m_reader = {};
    if (clip->bytes.empty()) return;
    if (std::exchange(m_opened, clip) != clip) {
        m_sound.clear();
        Guarded([&] { m_sound = VideoReader::ReadSound(clip->bytes); });  // without its sound, the video is played silently
    }
    Guarded([&] { m_reader = std::make_unique<VideoReader>(clip->bytes); });
    if (!m_sound.empty()) m_soundNumber = SoundDevice::Play(m_sound, false, 1);
}

void VideoPlayer::Update() {
    if (!m_playing) return;
    m_time += Clock::delta;
    ShowFrame();
    onFrame.Raise();
    if (!clip || m_time < clip->length) return;
    if (loop && clip->length > 0) Open();
    else Stop();
    onEnd.Raise();
}

// Makes a new texture for each image, because the painter uploads a texture's pixels only once.
void VideoPlayer::ShowFrame() {
    VideoReader::Image next;
    const Ref<RenderTexture> screen = target.As<RenderTexture>();
    if (!clip || !m_reader || !screen || !m_reader->Read(m_time, next)) return;
    m_frame = MakeOwned<Texture>();
    m_frame->width = next.width;
    m_frame->height = next.height;
    m_frame->pixels = std::move(next.pixels);
    Draw::Copy(m_frame, screen);
}
