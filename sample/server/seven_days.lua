-- The event of a player's first seven days. New tasks become available each day. They give points, which open chests.

local last = 7 -- the last day of the event
local day = 86400
local first = now() // day - 2 -- day on which the event began; Iris is in her third day

local function today() return math.min(last, now() // day - first + 1) end -- from 1 to 7
local function remaining_time() return math.max(0, (first + last) * day - now()) end

local chests = { -- each field is a list with a value for each chest
    points = { 20, 45, 75, 110, 150 },
    taken = { 0, 0, 0, 0, 0 },
    items = { -- by id, which is a text here, as in the message
        { ["2"] = 50, ["9"] = 1 }, { ["2"] = 100, ["12"] = 200 }, { ["9"] = 3, ["13"] = 30 }, { ["2"] = 300, ["31"] = 2 },
        { ["2"] = 500, ["9"] = 5, ["2005"] = 30 },
    },
}

-- ---- The tasks. A task counts deeds, see tasks.lua, or the player's heroes with a minimum number of stars.
local tasks = {}
local kinds = { rewards = 1, offers = 2, tasks = 3 } -- the tabs of the window
local reach_level, counted, on_its_day, for_sale = 1, 2, 8, 10 -- the types of tasks
local completed, in_progress, collected = 0, 1, 2 -- the states of a task
local windows = { -- ids of the windows where the player can work on a task
    tavern = 3, release = 8, heroes = 16, campaign = 18, summon = 19, tower = 20, forge = 21, arena = 45, challenges = 64,
}
local deed_of = {} -- the deed that a task counts, by the task's id
local stars_of = {} -- the minimum number of stars, by the task's id

local function new_id(on_day, kind) -- progress is saved by id, so add new tasks after the others of their day and kind
    local id = on_day * 100 + kinds[kind] * 10
    while find(tasks, "ID", id) do id = id + 1 end
    return id
end

-- Adds a task and returns its id. `values` are what the type needs: the required number, or the prices of goods. `items` are the
-- reward, `window` is one of `windows`, or nil.
local function add(on_day, kind, name, type, values, items, window)
    local list = {}
    for place, item in ipairs(items) do list[place] = { id = item[1], num = item[2] } end
    local id = new_id(on_day, kind)
    tasks[#tasks + 1] = { -- the client expects these names
        ID = id, Name = name, Day = on_day, ST = kinds[kind], Od = #tasks, FId = window or 0,
        TT = type, TV = values, IL = list,
        Pv = kind == "tasks" and 10 or 0, -- the points that it gives
        an = 0, -- the progress
        s = type == for_sale and completed or in_progress, -- the state
    }
    return id
end

local function task(on_day, name, needed, deed, window, ...) -- the last arguments are the items that the player gets
    local id = add(on_day, "tasks", name, counted, { needed }, { ... }, window)
    deed_of[id] = deed
end

local function own(on_day, name, needed, stars, ...) -- the player needs this number of heroes with at least these stars
    local id = add(on_day, "tasks", name, counted, { needed }, { ... }, windows.heroes)
    stars_of[id] = stars
end

local function offer(on_day, name, old_price, price, ...)
    add(on_day, "offers", name, for_sale, { 0, old_price, price }, { ... })
end

task(1, "Win campaign fights ", 10, "stage", windows.campaign, { GOLD, 20000 }, { HERO_EXP, 2000 })
task(1, "Level up heroes ", 20, "train", windows.heroes, { HERO_EXP, 5000 })
task(1, "Summon heroes ", 3, "summon", windows.summon, { PLAIN_SCROLL, 2 })
task(2, "Win campaign fights ", 30, "stage", windows.campaign, { GOLD, 40000 }, { HERO_EXP, 4000 })
task(2, "Forge equipment ", 4, "forge", windows.forge, { 20201, 1 })
task(2, "Fight in the arena ", 3, "duel", windows.arena, { DIAMONDS, 60 })
own(3, "Own five-star heroes ", 4, 5, { GREAT_SCROLL, 1 }, { FIVE_STAR_FRAGMENT, 10 })
task(3, "Raise the grade of heroes ", 5, "promote", windows.heroes, { GRADE_STONE, 500 })
task(3, "Summon heroes ", 10, "summon", windows.summon, { PLAIN_SCROLL, 4 }, { HEART, 20 })
task(3, "Release heroes ", 6, "release", windows.release, { SOUL_STONE, 50 })
task(4, "Climb tower floors ", 10, "floor", windows.tower, { PET_SOUL, 40 }, { HERO_EXP, 6000 })
task(4, "Send heroes out from the tavern ", 8, "errand", windows.tavern, { TASK_LETTER, 2 })
task(5, "Forge equipment ", 15, "forge", windows.forge, { 20301, 1 })
task(5, "Improve a crystal ", 3, "crystal", windows.heroes, { DUST, 300 })
task(6, "Win fights in the arena ", 12, "triumph", windows.arena, { ARENA_TICKET, 5 }, { DIAMONDS, 80 })
task(6, "Win challenges ", 6, "challenge", windows.challenges, { PET_FOOD, 100 })
own(7, "Own a seven-star hero ", 1, 7, { HERO_TOKEN, 2 })
task(7, "Win campaign fights ", 120, "stage", windows.campaign, { DIAMONDS, 300 }, { 40021, 20 })

local late_price = 40 -- in diamonds, for the reward of an earlier day
for number = 1, last do
    add(number, "rewards", "Come to the city on day " .. number .. " ", on_its_day, { late_price },
        { { DIAMONDS, 40 + 10 * number }, { GOLD, 10000 * number } })
    add(number, "rewards", "Reach level " .. 5 * number .. " ", reach_level, { 5 * number },
        { { HERO_EXP, 1000 * number }, { PLAIN_SCROLL, 1 } })
    offer(number, "A summoner's parcel", 400, 200, { GREAT_SCROLL, 2 }, { PLAIN_SCROLL, 5 })
    offer(number, "A trainer's parcel", 200 + 20 * number, 100 + 10 * number, { HERO_EXP, 20000 }, { GRADE_STONE, 200 * number })
end

-- ---- Progress
local function measure_task(task_entry)
    if task_entry.TT == reach_level then return player.level end
    if task_entry.TT == on_its_day then return task_entry.Day <= today() and 1 or 0 end
    if not stars_of[task_entry.ID] then return task_entry.an end
    local count = 0
    for _, hero in ipairs(heroes) do
        if tables.Hero[hero.tabId].Star >= stars_of[task_entry.ID] then count = count + 1 end
    end
    return count
end

local function update_tasks(progress_of) -- sets the progress of all tasks, and returns the changes for the client
    local changes = {}
    for _, task_entry in ipairs(tasks) do
        local progress = progress_of(task_entry)
        local needed = task_entry.TT == on_its_day and 1 or task_entry.TV[1]
        if task_entry.s ~= collected and progress ~= task_entry.an then
            task_entry.an = progress
            task_entry.s = progress >= needed and completed or in_progress
            changes[#changes + 1] = { tabId = task_entry.ID, actualNum = task_entry.an, state = task_entry.s }
        end
    end
    return changes
end

local function send_changes(changes)
    if changes[1] then push("SEVENTASKLIST", { sevenTaskList = changes }) end
end

every_second(function() send_changes(update_tasks(measure_task)) end)

on_deed(function(deed, times)
    send_changes(update_tasks(function(task_entry)
        return deed_of[task_entry.ID] == deed and task_entry.an + times or task_entry.an
    end))
end)

-- Iris has already completed some tasks.
local done = { stage = 34, train = 20, summon = 1, forge = 2, duel = 4, promote = 3, floor = 1, errand = 2, triumph = 4 }
update_tasks(function(task_entry) return done[deed_of[task_entry.ID]] or 0 end)
for _, task_entry in ipairs(tasks) do
    if task_entry.Day == 1 and task_entry.s == completed then task_entry.s = collected end
end

on_newcomer(function()
    first = now() // day
    for _, task_entry in ipairs(tasks) do
        task_entry.an = 0
        task_entry.s = task_entry.TT == for_sale and completed or in_progress
    end
end)

local function info()
    return {
        sevenState = remaining_time() > 0 and 0 or 1, endDay = last, curDay = today(), remaintime = remaining_time(),
        getitemflag = chests.taken, boxpoint = chests.points, boxdrop = chests.items,
    }
end

every_day(function() push("SEVENINFO", { info = info() }) end)

local function points()
    local sum = 0
    for _, task_entry in ipairs(tasks) do
        if task_entry.s == collected then sum = sum + task_entry.Pv end
    end
    return sum
end

local function price(task_entry)
    if task_entry.TT == for_sale then return task_entry.TV[3] end
    local is_late = task_entry.TT == on_its_day and task_entry.Day < today()
    return is_late and task_entry.TV[1] or 0
end

function game.SEVENALLLIST()
    update_tasks(measure_task)
    return { code = 0, result = { info = info(), tasklist = tasks } }
end
on_enter("SEVENALLLIST")

function game.SEVENTASKRECEIVE(msg)
    local task_entry = find(tasks, "ID", msg.tabId)
    if not task_entry or task_entry.s ~= completed then return refuse() end
    if remaining_time() == 0 or task_entry.Day > today() then return refuse() end
    if not pay { [DIAMONDS] = price(task_entry) } then return refuse() end
    task_entry.s = collected
    push("SEVENTASKLIST", { sevenTaskList = { { tabId = task_entry.ID, actualNum = task_entry.an, state = task_entry.s } } })
    local won = {}
    for _, item in ipairs(task_entry.IL) do won[item.id] = item.num end
    return gains(won)
end

function game.SEVENBOXRECEIVE(msg)
    local place = msg.index + 1
    if chests.taken[place] ~= 0 or points() < chests.points[place] then return refuse() end
    chests.taken[place] = 1
    push("SEVENINFO", { info = info() })
    local won = {}
    for item, count in pairs(chests.items[place]) do won[tonumber(item)] = count end
    return gains(won)
end
