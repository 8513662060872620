#pragma once
#include <deque>
#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "platform/base/Value.h"

using ObjectArray = std::vector<Value>;
class ScriptFunction;
struct DirectArgument;
struct PatchSlot;
struct This;

// Spare argument arrays: once the pool is warm, a patched call allocates none.
class RefObjectArrayPools {
public:
    struct IPool {
        virtual ~IPool() = default;
        virtual ObjectArray New(int length) = 0;
        virtual void Delete(ObjectArray objs) = 0;
    };
    struct QueuePool : IPool {  // for lengths 1 to 20; what came back first goes out first
        ObjectArray New(int length) override;
        void Delete(ObjectArray objs) override;

        struct Spares {
            std::optional<ObjectArray> single;
            std::optional<std::deque<ObjectArray>> queue;  // from the second spare on, and then for good
        };
        std::array<Spares, 20> Pools;
    };
    struct ListPool : IPool {
        ObjectArray New(int length) override;
        void Delete(ObjectArray objs) override;
        std::vector<std::optional<ObjectArray>> objs;  // of mixed lengths, with free places
    };
    struct DefaultPool : IPool {  // keeps nothing
        ObjectArray New(int length) override { return ObjectArray(static_cast<std::size_t>(length)); }
        void Delete(ObjectArray) override {}
    };

    static ObjectArray New(int length) { return Current().New(length); }
    static void Delete(ObjectArray objs);
    static void SetDefault() { SetCurrent(std::make_unique<DefaultPool>()); }
    static void SetCurrent(std::unique_ptr<IPool> pool) { Held() = std::move(pool); }
    static IPool& Current() { return *Held(); }

private:
    static std::unique_ptr<IPool>& Held();
};

// What a filled slot holds: it knows the replacement and calls it.
class RefDelegateBridge : public std::enable_shared_from_this<RefDelegateBridge> {
public:
    std::function<Value(std::span<Value>)> methodInfo;  // the replacement
    std::shared_ptr<const ScriptFunction> script;  // the same, when it is one
    Value result;  // of the last call; a method may return a reference into it

    // The object first, unless the method is static, then every argument. A generic method hands over one list instead.
    const Value& Invoke(const PatchSlot& slot, std::span<Value> args);
    // Without an array, where that is possible. False: it was not called.
    bool InvokeDirectly(const PatchSlot& slot, const This& me, const DirectArgument* arguments, Value& returned) const;

    // Sessions lie on a stack, so that a replacement may call the method that it replaces.
    void InvokeSessionStart();
    template <class T>
    void InParam(T&& p) {
        ParamList().emplace_back(std::forward<T>(p));
    }
    template <class T>
    void InParams(std::vector<T> ps) {  // the list itself, as one argument
        ParamList().push_back(Value::Own(std::move(ps)));
    }
    void Invoke(int nRet);
    template <class T>
    void OutParam(int pos, T& ret) {
        ret = ParamList().at(static_cast<std::size_t>(pos)).template As<T>();
    }
    template <class T>
    T InvokeSessionEndWithResult() {
        Top().over = true;  // and readable until the next session
        return result.As<T>();
    }
    void InvokeSessionEnd();
    Args& ParamList() { return Top().paramList; }

private:
    struct Session {
        Args paramList;
        bool over = false;
    };
    Session& Top();
    std::deque<Session> m_sessions;
};
