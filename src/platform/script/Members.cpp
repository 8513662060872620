// Finds the fields and items of C++ objects, and reads and writes them for scripts.
#include <algorithm>

#include "platform/script/ScriptState.h"

static const Document* g_documents = nullptr;

const Document* Document::Link(const Document* document) { return std::exchange(g_documents, document); }

const Document* Document::Find(const std::type_info& pointer) {
    const Document* document = g_documents;
    while (document && document->pointer != pointer) document = document->next;
    return document;
}

TypedAddress::TypedAddress(void* at, const Type& itsType)
    : address(at), type(&itsType), record(itsType.record), document(record ? Document::Find(itsType.pointer) : nullptr) {}

TypedAddress::TypedAddress(void* at, const std::type_info& pointer)
    : address(at), type(FindType(pointer)), record(FindClassByPointer(pointer)), document(Document::Find(pointer)) {}

static const Type* ListType(const std::type_info& pointer) {
    static const Type* const lists[] = {&TypeFor<std::vector<int>>::type, &TypeFor<std::vector<long>>::type,
                                        &TypeFor<std::vector<float>>::type, &TypeFor<std::vector<double>>::type,
                                        &TypeFor<std::vector<std::string>>::type};
    for (const Type* type : lists)
        if (type->pointer == pointer) return type;
    return nullptr;
}

TypedAddress AddressOf(const Value& value) {
    void* object = value.Data();
    if (!object) ThrowNullReference(*value.type);
    TypedAddress result;
    if (value.ObjectRef().self) {
        result.address = object;
        result.record = FindClass(typeid(*static_cast<Object*>(object)));
    } else result = TypedAddress(object, *value.type);
    if (!result.type) result.type = ListType(*value.type);
    return result;
}

TypedAddress ItemOf(const TypedAddress& list, std::size_t item) {
    std::size_t count = 0;
    auto* first = static_cast<std::byte*>(list.type->items(list.address, count));
    if (item < 1 || item > count) return {};
    return {first + (item - 1) * list.type->item->size, *list.type->item};
}

TypedAddress MemberOf(const TypedAddress& from, const UserData::Step& step) {
    const Type* type = from.type;
    if (from.document) {
        void* part = from.document->find(from.address, step.field, step.item);
        return part ? TypedAddress(part, from.document->part->pointer) : TypedAddress();
    }
    if (type && type->items) return step.item ? ItemOf(from, step.item) : TypedAddress{};
    if (type && type->kind == Type::Map) {
        TypedAddress found;
        std::string key = step.item ? std::to_string(step.item) : step.field;
        type->each(from.address, [&](const std::string& name, void* item) {
            if (name == key) found = {item, *type->item};
        });
        return found;
    }
    if (!from.record) return {};
    auto field = FindField(*from.record, from.address, step.field);
    return field ? TypedAddress(field->address, *field->type) : TypedAddress{};
}

TypedAddress AddressOf(const UserData& userData) {
    TypedAddress result = AddressOf(userData.value);
    for (const auto& step : userData.path) {
        result = MemberOf(result, step);
        if (!result.address) throw std::out_of_range("this part of the object no longer exists");
    }
    return result;
}

UserData::Step ToStep(lua_State* lua, int index) {
    const lua_Integer number = lua_type(lua, index) == LUA_TNUMBER ? lua_tointeger(lua, index) : 0;
    if (number > 0) return {"", static_cast<std::size_t>(number)};
    if (lua_type(lua, index) == LUA_TNUMBER) return {std::to_string(number), 0};  // not an item, but possibly the key of a map
    return {ToValue(lua, index, &PointerTo<std::string>).As<std::string>(), 0};
}

// ---- Reading and writing
void PushMember(lua_State* lua, const TypedAddress& member, UserData part) {
    if (member.document) {
        if (member.document->count(member.address) >= 0) return PushUserData(lua, std::move(part));
        std::string text;
        member.document->print(member.address, text);
        return PushJson(lua, JsonText(text).Root());
    }
    const Type& type = *member.type;
    if (type.kind == Type::Handle) return Push(lua, Value::Refer(type.pointer, *static_cast<RefBase*>(member.address)));
    if (type.kind == Type::Nullable) return Push(lua, type.get(member.address));
    if (const PlainKind* plain = FindPlain(type.pointer)) return plain->push(lua, member.address);
    if (type.kind == Type::Plain) {
        std::string text;
        type.print(member.address, text);
        return PushJson(lua, JsonText(text).Root());
    }
    PushUserData(lua, std::move(part));
}

static void AssignList(lua_State* lua, int index, const TypedAddress& list) {
    const auto count = static_cast<std::size_t>(CountItems(lua, index));
    if (list.type->resize) list.type->resize(list.address, count);
    std::size_t room = 0;  // less than `count` only for a list of a fixed length
    list.type->items(list.address, room);
    if (count > room)
        throw std::length_error("a list of " + std::to_string(room) + " items cannot take " + std::to_string(count));
    for (std::size_t i = 1; i <= count; ++i) {
        lua_rawgeti(lua, index, static_cast<lua_Integer>(i));
        Assign(lua, lua_gettop(lua), ItemOf(list, i));
        lua_pop(lua, 1);
    }
}

static void AssignMembers(lua_State* lua, int index, const TypedAddress& target) {
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        UserData::Step step = ToStep(lua, -2);
        const std::string name = step.item ? std::to_string(step.item) : step.field;
        TypedAddress member;
        if (target.type && target.type->kind == Type::Map)
            member = {target.type->getOrAdd(target.address, name), *target.type->item};
        else member = MemberOf(target, step);
        if (!member.address) {
            const std::type_info& type = target.record ? target.record->pointer : target.type->pointer;
            throw std::invalid_argument(FullName(type) + " has no field " + name);
        }
        Assign(lua, lua_gettop(lua), member);
    }
}

static std::string JsonOf(lua_State* lua, int index) {
    std::string text;
    PrintJson(lua, index, text);
    return text;
}

static void AssignReference(lua_State* lua, int index, const TypedAddress& target) {
    const Value value = ToValue(lua, index);
    if (value) value.Address(target.type->pointer);  // throws if the object is of another class
    *static_cast<RefBase*>(target.address) = value.ObjectRef();
}

static void AssignCopy(const UserData& source, const TypedAddress& target) {
    const TypedAddress from = AddressOf(source);
    if (!from.type || from.type->pointer != target.type->pointer)
        throw std::invalid_argument("a " + FullName(target.type->pointer) + " expected");
    target.type->assign(target.address, from.address);
}

static void AssignTable(lua_State* lua, int index, const TypedAddress& target) {
    const Type& type = *target.type;
    if (type.make && type.assign)  // replaces the whole content; an error leaves it unchanged
        type.assign(target.address, MakeFromTable(lua, index, type.pointer).Data());
    else if (type.items) AssignList(lua, index, target);
    else AssignMembers(lua, index, target);
}

void Assign(lua_State* lua, int index, const TypedAddress& target) {
    if (target.document && target.document->replace) return target.document->replace(target.address, JsonOf(lua, index));

    const Type& type = *target.type;
    const bool isNil = lua_isnil(lua, index);
    const auto& converters = ScriptState::Of(lua).converters;
    if (auto found = converters.find(type.pointer); found != converters.end())
        return found->second.assign(target.address, isNil ? ScriptFunction() : ToValue(lua, index).As<ScriptFunction>());

    if (type.kind == Type::Handle) return AssignReference(lua, index, target);
    if (type.kind == Type::Nullable && type.set)
        return type.set(target.address, isNil ? Value() : ToValue(lua, index, &type.pointer));
    if (const PlainKind* plain = FindPlain(type.pointer)) return plain->assign(lua, index, target.address);
    if (type.kind == Type::Plain) return type.read(target.address, JsonText(JsonOf(lua, index)).Root());
    if (lua_isuserdata(lua, index) && type.assign) return AssignCopy(*static_cast<UserData*>(lua_touserdata(lua, index)), target);
    if (type.kind == Type::Opaque || type.kind == Type::Nullable || !lua_istable(lua, index))
        throw std::invalid_argument("a " + FullName(type.pointer) + " cannot be set from a script");
    AssignTable(lua, index, target);
}

static Value Make(const Type* type, const ClassInfo* record) {
    if (type && type->make) return type->make();
    return record && record->makeRecord ? record->makeRecord() : Value();
}

// Creates a list or record from a table. Returns an empty Value if the type cannot be created.
Value MakeFromTable(lua_State* lua, int index, const std::type_info& wanted) {
    const Type* type = FindType(wanted);
    Value made = Make(type, FindClassByPointer(wanted));
    if (!made) return made;
    if (type && type->items) AssignList(lua, index, AddressOf(made));
    else AssignMembers(lua, index, AddressOf(made));
    return made;
}

// ---- Copying parts of objects
Value CopyDocument(const TypedAddress& from, const Document& to) {
    std::string text;
    from.document->print(from.address, text);
    return to.read(text);
}

Value CopyPart(const UserData& userData) {
    TypedAddress part = AddressOf(userData);
    if (part.document) return CopyDocument(part, *part.document);
    Value copy = part.type && part.type->assign ? Make(part.type, part.record) : Value();
    if (!copy) throw std::invalid_argument("this part of an object cannot be kept elsewhere; pass the object");
    part.type->assign(copy.Data(), part.address);
    return copy;
}
