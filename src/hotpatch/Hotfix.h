#pragma once
#include "hotpatch/MethodSlot.h"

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
#define HOTFIX(method, ...)                                                      \
    using Self_ = std::remove_pointer_t<decltype(this)>;                         \
    HF_FIND(Self_, Self_, HF_CALLER(method), method __VA_OPT__(, ) __VA_ARGS__); \
    HF_IF return HF_CALL(this __VA_OPT__(, ) __VA_ARGS__)

// The same for static methods: HOTFIX_STATIC(Global, GetString, id);
#define HOTFIX_STATIC(Class, method, ...)                          \
    HF_FIND(Class, void, void, method __VA_OPT__(, ) __VA_ARGS__); \
    HF_IF return HF_CALL({} __VA_OPT__(, ) __VA_ARGS__)

// The same for methods that are coroutines.
#define HOTFIX_ROUTINE(method, ...)                                              \
    using Self_ = std::remove_pointer_t<decltype(this)>;                         \
    HF_FIND(Self_, Self_, HF_CALLER(method), method __VA_OPT__(, ) __VA_ARGS__); \
    HF_IF {                                                                      \
        DelegatedRoutine routine_(HF_CALL(this __VA_OPT__(, ) __VA_ARGS__));     \
        co_await std::move(routine_);                                            \
        co_return;                                                               \
    }

// The last line of a constructor. A patch cannot replace the constructor, but runs after it.
#define HOTFIX_CTOR(...)                                                                 \
    using Slot_ = CtorSlot<std::remove_pointer_t<decltype(this)> HF_TYPES(__VA_ARGS__)>; \
    HF_IF HF_CALL(this __VA_OPT__(, ) __VA_ARGS__)

// ---- Parts of the macros above

// Ignores template arguments: "Child<T>" is the same as "Child".
consteval bool SameName(std::string_view written, std::string_view function) {
    constexpr std::string_view kTemplate = "template ";
    if (written.starts_with(kTemplate)) written.remove_prefix(kTemplate.size());
    return written.substr(0, written.find('<')) == function;
}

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
