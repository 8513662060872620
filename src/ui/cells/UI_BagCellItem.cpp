#include "ui/cells/UI_BagCellItem.h"

#include "core/Global.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

// ---- The glow
void UI_BagSelectedEffect::Awake() {
    HOTFIX(Awake);
    constexpr double kFade = 1.5, kSecondFollows = 0.7, kPause = 0.7;
    Sequence first(this), second(this);
    first.Then(Tween::Fade(mLight, 0, kFade)).With(Tween::Scale(mLight->node(), 1.2F, kFade));
    first.At(kSecondFollows, [this] { SetEffect(); }).Wait(kPause).Call([this] { AnimationCompleted(); });
    second.Then(Tween::Fade(mLight2, 0, kFade)).With(Tween::Scale(mLight2->node(), 1.25F, kFade));
    second.Call([this] { AnimationCompleted2(); });
    mySequence = first.Keep().Paused();
    mySequence2 = second.Keep().Paused();
}
void UI_BagSelectedEffect::SetEffect() {
    HOTFIX(SetEffect);
    mySequence2.Restart();
}
void UI_BagSelectedEffect::AnimationCompleted() {
    HOTFIX(AnimationCompleted);
    mySequence.Restart();
}
void UI_BagSelectedEffect::AnimationCompleted2() {
    HOTFIX(AnimationCompleted2);
    mySequence2.Restart();
}
void UI_BagSelectedEffect::BeginPlay() {
    HOTFIX(BeginPlay);
    mySequence.Restart();
    mySequence2.Pause();
}
void UI_BagSelectedEffect::StopPlay() {
    HOTFIX(StopPlay);
    mySequence.Pause();
    mySequence2.Pause();
}
void UI_BagSelectedEffect::Show(bool selected) {
    HOTFIX(Show, selected);
    SetActive(selected);
    if (selected) BeginPlay();
    else StopPlay();
}

// ---- The cell
void UI_BagCellItem::SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum) {
    HOTFIX(SetItemUI, _data, _ownerNum, _showNum);
    UI_ItemCell::SetItemUI(_data, _ownerNum, _showNum);
    const bool chip = _data->Type == static_cast<int>(BagItemType::Chip);
    m_SliderUI->SetActive(chip);
    if (!chip) return;
    m_OwnItemNum->SetEnabled(false);
    m_SliderNum->text = Global::SetCurrencyShow(_ownerNum) + "/" + std::to_string(_data->Number);
    m_SliderUI->SetValue(static_cast<float>(_ownerNum) / static_cast<float>(std::max(1, _data->Number)));
}
void UI_BagCellItem::SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, int _selectedTabId,
                               int _position) {
    HOTFIX(SetItemUI, _data, _ownerNum, _showNum, _selectedTabId, _position);
    SetItemUI(_data, _ownerNum, _showNum);
    if (_selectedTabId == 0 && _position == 0) _selectedTabId = m_itemTabId;
    if (_selectedTabId == m_itemTabId) SelectedItem();
    SetLight(_selectedTabId);
}
void UI_BagCellItem::SelectedItem() {
    HOTFIX(SelectedItem);
    UI_ItemCell::SelectedItem();
    mSetSelectedItem.Call(*this);
}
void UI_BagCellItem::SetLight(int selectedTabId) {
    HOTFIX(SetLight, selectedTabId);
    if (mLight && selectedTabId != 0) mLight->Show(selectedTabId == m_itemTabId);
}
void UI_BagCellItem::ShowLight() {
    HOTFIX(ShowLight);
    if (mLight) mLight->Show(true);
}
void UI_BagCellItem::HideLight() {
    HOTFIX(HideLight);
    if (mLight) mLight->Show(false);
}
