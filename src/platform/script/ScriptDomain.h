#pragma once
#include "platform/script/Script.h"
#include "platform/script/TypeInfo.h"

// One Lua state with its limits: a patch, or a sample server. Scripts are source text and have string, table, math, utf8,
// coroutine and print (to the log): no files, no processes, no loading of more code; 64 MB, and 50 million instructions
// for a call from outside. Whatever goes wrong in a script arrives here as a ScriptError.
//
//     ScriptDomain server;
//     server.Global("push", NativeFunction([&](const Args& a) { Send(a.at(0).As<int>(), a.at(1).As<ScriptTable>().Json()); return
//     Value(); })); server.Load(text, "mail.lua"); Value answer = server.Call("answer", {131, server.FromJson(body)});
class ScriptDomain {
public:
    ScriptDomain();
    ScriptDomain(const ScriptDomain&) = delete;
    ScriptDomain& operator=(const ScriptDomain&) = delete;
    ~ScriptDomain();  // during a call of its own it ends with that call

    Value Load(std::string_view text, const std::string& name);  // runs it; what it returns

    void Global(const std::string& name, const Value& value);
    Value Global(const std::string& name) const;
    Value Call(const std::string& function, const Args& arguments = {}) const;  // a global one; throws when there is none
    ScriptTable Table() const;  // a new, empty one
    Value FromJson(std::string_view text) const;  // lists and records become tables

    // The classes that the scripts have declared, in order, then the bound ones that they have used.
    const std::vector<TypeInfo*>& Types();
    void Bind(TypeInfo& type);  // opens a class of the program, by its name: its fields, its methods, and to make one
    void BindAll();  // each of them
    // Lets classes of scripts derive from one of the program: `make` builds the object that stands for the script's.
    void Adapt(TypeInfo& type, std::function<Value(const ScriptTable& instance)> make);
    // Lets a script's function serve as a std::function or Slot of that shape, and subscribe to an Event of it.
    template <class F>
    void Convert();

private:
    std::shared_ptr<ScriptState> m_state;
};

#include "platform/script/Convert.h"
