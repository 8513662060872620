/*
 * Drives commands frame by frame. CommandPlayer::Execute gives its lists one pass per frame, and a
 * list works through its commands until one has to wait. The lists share _skillEventList, through
 * which one can wait for another.
 */
#include "battle/script/ICommand.h"

#include <algorithm>

void ICommand::Execute() {
    HOTFIX(Execute);
    // The flag is cleared before the call, so DoOnFirst runs once. Do follows in the same frame.
    if (std::exchange(_isFirstDo, false)) DoOnFirst();
    Do();
}

std::string ICommand::ToString() const {
    HOTFIX(ToString);
    return Demangle(typeid(*this));
}

void CommandList::Execute(std::vector<SkillEvent>& events) {
    HOTFIX(Execute, events);
    while (!Pending.empty()) {
        Ref<ICommand> command = Pending.front();
        command->Execute();
        if (!command || !command->IsFinished(events)) return;  // the command may have cleared all lists
        Pending.pop_front();
    }
}

void CommandPlayer::AddNewCommandList(Commands& commands) {
    HOTFIX(AddNewCommandList, commands);
    auto list = MakeOwned<CommandList>();
    for (auto& command : std::exchange(commands, {})) {
        command->CommandList = list;
        command->Stage = Stage;
        list->Pending.push_back(std::move(command));
    }
    _commandListGroup.push_back(std::move(list));
}

void CommandPlayer::AddSkillEvent(Ref<Actor> sender, std::string name) {
    HOTFIX(AddSkillEvent, sender, name);
    _skillEventList.push_back({std::move(sender), std::move(name)});
}

void CommandPlayer::Execute() {
    HOTFIX(Execute);
    // An index is used because a command may add lists or clear the group during the loop, which
    // would invalidate iterators.
    for (std::size_t i = 0; i < _commandListGroup.size(); ++i) _commandListGroup[i]->Execute(_skillEventList);
    // Clear is virtual, so a derived player also drops its own state here.
    if (CheckFinished()) Clear();
}

bool CommandPlayer::CheckFinished() const {
    HOTFIX(CheckFinished);
    return std::all_of(_commandListGroup.begin(), _commandListGroup.end(),
                       [](const auto& list) { return list->Pending.empty(); });
}

void CommandPlayer::Clear() {
    HOTFIX(Clear);
    _commandListGroup.clear();
    _skillEventList.clear();
}

std::string CommandPlayer::ShowAllCommand() const {
    HOTFIX(ShowAllCommand);
    std::string text;
    for (const auto& list : _commandListGroup)
        for (const auto& command : list->Pending) text += command->ToString() + "\n";
    return text;
}
