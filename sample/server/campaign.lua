-- The campaign: the fights of its stages, and the idle income from the selected stage.

local income_interval = 5 -- in seconds; the stage table gives the income per interval
local max_income_time = 12 * 3600 -- after this time, the income stops until the player returns
local find_interval = 600 -- seconds between two found items

local campaign = {
    last = 21601, -- the furthest stage
    status = 0, -- 1 once the player has won the very last stage
    idle = 21601, -- the stage that the income comes from
    leads = true, -- whether `idle` moves on together with `last`

    -- The income that was not collected yet: gold, experience for heroes and for the player, and items.
    gold = 4200,
    souls = 1300,
    exp = 90,
    found = { [20101] = 2, [DUST] = 5 },
    since = now(), -- when the income was last added

    sped_up = 0, -- number of speed-ups today
    sped_up_ever = 0, -- number of all speed-ups so far
    team = { 9008, 9007, 9030, 9031, 9032, 9033 }, -- the heroes and the pet of the last fight
    pet = 0,
}

on_newcomer(function()
    campaign.last = 10101
    campaign.idle = 10101
    campaign.team = { 0, 0, 0, 0, 9002, 0 } -- the mage; the beginner's guide adds the other hero in the front row
    campaign.gold = 0
    campaign.souls = 0
    campaign.exp = 0
    campaign.found = {}
    campaign.searched = 0
    campaign.finds = 0
end)

on_return(function()
    campaign.last = or_next(tables.MapStage, campaign.last)
    campaign.idle = or_next(tables.MapStage, campaign.idle)
    local next_stage = tables.MapStage[campaign.last].NextId or 0
    local were_added = campaign.status == 1 and next_stage > 0 -- new stages after the one that used to be the last
    if were_added then
        campaign.last = next_stage
        campaign.status = 0
    end
end)

-- ---- Idle income
local function with_bonus(gold_amount) -- adds the bonus of the VIP level
    return math.floor(gold_amount * (1 + (tables.Vip[player.vip].MapValue or 0)))
end

local function find_items(to, seconds) -- adds an item for every ten minutes, in a fixed order
    local stage = tables.MapStage[campaign.idle]
    local items = { table.unpack(tables.MapDrop[stage.Drop].Item) }
    for _, item in ipairs(game.INSTANCEACTIVITYDROP().itemIdList) do items[#items + 1] = item end
    local searched = (to.searched or 0) + seconds
    to.searched = searched % find_interval -- the remaining seconds are kept for the next call
    for _ = 1, math.min(searched // find_interval, 20) do
        to.finds = (to.finds or 0) + 1
        local item = items[to.finds % #items + 1]
        local count = item == GRADE_STONE and stage.MapId or 1 -- later stages give more, as higher grades cost more
        if item > 0 then to.found[item] = (to.found[item] or 0) + count end
    end
end

local function add_income(to, seconds)
    local stage = tables.MapStage[campaign.idle]
    local intervals = seconds // income_interval
    to.gold = to.gold + with_bonus(intervals * stage.Gold)
    to.souls = to.souls + intervals * stage.HeroExp
    to.exp = to.exp + intervals * stage.TeamExp
    find_items(to, intervals * income_interval)
end

local function gather()
    local elapsed = now() - campaign.since
    if elapsed < income_interval then return end
    campaign.since = now() - elapsed % income_interval
    add_income(campaign, math.min(elapsed, max_income_time))
end

local function item_list(found)
    local list = {}
    for tabId, num in pairs(found) do list[#list + 1] = { tabId = tabId, num = num } end
    table.sort(list, function(a, b) return a.tabId < b.tabId end)
    return list
end

function campaign_team() return campaign.team, campaign.pet end -- as in the last fight

function game.INSTANCEINFO()
    gather()
    local idlers = {}
    for index, hero in ipairs(heroes) do idlers[index] = hero.heroId end
    return { code = 0, instance = {
        instanceId = campaign.last, instanceStatus = campaign.status, onHookMapId = campaign.idle,
        goldNum = campaign.gold, heroexp = campaign.souls, expNum = campaign.exp, itemList = item_list(campaign.found),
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
    return { itemList = item_list(campaign.found) }
end

function game.INSTANCEGETEXP()
    gather()
    add_item(GOLD, campaign.gold)
    add_item(HERO_EXP, campaign.souls)
    gain_exp(campaign.exp)
    campaign.gold = 0
    campaign.souls = 0
    campaign.exp = 0
    return { code = 0 }
end

function game.INSTANCESPOILS()
    for item, count in pairs(campaign.found) do add_item(item, count) end
    campaign.found = {}
    return { code = 0 }
end

function game.INSTANCESPEEDUPGET() -- gives the income of some time at once; that time increases with each use
    local paid = campaign.sped_up - config.speedupfreenum -- number of today's speed-ups that were not free
    if player.level < config.speeduplv or paid >= tables.Vip[player.vip].InstanceSpeedNum then return refuse() end
    local prices = config.speedupcostdiamond
    if paid >= 0 and not pay { [DIAMONDS] = prices[math.min(paid + 1, #prices)] } then return refuse() end
    local won = { gold = 0, souls = 0, exp = 0, found = {}, finds = campaign.finds }
    local additional_time = math.min(campaign.sped_up_ever * config.speedupaddtime, config.speedupmaxtime)
    add_income(won, config.speedupbasetime + additional_time)
    local next_level = tables.TeamExp[player.level + 1]
    won.exp = math.min(won.exp, next_level and next_level.Exp or 0) -- at most one level at a time, as each may unlock features
    campaign.sped_up = campaign.sped_up + 1
    campaign.sped_up_ever = campaign.sped_up_ever + 1
    campaign.finds = won.finds
    add_item(GOLD, won.gold)
    add_item(HERO_EXP, won.souls)
    gain_exp(won.exp)
    return { code = 0, result = copy(gains(won.found), {
        daySpeedUpNum = campaign.sped_up, totalSpeedUpNum = campaign.sped_up_ever,
        addExpNum = won.exp, addGoldNum = won.gold, addHeroExp = won.souls,
    }) }
end

-- ---- Stages
-- If the income comes from the furthest stage, moves it on to the next one after a victory, or once the player's level allows it.
function go_on()
    local furthest = tables.MapStage[campaign.last]
    if not campaign.leads or campaign.idle == campaign.last or furthest.Level > player.level then return end
    gather()
    campaign.idle = campaign.last
    push("INSTANCEINFO", game.INSTANCEINFO())
end

every_second(function() go_on() end)

function gm.addinstance(id)
    if not tables.MapStage[id] then return end
    campaign.last = id
    campaign.status = 0
    campaign.idle = id
    campaign.leads = true
    campaign.since = now()
    push("INSTANCEINFO", game.INSTANCEINFO())
end

function gm.speedup() -- resets the number of speed-ups used today
    campaign.sped_up = 0
    push("INSTANCEINFO", game.INSTANCEINFO())
end

every_day(gm.speedup)

function game.INSTANCEONHOOK(msg)
    local stage = tables.MapStage[msg.instanceId]
    if not stage or stage.ID > campaign.last then return refuse() end
    if stage.Level > player.level then return refuse(56) end -- the player's level is too low
    gather()
    campaign.idle = stage.ID
    campaign.leads = stage.ID == campaign.last
    push("INSTANCEINFO", game.INSTANCEINFO())
    return { code = 0 }
end

local after_fight = 21 -- lets the client announce a new level only after the return to the campaign's window

function game.INSTANCEFIGHT(msg)
    local stage = tables.MapStage[campaign.last]
    local ours = formation(msg.formation)
    if not next(ours) or msg.instanceId ~= campaign.last then return refuse() end
    if campaign.status == 1 then return refuse() end -- the last stage is rewarded once
    if stage.Level > player.level then return refuse(56) end -- the player's level is too low
    campaign.team = msg.formation
    campaign.pet = msg.petTabId or campaign.pet -- a retry does not send the pet
    local report, won = fight { ours = ours, enemies = enemy_group(stage.PveId), pet = campaign.pet }
    if not won then return { code = 0, win = 0, idList = {}, numList = {}, battleInfo = report } end
    if (stage.NextId or 0) > 0 then campaign.last = stage.NextId else campaign.status = 1 end
    push("INSTANCEINFO", game.INSTANCEINFO())
    gain_exp(60 * stage.TeamExp, after_fight)
    go_on()
    local prize = { [GOLD] = with_bonus(stage.Gold * 20), [HERO_EXP] = stage.HeroExp * 20 }
    return reward({ code = 0, win = 1, battleInfo = report }, prize)
end

-- ---- Ranking
local others = { -- mapId is the furthest stage
    { gid = 2001, name = "Juno", headId = 2001, level = 61, mapId = 32203 },
    { gid = 2002, name = "Mira", headId = 3001, level = 58, mapId = 32004 },
    { gid = 2003, name = "Tarek", headId = 4001, level = 44, mapId = 31902 },
    { gid = 2004, name = "Oda", headId = 1001, level = 41, mapId = 21604 },
    { gid = 2005, name = "Pell", headId = 1002, level = 33, mapId = 21102 },
    { gid = 2006, name = "Wren", headId = 2001, level = 21, mapId = 10702 },
}

function game.INSTANCERNAK()
    local me = { gid = player.gid, name = player.name, headId = player.headid, level = player.level, mapId = campaign.last }
    local list = {}
    for place, other in ipairs(others) do list[place] = copy(other) end
    list[#list + 1] = me
    rank(list, "mapId")
    return { code = 0, selfRankNum = me.ranknum, selfMapId = campaign.last, mapranklist = list }
end
