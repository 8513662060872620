-- The boss hunt: players search for bosses, and fight their own and those of their friends for points.

local search_pause = 1800 -- seconds between two searches
local next_search = 0
local beaten_before = 8600023 -- id of the error text
local bosses = {} -- by the id of the player who found them

local function create_boss(owner, level)
    for id, row in ipairs(tables.Friend) do
        if level >= row.LvMin and level <= row.LvMax then
            bosses[owner] = {
                tabId = id,
                left = {}, -- the remaining share of health of each enemy, by position
                fighters = {}, -- who has fought the boss, and the damage of each
            }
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
local recovery_time = 1200 -- seconds per point
local last_point = now()

function hunting_stamina() -- adds the points since the last call; returns the stamina and the seconds until the next point
    local max_stamina = config.ftilimax
    while stamina < max_stamina and now() - last_point >= recovery_time do
        stamina = stamina + 1
        last_point = last_point + recovery_time
    end
    if stamina >= max_stamina then
        last_point = now()
        return stamina, 0
    end
    return stamina, last_point + recovery_time - now()
end

local function spend_stamina(points)
    stamina = stamina - points
    local left, next_point = hunting_stamina()
    push("UPDATE_PLAYER_INFO", { tili = left, m_TIliTime = next_point })
end

-- ---- Health of a boss, which is shared by several fights
local toughness = 4 -- how many times as much health as usual the bosses have

local function enemies_of(boss) return with_wounds(enemy_group(tables.Friend[boss.tabId].EnemyGroupId), boss.left, toughness) end

local function percent(boss) -- returns the remaining health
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
    add_item(DUST, 5)
    push("FRIENDFINDBOSS", { code = 0, itemId = DUST, itemNum = 5 })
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
local ranks = {
    { name = "Marlow", headId = 1003, level = 52, integral = 940 },
    { name = "Willow", headId = 2001, level = 46, integral = 815 },
    { name = "Hazel", headId = 6002, level = 44, integral = 640 },
    { name = "Elowen", headId = 3001, level = 47, integral = 505 },
    { name = "Cato", headId = 5003, level = 41, integral = 380 },
    { name = "Greta", headId = 1002, level = 40, integral = 260 },
    { name = "Ursa", headId = 3002, level = 39, integral = 145 },
    { name = "Pip", headId = 4002, level = 28, integral = 60 },
}
local me = { integral = 0 } -- the player's entry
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
local function add_damage(boss, damage) -- to the list of those who have fought the boss
    local me_as_fighter = find(boss.fighters, "name", player.name)
    if me_as_fighter then
        me_as_fighter.blood = me_as_fighter.blood + damage
    else
        table.insert(boss.fighters, { name = player.name, headId = player.headid, blood = damage })
    end
end

local function attack_boss(boss, msg) -- returns the report, whether the boss is defeated, and the damage
    local _, _, before = enemies_of(boss)
    local group = tables.Friend[boss.tabId].EnemyGroupId
    local report, won = fight_on(group, boss.left, toughness, formation(msg.heroIdList), msg.petTabId)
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
    local boss = bosses[msg.gid]
    if not boss then return refuse(beaten_before) end
    local is_quick = msg.clear == 1 -- several fights that the player does not watch
    local max_fights = is_quick and msg.count or 1
    if max_fights < 1 or hunting_stamina() < max_fights or not next(formation(msg.heroIdList)) then return refuse() end

    local total_damage = 0
    local fights = 0
    local last_report
    local won = false
    while fights < max_fights and not won do
        local damage
        last_report, won, damage = attack_boss(boss, msg)
        total_damage = total_damage + damage
        fights = fights + 1
    end
    spend_stamina(fights)
    local points = 10 * fights + (won and 50 or 0)
    me.integral = me.integral + points

    local victory_item, fight_item = table.unpack(tables.Friend[boss.tabId].Item)
    local prize = { [fight_item.ItemId] = fight_item.Num * fights }
    if won then prize[victory_item.ItemId] = victory_item.Num end
    local info = copy(gains(prize), { win = won and 1 or 0, damage = total_damage, integral = points })
    if is_quick then
        info.rewardIndex = 0
        info.reward = {}
    else
        info.battleInfo = last_report
        local cards = { { tabId = DUST, num = 10 }, { tabId = DIAMONDS, num = 20 }, { tabId = PET_FOOD, num = 15 } }
        info = copy(info, draw_card(cards))
    end
    if won then remove_boss(msg.gid) end
    push("FRIENDCOMBATINFO", game.FRIENDCOMBATINFO())
    return { code = 0, clear = msg.clear, fightInfo = info }
end
