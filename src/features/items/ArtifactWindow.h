#pragma once
#include "data/tables/ItemTables.h"
#include "ui/UIBaseForm.h"

struct S_Item;
class UI_HeroArtifactPanel;
class UI_ItemCellUnserval;

// A slot for material, that is, for artifacts that are used up to raise another one's level.
class UI_ArtifactLevelUpMatCell : public Component {
    FIELDS(UI_ArtifactLevelUpMatCell, Component, m_itemCell, m_ShowObj)
public:
    int mItemTabId = 0;  // the material; 0: empty
    std::int64_t mMatNum = 0;  // its amount
    std::int64_t mSentNum = 0;  // the part of mMatNum that was sent with the last request
    Slot<int> OnClick;  // called with the item in the slot

    void Set(int tabId, std::int64_t num);
    void SetEmpty();
    void RemoveUsed();  // removes what the server has used up; keeps what was added since

    void Awake() override;

private:
    Ref<UI_ItemCellUnserval> m_itemCell;
    Ref<Node> m_ShowObj;
};

// Raises an artifact to its next level by using up others. Arguments: 0, the wearer's guid (int64), the artifact's item id.
class UI_HeroArtifactPanel : public UIBaseForm {
    FIELDS(UI_HeroArtifactPanel, UIBaseForm, mTitleDesc, mBtnDesc, mCloseBtn, mUpBtn, mExpNum, mExpSlider, mLevelObj,
           mLoopListView, mMaterialCells, mCurAritfact, mNewArtifact)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

    void PutIn1();
    void PutIn10();
    void SetMatCellEmpty(int tabId);

private:
    int GetWornArtifact() const;  // 0: none
    void OpenWin();
    void FindItems();
    void RefreshCounts();
    void ShowLevel(Ref<UI_ItemCellUnserval> cell, Ptr<const ItemData> item);
    void ShowExp();
    void FillCell(UI_ItemCellUnserval& cell, int index);
    void ClickItem(int tabId);
    void PutIn(std::int64_t num);
    Ref<UI_ArtifactLevelUpMatCell> FindCell(int tabId);  // the slot with this material, otherwise an empty one
    std::int64_t Remaining(int tabId) const;  // how many the player has outside of the slots
    void ClickUpBtn();

    Ref<Text> mTitleDesc, mBtnDesc;
    Ref<Button> mCloseBtn, mUpBtn;
    Ref<Text> mExpNum;
    Ref<Slider> mExpSlider;
    Ref<Node> mLevelObj;  // visible if there is a next level
    Ref<LoopList> mLoopListView;
    std::vector<Ref<UI_ArtifactLevelUpMatCell>> mMaterialCells;
    Ref<UI_ItemCellUnserval> mCurAritfact, mNewArtifact;

    std::int64_t mRoleGuid = 0;  // the wearer
    std::int64_t m_requestedRole = 0;  // the wearer for whom the last level was requested
    int mSelectedItemTabId = 0;  // the artifact to raise
    int m_clickedItem = 0;  // the material shown in the tip
    std::vector<Shared<S_Item>> mItems;  // the artifacts that can be used up
};
