#include "features/arena/SeasonAwards.h"

#include "platform/ui/LoopList.h"
#include "ui/Captions.h"

template struct Registered<UI_ChampionArenaAwardItem>;

// Values of PvpEndDropData::Type.
constexpr int kTeamArena = 2;
constexpr int kChampionArena = 3;

UI_SeasonAwardPanel::UI_SeasonAwardPanel(int type, std::string row)
    : UI_ArenaListPanel(5017), m_type(type), m_row(std::move(row)) {
    HOTFIX_CTOR();
}

UI_Team3v3AwardPanel::UI_Team3v3AwardPanel() : UI_SeasonAwardPanel(kTeamArena, "Team3v3AwardItem") { HOTFIX_CTOR(); }

UI_ChampionArenaAwardPanel::UI_ChampionArenaAwardPanel() : UI_SeasonAwardPanel(kChampionArena, "ChampionArenaAwardItem") {
    HOTFIX_CTOR();
}

void UI_SeasonAwardPanel::OnAwake() {
    HOTFIX(OnAwake);
    UI_ArenaListPanel::OnAwake();
    SetCaptions({{mRuleDesc, 5454}});
}

void UI_SeasonAwardPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_rewards = SeasonRankRewards(m_type);
    ShowList(m_rewards.size());
}

Ref<Component> UI_SeasonAwardPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_Team3v3AwardItem>(m_row);
    row->ShowRankReward(m_rewards.at(static_cast<std::size_t>(index)));
    return row;
}
