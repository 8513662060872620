#pragma once
#include "battle/script/ICommand.h"

// Plays an animation, and finishes shortly before its end. Its events get the prefix `steamCode`, see AnimationController.
class PlayAnimation : public ActorCommand {
    FIELDS(PlayAnimation, ActorCommand)
public:
    PlayAnimation(ActorAssistant actor, std::string animationTrigger, int steamCode)
        : ActorCommand(std::move(actor)), _animationTrigger(std::move(animationTrigger)), _steamCode(steamCode) {}
    void DoOnFirst() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

protected:
    void Play(Actor& actor);

private:
    bool IsBlocked(Actor& actor) const;  // true if stone, ice or stun prevents the animation

    std::string _animationTrigger;
    int _steamCode;
    int _stateHash = 0;  // the animator's state during the animation
    bool _started = false;
    bool _blocked = false;
};

// Waits until an actor sends an event.
class CheckEvent : public ICommand {
    FIELDS(CheckEvent, ICommand)
public:
    CheckEvent(ActorAssistant sender, std::string eventName)
        : _senderAssistant(std::move(sender)), _eventName(std::move(eventName)) {}
    bool IsFinished(std::vector<SkillEvent>& events) override;
    std::string ToString() const override;

protected:
    virtual bool IsFrom(Ref<Actor> sender);

private:
    mutable ActorAssistant _senderAssistant;
    std::string _eventName;
    bool _found = false;
};

class EmitEvent : public ICommand {
    FIELDS(EmitEvent, ICommand)
public:
    EmitEvent(ActorAssistant sender, std::string eventName)
        : _senderAssistant(std::move(sender)), _eventName(std::move(eventName)) {}
    void DoOnFirst() override;

private:
    ActorAssistant _senderAssistant;
    std::string _eventName;
};

class WaitSecond : public ICommand {  // in game time
    FIELDS(WaitSecond, ICommand)
public:
    explicit WaitSecond(float seconds) : _seconds(seconds) {}
    void Do() override;
    bool IsFinished(std::vector<SkillEvent>& events) override;

private:
    float _seconds;
    float _passed = 0;
};

// A no-op for commands that the client does not know.
class EmptyCommand : public ICommand {
    FIELDS(EmptyCommand, ICommand)
};
