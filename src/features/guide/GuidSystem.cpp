#include "features/guide/GuidSystem.h"

#include "data/TableWrapper.h"
#include "data/tables/TaskTables.h"
#include "features/main/UI_Main.h"
#include "platform/ui/Image.h"
#include "ui/UIManager.h"

STATIC_FIELDS(GuidSystem, stepId)

void GuidSystem::OnAwake() {
    HOTFIX(OnAwake);
    _instance = this;
}

void GuidSystem::Start() {
    HOTFIX(Start);
    GuideOverlay::Start();
    if (UI_Main::mInstance) UI_Main::mInstance->CheckLevelBg->SetActive(false);
    StartRoutine(StarGuide(stepId));
}

void GuidSystem::Click0() {
    HOTFIX(Click0);
    StopRoutines();
    InitNextGuide();
    StartRoutine(StarGuide(NowStep));
}

Routine GuidSystem::StarGuide(int stepId) {
    HOTFIX_ROUTINE(StarGuide, stepId);
    auto row = TableWrapper<GuidSystemData>::Instance->GetData(stepId);
    if (!row) co_return GuideOver();
    BeginStep(stepId);
    const GuideStep step = ReadStep(*row);
    ShowFigure(step);
    if (step.HasFinger()) {
        DisableTaps();
        PointAt(step);
    }
    mGaoliang->color = {0, 0, 0, step.dim};
    if (step.spotlight) ShowSpotlight(static_cast<float>(row->TipAreaRange));
    MoveCityCamera(stepId, step);
    co_await ShowTips(step);
    co_await EndStep(step);
}

void GuidSystem::GuideOver() {
    HOTFIX(GuideOver);
    CloseUI();
}

void GuidSystem::CloseUI() {
    HOTFIX(CloseUI);
    StopRoutines();
    node().Destroy();
    // Unlocks the city, which otherwise only happens when a window closes.
    if (Ref<UIManager> windows = UIManager::GetInstance()) windows->UpdateCityState();
}
