#include "platform/assets/FieldPath.h"

static std::optional<Field> Item(const Field& list, std::size_t i) {
    const Type& type = *list.type;
    if ((type.kind != Type::List && type.kind != Type::Array) || i > 999) return std::nullopt;
    std::size_t count = 0;
    auto* first = static_cast<std::byte*>(type.items(list.address, count));
    if (i >= count) {
        if (type.kind == Type::Array) return std::nullopt;
        first = static_cast<std::byte*>(type.resize(list.address, i + 1));
    }
    return Field{first + i * type.item->size, type.item};
}

std::optional<Field> FindFieldByPath(Component& component, std::string_view path) {
    const ClassInfo* info = FindClass(typeid(component));
    void* object = &component;
    while (info) {
        std::size_t end = std::min(path.find_first_of(".["), path.size());
        auto named = FindField(*info, object, path.substr(0, end));
        if (!named) return std::nullopt;
        Field field = *named;
        path.remove_prefix(end);
        while (path.starts_with('[')) {
            auto item = Item(field, static_cast<std::size_t>(std::atoi(path.data() + 1)));
            if (!item) return std::nullopt;
            field = *item;
            path.remove_prefix(std::min(path.find(']'), path.size() - 1) + 1);
        }
        if (path.empty()) return field;
        path.remove_prefix(1);
        info = field.type->record;
        object = field.address;
    }
    return std::nullopt;
}

bool SetReference(const Field& field, Node& node, bool add) {
    if (field.type->kind != Type::Handle) return false;
    const ClassInfo* wanted = FindClassByPointer(field.type->pointer);
    if (!wanted) return false;
    Object* target = &node;
    if (!IsNode(*wanted)) {
        Ref<Component> component = node.Get(*wanted);
        if (!component && add && IsComponent(*wanted) && wanted->make) component = node.Add(*wanted);
        if (!component) return false;
        target = &*component;
    }
    *static_cast<RefBase*>(field.address) = RefBase{target->self};
    return true;
}

Node* FindAbove(Node* from, std::string_view name, const ClassInfo& wanted) {
    for (Node* n = from; n; n = n->Parent().get())
        if ((name.empty() || n->name == name) && (IsNode(wanted) || n->Get(wanted))) return n;
    return nullptr;
}
