#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/base/Value.h"

// An object on the phone's own side. Empty until Phone::Static has given one.
struct PhoneObject {
    std::string name;
    explicit operator bool() const { return !name.empty(); }
    // With texts, 64-bit floats, 32-bit integers and functions (a Slot<>), which run in the next frame; others throw.
    Value Call(const std::string& method, const Args& args = {}) const;
};
struct PhoneCall {
    std::string object, method;
    Args args;
    std::string Text() const;  // pay("sword", 6)
};

// A stand-in for the phone around the game, its shops and accounts. It records what it is asked, answers nothing by
// itself, and no payment succeeds.
struct Phone {
    static PhoneObject Static(const std::string& ofClass, const std::string& field);
    static inline std::vector<PhoneCall> calls;
    static void Answer(const std::string& method, std::function<Value(const Args&)> answer);

    // From any thread. Arrives at the start of the next frame, as Node::Send on the active node of that name.
    static void Send(const std::string& node, const std::string& method);
    static void Send(const std::string& node, const std::string& method, const std::string& text);
};
