#pragma once
#include "ui/UIBaseItem.h"

class BuffState;

// Shows up to four buffs with their remaining rounds or number of layers.
class UI_BuffBar : public UIBaseItem {
    FIELDS(UI_BuffBar, UIBaseItem, Image, Round)
public:
    std::array<Ref<::Image>, 4> Image;
    std::array<Ref<Text>, 4> Round;

    void UpdateBuffIcon(const std::vector<Ref<BuffState>>& buffStateList);
    void Awake() override;

private:
    void ShowBuff(int slot, BuffState& state);
    void ClearSlot(int slot);
    std::array<std::string, 4> IconPath;  // icon that each slot shows
};
