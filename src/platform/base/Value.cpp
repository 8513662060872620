#include "platform/base/Value.h"

#include <cxxabi.h>

#include "platform/base/Fields.h"

Value Value::Refer(const std::type_info& type, const RefBase& x) {
    Value v;
    v.type = &type;
    v.m_how = Follows;
    v.m_object = x.Find();
    v.m_hold = x.self;
    return v;
}
Value Value::Refer(const std::type_info& type, const void* x) {
    Value v;
    v.type = &type;
    v.m_how = Borrowed;
    v.m_object = const_cast<void*>(x);
    return v;
}
Value Value::Keep(const std::type_info& type, std::shared_ptr<void> x) {
    Value v;
    v.type = &type;
    v.m_object = x.get();
    v.m_hold = std::move(x);
    return v;
}
void Value::Until(const std::shared_ptr<bool>& over) {
    if (m_how == Borrowed) m_hold = over;
}
void Value::Within(const Value& owner) {
    if (m_how != Borrowed || m_hold || !owner.m_hold) return;
    m_how = owner.m_how == Follows ? Part : owner.m_how;
    m_hold = owner.m_hold;
}
RefBase Value::Followed() const {
    return m_how == Follows && m_hold ? RefBase{std::static_pointer_cast<Object*>(m_hold)} : RefBase{};
}

void* Value::Data() const {
    void* object = m_how == Small ? m_small : m_object;
    if (!type || !object) return nullptr;
    if ((m_how == Follows || m_how == Part) && !*static_cast<Object**>(m_hold.get())) ThrowMissing(*type);
    if (m_how == Borrowed && m_hold && *static_cast<bool*>(m_hold.get())) ThrowMissing(*type);
    return object;
}
static void* Cast(Object* object, const std::type_info& pointer) {  // a dynamic_cast to T, given PointerTo<T>
    static const auto& root = dynamic_cast<const abi::__class_type_info&>(typeid(Object));
    const auto* to = dynamic_cast<const abi::__pointer_type_info*>(&pointer);
    const auto* wanted = to ? dynamic_cast<const abi::__class_type_info*>(to->__pointee) : nullptr;
    if (!wanted || *wanted == root) return wanted ? object : nullptr;
    return abi::__dynamic_cast(object, &root, wanted, -1);
}
void* Value::Look(const std::type_info& wanted, const std::type_info* number) const {
    void* object = Data();
    if (!object) return nullptr;
    if (*type == wanted || (number && *type == *number) || (m_number && *m_number == wanted)) return object;
    if (number && m_how == Small && *type == PointerTo<int>) return object;  // scripts pass an int for any enumeration
    if (m_how == Follows) return Cast(static_cast<Object*>(object), wanted);
    const ClassInfo* c = FindClassByPointer(*type);
    while (c && c->pointer != wanted) c = c->base;  // a record can be read as its base class
    if (c) return object;
    return readScript ? readScript(*this, wanted) : nullptr;
}
void* Value::Find(const std::type_info& wanted, const std::type_info* number) const {
    void* found = Look(wanted, number);
    if (!found && Data()) throw std::bad_cast();
    return found;
}
std::shared_ptr<void> Value::Kept(const std::type_info& wanted) const {
    void* object = Find(wanted);
    if (object && m_how != Owned) throw std::bad_cast();  // not owned, so its ownership cannot be shared
    return {m_hold, object};
}

template <class... Numbers>
static std::optional<std::int64_t> WholeOf(const std::type_info& type, const void* number) {
    std::optional<std::int64_t> found;
    ((type == PointerTo<Numbers> && (found = static_cast<std::int64_t>(*static_cast<const Numbers*>(number)), true)) || ...);
    return found;
}
std::optional<std::int64_t> Value::Whole() const {
    const void* number = m_how == Small ? Data() : nullptr;
    if (!number) return std::nullopt;
    return WholeOf<int, std::int64_t, unsigned, std::uint64_t, short, unsigned short, signed char, unsigned char, long long,
                   unsigned long long>(StoredAs(), number);
}
