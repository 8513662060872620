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
Place::Place(void* at, const Type& itsType)
    : address(at), type(&itsType), record(itsType.record), document(record ? Document::Find(itsType.pointer) : nullptr) {}
Place::Place(void* at, const std::type_info& pointer)
    : address(at), type(FindType(pointer)), record(FindClassByPointer(pointer)), document(Document::Find(pointer)) {}

static const Type* ListType(const std::type_info& pointer) {
    static const Type* const lists[] = {&TypeFor<std::vector<int>>::type, &TypeFor<std::vector<long>>::type,
                                        &TypeFor<std::vector<float>>::type, &TypeFor<std::vector<double>>::type,
                                        &TypeFor<std::vector<std::string>>::type};
    for (const Type* type : lists)
        if (type->pointer == pointer) return type;
    return nullptr;
}
Place PlaceOf(const Value& value) {
    void* object = value.Data();
    if (!object) ThrowMissing(*value.type);
    Place place;
    if (value.Followed().self) {
        place.address = object;
        place.record = FindClass(typeid(*static_cast<Object*>(object)));
    } else place = Place(object, *value.type);
    if (!place.type) place.type = ListType(*value.type);
    return place;
}
Place ItemOf(const Place& list, std::size_t item) {
    std::size_t count = 0;
    auto* first = static_cast<std::byte*>(list.type->items(list.address, count));
    if (item < 1 || item > count) return {};
    return {first + (item - 1) * list.type->item->size, *list.type->item};
}
Place PartOf(const Place& from, const Native::Step& step) {
    const Type* type = from.type;
    if (from.document) {
        void* part = from.document->find(from.address, step.field, step.item);
        return part ? Place(part, from.document->part->pointer) : Place();
    }
    if (type && type->items) return step.item ? ItemOf(from, step.item) : Place{};
    if (type && type->kind == Type::Map) {
        Place found;
        std::string key = step.item ? std::to_string(step.item) : step.field;
        type->each(from.address, [&](const std::string& name, void* item) {
            if (name == key) found = {item, *type->item};
        });
        return found;
    }
    if (!from.record) return {};
    auto field = FindField(*from.record, from.address, step.field);
    return field ? Place(field->address, *field->type) : Place{};
}
Place PlaceOf(const Native& native) {
    Place place = PlaceOf(native.value);
    for (const auto& step : native.path) {
        place = PartOf(place, step);
        if (!place.address) throw std::out_of_range("this part of the object is gone");
    }
    return place;
}
Native::Step TakeStep(lua_State* lua, int index) {
    const lua_Integer number = lua_type(lua, index) == LUA_TNUMBER ? lua_tointeger(lua, index) : 0;
    if (number > 0) return {"", static_cast<std::size_t>(number)};
    if (lua_type(lua, index) == LUA_TNUMBER) return {std::to_string(number), 0};  // not an item, but possibly the key of a map
    return {Take(lua, index, &PointerTo<std::string>).As<std::string>(), 0};
}

// ---- Reading and writing
void PushPlace(lua_State* lua, const Place& place, Native part) {
    if (place.document) {
        if (place.document->count(place.address) >= 0) return PushNative(lua, std::move(part));
        std::string text;
        place.document->print(place.address, text);
        return PushJson(lua, JsonText(text).Root());
    }
    const Type& type = *place.type;
    if (type.kind == Type::Handle) return Push(lua, Value::Refer(type.pointer, *static_cast<RefBase*>(place.address)));
    if (type.kind == Type::Held) return Push(lua, type.box(place.address));
    if (const PlainKind* plain = FindPlain(type.pointer)) return plain->push(lua, place.address);
    if (type.kind == Type::Plain) {
        std::string text;
        type.print(place.address, text);
        return PushJson(lua, JsonText(text).Root());
    }
    PushNative(lua, std::move(part));
}
static void AssignList(lua_State* lua, int index, const Place& place) {
    auto count = static_cast<std::size_t>(lua_rawlen(lua, index)), there = count;
    if (place.type->resize) place.type->resize(place.address, count);
    else place.type->items(place.address, there);
    for (std::size_t i = 1; i <= std::min(count, there); ++i) {
        lua_rawgeti(lua, index, static_cast<lua_Integer>(i));
        Assign(lua, lua_gettop(lua), ItemOf(place, i));
        lua_pop(lua, 1);
    }
}
static void AssignMembers(lua_State* lua, int index, const Place& place) {
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        Native::Step step = TakeStep(lua, -2);
        Place member;
        if (place.type && place.type->kind == Type::Map)
            member = {place.type->add(place.address, step.item ? std::to_string(step.item) : step.field), *place.type->item};
        else member = PartOf(place, step);
        if (!member.address) throw std::invalid_argument("no field " + step.field);
        Assign(lua, lua_gettop(lua), member);
    }
}
void Assign(lua_State* lua, int index, const Place& place) {
    if (place.document && place.document->replace) {
        std::string text;
        PrintJson(lua, index, text);
        return place.document->replace(place.address, text);
    }
    const Type& type = *place.type;
    const auto& converters = ScriptState::Of(lua).converters;
    if (auto found = converters.find(type.pointer); found != converters.end())
        return found->second.assign(place.address,
                                    lua_isnil(lua, index) ? ScriptFunction() : Take(lua, index).As<ScriptFunction>());
    if (type.kind == Type::Handle) {
        Value value = Take(lua, index);
        if (value) value.Address(type.pointer);  // throws if the object is of another class
        *static_cast<RefBase*>(place.address) = value.Followed();
    } else if (type.kind == Type::Held && type.put)
        type.put(place.address, lua_isnil(lua, index) ? Value() : Take(lua, index, &type.pointer));
    else if (const PlainKind* plain = FindPlain(type.pointer)) plain->assign(lua, index, place.address);
    else if (type.kind == Type::Plain) {
        std::string text;
        PrintJson(lua, index, text);
        type.read(place.address, JsonText(text).Root());
    } else if (lua_isuserdata(lua, index) && type.assign) {
        Place from = PlaceOf(*static_cast<Native*>(lua_touserdata(lua, index)));
        if (!from.type || from.type->pointer != type.pointer)
            throw std::invalid_argument("a " + FullName(type.pointer) + " is wanted");
        type.assign(place.address, from.address);
    } else if (type.kind == Type::Opaque || type.kind == Type::Held || !lua_istable(lua, index))
        throw std::invalid_argument("a " + FullName(type.pointer) + " cannot be set from a script");
    else if (type.make && type.assign)  // replaces the whole content; an error leaves it unchanged
        type.assign(place.address, MakeFromTable(lua, index, type.pointer).Data());
    else if (type.items) AssignList(lua, index, place);
    else AssignMembers(lua, index, place);
}

static Value Make(const Type* type, const ClassInfo* record) {
    if (type && type->make) return type->make();
    return record && record->record ? record->record() : Value();
}
// Creates a list or record from a table. Returns an empty Value if the type cannot be created.
Value MakeFromTable(lua_State* lua, int index, const std::type_info& wanted) {
    const Type* type = FindType(wanted);
    Value made = Make(type, FindClassByPointer(wanted));
    if (!made) return made;
    if (type && type->items) AssignList(lua, index, PlaceOf(made));
    else AssignMembers(lua, index, PlaceOf(made));
    return made;
}

// ---- Copying parts of objects
Value CopyDocument(const Place& from, const Document& to) {
    std::string text;
    from.document->print(from.address, text);
    return to.read(text);
}
Value CopyPart(const Native& native) {
    Place part = PlaceOf(native);
    if (part.document) return CopyDocument(part, *part.document);
    Value copy = part.type && part.type->assign ? Make(part.type, part.record) : Value();
    if (!copy) throw std::invalid_argument("this part of an object cannot be kept elsewhere; pass the object");
    part.type->assign(copy.Data(), part.address);
    return copy;
}
