#pragma once
#include <coroutine>
#include <exception>
#include <memory>

#include "platform/base/Clock.h"
#include "platform/base/FunctionRef.h"
#include "platform/base/Value.h"

// Coroutines for work that takes several frames. A routine begins when it is started, mostly on a component, or awaited by
// another routine. It runs to its first wait immediately; after that, its wait is checked once per frame.
//
// g++ 12 destroys some temporaries in a co_await or co_yield expression twice. So never create a lambda that captures by copy,
// or a struct or list with braces, inside such an expression: put it into a named variable first.

struct Wait {  // the condition that a routine waits for
    virtual ~Wait() = default;
    bool IsOver() {
        if (!m_over) m_over = Check();
        return m_over;
    }
    virtual bool AtEndOfFrame() const { return false; }
    virtual Value Current() const { return Value::Refer(this); }  // see Routine::Current

protected:
    virtual bool Check() = 0;  // whether the wait is over; not called again after that

private:
    bool m_over = false;
};

struct NextFrame : Wait {
    bool Check() override { return Clock::frame > m_from; }

private:
    std::int64_t m_from = Clock::frame;
};

struct EndOfFrame : Wait {
    bool Check() override { return reached; }
    bool AtEndOfFrame() const override { return true; }
    static inline bool reached = false;
};

struct Seconds : Wait {  // game time
    explicit Seconds(double seconds) : m_end(Clock::time + seconds) {}
    bool Check() override { return Clock::time >= m_end; }

private:
    double m_end;
};

struct RealSeconds : Wait {
    explicit RealSeconds(double seconds) : m_end(Clock::realTime + seconds) {}
    bool Check() override { return Clock::realTime >= m_end; }

private:
    double m_end;
};

template <class F>
struct ConditionWait : Wait {
    static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<F>,
                  "name the condition in a variable first, then wait on it");
    ConditionWait(F&& f, bool expected) : m_condition(std::forward<F>(f)), m_expected(expected) {}
    bool Check() override { return static_cast<bool>(m_condition()) == m_expected; }

private:
    F m_condition;
    bool m_expected;
};

template <class F>
ConditionWait<F> Until(F&& f) {
    return {std::forward<F>(f), true};
}

template <class F>
ConditionWait<F> While(F&& f) {
    return {std::forward<F>(f), false};
}

template <class T>
concept HasDone = requires(T& t) {
    { t.Done() } -> std::convertible_to<bool>;
};

template <class T>
struct DoneWait : Wait {  // T is a reference to a named object, or a handle held by value
    explicit DoneWait(T&& awaited) : m_awaited(std::forward<T>(awaited)) {}
    bool Check() override { return m_awaited.Done(); }

private:
    T m_awaited;
};

struct ValueWait : Wait {  // awaits what Routine::Current has returned: a Wait until it is over, any other value for one frame
    explicit ValueWait(const Value& value) : m_wait(value.Holds<Wait*>() ? value.As<Wait*>() : &m_frame) {}
    ValueWait(const ValueWait&) = delete;
    bool Check() override { return m_wait->IsOver(); }
    bool AtEndOfFrame() const override { return m_wait->AtEndOfFrame(); }

private:
    NextFrame m_frame;
    Wait* m_wait;
};

class [[nodiscard]] Routine {
public:
    struct promise_type;
    Routine() = default;
    Routine(Routine&& other) noexcept;
    Routine& operator=(Routine&& other) noexcept;
    ~Routine() { Stop(); }

    // For wrappers: if the current wait is over, runs to the next one. Returns false at the end; passes exceptions on.
    bool Advance();
    Value Current() const;  // the value that the routine has yielded, else its current wait; either can be awaited
    bool Done() const { return !m_handle; }
    void Stop();
    bool AtEndOfFrame() const;

    static void StopOrphans();  // stops the routines of ended objects; call it before their memory is freed

private:
    explicit Routine(std::coroutine_handle<promise_type> handle);
    std::coroutine_handle<promise_type> m_handle;
};

struct RoutineWait : Wait {  // runs a routine inside another one
    explicit RoutineWait(Routine routine) : m_routine(std::move(routine)) {}
    bool Check() override;
    bool AtEndOfFrame() const override { return m_routine.AtEndOfFrame(); }
    void Rethrow() const {
        if (m_error) std::rethrow_exception(m_error);
    }

protected:
    Routine m_routine;

private:
    std::exception_ptr m_error;
};

// Runs in place of the routine that awaits it, and passes on the values that it yields.
struct DelegatedRoutine : RoutineWait {
    using RoutineWait::RoutineWait;
    Value Current() const override { return m_routine.Current(); }
};

template <class W>
struct Awaiter {
    W wait;
    bool await_ready() { return wait.IsOver(); }
    void await_suspend(std::coroutine_handle<Routine::promise_type> handle);
    void await_resume() {
        if constexpr (std::is_base_of_v<RoutineWait, W>) wait.Rethrow();
    }
};

struct Routine::promise_type {
    promise_type() { Link(); }
    template <class S, class... A>
        requires requires(S& s) {  // S is an Object; this form of the check allows the incomplete type of a lambda
            { s.self } -> std::same_as<const std::shared_ptr<Object*>&>;
        }
    promise_type(S& self, A&...) : object{self.self} {  // a routine that is a method ends with its object
        Link();
    }
    promise_type(const promise_type&) = delete;
    promise_type& operator=(const promise_type&) = delete;
    ~promise_type();

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    template <class W>
        requires(std::is_base_of_v<Wait, std::remove_cvref_t<W>>)
    Awaiter<std::remove_cvref_t<W>> await_transform(W&& w) {
        return {std::forward<W>(w)};
    }
    Awaiter<RoutineWait> await_transform(Routine&& routine) { return {RoutineWait(std::move(routine))}; }
    Awaiter<ValueWait> await_transform(const Value& value) {
        if (!value.Holds<Wait*>()) yielded = value;
        return {ValueWait(value)};
    }
    template <HasDone T>
        requires(!std::is_base_of_v<Wait, std::remove_cvref_t<T>> && !std::is_same_v<std::remove_cvref_t<T>, Routine>)
    Awaiter<DoneWait<T>> await_transform(T&& awaited) {
        return {DoneWait<T>(std::forward<T>(awaited))};
    }
    template <class T>
    Awaiter<NextFrame> yield_value(T&& value) {
        yielded = Value(std::forward<T>(value));
        return {NextFrame()};
    }
    bool IsOrphan() const { return object.self && !object; }

    Wait* wait = nullptr;
    Value yielded;
    std::exception_ptr error;
    RefBase object;
    Routine* owner = nullptr;  // the Routine that holds this coroutine; updated when it is moved
    bool running = false, stopRequested = false;
    promise_type *previous = nullptr, *next = nullptr;

private:
    void Link();
};

template <class W>
void Awaiter<W>::await_suspend(std::coroutine_handle<Routine::promise_type> handle) {
    handle.promise().wait = &wait;
}

// A handle of a started routine, with which others can wait for it or stop it.
class RoutineRef {
public:
    struct Run {
        Routine routine;
        bool stopped = false, stepping = false;
        bool Step();  // returns false at the end; logs exceptions
        void Stop();
    };
    RoutineRef() = default;
    explicit RoutineRef(std::shared_ptr<Run> run) : m_run(std::move(run)) {}
    bool Done() const { return !m_run || m_run->stopped || m_run->routine.Done(); }
    void Stop() const {
        if (m_run) m_run->Stop();
    }
    explicit operator bool() const { return !Done(); }
    friend bool operator==(const RoutineRef&, const RoutineRef&) = default;

private:
    std::shared_ptr<Run> m_run;
};

struct Routines {
    // Runs the routine to its first wait; `onCreated` receives the handle before that. To tie a routine to a node, use
    // Component::StartRoutine.
    static RoutineRef Start(Routine routine, FunctionRef<void(const RoutineRef&)> onCreated = [](const RoutineRef&) {});
    static void Step();  // once per frame
    static void StepEndOfFrame();
    static int Count();
    static void StopAll();
};
