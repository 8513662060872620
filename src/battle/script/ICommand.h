#pragma once
#include <deque>

#include "battle/ActorAssistant.h"
#include "platform/scene/Component.h"

class CommandList;

// An event in the current entry of the report, sent by an animation clip or by a script.
struct SkillEvent {
    Ref<Actor> Sender;
    std::string Name;
    bool IsReceived = false;
};

// One command of a script. DoOnFirst runs in the first frame, Do in every frame until IsFinished returns true. Most commands
// finish immediately.
class ICommand : public Object {
    FIELDS(ICommand, void, CommandList, Stage)
public:
    void Execute();
    virtual void DoOnFirst() {}
    virtual void Do() {}
    virtual bool IsFinished(std::vector<SkillEvent>& /*events*/) { return true; }
    virtual std::string ToString() const;  // for developers

    Ref<::CommandList> CommandList;  // the list that contains the command
    Ref<BattleStage> Stage;  // the battle that the command belongs to

private:
    bool _isFirstDo = true;
};

using Commands = std::vector<Owned<ICommand>>;

// Base of commands that concern one actor.
class ActorCommand : public ICommand {
    FIELDS(ActorCommand, ICommand, _actorAssistant)
public:
    explicit ActorCommand(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}

protected:
    ActorAssistant _actorAssistant;
};

// Commands that run one after the other.
class CommandList : public Object {
    FIELDS(CommandList, void)
public:
    std::deque<Owned<ICommand>> Pending;

    void Execute(std::vector<SkillEvent>& events);  // stops at the first command that is not finished
};

// Runs lists of commands in parallel. They can wait for each other's events, which are kept until all lists are finished.
class CommandPlayer : public Object {
    FIELDS(CommandPlayer, void, Stage)
public:
    explicit CommandPlayer(Ref<BattleStage> stage) : Stage(std::move(stage)) {}

    void AddNewCommandList(Commands& commands);  // empties `commands`
    void AddSkillEvent(Ref<Actor> sender, std::string name);
    void Execute();  // call once per frame
    bool CheckFinished() const;
    virtual void Clear();
    std::string ShowAllCommand() const;  // one command per line

    Ref<BattleStage> Stage;

protected:
    std::vector<Owned<CommandList>> _commandListGroup;
    std::vector<SkillEvent> _skillEventList;
};
