#pragma once
#include "battle/actor/BuffStateController.h"
#include "battle/script/ICommand.h"
#include "core/json/JsonData.h"

// What the report says of one receiver, shown on it.

class PopupNumbers : public ICommand {
    FIELDS(PopupNumbers, ICommand)
public:
    enum class EType { Damage, Cure, Miss, Block };
    PopupNumbers(ActorAssistant actor, EType type, int value, bool critical)
        : _actorAssistant(std::move(actor)), _type(type), _value(value), _critical(critical) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
    EType _type;
    int _value;
    bool _critical;
};

class SetBuff : public ICommand {
    FIELDS(SetBuff, ICommand)
public:
    SetBuff(ActorAssistant actor, const JsonData& buffs);
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
    std::vector<BuffInfo> _buffInfos;
};

class SetHealth : public ICommand {
    FIELDS(SetHealth, ICommand)
public:
    enum class EType { hp, mp };
    SetHealth(ActorAssistant actor, EType type, std::int64_t value)
        : _actorAssistant(std::move(actor)), _type(type), _value(value) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
    EType _type;
    std::int64_t _value;
};

class SetReliveValue : public ICommand {
    FIELDS(SetReliveValue, ICommand)
public:
    SetReliveValue(ActorAssistant actor, bool relive) : _actorAssistant(std::move(actor)), _relive(relive) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
    bool _relive;
};

class SetMaterial : public ICommand {
    FIELDS(SetMaterial, ICommand)
public:
    SetMaterial(ActorAssistant actor, std::string materialName)
        : _actorAssistant(std::move(actor)), _materialName(std::move(materialName)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
    std::string _materialName;
};

class SetAttackedFlash : public ICommand {
    FIELDS(SetAttackedFlash, ICommand)
public:
    explicit SetAttackedFlash(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
};

class PlayParticleSystem : public ICommand {
    FIELDS(PlayParticleSystem, ICommand)
public:
    explicit PlayParticleSystem(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
};

class ShowActorHUD : public ICommand {
    FIELDS(ShowActorHUD, ICommand)
public:
    explicit ShowActorHUD(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _actorAssistant;
};
