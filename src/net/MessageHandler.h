#pragma once
#include <string>
#include <vector>

#include "core/json/JsonData.h"
#include "hotpatch/Hotfix.h"

// Takes one kind of message: fills the player's state and says which windows to refresh. It never touches a control.
struct MessageHandler : Object {
    virtual void Execute(JsonData& msg) = 0;
};

// All handlers that there are, by their class names. Apart from the base, so that a handler may have a Find of its own.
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

// Beside the handler's own class: the tables of message ids name it by its class name.
#define HANDLER(Class) static const bool handler_##Class = MessageHandlers::Register<Class>(#Class);

// A handler in one piece, for those that need nothing more:
//
//     ON_MESSAGE(GuildAgree) {
//         if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildMemberList);
//     }
#define ON_MESSAGE(Class)                     \
    struct Class : MessageHandler {           \
        void Execute(JsonData& msg) override; \
        static void Take(JsonData& msg);      \
    };                                        \
    HANDLER(Class)                            \
    void Class::Execute(JsonData& msg) {      \
        HOTFIX(Execute, msg);                 \
        Take(msg);                            \
    }                                         \
    void Class::Take([[maybe_unused]] JsonData& msg)
