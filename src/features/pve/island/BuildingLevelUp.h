/*
 * Declares a window whose content follows from two numbers, mCurTabId and mPosIndex. The overrides
 * receive events and change these numbers or trigger a redraw. SetWin and the methods it calls
 * draw from them, and the Click methods send the slot or open a tip or message.
 */
#pragma once
#include "ui/UIBaseForm.h"

// The window for a building. It shows the next level and its costs, and the stored products. The player can upgrade or remove the
// building here.
class UI_IslandLevelUpPanel : public UIBaseForm {
    FIELDS(UI_IslandLevelUpPanel, UIBaseForm, mTitle, mCurBuildingObj, mCurBuildIcon, mCurName, mCurDetailBtn, mNextBuildingObj,
           mHasNextObj, mNoNextObj, mNoNextDesc, mNextBuildIcon, mNextName, mNextDetailBtn, mNeedCostObj, mItemIcon1,
           mNeedGoldNum, mItemIcon2, mNeedStoneNum, mMaxLevelObj, mMaxLevelDesc, mSliderObj, mSlider, mSliderNum, mSliderIcon,
           mProduceDesc, mGetCostBtn, mBtnDescGet, mCompareObj, mGreenBtnObj, mGreenBtn, mBtnDescGreen, mGreenPos, mGrayGreenObj,
           mGrayBtn1, mGrayGreenDesc, mRedBtnObj, mRedBtn, mBtnDescRed, mRedPos, mGrayRedObj, mGrayBtn2, mGrayRedDesc, mCloseBtn)
    OPTIONAL_FIELDS(UI_IslandLevelUpPanel, mCurTabId, mPosIndex, mIsMaxLevel)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;

private:
    void ReadBuilding();
    // Redraws the whole window and sets mIsMaxLevel, so a change of mCurTabId has to be followed
    // by it.
    void SetWin();
    // For a building below its maximum level; SetWin checks that first.
    void ShowNext();
    void ShowCosts(int nextId);
    void ShowButtons(bool canRemove, bool canUpgrade);
    void UpdateSliderNum();
    void SetProduceIcon(int type);
    void SetBuildInfo(Ref<Image> icon, Ref<Text> name, int tabId);
    // Relies on mIsMaxLevel from the latest SetWin.
    std::string UpgradeBlockedReason() const;
    void ClickUpgrade();
    void ClickRemove();
    void ClickCollect();
    void ClickDetail();
    void ClickNextDetail();
    void ClickGrayRemove();
    void ClickGrayUpgrade();

    Ref<Text> mTitle, mCurName, mNoNextDesc, mNextName, mNeedGoldNum, mNeedStoneNum, mMaxLevelDesc, mSliderNum, mProduceDesc,
        mBtnDescGet, mBtnDescGreen, mGrayGreenDesc, mBtnDescRed, mGrayRedDesc;
    Ref<Node> mCurBuildingObj, mNextBuildingObj, mHasNextObj, mNoNextObj, mNeedCostObj, mMaxLevelObj, mSliderObj, mCompareObj,
        mGreenBtnObj, mGreenPos, mGrayGreenObj, mRedBtnObj, mRedPos, mGrayRedObj;
    Ref<Image> mCurBuildIcon, mNextBuildIcon, mItemIcon1, mItemIcon2, mSliderIcon;
    Ref<Button> mCurDetailBtn, mNextDetailBtn, mGetCostBtn, mGreenBtn, mGrayBtn1, mRedBtn, mGrayBtn2, mCloseBtn;
    Ref<Slider> mSlider;
    // Changes with an upgrade, while mPosIndex stays the same as long as the window shows this
    // building.
    int mCurTabId = 0;  // the building at its current level
    int mPosIndex = 0;  // the building's slot
    bool mIsMaxLevel = false;
    // Set by ShowCosts, and not updated at the maximum level, where no costs are drawn.
    bool m_affordable = false;  // the player can pay for the next level
};
