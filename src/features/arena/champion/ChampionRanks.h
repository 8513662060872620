#pragma once
#include "features/arena/ArenaListWindow.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;
struct ChampionArenaTeamLeaderboradData;

// A player in the all-time ranking of the champions' arena.
class UI_ChampionArenaHistoryRankItem : public UIBaseItem {
    FIELDS(UI_ChampionArenaHistoryRankItem, UIBaseItem, mTeamHead, mRank, mPoint, mTeamName, mPower, mServerName, mPointDesc,
           mRank1, mRank2, mRank3)
public:
    void SetItem(const ChampionArenaTeamLeaderboradData& data);

    void Awake() override;

protected:
    std::int64_t mPlayerGid = 0;

private:
    Ref<UI_Team3v3TeamHead> mTeamHead;
    Ref<Text> mRank, mPoint, mTeamName, mPower, mServerName, mPointDesc;
    Ref<Image> mRank1, mRank2, mRank3;
};

// A player in the season's ranking, with a button that shows the player's defending teams.
class UI_ChampionAreaRankItem : public UI_ChampionArenaHistoryRankItem {
    FIELDS(UI_ChampionAreaRankItem, UI_ChampionArenaHistoryRankItem, mBtn)
public:
    void Awake() override;

private:
    void ClickDetailBtn();

    Ref<Button> mBtn;
};

// The all-time ranking of the champions' arena.
class UI_ChampionArenaHistoryRankPanel : public UI_ArenaListPanel {
    FIELDS(UI_ChampionArenaHistoryRankPanel, UI_ArenaListPanel)
public:
    UI_ChampionArenaHistoryRankPanel();
    void OnRefreshData(const Args& data) override;

private:
    void QuestList() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};
