#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/base/Value.h"

// A handle to an object in the phone's own code. Empty unless it comes from Phone::Static.
struct PhoneObject {
    std::string name;
    explicit operator bool() const { return !name.empty(); }
    // Arguments can be texts, doubles, ints and callbacks (Slot<>), which are called in the next frame. Other types throw.
    Value Call(const std::string& method, const Args& args = {}) const;
};

struct PhoneCall {
    std::string object, method;
    Args args;
    std::string Text() const;  // pay("sword", 6)
};

// A stand-in for the phone's own code with its shops and accounts. It records all calls. Results come from the handlers.
struct Phone {
    static PhoneObject Static(const std::string& ofClass, const std::string& field);
    static inline std::vector<PhoneCall> calls;
    static void SetHandler(const std::string& method, std::function<Value(const Args&)> handler);

    // Can be called on any thread. At the start of the next frame, calls the method on the active node with that name, like
    // Node::Send.
    static void Send(const std::string& node, const std::string& method);
    static void Send(const std::string& node, const std::string& method, const std::string& text);
};
