/*
 * Shows the big reward of the main tasks: its hero, features and items, the progress towards it,
 * and the button that fits its state. Opening requests the current data and draws the known data
 * at once; each refresh then redraws the whole window through InitTaskAwardUI. Reconnecting sends
 * just the request. The progress comes from the current task's data, while everything else starts
 * from Award().
 */
#include "features/tasks/MainTaskWindow.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/StageTables.h"
#include "data/tables/TaskTables.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_WonderfulActivityItemCell.h"
#include "ui/tips/TopTips.h"

static const MainTaskPostInfo& Award() { return Player().m_CurMainTaskPostInfo; }

// ---- Opening
void UI_MainTaskPostPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_AchieveBtn->onClick.Subscribe(this, &UI_MainTaskPostPanel::OnAchieveBtnClick);
    m_JumpBtn->onClick.Subscribe(this, &UI_MainTaskPostPanel::OnJumpBtnClick);
    m_LockBtn->onClick.Subscribe(this, &UI_MainTaskPostPanel::OnLockBtnClick);
    m_CloseBtn->onClick.Subscribe(this, &UI_MainTaskPostPanel::CloseUIForm);
    ShowTipsOnClick(m_AwardItemArr);
}

void UI_MainTaskPostPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    RequestAward();
    InitTaskAwardUI();
}

void UI_MainTaskPostPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    RequestAward();
}

void UI_MainTaskPostPanel::RequestAward() {
    HOTFIX(RequestAward);
    NetGameManager::sendmsg(GAME_MSG_ID::REQ_MAINTASKPOSTINFO);
}

void UI_MainTaskPostPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    InitTaskAwardUI();
}

// ---- Refreshing
void UI_MainTaskPostPanel::InitTaskAwardUI() {
    HOTFIX(InitTaskAwardUI);
    // Progress and buttons need no table row, so they are up to date even if the reward's id is
    // not in the table.
    ShowProgress();
    ShowButtons();
    auto row = TableWrapper<MainTaskPostData>::Instance->GetData(Award().m_tabId);
    if (!row) return;
    ShowHero(*row);
    ShowFeatures(*row);
    // Ids and amounts are parallel lists: the same index in both describes one item.
    std::vector<int> ids, amounts;
    for (const MainTaskPostData::AwardItem& item : row->Award) {
        ids.push_back(item.ItemId);
        amounts.push_back(item.ItemNum);
    }
    ShowAwards(m_AwardItemArr, {ids, amounts});
}

void UI_MainTaskPostPanel::ShowHero(const MainTaskPostData& row) {
    HOTFIX(ShowHero, row);
    auto hero = TableWrapper<HeroData>::Instance->GetData(row.HeroId);
    auto stage = TableWrapper<MapStageData>::Instance->GetData(row.NeedPassMapStageId);
    m_HeroIcon->SetActive(hero != nullptr);
    if (hero) SetImageSprite(m_HeroIcon, hero->HeroCard, false);
    if (hero) m_HeroNameText->text = Global::TextOf(hero->Name);
    m_HeroDescText->text = Global::TextOf(row.DescLaunuageId);
    if (stage) m_HeroGetTips->text = Format(Global::TextOf(1221051), stage->MapId, stage->StageId);
}

void UI_MainTaskPostPanel::ShowFeatures(const MainTaskPostData& row) {
    HOTFIX(ShowFeatures, row);
    // The number of pictures is fixed by the window. With 4 pictures and 2 features, the last two
    // are hidden; features beyond the last picture are left out.
    for (std::size_t i = 0; i < m_FeaturesFg.size(); ++i) {
        m_FeaturesFg[i]->SetActive(i < row.Features.size());
        if (i < row.Features.size()) SetKVImageSprite(m_FeaturesFg[i], "MainTask/ch/" + row.Features[i], false);
    }
}

void UI_MainTaskPostPanel::ShowProgress() {  // a mark moves along the ring
    HOTFIX(ShowProgress);
    constexpr float kFullCircle = 360;
    const float progress = Player().m_CurMainTaskPreInfo.m_progress;
    m_ProgressFg->SetFill(progress);
    // The number is read back from the ring's fill, so that text and ring agree.
    m_ProgressText->text = std::to_string(static_cast<int>(m_ProgressFg->Fill() * 100)) + "%";
    m_ProgressTipObj->SetAngles(Vec3(0, 0, progress * kFullCircle));
    // The position uses the rotation set just before, so the order matters. The mark starts
    // straight above the centre and is turned with the progress: 0.25 gives 90 degrees, which with
    // a radius of 100 moves it from (0, 100, 0) to (-100, 0, 0).
    m_ProgressTipObj->SetLocalPos(m_ProgressTipObj->LocalRot() * Vec3(0, m_ProgressRadius, 0));
}

// At most one of the three buttons is visible. A locked reward shows m_LockBtn; an unlocked one
// shows m_AchieveBtn if it is ready and m_JumpBtn if not. Once all are finished, none is left.
void UI_MainTaskPostPanel::ShowButtons() {
    HOTFIX(ShowButtons);
    const bool locked = Award().m_state == 0;
    const bool rewardReady = Award().m_isShowRedPoint;
    const bool inProgress = !locked && !Award().m_isAllFinished;
    m_LockBtn->SetActive(locked);
    m_ProgressParentObj->SetActive(locked);
    m_RedPointObj->SetActive(!locked && rewardReady);
    m_JumpBtn->SetActive(inProgress && !rewardReady);
    m_AchieveBtn->SetActive(inProgress && rewardReady);
}

// ---- Player actions
void UI_MainTaskPostPanel::OnAchieveBtnClick() {
    HOTFIX(OnAchieveBtnClick);
    // The state is checked again on the click, as the data may have changed since the buttons were
    // drawn.
    if (!Award().m_isAllFinished && Award().m_isShowRedPoint) NetGameManager::sendmsg(GAME_MSG_ID::REQ_RECEIVEMAINTASKPOSTAWARD);
}

void UI_MainTaskPostPanel::OnJumpBtnClick() {
    HOTFIX(OnJumpBtnClick);
    if (Award().m_isAllFinished || Award().m_isShowRedPoint) return;
    UIManager::CloseUIForms(UIFormConst::MainTaskAward);
    Utility::JumpToUI(UIFormConst::Battle);
}

void UI_MainTaskPostPanel::OnLockBtnClick() {
    HOTFIX(OnLockBtnClick);
    if (Award().m_state == 0) TopTips::ShowTopTips(1221054);
}
