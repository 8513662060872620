#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_GuildBossCardItem;

// Lists the guild's bosses, eight on a page. They are fought one after the other.
class UI_GuildBossMainPanel : public UIBaseForm {
    FIELDS(UI_GuildBossMainPanel, UIBaseForm, mFrontBtn, mBehindBtn, mCloseBtn, mCloseBtn2, mHelpBtn, mCurPage, mTitleDesc,
           mCards)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    static constexpr int kBossesPerPage = 8;
    void ShowCurrentBoss();  // opens the page of the current boss
    void ShowPage(int page);  // starts at 1; wraps around at both ends

    Ref<Button> mFrontBtn, mBehindBtn, mCloseBtn, mCloseBtn2, mHelpBtn;
    Ref<Text> mCurPage, mTitleDesc;
    std::array<Ref<UI_GuildBossCardItem>, kBossesPerPage> mCards;
    int mCurPageIndex = 1;
};

class UI_GuildBossCardItem : public UIBaseItem {
    FIELDS(UI_GuildBossCardItem, UIBaseItem, mPassBtn, mUnlockBtn, mLockBtn, mHeadIcon, mFrameBk, mCamp, mPassedSign, mPassObj,
           mUnlockObj, mLockObj, mStars, mIndexDesc, mBossId, mTimer, mChildObj)
public:
    void SetItem(int bossId, int currentBoss);  // leaves the card empty if there is no such boss

    void Awake() override;

private:
    Ref<Button> mPassBtn, mUnlockBtn, mLockBtn;
    Ref<Image> mHeadIcon, mFrameBk, mCamp, mPassedSign;
    Ref<Node> mPassObj, mUnlockObj, mLockObj, mChildObj;
    std::array<Ref<Image>, 5> mStars;
    Ref<Text> mIndexDesc, mBossId, mTimer;
    int mCurBossId = 0;
};
