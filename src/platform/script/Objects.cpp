#include <algorithm>

#include "platform/script/ScriptState.h"

static Native& At(lua_State* lua, int index) {
    if (lua_type(lua, index) != LUA_TUSERDATA)
        throw std::invalid_argument(std::string("an object is wanted, not a ") + luaL_typename(lua, index));
    return *static_cast<Native*>(lua_touserdata(lua, index));
}

// ---- Where a field, an item or a part of them lies
namespace {
struct Place {
    void* address = nullptr;
    const Type* type = nullptr;  // unknown for the object itself
    const ClassInfo* record = nullptr;
};
}  // namespace
static const Type* ListType(const std::type_info& pointer) {
    static const Type* const lists[] = {&TypeFor<std::vector<int>>::type, &TypeFor<std::vector<long>>::type,
                                        &TypeFor<std::vector<float>>::type, &TypeFor<std::vector<double>>::type,
                                        &TypeFor<std::vector<std::string>>::type};
    for (const Type* type : lists)
        if (type->pointer == pointer) return type;
    return nullptr;
}
static Place Root(const Value& value) {
    void* object = value.Data();
    if (!object) ThrowMissing(*value.type);
    if (value.Followed().self) return {object, nullptr, FindClass(typeid(*static_cast<Object*>(object)))};
    return {object, ListType(*value.type), FindClassByPointer(*value.type)};
}
static Place Item(const Place& list, std::size_t item) {
    std::size_t count = 0;
    auto* first = static_cast<std::byte*>(list.type->items(list.address, count));
    if (item < 1 || item > count) return {};
    return {first + (item - 1) * list.type->item->size, list.type->item, list.type->item->record};
}
static Place Step(const Place& from, const Native::Step& step) {
    const Type* type = from.type;
    if (type && type->items) return step.item ? Item(from, step.item) : Place{};
    if (type && type->kind == Type::Map) {
        Place found;
        std::string key = step.item ? std::to_string(step.item) : step.field;
        type->each(from.address, [&](const std::string& name, void* item) {
            if (name == key) found = {item, type->item, type->item->record};
        });
        return found;
    }
    if (!from.record) return {};
    auto field = FindField(*from.record, from.address, step.field);
    return field ? Place{field->address, field->type, field->type->record} : Place{};
}
static Place Walk(const Native& native) {
    Place place = Root(native.value);
    for (const auto& step : native.path) {
        place = Step(place, step);
        if (!place.address) throw std::out_of_range("this part of the object is gone");
    }
    return place;
}
static Native::Step TakeStep(lua_State* lua, int index) {
    if (lua_type(lua, index) == LUA_TNUMBER)
        return {"", static_cast<std::size_t>(std::max<lua_Integer>(0, lua_tointeger(lua, index)))};
    return {Take(lua, index, &PointerTo<std::string>).As<std::string>(), 0};
}

// ---- Reading and writing
static void PushParsed(lua_State* lua, const JsonView& from) {  // enumerations and whatever else prints itself
    switch (from.GetKind()) {
        case JsonView::Int:
            return lua_pushinteger(lua, from.AsInt());
        case JsonView::Double:
            return lua_pushnumber(lua, from.AsReal());
        case JsonView::Bool:
            return lua_pushboolean(lua, from.AsBool());
        case JsonView::Null:
            return lua_pushnil(lua);
        default: {
            std::string text = from.GetKind() == JsonView::Text ? std::string(from.AsText()) : from.Print();
            lua_pushlstring(lua, text.data(), text.size());
        }
    }
}
static void PushPlace(lua_State* lua, const Place& place, const Native& parent, Native::Step step) {
    const Type& type = *place.type;
    if (type.kind == Type::Handle) return Push(lua, Value::Refer(type.pointer, *static_cast<RefBase*>(place.address)));
    if (const PlainKind* plain = FindPlain(type.pointer)) return plain->push(lua, place.address);
    if (type.kind == Type::Plain) {
        std::string text;
        type.print(place.address, text);
        return PushParsed(lua, JsonText(text).Root());
    }
    Native part = parent;
    part.path.push_back(std::move(step));
    PushNative(lua, std::move(part));
}
static void Assign(lua_State* lua, int index, const Place& place);
static void AssignList(lua_State* lua, int index, const Place& place) {
    auto count = static_cast<std::size_t>(lua_rawlen(lua, index)), there = count;
    if (place.type->resize)
        place.type->resize(place.address, count);
    else
        place.type->items(place.address, there);
    for (std::size_t i = 1; i <= std::min(count, there); ++i) {
        lua_rawgeti(lua, index, static_cast<lua_Integer>(i));
        Assign(lua, lua_gettop(lua), Item(place, i));
        lua_pop(lua, 1);
    }
}
static void AssignMembers(lua_State* lua, int index, const Place& place) {
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        Native::Step step = TakeStep(lua, -2);
        Place member;
        if (place.type->kind == Type::Map)
            member = {place.type->add(place.address, step.item ? std::to_string(step.item) : step.field), place.type->item,
                      place.type->item->record};
        else
            member = Step(place, step);
        if (!member.address) throw std::invalid_argument("no field " + step.field);
        Assign(lua, lua_gettop(lua), member);
    }
}
static void Assign(lua_State* lua, int index, const Place& place) {
    const Type& type = *place.type;
    const auto& converters = ScriptState::Of(lua).converters;
    if (auto found = converters.find(type.pointer); found != converters.end())
        return found->second.assign(place.address,
                                    lua_isnil(lua, index) ? ScriptFunction() : Take(lua, index).As<ScriptFunction>());
    if (type.kind == Type::Handle) {
        Value value = Take(lua, index);
        if (value) value.Address(type.pointer);  // throws when it is no such object
        *static_cast<RefBase*>(place.address) = value.Followed();
    } else if (const PlainKind* plain = FindPlain(type.pointer))
        plain->assign(lua, index, place.address);
    else if (type.kind == Type::Plain) {
        std::string text;
        if (lua_type(lua, index) == LUA_TSTRING)
            PrintJsonText(text, lua_tostring(lua, index));
        else
            text = luaL_tolstring(lua, index, nullptr), lua_pop(lua, 1);
        type.read(place.address, JsonText(text).Root());
    } else if (type.kind == Type::Opaque || !lua_istable(lua, index))
        throw std::invalid_argument("a " + FullName(type.pointer) + " cannot be set from a script");
    else if (type.items)
        AssignList(lua, index, place);
    else
        AssignMembers(lua, index, place);
}

// ---- Calling methods
template <class T>
static bool IsBoxOfRef(const T& type) {
    return Readable(type).starts_with("RefOutParam<Ref<");
}
static Value TakeArgument(lua_State* lua, int index, const std::type_info& wanted) {
    if (lua_istable(lua, index) && !FindPlain(wanted) && IsBoxOfRef(wanted)) {  // laid out alike, whatever the reference is to
        lua_getfield(lua, index, "value");
        Value box = Value::Own(RefOutParam<RefBase>{Take(lua, -1).Followed()});
        lua_pop(lua, 1);
        box.type = &wanted;
        return box;
    }
    return Take(lua, index, &wanted);
}
// What came back in a box that the script had as a table.
static void BringBack(lua_State* lua, int index, const Value& box) {
    if (!lua_istable(lua, index) || !box.type) return;
    const PlainKind* plain = FindPlain(*box.type);
    if (plain && plain->box)
        plain->push(lua, box.Data());
    else if (!plain && IsBoxOfRef(*box.type))
        Push(lua, Value::Refer(PointerTo<Object>, *static_cast<RefBase*>(box.Data())));
    else
        return;
    lua_setfield(lua, index, "value");
}
std::optional<std::vector<Value>> TakeArguments(lua_State* lua, const Method& method, int first, std::string& problem) {
    int given = lua_gettop(lua) - first + 1, wanted = method.Parameters();
    bool rest = wanted && *method.types[static_cast<std::size_t>(wanted)] == PointerTo<RestArgs>;
    if (rest ? given < wanted - 1 : given != wanted) {
        problem = std::to_string(wanted) + " arguments are wanted, not " + std::to_string(given);
        return std::nullopt;
    }
    std::vector<Value> arguments;
    int i = 0;
    try {
        for (; i < (rest ? wanted - 1 : wanted); ++i)
            arguments.push_back(TakeArgument(lua, first + i, *method.types[static_cast<std::size_t>(i) + 1]));
        if (!rest) return arguments;
        RestArgs others;
        for (; i < given; ++i) others.push_back(Take(lua, first + i));
        arguments.push_back(Value::Own(std::move(others)));
        return arguments;
    } catch (const std::exception& error) {
        problem = "argument " + std::to_string(i + 1) + ": " + error.what();
    }
    return std::nullopt;
}
int CallMethods(lua_State* lua, const std::vector<Method*>& methods, const Value& self, int first, const std::string& name) {
    std::string problem = "no such method";
    for (Method* method : methods) {
        auto arguments = TakeArguments(lua, *method, first, problem);
        if (!arguments) continue;
        Value result = method->Invoke(self, *arguments);
        for (std::size_t i = 0; i < arguments->size(); ++i) BringBack(lua, first + static_cast<int>(i), (*arguments)[i]);
        Push(lua, result);
        return 1;
    }
    throw std::invalid_argument(name + ": " + problem);
}
static int CallMember(lua_State* lua) {  // the method's name is its upvalue: one function serves every class
    Value self = Take(lua, 1, &PointerTo<Object>);
    std::string name = lua_tostring(lua, lua_upvalueindex(1));
    if (!self.Followed().self) throw std::invalid_argument(name + " is called without an object: write object:" + name + "(…)");
    const auto& type = typeid(self.As<Object&>());
    return CallMethods(lua, FindMethods(type, name), self, 2, Readable(type) + "." + name);
}

// button.onClick:Subscribe(f)
static int Subscribe(lua_State* lua) {
    Place event = Walk(At(lua, 1));
    ScriptState::Of(lua).converters.at(event.type->pointer).assign(event.address, Take(lua, 2).As<ScriptFunction>());
    return 0;
}

static bool IsList(const Value& value) { return *value.type == PointerTo<Args>; }

// ---- object.field, object:Method(…), list[i], #list, box.value
static int Read(lua_State* lua) {
    const Native& native = At(lua, 1);
    if (const PlainKind* plain = native.path.empty() ? FindPlain(*native.value.type) : nullptr)
        return plain->push(lua, native.value.Data()), 1;
    if (native.path.empty() && IsList(native.value)) {
        auto& list = native.value.As<Args&>();
        std::size_t item = TakeStep(lua, 2).item;
        Push(lua, item >= 1 && item <= list.size() ? list[item - 1] : Value());
        return 1;
    }
    if (native.path.empty() && IsBoxOfRef(*native.value.type))
        return Push(lua, Value::Refer(PointerTo<Object>, *static_cast<RefBase*>(native.value.Data()))), 1;
    Place from = Walk(native);
    Native::Step step = TakeStep(lua, 2);
    Place place = Step(from, step);
    if (place.address)
        PushPlace(lua, place, native, step);
    else if (from.type && step.field == "Subscribe" && ScriptState::Of(lua).converters.count(from.type->pointer))
        lua_pushcfunction(lua, Protected<Subscribe>);
    else if (from.type && (from.type->items || from.type->kind == Type::Map))
        lua_pushnil(lua);
    else if (native.value.Followed().self && native.path.empty() && HasMethod(*static_cast<Object*>(from.address), step.field)) {
        lua_pushvalue(lua, 2);
        lua_pushcclosure(lua, Protected<CallMember>, 1);
    } else
        throw std::out_of_range(Readable(*native.value.type) + " has no " + step.field);
    return 1;
}
static int Write(lua_State* lua) {
    const Native& native = At(lua, 1);
    if (native.path.empty()) {
        const PlainKind* plain = FindPlain(*native.value.type);
        if (plain && plain->box) return plain->assign(lua, 3, native.value.Data()), 0;
        if (!plain && IsBoxOfRef(*native.value.type))
            return *static_cast<RefBase*>(native.value.Data()) = Take(lua, 3).Followed(), 0;
        if (IsList(native.value)) return native.value.As<Args&>().at(TakeStep(lua, 2).item - 1) = Take(lua, 3), 0;
    }
    Native::Step step = TakeStep(lua, 2);
    Place place = Step(Walk(native), step);
    if (!place.address) throw std::out_of_range(Readable(*native.value.type) + " has no " + step.field);
    Assign(lua, 3, place);
    return 0;
}
static int Length(lua_State* lua) {
    const Native& native = At(lua, 1);
    std::size_t count = 0;
    if (native.path.empty() && IsList(native.value))
        count = native.value.As<Args&>().size();
    else if (Place place = Walk(native); place.type && place.type->items)
        place.type->items(place.address, count);
    lua_pushinteger(lua, static_cast<lua_Integer>(count));
    return 1;
}
static int Same(lua_State* lua) {
    const Native &a = At(lua, 1), &b = At(lua, 2);
    lua_pushboolean(lua, a.path.empty() && b.path.empty() && a.value.Followed().self && a.value.Followed() == b.value.Followed());
    return 1;
}
static int Print(lua_State* lua) {
    std::string text = Readable(*At(lua, 1).value.type);
    lua_pushlstring(lua, text.data(), text.size());
    return 1;
}
static int Free(lua_State* lua) {
    Working working(lua);  // what ends with it may call the script
    static_cast<Native*>(lua_touserdata(lua, 1))->~Native();
    return 0;
}

// ---- Numbers of a kind that an argument list does not guess: int64(5), float(0.5)
template <class T>
static int MakeExact(lua_State* lua) {
    PushNative(lua, {Take(lua, 1, &PointerTo<T>), {}});
    return 1;
}

static const char kMeta = 0;
void OpenObjects(lua_State* lua) {
    static const luaL_Reg meta[] = {{"__index", Protected<Read>},
                                    {"__newindex", Protected<Write>},
                                    {"__len", Protected<Length>},
                                    {"__eq", Protected<Same>},
                                    {"__tostring", Protected<Print>},
                                    {"__gc", Free},
                                    {nullptr, nullptr}};
    luaL_newlib(lua, meta);
    lua_pushliteral(lua, "object");
    lua_setfield(lua, -2, "__metatable");
    lua_rawsetp(lua, LUA_REGISTRYINDEX, &kMeta);
    lua_createtable(lua, 0, 0);
    lua_createtable(lua, 0, 1);
    lua_pushliteral(lua, "v");
    lua_setfield(lua, -2, "__mode");
    lua_setmetatable(lua, -2);
    ScriptState::Of(lua).objects = luaL_ref(lua, LUA_REGISTRYINDEX);
    lua_register(lua, "int64", Protected<MakeExact<std::int64_t>>);
    lua_register(lua, "float", Protected<MakeExact<float>>);
}
void PushNative(lua_State* lua, Native native) {
    void* memory = lua_newuserdatauv(lua, sizeof(Native), 0);
    new (memory) Native(std::move(native));
    lua_rawgetp(lua, LUA_REGISTRYINDEX, &kMeta);
    lua_setmetatable(lua, -2);
}
void PushObject(lua_State* lua, const Value& object) {
    const void* key = object.Followed().self.get();
    lua_rawgeti(lua, LUA_REGISTRYINDEX, ScriptState::Of(lua).objects);
    if (lua_rawgetp(lua, -1, key) == LUA_TNIL) {
        lua_pop(lua, 1);
        PushNative(lua, {object, {}});
        lua_pushvalue(lua, -1);
        lua_rawsetp(lua, -3, key);
    }
    lua_remove(lua, -2);
}
