/*
 * Shows an item of the bag, with a progress bar for fragments and a pulsing highlight for the
 * selected cell. The highlight consists of two sequences built once in Awake: the first starts the
 * second partway through, and each restarts itself at its end. A click goes through the base cell
 * and then to mSetSelectedItem, so that the owner can move the highlight.
 */
#include "ui/cells/UI_BagCellItem.h"

#include "core/Global.h"
#include "data/tables/ItemTables.h"
#include "platform/device/Screen.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

// ---- Highlight
// Lets a light grow and fade. Without a graphics card this happens in few steps, as each one costs a copy of the whole window.
static TweenRef PulseLight(const Ref<Image>& light, float size) {
    constexpr double kSeconds = 1.5;
    constexpr float kSteps = 8;
    // The starting alpha and scale are captured once, so every call computes from the same values
    // and repeated pulses don't add up.
    auto show = [light, size, alpha = light->color.a, scale = light->node().LocalScale()](float share) {
        // Rounds down to eighths: 0.3 * 8 = 2.4 becomes 2, so 0.25 is shown until the share
        // reaches 0.375.
        if (!Screen::hasGpu) share = std::floor(share * kSteps) / kSteps;
        light->color.a = alpha * (1 - share);
        light->node().SetLocalScale(glm::mix(scale, Vec3(size), share));
    };
    return Tween::Number(light, 0, 1, kSeconds, show);
}

void UI_BagSelectedEffect::Awake() {
    HOTFIX(Awake);
    constexpr double kSecondStart = 0.7;  // seconds after the first light
    constexpr double kPause = 0.7;
    Sequence first(this);
    first.Then(PulseLight(mLight, 1.2F));
    first.At(kSecondStart, [this] { SetEffect(); });
    first.Wait(kPause).Call([this] { AnimationCompleted(); });
    Sequence second(this);
    second.Then(PulseLight(mLight2, 1.25F)).Call([this] { AnimationCompleted2(); });
    // Both are kept because they are restarted again and again, and paused because nothing may
    // pulse before BeginPlay.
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
    // The second light may still run from an earlier start. It has to wait until the first
    // sequence calls SetEffect.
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
    // The slider's text already contains the owned number, so the base cell's number is hidden.
    m_OwnItemNum->SetEnabled(false);
    m_SliderNum->text = Global::SetCurrencyShow(_ownerNum) + "/" + std::to_string(_data->Number);
    // With 30 owned and 60 needed the bar is set to 0.5. The lower bound of 1 prevents a division
    // by zero if the table has 0.
    m_SliderUI->SetValue(static_cast<float>(_ownerNum) / static_cast<float>(std::max(1, _data->Number)));
}

void UI_BagCellItem::SetItemUI(Ptr<const ItemData> _data, std::int64_t _ownerNum, bool _showNum, int _selectedTabId,
                               int _position) {
    HOTFIX(SetItemUI, _data, _ownerNum, _showNum, _selectedTabId, _position);
    SetItemUI(_data, _ownerNum, _showNum);
    // Changing the local copy makes both following lines treat this first cell as the selected
    // one.
    if (_selectedTabId == 0 && _position == 0) _selectedTabId = m_itemTabId;
    // This reports a selection while the list is still being filled, so handlers must expect calls
    // without a click.
    if (_selectedTabId == m_itemTabId) SelectedItem();
    // Comes after SelectedItem, so the cell's own highlight is set last, whatever the owner did to
    // highlights in its handler.
    SetLight(_selectedTabId);
}

void UI_BagCellItem::SelectedItem() {
    HOTFIX(SelectedItem);
    UI_ItemCell::SelectedItem();
    mSetSelectedItem.Call(*this);
}

void UI_BagCellItem::SetLight(int selectedTabId) {
    HOTFIX(SetLight, selectedTabId);
    // An id of 0 means that nothing is selected, and leaves the highlight as it is.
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
