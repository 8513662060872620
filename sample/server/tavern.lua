-- The tavern's tasks. Heroes who work on a task are not available for others until it is finished.

local new, running, finished = 0, 1, 2 -- the states of a task
local hour = 3600
local tasks = {}
local last = 5000 -- id of the latest task
local rewards = { -- item and count, by stars
    { DIAMONDS, 10 }, { GRADE_STONE, 50 }, { DUST, 30 }, { PET_FOOD, 40 }, { GREAT_SCROLL, 1 }, { 40900, 10 }, { HERO_TOKEN, 1 },
}
local needs_career, needs_stars = 1, 3 -- classes of conditions that one of the heroes has to meet

local function new_task(row)
    last = last + 1
    local conditions = {}
    for _, career in ipairs(row.IsNeedJob) do conditions[#conditions + 1] = { class = needs_career, type = career } end
    conditions[#conditions + 1] = { class = needs_stars, type = math.min(row.Star, 5) }
    local item, count = table.unpack(rewards[row.Star])
    return {
        pubId = last, tabId = row.ID, desc = last % #row.Text, condition = conditions, itemId = item, itemNum = count,
        state = new, seconds = 0, islock = 0, heroList = {},
    }
end

for star = 1, 7 do tasks[star] = new_task(tables.Pub[star]) end
on_return(function() drop_unknown(tasks, tables.Pub) end)

local function update_time(task)
    if task.state == running then
        task.seconds = math.max(0, task.ends - now())
        if task.seconds == 0 then task.state = finished end
    end
    return task
end

local function client_fields(task, fields)
    local result = copy(update_time(task), fields)
    result.ends = nil
    return result
end

local was_added, was_started, was_locked, was_finished = 1, 2, 3, 5 -- what has happened to a task

local function send_task(task, event) push("PUBONEINFO", client_fields(task, { code = 0, type = event })) end

function game.PUBALLINFO()
    local list = {}
    for place, task in ipairs(tasks) do list[place] = client_fields(task) end
    return { code = 0, time = hour - now() % hour, pubTaskList = list }
end
on_enter("PUBALLINFO")

-- ---- New tasks. They replace the old ones every hour, and when the player pays for it.
local function is_replaceable(task) return task.state == new and task.islock == 0 end

local function replace_tasks()
    for place, task in ipairs(tasks) do
        if is_replaceable(task) then tasks[place] = new_task(draw(tables.Pub, "Weight")) end
    end
    push("PUBALLINFO", game.PUBALLINFO())
end

local since = now() // hour -- the hour in which the tasks were last replaced

every_second(function()
    for _, task in ipairs(tasks) do
        if task.state == running and task.ends <= now() then send_task(task, was_finished) end
    end
    if now() // hour == since then return end
    since = now() // hour
    local min_tasks = 7 + (tables.Vip[player.vip].HeroTask or 0)
    while #tasks < min_tasks do tasks[#tasks + 1] = new_task(draw(tables.Pub, "Weight")) end
    replace_tasks()
end)

function game.PUBREFRESH()
    local cost = 0
    for _, task in ipairs(tasks) do
        if is_replaceable(task) then cost = cost + config.pubrefcost end
    end
    if not pay { [DIAMONDS] = cost } then return refuse() end
    replace_tasks()
    return { code = 0 }
end

local plain, rare = 1, 2 -- types of additional tasks: with up to five stars, and with six or seven
local letters = { [plain] = TASK_LETTER, [rare] = SEALED_LETTER } -- the items that pay for them

function game.PUBADD(msg)
    local letter = letters[msg.addType]
    if not letter or not pay { [letter] = 1 } then return refuse() end
    local stars = msg.addType == plain and dice(5) or 5 + dice(2)
    local task = new_task(tables.Pub[stars])
    tasks[#tasks + 1] = task
    send_task(task, was_added)
    return { code = 0, pubId = task.pubId }
end

-- ---- The player's tasks
local function is_met(condition, team) -- checks whether any of the heroes meets the condition
    for _, hero in ipairs(team) do
        local kind = tables.Hero[hero.tabId]
        if condition.class == needs_career and kind.Job == condition.type then return true end
        if condition.class == needs_stars and kind.Star >= condition.type then return true end
    end
    return false
end

local function is_away(heroId)
    for _, task in ipairs(tasks) do
        if find(task.heroList, "heroId", heroId) then return true end
    end
    return false
end

function game.PUBTASKSTART(msg)
    local task = find(tasks, "pubId", msg.pubId)
    if not task or task.state ~= new then return refuse() end
    if #msg.heroIdList < #task.condition then return refuse(93) end -- there are too few heroes
    local going = {}
    for place, id in ipairs(msg.heroIdList) do
        local hero = find_hero(id)
        if not hero then return refuse() end
        if is_away(id) or find(going, "heroId", id) then return refuse(207) end -- a hero is already on a task
        going[place] = { heroId = id, level = hero.level, tabId = hero.tabId, group = tables.Hero[hero.tabId].Group }
    end
    for _, condition in ipairs(task.condition) do
        if not is_met(condition, going) then return refuse(208) end -- no hero meets this condition
    end
    task.heroList = going
    task.state = running
    task.seconds = tables.Pub[task.tabId].Time * 60
    task.ends = now() + task.seconds
    send_task(task, was_started)
    return { code = 0, pubId = msg.pubId }
end

local function finish_at_once(task) -- for diamonds, unless the task has ended while the request was sent
    if task.state == new then return refuse() end
    if task.state == running and not pay { [DIAMONDS] = tables.Pub[task.tabId].Cost or 0 } then return refuse() end
    task.state = finished
    task.seconds = 0
    send_task(task, was_finished)
end

function game.PUBTASKEND(msg) -- finishes a task early if costType is 2, or gives the reward for a finished one
    local task, place = find(tasks, "pubId", msg.pubId)
    if not task then return refuse() end
    update_time(task)
    if msg.costType == 2 then return finish_at_once(task) end
    if task.state ~= finished then return refuse() end
    table.remove(tasks, place)
    add_item(task.itemId, task.itemNum)
    push("PUBTASKDEL", { code = 0, pubId = task.pubId })
    return { code = 0, pubId = task.pubId, itemId = task.itemId, itemNum = task.itemNum }
end

function game.PUBTASKLOCK(msg)
    local task = find(tasks, "pubId", msg.pubId)
    if not task or not is_flag(msg.lock) then return refuse() end
    task.islock = msg.lock
    send_task(task, was_locked)
    return { code = 0, pubId = msg.pubId }
end

function game.PUBTASKDEL(msg)
    local task, place = find(tasks, "pubId", msg.pubId)
    if not task or task.state ~= new then return refuse() end
    table.remove(tasks, place)
    return { code = 0, pubId = msg.pubId }
end
