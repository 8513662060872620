#pragma once
#include "data/tables/SkillTables.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

struct Petinfo;
class UI_PetBattleSkill;
class UI_PetPanel;
class UI_PetSkillPress;

// The page for one of the player's pets, with its level, its skills and their bonuses, and the buttons to upgrade them.
class UI_PetDetails : public UIBaseItem {
    FIELDS(UI_PetDetails, UIBaseItem, mPanel, m_Name, mPetAttrTog, mPetSkillTog, m_Title, m_Title1, m_PetAttrObj, m_PetSkillObj,
           m_Level, mLevelSlider, m_Cost1, m_Cost2, m_PetGradeUpCostObj, m_PetGradeUpBtn, m_GradeUpText, m_AdvanceBtn,
           m_AdvanceText, m_PetRebornBtn, m_RebornText, m_Advance, mArtName, mArtAttr, m_BattleSkill, mSkillInfos,
           m_PetSkillGradeUpCostObj, m_SkillUpCost1, m_SkillUpCost2, m_SkillGradeUpBtn, m_SkillGradeUpText, ShowUpInfo)
public:
    using Bonuses = std::vector<PetSkillData::ArtAttrData>;
    static constexpr int kMaxGrade = 4;
    int m_CurrentPetTabId = 0;  // 0: no pet is shown

    void Open(int pet);
    void ShowPetInfo();  // updates the page; no-op if the player no longer has the pet
    void ShowUpIn();  // updates the page, and shows which bonuses have changed if the skills are visible
    void ShowSkillCost();
    void OnClick(int skill);  // selects the skill

    void Awake() override;

private:
    void ShowLevel(const Petinfo& pet);
    void ShowSkills(const Petinfo& pet, const PetBaseData& kind);
    void SumBonuses(const Petinfo& pet, const PetBaseData& kind);
    void ShowBonuses();
    void ShowFloatingText(const std::string& text);
    void ShowTab(int tab);
    void SendLevelUp();
    void ClickAdvance();
    void ClickReborn();
    void SendSkillLevelUp();

    Ref<UI_PetPanel> mPanel;
    Ref<Text> m_Name;
    Ref<Toggle> mPetAttrTog, mPetSkillTog;
    Ref<Text> m_Title, m_Title1;
    Ref<Node> m_PetAttrObj, m_PetSkillObj;
    Ref<Text> m_Level;
    Ref<Slider> mLevelSlider;
    Ref<Node> m_PetGradeUpCostObj;  // the price of the next level, even if the pet must advance to its next grade first
    Ref<Text> m_Cost1, m_Cost2;  // its two parts
    Ref<Button> m_PetGradeUpBtn, m_AdvanceBtn, m_PetRebornBtn, m_SkillGradeUpBtn;
    Ref<Text> m_GradeUpText, m_AdvanceText, m_RebornText, m_SkillGradeUpText;
    std::array<Ref<Image>, kMaxGrade> m_Advance;  // a mark for each grade
    Ref<Text> mArtName, mArtAttr;  // the bonuses, one line each
    Ref<UI_PetBattleSkill> m_BattleSkill;
    std::array<Ref<UI_PetSkillPress>, kMaxGrade> mSkillInfos;
    Ref<Node> m_PetSkillGradeUpCostObj;  // the price of the selected skill's next level
    Ref<Text> m_SkillUpCost1, m_SkillUpCost2;  // its two parts
    Ref<Text> ShowUpInfo;  // rising text with the changed bonuses
    TweenRef _tween;  // moves and fades ShowUpInfo
    float m_initialY = 0;  // where ShowUpInfo starts

    Bonuses m_ArtAttrdata;  // of all skills together
    int m_SkillIndex = 0;  // the selected skill
};
