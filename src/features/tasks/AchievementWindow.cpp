/*
 * Shows the player's achievements in a scrolling list and lets the player collect their rewards.
 * Opening and reconnecting send a request and meanwhile draw what the client already holds;
 * changes are then drawn through OnRefreshData. A full redraw sorts the player's own list in place
 * and gives its size to the LoopList, which asks OnGetItemByIndex for rows, so positions in both
 * must agree.
 */
#include "features/tasks/AchievementWindow.h"

#include "core/Global.h"
#include "features/tasks/TaskState.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/ProgressBar.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardCells.h"
#include "ui/refresh/RefreshTasks.h"

static auto& Achievements() { return Player().m_AchievementList; }

// ---- The window
void UI_AchievementPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_CloseBtn->onClick.Subscribe(this, &UI_AchievementPanel::CloseUIForm);
    m_Title->text = Show(1025);
}

void UI_AchievementPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    RequestAchievements();
}

void UI_AchievementPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    RequestAchievements();
}

void UI_AchievementPanel::RequestAchievements() {  // shows the known achievements until the response arrives
    HOTFIX(RequestAchievements);
    NetGameManager::sendmsg(GAME_MSG_ID::ACHIEVELIST);
    UpdateAchievementScrollData();
}

void UI_AchievementPanel::OnDisplay() {  // hidden windows receive no refreshes
    HOTFIX(OnDisplay);
    UpdateAchievementScrollData();
}

void UI_AchievementPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = static_cast<RefreshAchievement>(data.GetInteger(0).value_or(-1));
    if (part == RefreshAchievement::RefreshAll) UpdateAchievementScrollData();
    if (part == RefreshAchievement::RefreshOne) mLoopListView->Refresh();  // the achievement keeps its place
}

void UI_AchievementPanel::UpdateAchievementScrollData() {
    HOTFIX(UpdateAchievementScrollData);
    // Sorting has to come before Init, because rows are looked up by their position in the sorted
    // list.
    SortAchievement();
    mLoopListView->Init(static_cast<int>(Achievements().size()), {this, &UI_AchievementPanel::OnGetItemByIndex});
}

void UI_AchievementPanel::SortAchievement() {  // completed ones first, as they have a reward; optional ones last
    HOTFIX(SortAchievement);
    constexpr int kOptionalType = 18;
    std::ranges::sort(Achievements(), {}, [](const Shared<AchievementOne>& achievement) {
        auto row = RowOf(*achievement);
        const bool isOptional = row && row->Type == kOptionalType && achievement->m_state == NotDone;
        // Tuples compare from left to right, and false sorts before true. An unfinished
        // achievement of type 18 thus comes after every other one, but once completed it moves up
        // among the rewards. The id settles ties, as this sort does not keep the order of equal
        // elements.
        return std::tuple(isOptional, achievement->m_state, achievement->m_tabId);
    });
}

Ref<Component> UI_AchievementPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    // The count given to Init is out of date if the player's list has become shorter since then.
    if (index >= static_cast<int>(Achievements().size())) return {};
    const AchievementOne& achievement = *Achievements().at(static_cast<std::size_t>(index));
    if (!RowOf(achievement)) return {};  // a reused row would still show another achievement
    auto line = list.NewRow<UI_AchievementBase>("ItemLine");
    line->SetItemUI(achievement);
    return line;
}

// ---- An achievement
void UI_AchievementBase::Awake() {
    HOTFIX(Awake);
    m_ReceiveBtn->onClick.Subscribe(this, &UI_AchievementBase::ReceiveBtnClick);
}

void UI_AchievementBase::SetItemUI(const AchievementOne& achievement) {
    HOTFIX(SetItemUI, achievement);
    constexpr int kYesNoTask = 12;  // without a count
    m_CurrentTabID = achievement.m_tabId;
    auto row = RowOf(achievement);
    if (!row) return;
    m_TitleName->text = Global::GetString(row->Describe);
    // These have nothing to count, so the bar shows 0 of 1 until the achievement is done, and 1 of
    // 1 afterwards.
    if (row->Type == kYesNoTask) ShowProgress(m_Number, Slider, achievement.m_state == NotDone ? 0 : 1, 1);
    else ShowProgress(m_Number, Slider, achievement.m_actualNum, row->Number);
    ShowRewards(m_ItemList, std::array{row->ItemId1, row->ItemId2}, std::array{row->Number1, row->Number2});
    ShowState(achievement.m_state);
}

// An unfinished achievement has a grey button that can't be clicked, and a ready one has an active
// button. After collection m_ReceivedBg takes the button's place.
void UI_AchievementBase::ShowState(int state) {
    HOTFIX(ShowState, state);
    SetGrey(m_ReceiveBg, state != RewardReady);
    m_ReceiveBtnText->text = state == RewardCollected ? "" : Global::GetString(1022);
    m_ReceiveBtn->interactable = state == RewardReady;
    m_ReceiveBtn->SetActive(state != RewardCollected);
    m_ReceivedBg->SetActive(state == RewardCollected);
}

void UI_AchievementBase::ReceiveBtnClick() {
    HOTFIX(ReceiveBtnClick);
    // The row stays as it is until a refresh brings the new state. The id is that of the last
    // SetItemUI, so a reused row asks for the achievement it shows now.
    NetGameManager::sendmsg(GAME_MSG_ID::ACHIEVERECEIVE, {{"tabId", m_CurrentTabID}});
}
