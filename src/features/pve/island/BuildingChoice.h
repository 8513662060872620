#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

enum class CreateHomelandPosType;

// The window to choose a building for an empty slot.
class UI_IslandChoosePanel : public UIBaseForm {
    FIELDS(UI_IslandChoosePanel, UIBaseForm, mLoopListView, mItemsRoot, mCount, mTitle, mBtnDesc, mNeedGoldNum, mNeedCostNum,
           mCloseBtn, mCreateBtn, mCreateBtnIcon)
    OPTIONAL_FIELDS(UI_IslandChoosePanel, mPos, mSelectedTabId, mType)
public:
    Event<int> OnSelectedItem;  // called with the id of the selected building
    int mSelectedTabId = 0;  // the selected building; 0: none
    int mType = 0;  // the type of the selected building
    bool mSelectInited = false;  // the first available building has been selected

    void SetSelectedTabId(int id, int type);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;

private:
    Ref<Component> GetBuilding(LoopList& list, int index);
    void SetCostNum();
    void ClickCreateBuild();

    Ref<LoopList> mLoopListView;
    Ref<Node> mItemsRoot, mCount;
    Ref<Text> mTitle, mBtnDesc, mNeedGoldNum, mNeedCostNum;
    Ref<Button> mCloseBtn, mCreateBtn;
    Ref<Image> mCreateBtnIcon;
    // The first level of each building: ids in HomelandData.
    const std::vector<int> mMineTabIds{2001, 3001, 4001};
    const std::vector<int> mHolyTabIds{5001, 6001, 7001, 8001, 9001};
    std::vector<int> mTabIds;  // the listed buildings
    int mPos = 0;  // the slot to build in
    bool mIsMoreGold = false;  // the player has enough gold
    bool mIsMoreCost = false;  // the player has enough of the other item
};

// A building in the list.
class UI_IslandChooseBuildItem : public UIBaseItem {
    FIELDS(UI_IslandChooseBuildItem, UIBaseItem, mPanel, mSelectedBtn, mDetailBtn, mIcon, mLight, mMaxSign, mRemainNum, mName)
public:
    void SetItem(int id);

    void Awake() override;

private:
    void ClickSelect();
    void ClickDetail();
    void ShowSelected(int id);
    void UpdateCurItemCount(int maxCount);

    Ref<UI_IslandChoosePanel> mPanel;
    Ref<Button> mSelectedBtn, mDetailBtn;
    Ref<Image> mIcon, mLight, mMaxSign;
    Ref<Text> mRemainNum, mName;
    int mTabId = 0;
    int mTypte = 0;  // the building's type
    bool mMax = false;  // the player has the maximum number of these buildings
};
