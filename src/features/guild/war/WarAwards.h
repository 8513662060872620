#pragma once
#include "ui/UIBaseForm.h"
#include "ui/cells/RankReward.h"

// Lists the rewards for a guild's members, by the guild's rank in the points race and in the finals.
class UI_GuildBattleAwardPanel : public UIBaseForm {
    FIELDS(UI_GuildBattleAwardPanel, UIBaseForm, m_TimeDes, m_Countdown, m_RuleDesc, m_Title, m_TogText1, m_TogText2,
           m_LoopListView, m_LoopListView1, m_Award1, m_Award2, m_TimeObj, m_Tog1, m_Tog2, m_CloseBtn)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void ClickTogEvent(int tab);
    void ShowTime(std::int64_t seconds);
    Ref<Component> GetAward(LoopList& list, int index);
    Ref<Component> GetFinalAward(LoopList& list, int index);

    Ref<Text> m_TimeDes, m_Countdown, m_RuleDesc, m_Title, m_TogText1, m_TogText2;
    Ref<LoopList> m_LoopListView, m_LoopListView1;
    Ref<Node> m_Award1, m_Award2, m_TimeObj;
    Ref<Toggle> m_Tog1, m_Tog2;
    Ref<Button> m_CloseBtn;
    std::vector<RankReward> m_race, m_finals;
};
