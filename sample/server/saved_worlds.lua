-- Saves a player's world as its differences from the initial state. To load it, the world is created from the server files again,
-- and the differences are applied. All variables of the other files are found automatically, global and local ones. Data that
-- never changes during the game, such as texts and prices, is not saved and always comes from the current files.
--
-- The following variables are saved completely, as they contain the player's own heroes, items and so on. Otherwise, these would
-- be mixed up when the server files change what a world begins with. The counters for their ids are saved too, which keeps ids
-- unique.
local own = {
    heroes = true, last_hero = true, items = true, pets = true, ["mail:letters"] = true, ["mail:last"] = true,
    ["tavern:tasks"] = true, ["tavern:last"] = true, ["guild_mill:orders"] = true, ["guild_mill:last"] = true,
    ["friends:friends"] = true, ["friends:applicants"] = true, ["friends:strangers"] = true, ["island:buildings"] = true,
}

local upvalues = {} -- access to each local variable, by "file:name": a function that uses it, and its index there
local table_at = { [""] = {} } -- all initial tables by their path; "" is the path of the table with the variables
local path_of = {} -- the path of each initial table
local initial = {} -- a copy of each initial table's fields
local saved_whole = {} -- true for the tables that are saved completely

local function sorted_keys(fields) -- the names given to variables and tables depend on this order
    local keys = {}
    for key in pairs(fields) do keys[#keys + 1] = key end
    table.sort(keys, function(a, b)
        local kind, other = type(a), type(b)
        if kind ~= other then return kind < other end
        if kind == "number" or kind == "string" then return a < b end
        return tostring(a) < tostring(b)
    end)
    return keys
end

local files_without_state = { host = true, saved_worlds = true, translations = true }
local find_variables

local function find_variables_of(f, known) -- finds the local variables of a function and everything that they lead to
    local file = debug.getinfo(f, "S").source:match("([%w_]+)%.lua$")
    if not file or files_without_state[file] then return end
    for index = 1, 255 do
        local variable, content = debug.getupvalue(f, index)
        if not variable then return end
        local id = debug.upvalueid(f, index)
        if variable ~= "_ENV" and not known[id] then
            known[id] = true
            local name = file .. ":" .. variable
            while upvalues[name] do name = name .. "'" end -- another variable of the file has the same name
            upvalues[name] = { f, index }
            find_variables(content, known)
        end
    end
end

function find_variables(value, known) -- finds the local variables that are used by any function reachable from `value`
    if value == nil or known[value] then return end
    known[value] = true
    if type(value) == "table" then
        for _, key in ipairs(sorted_keys(value)) do find_variables(value[key], known) end
    elseif type(value) == "function" then
        find_variables_of(value, known)
    end
end

local function variables() -- returns the current values of all variables by name
    local all = {}
    for name, value in pairs(_G) do
        if not of_host[name] then all[name] = value end
    end
    for name, upvalue in pairs(upvalues) do all[name] = select(2, debug.getupvalue(table.unpack(upvalue))) end
    return all
end

local function register(value, path, whole) -- adds a table and those in it to the initial ones
    if type(value) ~= "table" or path_of[value] then return end
    path_of[value] = path
    table_at[path] = value
    initial[value] = copy(value)
    saved_whole[value] = whole
    for _, key in ipairs(sorted_keys(value)) do
        local field = value[key]
        if type(field) == "table" then
            local index_path = path .. "." .. tostring(key)
            local field_path = index_path
            if type(key) == "number" and field.ID then -- the index changes when the files insert an entry before it
                local id_path = path .. ".ID " .. field.ID
                if not table_at[id_path] then field_path = id_path end
            end
            register(field, field_path, whole)
            table_at[index_path] = table_at[index_path] or field -- older saves use the index
        end
    end
end

function note_initial_state()
    find_variables({ launch, login, game, gm, each_second, each_day, each_deed, granted, newcomer, variables() }, {})
    local all = variables()
    for _, name in ipairs(sorted_keys(all)) do register(all[name], name, own[name]) end
    initial[table_at[""]] = all
end

local function is_saved(value) return type(value) ~= "function" and type(value) ~= "thread" and not temporary[value] end

-- Returns the differences as the source text of a function, or nil if nothing has changed. The function calls put(table, fields)
-- for each changed table. N contains the initial tables by path, T all others by number.
function changes()
    local lines = {} -- the function's text
    local queue = {} -- the tables that have been mentioned, which have to be compared too
    local number = {} -- the index of each of them in the queue
    local any_change = false
    local function write(value) -- returns the text for a value
        if type(value) ~= "table" then return ("%q"):format(value) end
        if not number[value] then
            queue[#queue + 1] = value
            number[value] = #queue
        end
        if path_of[value] and not saved_whole[value] then return ("N[%q]"):format(path_of[value]) end
        return ("T[%d]"):format(number[value])
    end
    local function compare(target, fields, initial_fields, saved_always) -- adds a line if a table has changed
        local changed = {}
        local whole = saved_whole[fields]
        for key, value in pairs(fields) do
            if is_saved(value) then
                local text = write(value)
                local is_changed = value ~= initial_fields[key]
                local is_needed = is_changed or whole or saved_whole[value] or saved_always[key]
                if is_needed then changed[#changed + 1] = ("[%s]=%s"):format(write(key), text) end
                any_change = any_change or is_changed
            end
        end
        for key in pairs(initial_fields) do
            if fields[key] == nil then
                any_change = true
                changed[#changed + 1] = not whole and ("[%s]=gone"):format(write(key)) or nil
            end
        end
        if changed[1] then lines[#lines + 1] = ("put(%s,{%s})"):format(target, table.concat(changed, ",")) end
    end
    compare('N[""]', variables(), initial[table_at[""]], own)
    local next_index = 1
    while queue[next_index] do -- compare() may add more
        local value = queue[next_index]
        compare(write(value), value, initial[value] or {}, {})
        next_index = next_index + 1
    end
    return any_change and "function(put, N, T, gone)\n" .. table.concat(lines, "\n") .. "\nend"
end

-- The server files may have changed since the world was saved. A variable whose type is different now keeps its initial value.
local function fits(value, current)
    local can_be_any = { ["nil"] = true, boolean = true } -- a variable may contain false or nil instead of a value
    return type(value) == type(current) or can_be_any[type(value)] or can_be_any[type(current)]
end

local function is_list(value)
    local count = 0
    for _ in pairs(value) do count = count + 1 end
    return count == #value and (count > 0 or saved_whole[value]) -- an empty table may be a list or a map
end

local function close_gaps(list) -- left by entries that the files no longer have, or that were removed during the game
    local last = 0
    for _, index in ipairs(sorted_keys(list)) do
        last = last + 1
        if index ~= last then
            list[last] = list[index]
            list[index] = nil
        end
    end
end

local renamed = { ["main:today"] = "levels:today" } -- variables that have another name in older worlds

local function set_variable(name, value)
    name = renamed[name] or name
    local upvalue = upvalues[name]
    if upvalue then
        local f, index = table.unpack(upvalue)
        local _, current = debug.getupvalue(f, index)
        if fits(value, current) then debug.setupvalue(f, index, value) end
    elseif not of_host[name] and fits(value, _G[name]) then
        _G[name] = value
    end
end

function apply_changes(changes) -- calls the function whose source text the global changes() has returned
    local gone = {} -- stands for nil
    local function put(target, fields)
        if not target then return end -- the files no longer have this table
        local was_list = is_list(target)
        for key, value in pairs(fields) do
            if value == gone then value = nil end
            if target == table_at[""] then
                set_variable(key, value)
            elseif fits(value, target[key]) then
                target[key] = value
            end
        end
        if was_list then close_gaps(target) end
    end
    local function add(new, number)
        new[number] = {}
        return new[number]
    end
    changes(put, table_at, setmetatable({}, { __index = add }), gone)
end
