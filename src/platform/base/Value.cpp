#include "platform/base/Value.h"

#include <cxxabi.h>

#include "platform/base/Fields.h"
#include "platform/base/Method.h"

Value Value::Refer(const std::type_info& type, const RefBase& x) {
    Value v;
    v.type = &type;
    v.m_storage = Weak;
    v.m_object = x.Find();
    v.m_lifetime = x.self;
    return v;
}

Value Value::Refer(const std::type_info& type, const void* x) {
    Value v;
    v.type = &type;
    v.m_storage = Borrowed;
    v.m_object = const_cast<void*>(x);
    return v;
}

Value Value::Share(const std::type_info& type, std::shared_ptr<void> x) {
    Value v;
    v.type = &type;
    v.m_object = x.get();
    v.m_lifetime = std::move(x);
    return v;
}

void Value::ExpireWhen(const std::shared_ptr<bool>& expired) {
    if (m_storage == Borrowed) m_lifetime = expired;
}

void Value::MakePartOf(const Value& owner) {
    if (m_storage != Borrowed || m_lifetime || !owner.m_lifetime) return;
    m_storage = owner.m_storage == Weak ? Part : owner.m_storage;
    m_lifetime = owner.m_lifetime;
}

RefBase Value::ObjectRef() const {
    return m_storage == Weak && m_lifetime ? RefBase{std::static_pointer_cast<Object*>(m_lifetime)} : RefBase{};
}

void* Value::Data() const {
    void* object = m_storage == Inline ? m_inline : m_object;
    if (!type || !object) return nullptr;
    if ((m_storage == Weak || m_storage == Part) && !*static_cast<Object**>(m_lifetime.get())) ThrowNullReference(*type);
    if (m_storage == Borrowed && m_lifetime && *static_cast<bool*>(m_lifetime.get())) ThrowNullReference(*type);
    return object;
}

static void* CastObject(Object* object, const std::type_info& pointer) {  // a dynamic_cast to T, given PointerTo<T>
    static const auto& root = dynamic_cast<const abi::__class_type_info&>(typeid(Object));
    const auto* to = dynamic_cast<const abi::__pointer_type_info*>(&pointer);
    const auto* wanted = to ? dynamic_cast<const abi::__class_type_info*>(to->__pointee) : nullptr;
    if (!wanted || *wanted == root) return wanted ? object : nullptr;
    return abi::__dynamic_cast(object, &root, wanted, -1);
}

void* Value::TryCast(const std::type_info& wanted, const std::type_info* underlying) const {
    void* object = Data();
    if (!object) return nullptr;
    if (*type == wanted || (underlying && *type == *underlying) || (m_underlying && *m_underlying == wanted)) return object;
    if (underlying && m_storage == Inline && *type == PointerTo<int>) return object;  // scripts pass an int for any enumeration
    if (m_storage == Weak) return CastObject(static_cast<Object*>(object), wanted);
    const ClassInfo* c = FindClassByPointer(*type);
    while (c && c->pointer != wanted) c = c->base;  // a record can be read as its base class
    if (c) return object;
    return readScript ? readScript(*this, wanted) : nullptr;
}

namespace {
struct WrongType : std::bad_cast {  // its message helps the authors of patches
    std::string text;
    WrongType(const std::type_info& wanted, const std::string& found)
        : text("a " + FullName(wanted) + " expected, found a " + found) {}
    const char* what() const noexcept override { return text.c_str(); }
};
}  // namespace

void* Value::Cast(const std::type_info& wanted, const std::type_info* underlying) const {
    if (void* found = TryCast(wanted, underlying)) return found;
    void* object = Data();
    if (!object) return nullptr;
    throw WrongType(wanted, m_storage == Weak ? Demangle(typeid(*static_cast<Object*>(object))) : FullName(*type));
}

std::shared_ptr<void> Value::AsShared(const std::type_info& wanted) const {
    void* object = Cast(wanted);
    if (object && m_storage != Owned) throw std::bad_cast();  // not owned, so its ownership cannot be shared
    return {m_lifetime, object};
}

// Reads the number if it is of this type and fits into the result.
template <class Number>
static void ReadWhole(const std::type_info& type, const void* number, std::optional<std::int64_t>& to) {
    if (type != PointerTo<Number>) return;
    const Number whole = *static_cast<const Number*>(number);
    if (std::in_range<std::int64_t>(whole)) to = static_cast<std::int64_t>(whole);
}

template <class... Numbers>
static std::optional<std::int64_t> WholeOf(const std::type_info& type, const void* number) {
    std::optional<std::int64_t> found;
    (ReadWhole<Numbers>(type, number, found), ...);
    return found;
}

std::optional<std::int64_t> Value::AsInteger() const {
    const void* number = m_storage == Inline ? Data() : nullptr;
    if (!number) return std::nullopt;
    return WholeOf<int, std::int64_t, unsigned, std::uint64_t, short, unsigned short, signed char, unsigned char, long long,
                   unsigned long long>(StoredAs(), number);
}
