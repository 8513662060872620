#pragma once
#include "platform/script/Script.h"
#include "platform/script/TypeInfo.h"

// A sandboxed Lua state, which runs a patch. Its scripts are source text. They can use string, table, math, utf8, coroutine and
// print (which writes to the log), but no files or processes, and cannot load more code. They have 64 MB of memory, and
// 50 million instructions for each call from C++. Errors in a script are thrown as ScriptError.
//
//     ScriptDomain domain;
//     domain.Global("warn", NativeFunction([](const Args& a) {
//         Log::Warning(a.at(0).As<std::string>());
//         return Value();
//     }));
//     domain.Load(text, "patch.lua");  // function price(item, count) … end
//     int price = domain.Call("price", {1001, 2}).As<int>();
class ScriptDomain {
public:
    ScriptDomain();
    ScriptDomain(const ScriptDomain&) = delete;
    ScriptDomain& operator=(const ScriptDomain&) = delete;
    ~ScriptDomain();  // during a call into the script, the Lua state is closed after that call

    Value Load(std::string_view text, const std::string& name);  // runs the script and returns its result

    void Global(const std::string& name, const Value& value);
    Value Global(const std::string& name) const;
    Value Call(const std::string& function, const Args& arguments = {}) const;  // throws if there is no such global function

    // Returns the classes that the scripts have declared, in that order, followed by the C++ classes that they have used.
    const std::vector<TypeInfo*>& Types();
    void BindAll();  // lets scripts use all C++ classes by their names: fields, methods and constructors
    // Lets classes in scripts derive from a C++ class. `make` creates the C++ object that represents a script's object.
    void RegisterBaseClass(TypeInfo& type, std::function<Value(const ScriptTable& instance)> make);
    // Lets scripts pass functions where C++ expects a std::function or Slot of type F, and subscribe them to such an Event.
    template <class F>
    void RegisterCallback();

private:
    std::shared_ptr<ScriptState> m_state;
};

#include "platform/script/Convert.h"
