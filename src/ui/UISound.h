#pragma once
#include "core/SoundManager.h"

// Sounds of a window, a button or a toggle: when it opens, is pressed or changes, or when code asks for one.
class UISound : public Component {
    FIELDS(UISound, Component)
    OPTIONAL_FIELDS(UISound, m_Clips, m_ClipsName, m_Type, m_isBGM, m_fxSettings)
public:
    enum class PlayType { NormalType, RandomType, TogetherType, ManualType };  // the first, any, all, only when asked

    void PlaySound(int index = -1);  // −1: as the type says
    void Awake() override;

    static inline bool silent = false;  // while the intro story plays

    std::vector<Ref<AudioClip>> m_Clips;
    std::vector<std::string> m_ClipsName;
    PlayType m_Type = PlayType::NormalType;
    bool m_isBGM = false;
    FXSettings m_fxSettings = FXSettings::FX_Normal;
};
