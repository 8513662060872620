#pragma once
#include "features/arena/ArenaListWindow.h"
#include "features/arena/FightRecordRow.h"

struct ArenaTeam3v3BattleHistoryData;
struct ArenaTeam3v3BattleRecord;

// The latest matches of the player's team, both attacks and defences.
class UI_Team3v3BattleRecordPanel : public UI_ArenaListPanel {
    FIELDS(UI_Team3v3BattleRecordPanel, UI_ArenaListPanel)
public:
    UI_Team3v3BattleRecordPanel();
    void OnRefreshData(const Args& data) override;

private:
    void QuestList() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};

// A match from the point of view of the player's team.
class UI_Team3v3BattleRecordItem : public UIBaseItem {
    FIELDS(UI_Team3v3BattleRecordItem, UIBaseItem, mTeamHeads, mPoint, mTeamName, mTime, mPointDesc, mHeadBtn, mBattleBtn,
           mWinIcon, mLoseIcon)
public:
    void SetItem(Shared<ArenaTeam3v3BattleRecord> record);

    void Awake() override;

private:
    void OnClickHead();
    void OnClickBattle();

    std::array<Ref<UI_Team3v3TeamHead>, 3> mTeamHeads;
    Ref<Text> mPoint, mTeamName, mTime, mPointDesc;
    Ref<Button> mHeadBtn, mBattleBtn;
    Ref<Image> mWinIcon, mLoseIcon;
    Shared<ArenaTeam3v3BattleRecord> mDeailData;
    std::int64_t mTeamGid = 0;  // the other team
};

// The fights of one match. The window's argument is the match's record.
class UI_Team3v3BattleRecordDetailPanel : public UI_ArenaListPanel {
    FIELDS(UI_Team3v3BattleRecordDetailPanel, UI_ArenaListPanel)
public:
    UI_Team3v3BattleRecordDetailPanel();
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    void SetWinUI();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;

    Shared<ArenaTeam3v3BattleRecord> mDeailData;
};

// One fight, with a replay button.
class UI_Team3v3BattleRecordDetailItem : public UI_FightRecordItem {
    FIELDS(UI_Team3v3BattleRecordDetailItem, UI_FightRecordItem)
public:
    void SetItem(const ArenaTeam3v3BattleHistoryData& fight, int number);

    void Awake() override;

private:
    void OnClickBtn();
};
