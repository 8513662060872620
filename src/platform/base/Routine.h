#pragma once
#include <coroutine>
#include <exception>
#include <memory>

#include "platform/base/Clock.h"
#include "platform/base/FunctionRef.h"
#include "platform/base/Value.h"

// Long work in steps. A routine begins when it is started on a component or awaited by another, runs to its first wait
// at once, and is asked once per frame from then on.
//
// g++ 12 destroys some temporaries twice: inside a co_await or co_yield no lambda that captures by copy and no
// brace-built struct or list. Put it into a named variable first.

struct Wait {  // what a routine waits for
    virtual ~Wait() = default;
    bool Ask() { return m_over || (m_over = Over()); }  // once over, always over
    virtual bool AtEndOfFrame() const { return false; }
    virtual Value Last() const { return Value::Refer(this); }  // see Routine

protected:
    virtual bool Over() = 0;

private:
    bool m_over = false;
};

struct NextFrame : Wait {
    bool Over() override { return Clock::frame > m_from; }

private:
    std::int64_t m_from = Clock::frame;
};
struct EndOfFrame : Wait {
    bool Over() override { return now; }
    bool AtEndOfFrame() const override { return true; }
    static inline bool now = false;
};
struct Seconds : Wait {  // game time
    explicit Seconds(double seconds) : m_end(Clock::time + seconds) {}
    bool Over() override { return Clock::time >= m_end; }

private:
    double m_end;
};
struct RealSeconds : Wait {
    explicit RealSeconds(double seconds) : m_end(Clock::realTime + seconds) {}
    bool Over() override { return Clock::realTime >= m_end; }

private:
    double m_end;
};
template <class F>
struct ConditionWait : Wait {
    static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<F>,
                  "name the condition in a variable first, then wait on it");
    ConditionWait(F&& f, bool wanted) : m_ask(std::forward<F>(f)), m_wanted(wanted) {}
    bool Over() override { return static_cast<bool>(m_ask()) == m_wanted; }

private:
    F m_ask;
    bool m_wanted;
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
struct DoneWait : Wait {  // T: a reference to something named, or a handle by value
    explicit DoneWait(T&& thing) : m_thing(std::forward<T>(thing)) {}
    bool Over() override { return m_thing.Done(); }

private:
    T m_thing;
};
struct ValueWait : Wait {  // what another routine handed out: its wait, or a value, which takes a frame
    explicit ValueWait(const Value& value) : m_wait(value.Holds<Wait*>() ? value.As<Wait*>() : &m_frame) {}
    ValueWait(const ValueWait&) = delete;
    bool Over() override { return m_wait->Ask(); }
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

    // For wrappers: runs on to the next wait if the present one is over. False at its end; lets its error through.
    bool Advance();
    Value Last() const;  // its present wait, or the value that it handed out; can be awaited
    bool Done() const { return !m_handle; }
    void Stop();
    bool AtEndOfFrame() const;

    static void StopOrphans();  // those whose own object has ended, before its memory goes

private:
    explicit Routine(std::coroutine_handle<promise_type> handle);
    std::coroutine_handle<promise_type> m_handle;
};

struct RoutineWait : Wait {  // a routine inside another
    explicit RoutineWait(Routine routine) : m_routine(std::move(routine)) {}
    bool Over() override;
    bool AtEndOfFrame() const override { return m_routine.AtEndOfFrame(); }
    void Rethrow() const {
        if (m_error) std::rethrow_exception(m_error);
    }

protected:
    Routine m_routine;

private:
    std::exception_ptr m_error;
};
struct Instead : RoutineWait {  // one that does the work of the one that awaits it, and so hands out its values
    using RoutineWait::RoutineWait;
    Value Last() const override { return m_routine.Last(); }
};

template <class W>
struct Awaiter {
    W wait;
    bool await_ready() { return wait.Ask(); }
    void await_suspend(std::coroutine_handle<Routine::promise_type> handle);
    void await_resume() {
        if constexpr (std::is_base_of_v<RoutineWait, W>) wait.Rethrow();
    }
};

struct Routine::promise_type {
    promise_type() { Link(); }
    template <class S, class... A>
        requires requires(S& s) {  // an Object; asked so that the unfinished type of a lambda is none
            { s.self } -> std::same_as<const std::shared_ptr<Object*>&>;
        }
    promise_type(S& self, A&...) : object{self.self} {  // a method's routine ends with its object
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
        if (!value.Holds<Wait*>()) handedOut = value;
        return {ValueWait(value)};
    }
    template <HasDone T>
        requires(!std::is_base_of_v<Wait, std::remove_cvref_t<T>> && !std::is_same_v<std::remove_cvref_t<T>, Routine>)
    Awaiter<DoneWait<T>> await_transform(T&& thing) {
        return {DoneWait<T>(std::forward<T>(thing))};
    }
    template <class T>
    Awaiter<NextFrame> yield_value(T&& value) {
        handedOut = Value(std::forward<T>(value));
        return {NextFrame()};
    }
    bool Orphan() const { return object.self && !object; }

    Wait* wait = nullptr;
    Value handedOut;
    std::exception_ptr error;
    RefBase object;
    Routine* owner = nullptr;  // follows it when it is moved
    bool running = false, stopAfterwards = false;
    promise_type *previous = nullptr, *next = nullptr;

private:
    void Link();
};
template <class W>
void Awaiter<W>::await_suspend(std::coroutine_handle<Routine::promise_type> handle) {
    handle.promise().wait = &wait;
}

// A started routine, to wait on or to stop.
class RoutineRef {
public:
    struct Run {
        Routine routine;
        bool stopped = false, stepping = false;
        bool Step();  // false when it is over; logs what it throws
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
    // Runs it to its first wait; `made` gets its handle before that. Component::StartRoutine ties it to a node.
    static RoutineRef Start(Routine routine, FunctionRef<void(const RoutineRef&)> made = [](const RoutineRef&) {});
    static void Step();  // once per frame
    static void StepEndOfFrame();
    static int Count();
    static void StopAll();
};
