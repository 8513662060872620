// The potions in the dungeon's window. A long press shows a potion's description. A tap asks whether to use the potion, if it is
// one of those that are consumed.
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "features/pve/dungeon/DungeonCells.h"
#include "features/pve/dungeon/DungeonWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Pointer.h"
#include "ui/boxes/MsgBox.h"

static const std::vector<Druglist>& Potions() { return Player().mDungeoninfo.drugList; }

// Fills the six cells by position. The first three show a plain amount, the last three an amount
// out of 20 with a slider.
void UI_DungeonPanel::ShowPotions() {
    HOTFIX(ShowPotions);
    constexpr int kPotion = 2;  // DungeonShopData::Class
    constexpr int kMaxPotions = 20;  // of each kind that is not consumed
    const auto& potions = Potions();
    for (std::size_t i = 0; i < m_DrugsList.size(); ++i) {
        const Druglist potion = i < potions.size() ? potions[i] : Druglist();  // otherwise clears the cell
        auto row = TableWrapper<DungeonShopData>::Instance->GetData(potion.tabId);
        // A held potion without a table row of the right class leaves its cell as it was.
        // Positions beyond the list skip this test, so that they are still cleared.
        if (i < potions.size() && (!row || row->Class != kPotion)) continue;
        if (row) SetImageSprite(m_DrugsList[i].itemIcon, row->Icon, false);
        m_DrugsList[i].itemnum->text = std::to_string(potion.itemNum);
        if (i < kUsablePotions) continue;
        m_DrugsList[i].itemnum->text += "/" + std::to_string(kMaxPotions);
        // The sliders begin at the fourth cell: with 5 potions at i = 3, the text is "5/20" and
        // DrugSlider[0] is set to 0.25.
        DrugSlider[i - kUsablePotions]->SetValue(static_cast<float>(potion.itemNum) / kMaxPotions);
    }
}

void UI_DungeonPanel::BindPotions() {
    HOTFIX(BindPotions);
    for (std::size_t i = 0; i < m_DrugObj.size(); ++i) {
        // Positions count from 1 here, as in the requests to the server.
        const int position = static_cast<int>(i) + 1;
        PointerEvents& finger = *m_DrugObj[i]->GetOrAdd<PointerEvents>();
        finger.on[Pointer::Down].Subscribe(this, [this, position] { PressPotion(position); });
        finger.on[Pointer::Up].Subscribe(this, &UI_DungeonPanel::ReleasePotion);
        // Only consumed potions get a button. ShowSelectedHero relies on it being there for these
        // same cells.
        if (i < kUsablePotions)
            m_DrugObj[i]->GetOrAdd<Button>()->onClick.Subscribe(this, [this, position] { DungeonDrugBtn(position); });
        // Created once and kept paused, so that HideRewardPotion can restart it whenever a fight
        // has won this potion. The second loop brings the cell back to its size.
        tweener[i] = Tween::Scale(m_DrugObj[i], 1.3F, 0.4).Ease(Ease::InOutQuad).Loops(2, Loop::BackAndForth).Keep().Paused();
    }
    m_TipsObj->SetActive(false);
}

void UI_DungeonPanel::PressPotion(int position) {
    HOTFIX(PressPotion, position);
    CurrentDrugType = position;
    isDown = true;
    // Forgets the previous long press, which would otherwise block the tap that may follow.
    isLongpress = false;
    lastIsDownTime = Clock::realTime;
}

// Leaves isLongpress as it is, because the button's click handler still has to see it. The window
// also calls this when it opens or reappears, to end an unfinished press.
void UI_DungeonPanel::ReleasePotion() {
    HOTFIX(ReleasePotion);
    isDown = false;
    m_TipsObj->SetActive(false);
}

void UI_DungeonPanel::OnUpdate() {
    HOTFIX(OnUpdate);
    constexpr double kLongPress = 0.2;  // seconds
    // Runs on each update but acts once per press: setting isLongpress ends the waiting. A press
    // of exactly 0.2 seconds is still a tap.
    if (!isDown || isLongpress || Clock::realTime - lastIsDownTime <= kLongPress) return;
    isLongpress = true;
    const std::size_t potion = static_cast<std::size_t>(CurrentDrugType) - 1;
    // A long press on an empty cell shows no description, yet it still counts as a long press.
    if (potion >= Potions().size()) return;
    m_TipsObj->SetActive(true);
    m_TipsObj->SetTipsUI(Potions()[potion]);
}

void UI_DungeonPanel::DungeonDrugBtn(int position) {
    HOTFIX(DungeonDrugBtn, position);
    if (isLongpress) return;
    // UsePotion takes no argument, so the position is kept here until the player has confirmed.
    CurrentDrugType = position;
    Ask(1165, {this, &UI_DungeonPanel::UsePotion});
}

void UI_DungeonPanel::UsePotion() {
    HOTFIX(UsePotion);
    // Sends the position from 1, not the potion's table id. The new amounts come back as a change
    // of the run.
    NetGameManager::sendmsg(GAME_MSG_ID::DUNGEONDRUG, {{"type", CurrentDrugType}});
}
