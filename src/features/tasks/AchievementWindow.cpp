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

static auto& Feats() { return Player().m_AchievementList; }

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
    AskForFeats();
}
void UI_AchievementPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    AskForFeats();
}
void UI_AchievementPanel::AskForFeats() {  // shows the known achievements until the response arrives
    HOTFIX(AskForFeats);
    NetGameManager::sendmsg(GAME_MSG_ID::ACHIEVELIST);
    UpdateAchievementScrollData();
}
void UI_AchievementPanel::OnDisplay() {  // hidden windows receive no refreshes
    HOTFIX(OnDisplay);
    UpdateAchievementScrollData();
}
void UI_AchievementPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto what = static_cast<RefreshAchievement>(data.Whole(0).value_or(-1));
    if (what == RefreshAchievement::RefreshAll) UpdateAchievementScrollData();
    if (what == RefreshAchievement::RefreshOne) mLoopListView->Refresh();  // the achievement keeps its place
}
void UI_AchievementPanel::UpdateAchievementScrollData() {
    HOTFIX(UpdateAchievementScrollData);
    SortAchievement();
    mLoopListView->Init(static_cast<int>(Feats().size()), {this, &UI_AchievementPanel::OnGetItemByIndex});
}
void UI_AchievementPanel::SortAchievement() {  // rewards first; uncompleted ones of the type kShowOff last
    HOTFIX(SortAchievement);
    constexpr int kShowOff = 18;
    std::ranges::sort(Feats(), {}, [](const Shared<AchievementOne>& one) {
        auto row = RowOf(*one);
        return std::tuple(row && row->Type == kShowOff && one->m_state == NotDone, one->m_state, one->m_tabId);
    });
}
Ref<Component> UI_AchievementPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    if (index >= static_cast<int>(Feats().size())) return {};
    const AchievementOne& feat = *Feats()[static_cast<std::size_t>(index)];
    if (!RowOf(feat)) return {};  // a reused row would still show another achievement
    auto line = list.NewRow<UI_AchievementBase>("ItemLine");
    line->SetItemUI(feat);
    return line;
}

// ---- An achievement
void UI_AchievementBase::Awake() {
    HOTFIX(Awake);
    m_ReceiveBtn->onClick.Subscribe(this, &UI_AchievementBase::ReceiveBtnClick);
}
void UI_AchievementBase::SetItemUI(const AchievementOne& one) {
    HOTFIX(SetItemUI, one);
    constexpr int kOnce = 12;  // either completed or not, without a count
    m_CurrentTabID = one.m_tabId;
    auto row = RowOf(one);
    if (!row) return;
    m_TitleName->text = Global::GetString(row->Describe);
    const bool once = row->Type == kOnce;
    ShowProgress(m_Number, Slider, once ? one.m_state != NotDone : one.m_actualNum, once ? 1 : row->Number);
    ShowRewards(m_ItemList, std::array{row->ItemId1, row->ItemId2}, std::array{row->Number1, row->Number2});
    ShowState(one.m_state);
}
void UI_AchievementBase::ShowState(int state) {
    HOTFIX(ShowState, state);
    SetGrey(m_ReceiveBg, state != RewardWaits);
    m_ReceiveBtnText->text = state == RewardTaken ? "" : Global::GetString(1022);
    m_ReceiveBtn->interactable = state == RewardWaits;
    m_ReceiveBtn->SetActive(state != RewardTaken);
    m_ReceivedBg->SetActive(state == RewardTaken);
}
void UI_AchievementBase::ReceiveBtnClick() {
    HOTFIX(ReceiveBtnClick);
    NetGameManager::sendmsg(GAME_MSG_ID::ACHIEVERECEIVE, {{"tabId", m_CurrentTabID}});
}
