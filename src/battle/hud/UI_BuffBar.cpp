#include "battle/hud/UI_BuffBar.h"

#include "battle/actor/BuffStateController.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_BuffBar::Awake() {
    HOTFIX(Awake);
    UpdateBuffIcon({});
}

void UI_BuffBar::UpdateBuffIcon(const std::vector<Ref<BuffState>>& buffStateList) {
    HOTFIX(UpdateBuffIcon, buffStateList);
    for (int slot = 0; slot < std::ssize(Image); ++slot) {
        if (slot < std::ssize(buffStateList)) ShowBuff(slot, *buffStateList[static_cast<std::size_t>(slot)]);
        else ClearSlot(slot);
    }
}

void UI_BuffBar::ShowBuff(int slot, BuffState& state) {
    HOTFIX(ShowBuff, slot, state);
    auto i = static_cast<std::size_t>(slot);
    std::string icon = state.Icon();
    // An image without a sprite would be a white box.
    auto showOnceLoaded = [image = Image.at(i)] { image->SetEnabled(static_cast<bool>(image->sprite)); };
    if (icon != IconPath.at(i)) {
        IconPath.at(i) = icon;
        SetImageSprite(Image.at(i), icon, Slot<>(this, showOnceLoaded), true);
    }
    showOnceLoaded();
    Image.at(i)->SetActive(true);
    Round.at(i)->SetActive(state.IsCountdown() || state.IsNumberOfOverlays());
    Round.at(i)->text = std::to_string(state.IsCountdown() ? state.Round : state.Layer);
}

void UI_BuffBar::ClearSlot(int slot) {
    HOTFIX(ClearSlot, slot);
    auto i = static_cast<std::size_t>(slot);
    IconPath.at(i).clear();
    Image.at(i)->SetSprite({});
    Image.at(i)->SetActive(false);
    Round.at(i)->text = "0";
    Round.at(i)->SetActive(false);
}
