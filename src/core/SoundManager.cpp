#include "core/SoundManager.h"

#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"

static constexpr float kResumeFadeTime = 0.1F;  // seconds

// Priorities of the audio sources. A lower number is more important.
static constexpr int kEffectPriority = 128;
static constexpr int kMusicPriority = 100;

void SoundManager::Awake() {
    HOTFIX(Awake);
    if (Active) return node().Destroy();
    Active = this;
    node().KeepAcrossScenes();
    for (Channel& channel : m_sfxChannel) channel.source = MakeSource(kEffectPriority);
    if (!m_bgmSource) m_bgmSource = MakeSource(kMusicPriority);
    for (MyAudioClip& clip : m_myac) {
        if (!clip._clip) continue;
        clip._name = clip._clip->name;
        m_myacDic[clip._name] = clip;
    }
}

Ref<AudioSource> SoundManager::MakeSource(int priority) {
    HOTFIX(MakeSource, priority);
    Ref<AudioSource> source = node().Add<AudioSource>();
    source->playOnStart = false;
    source->priority = priority;
    return source;
}

// ---- Music
void SoundManager::PlayBGM(const std::string& clipName, bool isLoop, float fadeOutTime, float fadeInTime) {
    HOTFIX(PlayBGM, clipName, isLoop, fadeOutTime, fadeInTime);
    bool same = m_nextAudioClip && m_nextAudioClip->_name == clipName;
    auto clip = m_myacDic.find(clipName);
    if (clip == m_myacDic.end()) return;
    m_nextLoop = isLoop;
    m_nextAudioClip = &clip->second;
    if (!same) PlayBGMWithFade(fadeInTime, fadeOutTime);
    else if (!m_bgmSource->Playing()) PlayBGMWithFade(kResumeFadeTime, 0);
}

void SoundManager::PlayBGMWithFade(float fadeInTime, float fadeOutTime) {
    HOTFIX(PlayBGMWithFade, fadeInTime, fadeOutTime);
    if (!GameManager::enableMusic()) return;
    m_fadeInTime = fadeInTime;
    m_fadeOutTime = fadeOutTime;
    m_fadeTimer = 0;
    if (!m_bgmSource->Playing() || fadeOutTime <= 0) return StartNext();
    m_curVolume = m_bgmSource->Volume();
    m_fadeMode = FadeMode::FadeOut;
}

void SoundManager::StartNext() {
    HOTFIX(StartNext);
    if (!m_nextAudioClip) return StopBGM();
    bool fades = m_fadeInTime > 0;
    m_fadeMode = fades ? FadeMode::FadeIn : FadeMode::None;
    m_fadeTimer = 0;
    m_bgmSource->Stop();  // otherwise the old clip would still be heard at the new volume
    m_bgmSource->clip = m_nextAudioClip->_clip;
    m_bgmSource->loop = m_nextLoop;
    m_bgmSource->pitch = 1;
    m_bgmSource->SetVolume(fades ? 0 : m_nextAudioClip->_volume);
    m_bgmSource->Play();
}

void SoundManager::Fade() {
    HOTFIX(Fade);
    constexpr float kMaxFadeStep = 0.05F;  // loading a scene delays a frame, which would make the volume jump
    m_fadeTimer += std::min(Clock::realDelta, kMaxFadeStep);  // real time: the fade does not depend on the speed of the battle
    bool out = m_fadeMode == FadeMode::FadeOut;
    float length = out ? m_fadeOutTime : m_fadeInTime;
    float share = m_fadeTimer / length;
    if (share < 1) return m_bgmSource->SetVolume(out ? m_curVolume * (1 - share) : m_nextAudioClip->_volume * share);
    if (out) return StartNext();
    m_fadeMode = FadeMode::None;
    m_bgmSource->SetVolume(m_nextAudioClip->_volume);
}

void SoundManager::StopBGM() {
    HOTFIX(StopBGM);
    m_fadeMode = FadeMode::None;
    m_bgmSource->Stop();
}

void SoundManager::EnableBGM(bool enable) {
    HOTFIX(EnableBGM, enable);
    if (!enable) StopBGM();
    else if (!m_bgmSource->Playing()) PlayBGMWithFade(kResumeFadeTime, 0);
}

void SoundManager::StopAll(bool includeBGM) {
    HOTFIX(StopAll, includeBGM);
    for (Channel& channel : m_sfxChannel) channel.source->Stop();
    if (includeBGM) StopBGM();
}

void SoundManager::Update() {
    HOTFIX(Update);
    if (m_fadeMode != FadeMode::None) Fade();
    if (!m_checkIndex.empty()) ResumeBGMAfterEffects();
}

void SoundManager::ResumeBGMAfterEffects() {
    HOTFIX(ResumeBGMAfterEffects);
    for (int index : m_checkIndex)
        if (m_sfxChannel.at(static_cast<std::size_t>(index)).source->Playing()) return;
    m_checkIndex.clear();
    if (!m_bgmSource->Playing()) PlayBGMWithFade(kResumeFadeTime, 0);
}

// ---- Effects
// Returns a silent channel, or else the one whose effect started first.
int SoundManager::FreeChannel() const {
    HOTFIX(FreeChannel);
    auto playing = [](const Channel& channel) { return channel.source->Playing(); };
    auto found = std::find_if_not(m_sfxChannel.begin(), m_sfxChannel.end(), playing);
    if (found == m_sfxChannel.end())
        found = std::min_element(m_sfxChannel.begin(), m_sfxChannel.end(),
                                 [](const Channel& a, const Channel& b) { return a.useTime < b.useTime; });
    return static_cast<int>(found - m_sfxChannel.begin());
}

int SoundManager::PlaySoundEffect(const std::string& soundName, bool loop, bool speed) {
    HOTFIX(PlaySoundEffect, soundName, loop, speed);
    auto sound = m_myacDic.find(soundName);
    if (!GameManager::enableSF() || sound == m_myacDic.end()) return -1;
    int index = FreeChannel();
    Channel& channel = m_sfxChannel.at(static_cast<std::size_t>(index));
    channel.source->clip = sound->second._clip;
    channel.source->loop = loop;
    channel.source->SetVolume(sound->second._volume);
    channel.source->pitch = speed ? Clock::scale : 1;
    channel.source->Play();
    channel.useTime = Clock::time;
    return index;
}

void SoundManager::PlaySoundEffect(const std::string& ac, FXSettings settings, bool loop) {
    HOTFIX(PlaySoundEffect, ac, settings, loop);
    int index = PlaySoundEffect(ac, loop, false);
    if (index < 0 || (settings != FXSettings::FX_StopBGM && settings != FXSettings::FX_StopBGMAuto)) return;
    StopBGM();
    if (settings == FXSettings::FX_StopBGMAuto) m_checkIndex.push_back(index);
}

void SoundManager::PlaySoundEffect(const std::vector<std::string>& ac, FXSettings settings, bool loop) {
    HOTFIX(PlaySoundEffect, ac, settings, loop);
    if (ac.size() > m_sfxChannel.size()) return;
    for (const std::string& name : ac) PlaySoundEffect(name, settings, loop);
}
