#pragma once
#include "platform/base/Event.h"
#include "platform/base/Method.h"
#include "platform/script/ScriptDomain.h"

// Wraps a script's function as a std::function. Logs its errors instead of throwing them, as callers do not expect a script.
template <class R, class... A>
std::function<R(A...)> ToFunction(const ScriptFunction& function) {
    if (!function.Reference()) return nullptr;
    return [function](A... a) -> R {
        Value result;
        auto over = std::make_shared<bool>(false);  // makes borrowed arguments unusable after the call
        Guarded([&] {
            std::array<Value, sizeof...(A)> arguments{Boxed<A>(a)...};
            for (Value& argument : arguments) argument.ExpireWhen(over);
            result = function.Invoke(arguments, &BoxedType<R>);
        });
        *over = true;
        if constexpr (!std::is_void_v<R>) return result ? result.template As<R>() : R{};
    };
}

// The opposite direction: scripts call a callback that they receive from C++ with callback:Call(…). Each callbackMethod registers
// itself before main().
template <class F, class R, class... A>
R InvokeCallback(F& callback, A... a) {
    if constexpr (requires { callback.Call(std::forward<A>(a)...); }) return callback.Call(std::forward<A>(a)...);
    else return callback(std::forward<A>(a)...);
}

template <class F, class R, class... A>
inline NamedMethod<static_cast<R (*)(F&, A...)>(&InvokeCallback<F, R, A...>)> callbackMethod{"Call"};
Object* CallbackOwner(const ScriptFunction& function);  // the owner for callbacks of this function's domain
void AddConverter(ScriptState& state, const std::type_info& type, Value (*make)(const ScriptFunction&),
                  void (*assign)(void*, const ScriptFunction&));

// Registers how a script's function becomes a std::function or a Slot with this signature, and how it subscribes to an Event.
// Each converter has one function that makes a new callback, and one that assigns it to a field.
template <class R, class... A>
void RegisterSignature(ScriptState& state, R (*)(A...)) {
    using Function = std::function<R(A...)>;
    using Callback = Slot<R(A...)>;
    (void)&callbackMethod<Function, R, A...>;  // only variables that are used somewhere exist and register themselves
    (void)&callbackMethod<Callback, R, A...>;
    AddConverter(
        state, PointerTo<Function>, [](const ScriptFunction& function) { return Value::Own(ToFunction<R, A...>(function)); },
        [](void* field, const ScriptFunction& function) { *static_cast<Function*>(field) = ToFunction<R, A...>(function); });
    static constexpr auto slot = [](const ScriptFunction& function) {
        return function.Reference() ? Callback(CallbackOwner(function), ToFunction<R, A...>(function)) : Callback();
    };
    AddConverter(
        state, PointerTo<Callback>, [](const ScriptFunction& function) { return Value::Own(slot(function)); },
        [](void* field, const ScriptFunction& function) { *static_cast<Callback*>(field) = slot(function); });
    if constexpr (std::is_void_v<R>) {
        (void)&callbackMethod<Slot<A...>, R, A...>;
        AddConverter(
            state, PointerTo<Slot<A...>>,
            [](const ScriptFunction& function) {
                return Value::Own(Slot<A...>(CallbackOwner(function), ToFunction<R, A...>(function)));
            },
            [](void* field, const ScriptFunction& function) {
                auto& callback = *static_cast<Slot<A...>*>(field);
                if (function.Reference()) callback.Set(CallbackOwner(function), ToFunction<R, A...>(function));
                else callback.Clear();
            });
        AddConverter(state, PointerTo<Event<A...>>, nullptr, [](void* field, const ScriptFunction& function) {
            auto& event = *static_cast<Event<A...>*>(field);
            if (function.Reference()) event.Subscribe(CallbackOwner(function), ToFunction<R, A...>(function));
            else event.Clear();
        });
    }
}

template <class F>
void ScriptDomain::RegisterCallback() {
    RegisterSignature(*m_state, static_cast<F*>(nullptr));
}
