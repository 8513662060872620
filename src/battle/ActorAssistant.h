#pragma once
#include "battle/BattleStage.h"

// A script's reference to an actor, either fixed or by name. A name is looked up at each use, as its actor may come and go.
class ActorAssistant {
    FIELDS(ActorAssistant, void)
public:
    ActorAssistant() = default;  // refers to no actor
    ActorAssistant(Ref<BattleStage> stage, std::string appellation);
    explicit ActorAssistant(Ref<Actor> actor);

    Ref<Actor> GetActor();
    Ref<BattleStage> GetStage() const;

private:
    void SearchActor();

    Ref<BattleStage> m_stage;
    std::string _appellation;
    Ref<Actor> _actor;
    bool _isInited = false;  // true for a fixed actor
};
