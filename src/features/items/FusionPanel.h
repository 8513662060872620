#pragma once
#include "platform/motion/Tween.h"
#include "ui/cells/UI_ItemCell.h"

class UI_BagSelectedEffect;
class UI_Stove;

// An item that can be made by fusion. A red point shows that the player has enough material and gold.
class UI_FusionItemCell : public UI_ItemCell {
    FIELDS(UI_FusionItemCell, UI_ItemCell)
    OPTIONAL_FIELDS(UI_FusionItemCell, m_RedPoint, mLight)
public:
    using UI_ItemCell::SetItemUI;
    void SetItemUI(Ptr<const ItemData> item, bool lit);
    void SetLight(bool lit);

private:
    Ref<Image> m_RedPoint;
    Ref<UI_BagSelectedEffect> mLight;
};

// Shows the material and gold for the selected item, and lets the player choose how many to make.
class UI_FusionItemWin : public Component {
    FIELDS(UI_FusionItemWin, Component, mTargetName, mMaterialNum, mNeedGoldNum, mGoldNum, mAddBtn, mReduceBtn, mMatSlider,
           mFusionItemNum, mFusionTargetItem, mFusionMaterialItem, mStove)
public:
    void OpenWin();  // resets and shakes the furnace
    void SetFusionItemRes(int tabId);  // selects an item, and the highest number for which there is material
    void RefreshCounts();
    void FusionFinish(bool fused);
    void CloseWin();

    void Awake() override;

private:
    void SetTargetNum(std::int64_t num);
    void ShowMaterial();
    void ShowGold();
    void ClickFusionBtn();
    void ExplainRefusal();
    bool HasEnoughGold() const;

    Ref<Text> mTargetName, mMaterialNum, mNeedGoldNum, mGoldNum;
    Ref<Button> mAddBtn, mReduceBtn;
    Ref<Slider> mMatSlider;
    Ref<InputField> mFusionItemNum;
    Ref<UI_FusionItemCell> mFusionTargetItem, mFusionMaterialItem;
    Ref<UI_Stove> mStove;
    TweenRef mySequence;  // shakes the furnace

    int m_target = 0;  // the item to make
    std::int64_t mTargetNum = 0;  // how many to make
    std::int64_t MaxFusionTargetNum = 0;  // highest mTargetNum for which there is material; the gold may not suffice
    std::int64_t MatMaxNum = 0;  // material owned
    std::int64_t NumAsMat = 0;  // material needed for one item
    std::int64_t mNeedGold = 0;  // gold needed for one item
};
