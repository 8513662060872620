#include "battle/ActorAssistant.h"

#include "battle/Actor.h"

ActorAssistant::ActorAssistant(Ref<BattleStage> stage, std::string appellation)
    : m_stage(stage), _appellation(std::move(appellation)) {
    HOTFIX_CTOR(stage);
}

ActorAssistant::ActorAssistant(Ref<Actor> actor) : _actor(actor), _isInited(true) { HOTFIX_CTOR(actor); }

void ActorAssistant::SearchActor() {
    HOTFIX(SearchActor);
    _actor = _appellation.empty() ? Ref<Actor>() : m_stage->SearchActor(_appellation);
}

Ref<BattleStage> ActorAssistant::GetStage() const {
    HOTFIX(GetStage);
    return _actor ? _actor->Stage : m_stage;
}

Ref<Actor> ActorAssistant::GetActor() {
    HOTFIX(GetActor);
    if (!_isInited) SearchActor();
    return _actor;
}
