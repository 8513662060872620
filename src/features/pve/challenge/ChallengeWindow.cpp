/*
 * Shows the challenge types, the levels of the selected one and the fights left for it. Choosing a
 * type leads to UpdateActivityChallengeScrollData, which sets mapType and collects the level ids,
 * from which the list then asks for its rows one by one. Refresh rebuilds the counter and the red
 * points from the player's data and runs whenever the window opens, is shown again or is told to
 * refresh. Buying only sends a request and changes no count itself.
 */
#include "features/pve/challenge/ChallengeWindow.h"

#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "data/tables/StageTables.h"
#include "features/pve/challenge/ChallengeCells.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/boxes/ItemDealNoItem.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_ActivityChallengePanel::OnAwake() {
    HOTFIX(OnAwake);
    SetCaptions({{m_Title, 1109}, {m_ResidueDegree, 1111}, {m_RefreshTime, 1028}});
    m_ActivityChallengeCloseBtn->onClick.Subscribe(this, &UI_ActivityChallengePanel::CloseUIForm);
    m_ChallengeInfoCloseBtn->onClick.Subscribe(this, &UI_ActivityChallengePanel::CloseBtnClick);
    m_BuyTime->onClick.Subscribe(this, &UI_ActivityChallengePanel::BuyTimeClick);
    for (int i = 0; i < static_cast<int>(m_Challengeitem.size()); ++i) {
        UI_ChallengeType& kind = *m_Challengeitem[static_cast<std::size_t>(i)];
        // The entry later hands this same index back through OnChoose.
        kind.SetIndex(i);
        kind.OnChoose = {this, &UI_ActivityChallengePanel::UpdateActivityChallengeScrollData};
    }
}

void UI_ActivityChallengePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    Refresh();
}

void UI_ActivityChallengePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    Refresh();
}

void UI_ActivityChallengePanel::OnDisplay() {
    HOTFIX(OnDisplay);
    Refresh();
}

void UI_ActivityChallengePanel::Refresh() {
    HOTFIX(Refresh);
    const ChallengeListData* selected = ChallengesOf(mapType);
    // With cgtimes 3, buynum 2 and fightnum 4 the text reads "1/5". Before a type is selected it
    // reads "0/0".
    const int total = selected ? selected->buynum + GameConfigData::cgtimes : 0;
    m_Residuedegree->text = std::to_string(ChallengesLeft(mapType)) + "/" + std::to_string(total);
    for (int i = 0; i < static_cast<int>(m_Challengeitem.size()); ++i) {
        // A type without an entry in challengeMinLv never gets a red point, however many fights
        // are left.
        const auto level = GameConfigData::challengeMinLv.find(i + 1);
        const bool open = level != GameConfigData::challengeMinLv.end() && Player().m_level >= level->second;
        m_Challengeitem[static_cast<std::size_t>(i)]->ShowRedPoint(open && ChallengesLeft(i + 1) > 0);
    }
}

// ---- The levels of one type
void UI_ActivityChallengePanel::UpdateActivityChallengeScrollData(int index) {
    HOTFIX(UpdateActivityChallengeScrollData, index);
    // Set first, because the title, the filter and Refresh below all depend on it.
    mapType = index + 1;
    Player().m_FightResult.ChallengemapType = mapType;
    m_ChallengeInfoObj->SetActive(true);
    m_TitleDesc->text = UI_ChallengeType::GetTitle(mapType);
    ShowCountdown(GameConfigData::ChallengeTime, m_ChallengeTime);
    // Without this, choosing a type again would add its levels a second time.
    m_ChallengedataList.clear();
    for (const ChallengeData& row : TableWrapper<ChallengeData>::Instance->GetDictionary())
        if (row.Type == mapType) m_ChallengedataList.push_back(row.ID);
    // The ids must be complete before this call, since the callback looks them up by row index.
    m_ChallengeLoopListView->Init(static_cast<int>(m_ChallengedataList.size()),
                                  {this, &UI_ActivityChallengePanel::OnGetChallengeListByIndex});
    // The counter still shows the type selected before, so it is rebuilt.
    Refresh();
}

Ref<Component> UI_ActivityChallengePanel::OnGetChallengeListByIndex(LoopList& list, int index) {
    HOTFIX(OnGetChallengeListByIndex, list, index);
    const auto challenge =
        TableWrapper<ChallengeData>::Instance->GetData(m_ChallengedataList.at(static_cast<std::size_t>(index)));
    if (!challenge) return {};
    auto row = list.NewRow<UI_ChallengeItem>("ItemLine");
    // The row's index in the list also picks the level's numeral.
    row->SetItemUI(*challenge, index);
    return row;
}

void UI_ActivityChallengePanel::CloseBtnClick() {
    HOTFIX(CloseBtnClick);
    // Hides only the levels. mapType stays, so Refresh goes on counting for the last type.
    m_ChallengeInfoObj->SetActive(false);
}

// ---- Buying more fights
void UI_ActivityChallengePanel::BuyTimeClick() {
    HOTFIX(BuyTimeClick);
    const auto vip = TableWrapper<VipData>::Instance->GetData(Player().m_vip);
    if (!vip) return TopTips::ShowTopTipsWithParam(1104, {0, 0});
    const ChallengeListData* selected = ChallengesOf(mapType);
    // Active caps the purchases per type: with Active 5 and buynum 2, three more can be bought,
    // and the dialog gets that number as well. Without a record nothing counts as bought.
    const int left = vip->Active - (selected ? selected->buynum : 0);
    if (left < 1) return TopTips::ShowTopTipsWithParam(1104, {static_cast<int>(Player().m_vip), vip->Active});
    constexpr int kDiamonds = 2;  // an item id
    // Captures the type by value, so the purchase stays with the type it was opened for even if
    // mapType changes before the player confirms.
    auto buy = [type = mapType](int count) {
        NetGameManager::sendmsg(GAME_MSG_ID::CHALLENGEBUY, {{"mapType", type}, {"buyNum", count}});
    };
    ItemDealNoItem::SetDealTip(Global::GetString(1105), Global::GetString(5063), 1, GameConfigData::cgcost, kDiamonds, left,
                               Player().m_diamond, ItemDealNoItem::BuyChallenges, {this, buy});
}
