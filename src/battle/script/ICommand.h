#pragma once
#include <deque>

#include "battle/ActorAssistant.h"
#include "platform/scene/Component.h"

class CommandList;

// Something that happened in the entry that plays: a clip reached a mark, a script said so.
struct SkillEvent {
    Ref<Actor> Sender;
    std::string Name;
    bool IsReceived = false;
};

// One step of a script. In its first frame it does its work, later frames go on with it, until it says that it has ended.
// Most have ended at once.
class ICommand : public Object {
    FIELDS(ICommand, void, CommandList, Stage)
public:
    void Execute();
    virtual void DoOnFirst() {}
    virtual void Do() {}
    virtual bool IsFinished(std::vector<SkillEvent>& /*events*/) { return true; }
    virtual std::string ToString() const;  // for developers

    Ref<::CommandList> CommandList;  // that holds it
    Ref<BattleStage> Stage;  // where it plays

private:
    bool _isFirstDo = true;
};
using Commands = std::vector<Owned<ICommand>>;

// A step that one actor takes, or that is done to it.
class ActorCommand : public ICommand {
    FIELDS(ActorCommand, ICommand, _actorAssistant)
public:
    explicit ActorCommand(ActorAssistant actor) : _actorAssistant(std::move(actor)) {}

protected:
    ActorAssistant _actorAssistant;
};

// Steps one after the other.
class CommandList : public Object {
    FIELDS(CommandList, void)
public:
    std::deque<Owned<ICommand>> Pending;

    void Execute(std::vector<SkillEvent>& events);  // until one takes time
};

// Plays lists of commands side by side. They meet in events, which stay until all of them have ended.
class CommandPlayer : public Object {
    FIELDS(CommandPlayer, void, Stage)
public:
    explicit CommandPlayer(Ref<BattleStage> stage) : Stage(std::move(stage)) {}

    void AddNewCommandList(Commands& commands);  // takes them out
    void AddSkillEvent(Ref<Actor> sender, std::string name);
    void Execute();  // one frame
    bool CheckFinished() const;
    virtual void Clear();
    std::string ShowAllCommand() const;  // one a line

    Ref<BattleStage> Stage;

protected:
    std::vector<Owned<CommandList>> _commandListGroup;
    std::vector<SkillEvent> _skillEventList;
};
