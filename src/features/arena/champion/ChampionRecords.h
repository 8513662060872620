#pragma once
#include "features/arena/ArenaListWindow.h"
#include "features/arena/FightRecordRow.h"

class UI_Team3v3TeamHead;
struct ChampionArenaBattleHistoryData;
struct ChampionArenaBattleRecord;

// The player's latest fights in the champions' arena, both attacks and defences.
class UI_ChampionArenaFightRecordPanel : public UI_ArenaListPanel {
    FIELDS(UI_ChampionArenaFightRecordPanel, UI_ArenaListPanel)
    OPTIONAL_FIELDS(UI_ChampionArenaFightRecordPanel, mIsAfterFightDealing)
public:
    bool mIsAfterFightDealing = false;  // the window is being refreshed after a fight

    UI_ChampionArenaFightRecordPanel();
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnClose() override;

private:
    void QuestList() override;
    void FinishDealing();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};

// A fight from the player's point of view. After a defeat the player can attack the opponent.
class UI_ChampionArenaFightRecordItem : public UIBaseItem {
    FIELDS(UI_ChampionArenaFightRecordItem, UIBaseItem, mPlayerHead, mBtnObj, mPoint, mTeamName, mTime, mPointDesc, mBattleDesc,
           mTiketNum, mHeadBtn, mVideoBtn, mBattleBtn, mWinIcon, mLoseIcon)
public:
    void SetItem(Shared<ChampionArenaBattleRecord> record);

    void Awake() override;

private:
    void OnClickVideo();
    void OnClickHead();
    void OnClickBattle();

    Ref<UI_Team3v3TeamHead> mPlayerHead;
    Ref<Node> mBtnObj;  // shown after a defeat
    Ref<Text> mPoint, mTeamName, mTime, mPointDesc, mBattleDesc, mTiketNum;
    Ref<Button> mHeadBtn, mVideoBtn, mBattleBtn;
    Ref<Image> mWinIcon, mLoseIcon;
    Shared<ChampionArenaBattleRecord> mDeailData;
    std::int64_t mTeamGid = 0;  // the other player
};

// The battles of one attack. The window's argument is the attack's record.
class UI_ChampionAreneFightRecordDetailPanel : public UI_ArenaListPanel {
    FIELDS(UI_ChampionAreneFightRecordDetailPanel, UI_ArenaListPanel)
public:
    UI_ChampionAreneFightRecordDetailPanel();
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnClose() override;

private:
    void SetWinUI();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;

    Shared<ChampionArenaBattleRecord> mDeailData;
};

// One battle, with a replay button.
class UI_ChampionArenaFightRecordDetailItem : public UI_FightRecordItem {
    FIELDS(UI_ChampionArenaFightRecordDetailItem, UI_FightRecordItem)
public:
    void SetItem(const ChampionArenaBattleHistoryData& battle, int number);

    void Awake() override;

private:
    void OnClickBtn();
};
