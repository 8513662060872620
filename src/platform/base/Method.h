#pragma once
#include <span>

#include "platform/base/Fields.h"

// What travels in an argument list, by the type as declared: a plain value is copied; a T& with a plain T, or a
// Ref<T>&, is an out or ref argument; everything else is an object, referred to.
template <class A>
inline constexpr bool IsOut = false;
template <class T>
inline constexpr bool IsOut<T&> = !std::is_const_v<T> && (IsPlain<T> || IsRef<T>);
template <class R>
using Result = std::conditional_t<IsOut<R>, std::remove_reference_t<R>, R>;  // a returned int& is only read

template <class A>
Value Boxed(std::remove_reference_t<A>& a) {
    using D = std::remove_cvref_t<A>;
    if constexpr (std::is_same_v<D, Value>) return a;
    else if constexpr (IsOut<A>) return Value::Own(RefOutParam<D>{a});
    else if constexpr (std::is_pointer_v<D> || IsRef<D> || IsPtr<D>) return Value::Refer(a);
    else if constexpr (IsPlain<D>) return Value::Own(a);
    else if constexpr (std::is_lvalue_reference_v<A>) return Value::Refer(&a);
    else return Value::Own(std::move(a));  // the body is skipped: nobody else needs it
}
template <class A>
decltype(auto) Unbox(const Value& v) {
    if constexpr (IsOut<A>) return (v.As<RefOutParam<std::remove_reference_t<A>>&>().value);
    else return v.As<A>();
}
template <class A>
void TakeBack(std::remove_reference_t<A>& a, const Value& v) {
    if constexpr (IsOut<A>) a = Unbox<A>(v);
}
template <class D>
struct Thing {
    using Type = D;
};
template <class T>
struct Thing<T*> {
    using Type = T;
};
template <class T>
struct Thing<Ref<T>> {
    using Type = T;
};
template <class T>
struct Thing<Ptr<T>> {
    using Type = T;
};
template <class A>
inline constexpr const std::type_info& BoxedAs =
    PointerTo<typename Thing<std::remove_cvref_t<A>>::Type>;  // the Value::type that Boxed<A> makes
template <class T>
    requires IsOut<T&>
inline constexpr const std::type_info& BoxedAs<T&> = PointerTo<RefOutParam<T>>;

// Something that templates, clips and scripts call by name. Linked before main().
struct Method {
    const std::type_info &self, &site;  // PointerTo its class (void: static); a type whose text tells the name
    std::span<const std::type_info* const> types;  // Value::type of the result and of each argument
    const char* name = nullptr;  // where it is known without reading `site`
    Method* next;
    static inline constinit Method* first = nullptr;

    Method(const std::type_info& itsClass, const std::type_info& at, std::span<const std::type_info* const> t,
           const char* itsName = nullptr)
        : self(itsClass), site(at), types(t), name(itsName), next(first) {
        first = this;
    }
    Value Invoke(const Value& object, std::span<Value> args);  // wrong count or type: throws
    Object* Make(std::span<Value> args);  // a constructor's; throws when its class cannot be made
    static inline Object* made = nullptr;  // by the constructor that is now called
    int Parameters() const { return static_cast<int>(types.size()) - 1; }

protected:
    ~Method() = default;
    virtual Value Run(void* object, Value* args) = 0;
};

// The class and the method that a site belongs to: "UI_BagPanel", "Refresh"; ".ctor" for a constructor.
struct SiteName {
    std::string owner, method;
};
const SiteName& ReadSite(const std::type_info& site);
const std::string& FullName(const std::type_info& pointer);  // as patches know it: "System.Int32"
std::string MethodKey(const Method& method);  // "System.Int32(System.Int32,Bag,)": orders overloads of equal length

// The methods of that name which an object has, its own class's before its bases'.
std::vector<Method*> FindMethods(const std::type_info& objectClass, std::string_view name);
std::vector<Method*> FindMethodsOf(const std::type_info& pointer, std::string_view name);  // of any class: PointerTo<T>
// Calls the one that takes most of the arguments; a number becomes the kind that the parameter asks for.
// Empty when the object has no such method; throws when none of that name can take them.
std::optional<Value> CallNamed(Object& object, std::string_view name, const Args& args);

// The arguments as the method wants them, or nothing when it does not take them.
std::optional<std::vector<Value>> Fitting(const Method& method, std::span<const Value> args);
// Number to number, text to text; throws std::bad_cast when it cannot be told without loss of meaning.
Value ConvertTo(const std::type_info& wanted, const Value& value);

template <class R, class... A>
struct SignatureOf {
    static constexpr const std::type_info* types[] = {&BoxedAs<Result<R>>, &BoxedAs<A>...};
};
template <class... A>
class Slot;
template <class T>
inline constexpr bool IsCallback = false;
template <class F>
inline constexpr bool IsCallback<std::function<F>> = true;
template <class... A>
inline constexpr bool IsCallback<Slot<A...>> = true;
template <class A>
void FillIn(Value& v) {  // who has no callback passes nothing
    if constexpr (IsCallback<std::remove_cvref_t<A>>)
        if (!v) v = Value::Own(std::remove_cvref_t<A>());
}
template <class R, class F, class... A, std::size_t... I>
Value RunBoxed(F&& call, [[maybe_unused]] Value* args, std::index_sequence<I...>) {
    (FillIn<A>(args[I]), ...);
    if constexpr (std::is_void_v<R>) {
        call(Unbox<A>(args[I])...);
        return {};
    } else {
        R result = call(Unbox<A>(args[I])...);
        return Boxed<Result<R>>(result);
    }
}

// One method of a platform class, named in its METHODS, or a function that serves as one: its first parameter is the object.
template <auto M, class S, class R, class... A>
struct NamedMethodOf : Method {
    explicit NamedMethodOf(const char* itsName)
        : Method(PointerTo<S>, typeid(NamedMethodOf), SignatureOf<R, A...>::types, itsName) {}
    Value Run(void* object, Value* args) final {
        auto call = [object](A... a) -> R { return std::invoke(M, *static_cast<S*>(object), std::forward<A>(a)...); };
        return RunBoxed<R, decltype(call)&, A...>(call, args, std::index_sequence_for<A...>());
    }
};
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

// METHODS(Class, Open, Close): what templates and scripts may call on a class of the platform. The client's classes
// have HOTFIX for that. Like FIELDS it costs a file that only includes the class nothing.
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
