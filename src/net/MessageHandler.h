#pragma once
#include <string>
#include <vector>

#include "hotpatch/Hotfix.h"

class JsonData;

// Takes one kind of message: fills the player's state and says which windows to refresh. It never touches a control.
struct MessageHandler : Object {
    virtual void Execute(JsonData& msg) = 0;

    static MessageHandler* Find(std::string className);
    static std::vector<std::string> Names();  // of all handlers that there are

    template <class T>
    static bool Register(const char* name) {
        static T handler;
        Add(name, handler);
        return true;
    }

private:
    static void Add(std::string name, MessageHandler& handler);
};

// Beside the handler's own class: the tables of message ids name it by its class name.
#define HANDLER(Class) static const bool handler_##Class = MessageHandler::Register<Class>(#Class);

// A handler in one piece, for those that need nothing more:
//
//     ON_MESSAGE(GuildAgree) {
//         if (!ShowError(msg)) UIManager::RefreshUIForms(UIFormConst::GuildMemberList);
//     }
#define ON_MESSAGE(Class)                    \
    struct Class : MessageHandler {          \
        void Execute(JsonData& msg) override; \
        static void Take(JsonData& msg);     \
    };                                       \
    HANDLER(Class)                           \
    void Class::Execute(JsonData& msg) {     \
        HOTFIX(Execute, msg);                \
        Take(msg);                           \
    }                                        \
    void Class::Take([[maybe_unused]] JsonData& msg)
