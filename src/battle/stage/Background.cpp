#include "battle/stage/Background.h"

#include "battle/BattleController.h"
#include "core/GameManager.h"
#include "core/ResolutionChecker.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "hotpatch/Hotfix.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Node.h"

void BackgroundController::Start() {
    HOTFIX(Start);
    SetBackgroundByCoroutine();
}
void BackgroundController::SetBackgroundByCoroutine() {
    HOTFIX(SetBackgroundByCoroutine);
    StartRoutine(SetBackground());
}
Routine BackgroundController::SetBackground() {
    HOTFIX_ROUTINE(SetBackground);
    auto map = TableWrapper<MapDesData>::Instance->GetData(BattleController::MapId);
    bool fine = ResolutionChecker::Active && ResolutionChecker::Active->ScreenHeight >= 1080 && GameManager::enableHD();
    std::string path = fine ? map->FightMapHD : map->FightMap;
    auto load = m_loads.Load<Texture>(path);
    co_await load;
    m_loads.Unload(std::exchange(mLastLoadPath, path));
    Ref<Renderer> renderer = Background ? Background->Get<Renderer>() : Ref<Renderer>();
    if (!load.Result() || !renderer) co_return;
    Ref<Material> picture = Material::Make(Shader::Find("Unlit/Texture"));
    picture->mainTexture = load.Result();
    renderer->materials = {picture};
}
