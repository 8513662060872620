#include "net/MessageHandler.h"

static std::map<std::string, MessageHandler*, std::less<>>& Handlers() {
    static std::map<std::string, MessageHandler*, std::less<>> handlers;
    return handlers;
}
void MessageHandler::Add(std::string name, MessageHandler& handler) {
    HOTFIX_STATIC(MessageHandler, Add, name, handler);
    Handlers()[name] = &handler;
}
MessageHandler* MessageHandler::Find(std::string className) {
    HOTFIX_STATIC(MessageHandler, Find, className);
    auto found = Handlers().find(className);
    return found == Handlers().end() ? nullptr : found->second;
}
std::vector<std::string> MessageHandler::Names() {
    HOTFIX_STATIC(MessageHandler, Names);
    std::vector<std::string> names;
    for (const auto& [name, handler] : Handlers()) names.push_back(name);
    return names;
}
