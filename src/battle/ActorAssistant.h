#pragma once
#include "battle/BattleStage.h"

// How a script names an actor: a fixed one, or a name that is looked up at each use, as its actor may come and go.
class ActorAssistant {
    FIELDS(ActorAssistant, void)
public:
    ActorAssistant() = default;  // names nobody
    ActorAssistant(Ref<BattleStage> stage, std::string appellation);
    explicit ActorAssistant(Ref<Actor> actor);

    Ref<Actor> GetActor();
    Ref<BattleStage> GetStage() const;

private:
    void SearchActor();

    Ref<BattleStage> m_stage;
    std::string _appellation;
    Ref<Actor> _actor;
    bool _isInited = false;  // a fixed one
};
