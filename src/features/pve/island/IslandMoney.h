#pragma once
#include "ui/UIBaseForm.h"

// What the island and its isles show at their top: the player's money, material and stamina, with ways to more of them.
class IslandMoney : public UIBaseForm {
    FIELDS(IslandMoney, UIBaseForm, mGoldBtn, mDiamondBtn, mTiliBtn)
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
