#pragma once
#include "features/activities/ActivityTab.h"

struct EquipChangeTableData;
class UI_WonderfulActivityEquipExchangeWin;

// A cell with a piece of equipment: either one to give away, with the number that the player owns, or one to receive.
class UI_WonderfulActivityEquipItem : public UIBaseItem {
    FIELDS(UI_WonderfulActivityEquipItem, UIBaseItem, mChild, m_SelectedBtn, m_ItemIcon, m_ItemBackdrop, m_ItemBackdropRim,
           m_ItemStars, m_NeedNum, mCarrerBk, mCampIcon)
    OPTIONAL_FIELDS(UI_WonderfulActivityEquipItem, mIsMat, m_itemTabId)
public:
    Slot<int, bool> OnSelectedItem;  // gets the item id (0: empty cell) and mIsMat
    bool mIsMat = false;  // set by the template: the equipment is given away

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
    Ref<Image> mCampIcon;  // the career that the equipment is made for
};

// The page where equipment is exchanged for other equipment. The reward may depend on a career that the player chooses.
class UI_WonderfulActivityEquipExchangeWin : public UI_ActivityTab {
    FIELDS(UI_WonderfulActivityEquipExchangeWin, UI_ActivityTab, mFliterCarrerWinObj, mChooseTitleDes, mChooseBtnDes,
           mCloseFliterCarrerBtn, mSelectedCarrerBtn, mLoopListCarrerView)
    OPTIONAL_FIELDS(UI_WonderfulActivityEquipExchangeWin, mSaveCareerIndex, TaskId)
public:
    UI_WonderfulActivityEquipExchangeWin() : UI_ActivityTab({ActivityWinType::EquipExchange}) {}
    int mGetCarrerIdx(int taskId) const;  // the career chosen for an exchange, from 1; 0: none
    void SaveCareerIndex(int carrerIdx);  // chooses a career for the exchange whose career list is open
    void OpenTaskWin(int taskId);

    void Awake() override;

protected:
    void UpdateWin(ActivityWinType page) override;
    void ResetPage() override;
    Ref<Component> GetTaskRow(LoopList& list, const ActivityTaskData& task) override;

private:
    void OnExchanged(int activityId);
    void ShowCareers();
    Ref<Component> OnGetCareerItemByIndex(LoopList& list, int index);
    void CloseFliterCarrerWin();

    std::map<int, int> mSaveCareerIndex;  // the chosen careers by task id
    int TaskId = 0;  // the exchange whose career list is open; 0: none
    Ref<Node> mFliterCarrerWinObj;
    Ref<Text> mChooseTitleDes, mChooseBtnDes;
    Ref<Button> mCloseFliterCarrerBtn, mSelectedCarrerBtn;
    Ref<LoopList> mLoopListCarrerView;
};

// An exchange in the page's list.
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
    std::array<Ref<UI_WonderfulActivityEquipItem>, 4> mItemsMat;  // equipment to give away
    std::array<Ref<UI_WonderfulActivityEquipItem>, 4> mItemsTarget;  // equipment to receive
    Ref<Button> mBeginBtn;
    Ref<Text> mBtnDesc1, mBtnDesc2, mMaxBuyNumDesc, mGoldNum, mDiamondNum;
    Ref<Image> mGoldIcon, mDiamondIcon;
    Ref<Node> mObjRed;  // shown while the exchange is available
    Ref<Node> mObjGray;  // shown once the exchange is completed
};

// A row of the career list, with the equipment that this career receives.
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
