#pragma once
#include <deque>
#include <span>

#include "platform/base/FunctionRef.h"
#include "platform/base/Value.h"

struct ScriptState;
struct LuaReference;

struct ScriptError : std::runtime_error {  // an error in a script, with its stack trace
    using std::runtime_error::runtime_error;
};

// A Lua value that is stored in C++. Once its ScriptDomain has been destroyed, using it only logs a warning.
class ScriptRef {
public:
    ScriptRef() = default;
    explicit ScriptRef(std::shared_ptr<const LuaReference> reference) : m_reference(std::move(reference)) {}
    explicit operator bool() const;  // false if it is empty or its domain has been destroyed
    const std::shared_ptr<const LuaReference>& Reference() const { return m_reference; }
    // Empty tables and those with the keys 1 to n become lists, others objects with sorted keys. Throws if a table has both items
    // and named members.
    std::string Json() const;
    void* ReadAs(const std::type_info& wanted) const;  // converts it to a callback, list, document …; null if not possible

protected:
    std::shared_ptr<const LuaReference> m_reference;

private:
    mutable std::shared_ptr<std::deque<Value>> m_converted;  // the results of ReadAs
};

struct DirectArgument {
    const void* address;  // of a number, text or borrowed value; the `self` of an object
    bool borrowed;
};

class ScriptFunction : public ScriptRef {
public:
    using ScriptRef::ScriptRef;
    Value Call(const Args& arguments = {}) const;
    // `wanted`: PointerTo the type to which the result is converted.
    Value Invoke(std::span<const Value> arguments, const std::type_info* wanted = nullptr) const;
    // A faster Invoke, which makes no Values of the arguments. `types`: PointerTo the result, then each argument. Returns false
    // if the function was not called, for example because the script does not know an object yet; then use Invoke.
    bool InvokeDirectly(const Object* self, std::span<const std::type_info* const> types, const DirectArgument* arguments,
                        Value& result) const;
};

// A plain table, or an object of a script's class.
class ScriptTable : public ScriptRef {
public:
    using ScriptRef::ScriptRef;
    Value Get(const Value& key) const;  // the key is a text or an index from 1
    void Set(const Value& key, const Value& value) const;
    int Count() const;
    void Each(FunctionRef<void(const Value& key, const Value& value)> visit) const;
    // Calls a function of this table or object, with the table as first argument. Returns nothing if there is no such function.
    std::optional<Value> Call(const std::string& function, std::span<const Value> arguments = {},
                              const std::type_info* wanted = nullptr) const;
};

class ScriptCoroutine : public ScriptRef {
public:
    using ScriptRef::ScriptRef;
    std::optional<Value> Resume() const;  // returns what the coroutine yields; empty at its end
};

// A C++ function that scripts can call: Global("send", NativeFunction([](const Args& a) { … }))
using NativeFunction = std::function<Value(const Args&)>;
// As the last parameter of a method, receives all remaining arguments of a script's call.
struct RestArgs : Args {
    using Args::Args;
};
