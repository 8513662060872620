#include "features/guide/StepGuide.h"

#include "battle/BattleController.h"
#include "battle/WaitForHeroEnergy.h"
#include "core/GameManager.h"
#include "core/PlayerPrefsKeys.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/TaskTables.h"
#include "features/guide/FeatureGuides.h"
#include "features/main/UI_Main.h"
#include "loading/LoadScene.h"
#include "net/NetGameManager.h"
#include "platform/prefs/Prefs.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "ui/UIManager.h"

static constexpr int kEndStep = -1;

static Ptr<const GuidStepData> RowOf(int step) { return TableWrapper<GuidStepData>::Instance->GetData(step); }

static int RankOf(int step) {
    auto row = RowOf(step);
    return row ? row->Rank : 0;
}

static bool EndsAt(int step) {
    auto row = RowOf(step);
    return !row || (row->IsSevenDaysSkip == 1 && !GameManager::OpenSevenActivity());
}

// ---- Starting and continuing
bool UI_GuidPanel::IsDue() {
    HOTFIX_STATIC(UI_GuidPanel, IsDue);
    return GameManager::GameData()->m_IsNeedGuid && Player().HasUnfinishedGuide();
}

void UI_GuidPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::Guid;
    m_needFixed = UIFixedType::Show;
    mInstance = this;
}

void UI_GuidPanel::Start() {
    HOTFIX(Start);
    GuideOverlay::Start();
    FeatureGuides::Reset();
    LastStep = std::max(Player().m_guideId, 1);
    auto saved = RowOf(LastStep);
    if (!saved || saved->IsSevenDaysSkip == 1) return GuideOver();
    StartRoutine(StarGuide(saved->MemoryPoint));
}

void UI_GuidPanel::ContinueGuide(int step) {
    HOTFIX(ContinueGuide, step);
    StopRoutines();
    InitNextGuide();
    StartRoutine(StarGuide(step));
}

void UI_GuidPanel::JumpToStep(int step) {
    HOTFIX(JumpToStep, step);
    NowStep = step;
    Click0();
}

void UI_GuidPanel::Click0() {
    HOTFIX(Click0);
    StopRoutines();
    constexpr float kFasterFight = 1.3F;  // once the player has read the explanation of a full energy bar
    if (LastWaitType == EnergyFull && std::exchange(m_timePaused, false)) Clock::scale = kFasterFight;
    m_waiting = false;
    InitNextGuide();
    if (NowStep == NamingStep) return ShowNamingWindow();
    if (EndsAt(NowStep)) return GuideOver();
    SkipDoneSteps();
    if (EndsAt(NowStep)) return GuideOver();
    StartRoutine(StarGuide(NowStep));
}

void UI_GuidPanel::ShowNamingWindow() {
    HOTFIX(ShowNamingWindow);
    Bg->SetActive(false);
    Prefs::SetInt(PlayerPrefsKeys::MarKetShopSkip, 0);
    UIManager::ShowUIForms(UIFormConst::RandomPlayerNamePanel);
}

// ---- Skipping steps that the player has already done
// Returns whether a step can be left out, if the player has already been at `highStep`.
static bool CheckCanJump(const GuidStepData& step, int highStep) {
    const int highRank = RankOf(highStep);
    const bool isDependencyDone = step.DependentStep > 0 && step.DependentStep < highRank;
    const bool isSkippable = step.IsCanJump == 1 && step.Rank < highRank;
    return isDependencyDone || isSkippable;
}

void UI_GuidPanel::SkipDoneSteps() {
    HOTFIX(SkipDoneSteps);
    std::set<int> seen;  // guards against rows that form a cycle
    for (auto row = RowOf(NowStep); row && CheckCanJump(*row, LastStep); row = RowOf(NowStep)) {
        const bool isNew = seen.insert(NowStep).second;
        NowStep = isNew ? row->NextStepID : kEndStep;
    }
}

// Returns the step itself, or the one to show instead if it needs more heroes than the player has.
int UI_GuidPanel::FallbackStep(int step) const {
    HOTFIX(FallbackStep, step);
    Records<S_Role> heroes;
    const int count = Player().GetRolosCount(CampTypeEnum::None, enumRoleListSortType::Default, heroes);

    struct Requirement {
        int heroes;  // number of heroes that the step needs
        int fallback;  // the step to show instead
    };

    static const std::map<int, Requirement> requirements = {{16, {1, 18}}, {17, {2, 18}}, {56, {3, 58}}, {57, {4, 58}}};
    const auto found = requirements.find(step);
    return found == requirements.end() || count >= found->second.heroes ? step : found->second.fallback;
}

// ---- One step
Routine UI_GuidPanel::StarGuide(int stepId) {
    HOTFIX_ROUTINE(StarGuide, stepId);
    auto row = RowOf(stepId);
    if (!row) co_return GuideOver();
    BeginStep(stepId);
    LastWaitType = row->WaitType;
    if (RankOf(LastStep) < row->Rank) StartRoutine(SaveLater(stepId));
    co_await WaitForFight();
    if (const int fallback = FallbackStep(stepId); fallback != stepId) {
        StartRoutine(StarGuide(fallback));
        co_return;
    }
    const GuideStep step = ReadStep(*row);
    ShowFigure(step);
    if (step.HasFinger()) {
        DisableTaps();
        co_await RealSeconds(static_cast<double>(row->FingerDelayTime));
        PointAt(step);
    }
    mGaoliang->color = {0, 0, 0, step.dim};
    if (step.spotlight) StartRoutine(ShrinkSpotlight());
    MoveCityCamera(stepId, step);
    co_await ShowTips(step);
    co_await EndStep(step);
}

Routine UI_GuidPanel::ShrinkSpotlight() {
    HOTFIX_ROUTINE(ShrinkSpotlight);
    constexpr float kFrom = 1000, kTo = 251, kStep = 45;  // radius
    ShowSpotlight(Clock::scale > 0 ? kFrom : 0);  // the loop below does not run while the fight is paused
    float radius = kFrom;
    while (radius >= kTo) {
        co_await Seconds(0.01);
        radius -= kStep;
        SetSpotlight(radius);
    }
}

Routine UI_GuidPanel::SaveLater(int step) {
    HOTFIX_ROUTINE(SaveLater, step);
    co_await RealSeconds(0.3);
    SendSaveStep(step);
}

// Saves the progress once the response to the player's last press has arrived. The overlay may be destroyed before that.
static Routine SaveWhenIdle(Ref<NetGameManager> session, int step) {
    co_await WaitForNetNotBusy();
    if (session) NetGameManager::sendmsg(GAME_MSG_ID::GUIDESTEP, {{"guideid", step}});
}

void UI_GuidPanel::SendSaveStep(int finshStepID) {
    HOTFIX(SendSaveStep, finshStepID);
    GameManager::Manager()->StartRoutine(SaveWhenIdle(GameManager::GameNet(), finshStepID));
}

// ---- Fights
static bool IsFighting() { return BattleController::Active && !BattleController::Active->m_BattleFinished; }
static bool IsFightExpected() { return IsFighting() || (LoadScene::Active && LoadScene::Active->TargetScene() == "BattleFeild"); }

Routine UI_GuidPanel::WaitForFight() {
    HOTFIX_ROUTINE(WaitForFight);
    if (LastWaitType < FightStarted || LastWaitType > WholeFight) co_return;
    ResumeTime();
    m_waiting = true;
    if (LastWaitType == FightStarted || LastWaitType == WholeFight) co_await WaitForIntoBattle();
    if (LastWaitType == EnergyFull) {
        auto full = [] {
            return WaitForHeroEnergy().Done() || (BattleController::Active && BattleController::Active->m_BattleFinished);
        };
        co_await Until(full);
    }
    if (LastWaitType == FightStarted || LastWaitType == EnergyFull) PauseTime();
    if (LastWaitType == FightEnded || LastWaitType == WholeFight) {
        m_InfoNextBtn->SetActive(false);  // the overlay does not block taps during the fight
        co_await WaitForBattleFinished();
        m_InfoNextBtn->SetActive(true);
    }
    m_waiting = false;
}

void UI_GuidPanel::PauseTime() {
    HOTFIX(PauseTime);
    if (!IsFighting()) return;  // the fight did not start, or is already over
    Clock::scale = 0;
    m_timePaused = true;
}

void UI_GuidPanel::ResumeTime() {
    HOTFIX(ResumeTime);
    if (std::exchange(m_timePaused, false)) Clock::scale = IsFighting() ? BattleController::PlaySpeed : 1;
}

// A tap restarts a step that is not complete yet, which may repeat its request to the server. That does not help if no fight is
// coming, or if the step cannot continue because time is stopped: such taps count as failed presses.
void UI_GuidPanel::OnTapped() {
    HOTFIX(OnTapped);
    const bool isStuck = m_waiting ? !IsFightExpected() : m_timePaused && !m_complete;
    if (isStuck && HandleFailedPress()) return;
    Click0();
}

// ---- Closing
void UI_GuidPanel::GuideOver() {
    HOTFIX(GuideOver);
    SendSaveStep(kEndStep);
    CloseUI();
}

void UI_GuidPanel::CloseUI() {
    HOTFIX(CloseUI);
    StopRoutines();
    ResumeTime();
    if (Ref<UIManager> windows = UIManager::GetInstance()) windows->isCanMove = true;
    if (UI_Main::mInstance) UI_Main::mInstance->stronger->SetActive(true);
    node().Destroy();
}

void UI_GuidPanel::OnDestroy() {
    HOTFIX(OnDestroy);
    GuideOverlay::OnDestroy();
    ResumeTime();
}

// ---- For templates and patches
void UI_GuidPanel::GetBtnOnClick(int type) {
    HOTFIX(GetBtnOnClick, type);
    NetGameManager::sendmsg(GAME_MSG_ID::GOLDFINGER, {{"type", type}});
}

Vec2 UI_GuidPanel::WordToCanvasPos(Ref<Canvas> canvas, Vec3 world) {
    HOTFIX(WordToCanvasPos, canvas, world);
    return canvas->layout().ToLocal(Vec2(world), canvas->camera).value_or(Vec2(0));
}
