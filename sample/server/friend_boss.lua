-- The boss hunt: players search for bosses, and fight their own and those of their friends for points.

local search_pause = 1800 -- seconds between two searches
local next_search = 0
local beaten_before = 8600023 -- id of the error text
local bosses = {} -- by the id of the player who found them

local function create_boss(owner, level, fighters)
    for id, row in ipairs(tables.Friend) do
        if level >= row.LvMin and level <= row.LvMax then
            bosses[owner] = { tabId = id, left = {}, fighters = fighters or {} }
            return bosses[owner]
        end
    end
end

on_return(function()
    for owner, boss in pairs(bosses) do
        if not tables.Friend[boss.tabId] then bosses[owner] = nil end
    end
end)

-- ---- Stamina, which grows by a point at a time up to a limit
local stamina = 8
local point_every = 1200 -- seconds
local last_point = now()

function hunting_stamina()
    local max_stamina = config.ftilimax
    while stamina < max_stamina and now() - last_point >= point_every do
        stamina = stamina + 1
        last_point = last_point + point_every
    end
    if stamina >= max_stamina then last_point = now() end
    return stamina, stamina < max_stamina and last_point + point_every - now() or 0
end

local function spend_stamina(points)
    stamina = stamina - points
    local left, next_point = hunting_stamina()
    push("UPDATE_PLAYER_INFO", { tili = left, m_TIliTime = next_point })
end

-- ---- Health of a boss, which is shared by several fights
local toughness = 4 -- how many times as much health as usual the bosses have

local function enemies_of(boss) return with_wounds(enemy_group(tables.Friend[boss.tabId].EnemyGroupId), boss.left, toughness) end

local function percent(boss)
    local _, total, left = enemies_of(boss)
    return math.max(1, left * 100 // total)
end

function hunting_allowed() return not bosses[player.gid] and is_over(next_search) end

function game.FRIENDCOMBATINFO()
    local boss = bosses[player.gid]
    local info = { combatTime = math.max(0, next_search - now()), combatIntegral = 0, bossTabId = boss and boss.tabId or 0 }
    if boss then
        local _, total, left = enemies_of(boss)
        table.sort(boss.fighters, function(a, b) return a.blood > b.blood end)
        info.bossCurBlood = left
        info.bossMaxBlood = total
        info.fightList = boss.fighters
    end
    return info
end

function game.FRIENDFINDBOSS()
    if not hunting_allowed() then return refuse() end
    next_search = now() + search_pause
    create_boss(player.gid, player.level)
    push("FRIENDCOMBATINFO", game.FRIENDCOMBATINFO())
    add_item(12, 5)
    push("FRIENDFINDBOSS", { code = 0, itemId = 12, itemNum = 5 })
    wait(5)
    if bosses[player.gid] and friend(4001) then -- this friend joins the fight
        table.insert(bosses[player.gid].fighters, { name = "Willow", headId = 2001, blood = 640 })
        push("FRIENDCOMBATINFO", game.FRIENDCOMBATINFO())
    end
end

function game.FRIENDGETBOSS(msg)
    local owner = friend(msg.fgid)
    if not owner or not owner.haveBoss then return refuse(beaten_before) end
    local boss = bosses[msg.fgid] or create_boss(msg.fgid, owner.level)
    return { code = 0, bossInfo = { gid = msg.fgid, tabId = boss.tabId, percent = percent(boss) } }
end

-- ---- Ranking by points
local ranks = {}
for place, entry in ipairs { { "Marlow", 1003, 52, 940 }, { "Willow", 2001, 46, 815 }, { "Hazel", 6002, 44, 640 }, { "Elowen", 3001, 47, 505 },
    { "Cato", 5003, 41, 380 }, { "Greta", 1002, 40, 260 }, { "Ursa", 3002, 39, 145 }, { "Pip", 4002, 28, 60 } } do
    ranks[place] = { name = entry[1], headId = entry[2], level = entry[3], integral = entry[4] }
end

local me = { integral = 0 }
ranks[#ranks + 1] = me

function game.FRIENDINTEGRAL()
    me.name = player.name
    me.headId = player.headid
    me.level = player.level
    rank(ranks, "integral")
    return { code = 0, selfRankNum = me.ranknum, selfIntegral = me.integral, integralList = ranks }
end

every_day(function() -- rewards the day's points and resets them
    local place = me.integral > 0 and game.FRIENDINTEGRAL().selfRankNum
    reward_place(tables.FriendReward, nil, place, "The boss hunt", "The day is over, and you finished in place %d.")
    me.integral = 0
end)

-- ---- Fights
local function add_damage(boss, damage)
    for _, fighter in ipairs(boss.fighters) do
        if fighter.name == player.name then
            fighter.blood = fighter.blood + damage
            return
        end
    end
    table.insert(boss.fighters, { name = player.name, headId = player.headid, blood = damage })
end

local function attack_boss(boss, msg)
    local _, _, before = enemies_of(boss)
    local report, won = fight_on(tables.Friend[boss.tabId].EnemyGroupId, boss.left, toughness, formation(msg.heroIdList), msg.petTabId)
    local _, _, after = enemies_of(boss)
    add_damage(boss, before - after)
    return report, won, before - after
end

local function remove_boss(owner)
    bosses[owner] = nil
    if not friend(owner) then return end
    friend(owner).haveBoss = false
    push("FRIENDUPDATE", friend(owner))
end

function game.FRIENDBOSSFIGHT(msg)
    local boss, times = bosses[msg.gid], msg.clear == 1 and msg.count or 1
    if not boss then return refuse(beaten_before) end
    if times < 1 or hunting_stamina() < times or not next(formation(msg.heroIdList)) then return refuse() end
    local info = { damage = 0 }
    local won = false
    local fights = 0
    local row = tables.Friend[boss.tabId]
    while fights < times and not won do
        local damage
        info.battleInfo, won, damage = attack_boss(boss, msg)
        info.damage = info.damage + damage
        fights = fights + 1
    end
    spend_stamina(fights)
    info.win = won and 1 or 0
    info.integral = 10 * fights + (won and 50 or 0)
    me.integral = me.integral + info.integral
    info = copy(info, gains { [row.Item[2].ItemId] = row.Item[2].Num * fights, [row.Item[1].ItemId] = won and row.Item[1].Num or nil })
    if msg.clear == 1 then info.battleInfo, info.rewardIndex, info.reward = nil, 0, {}
    else info = copy(info, draw_card { { tabId = 12, num = 10 }, { tabId = 2, num = 20 }, { tabId = 24, num = 15 } }) end
    if won then remove_boss(msg.gid) end
    push("FRIENDCOMBATINFO", game.FRIENDCOMBATINFO())
    return { code = 0, clear = msg.clear, fightInfo = info }
end
