/*
 * Shows the player's fights, then the battles of one fight, and requests the replay of one battle.
 * Clicking a fight's video button passes its shared record to the second window, which therefore
 * needs no request of its own. Both windows register as opened by a click or as reopened after a
 * fight. In the second case the fight list loads again on an AfterFight refresh and reports to
 * Player() when it has finished.
 */
#include "features/arena/champion/ChampionRecords.h"

#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/champion/Champions.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_Team3v3TeamHead.h"
#include "ui/refresh/RefreshArenas.h"

// ---- The attacks
UI_ChampionArenaFightRecordPanel::UI_ChampionArenaFightRecordPanel() : UI_ArenaListPanel(5187) { HOTFIX_CTOR(); }

void UI_ChampionArenaFightRecordPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    HideList();
    mIsAfterFightDealing = false;
    // Only a click loads the list here. After a fight the AfterFight refresh does it, so that the
    // end of the loading can be reported.
    if (RegisterOpening(WinType_Champion::RecordWin)) QuestList();
}

void UI_ChampionArenaFightRecordPanel::OnClose() {
    HOTFIX(OnClose);
    Player().RemovePreFightWin(WinType_Champion::RecordWin);
    FinishDealing();  // after a fight the window below waits for this
}

void UI_ChampionArenaFightRecordPanel::FinishDealing() {
    HOTFIX(FinishDealing);
    // The flag is cleared before the call, so the end is reported once per AfterFight refresh even
    // if the window closes after its records have arrived.
    if (std::exchange(mIsAfterFightDealing, false)) Player().FinishFightDeal(WinType_Champion::RecordWin);
}

void UI_ChampionArenaFightRecordPanel::QuestList() {
    HOTFIX(QuestList);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENASENIORRECORD));
}

void UI_ChampionArenaFightRecordPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshChampionRecords;
    // Empty arguments give no reason, which equals none of the values below: the list is then
    // redrawn from the data at hand and nothing is reported.
    const auto reason = data.Get<RefreshChampionRecords>(0);
    if (data.empty() || reason == Records) ShowList(Player().mChampionBattleRecord.size());
    // A refused request also ends the dealing, because no records will follow to end it.
    if (reason == Records || reason == Refused) FinishDealing();
    if (reason != AfterFight) return;
    // Set before the request, so that the answer finds the flag and FinishDealing reports.
    mIsAfterFightDealing = true;
    QuestList();
}

Ref<Component> UI_ChampionArenaFightRecordPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_ChampionArenaFightRecordItem>("ChampionFightRecordItem");
    row->SetItem(Player().mChampionBattleRecord.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- An attack
void UI_ChampionArenaFightRecordItem::Awake() {
    HOTFIX(Awake);
    mVideoBtn->onClick.Subscribe(this, &UI_ChampionArenaFightRecordItem::OnClickVideo);
    mHeadBtn->onClick.Subscribe(this, &UI_ChampionArenaFightRecordItem::OnClickHead);
    mBattleBtn->onClick.Subscribe(this, &UI_ChampionArenaFightRecordItem::OnClickBattle);
    SetCaptions({{mPointDesc, 5243}, {mBattleDesc, 5102}});
    mTiketNum->text = std::to_string(GameConfigData::ChampionFightCost);
}

void UI_ChampionArenaFightRecordItem::SetItem(Shared<ChampionArenaBattleRecord> record) {
    HOTFIX(SetItem, record);
    // Keeps the record alive for the video button, which hands it to the detail window.
    mDeailData = record;
    const bool attacked = record->mAtkGid == Player().m_gid;
    // mIsWin is the attacker's result, so the player has won if it matches the player's role. An
    // attacker with a win gives true == true, and a defender whose attacker lost gives false ==
    // false; the mixed cases are defeats.
    const bool won = record->mIsWin == attacked;
    const int points = attacked ? record->mAtkPoint : record->mDefPoint;
    const int otherHead = attacked ? record->mDefHead : record->mAtkHeadId;
    const int otherLevel = attacked ? record->mDefLevel : record->mAtkLevel;
    // From here on the row's buttons act on the opponent, whichever side attacked.
    mTeamGid = attacked ? record->mDefGid : record->mAtkGid;
    mBtnObj->SetActive(!won);
    mPoint->text = FormatPointChange(points);
    mTime->text = Utility::CaculateTimeDelay(record->mBattleTime);
    mTeamName->text = attacked ? record->mDefName : record->mAtkName;
    mWinIcon->SetActive(won);
    mLoseIcon->SetActive(!won);
    mPlayerHead->SetItemUI(otherHead, otherLevel);
}

void UI_ChampionArenaFightRecordItem::OnClickVideo() {
    HOTFIX(OnClickVideo);
    // Must come before the window opens: RegisterOpening looks for this command there and would
    // otherwise take the opening for a return from a fight.
    Player().ClickChampionAddCommand(CommandType_Champion::DetailRecordWin);
    UIManager::ShowUIForms(UIFormConst::ChampionFightRecordDetail, {mDeailData});
}

void UI_ChampionArenaFightRecordItem::OnClickHead() {
    HOTFIX(OnClickHead);
    RequestDefence(mTeamGid);
}

void UI_ChampionArenaFightRecordItem::OnClickBattle() {
    HOTFIX(OnClickBattle);
    AttackChampion(mTeamGid);
}

// ---- The battles of an attack
UI_ChampionAreneFightRecordDetailPanel::UI_ChampionAreneFightRecordDetailPanel() : UI_ArenaListPanel(5187) { HOTFIX_CTOR(); }

void UI_ChampionAreneFightRecordDetailPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    HideList();
    // Without a record this is null, and SetWinUI then leaves the list hidden.
    mDeailData = data.Get<Shared<ChampionArenaBattleRecord>>(0).value_or(nullptr);
    SetWinUI();
    // The result is not needed, since the record came with the arguments and is shown for both
    // kinds of opening.
    RegisterOpening(WinType_Champion::DetailRecordWin);
}

void UI_ChampionAreneFightRecordDetailPanel::OnClose() {
    HOTFIX(OnClose);
    Player().RemovePreFightWin(WinType_Champion::DetailRecordWin);
}

void UI_ChampionAreneFightRecordDetailPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.GetInteger(0) == kRefreshAll) SetWinUI();
}

void UI_ChampionAreneFightRecordDetailPanel::SetWinUI() {
    HOTFIX(SetWinUI);
    // This check also protects OnGetItemByIndex, which uses the record without testing it.
    if (mDeailData) ShowList(mDeailData->mHistoryDatas.size());
}

Ref<Component> UI_ChampionAreneFightRecordDetailPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_ChampionArenaFightRecordDetailItem>("ChampionArenaDetailRecordItem");
    // Battles are stored from 0 and numbered from 1 on screen.
    row->SetItem(*mDeailData->mHistoryDatas.at(static_cast<std::size_t>(index)), index + 1);
    return row;
}

// ---- A battle
void UI_ChampionArenaFightRecordDetailItem::Awake() {
    HOTFIX(Awake);
    mBattleBtn->onClick.Subscribe(this, &UI_ChampionArenaFightRecordDetailItem::OnClickBtn);
}

void UI_ChampionArenaFightRecordDetailItem::SetItem(const ChampionArenaBattleHistoryData& battle, int number) {
    HOTFIX(SetItem, battle, number);
    ShowFight(battle, number);
}

void UI_ChampionArenaFightRecordDetailItem::OnClickBtn() {
    HOTFIX(OnClickBtn);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENASENIORVIDEO, {{"battleId", videoId}});
}
