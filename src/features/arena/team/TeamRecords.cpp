/*
 * Shows the team's past matches, and in a second window the fights of one match. The first window
 * requests the records and fills its list from Player().mArenaTeamRecords. A click on a match
 * hands its record to the second window as an argument, so that window takes the fights from the
 * record itself. Rows of both lists end in a request: the heads of a match ask for the opponent's
 * line-ups, and the button of a fight sends its videoId.
 */
#include "features/arena/team/TeamRecords.h"

#include "core/Utility.h"
#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamHeads.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"
#include "ui/refresh/RefreshArenas.h"

// ---- The matches
UI_Team3v3BattleRecordPanel::UI_Team3v3BattleRecordPanel() : UI_ArenaListPanel(5187) { HOTFIX_CTOR(); }

void UI_Team3v3BattleRecordPanel::QuestList() {
    HOTFIX(QuestList);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENATEAMRECORD));
}

void UI_Team3v3BattleRecordPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // The reason is not checked, so each refresh sets the list to the current number of records.
    ShowList(Player().mArenaTeamRecords.size());
}

Ref<Component> UI_Team3v3BattleRecordPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_Team3v3BattleRecordItem>("Team3V3BattleRecordItem");
    row->SetItem(Player().mArenaTeamRecords.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- A match
void UI_Team3v3BattleRecordItem::Awake() {
    HOTFIX(Awake);
    mHeadBtn->onClick.Subscribe(this, &UI_Team3v3BattleRecordItem::OnClickHead);
    mBattleBtn->onClick.Subscribe(this, &UI_Team3v3BattleRecordItem::OnClickBattle);
    SetCaptions({{mPointDesc, 5243}});
}

void UI_Team3v3BattleRecordItem::SetItem(Shared<ArenaTeam3v3BattleRecord> record) {
    HOTFIX(SetItem, record);
    // The row shares the record, so OnClickBattle can still pass it on after the player's list has
    // been replaced.
    mDeailData = record;
    // A match that the player's team did not start counts as one in which it defended.
    const bool attacked = record->mAtkTeamGid == Player().mArenaTeamBaseData.mTeamGid;
    // mIsWin is the attacker's result, so the player has won if both values agree. As defender
    // with mIsWin false, false == false gives a win; with mIsWin true it gives a defeat.
    const bool won = record->mIsWin == attacked;
    // The name, heads and id are the opponent's, but the change in points below is that of the
    // player's own team.
    mTeamGid = attacked ? record->mDefTeamGid : record->mAtkTeamGid;
    mTeamName->text = attacked ? record->mDefTeamName : record->mAtkTeamName;
    mPoint->text = FormatPointChange(attacked ? record->mAtkPoint : record->mDefPoint);
    mTime->text = Utility::CaculateTimeDelay(record->mBattleTime);
    mWinIcon->SetActive(won);
    mLoseIcon->SetActive(!won);
    if (attacked) ShowHeads(mTeamHeads, record->mDefHeads, record->mDefLevels);
    else ShowHeads(mTeamHeads, record->mAtkHeads, record->mAtkLevels);
}

void UI_Team3v3BattleRecordItem::OnClickHead() {
    HOTFIX(OnClickHead);
    RequestLineUps(mTeamGid);
}

void UI_Team3v3BattleRecordItem::OnClickBattle() {
    HOTFIX(OnClickBattle);
    UIManager::ShowUIForms(UIFormConst::Team3v3BattleRecordDetail, {mDeailData});
}

// ---- The fights of a match
UI_Team3v3BattleRecordDetailPanel::UI_Team3v3BattleRecordDetailPanel() : UI_ArenaListPanel(5187) { HOTFIX_CTOR(); }

void UI_Team3v3BattleRecordDetailPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    UI_ArenaListPanel::OnInitedData(data);
    // Without a record this becomes null, and SetWinUI then leaves the list alone. The record has
    // to be stored before SetWinUI runs, since both the number of rows and their content come from
    // it.
    mDeailData = data.Get<Shared<ArenaTeam3v3BattleRecord>>(0).value_or(nullptr);
    SetWinUI();
}

void UI_Team3v3BattleRecordDetailPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.GetInteger(0) == kRefreshAll) SetWinUI();
}

void UI_Team3v3BattleRecordDetailPanel::SetWinUI() {
    HOTFIX(SetWinUI);
    if (mDeailData) ShowList(mDeailData->mHistoryDatas.size());
}

Ref<Component> UI_Team3v3BattleRecordDetailPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_Team3v3BattleRecordDetailItem>("Team3V3BattleDetailRecordItem");
    // Fights are numbered from 1 for display, so index 0 becomes fight 1.
    row->SetItem(*mDeailData->mHistoryDatas.at(static_cast<std::size_t>(index)), index + 1);
    return row;
}

// ---- A fight
void UI_Team3v3BattleRecordDetailItem::Awake() {
    HOTFIX(Awake);
    mBattleBtn->onClick.Subscribe(this, &UI_Team3v3BattleRecordDetailItem::OnClickBtn);
}

void UI_Team3v3BattleRecordDetailItem::SetItem(const ArenaTeam3v3BattleHistoryData& fight, int number) {
    HOTFIX(SetItem, fight, number);
    ShowFight(fight, number);
}

void UI_Team3v3BattleRecordDetailItem::OnClickBtn() {
    HOTFIX(OnClickBtn);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMVIDEO, {{"battleId", videoId}});
}
