#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_ChipMixRoleItem;
class UI_HeroHeadGridItem;
class UI_ItemAwardISItem;
struct S_Role;

// Lists several heroes or items that the player has received at once. Arguments: their table ids, the amount of each, and whether
// they are heroes.
class CallReceiveWin : public UIBaseForm {
    FIELDS(CallReceiveWin, UIBaseForm, m_CloseBtn, mBtnDesc, mLoopListView)
public:
    static void SetUI(std::vector<int> tabIds, std::vector<int> nums, bool isRole);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void UpdateScrollData();
    void FillCell(UI_ChipMixRoleItem& cell, int index);

    Ref<Button> m_CloseBtn;
    Ref<Text> mBtnDesc;
    Ref<LoopList> mLoopListView;
    std::vector<int> mReceivedTabIds, mReceivedNums;
    bool mIsRole = false;
};

// A received hero or item, with its amount.
class UI_ChipMixRoleItem : public UIBaseItem {
    FIELDS(UI_ChipMixRoleItem, UIBaseItem, mHead, mRoleRoot, mItemHead, mAwardNum)
public:
    void SetItem(const Shared<S_Role>& hero, int num);  // null hides the cell
    void SetItem(int itemTabId, int num);

    void Awake() override;

private:
    void ShowInfo(const Shared<S_Role>& hero);

    Ref<UI_HeroHeadGridItem> mHead;
    Ref<Node> mRoleRoot;
    Ref<UI_ItemAwardISItem> mItemHead;
    Ref<Text> mAwardNum;
};
