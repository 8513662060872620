#include "battle/BattleStage.h"

#include "battle/Actor.h"
#include "battle/BattleResourcesManager.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "fx/DelayDestroy.h"
#include "hotpatch/Hotfix.h"
#include "platform/scene/Scenes.h"

STATIC_FIELDS(BattleStage, Main)

Ref<Actor> BattleStage::SearchActor(std::string appellation) {
    HOTFIX(SearchActor, appellation);
    if (Ref<Actor> created = GetCreatedActorByName(appellation)) return created;
    Ref<Node> found = Scenes::Find(appellation);
    return found ? found->Get<Actor>() : Ref<Actor>();
}

Ref<Template> BattleStage::GetSkillTemplate(std::string path) {
    HOTFIX(GetSkillTemplate, path);
    return BattleResourcesManager::Active->SkillPrefabDict.at(path);
}

bool BattleStage::AddActorByCreated(std::string actorName, Ref<Actor> actor) {
    HOTFIX(AddActorByCreated, actorName, actor);
    std::erase_if(m_created, [](const Ref<Actor>& created) { return !created; });
    m_created.push_back(actor);
    if (!_actorDictByCreated.try_emplace(actorName, actor).second) return false;
    actor->OnDestroyHandler.Subscribe(this, [this](Actor& gone) { RemoveActorByCreated(gone); });
    return true;
}

bool BattleStage::RemoveActorByCreated(std::string actorName) {
    HOTFIX(RemoveActorByCreated, actorName);
    return _actorDictByCreated.erase(actorName) > 0;
}

void BattleStage::RemoveActorByCreated(Actor& actor) {
    HOTFIX(RemoveActorByCreated, actor);
    std::erase_if(_actorDictByCreated, [&](const auto& entry) { return entry.second == Ref<Actor>(actor); });
}

void BattleStage::RemoveAllActorsByCreated(bool includeTimed) {
    HOTFIX(RemoveAllActorsByCreated, includeTimed);
    _actorDictByCreated.clear();
    for (const Ref<Actor>& actor : std::exchange(m_created, {})) {
        if (!actor) continue;
        if (includeTimed || !actor->node().Get<DelayDestroy>()) actor->node().Destroy();
        else m_created.push_back(actor);
    }
}

Ref<Actor> BattleStage::GetCreatedActorByName(std::string actorName) const {
    HOTFIX(GetCreatedActorByName, actorName);
    auto found = _actorDictByCreated.find(actorName);
    return found == _actorDictByCreated.end() ? Ref<Actor>() : found->second;
}

float BattleStage::GetEnemyScale(int enemyId) {
    HOTFIX_STATIC(BattleStage, GetEnemyScale, enemyId);
    static constexpr float kBossScale = 1.5F;  // unless the table defines another one
    auto enemy = TableWrapper<EnemyData>::Instance->GetData(enemyId);
    if (!enemy || enemy->IsBoss != 1) return 1;
    const bool hasOwnScale = std::abs(enemy->Addition) >= 0.0001F;
    return hasOwnScale ? enemy->Addition : kBossScale;
}
