/*
 * Converts values between Lua's stack and C++ in both directions. Push and ToValue are the entry
 * points and ask FindPlain first whether a wanted or stored type is simply copied, such as a
 * number, a text or a vector. Documents can be read from printed JSON, C++ objects travel as
 * userdata, and a script's tables, functions and coroutines stay references into the Lua state.
 * Input that does not fit throws a C++ exception, which Protected turns into a script error and
 * ToReturnValue into one that names the script's function. RunCoroutine lets C++ await a script's
 * coroutine like a Routine.
 */
#include <algorithm>
#include <cmath>
#include <limits>
#include <typeindex>

#include "platform/base/Routine.h"
#include "platform/script/ScriptState.h"

// ---- Plain values
static lua_Number Number(lua_State* lua, int index) {
    // Compares the exact type because lua_isnumber also accepts the text "5".
    if (lua_type(lua, index) != LUA_TNUMBER)
        throw std::invalid_argument(std::string("a number expected, found a ") + luaL_typename(lua, index));
    return lua_tonumber(lua, index);
}

template <class T>
static void PushPlain(lua_State* lua, const T& x) {
    // bool must come first, as it counts as an integral type as well.
    if constexpr (std::is_same_v<T, bool>) lua_pushboolean(lua, x);
    else if constexpr (std::is_integral_v<T>) lua_pushinteger(lua, static_cast<lua_Integer>(x));
    else if constexpr (std::is_floating_point_v<T>) lua_pushnumber(lua, x);
    else lua_pushlstring(lua, x.data(), x.size());
}

template <class T>
static T ToPlain(lua_State* lua, int index) {
    if constexpr (std::is_same_v<T, bool>) {
        // Strict on purpose: lua_toboolean alone would take any value, and 0 would be true.
        if (!lua_isboolean(lua, index))
            throw std::invalid_argument(std::string("true or false expected, found a ") + luaL_typename(lua, index));
        return lua_toboolean(lua, index);
    } else if constexpr (std::is_integral_v<T>) {
        lua_Number number = Number(lua, index);
        int whole = 0;
        // 3.0 gives 3, while 2.5 clears `whole` and is refused below.
        lua_Integer x = lua_tointegerx(lua, index, &whole);
        // Casting there and back shows a loss: 300 as an unsigned char becomes 44. The test of the
        // sign is needed for unsigned long, where -1 survives both casts unchanged.
        const bool fits = static_cast<lua_Integer>(static_cast<T>(x)) == x && (x >= 0 || std::is_signed_v<T>);
        if (!whole || !fits) throw std::invalid_argument(std::to_string(number) + " is not a " + FullName(PointerTo<T>));
        return static_cast<T>(x);
    } else if constexpr (std::is_floating_point_v<T>) return static_cast<T>(Number(lua, index));
    else {
        // A number is refused, since lua_tolstring would turn it into a text in place and so
        // change the value on the stack.
        if (lua_type(lua, index) != LUA_TSTRING)
            throw std::invalid_argument(std::string("a text expected, found a ") + luaL_typename(lua, index));
        std::size_t length = 0;
        const char* text = lua_tolstring(lua, index, &length);
        // Built with the length, so zero bytes inside the text are kept.
        return {text, length};
    }
}

// Vectors and colours are tables in Lua: { x = 1, y = 2 } or { 1, 2 }
template <class T>
inline constexpr const char* Letters = nullptr;
template <>
inline constexpr const char* Letters<Vec2> = "xy";
template <>
inline constexpr const char* Letters<Vec3> = "xyz";
template <>
inline constexpr const char* Letters<Vec4> = "xyzw";
template <>
inline constexpr const char* Letters<Quat> = "xyzw";
template <>
inline constexpr const char* Letters<Color> = "rgba";

// Chosen over the general PushPlain for types that have Letters, because its constraint makes it
// the more specialised overload.
template <class T>
    requires(Letters<T> != nullptr)
static void PushPlain(lua_State* lua, const T& x) {
    lua_createtable(lua, 0, 4);
    // The type is read as consecutive floats, so its members must lie in the order of its letters.
    const auto* numbers = reinterpret_cast<const float*>(&x);
    for (const char* letter = Letters<T>; *letter; ++letter) {
        lua_pushnumber(lua, *numbers++);
        lua_setfield(lua, -2, std::string(1, *letter).c_str());
    }
}

template <class T>
    requires(Letters<T> != nullptr)
static T ToPlain(lua_State* lua, int index) {
    if (!lua_istable(lua, index))
        throw std::invalid_argument(std::string("a table of numbers expected, found a ") + luaL_typename(lua, index));
    T x{};
    auto* numbers = reinterpret_cast<float*>(&x);
    // lua_getfield below pushes a value, which would shift an index counted from the top.
    index = lua_absindex(lua, index);
    for (int i = 0; Letters<T>[i]; ++i) {
        // Each component is looked up by letter first and then by position, so { 1, y = 5 } gives
        // x = 1 from item 1 and y = 5 by name. A component found in neither way keeps its initial
        // value.
        if (lua_getfield(lua, index, std::string(1, Letters<T>[i]).c_str()) == LUA_TNIL) {
            lua_pop(lua, 1);
            lua_rawgeti(lua, index, i + 1);
        }
        if (!lua_isnil(lua, -1)) numbers[i] = static_cast<float>(Number(lua, -1));
        lua_pop(lua, 1);
    }
    return x;
}

template <class T>
static constexpr PlainKind kPlain{
    [](lua_State* lua, const void* object) { PushPlain(lua, *static_cast<const T*>(object)); },
    [](lua_State* lua, int index) { return Value::Own(ToPlain<T>(lua, index)); },
    [](lua_State* lua, int index, void* to) { *static_cast<T*>(to) = ToPlain<T>(lua, index); },
};

// Reads an out argument, which scripts pass as a table { value = … } or as the value alone.
template <class T>
static Value ToOutParam(lua_State* lua, int index) {
    RefOutParam<T> box{};
    if (lua_istable(lua, index)) {
        // A table without `value`, like a plain nil, leaves the box at its initial value, as suits
        // a mere output.
        if (lua_getfield(lua, index, "value") != LUA_TNIL) box.value = ToPlain<T>(lua, -1);
        lua_pop(lua, 1);
    } else if (!lua_isnil(lua, index)) box.value = ToPlain<T>(lua, index);
    return Value::Own(std::move(box));
}

// Uses the functions of kPlain, as a RefOutParam and its value have the same address.
template <class T>
static constexpr PlainKind kOutParam{kPlain<T>.push, ToOutParam<T>, kPlain<T>.assign, true};

template <class... T>
static std::unordered_map<std::type_index, const PlainKind*> PlainKinds() {
    // Each type gets two entries, one for itself and one for its RefOutParam.
    return {{PointerTo<T>, &kPlain<T>}..., {PointerTo<RefOutParam<T>>, &kOutParam<T>}...};
}

const PlainKind* FindPlain(const std::type_info& pointer) {
    static const auto kinds = PlainKinds<bool, char, signed char, unsigned char, short, unsigned short, int, unsigned, long,
                                         unsigned long, float, double, std::string, Vec2, Vec3, Vec4, Quat, Color>();
    // A cache by address: finding a type by its name is slow. A type may have several addresses.
    static std::unordered_map<const std::type_info*, const PlainKind*> cache;
    // A new entry starts as null and stays so for types that are not plain, so a failed search is
    // remembered as well.
    auto [known, isNew] = cache.try_emplace(&pointer);
    if (isNew)
        if (auto found = kinds.find(pointer); found != kinds.end()) known->second = found->second;
    return known->second;
}

// ---- C++ to Lua
static int CallNative(lua_State* lua) {
    // Upvalue 1 is the userdata that Push has put into the closure. It keeps the NativeFunction
    // alive as long as Lua can call it.
    auto& function = static_cast<UserData*>(lua_touserdata(lua, lua_upvalueindex(1)))->value.As<NativeFunction&>();
    Args arguments;
    for (int i = 1, count = lua_gettop(lua); i <= count; ++i) arguments.push_back(ToValue(lua, i));
    Push(lua, function(arguments));
    return 1;
}

static const ScriptRef* AsScript(const Value& value) {
    for (const std::type_info* type : {&PointerTo<ScriptFunction>, &PointerTo<ScriptTable>, &PointerTo<ScriptCoroutine>})
        if (*value.type == *type) return static_cast<ScriptRef*>(value.Data());
    return nullptr;
}

void Push(lua_State* lua, const Value& value) {
    void* object = value.type ? value.Data() : nullptr;
    if (!object) return lua_pushnil(lua);
    // A RefOutParam is not copied but goes on to become userdata, so that the script and C++ share
    // the same box.
    if (const PlainKind* plain = FindPlain(value.StoredAs()); plain && !plain->isOutParam) return plain->push(lua, object);
    if (value.ObjectRef().self) return PushObject(lua, value);
    if (*value.type == PointerTo<TypeInfo>) return PushClass(lua, *static_cast<TypeInfo*>(object));
    if (const ScriptRef* script = AsScript(value)) {
        // Back in its own Lua state, a script's value is pushed as the original, so its identity
        // is kept. One from another state cannot be pushed by reference and goes on as userdata.
        if (script->Reference() && script->Reference()->state.get() == &ScriptState::Of(lua))
            return script->Reference()->Push(lua);
        if (!*script) return lua_pushnil(lua);
    }
    if (Document::Find(*value.type)) return PushMember(lua, TypedAddress(object, *value.type), {value, {}});
    PushUserData(lua, {value, {}});
    // Takes the userdata just pushed off the stack as its upvalue and leaves a function that
    // scripts can call directly.
    if (*value.type == PointerTo<NativeFunction>) lua_pushcclosure(lua, Protected<CallNative>, 1);
}

// ---- Lua to C++
// Returns the length that table.pack has stored in a list as n, or -1 if there is none.
static lua_Integer PackedLength(lua_State* lua, int index) {
    // Pushing the key shifts the stack, so `index` must be absolute here and in CountItems.
    // ToValue makes it so.
    lua_pushliteral(lua, "n");
    lua_rawget(lua, index);
    const lua_Integer length = lua_isinteger(lua, -1) ? lua_tointeger(lua, -1) : -1;
    lua_pop(lua, 1);
    return length <= LUAI_MAXSTACK ? length : -1;  // a larger n, such as a time, is not from table.pack
}

lua_Integer CountItems(lua_State* lua, int index) {
    const lua_Integer packed = PackedLength(lua, index);
    // The raw length may stop at any gap, so a stored n can extend it. For table.pack(1, nil, nil)
    // the raw length is 1, n is 3, and the length is 3.
    const lua_Integer length = std::max(packed, static_cast<lua_Integer>(lua_rawlen(lua, index)));
    lua_Integer count = 0;
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
        // Other keys, such as 1.5 or a text, become 0 and fail the range check below.
        const lua_Integer item = lua_isinteger(lua, -2) ? lua_tointeger(lua, -2) : 0;
        // "n" is accepted only if it gives the length that is used here. { 1, 2, 3, n = 2 } is
        // refused. The type is tested first because lua_tostring would change a number key in
        // place and confuse lua_next.
        const bool isPackedLength =
            packed == length && lua_type(lua, -2) == LUA_TSTRING && std::string_view(lua_tostring(lua, -2)) == "n";
        if (item >= 1 && item <= length) count = std::max(count, item);
        else if (!isPackedLength)
            throw std::invalid_argument("a list of length " + std::to_string(length) + " cannot have the key " +
                                        luaL_tolstring(lua, -2, nullptr));
    }
    // The largest index in use: 1 for table.pack(1, nil, nil), where ToArgs still passes three
    // arguments.
    return count;
}

template <class T>
static Value ToList(lua_State* lua, int index) {
    std::vector<T> list;
    for (lua_Integer i = 1, count = CountItems(lua, index); i <= count; ++i) {
        lua_rawgeti(lua, index, i);
        // A gap is not skipped: the nil in { 1, nil, 3 } makes ToPlain throw.
        list.push_back(ToPlain<T>(lua, -1));
        lua_pop(lua, 1);
    }
    return Value::Own(std::move(list));
}

static Value ToArgs(lua_State* lua, int index) {
    Args list;
    const lua_Integer count = std::max(CountItems(lua, index), PackedLength(lua, index));  // a call also needs the last nils
    for (lua_Integer i = 1; i <= count; ++i) {
        lua_rawgeti(lua, index, i);
        list.push_back(ToValue(lua, -1));
        lua_pop(lua, 1);
    }
    return Value::Own(std::move(list));
}

static Value FromTable(lua_State* lua, int index, const std::type_info* wanted) {
    if (wanted && *wanted == PointerTo<TypeInfo>) return Value::Refer(&DeclaredClass(lua, index));
    lua_pushliteral(lua, "native");
    // Raw access, so no metamethod of the script's class can run or answer for a missing key.
    if (lua_rawget(lua, index) == LUA_TUSERDATA) {  // a script's object that is represented by a C++ object
        Value native = ToValue(lua, -1);
        lua_pop(lua, 1);
        // Without a wanted type the table itself is passed on below, so that C++ gets the script's
        // object and not just its C++ part.
        if (wanted) return native;
    } else lua_pop(lua, 1);
    using ConvertList = Value (*)(lua_State*, int);
    static const std::unordered_map<std::type_index, ConvertList> lists = {
        {PointerTo<Args>, ToArgs},
        {PointerTo<std::vector<Value>>, ToArgs},
        {PointerTo<std::vector<int>>, ToList<int>},
        {PointerTo<std::vector<long>>, ToList<long>},
        {PointerTo<std::vector<float>>, ToList<float>},
        {PointerTo<std::vector<double>>, ToList<double>},
        {PointerTo<std::vector<std::string>>, ToList<std::string>}};
    if (auto list = wanted ? lists.find(*wanted) : lists.end(); list != lists.end()) return list->second(lua, index);
    // An empty result means that the wanted type was not made from this table, which then stays a
    // reference.
    if (Value made = wanted ? MakeFromTable(lua, index, *wanted) : Value()) return made;
    // Refers to the table instead of copying it, so changes made by C++ and by the script are
    // visible to both.
    return Value::Own(ScriptTable(std::make_shared<LuaReference>(lua, index)));
}

static Value FromNumber(lua_State* lua, int index) {
    // 3 becomes an int, 3,000,000,000 a std::int64_t, and 3.0 stays a double, as its Lua type
    // decides and not its value.
    if (!lua_isinteger(lua, index)) return Value::Own(lua_tonumber(lua, index));
    lua_Integer x = lua_tointeger(lua, index);
    if (x >= std::numeric_limits<int>::min() && x <= std::numeric_limits<int>::max()) return Value::Own(static_cast<int>(x));
    return Value::Own(static_cast<std::int64_t>(x));
}

// Awaits what the coroutine yields: a routine, another coroutine, or a wait such as Seconds(2). Other values wait for one frame.
static Routine RunCoroutine(ScriptCoroutine coroutine) {
    // The coroutine is taken by value and so lives in the frame of the Routine across each wait.
    // An empty step ends the loop.
    while (auto step = coroutine.Resume()) {
        Value wait = *step;
        if (wait.Holds<Routine>()) {
            Routine inner = wait.As<Routine>();
            co_await std::move(inner);
        } else if (wait.Holds<ScriptCoroutine>()) {
            // The inner coroutine runs to its end before the outer one is resumed.
            Routine inner = RunCoroutine(wait.As<ScriptCoroutine>());
            co_await std::move(inner);
        } else {
            // `wait` now only refers to the Wait, while `step` still holds the shared pointer that
            // keeps it alive during co_await.
            if (wait.Holds<std::shared_ptr<Wait>>()) wait = Value::Refer(wait.As<std::shared_ptr<Wait>>().get());
            co_await wait;
        }
    }
}

template <class W>
static int MakeWait(lua_State* lua) {
    // Stored as a pointer to the base class, so RunCoroutine recognises the different kinds of
    // wait with one test.
    std::shared_ptr<Wait> wait;
    if constexpr (std::is_default_constructible_v<W>) wait = std::make_shared<W>();
    else wait = std::make_shared<W>(Number(lua, 1));
    PushUserData(lua, {Value::Own(std::move(wait)), {}});
    return 1;
}

void OpenWaits(lua_State* lua) {
    lua_register(lua, "NextFrame", Protected<MakeWait<NextFrame>>);
    lua_register(lua, "EndOfFrame", Protected<MakeWait<EndOfFrame>>);
    lua_register(lua, "Seconds", Protected<MakeWait<Seconds>>);
    lua_register(lua, "RealSeconds", Protected<MakeWait<RealSeconds>>);
}

Value ToValue(lua_State* lua, int index, const std::type_info* wanted) {
    // Made absolute because the functions called below push values of their own.
    index = lua_absindex(lua, index);
    int type = lua_type(lua, index);
    if (type == LUA_TUSERDATA) {
        const auto& native = *static_cast<UserData*>(lua_touserdata(lua, index));
        // With a path, the userdata stands for a part inside its value, so that part is copied
        // out.
        Value value = native.path.empty() ? native.value : CopyPart(native);
        if (!wanted || !value || *value.type == *wanted) return value;
        const Document* document = Document::Find(*wanted);
        const bool areDocuments = document && Document::Find(*value.type);
        // Two different document types are converted through CopyDocument, other pairs through
        // ConvertTo.
        return areDocuments ? CopyDocument(TypedAddress(value.Data(), *value.type), *document) : ConvertTo(*wanted, value);
    }
    if (wanted) {
        // Comes before the switch, so a wanted plain type decides and a value of the wrong kind
        // throws instead of being passed in its own type.
        if (const PlainKind* plain = FindPlain(*wanted)) return plain->toValue(lua, index);
        if (const Document* document = Document::Find(*wanted)) {
            std::string text;
            // Whatever Lua value it is gets printed as JSON and read back as the document.
            PrintJson(lua, index, text);
            return document->read(text);
        }
    }
    switch (type) {
        case LUA_TNIL: return {};
        case LUA_TBOOLEAN: return Value::Own(static_cast<bool>(lua_toboolean(lua, index)));
        case LUA_TNUMBER: return FromNumber(lua, index);
        case LUA_TSTRING: return Value::Own(ToPlain<std::string>(lua, index));
        case LUA_TTABLE: return FromTable(lua, index, wanted);
        case LUA_TTHREAD: {
            ScriptCoroutine coroutine(std::make_shared<LuaReference>(lua, index));
            // Where C++ wants a Routine, the coroutine is wrapped so that it can be awaited.
            // Otherwise C++ gets a handle that it resumes itself.
            if (wanted && *wanted == PointerTo<Routine>) return Value::Own(RunCoroutine(std::move(coroutine)));
            return Value::Own(std::move(coroutine));
        }
        case LUA_TFUNCTION: {
            ScriptFunction function(std::make_shared<LuaReference>(lua, index));
            const auto& converters = ScriptState::Of(lua).converters;
            // A converter for the wanted type, such as a std::function, wraps the script's
            // function. Without one it is passed as a ScriptFunction.
            if (auto found = wanted ? converters.find(*wanted) : converters.end(); found != converters.end())
                return found->second.make(function);
            return Value::Own(std::move(function));
        }
        default: throw std::invalid_argument(std::string("a ") + luaL_typename(lua, index) + " cannot be passed to C++");
    }
}

Value ToReturnValue(lua_State* lua, const LuaReference& function, const std::type_info* wanted) {
    try {
        return ToValue(lua, -1, wanted);
    } catch (const std::exception& error) {
        lua_Debug about{};
        function.Push(lua);
        // The ">" makes lua_getinfo take the function just pushed off the stack. linedefined is
        // the line where the function begins, not that of its return.
        lua_getinfo(lua, ">S", &about);
        throw ScriptError(std::string(about.short_src) + ":" + std::to_string(about.linedefined) + ": " + error.what());
    }
}
