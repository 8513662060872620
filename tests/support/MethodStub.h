#pragma once
#include "hotpatch/Hotfix.h"

// Replaces a method of the client for the lifetime of this object, with its overloads and all methods of the class whose names
// begin with its name: "ShowTopTips" also replaces ShowTopTipsWithParam.
class MethodStub {
public:
    MethodStub(const std::string& owner, const std::string& method, std::function<Value(std::span<Value>)> body) {
        m_bridge->methodInfo = std::move(body);
        for (NamedSlot& slot : ListSlots())
            if (slot.owner == owner && slot.name.starts_with("__Hotfix_" + method)) m_slots.push_back(slot.slot);
        if (m_slots.empty()) throw std::runtime_error("no method " + owner + "::" + method);
        for (PatchSlot* slot : m_slots) slot->bridge = m_bridge.get();
    }

    MethodStub(const MethodStub&) = delete;
    ~MethodStub() {
        for (PatchSlot* slot : m_slots)
            if (slot->bridge == m_bridge.get()) slot->bridge = nullptr;
    }

private:
    std::shared_ptr<RefDelegateBridge> m_bridge = std::make_shared<RefDelegateBridge>();
    std::vector<PatchSlot*> m_slots;
};

// Replaces a static method with one that only records the arguments of its calls.
class CallRecorder {
public:
    CallRecorder(const std::string& owner, const std::string& method)
        : m_stub(owner, method, [this](std::span<Value> args) -> Value {
              calls.emplace_back(args.begin(), args.end());
              return {};
          }) {}
    template <class T>
    std::vector<T> First() const {  // the first argument of each call
        std::vector<T> all;
        for (const Args& call : calls) all.push_back(call.at(0).As<T>());
        return all;
    }

    std::vector<Args> calls;

private:
    MethodStub m_stub;
};
