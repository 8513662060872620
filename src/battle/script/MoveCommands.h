#pragma once
#include "battle/Location.h"
#include "battle/script/ICommand.h"

// Moves an actor to a point in a straight line. Without a duration it arrives immediately. An effect that is moved is no longer
// destroyed when its particles have stopped.
class MoveCommand : public ActorCommand {
    FIELDS(MoveCommand, ActorCommand)
public:
    MoveCommand(ActorAssistant actor, float duration) : ActorCommand(std::move(actor)), _duration(duration) {}
    void DoOnFirst() override;
    void Do() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

protected:
    virtual Vec3 FindTarget() = 0;

private:
    float _duration;
    float _t = 0;  // progress, 0..1
    Vec3 _from{0}, _to{0};
};

// Moves an actor to where it can hit the target.
class MoveToActor : public MoveCommand {
    FIELDS(MoveToActor, MoveCommand)
public:
    MoveToActor(ActorAssistant actor, ActorAssistant target, float spacing, float duration)
        : MoveCommand(std::move(actor), duration), _targetAssistant(std::move(target)), _spacing(spacing) {}

protected:
    Vec3 FindTarget() override;

private:
    ActorAssistant _targetAssistant;
    float _spacing;
};

class MoveToPoint : public MoveCommand {
    FIELDS(MoveToPoint, MoveCommand)
public:
    MoveToPoint(ActorAssistant actor, Location location, float duration)
        : MoveCommand(std::move(actor), duration), _location(std::move(location)) {}

protected:
    Vec3 FindTarget() override;

private:
    Location _location;
};

class RotateToActor : public ActorCommand {
    FIELDS(RotateToActor, ActorCommand)
public:
    RotateToActor(ActorAssistant actor, ActorAssistant target)
        : ActorCommand(std::move(actor)), _targetAssistant(std::move(target)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _targetAssistant;
};

// Mirrors an actor if another one, `consultation`, is mirrored.
class SetMirror : public ActorCommand {
    FIELDS(SetMirror, ActorCommand)
public:
    SetMirror(ActorAssistant actor, ActorAssistant consultation)
        : ActorCommand(std::move(actor)), _consultationAssistant(std::move(consultation)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _consultationAssistant;
};
