#pragma once
#include "battle/Location.h"
#include "battle/script/ICommand.h"

struct Template;

// Creates an effect, as an actor that scripts can find by its name.
class CreateActor : public ICommand {
    FIELDS(CreateActor, ICommand)
public:
    // Throws if the effect's template was not requested before the fight.
    CreateActor(const Ref<BattleStage>& stage, std::string name, std::string prefabPath, Location location, ActorAssistant owner,
                int steamCode);
    void DoOnFirst() override;

protected:
    void Place(Ref<Actor> actor);

    std::string _name;
    Ref<Template> _prefab;
    Location _location;
    ActorAssistant _ownerAssistant;

private:
    int _steamCode;
};

// Creates a copy of a hero who is part of the battle.
class CopyActor : public ActorCommand {
    FIELDS(CopyActor, ActorCommand)
public:
    CopyActor(std::string copyName, ActorAssistant actor, ActorAssistant owner)
        : ActorCommand(std::move(actor)), _copyName(std::move(copyName)), _ownerAssistant(std::move(owner)) {}
    void DoOnFirst() override;

private:
    std::string _copyName;
    ActorAssistant _ownerAssistant;
};

class DestroyActor : public ActorCommand {
    FIELDS(DestroyActor, ActorCommand)
public:
    using ActorCommand::ActorCommand;
    void DoOnFirst() override;
};

// Waits until an effect has ended by itself.
class WaitDestroy : public ActorCommand {
    FIELDS(WaitDestroy, ActorCommand)
public:
    using ActorCommand::ActorCommand;
    void DoOnFirst() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

private:
    Ref<Actor> _actor;
};

class SetActorActive : public ActorCommand {
    FIELDS(SetActorActive, ActorCommand)
public:
    SetActorActive(ActorAssistant actor, bool active) : ActorCommand(std::move(actor)), _active(active) {}
    void DoOnFirst() override;

private:
    bool _active;
};

// Shows or hides the pet of the sender's side.
class SetStandPetActorActive : public ICommand {
    FIELDS(SetStandPetActorActive, ICommand)
public:
    SetStandPetActorActive(ActorAssistant sender, bool active) : _senderAssistant(std::move(sender)), _active(active) {}
    void DoOnFirst() override;

private:
    ActorAssistant _senderAssistant;
    bool _active;
};

class StartGhostShadow : public ActorCommand {
    FIELDS(StartGhostShadow, ActorCommand)
public:
    StartGhostShadow(ActorAssistant actor, int r, int g, int b, float initAlpha, float duration, float deltaTime)
        : ActorCommand(std::move(actor)),
          _color(Vec4(r, g, b, 255) / 255.0F),
          _initAlpha(initAlpha),
          _duration(duration),
          _deltaTime(deltaTime) {}
    void DoOnFirst() override;

private:
    Vec4 _color;
    float _initAlpha, _duration, _deltaTime;
};

class StopGhostShadow : public ActorCommand {
    FIELDS(StopGhostShadow, ActorCommand)
public:
    using ActorCommand::ActorCommand;
    void DoOnFirst() override;
};
