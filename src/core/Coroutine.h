#pragma once
#include "platform/base/Routine.h"
#include "platform/scene/Component.h"

// Runs a routine that produces one result: co_await `coroutine`, then read Result(). The result is the first T that the routine
// passes to co_yield; the routine ends there. It keeps running even if this handle is destroyed.
//
//     auto load = Utility::StartCoroutine<Ref<Sprite>>(LoadIcon(path));
//     co_await load.coroutine;
//     image->SetSprite(load.Result());
template <class T>
class Coroutine {
public:
    Coroutine(Component& host, Routine routine) : m_state(std::make_shared<State>()) {
        coroutine = host.StartRoutine(InternalRoutine(std::move(routine), m_state));
    }
    bool Done() const { return coroutine.Done(); }
    const T& Result() const {  // a default T if there is no result; rethrows an exception of the routine
        if (m_state->error) std::rethrow_exception(m_state->error);
        return m_state->result;
    }
    RoutineRef coroutine;

private:
    struct State {  // shared with the running routine, which may outlive this handle
        T result{};
        std::exception_ptr error;
    };

    // Advances the routine until it yields a T, and stores this result.
    struct Capture : Wait {
        Capture(Routine routine, std::shared_ptr<State> state) : m_routine(std::move(routine)), m_state(std::move(state)) {}
        bool Check() override {
            try {
                return !m_routine.Advance() || StoreResult(m_routine.Current());
            } catch (...) {
                m_state->error = std::current_exception();
                return true;
            }
        }

        bool AtEndOfFrame() const override { return m_routine.AtEndOfFrame(); }

    private:
        bool StoreResult(const Value& value) {
            if (!value || value.Holds<Wait*>()) return false;
            if constexpr (!std::is_same_v<T, Value>)
                if (!value.Holds<T>()) return false;
            m_state->result = value.As<T>();
            return true;
        }

        Routine m_routine;
        std::shared_ptr<State> m_state;
    };

    static Routine InternalRoutine(Routine routine, std::shared_ptr<State> state) {
        Capture capture(std::move(routine), std::move(state));
        co_await std::move(capture);
    }
    std::shared_ptr<State> m_state;
};
