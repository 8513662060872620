/*
 * Shows the ranking by points and the rewards for each range of ranks, in two separate windows.
 * The ranking comes from the player's data, where the handler of FriendIntegral has to store it
 * before the window is opened, while the rewards come from a table. Each window gives its list a
 * number of rows and a callback, and the list asks the callback for a row by its index.
 */
#include "features/friends/boss/PointRanks.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/RewardCells.h"

// A reference and not a copy, so a row that is created later reads the ranking stored at that
// time.
static const FriendIntegralInfo& Ranking() { return Player().m_FriendIntegralInfo; }

// ---- The ranking
void UI_PointRankWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(this, [this] { SetActive(false); });
    SetCaptions({{m_Title, 1114}, {m_Text1, 1120}});
}

void UI_PointRankWin::OpenWin() {
    HOTFIX(OpenWin);
    const PlayerData& player = Player();
    SetActive(true);
    mLoopListView->Init(static_cast<int>(Ranking().m_integrallist.size()), {this, &UI_PointRankWin::OnGetItemByIndex});
    // The window is hidden and not destroyed when it is closed, so the list is moved back to the
    // top each time it opens.
    mLoopListView->MoveTo(0);
    ShowPlayerHead(*this, player.m_headTabId, {myHeadIcon, m_PlayerFrame, m_PlayerGroup});
    m_myPlayerName->text = player.m_name;
    m_myPlayerLv->text = std::to_string(player.m_level);
    // The player's own rank and points are stored apart from the list, so they are shown even if
    // the player has no row in it.
    m_myRankDesc->text = std::to_string(Ranking().m_selfRankNum);
    m_myPointInfo->text = std::to_string(Ranking().m_selfIntegral);
}

Ref<Component> UI_PointRankWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // Guards the access below, because the ranking may have become shorter since the list was set
    // up.
    if (index >= static_cast<int>(Ranking().m_integrallist.size())) return {};
    auto row = list.NewRow<UI_PointRankItem>("PointRankItem");
    row->SetItemData(*Ranking().m_integrallist.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_PointRankItem::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_Text1, 1120}});
}

void UI_PointRankItem::SetItemData(const IntegralList& entry) {
    HOTFIX(SetItemData, entry);
    ShowPlayerHead(*this, entry.m_HeadId, {mHeadIcon, m_PlayerFrame, m_PlayerGroup});
    m_PlayerName->text = entry.m_name;
    m_PlayerLv->text = std::to_string(entry.m_level);
    m_RankDesc->text = std::to_string(entry.m_ranknum);
    m_PointInfo->text = std::to_string(entry.m_Integral);
}

// ---- The rewards
void UI_PointAwardWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(this, [this] { SetActive(false); });
    SetCaptions({{m_Title, 1115}});
}

void UI_PointAwardWin::OpenWin() {
    HOTFIX(OpenWin);
    SetActive(true);
    const auto& ranges = TableWrapper<FriendRewardData>::Instance->GetDictionary();
    mLoopListView->Init(static_cast<int>(ranges.size()), {this, &UI_PointAwardWin::OnGetItemByIndex});
    mLoopListView->MoveTo(0);
}

Ref<Component> UI_PointAwardWin::OnGetItemByIndex(LoopList& list, int index) {  // the table's ids begin with 1
    HOTFIX(OnGetItemByIndex, list, index);
    // Index 0 reads id 1, and with eight rows index 7 reads id 8. The number of rows is the size
    // of the table, so the ids must have no gaps: a missing id yields no row, and an id beyond the
    // size is never reached.
    auto range = TableWrapper<FriendRewardData>::Instance->GetData(index + 1);
    if (!range) return {};
    auto row = list.NewRow<UI_PointAwardItem>("PointAwardItem");
    row->SetItemData(*range);
    return row;
}

void UI_PointAwardItem::SetItemData(const FriendRewardData& range) {
    HOTFIX(SetItemData, range);
    const std::string first = std::to_string(range.LvMin);
    const std::string last = std::to_string(range.LvMax);
    // The two limits are used as ranks here. A range from 4 to 10 is written as "4-10", and one
    // from 1 to 1 as just "1".
    ShowRank(range.LvMin, mRank, {mRank1, mRank2, mRank3}, first == last ? first : first + "-" + last);
    std::vector<int> ids, amounts;
    for (const FriendRewardData::Reward& item : range.Item) {
        // Both lists grow together, so that an id and its amount keep the same index for
        // ShowRewards.
        ids.push_back(item.ItemId);
        amounts.push_back(item.Num);
    }
    ShowRewards(m_ItemList, ids, amounts);
}
