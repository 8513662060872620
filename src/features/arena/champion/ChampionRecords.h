#pragma once
#include "features/arena/FightRecordRow.h"
#include "ui/UIBaseForm.h"

class UI_Team3v3TeamHead;
struct ChampionArenaBattleHistoryData;
struct ChampionArenaBattleRecord;

// The player's latest attacks, and those of others on the player.
class UI_ChampionArenaFightRecordPanel : public UIBaseForm {
    FIELDS(UI_ChampionArenaFightRecordPanel, UIBaseForm, mLoopListView, CloseBtn, mTitle, mItemsRoot)
    OPTIONAL_FIELDS(UI_ChampionArenaFightRecordPanel, mIsAfterFightDealing)
public:
    bool mIsAfterFightDealing = false;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void QuestRecordData();
    void SetWinUI();
    Ref<Component> GetRecord(LoopList& list, int index);
    void CloseWin();

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    Ref<Text> mTitle;
    Ref<Node> mItemsRoot;
};
class UI_ChampionArenaFightRecordItem : public UIBaseItem {
    FIELDS(UI_ChampionArenaFightRecordItem, UIBaseItem, mPlayerHead, mBtnObj, mPoint, mTeamName, mTime, mPointDesc, mBattleDesc, mTiketNum, mHeadBtn,
           mVideoBtn, mBattleBtn, mWinIcon, mLoseIcon)
public:
    void SetItem(Shared<ChampionArenaBattleRecord> record);  // as the player sees it

    void Awake() override;

private:
    void OnClickVideo();
    void OnClickHead();
    void OnClickBattle();

    Ref<UI_Team3v3TeamHead> mPlayerHead;
    Ref<Node> mBtnObj;
    Ref<Text> mPoint, mTeamName, mTime, mPointDesc, mBattleDesc, mTiketNum;
    Ref<Button> mHeadBtn, mVideoBtn, mBattleBtn;
    Ref<Image> mWinIcon, mLoseIcon;
    Shared<ChampionArenaBattleRecord> mDeailData;
    std::int64_t mTeamGid = 0;  // the other player
};

// The battles of one attack. Opened with its record.
class UI_ChampionAreneFightRecordDetailPanel : public UIBaseForm {
    FIELDS(UI_ChampionAreneFightRecordDetailPanel, UIBaseForm, mLoopListView, CloseBtn, mTitle, mItemsRoot)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    void SetWinUI();
    Ref<Component> GetBattle(LoopList& list, int index);
    void CloseWin();

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    Ref<Text> mTitle;
    Ref<Node> mItemsRoot;
    Shared<ChampionArenaBattleRecord> mDeailData;
};
class UI_ChampionArenaFightRecordDetailItem : public UI_FightRecordItem {
    FIELDS(UI_ChampionArenaFightRecordDetailItem, UI_FightRecordItem)
public:
    void SetItem(const ChampionArenaBattleHistoryData& hd, int sortIndex);

    void Awake() override;

private:
    void OnClickBtn();
};
