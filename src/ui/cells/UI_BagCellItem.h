#pragma once
#include "platform/motion/Tween.h"
#include "ui/cells/UI_ItemCell.h"

// Two pictures around a cell that grow and fade by turns: it is the one that is selected.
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

// An item of the bag. Of fragments it shows how many of those that are needed the player has; it may glow.
class UI_BagCellItem : public UI_ItemCell {
    FIELDS(UI_BagCellItem, UI_ItemCell, m_SliderUI, m_SliderNum)
    OPTIONAL_FIELDS(UI_BagCellItem, mLight)
public:
    Slot<UI_BagCellItem&> mSetSelectedItem;  // so that only one glows

    void SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum) override;
    // In a list: where nothing is selected, the first cell selects itself; the selected one says so again.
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
