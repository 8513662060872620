#pragma once
#include "core/SoundManager.h"

// Plays sounds when the window on its node opens, the button is clicked or the toggle changes, or on PlaySound.
class UISound : public Component {
    FIELDS(UISound, Component)
    OPTIONAL_FIELDS(UISound, m_Clips, m_ClipsName, m_Type, m_isBGM, m_fxSettings)
public:
    enum class PlayType {
        NormalType,  // the first sound
        RandomType,  // one of the sounds
        TogetherType,  // all sounds at once
        ManualType  // none: sounds are played only by PlaySound
    };

    void PlaySound(int index = -1);  // −1: chosen by m_Type
    void Awake() override;

    static inline bool silent = false;  // mutes all UISounds while the intro story plays

    std::vector<Ref<AudioClip>> m_Clips;
    std::vector<std::string> m_ClipsName;
    PlayType m_Type = PlayType::NormalType;
    bool m_isBGM = false;
    FXSettings m_fxSettings = FXSettings::FX_Normal;
};
