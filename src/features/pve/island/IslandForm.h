#pragma once
#include "ui/UIBaseForm.h"

// Base class of the windows for the island and its isles. Shows the player's money, material and stamina, and buttons for more.
class IslandForm : public UIBaseForm {
    FIELDS(IslandForm, UIBaseForm, mGoldBtn, mDiamondBtn, mTiliBtn)
public:
    void OnAwake() override;

protected:
    void ShowMoney(Ref<Text> gold, Ref<Text> diamonds, Ref<Text> material, Ref<Text> stamina);

private:
    void ClickGold();
    void ClickDiamonds();
    void ClickTili();

    Ref<Button> mGoldBtn, mDiamondBtn, mTiliBtn;
};
