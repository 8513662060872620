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

// Pools of argument arrays, so that most patched calls need not allocate one.
class RefObjectArrayPools {
public:
    struct IPool {
        virtual ~IPool() = default;
        virtual ObjectArray New(int length) = 0;
        virtual void Delete(ObjectArray objs) = 0;
    };
    struct QueuePool : IPool {  // for lengths 1 to 20; first in, first out
        ObjectArray New(int length) override;
        void Delete(ObjectArray objs) override;

        struct Spares {
            std::optional<ObjectArray> single;
            std::optional<std::deque<ObjectArray>> queue;  // created for the second spare array, and then kept
        };
        std::array<Spares, 20> Pools;
    };
    struct ListPool : IPool {
        ObjectArray New(int length) override;
        void Delete(ObjectArray objs) override;
        std::vector<std::optional<ObjectArray>> objs;  // arrays of any length, and empty places
    };
    struct DefaultPool : IPool {  // no pool: allocates each array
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

// Calls the replacement of a method. The slot of a replaced method points to it.
class RefDelegateBridge : public std::enable_shared_from_this<RefDelegateBridge> {
public:
    std::function<Value(std::span<Value>)> methodInfo;  // the replacement
    std::shared_ptr<const ScriptFunction> script;  // the replacement, if it is a script's function
    Value result;  // of the last call; kept, as a method may return a reference to it

    // `args`: the object, unless the method is static, then the arguments. Replacements of templates get them as one list.
    const Value& Invoke(const PatchSlot& slot, std::span<Value> args);
    // A faster Invoke, without an argument array. Returns false if this is not possible; the replacement was not called then.
    bool InvokeDirectly(const PatchSlot& slot, const This& me, const DirectArgument* arguments, Value& returned) const;

    // An alternative to Invoke(slot, args), in steps. Sessions form a stack, so that calls can be nested.
    void InvokeSessionStart();
    template <class T>
    void InParam(T&& p) {
        ParamList().emplace_back(std::forward<T>(p));
    }
    template <class T>
    void InParams(std::vector<T> ps) {  // passes the list as a single argument
        ParamList().push_back(Value::Own(std::move(ps)));
    }
    void Invoke(int nRet);  // calls the replacement with ParamList; ignores the number of results
    template <class T>
    void OutParam(int pos, T& ret) {
        ret = ParamList().at(static_cast<std::size_t>(pos)).template As<T>();
    }
    template <class T>
    T InvokeSessionEndWithResult() {
        Top().ended = true;  // ParamList stays readable until the next session
        return result.As<T>();
    }
    void InvokeSessionEnd();
    Args& ParamList() { return Top().paramList; }

private:
    struct Session {
        Args paramList;
        bool ended = false;
    };
    Session& Top();
    std::deque<Session> m_sessions;
};
