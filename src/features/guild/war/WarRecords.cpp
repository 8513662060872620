/*
 * Shows the finished fights of the guild and, in a second window, the battles of one fight or of
 * one pair in the finals, from which replays are started. Both windows first draw what Player()
 * holds and then ask the server; the handlers store the response and refresh the window. The
 * second window serves two kinds of battles: its opening arguments decide what is requested, while
 * Player().mGuildWarType tells what was loaded last and therefore which replay message fits.
 */
#include "features/guild/war/WarRecords.h"

#include "features/guild/GuildFlags.h"
#include "features/guild/RefreshGuild.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/PlayerRow.h"

// ---- The fights
void UI_GuildBattleRecordPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_GuildBattleRecordPanel::CloseUIForm);
    SetCaptions({{m_Title, 1228}});
}

void UI_GuildBattleRecordPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    OnRefreshData({});  // the last known fights, until the server has responded
    RequestRecords();
}

void UI_GuildBattleRecordPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    RequestRecords();
}

void UI_GuildBattleRecordPanel::RequestRecords() {
    HOTFIX(RequestRecords);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDWARRECORDLIST));
}

void UI_GuildBattleRecordPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    mLoopListView->Init(static_cast<int>(Player().mRecordList.size()), {this, &UI_GuildBattleRecordPanel::GetRecord});
}

Ref<Component> UI_GuildBattleRecordPanel::GetRecord(LoopList& list, int index) {
    HOTFIX(GetRecord, list, index);
    auto row = list.NewRow<UI_GuildBattleRecordItem>("RecordItem");
    row->ShowRecordInfo(Player().mRecordList.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildBattleRecordItem::Awake() {
    HOTFIX(Awake);
    m_VideoBtn->onClick.Subscribe(this, &UI_GuildBattleRecordItem::ShowRecordDetails);
    SetCaptions({{m_IntegralDes, 1120}});
}

void UI_GuildBattleRecordItem::ShowRecordInfo(Shared<RecordList> record) {
    HOTFIX(ShowRecordInfo, record);
    // The row shares ownership of the record, so that its button opens the fight it displays even
    // if Player().mRecordList has been replaced in the meantime.
    m_CurRecordList = record;
    // In these records the player's guild is treated as the attacker. The row therefore shows the
    // defender as the enemy and takes the attacker's result as its own; a value other than 1
    // counts as lost.
    const recordInfo& enemy = record->m_record.m_DefInfo;
    const bool won = record->m_record.m_AtkInfo.m_win == 1;
    ShowGuildFlag(*this, m_GuildIcon, enemy.m_icon);
    m_PlayerName->text = enemy.m_name;
    m_Server->text = enemy.m_sname;
    m_Integral->text = FormatPointChange(record->m_Integral);
    m_Win->SetActive(won);
    m_Lose->SetActive(!won);
}

void UI_GuildBattleRecordItem::ShowRecordDetails() {
    HOTFIX(ShowRecordDetails);
    // The order of the arguments is fixed: RequestBattles and ShowCached read the kind at 0, the
    // enemy's guild id at 1 and the time at 2.
    UIManager::ShowUIForms(UIFormConst::GuildBattleRecordDetailPanel,
                           {RefreshBattleRecordDetail::GuildBattleRecord, m_CurRecordList->m_record.m_DefInfo.m_guildid,
                            m_CurRecordList->m_fightTime});
}

// ---- The battles of a fight
void UI_GuildBattleRecordDetailPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    m_CloseBtn->onClick.Subscribe(this, &UI_GuildBattleRecordDetailPanel::CloseWin);
}

void UI_GuildBattleRecordDetailPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowCached();
    RequestBattles();
}

void UI_GuildBattleRecordDetailPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    RequestBattles();
}

void UI_GuildBattleRecordDetailPanel::RequestBattles() {
    HOTFIX(RequestBattles);
    const auto kind = Params.Get<RefreshBattleRecordDetail>(0);
    // All three arguments are checked before they are dereferenced below. If one is missing, no
    // request is sent and the window keeps what ShowCached has drawn.
    if (!kind || !Params.GetInteger(1) || !Params.GetInteger(2)) return;
    if (*kind == RefreshBattleRecordDetail::GuildBattleRecord) {
        const std::int64_t enemy = *Params.GetInteger(1);
        const std::int64_t time = *Params.GetInteger(2);
        StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDWARRECORDONE, {{"guildid", enemy}, {"fightTime", time}}));
    } else {
        const int round = static_cast<int>(*Params.GetInteger(1));
        const std::int64_t attacker = *Params.GetInteger(2);
        StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDWARRECORDOUT, {{"type", round}, {"guildid", attacker}}));
    }
}

// After a replay, shows the same battles as before it until the server has responded.
void UI_GuildBattleRecordDetailPanel::ShowCached() {
    HOTFIX(ShowCached);
    const int loaded = Player().mGuildWarType;
    const GuildWarRecordone& fight = Player().mGuildWarRecordone;
    const GuildWarRecordone& pair = Player().mGuildWarRecordoutInfo.m_GuildWarRecordOne;
    const bool wantsFight = Params.Get<RefreshBattleRecordDetail>(0) == RefreshBattleRecordDetail::GuildBattleRecord;
    const bool isFightLoaded = loaded == Fight && Params.GetInteger(1) == fight.m_record.m_DefInfo.m_guildid;
    const bool isPairLoaded = loaded == Pair && Params.GetInteger(2) == pair.m_record.m_AtkInfo.m_guildid;
    // What the window was opened for and what was loaded last must agree. Otherwise an empty
    // record is shown, which gives a list without rows, so that the battles of something else do
    // not appear while the response is on its way.
    if (wantsFight && isFightLoaded) ShowRecord(fight);
    else if (!wantsFight && isPairLoaded) ShowRecord(pair);
    else ShowRecord({});
}

void UI_GuildBattleRecordDetailPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // A refresh without a record changes nothing.
    if (const auto record = data.Get<GuildWarRecordone>(0)) ShowRecord(*record);
}

void UI_GuildBattleRecordDetailPanel::ShowRecord(const GuildWarRecordone& record) {
    HOTFIX(ShowRecord, record);
    // The copy is made before the list is set up, because GetBattle and later clicks read from it.
    // It is also needed because the argument may be a temporary, as the empty record in ShowCached
    // is.
    m_GuildWarRecordone = record;
    const recordInfo& atk = record.m_record.m_AtkInfo;
    const recordInfo& def = record.m_record.m_DefInfo;
    m_AtkObj->SetActive(IsGuild(atk));
    m_DefObj->SetActive(IsGuild(def));
    ShowGuildSide(*this, atk, {m_AtkGuildIcon, m_AtkGuildName, m_AtkServer, m_AtkWin, m_AtkLose});
    ShowGuildSide(*this, def, {m_DefGuildIcon, m_DefGuildName, m_DefServer, m_DefWin, m_DefLose});
    m_LoopListView->Init(static_cast<int>(record.m_BattleList.size()), {this, &UI_GuildBattleRecordDetailPanel::GetBattle});
}

Ref<Component> UI_GuildBattleRecordDetailPanel::GetBattle(LoopList& list, int index) {
    HOTFIX(GetBattle, list, index);
    auto row = list.NewRow<UI_GuildBattleRecordDetailItem>("RecordDetailItem");
    row->OnSelectedItem = {this, &UI_GuildBattleRecordDetailPanel::ShowRecordVideoInfo};
    // The row gets its index as well, since it hands the index back through OnSelectedItem and
    // ShowRecordVideoInfo uses it to look up the battle again.
    row->SetInfo(*m_GuildWarRecordone.m_BattleList.at(static_cast<std::size_t>(index)), index);
    return row;
}

void UI_GuildBattleRecordDetailPanel::ShowRecordVideoInfo(int index) {
    HOTFIX(ShowRecordVideoInfo, index);
    const std::int64_t battle = m_GuildWarRecordone.m_BattleList.at(static_cast<std::size_t>(index))->battleId;
    // A battle of the points race is requested by its own id. One of the finals is requested by
    // its type, the attacker's guild and its position in the list, so the battles must keep the
    // order in which the server sent them. If nothing is loaded, neither message is sent.
    if (Player().mGuildWarType == Fight) NetGameManager::sendmsg(GAME_MSG_ID::GUILDWARVIDEOPOINT, {{"battleId", battle}});
    if (Player().mGuildWarType == Pair)
        NetGameManager::sendmsg(GAME_MSG_ID::GUILDWARVIDEOOUT, {{"type", Player().mGuildWarSixteenType},
                                                                {"guildid", m_GuildWarRecordone.m_record.m_AtkInfo.m_guildid},
                                                                {"index", index}});
}

void UI_GuildBattleRecordDetailPanel::CloseWin() {
    HOTFIX(CloseWin);
    // Forgets what was loaded, so that the window starts empty the next time it is opened.
    // Starting a replay does not pass through here, and the battles can therefore be shown again
    // afterwards.
    Player().mGuildWarType = Nothing;
    CloseUIForm();
}

// ---- A battle
void UI_GuildBattleRecordDetailItem::Awake() {
    HOTFIX(Awake);
    // Reads m_index at the time of the click, not when the handler is attached. A row that SetInfo
    // has filled again thus reports its current battle.
    m_VideoBtn->onClick.Subscribe(this, [this] { OnSelectedItem.Call(m_index); });
}

static void ShowHeroes(const std::array<Ref<UI_GuildBattleHeroHead>, 6>& heads, const std::vector<int>& heroes,
                       const std::vector<int>& levels, const std::vector<int>& dead) {
    // Goes through the six heads, not through the heroes, so every head is set anew for each
    // battle. The three lists are matched by position: head 2 gets entry 2 of the heroes, the
    // levels and the deaths.
    for (std::size_t i = 0; i < heads.size(); ++i)
        heads[i]->SetItemUI(NumberAt(heroes, i), NumberAt(levels, i), NumberAt(dead, i));
}

void UI_GuildBattleRecordDetailItem::SetInfo(const BattleInfo& battle, int index) {
    HOTFIX(SetInfo, battle, index);
    m_index = index;
    m_AtkName->text = battle.atkName;
    m_DefName->text = battle.defName;
    m_AtkLv->text = std::to_string(battle.atkLv);
    m_DefLv->text = std::to_string(battle.defLv);
    // The result is stored from the attacker's point of view. With 1, the attacker's win mark and
    // the defender's lose mark are shown; with any other value, the opposite two. The conditions
    // exclude each other, so each side has exactly one mark.
    for (const Ref<Node>& mark : {m_AtkPlayerWin, m_DefPlayerLose}) mark->SetActive(battle.win == 1);
    for (const Ref<Node>& mark : {m_AtkPlayerLose, m_DefPlayerWin}) mark->SetActive(battle.win != 1);
    m_AtkPlayerHead->SetItemUI(battle.atkHeadId, battle.atkLv);
    m_DefPlayerHeads->SetItemUI(battle.defHeadId, battle.defLv);
    ShowHeroes(m_AtkHeroHeads, battle.atkHeroId, battle.atkHeroLv, battle.atkDeath);
    ShowHeroes(m_DefHeroHeads, battle.defHeroId, battle.defHeroLv, battle.defDeath);
    m_AtkPetHead->SetPetHead(battle.atkPetId);
    m_DefPetHead->SetPetHead(battle.defPetId);
}
