#pragma once
#include "ui/UIBaseItem.h"

class UI_PetBattleSkill;
class UI_PetPanel;
class UI_PetSkillPress;

// The page to advance a pet to its next grade. It shows the costs and what the grade unlocks.
class UI_PetAdvance : public UIBaseItem {
    FIELDS(UI_PetAdvance, UIBaseItem, mPanel, m_LvText, m_Lv1, m_Lv2, m_Cost1, m_Cost2, m_UnlockText, m_SkillIcon, m_AdvanceBtn,
           m_AdvanceText1, m_AdvanceCloseBtn)
public:
    void ShowInfo(int pet);

    void Awake() override;

private:
    void SendAdvance();
    void Hide();

    Ref<UI_PetPanel> mPanel;
    Ref<Text> m_LvText, m_UnlockText, m_AdvanceText1;  // captions
    Ref<Text> m_Lv1, m_Lv2;  // the highest levels of the current and the next grade
    Ref<Text> m_Cost1, m_Cost2;
    Ref<UI_PetSkillPress> m_SkillIcon;  // the skill that the next grade unlocks
    Ref<Button> m_AdvanceBtn, m_AdvanceCloseBtn;
    int m_pet = 0;
};

// The preview of a pet at its highest level, also for pets that the player does not own.
class UI_PetPreview : public UIBaseItem {
    FIELDS(UI_PetPreview, UIBaseItem, m_PetPreviewTitle, m_BattleSkill, mSkillInfos, m_ClosePetPreview)
public:
    void ShowPetPreview(int pet);

    void Awake() override;

private:
    void Hide();

    Ref<Text> m_PetPreviewTitle;
    Ref<UI_PetBattleSkill> m_BattleSkill;
    std::array<Ref<UI_PetSkillPress>, 4> mSkillInfos;
    Ref<Button> m_ClosePetPreview;
};
