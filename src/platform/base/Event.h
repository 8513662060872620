#pragma once
#include <array>
#include <cstring>
#include <functional>
#include <vector>

#include "platform/base/Fields.h"
#include "platform/base/Log.h"
#include "platform/base/Object.h"

// Calls f with as many of the arguments as it accepts, so that a subscriber may omit the last parameters.
template <class F, class... A>
decltype(auto) CallWithFewer(F&& f, A&&... arguments) {
    if constexpr (std::is_invocable_v<F, A...>) return std::invoke(std::forward<F>(f), std::forward<A>(arguments)...);
    else {
        static_assert(sizeof...(A) > 0, "the subscriber's parameters do not fit the event");
        // clang-format off
        return [&]<std::size_t... I>(std::index_sequence<I...>, [[maybe_unused]] auto all) -> decltype(auto) {
            return CallWithFewer(std::forward<F>(f), std::get<I>(std::move(all))...);
        }(std::make_index_sequence<sizeof...(A) - 1>(), std::forward_as_tuple(std::forward<A>(arguments)...));
        // clang-format on
    }
}

template <class M>
inline constexpr bool IsMethod = std::is_member_function_pointer_v<std::remove_cvref_t<M>>;

// A list of subscribed callbacks. Each subscription has an owner and ends with it; only static functions need no owner.
template <class... A>
class Event {
public:
    template <class T, class F>
        requires(std::is_base_of_v<Object, T>)
    int Subscribe(T* owner, F f) {
        if constexpr (IsMethod<F>) {
            auto call = [owner, f](A... a) { CallWithFewer(f, owner, std::forward<A>(a)...); };
            return Add(RefBase{owner->self}, call, KeyOf(f));
        } else {
            return Add(RefBase{owner->self}, [f = std::move(f)](A... a) mutable { CallWithFewer(f, std::forward<A>(a)...); }, {});
        }
    }
    template <class T, class F>
    int Subscribe(const Ref<T>& owner, F f) {
        return Subscribe(&*owner, std::move(f));
    }
    template <class... B>
    int Subscribe(void (*f)(B...)) {
        return Add({}, [f](A... a) { CallWithFewer(f, std::forward<A>(a)...); }, KeyOf(f));
    }
    void Unsubscribe(int id) {
        RemoveIf([&](const Entry& e) { return e.id == id; });
    }
    void Unsubscribe(const Object* owner) {
        RemoveIf([&](const Entry& e) { return e.owner.self == owner->self; });
    }
    template <class T, class M>
        requires(IsMethod<M>)
    void Unsubscribe(const T* owner, M method) {
        RemoveIf([&, key = KeyOf(method)](const Entry& e) { return e.owner.self == owner->self && e.key == key; });
    }
    template <class... B>
    void Unsubscribe(void (*f)(B...)) {
        RemoveIf([key = KeyOf(f)](const Entry& e) { return !e.owner.self && e.key == key; });
    }
    void Clear() {
        bindings.clear();
        RemoveIf([](const Entry&) { return true; });
    }
    bool Empty() const {
        if (!bindings.empty()) return false;
        for (const auto& e : m_entries)
            if (e->IsActive()) return false;
        return true;
    }

    // Calls the subscribers in the order of their subscription. A callback added during the call waits for the next Raise; one
    // removed during the call is skipped.
    void Raise(A... a) {
        auto entries = m_entries;
        if (!bindings.empty()) {
            Args args;
            (args.push_back(BoxForBinding<A>(a)), ...);
            for (const auto& binding : Bindings(bindings)) Guarded([&] { binding->Call(args); });
        }
        for (const auto& e : entries)
            if (e->IsActive()) Guarded([&] { e->call(a...); });
        std::erase_if(m_entries, [](const auto& e) { return !e->IsActive(); });
    }

    Bindings bindings;  // set by templates; called before the subscribers

private:
    using Key = std::array<std::byte, 16>;  // the bytes of a pointer to a function or method, by which it is found again

    struct Entry {
        int id = 0;
        RefBase owner;
        std::function<void(A...)> call;
        Key key{};
        bool removed = false;

        bool IsActive() const { return !removed && (!owner.self || owner); }
    };

    template <class T>
    static Value BoxForBinding(std::remove_reference_t<T>& a) {
        using D = std::remove_cvref_t<T>;
        if constexpr (std::is_base_of_v<Object, D>) return Value::Refer(Ref<D>(const_cast<D*>(&a)));
        else if constexpr (IsRef<D> || IsPtr<D> || IsPlain<D> || std::is_same_v<D, Value>) return Value(a);
        else if constexpr (std::is_pointer_v<D>) return Value::Refer(a);
        else return Value::Refer(&a);
    }

    template <class M>
    static Key KeyOf(M method) {
        Key key{};
        static_assert(sizeof method <= sizeof key);
        std::memcpy(key.data(), &method, sizeof method);
        return key;
    }

    int Add(RefBase owner, std::function<void(A...)> call, Key key) {
        m_entries.push_back(std::make_shared<Entry>(Entry{++m_lastId, std::move(owner), std::move(call), key}));
        return m_lastId;
    }

    template <class F>
    void RemoveIf(F f) {
        for (const auto& e : m_entries) e->removed = e->removed || f(*e);
        std::erase_if(m_entries, [](const auto& e) { return e->removed; });
    }

    std::vector<std::shared_ptr<Entry>> m_entries;
    int m_lastId = 0;
};

template <class... A>
constexpr Type TypeOf(const Event<A...>*) {
    return {.kind = Type::Callbacks,
            .pointer = PointerTo<Event<A...>>,
            .size = sizeof(Event<A...>),
            .bindings = [](void* event) { return &static_cast<Event<A...>*>(event)->bindings; },
            .value = typeid(Event<A...>)};
}

// A single callback that can be passed around and stored. If it is empty or its owner has ended, it converts to false and
// calling it is a no-op. Slot<int> is short for Slot<void(int)>.
template <class... A>
class Slot : public Slot<void(A...)> {
public:
    using Slot<void(A...)>::Slot;
};

template <class R, class... A>
class Slot<R(A...)> {
public:
    Slot() = default;
    Slot(std::nullptr_t) {}
    template <class T, class F>
        requires(std::is_base_of_v<Object, T>)
    Slot(T* owner, F f) {
        Set(owner, std::move(f));
    }
    template <class T, class F>
    Slot(const Ref<T>& owner, F f) {
        Set(&*owner, std::move(f));
    }
    template <class... B>
    Slot(R (*f)(B...)) : m_call([f](A... a) -> R { return CallWithFewer(f, std::forward<A>(a)...); }) {}

    template <class T, class F>
        requires(std::is_base_of_v<Object, T>)
    void Set(T* owner, F f) {
        m_owner = RefBase{owner->self};
        if constexpr (IsMethod<F>) m_call = [owner, f](A... a) -> R { return CallWithFewer(f, owner, std::forward<A>(a)...); };
        else m_call = [f = std::move(f)](A... a) mutable -> R { return CallWithFewer(f, std::forward<A>(a)...); };
    }
    void Clear() { *this = {}; }
    Ref<Object> Owner() const { return Ref<Object>(m_owner); }
    explicit operator bool() const { return m_call && (!m_owner.self || m_owner); }
    R Call(A... a) const {
        if (*this) {
            auto call = m_call;  // the callback may replace itself
            return call(std::forward<A>(a)...);
        }
        if constexpr (!std::is_void_v<R>) return R{};
    }

private:
    RefBase m_owner;
    std::function<R(A...)> m_call;
};
