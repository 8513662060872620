/*
 * Fills the cells of the dungeon: shop entries, goods, ranking rows, potion descriptions and the
 * portraits in a fight's result. Most of them get an id, look up its table row and leave their
 * contents alone if the row is missing. Clicks lead outwards: a shop entry asks the open dungeon
 * window to show its shop, and an item sends the purchase to the server.
 */
#include "features/pve/dungeon/DungeonCells.h"

#include "core/GameManager.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "data/tables/StageTables.h"
#include "features/pve/dungeon/DungeonWindow.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/tips/DetailsTips.h"

// ---- The shops
void UI_DungeonShopType::Awake() {
    HOTFIX(Awake);
    m_Btn->onClick.Subscribe(this, &UI_DungeonShopType::ClickBtn);
    SetCaptions({{m_BtnText, 5156}});
}

void UI_DungeonShopType::SetTier(int tier) {
    HOTFIX(SetTier, tier);
    m_tier = tier;
    // Tiers 0 to 2 use the texts 1153 to 1155.
    m_Title->text = Global::GetString(1153 + tier);
}

void UI_DungeonShopType::ClickBtn() {
    HOTFIX(ClickBtn);
    // There may be no dungeon window, and then the click does nothing.
    if (UI_DungeonPanel::mInstance) UI_DungeonPanel::mInstance->ShowShopUI(m_tier);
}

void UI_DungeonItem::Awake() {
    HOTFIX(Awake);
    m_BuyBtn->onClick.Subscribe(this, &UI_DungeonItem::BuyBtn);
    m_item->OnSelectedItem = {this, [](int id) { ShowItemTip(id); }};
    SetCaptions({{m_BuyText, 5156}});
}

void UI_DungeonItem::SetItemUI(int shopId, int shopType, int index) {
    HOTFIX(SetItemUI, shopId, shopType, index);
    // Stored before the lookup, since BuyBtn identifies the item by shop and position and not by
    // shopId.
    m_shopType = shopType;
    m_index = index;
    auto goods = TableWrapper<DungeonShopData>::Instance->GetData(shopId);
    if (!goods) return;
    // A Cost other than 1 or 2 shows neither icon nor price.
    const bool forGold = goods->Cost == 1;
    const bool forDiamonds = goods->Cost == 2;
    m_GoldIcon->SetActive(forGold);
    m_DiamondIcon->SetActive(forDiamonds);
    m_GoldCost->text = forGold ? Global::SetCurrencyShow(goods->CostNum) : "";
    m_DiamondCost->text = forDiamonds ? Global::SetCurrencyShow(goods->CostNum) : "";
    // Drop is the id of the item on sale. The cast cuts off any fraction of Num1.
    if (auto item = TableWrapper<ItemData>::Instance->GetData(goods->Drop))
        m_item->SetItemUI(item, static_cast<std::int64_t>(goods->Num1), true);
}

void UI_DungeonItem::BuyBtn() {
    HOTFIX(BuyBtn);
    // The shop counts from 0 here but from 1 in the message, so shop 2 is sent as 3. The index is
    // sent unchanged, from 0.
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONBUY, {{"type", kFromShop}, {"shoptype", m_shopType + 1}, {"index", m_index}});
}

// ---- The ranking
void UI_DungeonRankItem::SetItemData(const Dungeonrank& data) {
    HOTFIX(SetItemData, data);
    ShowPlayerHead(*this, data.headId, {mHeadIcon, mFrameBk, mCamp});
    mName->text = data.name;
    mLevel->text = std::to_string(data.level);
    mTime->text = data.time;
    ShowRank(data.rank, mRank, {mRank1, mRank2, mRank3});
    // The record's floor is a row id in DungeonData; the number shown to players is the row's own
    // Floor.
    if (auto floor = TableWrapper<DungeonData>::Instance->GetData(data.floor)) {
        m_TypeDes->text = Global::GetFacility(floor->Facility);
        m_Floor->text = std::to_string(floor->Floor);
    }
}

// ---- A potion
void UI_DrugTips::SetTipsUI(const Druglist& potion) {
    HOTFIX(SetTipsUI, potion);
    auto item = TableWrapper<ItemData>::Instance->GetData(potion.itemId);
    if (!item) return;
    SetImageSprite(m_Icon, item->Icon, false);
    m_Title->text = Global::GetString(item->Name);
    // Potions share the shop's table, so tabId is a row id in DungeonShopData.
    auto effect = TableWrapper<DungeonShopData>::Instance->GetData(potion.tabId);
    const bool strengthensTeam = effect && potion.tabId >= 4 && potion.tabId <= 6;  // the potions that are not consumed
    if (strengthensTeam) {
        // The bonus grows with the number of potions: Num1 0.05 with 3 potions gives 15, which is
        // put into Explain2.
        const float percent = effect->Num1 * static_cast<float>(potion.itemNum) * 100;
        m_Des->text = Format(Global::GetString(item->Explain2), percent);
    } else {
        m_Des->text = Global::GetString(item->Explain1);
    }
}

// ---- The result of a fight
void UI_DungeonHeroHead::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_ok, 5063}});
}

void UI_DungeonHeroHead::ShowFight(const FightResult& last) {
    HOTFIX(ShowFight, last);
    // Picks the dungeon's part out of the general fight result.
    SetHeadInfo(last.DungeonFightinfo);
}

void UI_DungeonHeroHead::SetHeadInfo(const DungeonFightInfo& fight) {
    HOTFIX(SetHeadInfo, fight);
    m_atkHead->SetDungeonHeadUI(fight.atkHeadId, fight.atkLevel, fight.atkdead);
    m_defHead->SetDungeonHeadUI(fight.defHeadId, fight.defLevel, fight.defdead);
}
