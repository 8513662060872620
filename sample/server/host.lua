-- The functions that all server files share, and the start of the servers. A file handles a request by adding a function to
-- `launch`, `login` or `game`, named after the message:
--
--     function game.CHANGE_NAME(msg)
--         player.name = msg.name
--         push("UPDATE_PLAYER_INFO", { name = msg.name })   -- first sends the new state
--         return { code = 0 }                               -- then the response
--     end
--
-- A handler that returns nothing sends no response. To reject a request, it returns refuse(code), where the code is the id of the
-- text that the player sees. Without a code, the player sees the text that a check such as pay() or formation() has set with
-- fail_with(code). A handler may also call wait(seconds). To simulate a bad connection, it can call cut() to close it, cut(n) to
-- close it after n more bytes, or bytewise(true) to send only one byte per frame.
--
-- Do not trust a request: check that everything it refers to exists and belongs to the player. pay() rejects negative and
-- fractional amounts, formation() leaves out heroes that the player does not have, and is_flag() accepts only 0 and 1.
--
--     meanwhile(function() … end)      -- runs the function in the background; it may wait, for example to act as another player
--     on_enter("MAILLIST")             -- sends the response of game.MAILLIST() also when the player enters the city
--     every_second(function() … end)   -- calls the function every second from the time the player enters
--     every_day(function() … end)      -- calls the function when a new day begins, or when the player returns on another day.
--                                      -- rest_of_day() returns the remaining seconds of the day
--     if not is_over(ready) then return refuse() end
--                                      -- checks a time that the client counts down to. Accepts requests up to a second early,
--                                      -- as the client's countdown may end sooner
--     after("CALLHERO", function(msg, answer) … end)
--                                      -- calls the function after each successful request, before the response is sent
--     on_deed(function(deed, times) … end)
--                                      -- calls the function when the player does something that tasks count, see tasks.lua
--     on_newcomer(function() pets = {} end)
--                                      -- sets up the world of a new player, which otherwise begins like that of Iris
--     on_return(function() … end)      -- calls the function after a saved world is loaded, as files and tables may have changed
--     drop_unknown(pets, tables.PetBase)   -- removes all entries from the list whose tabId is not in the table
--     main.tabId = or_next(tables.MainTaskPre, main.tabId)   -- returns the id if the table has it, otherwise the next one
--     tables.Item[8].Price             -- a table row by its id; a field that the row does not have is nil
--     config.namecost                  -- one of the constants that are also sent to the client, see config.lua
--     return reward({ code = 0 }, { [ARENA_TICKET] = 2, [GOLD] = 500 })
--                                      -- gives these items to the player, and lists them in the response as "idList" and "numList"
--     find(letters, "mailId", 7)       -- returns the first entry whose mailId is 7 and its index, or nil
--     rank(players, "integral")        -- sorts the list by this field in descending order, and sets "ranknum" in each entry
--     copy(task, { state = 1 })        -- returns a shallow copy with these fields changed
--     hero_of_camp(2, 3)               -- returns the id of the third type of hero of the second camp. After the sixth camp comes
--                                      -- the first one again, so that a list can use its index to get heroes of different camps
--
-- The variables of all files, global and local, are saved automatically, see saved_worlds.lua. They are saved by name, so a
-- renamed variable loses its saved value unless `renamed` lists it there. To leave a table out, mark it:
-- temporary[report] = true.
--
-- src/server/SampleServers.cpp loads this file and defines the functions that are called but not defined here, such as send(),
-- log() and read_world(). It calls begin(), connected(), answer() and save_world().

-- The ids of the items that the server files refer to. The table Item describes them and all others.
GOLD = 1
DIAMONDS = 2
ARENA_TICKET = 3
LUCKY_COIN = 4
SHINING_COIN = 5
HERO_EXP = 6
GRADE_STONE = 7
PLAIN_SCROLL = 8 -- for summoning a hero
GREAT_SCROLL = 9
ORB = 10 -- for the prophet tree
BLESSING = 11
DUST = 12 -- for crystals
SOUL_STONE = 13
HEART = 14
GUILD_COIN = 16
TASK_LETTER = 17 -- adds a task in the tavern
SEALED_LETTER = 18 -- adds a rare one
PET_FOOD = 24
PET_SOUL = 25
HERO_TOKEN = 31
CHAMPION_COIN = 35
VALOUR_COIN = 36
BUILDING_STONE = 37
BOSS_TICKET = 38
ISLAND_STAMINA = 39
FIVE_STAR_FRAGMENT = 2005
CAMP_TOKEN = 303009

-- The attributes of heroes, by which `attr` is indexed. Attribute 1 is named by text 901, and so on. Health, attack, armour and
-- speed are numbers, all others are shares: 0.1 means 10 %.
HEALTH = 1
ATTACK = 2
ARMOUR = 3
SPEED = 4
SKILL_DAMAGE = 5
ACCURACY = 6
BLOCK = 7
CRITICAL_CHANCE = 8
CRITICAL_DAMAGE = 9
ARMOUR_BREAK = 10
DAMAGE_REDUCTION = 11
CONTROL_IMMUNITY = 13
HEALTH_BONUS = 19
ATTACK_BONUS = 20
ARMOUR_BONUS = 21
SPEED_BONUS = 22

-- Sends a message to the client at once, unless it belongs to a feature that is still locked.
function push(name, message, server)
    local id = ids[server or "game"][name]
    if not id then error("no message is called " .. tostring(name), 2) end
    if not is_closed(name) then send(id, translate_message(name, message)) end
end

local reason -- id of the text that says why the current request fails

function fail_with(code) -- returns false, so that a check can return it
    reason = code
    return false
end

local general_reason = 1017

function refuse(code) return { code = code or reason or general_reason } end
function is_flag(value) return value == 0 or value == 1 end
wait = coroutine.yield

function find(list, key, value)
    for index, entry in ipairs(list) do
        if entry[key] == value then return entry, index end
    end
end

function rank(list, by)
    table.sort(list, function(a, b) return a[by] > b[by] end)
    for position, entry in ipairs(list) do entry.ranknum = position end
    return list
end

function copy(original, changes)
    local result = {}
    for key, value in pairs(original) do result[key] = value end
    for key, value in pairs(changes or {}) do result[key] = value end
    return result
end

function hero_of_camp(camp, number) return 1000 * ((camp - 1) % 6 + 1) + (number or 1) end

function on_enter(name) entering[#entering + 1] = name end
function every_second(f) each_second[#each_second + 1] = f end
function every_day(f) each_day[#each_day + 1] = f end
function on_deed(f) each_deed[#each_deed + 1] = f end
function on_newcomer(f) newcomer[#newcomer + 1] = f end
function on_return(f) returning[#returning + 1] = f end

function after(name, f)
    granted[name] = granted[name] or {}
    table.insert(granted[name], f)
end

function drop_unknown(list, rows, key)
    key = key or "tabId"
    for index = #list, 1, -1 do
        if not rows[list[index][key]] then
            log("removed from a saved world, as its table no longer contains it: " .. key .. " " .. tostring(list[index][key]))
            table.remove(list, index)
        end
    end
end

function or_next(rows, id, matches) -- returns the last id if there is no next one
    if rows[id] then return id end
    local next_id, last_id
    for other_id, row in pairs(rows) do
        if not matches or matches(row) then
            if other_id > id then next_id = math.min(next_id or other_id, other_id) end
            last_id = math.max(last_id or other_id, other_id)
        end
    end
    return next_id or last_id
end

temporary = setmetatable({}, { __mode = "k" }) -- tables that are not saved

function is_over(time) return now() + 1 >= time end

-- Returns the remaining seconds of a repeating period, such as a season. `first` is the start of any of them.
function time_left(first, length) return length - (now() - first) % length end
function rest_of_day() return time_left(0, 86400) end

-- The tables of the sample world by name, each with its rows by id. A table is read when it is first used.
tables = setmetatable({}, {
    __index = function(all, name)
        local rows = {}
        for _, row in ipairs(read_table(name)) do rows[row._id] = row end
        all[name] = rows
        return rows
    end,
})

-- The keys that scramble a game connection: any 16 numbers from 1 to 255 for each direction. The client gets them in the launch
-- response; change_keys() replaces them later.
keys = { from_client = {}, to_client = {} }
for i = 1, 16 do
    keys.from_client[i] = (i * 37) % 255 + 1
    keys.to_client[i] = (i * 91) % 255 + 1
end

function connected(server)
    if server == "game" then use_keys(keys.from_client, keys.to_client) end
end

function change_keys(from_client, to_client)
    push("FIRST_CHANGE", { a1 = from_client, a2 = to_client })
    use_keys(from_client, to_client)
end

-- The time of the worlds never goes backwards, even when the device's clock is set back: mines would lose what they have
-- produced.
local utc = now
local latest = 0 -- the latest time that now() has returned
local ahead = 0 -- seconds by which the worlds are ahead of the device's clock

function now()
    local time = utc()
    ahead = time < latest and math.max(ahead, latest - time) or 0 -- back to 0 when the clock is set forward again
    latest = time + ahead
    return latest
end

-- Dates and times that are shown to the player follow the device's clock.
function date(time) return os.date("%Y-%m-%d", time - ahead) end
function time_of_day(time) return os.date("%H:%M", time - ahead) end

-- ---- The players' worlds. One is active, the others are saved, see saved_worlds.lua.
local account_in_use -- "newcomer" for a new player, or "iris" for an advanced one
local began -- when the current world was created
local damaged -- whether the saved state of the current world could not be loaded
local servers -- the functions that handle requests, by server and message

function was_damaged() return damaged end

-- Calls the function as if this were the current time. Its random numbers only depend on this time, too.
local function run_at(time, f)
    local clock = now
    function now() return time end
    math.randomseed(time)
    f()
    now = clock
    math.randomseed()
end

local function run_server_files()
    for _, file in ipairs(files) do
        local ok, message = xpcall(dofile, debug.traceback, file)
        if not ok then error(message, 0) end -- the message includes the stack trace
    end
    if account_in_use == "newcomer" then
        for _, f in ipairs(newcomer) do f() end
    end
end

-- Creates the world in its initial state, as if it began at this time. The same time always gives the same state, as a saved world
-- only contains the differences from it.
local function create_world(time)
    began = nil -- if an error occurs in a server file, the incomplete world is not saved
    -- The server files fill all of these tables.
    launch = {}
    login = {}
    game = {}
    servers = { launch = launch, login = login, game = game }
    gm = {} -- the commands for testers
    entering = {} -- the names given to on_enter()
    each_second = {} -- the functions given to every_second()
    each_day = {} -- the functions given to every_day()
    each_deed = {} -- the functions given to on_deed()
    granted = {} -- the functions given to after(), in a list for each message
    newcomer = {} -- the functions given to on_newcomer()
    returning = {} -- the functions given to on_return()
    -- The global variables that exist before the server files have run for the first time. They are not saved.
    of_host = of_host or copy(_G, { of_host = true })
    run_at(time, run_server_files)
    note_initial_state()
    began = time
end

-- A saved world is loaded as Lua code, and the file may come from somebody else. Returns whether it contains nothing but
-- assignments of plain values to tables: replaces all values with "@", removes the assignments, and compares the rest.
local function is_harmless(text)
    text = text:gsub("\\.", ""):gsub('"[^"]*"', "@") -- strings
    text = text:gsub("=%(0/0%)", "=@"):gsub("p[+-]", "p"):gsub("%-?%d[%w.]*", "@") -- numbers, also 0x1p-4
    text = text:gsub("%a+", { ["true"] = "@", ["false"] = "@", gone = "@" })
    text = text:gsub("[NT]%[@%]", "@") -- references to tables
    text = text:gsub("%[@%]=@,?", ""):gsub("put%(@,{}%)\n", "")
    text = text:gsub(" latest = @,", "", 1):gsub(" ahead = @,", "", 1) -- older worlds do not have them
    return text:find("^return { began = @, changes = function%(put, N, T, @%)\n*end }$") ~= nil
end

local function has_date(time) return (pcall(date, time)) end -- returns false if the time is out of range

-- Returns the table that save_world() has written. Throws if the text is invalid.
local function read_saved_world(text, account)
    assert(is_harmless(text), "it contains code")
    local world = load(text, "=" .. account, "t", {})()
    world.began = world.began // 1 -- save_world() can only write whole numbers
    world.latest = world.latest or 0
    world.ahead = world.ahead or 0
    assert(has_date(world.began) and has_date(world.latest + world.ahead), "a time is out of range")
    return world
end

local function restore(changes)
    apply_changes(changes)
    for _, f in ipairs(returning) do f() end
end

local function load_world(text, account) -- returns nothing, or the error message if the saved world is damaged
    local is_valid, result = pcall(read_saved_world, text, account)
    if not is_valid then return result end
    latest = math.max(latest, result.latest)
    ahead = math.max(ahead, result.ahead)
    create_world(result.began)
    local is_restored, message = xpcall(restore, debug.traceback, result.changes)
    if not is_restored then return message end
end

function begin(account, start_over)
    account_in_use = account
    damaged = false
    local saved = not start_over and read_world(account)
    if not saved then return create_world(now()) end
    local problem = load_world(saved, account)
    if not problem then return end
    log("the saved world of " .. account .. " cannot be opened: " .. tostring(problem))
    damaged = true
    write_world(account .. "-damaged", saved)
    create_world(now())
end

function save_world()
    local changes_text = began and changes() -- an unchanged world is not saved, but created anew at the next start
    if not changes_text then return end
    local template = "return { began = %d, latest = %d, ahead = %d, changes = %s }"
    write_world(account_in_use, template:format(began, now(), ahead, changes_text))
end

function log_in(account)
    -- The client sends an empty account for a new player. Tests set `guides` to 0, and then play as Iris.
    local new = account == "" and guides == 1
    account = (new or account == "newcomer") and "newcomer" or "iris"
    if account == account_in_use and not new then return end
    save_world()
    leave_world()
    local previous = new and read_world(account)
    if previous then write_world(account .. os.date("-before-%Y-%m-%d-%H%M%S", now()), previous) end
    begin(account, new)
end

local names = {}

local function name_of(server, id)
    if not names[server] then
        names[server] = {}
        for name, number in pairs(ids[server]) do names[server][number] = name end
    end
    return names[server][id]
end

-- Handles a request from the client. `server` is "launch", "login" or "game".
function answer(server, msg)
    reason = nil
    local name = name_of(server, msg._id)
    local handler = servers[server][name]
    if handler then
        local response = handler(msg)
        local was_refused = response and (response.code or 0) ~= 0
        if not was_refused then
            for _, f in ipairs(granted[name] or {}) do f(msg, response or {}) end
        end
        if response then send(msg._id, translate_message(name, response)) end
    elseif server == "game" then
        log("no server file handles the request " .. (name and "game." .. name or msg._id .. ", which is not in ids.lua"))
        send(msg._id, refuse()) -- without a response, the client would wait
    end
end
