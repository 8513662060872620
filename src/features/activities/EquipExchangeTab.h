#pragma once
#include "features/activities/ActivityTab.h"

struct EquipChangeTableData;
class UI_WonderfulActivityEquipExchangeWin;

// A piece of equipment: one that is given away, with how many the player has, or one that comes for it.
class UI_WonderfulActivityEquipItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityEquipItem, UIBaseItem, mChild, m_SelectedBtn, m_ItemIcon, m_ItemBackdrop, m_ItemBackdropRim,
           m_ItemStars, m_NeedNum, mCarrerBk, mCampIcon)
    OPTIONAL_FIELDS(UI_WonderfulActivityEquipItem, mIsMat, m_itemTabId)
public:
    Slot<int, bool> OnSelectedItem;  // its id, 0 for an empty cell; mIsMat
    bool mIsMat = false;  // as its template says: it is given away

    void SetItemUI(int itemTabId, int needNum, bool showCamp);
    void HideItem();

    void Awake() override;

private:
    void SelectedItem();
    void ShowOwned(int needNum);

    int m_itemTabId = 0;
    Ref<Node> mChild;
    Ref<Button> m_SelectedBtn;
    Ref<Image> m_ItemIcon, m_ItemBackdrop, m_ItemBackdropRim;
    std::array<Ref<Image>, 6> m_ItemStars;
    Ref<Text> m_NeedNum;
    Ref<Node> mCarrerBk;
    Ref<Image> mCampIcon;  // of the career that it is made for
};

// Exchanges of equipment for other equipment, which may depend on a career that the player chooses.
class UI_WonderfulActivityEquipExchangeWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivityEquipExchangeWin, UI_ActivityTab, mFliterCarrerWinObj, mChooseTitleDes, mChooseBtnDes,
           mCloseFliterCarrerBtn, mSelectedCarrerBtn, mLoopListCarrerView)
    OPTIONAL_FIELDS(UI_WonderfulActivityEquipExchangeWin, mSaveCareerIndex, TaskId)
public:
    UI_WonderfulActivityEquipExchangeWin() : UI_ActivityTab({ActivityWinType::EquipExchange}) {}
    int mGetCarrerIdx(int taskId) const;  // the career chosen for it, from 1; 0: none
    void SaveCareerIndex(int carrerIdx);  // for the exchange whose careers are open
    void OpenTaskWin(int taskId);

    void Awake() override;

protected:
    void UpdateWin(ActivityWinType page) override;
    void LeaveWin() override;
    Ref<Component> GetTask(LoopList& list, const ActivityTaskData& task) override;

private:
    void Exchanged(int activityId);
    void ShowCareers();
    Ref<Component> OnGetCareerItemByIndex(LoopList& list, int index);
    void CloseFliterCarrerWin();

    std::map<int, int> mSaveCareerIndex;  // by exchange
    int TaskId = 0;  // whose careers are open
    Ref<Node> mFliterCarrerWinObj;
    Ref<Text> mChooseTitleDes, mChooseBtnDes;
    Ref<Button> mCloseFliterCarrerBtn, mSelectedCarrerBtn;
    Ref<LoopList> mLoopListCarrerView;
};

class UI_WonderfulActivityEquipExchangeItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityEquipExchangeItem, UIBaseItem, mRootWin, mItemsMat, mItemsTarget, mBeginBtn, mBtnDesc1, mBtnDesc2,
           mMaxBuyNumDesc, mGoldNum, mDiamondNum, mGoldIcon, mDiamondIcon, mObjRed, mObjGray)
    OPTIONAL_FIELDS(UI_WonderfulActivityEquipExchangeItem, mActivityId, mTaskId)
public:
    void SetUI(int activityId, const ActivityTaskData& task);

    void Awake() override;

private:
    void MatNumState(const ActivityTaskData& task, const EquipChangeTableData& exchange);
    void ShowCost(const Ref<Image>& icon, const Ref<Text>& number, int id, int needed);
    void ShowTargets(const EquipChangeTableData& exchange);
    void ClickItem(int itemTabId, bool isMat);
    void ClickBeginBtn();

    int mActivityId = 0, mTaskId = 0;
    bool m_done = false;
    Ref<UI_WonderfulActivityEquipExchangeWin> mRootWin;
    std::array<Ref<UI_WonderfulActivityEquipItem>, 4> mItemsMat, mItemsTarget;
    Ref<Button> mBeginBtn;
    Ref<Text> mBtnDesc1, mBtnDesc2, mMaxBuyNumDesc, mGoldNum, mDiamondNum;
    Ref<Image> mGoldIcon, mDiamondIcon;
    Ref<Node> mObjRed, mObjGray;  // it can be made; it is done
};

// What one career gets.
class UI_ActivityEquipExchangeFliterCarrerItem : public UIBaseItem {
    FIELDS(UI_ActivityEquipExchangeFliterCarrerItem, UIBaseItem, mRootWin, mItems, mSelectedBtn, mSignIcon, mNameDesc)
    OPTIONAL_FIELDS(UI_ActivityEquipExchangeFliterCarrerItem, mCarrerType)
public:
    void SetUI(int carrerType, std::span<const int> tabIds, bool chosen);

    void Awake() override;

private:
    void ClickSelectItem();

    int mCarrerType = 0;
    Ref<UI_WonderfulActivityEquipExchangeWin> mRootWin;
    std::array<Ref<UI_WonderfulActivityEquipItem>, 4> mItems;
    Ref<Button> mSelectedBtn;
    Ref<Image> mSignIcon;
    Ref<Text> mNameDesc;
};
