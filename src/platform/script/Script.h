#pragma once
#include <deque>
#include <span>

#include "platform/base/FunctionRef.h"
#include "platform/base/Value.h"

struct ScriptState;
struct ScriptThing;

struct ScriptError : std::runtime_error {  // what went wrong in a script, with its stack
    using std::runtime_error::runtime_error;
};

// Something of a script that C++ keeps. Once its domain is gone it does nothing but log it.
class ScriptRef {
public:
    ScriptRef() = default;
    explicit ScriptRef(std::shared_ptr<const ScriptThing> thing) : m_thing(std::move(thing)) {}
    explicit operator bool() const;  // false also when its domain is gone
    const std::shared_ptr<const ScriptThing>& Thing() const { return m_thing; }
    std::string Json() const;  // a table from 1 to n is a list, also an empty one; any other has its text keys in order
    void* ReadAs(const std::type_info& wanted) const;  // a callback, a list, a document …; null when it cannot be that

protected:
    std::shared_ptr<const ScriptThing> m_thing;

private:
    mutable std::shared_ptr<std::deque<Value>> m_read;  // what it has been read as
};

struct DirectArgument {
    const void* at;  // where a number, text or lent thing lies; an object's `self`
    bool lent;
};

class ScriptFunction : public ScriptRef {
public:
    using ScriptRef::ScriptRef;
    Value Call(const Args& arguments = {}) const;
    // `wanted`: what the result is for, PointerTo<T>; a number then becomes exactly that.
    Value Invoke(std::span<const Value> arguments, const std::type_info* wanted = nullptr) const;
    // Without boxes. `types`: PointerTo the result and each argument. False when it was not called, as when scripts do not know
    // an object yet: use Invoke.
    bool InvokeDirectly(const Object* self, std::span<const std::type_info* const> types, const DirectArgument* arguments,
                        Value& result) const;
};

// A plain table, or an object of a script's class.
class ScriptTable : public ScriptRef {
public:
    using ScriptRef::ScriptRef;
    Value Get(const Value& key) const;  // a text, or a number from 1
    void Set(const Value& key, const Value& value) const;
    int Count() const;
    void Each(FunctionRef<void(const Value& key, const Value& value)> visit) const;
    // An object's or table's own function, called with it in front. Empty when there is none.
    std::optional<Value> Call(const std::string& function, std::span<const Value> arguments = {},
                              const std::type_info* wanted = nullptr) const;
};

class ScriptCoroutine : public ScriptRef {
public:
    using ScriptRef::ScriptRef;
    std::optional<Value> Resume() const;  // what it yields; empty at its end
};

// What a script may call: Global("send", NativeFunction([](const Args& a) { … }))
using NativeFunction = std::function<Value(const Args&)>;
// As a method's last parameter: whatever else a script passes.
struct RestArgs : Args {
    using Args::Args;
};
