/*
 * Fills the money, material and stamina texts that a derived window hands over, and opens another
 * window or dialog when one of its three buttons is clicked.
 */
#include "features/pve/island/IslandForm.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "features/pve/island/Island.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

// A derived window that overrides this has to call it as well, or the three buttons stay without a
// handler.
void IslandForm::OnAwake() {
    HOTFIX(OnAwake);
    mGoldBtn->onClick.Subscribe(this, &IslandForm::ClickGold);
    mDiamondBtn->onClick.Subscribe(this, &IslandForm::ClickDiamonds);
    mTiliBtn->onClick.Subscribe(this, &IslandForm::ClickTili);
}

// Reads the values once, so it has to be called again after they change.
void IslandForm::ShowMoney(Ref<Text> gold, Ref<Text> diamonds, Ref<Text> material, Ref<Text> stamina) {
    HOTFIX(ShowMoney, gold, diamonds, material, stamina);
    const PlayerData& player = Player();
    gold->text = Global::SetCurrencyShow(player.m_gold);
    diamonds->text = Global::SetCurrencyShow(player.m_diamond);
    material->text = Global::SetCurrencyShow(player.GetItemCount(Island::kMaterial));
    stamina->text = Island::StaminaText();
}

void IslandForm::ClickGold() {
    HOTFIX(ClickGold);
    UIManager::ShowUIForms(UIFormConst::GoldFingerPanel, {1});
}

void IslandForm::ClickDiamonds() {
    HOTFIX(ClickDiamonds);
    UIManager::ShowUIForms(UIFormConst::VIP, {1});
}

void IslandForm::ClickTili() {
    HOTFIX(ClickTili);
    Island::BuyStamina();
}
