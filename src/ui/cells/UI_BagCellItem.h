#pragma once
#include "platform/motion/Tween.h"
#include "ui/cells/UI_ItemCell.h"

// Highlights the selected cell with two pictures that grow and fade alternately.
class UI_BagSelectedEffect : public Component {
    FIELDS(UI_BagSelectedEffect, Component, mLight, mLight2)
public:
    void Show(bool selected);
    void BeginPlay();
    void StopPlay();

    void Awake() override;

private:
    void SetEffect();
    void AnimationCompleted();
    void AnimationCompleted2();

    Ref<Image> mLight, mLight2;
    TweenRef mySequence, mySequence2;
};

// An item of the bag. For fragments it shows how many the player has and how many are needed. The cell can be highlighted.
class UI_BagCellItem : public UI_ItemCell {
    FIELDS(UI_BagCellItem, UI_ItemCell, m_SliderUI, m_SliderNum)
    OPTIONAL_FIELDS(UI_BagCellItem, mLight)
public:
    Slot<UI_BagCellItem&> mSetSelectedItem;  // lets the owner remove the highlight from other cells

    void SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum) override;
    // For cells in lists. Selects the cell if it shows the selected item, or if it is the first and nothing is selected.
    void SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, int _selectedTabId, int _position);
    void SelectedItem() override;
    void SetLight(int selectedTabId);
    void ShowLight();
    void HideLight();

private:
    Ref<Slider> m_SliderUI;
    Ref<Text> m_SliderNum;
    Ref<UI_BagSelectedEffect> mLight;
};
