#include "platform/device/Phone.h"

#include <map>
#include <mutex>

#include "platform/base/Event.h"
#include "platform/base/Format.h"
#include "platform/base/Json.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

namespace {
struct Message {
    std::string node, method;
    Args args;
};

struct MessageQueue {
    std::mutex mutex;
    std::vector<Message> messages;
};
}  // namespace

static MessageQueue g_queue;
static std::vector<Slot<>> g_callbacks;

static std::map<std::string, std::function<Value(const Args&)>>& Handlers() {
    static std::map<std::string, std::function<Value(const Args&)>> handlers;
    return handlers;
}

// ---- To the phone
PhoneObject Phone::Static(const std::string& ofClass, const std::string& field) { return {ofClass + "." + field}; }

void Phone::SetHandler(const std::string& method, std::function<Value(const Args&)> handler) {
    Handlers()[method] = std::move(handler);
}

Value PhoneObject::Call(const std::string& method, const Args& args) const {
    if (!*this) throw std::logic_error("an empty PhoneObject was called: " + method);
    for (const Value& arg : args)
        if (!arg.Holds<std::string>() && !arg.Holds<double>() && !arg.Holds<int>() && !arg.Holds<Slot<>>())
            throw std::invalid_argument("the phone cannot take an argument of " + method + ": " +
                                        (arg.type ? Demangle(*arg.type) : "nothing"));
    // Logs the call without its arguments, which may include a token.
    Log::Info("there is no phone, so this call is only logged: " + method);
    Phone::calls.push_back({name, method, args});
    for (const Value& arg : args)
        if (auto function = arg.Get<Slot<>>()) g_callbacks.push_back(*function);
    auto handler = Handlers().find(method);
    return handler == Handlers().end() ? Value() : handler->second(args);
}

std::string PhoneCall::Text() const {
    std::string text = method + "(";
    for (const Value& arg : args) {
        if (&arg != &args.front()) text += ", ";
        if (auto words = arg.Get<std::string>()) PrintJsonText(text, *words);
        else if (auto whole = arg.Get<int>()) text += std::to_string(*whole);
        else if (auto number = arg.Get<double>()) text += General(*number);
        else text += "function";
    }
    return text + ")";
}

// ---- From the phone
static void Post(Message message) {
    std::lock_guard lock(g_queue.mutex);
    g_queue.messages.push_back(std::move(message));
}

void Phone::Send(const std::string& node, const std::string& method) { Post({node, method, {}}); }
void Phone::Send(const std::string& node, const std::string& method, const std::string& text) { Post({node, method, {text}}); }

static void Deliver(const Message& message) {
    Ref<Node> node = Scenes::Find(message.node);
    if (!node || !node->Send(message.method, message.args))
        Log::Warning("the phone's call " + message.method + " has no receiver on the node " + message.node);
}

static void DeliverMessages() {
    std::vector<Message> messages;
    {
        std::lock_guard lock(g_queue.mutex);
        messages.swap(g_queue.messages);
    }
    for (const Message& message : messages) Guarded([&] { Deliver(message); });
    for (const Slot<>& function : std::exchange(g_callbacks, {})) Guarded([&] { function.Call(); });
}

static const bool registered = Frame::Add(Frame::Inputs, DeliverMessages);
