-- The event of a player's first seven days: tasks that open day by day, the points that they bring, and the chests that points open.

local today, last, closes = 3, 7, now() + 4 * 86400 + 5 * 3600
local tasks, chests = {}, { points = { 20, 45, 75, 110, 150 }, taken = { 0, 0, 0, 0, 0 }, items = {
    { ["2"] = 50, ["9"] = 1 }, { ["2"] = 100, ["12"] = 200 }, { ["9"] = 3, ["13"] = 30 }, { ["2"] = 300, ["31"] = 2 },
    { ["2"] = 500, ["9"] = 5, ["40010"] = 30 },
} }
local kinds = { rewards = 1, offers = 2, tasks = 3 }
local reach_level, counted, on_its_day, for_sale = 1, 2, 8, 10

local function add(day, kind, name, type, values, progress, items, window)
    local list = {}
    for _, item in ipairs(items) do list[#list + 1] = { id = item[1], num = item[2] } end
    local done = type == on_its_day and day <= today or type == for_sale or progress >= values[1]
    tasks[#tasks + 1] = {
        ID = day * 100 + kinds[kind] * 10 + #tasks % 10, Name = name, TT = type, ST = kinds[kind], Od = #tasks, Day = day,
        Pv = kind == "tasks" and 10 or 0, FId = window or 0, TV = values, IL = list, an = progress, s = done and 0 or 1,
    }
end
local function task(day, name, need, progress, window, ...) add(day, "tasks", name, counted, { need }, progress, { ... }, window) end
local function offer(day, name, before, price, ...) add(day, "offers", name, for_sale, { 0, before, price }, 0, { ... }) end

task(1, "Win fights of the campaign ", 10, 10, 18, { 1, 20000 }, { 6, 2000 })
task(1, "Raise heroes by a level ", 20, 20, 16, { 6, 5000 })
task(1, "Call heroes at the tavern gate ", 3, 1, 19, { 8, 2 })
task(2, "Win fights of the campaign ", 30, 34, 18, { 1, 40000 }, { 6, 4000 })
task(2, "Find pieces of equipment ", 12, 12, 0, { 20201, 1 })
task(2, "Beat a boss of the campaign ", 2, 1, 18, { 2, 60 })
task(3, "Own heroes of five stars ", 4, 4, 16, { 9, 1 }, { 40010, 10 })
task(3, "Raise the grade of heroes ", 5, 3, 16, { 7, 500 })
task(3, "Call heroes at the tavern gate ", 10, 1, 19, { 8, 4 }, { 14, 20 })
task(3, "Let heroes go ", 6, 0, 8, { 13, 50 })
task(4, "Climb floors of the tower ", 15, 1, 20, { 25, 40 }, { 6, 6000 })
task(4, "Finish tasks at the tavern ", 8, 2, 3, { 17, 2 })
task(5, "Forge equipment ", 9, 0, 21, { 20301, 1 })
task(5, "Improve a crystal ", 3, 0, 0, { 12, 300 })
task(6, "Win fights in the arena ", 12, 4, 95, { 3, 5 }, { 2, 80 })
task(6, "Enter the dungeon ", 3, 0, 80, { 24, 100 })
task(7, "Own a hero of seven stars ", 1, 0, 16, { 31, 2 })
task(7, "Win fights of the campaign ", 120, 34, 18, { 2, 300 }, { 40021, 20 })
for day = 1, last do
    add(day, "rewards", "Come to the city on day " .. day, on_its_day, { 40 }, day <= today and 1 or 0, { { 2, 40 + 10 * day }, { 1, 10000 * day } })
    add(day, "rewards", "Reach level " .. 10 * day, reach_level, { 10 * day }, 40, { { 6, 1000 * day }, { 8, 1 } })
    offer(day, "A summoner's parcel", 400, 200, { 9, 2 }, { 8, 5 })
    offer(day, "A trainer's parcel", 200 + 20 * day, 100 + 10 * day, { 6, 20000 }, { 7, 200 * day })
end
for _, one in ipairs(tasks) do
    if one.Day == 1 and one.ST == kinds.tasks and one.s == 0 then one.s = 2 end
end

local function info()
    return { sevenState = now() < closes and 0 or 1, endDay = last, curDay = today, remaintime = math.max(0, closes - now()),
             getitemflag = chests.taken, boxpoint = chests.points, boxdrop = chests.items }
end
local function points()
    local sum = 0
    for _, one in ipairs(tasks) do sum = sum + (one.s == 2 and one.Pv or 0) end
    return sum
end
local function price(one)
    if one.TT == for_sale then return one.TV[3] end
    return one.TT == on_its_day and one.Day < today and one.TV[1] or 0
end

function game.SEVENALLLIST() return { code = 0, result = { info = info(), tasklist = tasks } } end
on_enter("SEVENALLLIST")
function game.SEVENTASKRECEIVE(msg)
    for _, one in ipairs(tasks) do
        if one.ID == msg.tabId and one.s == 0 and one.Day <= today then
            if not pay { [2] = price(one) } then return refuse() end
            one.s = 2
            push("SEVENTASKLIST", { sevenTaskList = { { tabId = one.ID, actualNum = one.an, state = one.s } } })
            local won = {}
            for _, item in ipairs(one.IL) do won[item.id] = item.num end
            return gains(won)
        end
    end
    return refuse()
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
