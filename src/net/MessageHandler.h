#pragma once
#include <string>
#include <vector>

#include "core/json/JsonData.h"
#include "hotpatch/Hotfix.h"

// Handles one type of message: updates the player's state and names the windows to refresh. It never touches a control.
struct MessageHandler : Object {
    virtual void Execute(JsonData& msg) = 0;
};

// All handlers by class name. Separate from MessageHandler, so that handlers can have members with these names.
namespace MessageHandlers {
bool Add(const std::string& className, MessageHandler& handler);
MessageHandler* Find(const std::string& className);
std::vector<std::string> Names();

template <class T>
bool Register(const char* name) {
    static T handler;
    return Add(name, handler);
}
}  // namespace MessageHandlers

// Registers a handler under its class name, which the tables of message ids refer to.
#define HANDLER(Class) static const bool handler_##Class = MessageHandlers::Register<Class>(#Class);

// Defines and registers a handler that consists of a single function:
//
//     ON_MESSAGE(GuildAgree) {
//         if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildMemberList);
//     }
#define ON_MESSAGE(Class)                     \
    struct Class : MessageHandler {           \
        void Execute(JsonData& msg) override; \
        static void Handle(JsonData& msg);    \
    };                                        \
    HANDLER(Class)                            \
    void Class::Execute(JsonData& msg) {      \
        HOTFIX(Execute, msg);                 \
        Handle(msg);                          \
    }                                         \
    void Class::Handle([[maybe_unused]] JsonData& msg)
