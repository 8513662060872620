/*
 * Shows who did how much damage to one boss, and what each member got for it. Opening hides the
 * list and requests the ranking by boss id; the message handler stores the response in the
 * player's mGuildAtkRank and refreshes this window, which then reveals the list. Rows are built
 * from that shared list when the loop list asks for them, so the window keeps no copy.
 */
#include "features/guild/boss/DamageRanksWindow.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/RewardCells.h"

void UI_GuildBossCardAtkAwardPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_GuildBossCardAtkAwardPanel::CloseUIForm);
    SetCaptions({{mTitleDesc, 5365}, {mDesc1, 5242}, {mDesc2, 5363}, {mDesc3, 5364}});
}

void UI_GuildBossCardAtkAwardPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // Hides the rows until the response arrives, since mGuildAtkRank may still hold the ranking of
    // another boss.
    mItemsRootObj->SetActive(false);
    if (const auto boss = data.GetInteger(0))
        StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDBDRANK, {{"bossid", static_cast<int>(*boss)}}));
}

void UI_GuildBossCardAtkAwardPanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    OnInitedData(Params);
}

void UI_GuildBossCardAtkAwardPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.Get<RefreshGuildBossRanks>(0) != RefreshGuildBossRanks::All) return;
    mItemsRootObj->SetActive(true);
    mMemberLoopListView->Init(static_cast<int>(Player().mGuildAtkRank.size()), {this, &UI_GuildBossCardAtkAwardPanel::GetRank});
}

Ref<Component> UI_GuildBossCardAtkAwardPanel::GetRank(LoopList& list, int index) {
    HOTFIX(GetRank, list, index);
    const auto& ranks = Player().mGuildAtkRank;
    auto row = list.NewRow<UI_GuildBossCardAtkAwardRank>("GuildAtkAwardRankItem");
    // Ranks start at 1 while indexes start at 0. The first entry's damage is the measure for all
    // bars, which relies on the list being sorted from the highest damage down.
    row->SetItem(index + 1, *ranks.at(static_cast<std::size_t>(index)), ranks.front()->mDamage);
    return row;
}

void UI_GuildBossCardAtkAwardRank::SetItem(int rank, const GuildBossAtkRankData& member, std::int64_t highest) {
    HOTFIX(SetItem, rank, member, highest);
    ShowPlayerHead(*this, member.mHeadId, {mHeadIcon, mFrameBk, mCamp});
    ShowRank(rank, mRank, {mRankIcon1, mRankIcon2, mRankIcon3});
    mName->text = member.mName;
    // The bar shows the share of the highest damage: 50 of 200 fills a quarter. A highest value of
    // 0 gives an empty bar instead of a division by zero.
    AtkSlider->SetValue(highest > 0 ? static_cast<float>(member.mDamage) / static_cast<float>(highest) : 0);
    AtkValDesc->text = Global::SetCurrencyShow(member.mDamage);
    ShowRewards(mItems, member.mAwardItemIds, member.mAwardItemNums);
}
