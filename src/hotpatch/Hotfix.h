#pragma once
#include "hotpatch/RefDelegateBridge.h"
#include "platform/base/Method.h"
#include "platform/script/Script.h"

// HOTFIX is the first line of every method of the client's classes. It lets a patch replace the method while the client runs,
// and lets templates, animation clips and scripts call it by name. Do not use it in the platform, lambdas or plain records.
//
//     void UI_BagPanel::Refresh(int tab) {
//         HOTFIX(Refresh, tab);
//
// Use it in .cpp files only: every file that includes an inline method would have to compile it. Initialise out parameters
// before this line, as a replacement may leave them unchanged.
//
// The line expands to
//
//     using Slot_ = MethodSlot<&UI_BagPanel::Refresh, UI_BagPanel, …, int>;
//     if (Slot_::slot.bridge) [[unlikely]] return Slot_::slot.Call(this, tab);
//
// where `slot` is a static object that describes the method, and `bridge` is null unless a patch has replaced the method.

struct PatchSlot : Method {  // one per method; registers itself before main()
    RefDelegateBridge* bridge = nullptr;  // null unless the method is replaced; the only member that an unpatched call reads
    bool generic = false;  // a method template, or a method of a class template; set by ListSlots
    using Method::Method;

protected:
    ~PatchSlot() = default;
};

struct This {  // the object of a call; `object` is set if its class derives from Object
    This() = default;
    This(const void* p) : plain(p) {}
    This(const Object* p) : plain(p), object(p) {}
    const void* plain = nullptr;
    const Object* object = nullptr;
};
class RefObjects {  // the argument array of a call; returns to its pool even if the call throws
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
    std::shared_ptr<bool> m_over;
};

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

template <class S>
const std::type_info& ClassOf() {  // also registers the FIELDS of the class, by using Registered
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
template <auto M, class... A>
struct MethodSlot<M, void, void, A...> {  // a static method
    using R = decltype(M(std::declval<A>()...));
    static R Do(void*, A... a) { return M(std::forward<A>(a)...); }
    static inline TypedSlot<R, A...> slot{PointerTo<void>, typeid(NameTag<M>), &Do};
};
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
template <class... A>
struct Overload<void, A...> {
    template <class R>
    static constexpr auto Of(R (*m)(A...)) {
        return m;
    }
};

consteval bool SameName(std::string_view written, std::string_view function) {  // ignores template arguments: "Child<T>", "Child"
    if (written.starts_with("template ")) written.remove_prefix(9);
    return written.substr(0, written.find('<')) == function;
}

#define HOTFIX(method, ...)                                                      \
    using Self_ = std::remove_pointer_t<decltype(this)>;                         \
    HF_FIND(Self_, Self_, HF_CALLER(method), method __VA_OPT__(, ) __VA_ARGS__); \
    HF_IF return HF_CALL(this __VA_OPT__(, ) __VA_ARGS__)
#define HOTFIX_STATIC(Class, method, ...)                          \
    HF_FIND(Class, void, void, method __VA_OPT__(, ) __VA_ARGS__); \
    HF_IF return HF_CALL({} __VA_OPT__(, ) __VA_ARGS__)
#define HOTFIX_ROUTINE(method, ...)                                              \
    using Self_ = std::remove_pointer_t<decltype(this)>;                         \
    HF_FIND(Self_, Self_, HF_CALLER(method), method __VA_OPT__(, ) __VA_ARGS__); \
    HF_IF {                                                                      \
        DelegatedRoutine routine_(HF_CALL(this __VA_OPT__(, ) __VA_ARGS__));     \
        co_await std::move(routine_);                                            \
        co_return;                                                               \
    }
#define HOTFIX_CTOR(...)                                                                 \
    using Slot_ = CtorSlot<std::remove_pointer_t<decltype(this)> HF_TYPES(__VA_ARGS__)>; \
    HF_IF HF_CALL(this __VA_OPT__(, ) __VA_ARGS__)

#define HF_FIND(Class, Object, Caller, method, ...)                            \
    static_assert(SameName(#method, __func__), "HOTFIX names another method"); \
    using Slot_ = MethodSlot<Overload<Object HF_TYPES(__VA_ARGS__)>::Of(&Class::method), Object, Caller HF_TYPES(__VA_ARGS__)>
// Calls this method and not one that overrides it, which has a slot of its own.
#define HF_CALLER(method) \
    decltype([](Self_& me, auto&&... a) -> decltype(auto) { return me.Self_::method(std::forward<decltype(a)>(a)...); })
#define HF_IF if (Slot_::slot.bridge) [[unlikely]]
#define HF_CALL(...) Slot_::slot.Call(__VA_ARGS__)
// HF_TYPES(a, b) expands to `, decltype(a), decltype(b)`, for up to 16 parameters.
#define HF_TYPES(...)                                                                                                          \
    __VA_OPT__(HF_PICK(__VA_ARGS__, HF_16, HF_15, HF_14, HF_13, HF_12, HF_11, HF_10, HF_9, HF_8, HF_7, HF_6, HF_5, HF_4, HF_3, \
                       HF_2, HF_1)(__VA_ARGS__))
#define HF_PICK(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, macro, ...) macro
#define HF_1(a) , decltype(a)
#define HF_2(a, ...) , decltype(a) HF_1(__VA_ARGS__)
#define HF_3(a, ...) , decltype(a) HF_2(__VA_ARGS__)
#define HF_4(a, ...) , decltype(a) HF_3(__VA_ARGS__)
#define HF_5(a, ...) , decltype(a) HF_4(__VA_ARGS__)
#define HF_6(a, ...) , decltype(a) HF_5(__VA_ARGS__)
#define HF_7(a, ...) , decltype(a) HF_6(__VA_ARGS__)
#define HF_8(a, ...) , decltype(a) HF_7(__VA_ARGS__)
#define HF_9(a, ...) , decltype(a) HF_8(__VA_ARGS__)
#define HF_10(a, ...) , decltype(a) HF_9(__VA_ARGS__)
#define HF_11(a, ...) , decltype(a) HF_10(__VA_ARGS__)
#define HF_12(a, ...) , decltype(a) HF_11(__VA_ARGS__)
#define HF_13(a, ...) , decltype(a) HF_12(__VA_ARGS__)
#define HF_14(a, ...) , decltype(a) HF_13(__VA_ARGS__)
#define HF_15(a, ...) , decltype(a) HF_14(__VA_ARGS__)
#define HF_16(a, ...) , decltype(a) HF_15(__VA_ARGS__)

struct NamedSlot {
    std::string owner, name;  // "UI_BagPanel", "__Hotfix_Refresh_1"
    PatchSlot* slot;
};
std::vector<NamedSlot> ListSlots();  // slow
