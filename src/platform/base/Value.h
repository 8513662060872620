#pragma once
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <optional>
#include <vector>

#include "platform/base/Object.h"

template <class T>
inline constexpr bool IsCopyable = std::is_copy_constructible_v<T>;
template <class T>
inline constexpr bool IsCopyable<std::vector<T>> = IsCopyable<T>;

template <class T>
inline constexpr const std::type_info& PointerTo = typeid(std::remove_const_t<T>*);  // identifies T, which may be incomplete

template <class T>
struct RefOutParam {  // holds an out or ref argument during a call
    T value;
};

template <class T>
inline constexpr bool IsRefOutParam = false;
template <class T>
inline constexpr bool IsRefOutParam<RefOutParam<T>> = true;

// A value of any type. It owns or shares its content, refers weakly to an Object, or borrows something for the length of a call.
class Value {
public:
    Value() = default;
    Value(const char* text) : Value(Own(std::string(text))) {}
    template <class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, Value> && !std::is_convertible_v<T, const char*>)
    Value(T&& x) : Value(Make(std::forward<T>(x))) {
        static_assert(!std::is_same_v<std::remove_cvref_t<T>, std::size_t>,
                      "cast a size to int or int64_t, which readers expect");
    }

    template <class T>
    static Value Own(T&& x) {  // copies or moves x: a number, text, list or document
        using D = std::remove_cvref_t<T>;
        static_assert(std::is_constructible_v<D, T>,
                      "this cannot be copied: read a message's member first, as msg[\"id\"].As<int>()");
        Value v;
        v.type = &PointerTo<D>;
        if constexpr (std::is_enum_v<D>) v.m_underlying = &PointerTo<std::underlying_type_t<D>>;
        if constexpr (std::is_trivially_copyable_v<D> && sizeof(D) <= sizeof v.m_inline && alignof(D) <= 8 && !IsRefOutParam<D>) {
            v.m_storage = Inline;
            std::memcpy(v.m_inline, &x, sizeof(D));
        } else {
            auto box = std::make_shared<D>(std::forward<T>(x));
            v.m_storage = Owned;
            v.m_object = box.get();
            v.m_lifetime = std::move(box);
        }
        return v;
    }
    template <class T>
    static Value Refer(T* x) {
        return Refer(PointerTo<T>, x);
    }
    template <class T>
    static Value Refer(const Ref<T>& x) {
        return Refer(PointerTo<T>, x);
    }
    template <class T>
    static Value Refer(const Ptr<T>& x) {  // shares the ownership
        return Share(PointerTo<T>, std::const_pointer_cast<std::remove_const_t<T>>(x.SharedPtr()));
    }
    static Value Refer(const std::type_info& type, const RefBase& x);
    static Value Refer(const std::type_info& type, const void* x);
    static Value Share(const std::type_info& type, std::shared_ptr<void> x);
    void ExpireWhen(const std::shared_ptr<bool>& expired);  // for a borrowed value: reading it throws once *expired is true
    // Makes a borrowed value a part of `owner`. The part becomes invalid when the owner does; an owner that is no Object is kept
    // alive by its parts.
    void MakePartOf(const Value& owner);

    // Reads the value as T: a copy, or moved out if T cannot be copied. T& refers to the stored value itself. T*, Ref<T> and
    // Ptr<T> are empty if the Value is. Throws std::bad_cast if the types do not match.
    template <class T>
    std::conditional_t<IsRef<std::remove_cvref_t<T>> || IsPtr<std::remove_cvref_t<T>>, std::remove_cvref_t<T>, T> As() const {
        using D = std::remove_cvref_t<T>;
        if constexpr (std::is_same_v<D, Value>) return const_cast<Value&>(*this);
        else if constexpr (std::is_pointer_v<D>) return static_cast<D>(Cast(PointerTo<std::remove_pointer_t<D>>));
        else if constexpr (IsRef<D>) return AsRef(static_cast<D*>(nullptr));
        else if constexpr (IsPtr<D>) return AsPtr(static_cast<D*>(nullptr));
        else {
            D* p = static_cast<D*>(Address(PointerTo<D>, UnderlyingType<D>()));
            if constexpr (std::is_lvalue_reference_v<T>) return *p;
            else if constexpr (std::is_rvalue_reference_v<T> || !IsCopyable<D>) return std::move(*p);
            else return *p;
        }
    }
    template <class T>
    std::optional<T> Get() const {  // empty if the Value is empty or has another type
        if (!Holds<T>()) return std::nullopt;
        return As<T>();
    }
    template <class T>
    bool Holds() const {
        try {
            if constexpr (std::is_pointer_v<T>) return TryCast(PointerTo<std::remove_pointer_t<T>>) != nullptr;
            else if constexpr (IsRef<T>) return CanCast(static_cast<T*>(nullptr)) && AsRef(static_cast<T*>(nullptr));
            else if constexpr (IsPtr<T>) return CanCast(static_cast<T*>(nullptr)) && AsPtr(static_cast<T*>(nullptr));
            else return TryCast(PointerTo<T>, UnderlyingType<T>()) != nullptr;
        } catch (const std::exception&) {
            return false;
        }
    }
    std::optional<std::int64_t> AsInteger() const;  // any integer or enumeration, whatever its width
    explicit operator bool() const { return type != nullptr; }
    bool IsBorrowed() const { return m_storage == Borrowed; }
    void* Address(const std::type_info& wanted, const std::type_info* underlying = nullptr) const {
        if (void* p = Cast(wanted, underlying)) return p;
        throw std::bad_cast();
    }
    RefBase ObjectRef() const;  // a reference to the Object; empty for all other values
    // For scripts: the address of the value (null if empty), and the type it is stored as, which for an enumeration is its
    // underlying type.
    void* Data() const;
    const std::type_info& StoredAs() const { return m_underlying ? *m_underlying : *type; }

    const std::type_info* type = nullptr;  // PointerTo<T>

    // Converts a script's function or table to the wanted type; null if that is not possible. Set by the script folder.
    static inline void* (*readScript)(const Value& value, const std::type_info& wanted) = nullptr;

private:
    enum Storage : unsigned char { Owned, Inline, Weak, Borrowed, Part };
    template <class T>
    static Value Make(T&& x) {
        using D = std::remove_cvref_t<T>;
        if constexpr (IsRef<D> || IsPtr<D>) return Refer(x);
        else if constexpr (std::is_pointer_v<D>) {
            if constexpr (std::is_base_of_v<Object, std::remove_pointer_t<D>>)
                return Refer(Ref<std::remove_const_t<std::remove_pointer_t<D>>>(x));
            else return Refer(x);
        } else return Own(std::forward<T>(x));
    }
    template <class D>
    static const std::type_info* UnderlyingType() {  // an enumeration and its underlying type can be read as each other
        if constexpr (std::is_enum_v<D>) return &PointerTo<std::underlying_type_t<D>>;
        else return nullptr;
    }
    template <class T>
    Ref<T> AsRef(Ref<T>*) const {
        return Ref<T>(Cast(PointerTo<T>) ? ObjectRef() : RefBase{});
    }
    template <class T>
    Ptr<T> AsPtr(Ptr<T>*) const {
        return std::static_pointer_cast<T>(AsShared(PointerTo<T>));
    }
    template <template <class> class Handle, class T>
    bool CanCast(Handle<T>*) const {
        return TryCast(PointerTo<T>) != nullptr;
    }
    std::shared_ptr<void> AsShared(const std::type_info& wanted) const;
    // Both return null if the Value is empty. If it has another type, TryCast returns null and Cast throws.
    void* TryCast(const std::type_info& wanted, const std::type_info* underlying = nullptr) const;
    void* Cast(const std::type_info& wanted, const std::type_info* underlying = nullptr) const;

    Storage m_storage = Owned;
    alignas(8) mutable std::byte m_inline[16] = {};
    const std::type_info* m_underlying = nullptr;  // the underlying type of an enumeration
    void* m_object = nullptr;
    // Owned: the value, or the one that it is a part of. Weak: the object's `self`. Part: the `self` of the object around it.
    // Borrowed: the flag of ExpireWhen.
    std::shared_ptr<void> m_lifetime;
};

// A list of values, such as the arguments of a call.
struct Args : std::vector<Value> {
    using std::vector<Value>::vector;
    template <class T>
    std::optional<T> Get(std::size_t i) const {
        return i < size() ? (*this)[i].Get<T>() : std::nullopt;
    }
    // For ids and amounts, which callers may pass as any integer type: args.GetInteger(1).value_or(0).
    std::optional<std::int64_t> GetInteger(std::size_t i) const { return i < size() ? (*this)[i].AsInteger() : std::nullopt; }
};
