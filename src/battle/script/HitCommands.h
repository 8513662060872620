/*
 * Declares the commands that show a hit and change the unit it struck. Their parameters are stored
 * at construction, when the script is loaded, and used in DoOnFirst, when the list reaches them.
 * None of them overrides IsFinished, so they do not hold up the commands behind them.
 */
#pragma once
#include "battle/actor/BuffStateController.h"
#include "battle/script/ICommand.h"
#include "core/json/JsonData.h"

// Shows the damage, healing, miss or block of a hit above its receiver. Critical damage also shakes the camera.
class PopupNumbers : public ActorCommand {
    FIELDS(PopupNumbers, ActorCommand)
public:
    enum class EType { Damage, Cure, Miss, Block };
    PopupNumbers(ActorAssistant actor, EType type, int value, bool critical)
        : ActorCommand(std::move(actor)), _type(type), _value(value), _critical(critical) {}
    void DoOnFirst() override;

private:
    EType _type;
    // The amount for Damage and Cure, where a positive number means more damage or more healing.
    // Miss and Block ignore it.
    int _value;
    // Matters for Damage alone, where it selects the popup style and the camera shake.
    bool _critical;
};

class SetBuff : public ActorCommand {
    FIELDS(SetBuff, ActorCommand)
public:
    SetBuff(ActorAssistant actor, const JsonData& buffs);
    void DoOnFirst() override;

private:
    // Filled from the JSON in the constructor, so DoOnFirst does not have to read the report
    // again.
    std::vector<BuffInfo> _buffInfos;
};

class SetHealth : public ActorCommand {
    FIELDS(SetHealth, ActorCommand)
public:
    enum class EType { hp, mp };
    SetHealth(ActorAssistant actor, EType type, std::int64_t value)
        : ActorCommand(std::move(actor)), _type(type), _value(value) {}
    void DoOnFirst() override;

private:
    EType _type;
    std::int64_t _value;
};

class SetReliveValue : public ActorCommand {
    FIELDS(SetReliveValue, ActorCommand)
public:
    SetReliveValue(ActorAssistant actor, bool relive) : ActorCommand(std::move(actor)), _relive(relive) {}
    void DoOnFirst() override;

private:
    // Copied to the actor's ReliveValue. LoadHandlingHits queues it ahead of the new HP.
    bool _relive;
};

class SetMaterial : public ActorCommand {
    FIELDS(SetMaterial, ActorCommand)
public:
    SetMaterial(ActorAssistant actor, std::string materialName)
        : ActorCommand(std::move(actor)), _materialName(std::move(materialName)) {}
    void DoOnFirst() override;

private:
    std::string _materialName;
};

class SetAttackedFlash : public ActorCommand {
    FIELDS(SetAttackedFlash, ActorCommand)
public:
    using ActorCommand::ActorCommand;
    void DoOnFirst() override;
};

class PlayParticleSystem : public ActorCommand {
    FIELDS(PlayParticleSystem, ActorCommand)
public:
    using ActorCommand::ActorCommand;
    void DoOnFirst() override;
};

class ShowActorHUD : public ActorCommand {
    FIELDS(ShowActorHUD, ActorCommand)
public:
    using ActorCommand::ActorCommand;
    void DoOnFirst() override;
};
