/*
 * Connects the classes of C++ and of Lua scripts in both directions. OpenClasses installs the
 * metatable of C++ classes, a lookup that finds them as undefined globals, and the Lua function
 * `class`. In Lua a C++ class is a userdata whose metatable reads and writes static fields and
 * hands out closures for static methods and `new`. For classes declared in Lua, NewClasses turns
 * the records into TypeInfo objects, and DeclaredClass leads from a class's table back to its
 * TypeInfo. Both depend on ScriptState::declared having the same order as the list in Lua.
 */
#include "platform/script/ScriptState.h"

// The Lua function `class`. It records the members of a class in the order of their declaration. NewClasses and DeclaredClass
// read these records.
static constexpr const char* kClassSource = R"lua(
local typename, adapt, read = ...  -- TypeName, Adapt and ReadNativeMember

-- What is known of each class.
local infos = {}  -- by the class's table
local byName = {}
local declared = {}  -- in the order of declaration

local function find(info, kind, name)  -- kind: "static" or "object"; also searches the base classes
    while info do
        local found = info[kind][name]
        if found ~= nil then return found end
        info = info.base
    end
end

-- Adds a member to a class. Assigning a class declares a field of that class, which is still empty:
-- Bag.static.__Hotfix_Sum = PatchToGameInvoker
local function declare(info, kind, name, value)
    local valueClass = infos[value]
    local fieldType = valueClass and valueClass.name or typename(value)
    if not info.known[kind][name] then
        info.known[kind][name] = true
        info.members[#info.members + 1] = { name = name, static = kind == "static", method = type(value) == "function",
                                            type = fieldType, attributes = info.pending }
        info.pending = {}
    end
    if fieldType then value = nil end
    info[kind][name] = value
end

local function nativeBase(info)  -- the name of the C++ class that it derives from, if any
    while info.base do info = info.base end
    return info.baseName
end

function class(declaration)
    local name, base = declaration[1], declaration.base
    if type(name) ~= "string" then error("a class needs a name: class { \"Name\" }", 2) end
    local info = {
        name = name,
        attributes = declaration.attributes or {},
        members = {},  -- in the order of declaration
        static = {},  -- the values of static members
        object = {},  -- the methods of objects
        known = { static = {}, object = {} },  -- the names of all members
        pending = {},  -- attributes of the member that is declared next
    }
    info.base = infos[base] or byName[base]
    info.baseName = info.base and info.base.name or typename(base) or base
    local native = nativeBase(info)
    local classTable = {}  -- what `class` returns

    local objectMeta = { __index = function(object, member)
        if member == "class" then return classTable end
        local found = find(info, "object", member)
        if found == nil and native and member ~= "native" then
            local representedBy = rawget(object, "native")
            if representedBy then return read(representedBy, member) end
        end
        return found
    end }
    function info.new(...)
        local object = setmetatable({}, objectMeta)
        if native then object.native = adapt(native, object) end
        local ctor = find(info, "object", "ctor")
        if ctor then ctor(object, ...) end
        return object
    end

    classTable.new = info.new
    classTable.static = setmetatable({}, {
        __index = function(_, member) return find(info, "static", member) end,
        __newindex = function(_, member, value) declare(info, "static", member, value) end })
    info.class = classTable
    info.number = #declared + 1
    infos[classTable] = info
    byName[name] = info
    declared[info.number] = info
    return setmetatable(classTable, {
        __index = function(_, member)
            local found = find(info, "static", member)
            if found == nil then found = find(info, "object", member) end
            return found
        end,
        __newindex = function(_, member, value) declare(info, "object", member, value) end,
        __call = function(_, ...) info.pending[#info.pending + 1] = { ... } end })  -- an attribute: Bag "Proj.Function"
end
return declared, infos
)lua";

// ---- C++ classes in scripts
// Their addresses are keys in Lua's registry.
static const char kClassMeta = 0;  // the metatable of C++ classes
static const char kDeclared = 0;  // the two tables that kClassSource returns
// Maps the table of a class to its record; the other table lists the same records by number.
static const char kClassInfos = 0;

// Returns null for anything that does not hold a TypeInfo pointer. The check reads the content and
// not the metatable, so every userdata that gets here has to be a UserData.
static TypeInfo* AsClass(lua_State* lua, int index) {
    auto* native = static_cast<UserData*>(lua_touserdata(lua, index));
    return native && native->value.type && *native->value.type == PointerTo<TypeInfo> ? native->value.As<TypeInfo*>() : nullptr;
}

// Gives nil for everything but a C++ class, and the Lua code builds on that: in `typename(base) or
// base` a base given as a string stays a name, and `declare` keeps a value such as 5 but turns a
// C++ class into an empty field of that type.
static int TypeName(lua_State* lua) {
    TypeInfo* type = lua_type(lua, 1) == LUA_TUSERDATA ? AsClass(lua, 1) : nullptr;
    if (type) lua_pushlstring(lua, type->name.data(), type->name.size());
    else lua_pushnil(lua);
    return 1;
}

// Called by info.new with the name of the C++ base class and the new script object. The result
// becomes object.native before the script's ctor runs, so the ctor can already use it.
static int Adapt(lua_State* lua) {
    std::string name = lua_tostring(lua, 1);
    const auto& adapters = ScriptState::Of(lua).adapters;
    auto found = adapters.find(name);
    if (found == adapters.end()) throw std::invalid_argument("no class can derive from " + name);
    Push(lua, found->second(ToValue(lua, 2).As<ScriptTable>()));
    return 1;
}

// Returns all overloads of the name; CallMethods gets the whole list together with the Lua
// arguments.
static std::vector<Method*> StaticMethods(const TypeInfo& type, std::string_view name) {
    std::vector<Method*> methods;
    // The static methods of a template belong to its instances, such as "TableWrapper<HeroData>".
    for (const MethodInfo& method : type.methods)
        if (method.isStatic && method.name == name && ReadMethodName(method.native->nameTag).owner == type.name)
            methods.push_back(method.native);
    return methods;
}

// The closure made by ReadClass carries the class and the method's name as upvalues. The overloads
// are looked up again at each call.
static int CallStatic(lua_State* lua) {
    const TypeInfo& type = *AsClass(lua, lua_upvalueindex(1));
    std::string name = lua_tostring(lua, lua_upvalueindex(2));
    return CallMethods(lua, StaticMethods(type, name), {}, 1, type.name + "." + name);
}

// Without arguments the object is made directly, and the list of constructors is not consulted.
// Otherwise the first listed constructor that accepts the arguments is used, so their order
// decides when several would fit.
static int New(lua_State* lua) {
    const TypeInfo& type = *AsClass(lua, lua_upvalueindex(1));
    if (lua_gettop(lua) == 0) {
        Push(lua, type.New());
        return 1;
    }
    // This text remains in the error if the class lists no constructors at all.
    std::string problem = "no such constructor";
    for (const MethodInfo& constructor : type.constructors)
        if (auto arguments = ToArguments(lua, *constructor.native, 1, problem)) {
            Push(lua, type.New(Args(arguments->begin(), arguments->end())));
            return 1;
        }
    throw std::invalid_argument(type.name + ".new: " + problem);
}

// Searches from the class up to its bases, so a static field hides one of the same name further
// up. Fields without an address are passed over.
static const FieldInfo* FindStatic(const TypeInfo& type, std::string_view name) {
    for (const TypeInfo* owner = &type; owner; owner = owner->base)
        for (const FieldInfo& field : owner->fields)
            if (field.address && field.name == name) return &field;
    return nullptr;
}

static int WriteClass(lua_State* lua) {
    // The view points into the Lua string, which stays alive because it remains on the stack at
    // index 2.
    std::string_view name = luaL_checkstring(lua, 2);
    const TypeInfo& type = *AsClass(lua, 1);
    const FieldInfo* field = FindStatic(type, name);
    if (!field || field->constant) throw std::out_of_range(type.name + " has no static " + std::string(name) + " to set");
    // Index 3 is the assigned value: Lua calls __newindex with the class, the name and the value.
    Assign(lua, 3, TypedAddress(field->address, *field->native));
    return 0;
}

// Static fields come first, then `new`, then static methods, so a static field called `new` would
// hide the constructor. An unknown name fails here, when it is read, and not only when the result
// is called.
static int ReadClass(lua_State* lua) {
    std::string_view name = luaL_checkstring(lua, 2);
    const TypeInfo& type = *AsClass(lua, 1);
    if (const FieldInfo* field = FindStatic(type, name)) {
        PushMember(lua, TypedAddress(field->address, *field->native), {Value::Refer(field->native->pointer, field->address), {}});
        return 1;
    }
    // The class becomes the first upvalue of either closure; for CallStatic the name follows as
    // the second.
    lua_pushvalue(lua, 1);
    if (name == "new") {
        lua_pushcclosure(lua, Protected<New>, 1);
        return 1;
    }
    if (StaticMethods(type, name).empty()) throw std::out_of_range(type.name + " has no static " + std::string(name));
    lua_pushvalue(lua, 2);
    lua_pushcclosure(lua, Protected<CallStatic>, 2);
    return 1;
}

// PushClass creates a new userdata each time, so two values for one class are different objects to
// Lua. This makes == compare the classes behind them. Table lookups do not use __eq, so such
// values still count as different keys.
static int SameClass(lua_State* lua) {
    lua_pushboolean(lua, AsClass(lua, 1) == AsClass(lua, 2));
    return 1;
}

static int ReadGlobal(lua_State* lua) {  // called for undefined globals, which may be C++ classes
    if (lua_type(lua, 2) != LUA_TSTRING) return 0;
    ScriptState& state = ScriptState::Of(lua);
    std::string name = lua_tostring(lua, 2);
    // Until all classes are bound, the name stays nil like any undefined global. Nothing is stored
    // then, so a later read tries again.
    TypeInfo* type = state.allBound ? TypeInfo::Find(name) : nullptr;
    if (!type) return 0;
    state.used.push_back(type);
    PushClass(lua, *type);
    // Stores the class as a real global, so later reads no longer get here. The copies of name and
    // class are used up by lua_rawset, which leaves the class itself on top as the result.
    lua_pushvalue(lua, 2);
    lua_pushvalue(lua, -2);
    lua_rawset(lua, 1);
    return 1;
}

// A class declared by a script is represented by the table that `class` returned, taken from its
// record. A C++ class gets a new userdata that only points to the TypeInfo, so the TypeInfo has to
// outlive it.
void PushClass(lua_State* lua, TypeInfo& type) {
    if (type.script) return Push(lua, type.declaration.Get("class"));
    PushUserData(lua, {Value::Refer(&type), {}});
    lua_rawgetp(lua, LUA_REGISTRYINDEX, &kClassMeta);
    lua_setmetatable(lua, -2);
}

// Has to run before any script that uses `class` or a C++ class. It leaves the Lua stack as it
// was.
void OpenClasses(lua_State* lua) {
    lua_createtable(lua, 0, 4);
    lua_pushcfunction(lua, Protected<ReadClass>);
    lua_setfield(lua, -2, "__index");
    lua_pushcfunction(lua, Protected<WriteClass>);
    lua_setfield(lua, -2, "__newindex");
    lua_pushcfunction(lua, Protected<SameClass>);
    lua_setfield(lua, -2, "__eq");
    // With this field, getmetatable returns only the string and setmetatable fails, so scripts
    // cannot change how classes behave.
    lua_pushliteral(lua, "class");
    lua_setfield(lua, -2, "__metatable");
    // Lua releases just the memory of a userdata; the C++ value inside needs its destructor
    // called.
    lua_pushcfunction(lua, [](lua_State* l) {
        static_cast<UserData*>(lua_touserdata(l, 1))->~UserData();
        return 0;
    });
    lua_setfield(lua, -2, "__gc");
    lua_rawsetp(lua, LUA_REGISTRYINDEX, &kClassMeta);

    lua_pushglobaltable(lua);
    // A metatable for the table of globals: __index is asked only for names that have no value
    // there, so ordinary globals are not slowed down.
    lua_createtable(lua, 0, 1);
    lua_pushcfunction(lua, Protected<ReadGlobal>);
    lua_setfield(lua, -2, "__index");
    lua_pushliteral(lua, "globals");
    lua_setfield(lua, -2, "__metatable");
    lua_setmetatable(lua, -2);

    if (luaL_loadbuffer(lua, kClassSource, std::char_traits<char>::length(kClassSource), "=class") != LUA_OK) lua_error(lua);
    // The order of these three has to match `local typename, adapt, read = ...` at the top of
    // kClassSource.
    lua_pushcfunction(lua, Protected<TypeName>);
    lua_pushcfunction(lua, Protected<Adapt>);
    lua_pushcfunction(lua, Protected<ReadNativeMember>);
    lua_call(lua, 3, 2);
    // The chunk returns `declared, infos`, so infos is on top of the stack and has to be stored
    // first.
    lua_rawsetp(lua, LUA_REGISTRYINDEX, &kClassInfos);
    lua_rawsetp(lua, LUA_REGISTRYINDEX, &kDeclared);
}

// Finds the TypeInfo for the table that `class` returned. The record in Lua holds the number of
// the class, which is its position in ScriptState::declared.
TypeInfo& DeclaredClass(lua_State* lua, int index) {
    // The pushes below would make a negative index point to another value.
    index = lua_absindex(lua, index);
    int top = lua_gettop(lua);
    TypeInfo* type = nullptr;
    lua_rawgetp(lua, LUA_REGISTRYINDEX, &kClassInfos);
    lua_pushvalue(lua, index);
    if (lua_rawget(lua, -2) == LUA_TTABLE) {
        lua_getfield(lua, -1, "number");
        const auto& declared = ScriptState::Of(lua).declared;
        // Numbers start at 1, so class number 3 is declared[2]. The Lua record exists as soon as
        // `class` has run, but the TypeInfo only after NewClasses has read it; a number beyond the
        // list means that this has not happened yet.
        if (auto number = static_cast<std::size_t>(lua_tointeger(lua, -1)); number <= declared.size())
            type = declared[number - 1].get();
        else throw std::logic_error("a class is known to the client once its script has been loaded");
    } else throw std::invalid_argument("a class expected, found another table");
    lua_settop(lua, top);
    return *type;
}

// Returns the class of the object itself and not of the variable that refers to it. The result is
// null if the value is neither a known C++ object nor a script object, or if its C++ class is not
// registered.
TypeInfo* TypeInfo::OfObject(const Value& object) {
    if (Object* known = object.ObjectRef().Find()) {
        // For a polymorphic object typeid gives the most derived class.
        const ClassInfo* native = FindClass(typeid(*known));
        return native ? Find(native->name) : nullptr;
    }
    auto table = object.Get<ScriptTable>();
    TypeInfo* type = nullptr;
    if (table && *table)
        table->Reference()->state->Run([&](lua_State* lua) {
            table->Reference()->Push(lua);
            // Objects have no such entry of their own; the __index function of their metatable
            // answers `class` with the table of their class.
            if (lua_getfield(lua, -1, "class") == LUA_TTABLE) type = &DeclaredClass(lua, -1);
        });
    return type;
}

// ---- Classes declared by scripts
static std::vector<AttributeInfo> ReadAttributes(const ScriptTable& list) {
    // Each attribute is a list with its name first: Bag("Range", 1, 5) is recorded as {"Range", 1,
    // 5} and becomes the name "Range" with the arguments 1 and 5.
    std::vector<AttributeInfo> attributes;
    for (int i = 1; i <= list.Count(); ++i) {
        auto written = list.Get(i).As<ScriptTable>();
        AttributeInfo attribute{written.Get(1).As<std::string>(), {}};
        for (int k = 2; k <= written.Count(); ++k) attribute.arguments.push_back(written.Get(k));
        attributes.push_back(std::move(attribute));
    }
    return attributes;
}

static int CountParameters(const ScriptFunction& function) {
    lua_Debug about{};
    function.Reference()->state->Run([&](lua_State* lua) {
        function.Reference()->Push(lua);
        // The ">" takes the function from the stack, and "u" fills in nparams. A trailing `...` is
        // not counted: function(a, ...) gives 1.
        lua_getinfo(lua, ">u", &about);
    });
    return about.nparams;
}

// Turns one record into a field, a method or a constructor. A field whose value was not a class
// gets an empty type name.
static void ReadMember(TypeInfo& type, const ScriptTable& member) {
    auto name = member.Get("name").As<std::string>();
    bool isStatic = member.Get("static").As<bool>();
    auto attributes = ReadAttributes(member.Get("attributes").As<ScriptTable>());
    if (!member.Get("method").As<bool>()) {
        type.fields.push_back(
            {name, member.Get("type").Get<std::string>().value_or(""), isStatic, true, std::move(attributes), &type});
        return;
    }
    MethodInfo method{.name = name, .isStatic = isStatic, .attributes = std::move(attributes)};
    // The member's record holds no function, so it is fetched from the class's table of values. If
    // a method was assigned twice before this, the later function counts.
    method.script = type.declaration.Get(isStatic ? "static" : "object").As<ScriptTable>().Get(name).As<ScriptFunction>();
    // Object methods receive the object first, which is not a parameter for callers:
    // function(self, a, b) gives 3 - 1 = 2, a static function(a, b) gives 2. The max turns the -1
    // of an object method without parameters into 0; as a size it would be huge. Lua declares no
    // parameter types, so all get the same one.
    method.parameters.assign(static_cast<std::size_t>(std::max(0, CountParameters(method.script) - !isStatic)), "System.Object");
    (name == "ctor" ? type.constructors : type.methods).push_back(std::move(method));
}

// Reads the classes declared since the last time, and leaves state.declared alone. The results
// have to be appended there in this order: otherwise the next call returns them again, and
// DeclaredClass finds the wrong type for a number.
std::vector<std::unique_ptr<TypeInfo>> NewClasses(ScriptState& state) {
    std::vector<std::unique_ptr<TypeInfo>> found;
    ScriptTable declared;
    state.Run([&](lua_State* lua) {
        lua_rawgetp(lua, LUA_REGISTRYINDEX, &kDeclared);
        declared = ToValue(lua, -1).As<ScriptTable>();
    });
    // With 2 classes known and 5 in the Lua list, this reads numbers 3 to 5.
    for (int i = static_cast<int>(state.declared.size()) + 1; i <= declared.Count(); ++i) {
        auto info = declared.Get(i).As<ScriptTable>();
        // Allocated on its own so that its address stays the same when the vector grows or is
        // moved: ReadMember stores that address in each field. The record is kept as the
        // declaration, where ReadMember finds the functions and PushClass the class's table.
        auto type =
            std::make_unique<TypeInfo>(TypeInfo{.name = info.Get("name").As<std::string>(), .script = true, .declaration = info});
        type->attributes = ReadAttributes(info.Get("attributes").As<ScriptTable>());
        auto members = info.Get("members").As<ScriptTable>();
        for (int k = 1; k <= members.Count(); ++k) ReadMember(*type, members.Get(k).As<ScriptTable>());
        found.push_back(std::move(type));
    }
    return found;
}
