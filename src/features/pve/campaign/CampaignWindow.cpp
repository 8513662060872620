/*
 * Runs the campaign's window: idle rewards, a small battle as a preview, and panels that cover it.
 * Opening, a new stage and a requested refresh all pass through StartOpening, whose routine starts
 * the battle a frame later. Messages reach OnRefreshData, which picks the part to redraw.
 * m_shownStage and m_shownProgress record what was last shown, and Refresh compares them with the
 * player's data to restart no more than needed. m_panelOpen decides whether the battle may resume
 * when the window is displayed again.
 */
#include "features/pve/campaign/CampaignWindow.h"

#include "data/Formations.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "features/pve/campaign/CoinEffect.h"
#include "features/pve/campaign/RefreshCampaign.h"
#include "features/pve/campaign/SpeedUp.h"
#include "features/pve/campaign/StageDetail.h"
#include "features/pve/campaign/StagePanel.h"
#include "features/pve/campaign/StagePreview.h"
#include "platform/motion/Clip.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"

// Stage and status are compared as a pair, so a new status for the same stage also counts as
// progress.
static std::pair<int, int> Progress() {
    return {Player().m_LevelNodeData.mLastLevelId, Player().m_LevelNodeData.mLastLevelStatus};
}

// ---- Opening
void UI_BattlePanel::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    SetCaptions({{mGetBtnDesc, 5105},
                 {mBttleBtnDesc, 5102},
                 {mMapBtnDesc, 5099},
                 {mDropBtnDesc, 5108},
                 {mRankTitle, 5106},
                 {mDesc1, 5107},
                 {mDesc2, 5108},
                 {mDesc3, 5109},
                 {mHookBtnDesc, 5198},
                 {mDropBtnDesc2, 5018},
                 {mDropAwardTitle, 5110}});
    m_preview = node().GetOrAdd<StagePreview>();
    m_preview->onNewEnemy.Subscribe(this, &UI_BattlePanel::OnNewEnemy);
    // Must follow the creation of m_preview, which receives the background.
    SetUpBackground();
}

void UI_BattlePanel::SetUpBackground() {
    HOTFIX(SetUpBackground);
    // The scenery lies below the main window's node. Without the root the preview gets no
    // background, while a missing layer just leaves its clip empty.
    Ref<Node> root = mMainWin->node().Child("DynamicInfosCanvas/InfosPanel/BackgroundRoot");
    if (!root) return;
    auto scenery = [&](const char* name) {
        Ref<Node> layer = root->Child(std::string("woodFrames/BGMASK/") + name);
        return layer ? layer->Get<ClipPlayer>() : Ref<ClipPlayer>();
    };
    BgLoopAni0 = scenery("Ani0");
    BgLoopAni1 = scenery("Ani1");
    m_preview->SetBackground(root, {BgLoopAni0, BgLoopAni1});
}

void UI_BattlePanel::OnLateDestroy() {
    HOTFIX(OnLateDestroy);
    mInstance = {};
}

void UI_BattlePanel::OnInitedData(const Args& data) {  // also called after each fight
    HOTFIX(OnInitedData, data);
    // Resets the panels first, so that the battle started by Open is not treated as covered.
    ClosePanels();
    mMainWin->InitAward();
    UI_BattleMainWin::QuesetUpdateHookAward();
    Open();
}

void UI_BattlePanel::OnReconnect() {
    HOTFIX(OnReconnect);
    Open();
}

void UI_BattlePanel::Open() {
    HOTFIX(Open);
    // The level that ShowCollected later compares with, to notice a level gained through idle
    // rewards.
    mLastTeamLevel = Player().m_level;
    // A hidden window puts off its opening: the flag makes Refresh start it when OnDisplay runs.
    if (!IsActive()) {
        Player().mBattleWinRefresh = true;
        return;
    }
    m_preview->ShowBackground(true);
    StartOpening();
    if (Player().mLevelUpCache.valid) StartRoutine(CheckLevelUp());
}

void UI_BattlePanel::StartOpening() {
    HOTFIX(StartOpening);
    // With 0 as the shown stage, a Refresh that comes before the preview has begun sees a changed
    // stage and starts the opening again. Stopping the earlier routine keeps two openings from
    // overlapping.
    m_shownStage = 0;
    m_opening.Stop();
    m_opening = StartRoutine(OpenPanel());
}

Routine UI_BattlePanel::OpenPanel() {
    HOTFIX_ROUTINE(OpenPanel);
    co_await NextFrame();
    BeginPreview();
    mMainWin->SetMatNum();
    mMainWin->OpenBattleMainWin();
    m_shownProgress = Progress();
}

void UI_BattlePanel::BeginPreview() {
    HOTFIX(BeginPreview);
    auto stage = Player().m_LevelNodeData.HookStageData;
    if (!stage) return;
    // Stored before the enemies are looked up, so a stage without an enemy group does not count as
    // changed at every later Refresh.
    m_shownStage = stage->ID;
    auto group = TableWrapper<EnemyGroupData>::Instance->GetData(stage->PveId);
    if (!group) return;
    constexpr std::size_t kFighters = 6;
    Records<S_Role> heroes;
    Player().GetRolosCount(CampTypeEnum::None, enumRoleListSortType::Default, heroes);
    // Takes at most six heroes: 9 become 6, and 4 stay 4. Without the minimum, resizing would add
    // empty entries, which the loop below would dereference.
    heroes.resize(std::min(heroes.size(), kFighters));
    std::vector<int> ids;
    for (const Shared<S_Role>& hero : heroes) ids.push_back(hero->m_tabId);
    m_preview->Begin(ids, group->EnemyId);
}

Routine UI_BattlePanel::CheckLevelUp() {
    HOTFIX_ROUTINE(CheckLevelUp);
    co_await Seconds(0.05);
    LevelUpCache& up = Player().mLevelUpCache;
    // Open and Refresh can both have started this routine. The first to get here clears the flag,
    // and the other ends, so the level-up is shown once.
    if (!up.valid) co_return;
    up.valid = false;
    UIManager::ShowUIForms(UIFormConst::LevelUp, {up.level, up.diamond, up.opentype, up.index});
}

// ---- Showing again, hiding, closing
void UI_BattlePanel::OnDisplay() {
    HOTFIX(OnDisplay);
    m_preview->ShowBackground(true);
    if (!m_panelOpen) OnPanelClosed();  // resumes the small battle
    Refresh();
}

// Shows the current state. Restarts the small battle if mBattleWinRefresh is set or the idle stage has changed: while the window
// was hidden, or by a message that arrived later than the response.
void UI_BattlePanel::Refresh() {
    HOTFIX(Refresh);
    ShowProgress();
    RefreshSpeedUpWin();
    UpdateHookAward();
    auto stage = Player().m_LevelNodeData.HookStageData;
    const bool stageChanged = stage && stage->ID != m_shownStage;
    const bool progressed = m_shownProgress != Progress();
    // Reads and clears the flag in one step, so one request causes one restart.
    const bool refreshRequested = std::exchange(Player().mBattleWinRefresh, false);
    m_shownProgress = Progress();
    if (refreshRequested) mNodeDetail->PlaySoundEnd();
    // A restart already redraws everything from the new state. Progress on the same idle stage
    // just updates the formation and lets the battle go on.
    if (refreshRequested || stageChanged) ShowNewStage();
    else if (progressed) UpdateFormationWin();
    // Makes up for the check that Open skipped while the window was hidden.
    if (refreshRequested && Player().mLevelUpCache.valid) StartRoutine(CheckLevelUp());
}

void UI_BattlePanel::OnHiding() {
    HOTFIX(OnHiding);
    reciveTx->SetActive(false);
    // Pausing keeps the battle for OnDisplay to resume, whereas OnClose stops it.
    m_preview->Pause();
    m_preview->ShowBackground(false);
}

void UI_BattlePanel::OnClose() {
    HOTFIX(OnClose);
    m_preview->Stop();
    m_preview->ShowBackground(false);
}

// ---- Refreshing
void UI_BattlePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (!node().ActiveInScene()) return;  // the city is hidden during fights, and the window is refreshed afterwards
    // A missing argument becomes -1, which matches no case and is ignored.
    switch (data.Get<RefreshCampaign>(0).value_or(RefreshCampaign{-1})) {
        case RefreshCampaign::HookAward: return UpdateHookAward();
        case RefreshCampaign::Stage: {
            mMainWin->SetMatNum();
            return ShowStage(data.at(1).As<int>(), Stage);
        }
        case RefreshCampaign::Reset: {
            ResetWin(999);  // a value that only patches react to
            return mMainWin->SetMatNum();
        }
        case RefreshCampaign::NewStage: {
            mNodeDetail->PlaySoundEnd();
            return ShowNewStage();
        }
        case RefreshCampaign::Ranks: return OnClickLevelRank();
        case RefreshCampaign::Collected: return ShowCollected();
        case RefreshCampaign::All: return Refresh();
        case RefreshCampaign::SpeedUpRewards: {
            ShowProgress();
            return ShowSpeedUpRewards(data);
        }
        default: return;
    }
}

void UI_BattlePanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    if (!node().ActiveInScene()) return;  // the city is hidden during fights
    mMainWin->SetMatNum();
    RefreshSpeedUpWin();
}

void UI_BattlePanel::ShowNewStage() {
    HOTFIX(ShowNewStage);
    m_preview->Stop();  // the new stage has other enemies
    // The idle stage can change while a panel covers the battle.
    if (m_panelOpen) m_preview->Pause();
    StartOpening();
}

void UI_BattlePanel::ShowProgress() {
    HOTFIX(ShowProgress);
    mMainWin->SetMatNum();
    mMainWin->RefreshSpeedUpBtn();
    mMainWin->RefreshSpeedUpRedPoint();
}

void UI_BattlePanel::ShowCollected() {
    HOTFIX(ShowCollected);
    mMainWin->GetSuccessSound();
    PlayEffect();  // must come first, as it depends on the old amounts
    UpdateHookAward();
    // If the last known level is 20 and the player now has 21, the formation is updated and 21 is
    // kept. The next collection at 21 ends here.
    if (Player().m_level <= mLastTeamLevel) return;
    mLastTeamLevel = Player().m_level;
    UpdateFormationWin();
}

void UI_BattlePanel::ShowSpeedUpRewards(const Args& data) {
    HOTFIX(ShowSpeedUpRewards, data);
    OpenSpeedUpWin();
    // The order and the 64-bit types must match what the InstanceSpeedUpGet message passes: exp,
    // gold, hero exp, item ids, amounts.
    const auto exp = data.at(1).As<std::int64_t>();
    const auto gold = data.at(2).As<std::int64_t>();
    const auto heroExp = data.at(3).As<std::int64_t>();
    mSpeedUpAwardItemWin->SetUI(exp, gold, heroExp, data.at(4).As<std::vector<int>>(), data.at(5).As<std::vector<int>>());
}

void UI_BattlePanel::UpdateHookAward() {
    HOTFIX(UpdateHookAward);
    mMainWin->UpdateAwardInfo();
}

void UI_BattlePanel::UpdateOwnerGold() {
    HOTFIX(UpdateOwnerGold);
    mMainWin->UpdateOwnerGold();
}

void UI_BattlePanel::UpdateOwnerStone() {
    HOTFIX(UpdateOwnerStone);
    mMainWin->UpdateOwnerStone();
}

void UI_BattlePanel::PlayEffect() {
    HOTFIX(PlayEffect);
    mMainWin->PlayEffect();
}

void UI_BattlePanel::UpdateFormationWin() {
    HOTFIX(UpdateFormationWin);
    UpdateFormationWinAction.Call();
}

void UI_BattlePanel::ResetWin(int tag) {
    HOTFIX(ResetWin, tag);
    ResetChildWin.Raise(tag);
}

void UI_BattlePanel::OnNewEnemy() {
    HOTFIX(OnNewEnemy);
    // Called by the preview battle, so the reward effect keeps pace with its enemies.
    mMainWin->mAwardEffect1->PlayEffect();
}

// ---- Panels
void UI_BattlePanel::ClosePanels() {
    HOTFIX(ClosePanels);
    // Does not resume the battle as OnPanelClosed does, because Open follows and starts a new one.
    m_panelOpen = false;
    reciveTx->SetActive(true);
    OnInitChildWin.Raise();
}

void UI_BattlePanel::OnPanelOpened() {
    HOTFIX(OnPanelOpened);
    // Set for as long as a panel covers the battle. OnDisplay and ShowNewStage rely on it to leave
    // the battle paused.
    m_panelOpen = true;
    reciveTx->SetActive(false);
    m_preview->Pause();
}

void UI_BattlePanel::OnPanelClosed() {
    HOTFIX(OnPanelClosed);
    m_panelOpen = false;
    reciveTx->SetActive(true);
    m_preview->Play();
}

void UI_BattlePanel::OpenPage(Tag tag) {
    HOTFIX(OpenPage, tag);
    OnPanelOpened();
    mSpeedUpWin->InitWin();  // may have been opened before the response with the ranking arrived
    OnClickTag.Raise(tag);
}

void UI_BattlePanel::ShowStage(int stageTabId, Tag tag) {
    HOTFIX(ShowStage, stageTabId, tag);
    // Set before the tag is raised, so that a listener that reads it gets the new stage.
    mStageTabId = stageTabId;
    OpenPage(tag);
}

void UI_BattlePanel::OnClickHookWin() {
    HOTFIX(OnClickHookWin);
    // Passes no stage, so mStageTabId keeps the value from the last ShowStage.
    OpenPage(Stage);
}

void UI_BattlePanel::OnClickLevelNodeDetail() {
    HOTFIX(OnClickLevelNodeDetail);
    OpenPage(IdleStage);
}

void UI_BattlePanel::OnClickLevelNodeAwardWin() {
    HOTFIX(OnClickLevelNodeAwardWin);
    OpenPage(Spoils);
}

void UI_BattlePanel::OnClickLevelRank() {
    HOTFIX(OnClickLevelRank);
    OpenPage(Ranks);
}

void UI_BattlePanel::OnClickPet() {
    HOTFIX(OnClickPet);
    // Raises the tag without OpenPage, so the battle goes on and m_panelOpen stays as it is.
    OnClickTag.Raise(Pet);
}

void UI_BattlePanel::OpenSpeedUpWin() {
    HOTFIX(OpenSpeedUpWin);
    OnPanelOpened();
    mSpeedUpWin->OpenWin();
}

void UI_BattlePanel::RefreshSpeedUpWin() {
    HOTFIX(RefreshSpeedUpWin);
    mSpeedUpWin->UpdateWin();
}

// ---- Other windows
void UI_BattlePanel::OnClickBattleFormationWin() {
    HOTFIX(OnClickBattleFormationWin);
    UIManager::ShowUIForms(UIFormConst::Formation, {0, FormationType::Instance, Player().mFormationHeroGuids});
}

void UI_BattlePanel::OnClickAutoBattleFormationWin() {
    HOTFIX(OnClickAutoBattleFormationWin);
    UIManager::ShowUIForms(UIFormConst::Formation, {1, FormationType::Hook, Player().mHookHeroGuids});
}

void UI_BattlePanel::OnClickChooseChapterWin() {
    HOTFIX(OnClickChooseChapterWin);
    // Leaves m_panelOpen alone, so when this window is displayed again with no panel open,
    // OnPanelClosed shows reciveTx and resumes the battle.
    reciveTx->SetActive(false);
    UIManager::ShowUIForms(UIFormConst::WorldMap, {0});
}
