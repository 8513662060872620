#include <algorithm>

#include "platform/script/ScriptState.h"

static UserData& At(lua_State* lua, int index) {
    if (lua_type(lua, index) != LUA_TUSERDATA)
        throw std::invalid_argument(std::string("an object expected, found a ") + luaL_typename(lua, index));
    return *static_cast<UserData*>(lua_touserdata(lua, index));
}

// ---- Parts of objects, borrowed for the length of a call
namespace {
struct BorrowScope {
    std::vector<std::shared_ptr<bool>>& borrowFlags;
    std::size_t before = borrowFlags.size();
    explicit BorrowScope(lua_State* lua) : borrowFlags(ScriptState::Of(lua).borrowFlags) {}
    BorrowScope(const BorrowScope&) = delete;
    BorrowScope& operator=(const BorrowScope&) = delete;

    ~BorrowScope() {
        for (; borrowFlags.size() > before; borrowFlags.pop_back()) *borrowFlags.back() = true;
    }
};
}  // namespace

static Value Borrow(lua_State* lua, const TypedAddress& part) {
    Value value = Value::Refer(part.type ? part.type->pointer : part.record->pointer, part.address);
    auto& borrowFlags = ScriptState::Of(lua).borrowFlags;
    value.ExpireWhen(borrowFlags.emplace_back(std::make_shared<bool>(false)));
    return value;
}

// ---- Calling methods
// Whether the type holds an out argument that is an object. Those for numbers and texts are plain values, see FindPlain.
static bool IsOutRef(const std::type_info& type) { return Demangle(type).starts_with("RefOutParam<Ref<"); }

static Value ToArgument(lua_State* lua, int index, const std::type_info& wanted) {
    // RefOutParam<Ref<T>> has the same layout for every T.
    if (lua_istable(lua, index) && !FindPlain(wanted) && IsOutRef(wanted)) {
        lua_getfield(lua, index, "value");
        Value box = Value::Own(RefOutParam<RefBase>{ToValue(lua, -1).ObjectRef()});
        lua_pop(lua, 1);
        box.type = &wanted;
        return box;
    }
    if (lua_isuserdata(lua, index) && !At(lua, index).path.empty())
        if (TypedAddress part = AddressOf(At(lua, index)); part.type && part.type->pointer == wanted) return Borrow(lua, part);
    return ConvertTo(wanted, ToValue(lua, index, &wanted));
}

// Replaces the items of the script's table by those of the list. Surplus items of the table become nil.
static void CopyOutItems(lua_State* lua, int index, const Value& list) {
    const TypedAddress target = AddressOf(list);
    std::size_t count = 0;
    target.type->items(target.address, count);
    const auto before = static_cast<std::size_t>(lua_rawlen(lua, index));
    for (std::size_t i = 1; i <= std::max(count, before); ++i) {
        if (i <= count) PushMember(lua, ItemOf(target, i), {list, {{"", i}}});
        else lua_pushnil(lua);
        lua_rawseti(lua, index, static_cast<lua_Integer>(i));
    }
}

// Copies the new value of an out argument or list back into the script's table.
static void CopyOutArgument(lua_State* lua, int index, const Value& box) {
    if (!lua_istable(lua, index) || !box.type) return;
    if (const Type* type = FindType(*box.type); type && type->items) return CopyOutItems(lua, index, box);
    const PlainKind* plain = FindPlain(*box.type);
    if (plain && plain->isOutParam) plain->push(lua, box.Data());
    else if (!plain && IsOutRef(*box.type)) Push(lua, Value::Refer(PointerTo<Object>, *static_cast<RefBase*>(box.Data())));
    else return;
    lua_setfield(lua, index, "value");
}

std::optional<std::vector<Value>> ToArguments(lua_State* lua, const Method& method, int first, std::string& problem) {
    const int given = lua_gettop(lua) - first + 1;
    const int parameters = method.ParameterCount();
    const bool takesRest = parameters > 0 && *method.types.back() == PointerTo<RestArgs>;
    const int single = takesRest ? parameters - 1 : parameters;  // the number of parameters that take one argument each
    if (given < single || (given > single && !takesRest)) {
        problem = (takesRest ? "at least " : "") + std::to_string(single) + " arguments expected, found " + std::to_string(given);
        return std::nullopt;
    }
    std::vector<Value> arguments;
    int i = 0;
    try {
        for (; i < single; ++i) arguments.push_back(ToArgument(lua, first + i, *method.types[static_cast<std::size_t>(i) + 1]));
        if (!takesRest) return arguments;
        RestArgs rest;
        for (; i < given; ++i) rest.push_back(ToValue(lua, first + i));
        arguments.push_back(Value::Own(std::move(rest)));
        return arguments;
    } catch (const std::bad_cast&) {
        problem = "argument " + std::to_string(i + 1) + " is not a " + FullName(*method.types[static_cast<std::size_t>(i) + 1]);
    } catch (const std::exception& error) {
        problem = "argument " + std::to_string(i + 1) + ": " + error.what();
    }
    lua_settop(lua, first - 1 + given);  // restores the stack for the next overload
    return std::nullopt;
}

int CallMethods(lua_State* lua, const std::vector<Method*>& methods, const Value& self, int first, const std::string& name) {
    std::string problem = "no such method";
    BorrowScope borrowed(lua);
    for (Method* method : methods) {
        auto arguments = ToArguments(lua, *method, first, problem);
        if (!arguments) continue;
        Value result = method->Invoke(self, *arguments);
        for (std::size_t i = 0; i < arguments->size(); ++i) CopyOutArgument(lua, first + static_cast<int>(i), (*arguments)[i]);
        Push(lua, result);
        return 1;
    }
    throw std::invalid_argument(name + ": " + problem);
}

static const std::type_info& ClassAt(const UserData& userData) {
    TypedAddress target = AddressOf(userData);
    if (target.record) return target.record->pointer;
    return target.type ? target.type->pointer : *userData.value.type;
}

static int CallMember(lua_State* lua) {  // the name of the method is the upvalue
    std::string name = lua_tostring(lua, lua_upvalueindex(1));
    if (lua_isuserdata(lua, 1) && (!At(lua, 1).path.empty() || !At(lua, 1).value.ObjectRef().self)) {
        const UserData& userData = At(lua, 1);
        const std::type_info& type = ClassAt(userData);
        Value self = userData.value;
        if (!userData.path.empty()) {
            self = Value::Refer(type, AddressOf(userData).address);
            self.MakePartOf(userData.value);
        }
        return CallMethods(lua, FindMethodsOf(type, name), self, 2, FullName(type) + "." + name);
    }
    Value self = ToValue(lua, 1, &PointerTo<Object>);
    if (!self.ObjectRef().self) throw std::invalid_argument(name + " is called without an object: write object:" + name + "(…)");
    const auto& type = typeid(self.As<Object&>());
    return CallMethods(lua, FindMethods(type, name), self, 2, Demangle(type) + "." + name);
}

// button.onClick:Subscribe(f)
static int Subscribe(lua_State* lua) {
    TypedAddress event = AddressOf(At(lua, 1));
    ScriptState::Of(lua).converters.at(event.type->pointer).assign(event.address, ToValue(lua, 2).As<ScriptFunction>());
    return 0;
}

static bool IsList(const Value& value) { return *value.type == PointerTo<Args>; }

// ---- object.field, object:Method(…), list[i], #list, box.value
static void PushStep(lua_State* lua, const TypedAddress& member, const UserData& parent, UserData::Step step) {
    UserData part = parent;
    part.path.push_back(std::move(step));
    PushMember(lua, member, std::move(part));
}

// Handles values that are not an object with members: numbers and texts of an explicit type, out arguments and lists of
// arguments.
static bool FindInValue(lua_State* lua, const Value& value) {
    if (const PlainKind* plain = FindPlain(*value.type)) plain->push(lua, value.Data());
    else if (IsList(value)) {
        auto& list = value.As<Args&>();
        std::size_t item = ToStep(lua, 2).item;
        Push(lua, item >= 1 && item <= list.size() ? list[item - 1] : Value());
    } else if (IsOutRef(*value.type)) Push(lua, Value::Refer(PointerTo<Object>, *static_cast<RefBase*>(value.Data())));
    else return false;
    return true;
}

// Pushes the member of the object at index 1 that the key at index 2 names. Returns false if there is none.
static bool Find(lua_State* lua) {
    const UserData& userData = At(lua, 1);
    if (userData.path.empty() && FindInValue(lua, userData.value)) return true;
    TypedAddress from = AddressOf(userData);
    UserData::Step step = ToStep(lua, 2);
    TypedAddress member = MemberOf(from, step);
    if (member.address) PushStep(lua, member, userData, step);
    else if (from.type && step.field == "Subscribe" && ScriptState::Of(lua).converters.count(from.type->pointer))
        lua_pushcfunction(lua, Protected<Subscribe>);
    else if (from.document || (from.type && (from.type->items || from.type->kind == Type::Map))) lua_pushnil(lua);
    else if (!FindMethodsOf(ClassAt(userData), step.field).empty()) {
        lua_pushvalue(lua, 2);
        lua_pushcclosure(lua, Protected<CallMember>, 1);
    } else return false;
    return true;
}

[[noreturn]] static void ThrowMissingMember(const UserData& userData, const std::string& name) {
    throw std::out_of_range(FullName(ClassAt(userData)) + " has no member " + name);
}

static int Read(lua_State* lua) {
    if (Find(lua)) return 1;
    ThrowMissingMember(At(lua, 1), ToValue(lua, 2, &PointerTo<std::string>).As<std::string>());
}

int ReadNativeMember(lua_State* lua) { return Find(lua) ? 1 : 0; }

static bool WriteToValue(lua_State* lua, const Value& value) {  // the counterpart of FindInValue
    const PlainKind* plain = FindPlain(*value.type);
    if (plain && plain->isOutParam) plain->assign(lua, 3, value.Data());
    else if (!plain && IsOutRef(*value.type)) *static_cast<RefBase*>(value.Data()) = ToValue(lua, 3).ObjectRef();
    else if (IsList(value)) value.As<Args&>().at(ToStep(lua, 2).item - 1) = ToValue(lua, 3);
    else return false;
    return true;
}

static int Write(lua_State* lua) {
    const UserData& userData = At(lua, 1);
    if (userData.path.empty() && WriteToValue(lua, userData.value)) return 0;
    UserData::Step step = ToStep(lua, 2);
    TypedAddress whole = AddressOf(userData);
    if (whole.document) {
        std::string text;
        PrintJson(lua, 3, text);
        whole.document->set(whole.address, step.field, step.item, text);
        return 0;
    }
    TypedAddress member = MemberOf(whole, step);
    if (!member.address) ThrowMissingMember(userData, step.field);
    Assign(lua, 3, member);
    return 0;
}

static int Length(lua_State* lua) {
    const UserData& userData = At(lua, 1);
    std::size_t count = 0;
    if (userData.path.empty() && IsList(userData.value)) count = userData.value.As<Args&>().size();
    else if (TypedAddress target = AddressOf(userData); target.document)
        count = static_cast<std::size_t>(std::max(0, target.document->count(target.address)));
    else if (target.type && target.type->items) target.type->items(target.address, count);
    lua_pushinteger(lua, static_cast<lua_Integer>(count));
    return 1;
}

static int AreEqual(lua_State* lua) {
    const UserData &a = At(lua, 1), &b = At(lua, 2);
    bool same = a.path.empty() && b.path.empty() && a.value.ObjectRef() == b.value.ObjectRef();
    lua_pushboolean(lua, same && (a.value.ObjectRef().self || a.value.Data() == b.value.Data()));
    return 1;
}

// for key, value in pairs(message) … collects the keys first, so that the loop may change the message.
static int NextPair(lua_State* lua) {
    lua_Integer i = lua_tointeger(lua, lua_upvalueindex(2)) + 1;
    lua_pushinteger(lua, i);
    lua_copy(lua, -1, lua_upvalueindex(2));
    if (lua_rawgeti(lua, lua_upvalueindex(1), i) == LUA_TNIL) return 1;
    lua_pushvalue(lua, -1);
    lua_gettable(lua, 1);
    return 2;
}

static int Pairs(lua_State* lua) {
    const UserData& userData = At(lua, 1);
    TypedAddress target = AddressOf(userData);
    lua_newtable(lua);
    lua_Integer count = 0;
    auto add = [&](const std::string& key) {
        if (key.empty()) lua_pushinteger(lua, count + 1);
        else lua_pushlstring(lua, key.data(), key.size());
        lua_rawseti(lua, -2, ++count);
    };
    if (target.document) target.document->each(target.address, add);
    else if (target.type && target.type->kind == Type::Map)
        target.type->each(target.address, [&](const std::string& key, void*) { add(key); });
    else if (userData.path.empty() && IsList(userData.value))
        for (std::size_t items = userData.value.As<Args&>().size(); items > 0; --items) add("");
    else if (target.type && target.type->items) {
        std::size_t items = 0;
        for (target.type->items(target.address, items); items > 0; --items) add("");
    } else throw std::invalid_argument("pairs() needs a list, a map or a message");
    lua_pushinteger(lua, 0);
    lua_pushcclosure(lua, Protected<NextPair>, 2);
    lua_pushvalue(lua, 1);
    lua_pushnil(lua);
    return 3;
}

static int Print(lua_State* lua) {
    const UserData& userData = At(lua, 1);
    std::string text;
    if (userData.path.empty()) text = Demangle(*userData.value.type);
    else if (TypedAddress part = AddressOf(userData); part.document) part.document->print(part.address, text);
    else text = FullName(part.type->pointer);
    lua_pushlstring(lua, text.data(), text.size());
    return 1;
}

static int Finalize(lua_State* lua) {
    CoroutineScope scope(lua);  // destructors may call the script
    static_cast<UserData*>(lua_touserdata(lua, 1))->~UserData();
    return 0;
}

// ---- Numbers of an explicit type, for lists of arguments: int64(5), float(0.5)
template <class T>
static int MakeTypedNumber(lua_State* lua) {
    PushUserData(lua, {ToValue(lua, 1, &PointerTo<T>), {}});
    return 1;
}

static const char kMeta = 0;  // its address is the registry key of the metatable

void OpenObjects(lua_State* lua) {
    static const luaL_Reg meta[] = {{"__index", Protected<Read>},
                                    {"__newindex", Protected<Write>},
                                    {"__len", Protected<Length>},
                                    {"__eq", Protected<AreEqual>},
                                    {"__pairs", Protected<Pairs>},
                                    {"__tostring", Protected<Print>},
                                    {"__gc", Finalize},
                                    {nullptr, nullptr}};
    luaL_newlib(lua, meta);
    lua_pushliteral(lua, "object");
    lua_setfield(lua, -2, "__metatable");
    lua_rawsetp(lua, LUA_REGISTRYINDEX, &kMeta);

    lua_newtable(lua);  // a table with weak values, see ScriptState::objects
    lua_createtable(lua, 0, 1);
    lua_pushliteral(lua, "v");
    lua_setfield(lua, -2, "__mode");
    lua_setmetatable(lua, -2);
    ScriptState::Of(lua).objects = luaL_ref(lua, LUA_REGISTRYINDEX);

    lua_register(lua, "int64", Protected<MakeTypedNumber<std::int64_t>>);
    lua_register(lua, "float", Protected<MakeTypedNumber<float>>);
}

void PushUserData(lua_State* lua, UserData userData) {
    void* memory = lua_newuserdatauv(lua, sizeof(UserData), 0);
    new (memory) UserData(std::move(userData));
    lua_rawgetp(lua, LUA_REGISTRYINDEX, &kMeta);
    lua_setmetatable(lua, -2);
}

// Returns whether the Value keeps its object alive, as for objects that a script creates. The object's constructor may have
// passed it to the script before, in a Value that does not keep it alive.
static bool OwnsObject(const Value& object) {
    RefBase handle = object.ObjectRef();
    Object* found = handle.Find();
    return found && (handle.self.owner_before(found->self) || found->self.owner_before(handle.self));
}

void PushObject(lua_State* lua, const Value& object) {
    const void* key = object.ObjectRef().self.get();
    lua_rawgeti(lua, LUA_REGISTRYINDEX, ScriptState::Of(lua).objects);
    if (lua_rawgetp(lua, -1, key) == LUA_TNIL) {
        lua_pop(lua, 1);
        PushUserData(lua, {object, {}});
        lua_pushvalue(lua, -1);
        lua_rawsetp(lua, -3, key);
    } else if (OwnsObject(object)) At(lua, -1).value = object;
    lua_remove(lua, -2);
}
