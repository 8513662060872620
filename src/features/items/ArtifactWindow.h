#pragma once
#include "data/tables/ItemTables.h"
#include "ui/UIBaseForm.h"

struct S_Item;
class UI_HeroArtifactPanel;
class UI_ItemCellUnserval;

// A place for what the artifact is fed with.
class UI_ArtifactLevelUpMatCell : public Component {
    FIELDS(UI_ArtifactLevelUpMatCell, Component, m_itemCell, m_ShowObj)
public:
    int mItemTabId = 0;  // 0: empty
    std::int64_t mMatNum = 0;
    std::int64_t mFedNum = 0;  // of them the server was told
    Slot<int> OnClick;  // the item that lies in it

    void Set(int tabId, std::int64_t num);
    void SetEmpty();
    void TakeFed();  // the artifact has got them; what was put in since stays

    void Awake() override;

private:
    Ref<UI_ItemCellUnserval> m_itemCell;
    Ref<Node> m_ShowObj;
};

// Brings an artifact to its next level by feeding it others. Arguments: 0, its wearer (int64), its item id.
class UI_HeroArtifactPanel : public UIBaseForm {
    FIELDS(UI_HeroArtifactPanel, UIBaseForm, mTitleDesc, mBtnDesc, mCloseBtn, mUpBtn, mExpNum, mExpSlider, mLevelObj,
           mLoopListView, mMaterialCells, mCurAritfact, mNewArtifact)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
    void OnDisplay() override;
    void OnReconnect() override;

    void PutIn1();
    void PutIn10();
    void SetMatCellEmpty(int tabId);

private:
    int Worn() const;  // by the hero's record, 0: nothing; without one, what is shown
    void OpenWin();
    void FindItems();
    void ShowNewCounts();
    void ShowLevel(Ref<UI_ItemCellUnserval> cell, Ptr<const ItemData> item);
    void ShowExp();
    void FillCell(UI_ItemCellUnserval& cell, int index);
    void ClickItem(int tabId);
    void PutIn(std::int64_t num);
    Ref<UI_ArtifactLevelUpMatCell> CellFor(int tabId);
    std::int64_t Remaining(int tabId) const;
    void ClickUpBtn();

    Ref<Text> mTitleDesc, mBtnDesc;
    Ref<Button> mCloseBtn, mUpBtn;
    Ref<Text> mExpNum;
    Ref<Slider> mExpSlider;
    Ref<Node> mLevelObj;  // only with a next level
    Ref<LoopList> mLoopListView;
    std::vector<Ref<UI_ArtifactLevelUpMatCell>> mMaterialCells;
    Ref<UI_ItemCellUnserval> mCurAritfact, mNewArtifact;

    std::int64_t mRoleGuid = 0;  // the wearer
    int mSelectedItemTabId = 0;  // the artifact that is fed
    int m_clicked = 0;  // the one that the tip is about
    std::vector<Shared<S_Item>> mItems;  // the others
};
