-- The campaign: fights for its stages, and what comes in at the one where the player idles.

local gold, diamonds, souls, grade_stones = 1, 2, 6, 7
local every, longest = 5, 12 * 3600 -- seconds: the stage table counts in the first, and nothing comes in after the second
local campaign = {
    last = 21601, status = 0, idle = 21601, team = { 9008, 9007, 9030, 9031, 9032, 9033 }, pet = 0,
    gold = 4200, souls = 1300, exp = 90, found = { [20101] = 2, [12] = 5 }, since = now(), sped_up = 0, sped_up_ever = 0, leads = true,
}
on_newcomer(function()
    campaign.last, campaign.idle = 10101, 10101
    campaign.team = { 0, 0, 0, 0, 9002, 0 } -- the mage: the guide sends the other hero to the front
    campaign.gold, campaign.souls, campaign.exp, campaign.found = 0, 0, 0, {}
    campaign.searched, campaign.finds = 0, 0
end)
on_return(function()
    campaign.last, campaign.idle = or_next(tables.MapStage, campaign.last), or_next(tables.MapStage, campaign.idle)
    local another = tables.MapStage[campaign.last].NextId or 0
    if campaign.status == 1 and another > 0 then campaign.last, campaign.status = another, 0 end -- the way goes on today
end)

-- ---- What comes in
local function with_bonus(amount) return math.floor(amount * (1 + (tables.Vip[player.vip].MapValue or 0))) end -- of gold
local function add_income(to, seconds)
    local stage, turns = tables.MapStage[campaign.idle], seconds // every
    to.gold, to.souls, to.exp = to.gold + with_bonus(turns * stage.Gold), to.souls + turns * stage.HeroExp, to.exp + turns * stage.TeamExp
    local items = { table.unpack(tables.MapDrop[stage.Drop].Item) }
    for _, item in ipairs(game.INSTANCEACTIVITYDROP().itemIdList) do items[#items + 1] = item end
    local searched = (to.searched or 0) + turns * every -- one in ten minutes, also for who looks in every few seconds
    to.searched = searched % 600
    for _ = 1, math.min(searched // 600, 20) do
        to.finds = (to.finds or 0) + 1
        local item = items[to.finds % #items + 1]
        local count = item == grade_stones and stage.MapId or 1 -- a grade costs more of them than the one before
        if item > 0 then to.found[item] = (to.found[item] or 0) + count end
    end
end
local function gather()
    local passed = now() - campaign.since
    if passed < every then return end
    campaign.since = now() - passed % every
    add_income(campaign, math.min(passed, longest))
end
local function listed(found)
    local list = {}
    for tabId, num in pairs(found) do list[#list + 1] = { tabId = tabId, num = num } end
    table.sort(list, function(a, b) return a.tabId < b.tabId end)
    return list
end
local after_fight = 21
function campaign_team() return campaign.team, campaign.pet end -- of the last fight

function game.INSTANCEINFO()
    gather()
    local idlers = {}
    for place, hero in ipairs(heroes) do idlers[place] = hero.heroId end
    return { code = 0, instance = {
        instanceId = campaign.last, instanceStatus = campaign.status, onHookMapId = campaign.idle,
        goldNum = campaign.gold, heroexp = campaign.souls, expNum = campaign.exp, itemList = listed(campaign.found),
        onHookHero = idlers, formation = campaign.team, petTabId = campaign.pet,
        daySpeedUpNum = campaign.sped_up, totalSpeedUpNum = campaign.sped_up_ever,
    } }
end
on_enter("INSTANCEINFO")

function game.INSTANCEUPEXPGOLD()
    gather()
    return { exp = campaign.exp, gold = campaign.gold, stone = campaign.souls }
end
function game.INSTANCEUPSPOILS()
    gather()
    return { itemList = listed(campaign.found) }
end
function game.INSTANCEGETEXP()
    gather()
    add_item(gold, campaign.gold)
    add_item(souls, campaign.souls)
    gain_exp(campaign.exp)
    campaign.gold, campaign.souls, campaign.exp = 0, 0, 0
    return { code = 0 }
end
function game.INSTANCESPOILS()
    for item, count in pairs(campaign.found) do add_item(item, count) end
    campaign.found = {}
    return { code = 0 }
end
function game.INSTANCESPEEDUPGET()
    local paid = campaign.sped_up - config.speedupfreenum
    if player.level < config.speeduplv or paid >= tables.Vip[player.vip].InstanceSpeedNum then return refuse() end
    local prices = config.speedupcostdiamond
    if paid >= 0 and not pay { [diamonds] = prices[math.min(paid + 1, #prices)] } then return refuse() end
    local won = { gold = 0, souls = 0, exp = 0, found = {}, finds = campaign.finds }
    add_income(won, config.speedupbasetime + math.min(campaign.sped_up_ever * config.speedupaddtime, config.speedupmaxtime))
    local next_level = tables.TeamExp[player.level + 1]
    won.exp = math.min(won.exp, next_level and next_level.Exp or 0) -- nobody leaps over levels: each brings something new
    campaign.sped_up, campaign.sped_up_ever, campaign.finds = campaign.sped_up + 1, campaign.sped_up_ever + 1, won.finds
    add_item(gold, won.gold)
    add_item(souls, won.souls)
    gain_exp(won.exp)
    return { code = 0, result = copy(gains(won.found), {
        daySpeedUpNum = campaign.sped_up, totalSpeedUpNum = campaign.sped_up_ever,
        addExpNum = won.exp, addGoldNum = won.gold, addHeroExp = won.souls,
    }) }
end

-- ---- Going on
-- Whoever idles at the furthest stage goes on to the next one after a victory, or once their level allows it.
function go_on()
    local front = tables.MapStage[campaign.last]
    if not campaign.leads or campaign.idle == campaign.last or front.Level > player.level then return end
    gather()
    campaign.idle = campaign.last
    push("INSTANCEINFO", game.INSTANCEINFO())
end
every_second(function() go_on() end)
function gm.addinstance(id)
    if not tables.MapStage[id] then return end
    campaign.last, campaign.status, campaign.idle, campaign.leads, campaign.since = id, 0, id, true, now()
    push("INSTANCEINFO", game.INSTANCEINFO())
end
function gm.speedup() -- as many as on a new day
    campaign.sped_up = 0
    push("INSTANCEINFO", game.INSTANCEINFO())
end
every_day(gm.speedup)
function game.INSTANCEONHOOK(msg)
    local stage = tables.MapStage[msg.instanceId]
    if not stage or stage.ID > campaign.last then return refuse() end
    if stage.Level > player.level then return refuse(56) end
    gather()
    campaign.idle, campaign.leads = stage.ID, stage.ID == campaign.last
    push("INSTANCEINFO", game.INSTANCEINFO())
    return { code = 0 }
end
function game.INSTANCEFIGHT(msg)
    local stage, ours = tables.MapStage[campaign.last], formation(msg.formation)
    if not next(ours) or msg.instanceId ~= campaign.last or campaign.status == 1 then return refuse() end -- what is won pays no more
    if stage.Level > player.level then return refuse(56) end
    campaign.team, campaign.pet = msg.formation, msg.petTabId or campaign.pet -- who tries again takes the same one
    local report, won = fight { ours = ours, enemies = enemy_group(stage.PveId), pet = campaign.pet }
    if not won then return { code = 0, win = 0, idList = {}, numList = {}, battleInfo = report } end
    local another = (stage.NextId or 0) > 0
    campaign.last, campaign.status = another and stage.NextId or stage.ID, another and 0 or 1
    push("INSTANCEINFO", game.INSTANCEINFO())
    gain_exp(60 * stage.TeamExp, after_fight) -- the campaign's window celebrates a new level, once it is back
    go_on()
    return reward({ code = 0, win = 1, battleInfo = report }, { [gold] = with_bonus(stage.Gold * 20), [souls] = stage.HeroExp * 20 })
end

-- ---- Who got furthest
local others = {
    { "Juno", 2001, 61, 32203 }, { "Mira", 3001, 58, 32004 }, { "Tarek", 4001, 44, 31902 }, { "Oda", 1001, 41, 21604 },
    { "Pell", 1002, 33, 21102 }, { "Wren", 2001, 21, 10702 },
}
function game.INSTANCERNAK()
    local all = {}
    for i, one in ipairs(others) do
        all[i] = { gid = 2000 + i, name = one[1], headId = one[2], level = one[3], mapId = one[4] }
    end
    all[#all + 1] = { gid = player.gid, name = player.name, headId = player.headid, level = player.level, mapId = campaign.last }
    local me = find(rank(all, "mapId"), "gid", player.gid)
    return { code = 0, selfRankNum = me.ranknum, selfMapId = campaign.last, mapranklist = all }
end
