/*
 * Plays sounds by name, either on request or on one event of its own node, where a window takes
 * precedence over a button and a button over a toggle.
 */
#include "ui/UISound.h"

#include "hotpatch/Hotfix.h"
#include "platform/base/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "ui/UIBaseForm.h"

void UISound::Awake() {
    HOTFIX(Awake);
    if (m_ClipsName.empty() || m_Type == PlayType::ManualType) return;
    auto play = [this] { PlaySound(); };
    if (Ref<UIBaseForm> window = node().Get<UIBaseForm>()) window->openEvent.Subscribe(this, play);
    else if (Ref<Button> button = node().Get<Button>()) button->onClick.Subscribe(this, play);
    else if (Ref<Toggle> toggle = node().Get<Toggle>()) toggle->onChange.Subscribe(this, play);
}

void UISound::PlaySound(int index) {
    HOTFIX(PlaySound, index);
    Ref<SoundManager> sounds = SoundManager::Active;
    int count = static_cast<int>(m_ClipsName.size());
    // An index of 0 or more overrides m_Type: with three names, 2 plays the third even for
    // TogetherType, and 3 plays nothing. Negative values leave the choice to the type.
    if (!sounds || silent || count == 0 || index >= count) return;
    if (index < 0 && m_Type == PlayType::TogetherType) return sounds->PlaySoundEffect(m_ClipsName, m_fxSettings, false);
    if (index < 0) index = m_Type == PlayType::RandomType ? Random::Int(0, count) : 0;
    const std::string& name = m_ClipsName.at(static_cast<std::size_t>(index));
    if (m_isBGM) sounds->PlayBGM(name, true, 0.5F, 0.5F);
    else sounds->PlaySoundEffect(name, m_fxSettings, false);
}
