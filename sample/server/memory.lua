-- What has happened in a world, so that it goes on where the player left it. A world that is opened again is made anew, as it was
-- when it began, and then gets what has changed since. All that the other files keep in variables, global or local, is found by
-- itself. What they hold beside that is theirs to change: texts, prices and the like are always those of the files.
--
-- These variables are remembered whole, as they are full of the player's own: another hero at the beginning of a world changes none
-- of those who have come with the player since. So are the last numbers that were given to them: the next one has another.
local own = {
    heroes = true, last_hero = true, items = true, pets = true, ["mail:letters"] = true, ["mail:last"] = true,
    ["tavern:tasks"] = true, ["tavern:last"] = true, ["guild_mill:orders"] = true, ["guild_mill:last"] = true,
    ["friends:friends"] = true, ["friends:applicants"] = true, ["friends:strangers"] = true, ["island:buildings"] = true,
}

local seen_by = {} -- each local variable, by its file's and its own name: a function that uses it, and its place there
local names, name_of = { [""] = {} }, {} -- the tables that were there at first, by the way to them; "" stands for the variables
local beginnings, is_own = {}, {} -- their fields then, and which of them belong to those

local function sorted(fields) -- names must not depend on chance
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
local function find_variables(value, known) -- of all functions that can be reached from here
    if value == nil or known[value] then return end
    known[value] = true
    if type(value) == "table" then
        for _, key in ipairs(sorted(value)) do find_variables(value[key], known) end
    end
    local file = type(value) == "function" and debug.getinfo(value, "S").source:match("([%w_]+)%.lua$")
    if not file or file == "host" or file == "memory" or file == "words" then return end
    for place = 1, 255 do
        local variable, held = debug.getupvalue(value, place)
        if not variable then return end
        local id, name = debug.upvalueid(value, place), file .. ":" .. variable
        if variable ~= "_ENV" and not known[id] then
            while seen_by[name] do name = name .. "'" end
            known[id], seen_by[name] = true, { value, place }
            find_variables(held, known)
        end
    end
end
local function variables()
    local all = {}
    for name, value in pairs(_G) do
        if not of_host[name] then all[name] = value end
    end
    for name, place in pairs(seen_by) do all[name] = select(2, debug.getupvalue(table.unpack(place))) end
    return all
end
local function note(value, name, whole)
    if type(value) ~= "table" or name_of[value] then return end
    name_of[value], names[name], beginnings[value], is_own[value] = name, value, copy(value), whole
    for _, key in ipairs(sorted(value)) do
        local one, place = value[key], name .. "." .. tostring(key)
        if type(one) == "table" then
            local by_id = type(key) == "number" and one.ID and name .. ".ID " .. one.ID -- others may come before it
            note(one, by_id and not names[by_id] and by_id or place, whole)
            names[place] = names[place] or one -- as older worlds call it
        end
    end
end
function note_beginning()
    find_variables({ launch, login, game, gm, each_second, each_day, each_deed, granted, newcomer, variables() }, {})
    local all = variables()
    for _, name in ipairs(sorted(all)) do note(all[name], name, own[name]) end
    beginnings[names[""]] = all
end

-- All that has changed, as the text of a function that calls put(table, fields); nil: nothing has. N has the tables of the beginning,
-- T new ones.
local function lasts(value) return type(value) ~= "function" and type(value) ~= "thread" and not fleeting[value] end
function changes()
    local lines, found, number, happened = {}, {}, {}, false
    local function write(value)
        if type(value) ~= "table" then return ("%q"):format(value) end
        if not number[value] then
            found[#found + 1] = value
            number[value] = #found
        end
        return name_of[value] and not is_own[value] and ("N[%q]"):format(name_of[value]) or ("T[%d]"):format(number[value])
    end
    local function compare(place, fields, before, always)
        local changed, whole = {}, is_own[fields]
        for key, value in pairs(fields) do
            local text, other = lasts(value) and write(value), value ~= before[key]
            local needed = other or whole or is_own[value] or always and always[key]
            if text and needed then changed[#changed + 1] = ("[%s]=%s"):format(write(key), text) end
            happened = happened or text and other
        end
        for key in pairs(before) do
            if fields[key] == nil then
                happened = true
                changed[#changed + 1] = not whole and ("[%s]=gone"):format(write(key)) or nil
            end
        end
        if changed[1] then lines[#lines + 1] = ("put(%s,{%s})"):format(place, table.concat(changed, ",")) end
    end
    compare('N[""]', variables(), beginnings[names[""]], own)
    local at = 1
    while found[at] do -- which leads to more
        compare(write(found[at]), found[at], beginnings[found[at]] or {})
        at = at + 1
    end
    return happened and "function(put, N, T, gone)\n" .. table.concat(lines, "\n") .. "\nend"
end

-- The files may have changed since. What they keep in another way today begins anew.
local function fits(value, present)
    local kind, other = type(value), type(present)
    return kind == other or kind == "nil" or other == "nil" or kind == "boolean" or other == "boolean"
end
local function is_list(value)
    local count = 0
    for _ in pairs(value) do count = count + 1 end
    return count == #value and (count > 0 or is_own[value]) -- other empty tables may be for things by their ids
end
local function close_gaps(list) -- where the files have fewer today, or others have left
    local last = 0
    for _, place in ipairs(sorted(list)) do
        last = last + 1
        if place ~= last then list[last], list[place] = list[place], nil end
    end
end
function change_again(changes)
    local gone = {}
    local function set(name, value)
        local place = seen_by[name]
        if place and fits(value, select(2, debug.getupvalue(table.unpack(place)))) then debug.setupvalue(place[1], place[2], value)
        elseif not place and not of_host[name] and fits(value, _G[name]) then _G[name] = value end
    end
    local function put(one, fields) -- none: the files have it no longer
        local was_list = one and is_list(one)
        for key, value in pairs(one and fields or {}) do
            if value == gone then value = nil end
            if one == names[""] then set(key, value) elseif fits(value, one[key]) then one[key] = value end
        end
        if was_list then close_gaps(one) end
    end
    local function add(new, number)
        new[number] = {}
        return new[number]
    end
    changes(put, names, setmetatable({}, { __index = add }), gone)
end
