/*
 * Shows two lists of rewards on two tabs, with a countdown beside the first. OnAwake loads both
 * lists, which ClickTogEvent and the row methods then only read. OnInitedData opens the first tab
 * and starts the timer. ShowTime runs for each report of the timer and looks up the war's phase to
 * choose between the time and a text.
 */
#include "features/guild/war/WarAwards.h"

#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "features/guild/war/WarPhase.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/UI_Team3v3AwardItem.h"
#include "ui/input/Tabs.h"

void UI_GuildBattleAwardPanel::OnAwake() {
    HOTFIX(OnAwake);
    constexpr int kPointsRace = 4, kFinals = 5;  // types in PvpEndDropData
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    // Both lists must be loaded before a tab is shown, because ClickTogEvent takes the row counts
    // from them.
    m_race = SeasonRankRewards(kPointsRace);
    m_finals = SeasonRankRewards(kFinals);
    m_CloseBtn->onClick.Subscribe(this, &UI_GuildBattleAwardPanel::CloseUIForm);
    BindTabs(std::array{m_Tog1, m_Tog2}, {this, &UI_GuildBattleAwardPanel::ClickTogEvent});
    SetCaptions({{m_Title, 1123}, {m_TogText1, 1242}, {m_TogText2, 1243}, {m_TimeDes, 1199}, {m_RuleDesc, 1245}});
}

void UI_GuildBattleAwardPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_Tog1->SetOn(true);
    // Called directly, so that the first list is filled without relying on the toggle to report a
    // change.
    ClickTogEvent(0);
    // Also puts the right text in place outside the points race, where it does not depend on the
    // seconds.
    ShowTime(0);  // until a time is known
    SetUITimer(GameConfigData::GuildWarThehallTime1, {this, &UI_GuildBattleAwardPanel::ShowTime});
}

void UI_GuildBattleAwardPanel::ClickTogEvent(int tab) {
    HOTFIX(ClickTogEvent, tab);
    // The countdown belongs to the first tab, so it is hidden together with that tab's list.
    for (const Ref<Node>& part : {m_Award1, m_TimeObj}) part->SetActive(tab == 0);
    m_Award2->SetActive(tab == 1);
    if (tab == 0) m_LoopListView->Init(static_cast<int>(m_race.size()), {this, &UI_GuildBattleAwardPanel::GetAward});
    else m_LoopListView1->Init(static_cast<int>(m_finals.size()), {this, &UI_GuildBattleAwardPanel::GetFinalAward});
}

void UI_GuildBattleAwardPanel::ShowTime(std::int64_t seconds) {  // shows a text instead outside the points race
    HOTFIX(ShowTime, seconds);
    // Looked up at each call, so a form that stays open follows a change of phase at the next
    // report of the timer.
    const WarPhase phase = CurrentWarPhase();
    m_TimeDes->SetActive(phase == WarPhase::Race);
    // In the race the seconds are shown. Text 1246 is for a war that is over, 1247 for the
    // remaining phases.
    if (phase == WarPhase::Race) Utility::ShowTimeBySecond(seconds, m_Countdown);
    else m_Countdown->text = Show(phase == WarPhase::Over ? 1246 : 1247);
}

Ref<Component> UI_GuildBattleAwardPanel::GetAward(LoopList& list, int index) {
    HOTFIX(GetAward, list, index);
    auto row = list.NewRow<UI_Team3v3AwardItem>("AwardItem");
    row->ShowRankReward(m_race.at(static_cast<std::size_t>(index)));
    return row;
}

Ref<Component> UI_GuildBattleAwardPanel::GetFinalAward(LoopList& list, int index) {
    HOTFIX(GetFinalAward, list, index);
    auto row = list.NewRow<UI_Team3v3AwardItem>("AwardItem");
    row->ShowRankReward(m_finals.at(static_cast<std::size_t>(index)), 2);
    return row;
}
