#include "net/MessageHandler.h"

static std::map<std::string, MessageHandler*, std::less<>>& Handlers() {
    static std::map<std::string, MessageHandler*, std::less<>> handlers;
    return handlers;
}

bool MessageHandlers::Add(const std::string& className, MessageHandler& handler) {
    return Handlers().insert_or_assign(className, &handler).second;
}

MessageHandler* MessageHandlers::Find(const std::string& className) {
    auto found = Handlers().find(className);
    return found == Handlers().end() ? nullptr : found->second;
}

std::vector<std::string> MessageHandlers::Names() {
    std::vector<std::string> names;
    for (const auto& [name, handler] : Handlers()) names.push_back(name);
    return names;
}
