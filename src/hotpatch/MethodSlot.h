#pragma once
#include "hotpatch/RefDelegateBridge.h"
#include "platform/base/Method.h"
#include "platform/script/Script.h"

// The static objects that HOTFIX creates: one for each method, with which a patch can replace it. See Hotfix.h.

// The part that does not depend on the method's types. Registers itself before main().
struct PatchSlot : Method {
    RefDelegateBridge* bridge = nullptr;  // null unless the method is replaced; the only member that an unpatched call reads
    bool generic = false;  // a method template, or a method of a class template; set by ListSlots
    using Method::Method;

protected:
    ~PatchSlot() = default;
};

// A slot with the names by which patches refer to it.
struct NamedSlot {
    std::string owner, name;  // "UI_BagPanel", "__Hotfix_Refresh_1"
    PatchSlot* slot;
};

std::vector<NamedSlot> ListSlots();  // slow

// The object on which a method is called. Empty for a static method.
struct This {
    This() = default;
    This(const void* p) : plain(p) {}
    This(const Object* p) : plain(p), object(p) {}
    const void* plain = nullptr;
    const Object* object = nullptr;  // set if its class derives from Object
};

// The argument array of a call. It returns to its pool even if the call throws.
class RefObjects {
public:
    RefObjects(const PatchSlot& slot, This me);  // adds the object, unless the method is static
    RefObjects(const RefObjects&) = delete;
    RefObjects& operator=(const RefObjects&) = delete;
    ~RefObjects();  // makes borrowed arguments unusable
    void Add(Value value);
    const Value* End() const { return objs.data() + objs.size(); }

    ObjectArray objs;  // the object and the arguments

private:
    std::size_t m_count = 0;
    std::shared_ptr<bool> m_over;  // true after the call; shared with borrowed arguments
};

// ---- Types of parameters
template <class T, class... Kinds>
inline constexpr bool IsOneOf = (std::is_same_v<T, Kinds> || ...);

// Whether a parameter of type A lends its argument to the replacement for the length of the call, instead of copying it: a
// reference to a record, list or document.
template <class A, class T = std::remove_cvref_t<A>>
inline constexpr bool IsBorrowedArgument =
    std::is_lvalue_reference_v<A> && !IsPlain<T> && !IsRef<T> && !IsPtr<T> && !std::is_pointer_v<T> && !std::is_same_v<T, Value>;

// Whether the argument can be passed to a script directly. A method with any other parameter needs the argument array.
template <class A, class T = std::remove_cvref_t<A>>
inline constexpr bool IsDirect = !IsOut<A> && (IsBorrowedArgument<A> || IsRef<T> || IsOneOf<T, bool, int, float, std::string>);

template <class A>
DirectArgument ToDirectArgument(const std::remove_reference_t<A>& a) {
    if constexpr (IsRef<std::remove_cvref_t<A>>) return {a.self.get(), false};
    else return {std::addressof(a), IsBorrowedArgument<A>};
}

// ---- Slots
// Calls the replacement of a method, and lets the method be called by name. Methods with the same signature share this code.
template <class R, class... A>
struct TypedSlot final : PatchSlot {
    static constexpr bool kCanCallDirectly = IsOneOf<R, void, bool, int, long, float, std::string> && (IsDirect<A> && ...);
    R (*method)(void* object, A... a);
    TypedSlot(const std::type_info& itsClass, const std::type_info& itsNameTag, R (*itsMethod)(void*, A...))
        : PatchSlot(itsClass, itsNameTag, SignatureOf<R, A...>::types), method(itsMethod) {}

    R Call(This me, std::remove_reference_t<A>&... a) {
        if constexpr (kCanCallDirectly) {
            const DirectArgument arguments[] = {ToDirectArgument<A>(a)..., {nullptr, false}};
            if (Value result; bridge->InvokeDirectly(*this, me, arguments, result)) {
                if constexpr (std::is_void_v<R>) return;
                else return result.template As<R>();
            }
        }
        auto call = bridge->shared_from_this();  // the slot may be cleared during the call
        RefObjects args(*this, me);
        (args.Add(Boxed<A>(a)), ...);
        const Value& result = call->Invoke(*this, args.objs);
        [[maybe_unused]] const Value* argument = args.End() - sizeof...(A);
        (CopyOut<A>(a, *argument++), ...);  // the replacement may have changed out arguments
        if constexpr (!std::is_void_v<R>) return result.template As<R>();
    }

    Value Run(void* object, Value* args) override {
        auto call = [this, object](A... a) -> R { return method(object, std::forward<A>(a)...); };
        return RunBoxed<R, decltype(call)&, A...>(call, args, std::index_sequence_for<A...>());
    }
};

// Returns the identifier of a class. Also registers its FIELDS, by using Registered.
template <class S>
const std::type_info& ClassOf() {
    if constexpr (HasFields<S>) (void)&Registered<S>::info;
    return PointerTo<S>;
}

template <auto M>
struct NameTag {};  // the name of this type contains the name of the method

// Holds the slot of one method. It is created before main(), because the body of the method refers to it.
template <auto M, class S, class Caller, class... A>
struct MethodSlot {
    using R = decltype((std::declval<S&>().*M)(std::declval<A>()...));
    static R Do(void* object, A... a) { return Caller()(*static_cast<S*>(object), std::forward<A>(a)...); }
    static inline TypedSlot<R, A...> slot{ClassOf<std::remove_const_t<S>>(), typeid(NameTag<M>), &Do};
};

template <auto M, class... A>  // for static methods
struct MethodSlot<M, void, void, A...> {
    using R = decltype(M(std::declval<A>()...));
    static R Do(void*, A... a) { return M(std::forward<A>(a)...); }
    static inline TypedSlot<R, A...> slot{PointerTo<void>, typeid(NameTag<M>), &Do};
};

// Holds the slot of a constructor.
template <class S, class... A>
struct CtorSlot {
    static void Do(void* object, A... a) {  // called by name, it creates a new object; it cannot run on an existing one
        if constexpr (std::is_base_of_v<Object, S> && !std::is_abstract_v<S> && std::is_constructible_v<S, A...>)
            if (!object) return void(Method::constructed = new S(std::forward<A>(a)...));
        throw std::bad_cast();
    }
    static inline TypedSlot<void, A...> slot{ClassOf<S>(), typeid(CtorSlot), &Do};
};

// Selects an overload of a method by the types of its parameters.
template <class S, class... A>
struct Overload {
    template <class R>
    static constexpr auto Of(R (S::*m)(A...)) {
        return m;
    }
};

template <class S, class... A>
struct Overload<const S, A...> {
    template <class R>
    static constexpr auto Of(R (S::*m)(A...) const) {
        return m;
    }
};

template <class... A>  // for static methods
struct Overload<void, A...> {
    template <class R>
    static constexpr auto Of(R (*m)(A...)) {
        return m;
    }
};
