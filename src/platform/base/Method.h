#pragma once
#include <span>

#include "platform/base/Fields.h"

// ---- Passing arguments and results as Values
// How an argument is passed depends on the type of its parameter. Plain values are copied. A non-const reference to a plain value
// or to a Ref is an out argument, whose new value is taken back. Objects are passed by reference.

// Whether a parameter of type A takes an out argument.
template <class A>
inline constexpr bool IsOut = false;
template <class T>
inline constexpr bool IsOut<T&> = !std::is_const_v<T> && (IsPlain<T> || IsRef<T>);

// The type in which the result of a method is passed. If the method returns int&, that is int.
template <class R>
using Result = std::conditional_t<IsOut<R>, std::remove_reference_t<R>, R>;

// Packs an argument for a parameter of type A.
template <class A>
Value Boxed(std::remove_reference_t<A>& a) {
    using D = std::remove_cvref_t<A>;
    if constexpr (std::is_same_v<D, Value>) return a;
    else if constexpr (IsOut<A>) return Value::Own(RefOutParam<D>{a});
    else if constexpr (std::is_pointer_v<D> || IsRef<D> || IsPtr<D>) return Value::Refer(a);
    else if constexpr (IsPlain<D>) return Value::Own(a);
    else if constexpr (std::is_lvalue_reference_v<A>) return Value::Refer(&a);
    else return Value::Own(std::move(a));  // safe to move: no caller uses the argument afterwards
}

// Unpacks what Boxed<A> has returned.
template <class A>
decltype(auto) Unbox(const Value& v) {
    if constexpr (IsOut<A>) return (v.As<RefOutParam<std::remove_reference_t<A>>&>().value);
    else return v.As<A>();
}

// After the call: copies the new value of an out argument back to the caller's variable. Does nothing for other arguments.
template <class A>
void CopyOut(std::remove_reference_t<A>& a, const Value& v) {
    if constexpr (IsOut<A>) a = Unbox<A>(v);
}

// The type that a pointer, Ref or Ptr points to, or else the type itself.
template <class D>
struct Pointee {
    using Type = D;
};

template <class T>
struct Pointee<T*> {
    using Type = T;
};

template <class T>
struct Pointee<Ref<T>> {
    using Type = T;
};

template <class T>
struct Pointee<Ptr<T>> {
    using Type = T;
};

// The Value::type of what Boxed<A> returns.
template <class A>
inline constexpr const std::type_info& BoxedType = PointerTo<typename Pointee<std::remove_cvref_t<A>>::Type>;
template <class T>
    requires IsOut<T&>
inline constexpr const std::type_info& BoxedType<T&> = PointerTo<RefOutParam<T>>;

// ---- Methods that can be called by name
// A method that templates, animation clips and scripts can call by name. Registers itself before main().
struct Method {
    // `self`: PointerTo its class, or PointerTo<void> for a static method. `nameTag`: a type whose name contains the method's.
    const std::type_info &self, &nameTag;
    std::span<const std::type_info* const> types;  // the Value::type of the result, then of each argument
    const char* name = nullptr;  // null: see ReadMethodName(nameTag)
    Method* next;
    static inline constinit Method* first = nullptr;

    Method(const std::type_info& itsClass, const std::type_info& itsNameTag, std::span<const std::type_info* const> itsTypes,
           const char* itsName = nullptr)
        : self(itsClass), nameTag(itsNameTag), types(itsTypes), name(itsName), next(first) {
        first = this;
    }

    Value Invoke(const Value& object, std::span<Value> args);  // throws if the number or types of the arguments are wrong
    Object* Make(std::span<Value> args);  // calls a constructor; throws if its class cannot be instantiated
    static inline Object* constructed = nullptr;  // passes the new object from the constructor to Make
    int ParameterCount() const { return static_cast<int>(types.size()) - 1; }

protected:
    ~Method() = default;
    virtual Value Run(void* object, Value* args) = 0;
};

// The names of a class and its method: "UI_BagPanel", "Refresh". The name of a constructor is ".ctor".
struct MethodName {
    std::string owner, method;
};

const MethodName& ReadMethodName(const std::type_info& nameTag);
const std::string& FullName(const std::type_info& pointer);  // the name that patches use for a type: "System.Int32"
std::string MethodKey(const Method& method);  // the sort key of overloads: "System.Int32(System.Int32,Bag,)"

// Finds the methods with this name, those of the object's own class before those of its base classes.
std::vector<Method*> FindMethods(const std::type_info& objectClass, std::string_view name);
std::vector<Method*> FindMethodsOf(const std::type_info& pointer, std::string_view name);  // the class as PointerTo<T>

// Calls the overload that accepts the most arguments. Surplus arguments are dropped, numbers are converted. Returns nothing if
// the object has no method with this name; throws if no overload accepts the arguments.
std::optional<Value> CallNamed(Object& object, std::string_view name, const Args& args);

// Converts the arguments to the types of the parameters. Returns nothing if the method does not accept them.
std::optional<std::vector<Value>> ConvertArguments(const Method& method, std::span<const Value> args);

// Converts a value to the wanted type, given as PointerTo<T>. Throws std::bad_cast if it does not fit, such as 1.5 for an int.
Value ConvertTo(const std::type_info& wanted, const Value& value);

// ---- Registering methods
// The Method::types of a method with this result and these parameters.
template <class R, class... A>
struct SignatureOf {
    static constexpr const std::type_info* types[] = {&BoxedType<Result<R>>, &BoxedType<A>...};
};

template <class... A>
class Slot;

template <class T>
inline constexpr bool IsCallback = false;
template <class F>
inline constexpr bool IsCallback<std::function<F>> = true;
template <class... A>
inline constexpr bool IsCallback<Slot<A...>> = true;

// Where a parameter takes a callback, nil or null stands for an empty one.
template <class A>
void FillMissingCallback(Value& v) {
    if constexpr (IsCallback<std::remove_cvref_t<A>>)
        if (!v) v = Value::Own(std::remove_cvref_t<A>());
}

// Calls a function of type R(A...) with packed arguments, and packs its result.
template <class R, class F, class... A, std::size_t... I>
Value RunBoxed(F&& call, [[maybe_unused]] Value* args, std::index_sequence<I...>) {
    (FillMissingCallback<A>(args[I]), ...);
    if constexpr (std::is_void_v<R>) {
        call(Unbox<A>(args[I])...);
        return {};
    } else {
        R result = call(Unbox<A>(args[I])...);
        return Boxed<Result<R>>(result);
    }
}

// A method of a platform class listed in METHODS, or a free function that acts as one and takes the object first.
template <auto M, class S, class R, class... A>
struct NamedMethodOf : Method {
    explicit NamedMethodOf(const char* itsName)
        : Method(PointerTo<S>, typeid(NamedMethodOf), SignatureOf<R, A...>::types, itsName) {}
    Value Run(void* object, Value* args) final {
        auto call = [object](A... a) -> R { return std::invoke(M, *static_cast<S*>(object), std::forward<A>(a)...); };
        return RunBoxed<R, decltype(call)&, A...>(call, args, std::index_sequence_for<A...>());
    }
};

// NamedMethodOf with the class, result and parameters taken from M.
template <auto M>
struct NamedMethod;

template <class S, class R, class... A, R (S::*M)(A...)>
struct NamedMethod<M> final : NamedMethodOf<M, S, R, A...> {
    using NamedMethodOf<M, S, R, A...>::NamedMethodOf;
};

template <class S, class R, class... A, R (S::*M)(A...) const>
struct NamedMethod<M> final : NamedMethodOf<M, S, R, A...> {
    using NamedMethodOf<M, S, R, A...>::NamedMethodOf;
};

template <class S, class R, class... A, R (*M)(S&, A...)>
struct NamedMethod<M> final : NamedMethodOf<M, S, R, A...> {
    using NamedMethodOf<M, S, R, A...>::NamedMethodOf;
};

// METHODS(Class, Open, Close) lists the methods of a platform class that templates and scripts can call. The client's classes
// use HOTFIX instead. As with FIELDS, files that only include the class do not pay for it.
#define METHODS(Class, ...)                                        \
    using MethodsOwner_ = Class;                                   \
    template <class Self_>                                         \
    static std::span<Method* const> Methods_() {                   \
        static Method* const all[] = {M_EACH(Self_, __VA_ARGS__)}; \
        return all;                                                \
    }
#define M_EACH(Class, ...) M_EXPAND(M_NEXT(Class, __VA_ARGS__))
#define M_NEXT(Class, method, ...) new NamedMethod<&Class::method>(#method) __VA_OPT__(, M_AGAIN M_PARENS(Class, __VA_ARGS__))
#define M_AGAIN() M_NEXT
#define M_PARENS ()
#define M_EXPAND(...) M_EXPAND3(M_EXPAND3(M_EXPAND3(__VA_ARGS__)))
#define M_EXPAND3(...) M_EXPAND2(M_EXPAND2(M_EXPAND2(__VA_ARGS__)))
#define M_EXPAND2(...) M_EXPAND1(M_EXPAND1(M_EXPAND1(__VA_ARGS__)))
#define M_EXPAND1(...) __VA_ARGS__
