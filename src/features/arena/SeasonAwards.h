#pragma once
#include "features/arena/ArenaListWindow.h"
#include "ui/cells/UI_Team3v3AwardItem.h"

// Lists the rewards at the end of an arena's season by rank.
class UI_SeasonAwardPanel : public UI_ArenaListPanel {
    FIELDS(UI_SeasonAwardPanel, UI_ArenaListPanel, mRuleDesc)
public:
    explicit UI_SeasonAwardPanel(int type = 1, std::string row = "");
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;

    int m_type;  // the arena, see PvpEndDropData::Type
    std::string m_row;  // the rows' template
    Ref<Text> mRuleDesc;
    std::vector<RankReward> m_rewards;
};

// The rewards of the team arena.
class UI_Team3v3AwardPanel : public UI_SeasonAwardPanel {
    FIELDS(UI_Team3v3AwardPanel, UI_SeasonAwardPanel)
public:
    UI_Team3v3AwardPanel();
};

// The rewards of the champions' arena.
class UI_ChampionArenaAwardPanel : public UI_SeasonAwardPanel {
    FIELDS(UI_ChampionArenaAwardPanel, UI_SeasonAwardPanel)
public:
    UI_ChampionArenaAwardPanel();
};

// The same row as in the team arena, under the name that templates use for the champions' arena.
class UI_ChampionArenaAwardItem : public UI_Team3v3AwardItem {
    FIELDS(UI_ChampionArenaAwardItem, UI_Team3v3AwardItem)
};
