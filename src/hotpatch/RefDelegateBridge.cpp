#include "hotpatch/RefDelegateBridge.h"

#include "hotpatch/Hotfix.h"
#include "platform/script/Script.h"

std::unique_ptr<RefObjectArrayPools::IPool>& RefObjectArrayPools::Held() {
    // Never destroyed, as methods are still called while the program exits.
    static auto& current = *new std::unique_ptr<IPool>(std::make_unique<QueuePool>());
    return current;
}

void RefObjectArrayPools::Delete(ObjectArray objs) {
    for (Value& object : objs) object = {};  // an array in the pool must not keep objects alive
    Current().Delete(std::move(objs));
}

ObjectArray RefObjectArrayPools::QueuePool::New(int length) {
    Spares& spares = Pools.at(static_cast<std::size_t>(length) - 1);
    if (spares.single) return *std::exchange(spares.single, std::nullopt);
    if (!spares.queue || spares.queue->empty()) return ObjectArray(static_cast<std::size_t>(length));
    ObjectArray oldest = std::move(spares.queue->front());
    spares.queue->pop_front();
    return oldest;
}

void RefObjectArrayPools::QueuePool::Delete(ObjectArray objs) {
    Spares& spares = Pools.at(objs.size() - 1);
    if (spares.queue) spares.queue->push_back(std::move(objs));
    else if (spares.single) {
        spares.queue.emplace();
        spares.queue->push_back(*std::exchange(spares.single, std::nullopt));
        spares.queue->push_back(std::move(objs));
    } else spares.single = std::move(objs);
}

ObjectArray RefObjectArrayPools::ListPool::New(int length) {
    for (auto& spare : objs)
        if (spare && spare->size() == static_cast<std::size_t>(length)) return *std::exchange(spare, std::nullopt);
    return ObjectArray(static_cast<std::size_t>(length));
}

void RefObjectArrayPools::ListPool::Delete(ObjectArray array) {
    for (auto& entry : objs)
        if (!entry) {
            entry = std::move(array);
            return;
        }
    objs.emplace_back(std::move(array));
}

const Value& RefDelegateBridge::Invoke(const PatchSlot& slot, std::span<Value> args) {
    if (!slot.generic) return result = methodInfo(args);
    InvokeSessionStart();
    ParamList().assign(args.begin(), args.end());
    Invoke(1);
    std::copy(ParamList().begin(), ParamList().end(), args.begin());  // copies out arguments back
    Top().ended = true;
    return result;
}

bool RefDelegateBridge::InvokeDirectly(const PatchSlot& slot, const This& me, const DirectArgument* arguments,
                                       Value& returned) const {
    bool known = me.object || !me.plain;
    return script && known && !slot.generic && script->InvokeDirectly(me.object, slot.types, arguments, returned);
}

void RefDelegateBridge::InvokeSessionStart() {
    while (!m_sessions.empty() && m_sessions.back().ended) m_sessions.pop_back();
    m_sessions.emplace_back();
}

void RefDelegateBridge::Invoke(int) {
    Session& own = Top();
    std::size_t depth = m_sessions.size();
    Value list = Value::Refer(&own.paramList);
    try {
        Value returned = methodInfo({&list, 1});
        m_sessions.resize(depth);  // removes the sessions of nested calls
        result = std::move(returned);
    } catch (...) {
        own.ended = true;
        throw;
    }
}

void RefDelegateBridge::InvokeSessionEnd() {
    Top().ended = true;
    Top().paramList.clear();
    result = {};
}

RefDelegateBridge::Session& RefDelegateBridge::Top() {
    if (m_sessions.empty()) throw std::logic_error("there is no open session: call InvokeSessionStart first");
    return m_sessions.back();
}
