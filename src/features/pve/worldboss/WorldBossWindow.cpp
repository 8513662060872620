/*
 * Runs the world boss window with its tickets and countdown, the buttons for a boss, the window
 * with the reward tiers and the damage text after a fight. Tickets, purchases and the timer come
 * from the player's data, which the message handlers fill before they call OnRefreshData. Each
 * boss button holds an index counted from 0 and passes it to the window it opens. The reward
 * window adds 1 to get the type used in the table, selects the matching rows and builds a line for
 * each on demand.
 */
#include "features/pve/worldboss/WorldBossWindow.h"

#include "core/GameManager.h"
#include "core/TextOrDefault.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "features/pve/island/Island.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/ItemDealNoItem.h"
#include "ui/cells/UI_Team3v3Item.h"
#include "ui/tips/TopTips.h"

// ---- The window
void UI_WorldBossPanel::OnAwake() {
    HOTFIX(OnAwake);
    m_HelpBtn->onClick.Subscribe(this, &UI_WorldBossPanel::HelpBtn);
    m_CloseBtn->onClick.Subscribe(this, &UI_WorldBossPanel::CloseUIForm);
    m_AddBtn->onClick.Subscribe(this, &UI_WorldBossPanel::AddBtn);
    SetCaptions({{m_Title, 1231}});
}

void UI_WorldBossPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowWorldBossInfo();
}

void UI_WorldBossPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshWorldBoss>(0);
    const FightResult& last = Player().m_FightResult;
    // The reward window gets two parallel lists, where an item id and its amount share the same
    // position.
    if (part == RefreshWorldBoss::Clear)
        UIManager::ShowUIForms(UIFormConst::MopupAwardPanel, {last.FieldItemIdList, last.FieldItemNumList});
    if (part == RefreshWorldBoss::RefreshCostNum) ShowTickets();
    if (part == RefreshWorldBoss::RefreshUI) ShowWorldBossInfo();
}

void UI_WorldBossPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    ShowTickets();
}

void UI_WorldBossPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    ShowTickets();
}

void UI_WorldBossPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    // Does more than OnDisplay, which updates just the tickets: the countdown is registered again
    // as well.
    ShowWorldBossInfo();
}

void UI_WorldBossPanel::ShowWorldBossInfo() {
    HOTFIX(ShowWorldBossInfo);
    SetItemIcon(m_CostIcon, Island::kBossTicket);
    ShowTickets();
    // Removes an old time, so that none is shown until the countdown first calls ShowTime.
    m_Time->text.clear();
    SetUITimer(GameConfigData::WorldBossTime, {this, &UI_WorldBossPanel::ShowTime});
}

void UI_WorldBossPanel::ShowTickets() {
    HOTFIX(ShowTickets);
    m_CostNum->text = std::to_string(Player().GetItemCount(Island::kBossTicket));
}

void UI_WorldBossPanel::ShowTime(std::int64_t seconds) {
    HOTFIX(ShowTime, seconds);
    Utility::ShowTimeBySecond(seconds, m_Time);
    // Replaces whatever was written for an expired time with an empty text.
    if (seconds <= 0) m_Time->text.clear();
}

void UI_WorldBossPanel::AddBtn() {
    HOTFIX(AddBtn);
    const PlayerData& player = Player();
    // With a maximum of 5 and 2 purchases made, 3 are left.
    const int left = GameConfigData::bossbuymax - player.mWorldBossBaseInfo.m_buycount;
    if (left < 0) return SendBuyMsg(1);  // shows the reason
    constexpr int kDiamonds = 2;  // an item id
    // The dialog calls SendBuyMsg with the chosen count, and the limit is checked there once more.
    ItemDealNoItem::SetMaxBuyTimesDealTip(Global::GetString(1233), Global::GetString(5156), 1, GameConfigData::bossbuyprice,
                                          kDiamonds, left, player.m_diamond, ItemDealNoItem::BuyBossTickets, left,
                                          {this, &UI_WorldBossPanel::SendBuyMsg});
}

void UI_WorldBossPanel::SendBuyMsg(int count) {
    HOTFIX(SendBuyMsg, count);
    // Calculated again, because m_buycount may have changed while the dialog was open.
    const int left = GameConfigData::bossbuymax - Player().mWorldBossBaseInfo.m_buycount;
    if (left < 1) return TopTips::ShowTopTips(Format(Global::GetString(1232), GameConfigData::bossbuymax));
    // The count is cut to what is left: asking for 5 with 3 left sends 3. The check above ensures
    // that at least one is left.
    NetGameManager::sendmsg(GAME_MSG_ID::SENIORMAPBUY, {{"count", std::min(count, left)}});
}

void UI_WorldBossPanel::HelpBtn() {
    HOTFIX(HelpBtn);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9525});
}

// ---- The buttons for a boss
void UI_WorldBossType::Awake() {
    HOTFIX(Awake);
    m_ChallengeBtn->onClick.Subscribe(this, &UI_WorldBossType::ChallengeBtn);
    m_AwardBtn->onClick.Subscribe(this, &UI_WorldBossType::ShowAwardBtn);
    // The titles are consecutive texts: index 0 uses 1238 and index 2 uses 1240. Another index
    // leaves the title as it is.
    if (index >= 0 && index <= 2) m_TitleText->text = Global::GetString(1238 + index);
}

void UI_WorldBossType::ChallengeBtn() {
    HOTFIX(ChallengeBtn);
    // The index is passed as it is, counted from 0, although the boss types in the messages start
    // at 1.
    UIManager::ShowUIForms(UIFormConst::IslandChallengePanel, {RefreshIslandChallenge::WorldBoss, index});
}

void UI_WorldBossType::ShowAwardBtn() {
    HOTFIX(ShowAwardBtn);
    UIManager::ShowUIForms(UIFormConst::UI_WorldBossAwardPanel, {index});
}

// ---- The rewards
void UI_WorldBossAwardPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    CloseBtn->onClick.Subscribe(this, &UI_WorldBossAwardPanel::CloseUIForm);
    SetCaptions({{mTitleDesc, 5238}});
}

void UI_WorldBossAwardPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The argument counts from 0 and the table's Type from 1, so index 2 selects type 3. Without
    // an argument the previous type stays.
    if (const auto boss = data.GetInteger(0)) ShowType = static_cast<int>(*boss) + 1;
    // Has to run before Init, which takes its row count from the keys collected here.
    InitTableData();
    mLoopListView->Init(static_cast<int>(awardShowTableKeys.size()), {this, &UI_WorldBossAwardPanel::OnGetItemByIndex});
    // Returns to the first tier, as the list may still be scrolled from an earlier opening.
    mLoopListView->MoveTo(0);
}

void UI_WorldBossAwardPanel::InitTableData() {
    HOTFIX(InitTableData);
    // Without this, opening the window for another boss would append its rows to the earlier ones.
    // The order in which the table yields its rows decides which tier number they get.
    awardShowTableKeys.clear();
    for (const WorldBossData& row : TableWrapper<WorldBossData>::Instance->GetDictionary())
        if (row.Type == ShowType) awardShowTableKeys.push_back(row.ID);
}

Ref<Component> UI_WorldBossAwardPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // The index must lie within the collected keys, otherwise at() throws. Init was given their
    // number as the row count.
    auto row = TableWrapper<WorldBossData>::Instance->GetData(awardShowTableKeys.at(static_cast<std::size_t>(index)));
    if (!row) return {};
    // ShowRewards takes ids and amounts as separate lists, so the table's pairs are split here and
    // must stay in the same order.
    std::vector<int> ids, counts;
    for (const WorldBossData::RewardItem& reward : row->Reward) {
        ids.push_back(reward.RewardId);
        counts.push_back(reward.RewardNum);
    }
    auto line = list.NewRow<UI_WorldBossAwardItem>("AwardItem");
    // Tiers are numbered from 1 for display, so the row at index 0 becomes tier 1.
    line->SetItem(index + 1, ids, counts);
    return line;
}

void UI_WorldBossAwardItem::SetItem(int rank, std::vector<int> itemIds, std::vector<int> counts) {
    HOTFIX(SetItem, rank, itemIds, counts);
    // The placeholder {0} receives the tier number; a replacement text has to keep it.
    mRank->text = Format(TextOrDefault(2099014, "第{0}档奖励"), rank);
    ShowRewards(mItems, itemIds, counts);
}

// ---- The damage in the result of a fight
void UI_WorldBossUI::ShowFight(const FightResult& last) {
    HOTFIX(ShowFight, last);
    // DamageNum was stored by the SeniorMapFight handler before the battle began.
    ShowUI(last.DamageNum);
}

void UI_WorldBossUI::ShowUI(std::int64_t damage) {
    HOTFIX(ShowUI, damage);
    m_damagenum->text = Global::GetString(1126) + std::to_string(damage);
}
