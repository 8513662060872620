#pragma once
#include "battle/script/EventCommands.h"

// Commands that behave differently in the preview battle.

class MiniPlayAnimation : public PlayAnimation {  // no check for frozen actors, no event prefixes
    FIELDS(MiniPlayAnimation, PlayAnimation)
public:
    MiniPlayAnimation(ActorAssistant actor, std::string animationTrigger)
        : PlayAnimation(std::move(actor), std::move(animationTrigger), 0) {}
    void DoOnFirst() override;
};

class MiniCheckEvent : public CheckEvent {  // accepts the event from any actor
    FIELDS(MiniCheckEvent, CheckEvent)
public:
    explicit MiniCheckEvent(std::string eventName) : CheckEvent({}, std::move(eventName)) {}

protected:
    bool IsFrom(Ref<Actor> sender) override;
};

class MiniHandleDeath : public ActorCommand {
    FIELDS(MiniHandleDeath, ActorCommand)
public:
    using ActorCommand::ActorCommand;
    void DoOnFirst() override;
};

class MiniInitActor : public ICommand {  // finished once the next enemy is there
    FIELDS(MiniInitActor, ICommand)
public:
    void DoOnFirst() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

private:
    RoutineRef m_spawning;
};
