#include "features/arena/crystal/OpponentsWindow.h"

#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/PlayerData.h"
#include "features/arena/ArenaTickets.h"
#include "features/friends/PlayerCard.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/refresh/RefreshArenas.h"

// ---- The window
void UI_CrystalArenaEnemyPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    SetCaptions({{mTitleDesc, 5179}, {mRuleDesc, 5178}, {mRefreshBtnDesc, 5177}});
    mPointDeSC->text = Show(5243) + "：";
}

void UI_CrystalArenaEnemyPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mMainWin->HideItems();  // until new opponents have arrived
    QuestData();
}

void UI_CrystalArenaEnemyPanel::OnDisplay() {  // opponents may have arrived while another window covered this one
    HOTFIX(OnDisplay);
    mMainWin->OpenWin();
}

void UI_CrystalArenaEnemyPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    QuestData();
}

void UI_CrystalArenaEnemyPanel::QuestData() {
    HOTFIX(QuestData);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENARANDOMENEMY);
}

void UI_CrystalArenaEnemyPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) return mMainWin->OpenWin();
    const auto part = data.Get<RefreshOpponents>(0);
    if (part == RefreshOpponents::RequestAgain) QuestData();
    if (part == RefreshOpponents::Power) mMainWin->UpdatePower();
    if (part == RefreshOpponents::Standing) mMainWin->UpdateStanding();
}

// ---- The list
void UI_CrystalArenaEnemyWin::Awake() {
    HOTFIX(Awake);
    mRefreshBtn->onClick.Subscribe(mPanel, &UI_CrystalArenaEnemyPanel::QuestData);
    CloseBtn->onClick.Subscribe(this, &UI_CrystalArenaEnemyWin::CloseWin);
}

void UI_CrystalArenaEnemyWin::OpenWin() {
    HOTFIX(OpenWin);
    mMyPoint->text = std::to_string(Player().mCrystalPoint);
    UpdatePower();
    mItemsRoot->SetActive(true);
    mLoopListView->Init(static_cast<int>(Player().mCrystalRandomEnemys.size()),
                        {this, &UI_CrystalArenaEnemyWin::OnGetItemByIndex});
}

void UI_CrystalArenaEnemyWin::UpdateStanding() {
    HOTFIX(UpdateStanding);
    if (mItemsRoot->Active()) OpenWin();  // fights may be free again
}

void UI_CrystalArenaEnemyWin::UpdatePower() {
    HOTFIX(UpdatePower);
    mMyPower->text = std::to_string(Player().mCrystalPower);
}

Ref<Component> UI_CrystalArenaEnemyWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_CrystalArenaEnemyItem>("CrystaBattleEnemyItem");
    row->SetItem(*Player().mCrystalRandomEnemys.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_CrystalArenaEnemyWin::HideItems() {
    HOTFIX(HideItems);
    mItemsRoot->SetActive(false);
}

void UI_CrystalArenaEnemyWin::CloseWin() {
    HOTFIX(CloseWin);
    HideItems();
    mPanel->CloseUIForm();
}

// ---- An opponent
void UI_CrystalArenaEnemyItem::Awake() {
    HOTFIX(Awake);
    mBattleBtn->onClick.Subscribe(this, &UI_CrystalArenaEnemyItem::ClickBattleBtn);
    mHeadBtn->onClick.Subscribe(this, &UI_CrystalArenaEnemyItem::ClickHeadBtn);
    SetCaptions({{mPointDesc, 5243}, {mBattleBtnDesc, 5102}});
}

void UI_CrystalArenaEnemyItem::SetItem(const CrystalArenaRandomEnemyData& enemy) {
    HOTFIX(SetItem, enemy);
    PlayerGuid = enemy.PlayerGuid;
    ShowPlayerHead(*this, enemy.PlayerHeadTabId, {mHeadIcon, mFrameBK, mCampIcon});
    mName->text = enemy.PlayerName;
    mPower->text = std::to_string(enemy.PlayerPower);
    mLevel->text = std::to_string(enemy.PlayerLevel);
    mPoint->text = std::to_string(enemy.PlayerPoint);
    NeedTicketNum = CrystalFightCost();
    mCostNum->text = std::to_string(NeedTicketNum);
}

void UI_CrystalArenaEnemyItem::ClickBattleBtn() {
    HOTFIX(ClickBattleBtn);
    if (ArenaTickets() < NeedTicketNum) return OpenBuyTicket();
    UIManager::ShowUIForms(UIFormConst::Formation,
                           {0, FormationType::ArenaAttack, LoadTeam(PlayerPrefsKeys::crystalArenaDefTeam), PlayerGuid});
}

void UI_CrystalArenaEnemyItem::ClickHeadBtn() {
    HOTFIX(ClickHeadBtn);
    RequestPlayerCard(PlayerGuid, UIFormConst::CrystalArena);
}
