#include "features/arena/crystal/RecordsPage.h"

#include "core/PlayerPrefsKeys.h"
#include "core/Utility.h"
#include "data/Formations.h"
#include "data/PlayerData.h"
#include "features/arena/ArenaTickets.h"
#include "features/friends/PlayerCard.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"

// ---- The page
void UI_CrystalAernaBattleRecordWin::Awake() {
    HOTFIX(Awake);
    UI_CrystalArenaPanel::mInstance->OnClickTag.Subscribe(this, &UI_CrystalAernaBattleRecordWin::OpenWin);
    CloseBtn->onClick.Subscribe(this, &UI_CrystalAernaBattleRecordWin::CloseWin);
}

void UI_CrystalAernaBattleRecordWin::OpenWin(RefreshCrystalArena page) {
    HOTFIX(OpenWin, page);
    if (page == RefreshCrystalArena::RequestAgain && mWinObj->Active()) return RequestRecords();
    if (page != RefreshCrystalArena::Records) return CloseWin();
    mWinObj->SetActive(true);
    mLoopListView->Init(static_cast<int>(Player().mCrystalRecords.size()),
                        {this, &UI_CrystalAernaBattleRecordWin::OnGetItemByIndex});
}

void UI_CrystalAernaBattleRecordWin::RequestRecords() {
    HOTFIX(RequestRecords);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENAFIGHTRECORD));
}

void UI_CrystalAernaBattleRecordWin::CloseWin() {
    HOTFIX(CloseWin);
    mWinObj->SetActive(false);
}

Ref<Component> UI_CrystalAernaBattleRecordWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_CrystalArenaBattleRecordItem>("CrystaBattleRecordItem");
    row->SetItem(*Player().mCrystalRecords.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- A fight
void UI_CrystalArenaBattleRecordItem::Awake() {
    HOTFIX(Awake);
    mVideoBtn->onClick.Subscribe(this, &UI_CrystalArenaBattleRecordItem::ClickVideoBtn);
    mBattleBtn->onClick.Subscribe(this, &UI_CrystalArenaBattleRecordItem::ClickBattleBtn);
    mHeadBtn->onClick.Subscribe(this, &UI_CrystalArenaBattleRecordItem::ClickHeadBtn);
    SetCaptions({{mPointDesc, 5243}, {mBattleBtnDesc, 5102}});
}

void UI_CrystalArenaBattleRecordItem::SetItem(const CrystalArenaBattleRecordData& fight) {
    HOTFIX(SetItem, fight);
    const bool attacked = fight.atkGuid == Player().m_gid;
    const bool won = attacked == (fight.fightRes > 0);
    const int points = attacked ? fight.atkPointDelta : fight.defPointDelta;
    mGuid = attacked ? fight.defGuid : fight.atkGuid;
    mFightId = fight.fightId;
    ShowPlayerHead(*this, attacked ? fight.defHeadTabId : fight.atkHeadTabId, {mHeadIcon, mFramebk, mCamp});
    mName->text = attacked ? fight.defName : fight.atkName;
    mLevel->text = std::to_string(attacked ? fight.defLevel : fight.atkLevel);
    mTime->text = Utility::CaculateTimeDelay(fight.battleTime);
    mPoint->text = FormatPointChange(points);
    mResWinIcon->SetActive(won);
    mResLoseIcon->SetActive(!won);
    mBattleBtnObj->SetActive(!won);
    mCostNum->text = std::to_string(CrystalFightCost());
}

void UI_CrystalArenaBattleRecordItem::ClickVideoBtn() {
    HOTFIX(ClickVideoBtn);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENAFIGHTVIDEO, {{"battleId", mFightId}});
}

void UI_CrystalArenaBattleRecordItem::ClickBattleBtn() {
    HOTFIX(ClickBattleBtn);
    UIManager::ShowUIForms(UIFormConst::Formation,
                           {0, FormationType::ArenaAttack, LoadTeam(PlayerPrefsKeys::crystalArenaDefTeam), mGuid});
}

void UI_CrystalArenaBattleRecordItem::ClickHeadBtn() {
    HOTFIX(ClickHeadBtn);
    RequestPlayerCard(mGuid, UIFormConst::CrystalArena);
}
