/*
 * Puts the player's gold, diamonds, island material and stamina into texts that a derived window
 * hands over, and leads from three buttons to more gold, diamonds and stamina.
 */
#include "features/pve/island/IslandMoney.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "features/pve/island/Island.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

void IslandMoney::OnAwake() {
    HOTFIX(OnAwake);
    mGoldBtn->onClick.Subscribe(this, &IslandMoney::ClickGold);
    mDiamondBtn->onClick.Subscribe(this, &IslandMoney::ClickDiamonds);
    mTiliBtn->onClick.Subscribe(this, &IslandMoney::ClickTili);
}
// Stamina comes as finished text from Island, while the other three are formatted here. The values
// are read once and the texts are not kept, so a window has to call this again after a change.
void IslandMoney::ShowMoney(Ref<Text> gold, Ref<Text> diamonds, Ref<Text> material, Ref<Text> stamina) {
    HOTFIX(ShowMoney, gold, diamonds, material, stamina);
    const PlayerData& player = Player();
    gold->text = Global::SetCurrencyShow(player.m_gold);
    diamonds->text = Global::SetCurrencyShow(player.m_diamond);
    material->text = Global::SetCurrencyShow(player.GetItemCount(Island::kMaterial));
    stamina->text = Island::StaminaText();
}
void IslandMoney::ClickGold() {
    HOTFIX(ClickGold);
    UIManager::ShowUIForms(UIFormConst::GoldFingerPanel, {1});
}
void IslandMoney::ClickDiamonds() {
    HOTFIX(ClickDiamonds);
    UIManager::ShowUIForms(UIFormConst::VIP, {1});
}
void IslandMoney::ClickTili() {
    HOTFIX(ClickTili);
    Island::BuyStamina();
}
