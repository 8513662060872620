#pragma once
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/WarCells.h"
#include "ui/UIBaseForm.h"

// Lists the guild's fights in the points race.
class UI_GuildBattleRecordPanel : public UIBaseForm {
    FIELDS(UI_GuildBattleRecordPanel, UIBaseForm, mLoopListView, mCloseBtn, m_Title)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void RequestRecords();
    Ref<Component> GetRecord(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> mCloseBtn;
    Ref<Text> m_Title;
};

// A fight in the points race, with a button to its battles.
class UI_GuildBattleRecordItem : public UIBaseItem {
    FIELDS(UI_GuildBattleRecordItem, UIBaseItem, m_GuildIcon, m_PlayerName, m_Server, m_Integral, m_IntegralDes, m_VideoBtn,
           m_Win, m_Lose)
public:
    void ShowRecordInfo(Shared<RecordList> record);

    void Awake() override;

private:
    void ShowRecordDetails();

    Ref<Image> m_GuildIcon;
    Ref<Text> m_PlayerName, m_Server, m_Integral, m_IntegralDes;  // of the enemy guild
    Ref<Button> m_VideoBtn;
    Ref<Node> m_Win, m_Lose;
    Shared<RecordList> m_CurRecordList;
};

// Lists the battles between the members of two guilds, which can be replayed. The arguments are GuildBattleRecord, the enemy
// guild's id and the fight's time; or GuildBattleFinal, the round (0: round of sixteen) and the attacker's guild id.
class UI_GuildBattleRecordDetailPanel : public UIBaseForm {
    FIELDS(UI_GuildBattleRecordDetailPanel, UIBaseForm, m_AtkGuildIcon, m_DefGuildIcon, m_AtkGuildName, m_AtkServer,
           m_DefGuildName, m_DefServer, m_LoopListView, m_CloseBtn, m_AtkObj, m_DefObj, m_AtkWin, m_AtkLose, m_DefWin, m_DefLose)
public:
    // Values of PlayerData::mGuildWarType: the last battles loaded belong to a fight in the points race or a pair of the finals.
    enum Loaded { Nothing, Fight, Pair };

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;  // argument: a GuildWarRecordone
    void OnReconnect() override;

private:
    void RequestBattles();
    void ShowCached();
    void ShowRecord(const GuildWarRecordone& record);
    Ref<Component> GetBattle(LoopList& list, int index);
    void ShowRecordVideoInfo(int index);
    void CloseWin();

    Ref<Image> m_AtkGuildIcon, m_DefGuildIcon;
    Ref<Text> m_AtkGuildName, m_AtkServer, m_DefGuildName, m_DefServer;
    Ref<LoopList> m_LoopListView;
    Ref<Button> m_CloseBtn;
    Ref<Node> m_AtkObj, m_DefObj, m_AtkWin, m_AtkLose, m_DefWin, m_DefLose;
    GuildWarRecordone m_GuildWarRecordone;
};

// A battle between two members, with a button to its replay.
class UI_GuildBattleRecordDetailItem : public UIBaseItem {
    FIELDS(UI_GuildBattleRecordDetailItem, UIBaseItem, m_AtkName, m_AtkLv, m_DefName, m_DefLv, m_AtkPlayerWin, m_AtkPlayerLose,
           m_DefPlayerWin, m_DefPlayerLose, m_AtkPlayerHead, m_DefPlayerHeads, m_AtkHeroHeads, m_DefHeroHeads, m_AtkPetHead,
           m_DefPetHead, m_VideoBtn)
public:
    Slot<int> OnSelectedItem;  // called with the battle's index

    void SetInfo(const BattleInfo& battle, int index);

    void Awake() override;

private:
    Ref<Text> m_AtkName, m_AtkLv, m_DefName, m_DefLv;
    Ref<Node> m_AtkPlayerWin, m_AtkPlayerLose, m_DefPlayerWin, m_DefPlayerLose;
    Ref<UI_GuildBattleTeamHead> m_AtkPlayerHead, m_DefPlayerHeads;
    std::array<Ref<UI_GuildBattleHeroHead>, 6> m_AtkHeroHeads, m_DefHeroHeads;
    Ref<UI_GuildBattlePetHead> m_AtkPetHead, m_DefPetHead;
    Ref<Button> m_VideoBtn;
    int m_index = 0;
};
