-- Achievements, daily tasks and main tasks. All of them count deeds, which are things that the player does, such as "summon".

local completed, in_progress, collected = 0, 1, 2 -- the states of a task
local deeds = { stage = 75, share = 0 } -- total count by deed
on_newcomer(function() deeds.stage = 0 end)

-- ---- The deeds that successful requests count as
local deed_by_request = {
    PUBTASKSTART = "errand", GOLDFINGER = "midas", WEAREQUIP = "wear", WEARALLEQUIP = "wear", HEROCRYSTUPEVEL = "crystal",
    ARENAFIGHT = "duel", ARENATEAMFIGHT = "duel", ARENASENIORFIGHT = "duel", CHATSHAREHERO = "share",
    RECEIVELOGINAWARD = "sign in",
}
for request, deed in pairs(deed_by_request) do
    after(request, function() did(deed) end)
end

-- The deeds that won fights count as, in addition to "victory". false: no other deed.
local deed_by_fight = {
    INSTANCEFIGHT = "stage", TOWERFIGHT = "floor", CHALLENGEFIGHT = "challenge", DUNGEONFIGHT = "depth",
    ARENAFIGHT = "triumph", ARENATEAMFIGHT = "triumph", ARENASENIORFIGHT = "triumph",
    EXPEDITIONFIGHT = false, FIELDFIGHT = false, FIELDFIGHTBOSS = false, SENIORMAPFIGHT = false, GUILDBOSSFIGHT = false,
    GUILDWARFIGHT = false, FRIENDBOSSFIGHT = false, FRIENDFIGHT = false,
}
for request, deed in pairs(deed_by_fight) do
    after(request, function(_, answer)
        local fight = answer.fightRecord or answer.fightInfo or answer
        local has_won = fight.win == 1 or fight.battleInfo and fight.battleInfo.result.victory == 1
        if not has_won then return end
        if deed then did(deed) end
        did("victory")
    end)
end

after("CALLHERO", function(_, answer)
    if not answer.heroTabId then return end
    did("summon", #answer.heroTabId)
    for _, tabId in ipairs(answer.heroTabId) do did("summon " .. tabId) end
end)
after("COMPOSE_EQUIP", function(msg) did("forge", msg.num) end)
after("DECOMPOSEHERO", function(msg) did("release", #msg.heroIdList) end)
after("HEROLEVELUP", function(msg) did(msg.type == 1 and "train" or "promote") end)
after("COMPOSEHERO", function(msg) did("fuse " .. tables.Hero[msg.tabId].Star) end)

-- ---- Daily tasks
local daily_deeds = { "victory", "summon", "heart", "duel", "midas", "errand", "forge", [13] = "challenge" } -- by id of the task
local all_tasks = 12 -- id of the task that is to complete all others
local today = {} -- the tasks of the current day, by id
local day_ends = 0

local function begin_day()
    day_ends = now() + rest_of_day()
    today = {}
    for id, row in pairs(tables.DailyTask) do
        if row.Open == 1 then today[id] = { tabId = id, actualNum = 0, state = in_progress } end
    end
end

local function count_daily(id, times)
    local task = today[id]
    local row = tables.DailyTask[id]
    if not task or not row or task.state ~= in_progress then return end
    task.actualNum = math.min(row.NeedNum, task.actualNum + times)
    if task.actualNum == row.NeedNum then
        task.state = completed
        if id ~= all_tasks then count_daily(all_tasks, 1) end
    end
    push("DAILYTASKONE", { dailyTaskInfo = task })
end

function game.DAILYTASKLIST()
    if now() >= day_ends then begin_day() end
    local list = {}
    for _, task in pairs(today) do list[#list + 1] = task end
    return { code = 0, dailyTaskList = list, timesec = day_ends - now() }
end
on_enter("DAILYTASKLIST")

on_return(function()
    for id in pairs(today) do
        if not tables.DailyTask[id] then today[id] = nil end
    end
end)

every_day(function() push("DAILYTASKLIST", game.DAILYTASKLIST()) end) -- starts the new day's tasks

function game.DAILYTASKRECEIVE(msg)
    local task = today[msg.tabId]
    local row = tables.DailyTask[msg.tabId]
    if not task or task.state ~= completed then return refuse() end
    task.state = collected
    push("DAILYTASKONE", { dailyTaskInfo = task })
    local amount = row.Num + (row.Up or 0) * (player.level - 1)
    add_item(row.ItemId, amount)
    return { code = 0, itemId = row.ItemId, itemNum = amount }
end

-- ---- Achievements. Each group has one current achievement, which is replaced by the next one after its reward was collected.
local progress_by_type = { -- by the type in the table Achievement; the progress of other types stays 0
    [1] = function() return player.level end,
    [2] = function() return player.vip end,
    [3] = function() return #heroes end,
    [4] = function() return deeds.stage end,
    [5] = function() return player.towerFloor.floor - 1 end,
    [12] = function() return guild_of_player() and 1 or 0 end,
    [18] = function() return deeds.share end,
}

local feats = {} -- the current achievements, by the id of their group

local function measure_feat(feat) -- updates the progress, and returns whether it has changed
    local row = tables.Achievement[feat.tabId]
    local measure = progress_by_type[row.Type]
    local before = feat.actualNum
    feat.actualNum = math.min(row.Number, measure and measure() or 0)
    if feat.state == in_progress and feat.actualNum >= row.Number then feat.state = completed end
    return feat.actualNum ~= before
end

local function measure_feats()
    for id, row in pairs(tables.Achievement) do
        if row.IsStart == 1 and not feats[row.GroupId] then
            feats[row.GroupId] = { groupId = row.GroupId, tabId = id, actualNum = 0, state = in_progress }
        end
    end
    for _, feat in pairs(feats) do
        if measure_feat(feat) then push("ACHIEVEONE", { achieveInfo = feat }) end
    end
end

-- Adapts a saved achievement to the current table, which may no longer contain it, or may have a new one after the last.
local function update_feat(group, feat)
    local id = or_next(tables.Achievement, feat.tabId, function(row) return row.GroupId == group end)
    if not id then
        feats[group] = nil
    elseif id > feat.tabId then
        feat.tabId = id
        feat.state = in_progress
    elseif id < feat.tabId then -- there is no next one, so or_next() has returned the last of the group
        feat.tabId = id
        feat.state = collected
    elseif feat.state == collected and (tables.Achievement[id].NextId or 0) > 0 then -- a new one was added
        feat.tabId = tables.Achievement[id].NextId
        feat.state = in_progress
    end
end

on_return(function()
    for group, feat in pairs(feats) do update_feat(group, feat) end
end)

every_second(measure_feats) -- polled, as levels, heroes and guilds change in many places

function game.ACHIEVELIST()
    measure_feats()
    local list = {}
    for _, feat in pairs(feats) do list[#list + 1] = feat end
    return { code = 0, achieveList = list }
end
on_enter("ACHIEVELIST")

function game.ACHIEVERECEIVE(msg)
    local row = tables.Achievement[msg.tabId]
    local feat = row and feats[row.GroupId]
    if not feat or feat.tabId ~= msg.tabId or feat.state ~= completed then return refuse() end
    local items = { [row.ItemId1] = row.Number1 }
    if (row.ItemId2 or 0) > 0 then items[row.ItemId2] = row.Number2 end
    local answer = gains(items)
    feat.state = collected
    if (row.NextId or 0) > 0 then
        feat.tabId = row.NextId
        feat.state = in_progress
        measure_feat(feat)
    end
    push("ACHIEVEONE", { achieveInfo = feat })
    return answer
end

-- ---- Main tasks, one at a time. After the last one, the chapters of the campaign give big rewards.
local main_deeds = { "stage", "train", "wear", "floor", "forge", "duel", [14] = "summon" } -- by type of task
local running, all_done = 1, 3 -- states of the main tasks
local main = { tabId = 7, state = running } -- the current task
on_newcomer(function() main.tabId = 1 end)

local great = { -- the player's progress in collecting the big rewards
    tabId = 1, -- the next reward
    finished = false, -- whether the player has collected all of them
}

on_return(function()
    main.tabId = or_next(tables.MainTaskPre, main.tabId)
    great.tabId = or_next(tables.MainTaskPost, great.tabId)
    local new_reward = tables.MainTaskPost[great.tabId].NextId or 0
    if great.finished and new_reward > 0 then
        great.tabId = new_reward
        great.finished = false
    end
end)

function game.RES_MAINTASKPREINFO()
    local row = tables.MainTaskPre[main.tabId]
    local done = math.min(row.NeedNum, deeds[main_deeds[row.TaskType]] or 0) -- includes deeds from before the task began
    local progress = main.state == all_done and 1 or (main.tabId - 1) / #tables.MainTaskPre
    return {
        code = 0, tabId = main.tabId, finishNum = done, state = main.state, progress = progress,
        isShowRedPoint = main.state == running and done == row.NeedNum,
    }
end
on_enter("RES_MAINTASKPREINFO")

local function has_won(stage)
    local campaign = game.INSTANCEINFO().instance
    local has_won_last_stage = campaign.instanceStatus == 1 -- the furthest stage remains the last one then
    return campaign.instanceId > stage or campaign.instanceId == stage and has_won_last_stage
end

function game.REQ_MAINTASKPOSTINFO()
    local is_unlocked = main.state == all_done
    local is_available = is_unlocked and not great.finished and has_won(tables.MainTaskPost[great.tabId].NeedPassMapStageId)
    return {
        code = 0, tabId = great.tabId, state = is_unlocked and 1 or 0, isAllFinished = great.finished,
        isShowRedPoint = is_available,
    }
end
on_enter("REQ_MAINTASKPOSTINFO")

local function gains_of(row)
    local items = {}
    for _, item in ipairs(row.Award) do items[item.ItemId] = item.ItemNum end
    return gains(items)
end

function game.REQ_RECEIVEMAINTASKPREAWARD()
    local row = tables.MainTaskPre[main.tabId]
    if not game.RES_MAINTASKPREINFO().isShowRedPoint then return refuse() end
    if (row.NextTaskId or 0) > 0 then main.tabId = row.NextTaskId else main.state = all_done end
    push("RES_MAINTASKPREINFO", game.RES_MAINTASKPREINFO())
    push("REQ_MAINTASKPOSTINFO", game.REQ_MAINTASKPOSTINFO())
    return gains_of(row)
end

function game.REQ_RECEIVEMAINTASKPOSTAWARD()
    local row = tables.MainTaskPost[great.tabId]
    if not game.REQ_MAINTASKPOSTINFO().isShowRedPoint then return refuse() end
    if (row.NextId or 0) > 0 then great.tabId = row.NextId else great.finished = true end
    push("REQ_MAINTASKPOSTINFO", game.REQ_MAINTASKPOSTINFO())
    return gains_of(row)
end

-- Sends the state of the main tasks if this deed has changed it.
local function send_main_task(deed, times)
    if main.state == all_done then
        if deed == "stage" then push("REQ_MAINTASKPOSTINFO", game.REQ_MAINTASKPOSTINFO()) end
        return
    end
    local row = tables.MainTaskPre[main.tabId]
    local count_before = deeds[deed] - times
    if main_deeds[row.TaskType] == deed and count_before < row.NeedNum then
        push("RES_MAINTASKPREINFO", game.RES_MAINTASKPREINFO())
    end
end

-- Counts a deed for all kinds of tasks.
function did(deed, times)
    times = times or 1
    deeds[deed] = (deeds[deed] or 0) + times
    for id, daily_deed in pairs(daily_deeds) do
        if daily_deed == deed then count_daily(id, times) end
    end
    send_main_task(deed, times)
    for _, f in ipairs(each_deed) do f(deed, times) end
end
