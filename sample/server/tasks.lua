-- Feats, daily tasks and main tasks: all of them count what the player does.

local waits, open, taken = 0, 1, 2 -- their states: the reward waits, not done yet, taken
local deeds = { stage = 75, share = 0 } -- how often, of all time
on_newcomer(function() deeds.stage = 0 end)

-- Which request is which deed. What can be lost counts when it is won.
for request, deed in pairs {
    PUBTASKSTART = "errand", GOLDFINGER = "midas", WEAREQUIP = "wear", WEARALLEQUIP = "wear", HEROCRYSTUPEVEL = "crystal",
    ARENAFIGHT = "duel", ARENATEAMFIGHT = "duel", ARENASENIORFIGHT = "duel", CHATSHAREHERO = "share", RECEIVELOGINAWARD = "sign in",
} do
    after(request, function() did(deed) end)
end
for request, deed in pairs {
    INSTANCEFIGHT = "stage", TOWERFIGHT = "floor", CHALLENGEFIGHT = "challenge", DUNGEONFIGHT = "depth",
    ARENAFIGHT = "triumph", ARENATEAMFIGHT = "triumph", ARENASENIORFIGHT = "triumph",
    EXPEDITIONFIGHT = false, FIELDFIGHT = false, FIELDFIGHTBOSS = false, SENIORMAPFIGHT = false, GUILDBOSSFIGHT = false,
    GUILDWARFIGHT = false, FRIENDBOSSFIGHT = false, FRIENDFIGHT = false, -- no deeds of their own
} do
    after(request, function(_, answer)
        local told = answer.fightRecord or answer.fightInfo or answer
        if told.win ~= 1 and not (told.battleInfo and told.battleInfo.result.victory == 1) then return end
        if deed then did(deed) end
        did("victory") -- of any kind: also whoever has won the whole campaign finds some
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

-- ---- Daily tasks. Number 12 is to do all others.
local all_tasks = 12
local daily_deeds = { "victory", "summon", "heart", "duel", "midas", "errand", "forge", [13] = "challenge" }
local today, day_ends = {}, 0
local function begin_day()
    day_ends = now() + rest_of_day()
    today = {}
    for id, row in pairs(tables.DailyTask) do
        if row.Open == 1 then today[id] = { tabId = id, actualNum = 0, state = open } end
    end
end
local function count_daily(id, times)
    local task, row = today[id], tables.DailyTask[id]
    if not task or not row or task.state ~= open then return end
    task.actualNum = math.min(row.NeedNum, task.actualNum + times)
    if task.actualNum == row.NeedNum then
        task.state = waits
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
every_day(function() push("DAILYTASKLIST", game.DAILYTASKLIST()) end) -- what is done from now on counts for them
function game.DAILYTASKRECEIVE(msg)
    local task, row = today[msg.tabId], tables.DailyTask[msg.tabId]
    if not task or task.state ~= waits then return refuse() end
    task.state = taken
    push("DAILYTASKONE", { dailyTaskInfo = task })
    local amount = row.Num + (row.Up or 0) * (player.level - 1)
    add_item(row.ItemId, amount)
    return { code = 0, itemId = row.ItemId, itemNum = amount }
end

-- ---- Feats: of each group the present one, until the last is taken
local reached = {
    function() return player.level end, function() return player.vip end, function() return #heroes end, function() return deeds.stage end,
    function() return player.towerFloor.floor - 1 end, [12] = function() return guild_of_player() and 1 or 0 end,
    [18] = function() return deeds.share end,
}
local feats = {}
local function measure_feat(feat)
    local row, before = tables.Achievement[feat.tabId], feat.actualNum
    feat.actualNum = math.min(row.Number, reached[row.Type] and reached[row.Type]() or 0)
    if feat.state == open and feat.actualNum >= row.Number then feat.state = waits end
    return feat.actualNum ~= before
end
local function measure_feats()
    for id, row in pairs(tables.Achievement) do
        if row.IsStart == 1 and not feats[row.GroupId] then feats[row.GroupId] = { groupId = row.GroupId, tabId = id, actualNum = 0, state = open } end
    end
    for _, feat in pairs(feats) do
        if measure_feat(feat) then push("ACHIEVEONE", { achieveInfo = feat }) end
    end
end
on_return(function()
    for group, feat in pairs(feats) do
        local id = or_next(tables.Achievement, feat.tabId, function(row) return row.GroupId == group end)
        local another = id and tables.Achievement[id].NextId or 0
        if id and id ~= feat.tabId then feat.tabId, feat.state = id, id > feat.tabId and open or taken
        elseif feat.state == taken and another > 0 then feat.tabId, feat.state = another, open end
        if not id then feats[group] = nil end
    end
end)
every_second(measure_feats) -- levels, heroes and guilds come in many ways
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
    if not feat or feat.tabId ~= msg.tabId or feat.state ~= waits then return refuse() end
    local items = { [row.ItemId1] = row.Number1 }
    if (row.ItemId2 or 0) > 0 then items[row.ItemId2] = row.Number2 end
    local answer = gains(items)
    feat.state = taken
    if (row.NextId or 0) > 0 then
        feat.tabId, feat.state = row.NextId, open
        measure_feat(feat)
    end
    push("ACHIEVEONE", { achieveInfo = feat })
    return answer
end

-- ---- Main tasks: one after the other, then the great rewards for chapters of the campaign
local main_deeds = { "stage", "train", "wear", "floor", "forge", "duel", [14] = "summon" } -- by the type of the task
local running, locked, all_done = 1, 0, 3
local main = { tabId = 7, state = running }
on_newcomer(function() main.tabId = 1 end)
local great = { tabId = 1, finished = false }
on_return(function()
    main.tabId, great.tabId = or_next(tables.MainTaskPre, main.tabId), or_next(tables.MainTaskPost, great.tabId)
    local another = tables.MainTaskPost[great.tabId].NextId or 0
    if great.finished and another > 0 then great.tabId, great.finished = another, false end
end)
function game.RES_MAINTASKPREINFO()
    local row, count = tables.MainTaskPre[main.tabId], #tables.MainTaskPre
    local done = math.min(row.NeedNum, deeds[main_deeds[row.TaskType]] or 0) -- also before it was this task's turn
    return { code = 0, tabId = main.tabId, finishNum = done, state = main.state, progress = main.state == all_done and 1 or (main.tabId - 1) / count,
             isShowRedPoint = main.state == running and done == row.NeedNum }
end
on_enter("RES_MAINTASKPREINFO")
local function passed(stage)
    local campaign = game.INSTANCEINFO().instance
    return campaign.instanceId > stage or campaign.instanceId == stage and campaign.instanceStatus == 1
end
function game.REQ_MAINTASKPOSTINFO()
    local unlocked = main.state == all_done
    return { code = 0, tabId = great.tabId, state = unlocked and 1 or locked, isAllFinished = great.finished,
             isShowRedPoint = unlocked and not great.finished and passed(tables.MainTaskPost[great.tabId].NeedPassMapStageId) }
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

-- ---- So many more of these
function did(deed, times)
    times = times or 1
    deeds[deed] = (deeds[deed] or 0) + times
    for id, wanted in pairs(daily_deeds) do
        if wanted == deed then count_daily(id, times) end
    end
    local row = tables.MainTaskPre[main.tabId]
    if main.state == running and main_deeds[row.TaskType] == deed and deeds[deed] - times < row.NeedNum then
        push("RES_MAINTASKPREINFO", game.RES_MAINTASKPREINFO())
    end
    if deed == "stage" and main.state == all_done then push("REQ_MAINTASKPOSTINFO", game.REQ_MAINTASKPOSTINFO()) end
    for _, f in ipairs(each_deed) do f(deed, times) end
end
