#pragma once
#include "battle/Location.h"
#include "battle/script/ICommand.h"

struct Template;

// Makes an effect, and an actor of it that scripts find by its name.
class CreateActor : public ICommand {
    FIELDS(CreateActor, ICommand)
public:
    // A template that nobody has loaded is an error already here.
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

// Another one of a hero who stands here.
class CopyActor : public ICommand {
    FIELDS(CopyActor, ICommand)
public:
    CopyActor(std::string copyName, ActorAssistant actor, ActorAssistant owner)
        : _copyName(std::move(copyName)), _actorAssistant(std::move(actor)), _ownerAssistant(std::move(owner)) {}
    void DoOnFirst() override;

private:
    std::string _copyName;
    ActorAssistant _actorAssistant, _ownerAssistant;
};

class DestroyActor : public ICommand {
    FIELDS(DestroyActor, ICommand)
public:
    explicit DestroyActor(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
};

// Until an effect has gone by itself.
class WaitDestroy : public ICommand {
    FIELDS(WaitDestroy, ICommand)
public:
    explicit WaitDestroy(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}
    void DoOnFirst() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

private:
    ActorAssistant _actorAssistant;
    Ref<Actor> _actor;
};

class SetActorActive : public ICommand {
    FIELDS(SetActorActive, ICommand)
public:
    SetActorActive(ActorAssistant actor, bool active) : _actorAssistant(std::move(actor)), _active(active) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
    bool _active;
};

// The pet of the side that the sender fights for.
class SetStandPetActorActive : public ICommand {
    FIELDS(SetStandPetActorActive, ICommand)
public:
    SetStandPetActorActive(ActorAssistant sender, bool active) : _senderAssistant(std::move(sender)), _active(active) {}
    void DoOnFirst() override;

private:
    ActorAssistant _senderAssistant;
    bool _active;
};

class StartGhostShadow : public ICommand {
    FIELDS(StartGhostShadow, ICommand)
public:
    StartGhostShadow(ActorAssistant actor, int r, int g, int b, float initAlpha, float duration, float deltaTime)
        : _actorAssistant(std::move(actor)),
          _color(Vec4(r, g, b, 255) / 255.0F),
          _initAlpha(initAlpha),
          _duration(duration),
          _deltaTime(deltaTime) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
    Vec4 _color;
    float _initAlpha, _duration, _deltaTime;
};
class StopGhostShadow : public ICommand {
    FIELDS(StopGhostShadow, ICommand)
public:
    explicit StopGhostShadow(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
};
