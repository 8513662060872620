#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct GuildSkillData;
struct Sprite;
class UI_GuildSkillItem;
class UI_GuildTabs;

// The player's guild skills: a chain of eight for each career. A skill unlocks the next one when it reaches a certain level.
class UI_GuildSkillPanel : public UIBaseForm {
    FIELDS(UI_GuildSkillPanel, UIBaseForm, mTagController, mCareers, mSkillItems, mCurCareerIcon, mSkillIcon, mSkillName,
           mAttrNow1, mAttrNow2, mAttrNext1, mAttrNext2, mArrow1, mArrow2, mLevelLessDesc, mNeedGoldNum, mNeedItemNum, mObj1,
           mOwnGold, mOwnItem, mLevelUpBtn, mQuestBtnIcon, mRefreshBtn, mCloseBtn, mCloseBtn2, mResetWinObj, mResetNeedDiamond,
           mQuesetResetBtn, mCloseResetBtn, mTitleDesc, mBtnDesc, mDesc1, mDesc2, mDesc3)
public:
    static constexpr int MaxCount = 8;  // skills of a career

    void ClickToggle(int tab);
    void SetSelectedInfo(int index);  // 0 to 7
    void UnlockNext(int index);
    int LevelAt(int index) const;
    Ptr<const GuildSkillData> SkillAt(int index) const;  // null after the last one

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnReconnect() override;

private:
    void SetMatNum();
    void SetSkillItems();
    void ShowLevels();
    void UpLevel();
    void ShowRequirement(const GuildSkillData& skill);
    void ShowAttributes(const GuildSkillData& skill);
    void ShowCosts(const GuildSkillData& skill);
    void ClickSkillLevelUp();
    bool IsSkillLevelMoreZore() const;  // of any skill of the career
    void ClickReset();
    void QuesetReset();
    void CloseResetWin();

    Ref<UI_GuildTabs> mTagController;
    std::vector<Ref<Sprite>> mCareers;
    std::array<Ref<UI_GuildSkillItem>, MaxCount> mSkillItems;
    Ref<Image> mCurCareerIcon, mSkillIcon, mArrow1, mArrow2, mQuestBtnIcon;
    Ref<Text> mSkillName, mAttrNow1, mAttrNow2, mAttrNext1, mAttrNext2, mLevelLessDesc, mNeedGoldNum, mNeedItemNum, mOwnGold,
        mOwnItem, mResetNeedDiamond, mTitleDesc, mBtnDesc, mDesc1, mDesc2, mDesc3;
    Ref<Node> mObj1;  // the next level's costs
    Ref<Node> mResetWinObj;  // the dialog that confirms a reset
    Ref<Button> mLevelUpBtn, mRefreshBtn, mCloseBtn, mCloseBtn2, mQuesetResetBtn, mCloseResetBtn;
    int mCurTagIndex = -1;  // the selected tab; -1 before the window has opened
    int mCurCarrerType = 1;  // the career on this tab
    int mCurSlectedSkillIndex = 0;
    int mCurSlectedSkillLevel = 0;
};

// A skill in the chain, with its level and the line to the next skill.
class UI_GuildSkillItem : public UIBaseItem {
    FIELDS(UI_GuildSkillItem, UIBaseItem, mIndex, mSkillIcon, mSelected, mSkillLevelDesc, mBtn, mPanel)
    OPTIONAL_FIELDS(UI_GuildSkillItem, mLight, mTrigle)
public:
    void SetSkillItem();
    void UpLevel();
    void SetSlectedState(int index);
    // Lights the line to the next skill if that is unlocked. With `animated`, always fills the line and then shows that skill
    // as unlocked.
    void UpdateConnector(bool animated);
    void SetLight(bool unlocked);

    void Awake() override;

private:
    void ShowLevel(const GuildSkillData& skill);
    bool IsUnlocked(int index) const;
    Routine SetLightState();

    int mIndex = 0;
    Ref<Image> mSkillIcon, mSelected;
    Ref<Image> mLight;  // the line to the next skill; the last skill has none
    Ref<Image> mTrigle;  // the mark of an unlocked skill
    Ref<Text> mSkillLevelDesc;
    Ref<Button> mBtn;
    Ref<UI_GuildSkillPanel> mPanel;
};
