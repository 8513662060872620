/*
 * Shows what a boss fight has brought in: a panel lists the rewards of a sweep, and a part of the
 * result screen shows the points and damage of a single fight. The numbers come from the
 * FriendBossFightInfo in Player().m_FightResult, which the handler of FriendBossFight fills in
 * before it refreshes the panel.
 */
#include "features/friends/boss/BossSpoils.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/RewardCells.h"

static const FriendBossFightInfo& Last() { return Player().m_FightResult.FriendBossFightinfo; }

void UI_MopupAwardWin::Awake() {
    HOTFIX(Awake);
    for (const Ref<Button>& button : {mCloseBtn, mOkBtn}) button->onClick.Subscribe(this, [this] { SetActive(false); });
    SetCaptions({{m_Ttitle, 1123}, {m_Text1, 1124}, {m_Text2, 1123}});
}

void UI_MopupAwardWin::ShowMopupAwardInfo() {
    HOTFIX(ShowMopupAwardInfo);
    SetActive(true);
    mintegral->text = Global::GetString(1125) + std::to_string(Last().integral);
    mdamage->text = Global::GetString(1126) + std::to_string(Last().damage);
    // The shorter list sets the number of cells, so each cell has both an id and an amount. Five
    // ids with four amounts give four cells.
    const auto count = static_cast<int>(std::min(Last().itemIdList.size(), Last().itemNumList.size()));
    constexpr int kPerRow = 6;
    mLoopListView->InitCells<UI_ItemCell>(count, kPerRow, "ItemLine", {this, &UI_MopupAwardWin::ShowItem});
    mLoopListView->MoveTo(0);
}

void UI_MopupAwardWin::ShowItem(UI_ItemCell& cell, int index) {
    HOTFIX(ShowItem, cell, index);
    const auto i = static_cast<std::size_t>(index);
    // The cell reads the stored fight when it is filled, not a copy made on opening. If a shorter
    // result has replaced it since then, at() throws instead of reading past the end.
    ShowReward(cell, Last().itemIdList.at(i), Last().itemNumList.at(i));
}

void UI_FriendBossUI::ShowFight(const FightResult& last) {
    HOTFIX(ShowFight, last);
    SetUIInfo(last.FriendBossFightinfo);
}

void UI_FriendBossUI::SetUIInfo(const FriendBossFightInfo& fight) {
    HOTFIX(SetUIInfo, fight);
    SetCaptions({{m_IntegralText, 1125}, {m_DamageText, 1126}});
    m_Integral->text = "+" + std::to_string(fight.integral);
    m_Damage->text = std::to_string(fight.damage);
}
