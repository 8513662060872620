#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

// Base class of everything that callbacks, routines, templates and scripts refer to. List it as the first base, so that pointers
// to an object and to its base classes hold the same address.
class Object {
public:
    Object() : self(std::make_shared<Object*>(this)) {}
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() { *self = nullptr; }

    // Empties every Ref to this object. The memory is freed at the end of the frame, so an object may end itself inside its own
    // method.
    void End();
    bool Ended() const { return *self == nullptr; }
    static void FreeEnded();

    const std::shared_ptr<Object*> self;  // points to null once the object has ended

protected:
    virtual void OnEnd() {}
};

std::string Demangle(const std::type_info& type);  // "UI_BagPanel*", "int (int, long)"

struct NullReferenceError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

[[noreturn]] void ThrowNullReference(const std::type_info& type);

struct RefBase {  // the part of Ref that does not depend on the class
    std::shared_ptr<Object*> self;
    Object* Find() const { return self ? *self : nullptr; }
    explicit operator bool() const { return Find() != nullptr; }
};

// A weak reference. Becomes empty when its object ends; dereferencing an empty Ref throws.
template <class T>
class Ref : public RefBase {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) {
        if (object) self = object->self;
    }
    Ref(T& object) : RefBase{object.self} {}
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : RefBase(other) {}
    explicit Ref(const RefBase& other) : RefBase(other) {}

    T* get() const { return static_cast<T*>(Find()); }
    T* operator->() const {
        if (T* object = get()) return object;
        ThrowNullReference(typeid(T));
    }
    T& operator*() const { return *operator->(); }
    template <class U>
    Ref<U> As() const {  // a checked cast: empty if the object is not a U
        return Ref<U>(dynamic_cast<U*>(Find()));
    }
};

// Compares identity, even after the objects have ended.
inline bool operator==(const RefBase& a, const RefBase& b) { return a.self == b.self; }
inline bool operator<(const RefBase& a, const RefBase& b) { return a.self < b.self; }
template <class T>
inline constexpr bool IsRef = false;
template <class T>
inline constexpr bool IsRef<Ref<T>> = true;
template <class T>
struct std::hash<Ref<T>> {
    std::size_t operator()(const Ref<T>& ref) const { return std::hash<std::shared_ptr<Object*>>()(ref.self); }
};

// The only owner of an object that is not attached to a node. Ends the object when destroyed.
template <class T>
class Owned {
public:
    Owned() = default;
    Owned(std::nullptr_t) {}
    explicit Owned(T* object) : m_object(object) {}
    Owned(Owned&& other) noexcept : m_object(std::exchange(other.m_object, {})) {}
    template <class U>
        requires(std::is_convertible_v<U*, T*>)
    Owned(Owned<U>&& other) : m_object(other.Release()) {}
    Owned& operator=(Owned other) noexcept {
        std::swap(m_object, other.m_object);
        return *this;
    }
    ~Owned() {
        if (Object* object = m_object.Find()) object->End();
    }
    T* Release() { return std::exchange(m_object, {}).get(); }
    T* get() const { return m_object.get(); }
    T* operator->() const { return m_object.operator->(); }
    T& operator*() const { return *m_object; }
    explicit operator bool() const { return static_cast<bool>(m_object); }
    operator Ref<T>() const { return m_object; }

private:
    Ref<T> m_object;  // a weak reference, as the object may have been ended elsewhere
};

template <class T, class... A>
Owned<T> MakeOwned(A&&... arguments) {
    return Owned<T>(new T(std::forward<A>(arguments)...));
}

// A shared pointer to a record or table row. Dereferencing an empty one throws.
template <class T>
class Ptr {
public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    Ptr(std::shared_ptr<T> object) : m_object(std::move(object)) {}
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ptr(const Ptr<U>& other) : m_object(other.SharedPtr()) {}
    T* get() const { return m_object.get(); }
    T* operator->() const {
        if (m_object) return m_object.get();
        ThrowNullReference(typeid(T));
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return m_object != nullptr; }
    const std::shared_ptr<T>& SharedPtr() const { return m_object; }
    friend bool operator==(const Ptr& a, const Ptr& b) { return a.m_object == b.m_object; }

private:
    std::shared_ptr<T> m_object;
};

template <class T>
using Shared = Ptr<T>;  // for records of the player's state, which come from an ObjectPool
template <class T>
inline constexpr bool IsPtr = false;
template <class T>
inline constexpr bool IsPtr<Ptr<T>> = true;
