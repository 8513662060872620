-- The dungeon: up to five heroes fight their way down from floor to floor, one hero at a time. They keep their wounds.

local max_heroes = 5
local max_enemies = 4

-- The ids of potions. The first three work at once, the others until the end of the day.
local healing = 1
local energy = 2
local elixir = 3 -- revives a fallen hero
local strength = 4 -- increases the attack
local bark = 5 -- increases the armour
local wind = 6 -- increases the speed

local run = { skip = 0 } -- the player's progress, see reset()
local shops -- the ids of the goods that are left in each of the three shops

local function enter_floor(id)
    run.floor = id
    run.enemies = {}
    for _, enemy in ipairs(tables.EnemyGroup[tables.Dungeon[id].Group].EnemyId) do
        if enemy > 0 and #run.enemies < max_enemies then
            run.enemies[#run.enemies + 1] = { dead = 0, tabId = enemy, level = tables.Enemy[enemy].Level, hpper = 100 }
        end
    end
end

local function reset()
    run = {
        floor = 1,
        state = 0, -- 1 once the last floor is completed
        skip = run.skip, -- 1 if the player does not want to watch the fights
        heroes = {}, -- the team; `hpper` and `enper` are health and energy in percent
        chosen = 0, -- index of the selected hero, or 0
        enemies = {},
        merchant = 0, -- id of the goods that a merchant offers on this floor, or 0
        potions = { [healing] = 2, [energy] = 1, [elixir] = 1, [strength] = 0, [bark] = 0, [wind] = 0 }, -- number of each
    }
    shops = { {}, {}, {} }
    for id = 11, 19 do -- the shops' goods in the table DungeonShop
        table.insert(shops[tables.DungeonShop[id].Type], id)
    end
    enter_floor(1)
end

reset()

function game.DUNGEONINFO()
    local potions = {}
    for id = 1, 6 do potions[id] = { tabId = id, itemId = tables.DungeonShop[id].Drop, itemNum = run.potions[id] } end
    return {
        code = 0, ttype = 1, time = rest_of_day(), point = #run.heroes == 0 and 1 or 0,
        baseinfo = {
            heroIndex = run.chosen, floor = run.floor, state = run.state, enemyId = 0, rewardid = run.merchant, skip = run.skip,
        },
        herolist = run.heroes, enemylist = run.enemies, druglist = potions,
        shoplist = { juniorlist = shops[1], middlelist = shops[2], seniorlist = shops[3] },
    }
end
on_enter("DUNGEONINFO")

local function changed() push("DUNGEONUPDATE", game.DUNGEONINFO()) end

function gm.dungeon() -- resets the dungeon
    reset()
    changed()
end

every_day(gm.dungeon)

function game.DUNGEONHEROLIST(msg)
    if run.heroes[1] then return refuse() end -- the team cannot be changed until the next day
    local team = {}
    for _, guid in ipairs(msg.heroIdList) do
        local hero = find_hero(guid)
        if hero and not find(team, "heroId", guid) and #team < max_heroes then
            team[#team + 1] = {
                index = #team, dead = 0, heroId = hero.heroId, tabId = hero.tabId, level = hero.level, hpper = 100, enper = 0,
            }
        end
    end
    if #team == 0 then return refuse(98) end -- there are no heroes
    run.heroes = team
    run.chosen = 0
    changed()
    return { code = 0, cleartype = 0 }
end

function game.DUNGEONCHOOSE(msg)
    local hero = run.heroes[msg.heroIndex]
    if not hero or hero.dead == 1 then return refuse() end
    run.chosen = msg.heroIndex
    changed()
    return { code = 0 }
end

function game.DUNGEONSKIP(msg)
    if not is_flag(msg.skip) then return refuse() end
    run.skip = msg.skip
    changed()
    return { code = 0 }
end

-- ---- Fights, between the selected hero and the first living monster
local function first_enemy()
    for _, enemy in ipairs(run.enemies) do
        if enemy.dead == 0 then return enemy end
    end
end

local function strengthen(fighter) -- applies the potions that last until the end of the day
    local function effect(potion) return tables.DungeonShop[potion].Num1 * run.potions[potion] end
    gain(fighter.attr, ATTACK_BONUS, effect(strength))
    gain(fighter.attr, ARMOUR_BONUS, effect(bark))
    gain(fighter.attr, SPEED, 100 * effect(wind))
end

local function update_health(fighter, entry)
    entry.hpper = math.ceil(fighter.hp * 100 / fighter.mhp)
    entry.dead = fighter.hp == 0 and 1 or 0
end

-- A hero stays selected until falling. If there is an elixir, the last hero stays selected even then, as the client only offers
-- potions for a selected hero.
local function stays_chosen(hero)
    return hero.dead == 0 or run.potions[elixir] > 0 and not find(run.heroes, "dead", 0)
end

local no_reward, potion_reward, item_reward = 0, 2, 3 -- types of rewards for completing a floor

local function give_reward() -- returns its type, the id of the potion or item, and the count
    if run.floor % 2 == 1 then
        local potion = run.floor // 2 % #run.potions + 1
        run.potions[potion] = run.potions[potion] + 1
        return potion_reward, potion, 1
    end
    add_item(PET_SOUL, run.floor)
    return item_reward, PET_SOUL, run.floor
end

local function go_down()
    if not tables.Dungeon[run.floor + 1] then
        run.state = 1
        return
    end
    enter_floor(run.floor + 1)
    local first_offer = 21 -- id of the merchants' first goods in the table DungeonShop
    local offers = 6 -- number of the merchants' goods
    local has_merchant = run.floor % 3 == 0
    run.merchant = has_merchant and first_offer + run.floor // 3 % offers or 0
end

local function duel(hero, enemy) -- updates the health of both, and returns the report and whether the hero has won
    local own_hero = find_hero(hero.heroId) -- nil if the player has released the hero meanwhile
    local our_fighter = own_hero and fighter(own_hero) or unit(hero.tabId, hero.level)
    our_fighter.left = hero.hpper / 100
    our_fighter.mp = hero.enper
    strengthen(our_fighter)
    local row = tables.Enemy[enemy.tabId]
    local their_fighter = unit(row.HeroId, row.Level, enemy.tabId)
    their_fighter.left = enemy.hpper / 100
    local report, won = fight { ours = { our_fighter }, enemies = { their_fighter } }
    update_health(our_fighter, hero)
    update_health(their_fighter, enemy)
    hero.enper = our_fighter.mp
    return report, won
end

function game.DUNGEONFIGHT(msg)
    if run.state == 1 then return refuse(1174) end -- all floors are completed
    local hero = run.heroes[msg.heroIndex]
    local enemy = first_enemy()
    if not hero or hero.dead == 1 or not enemy or run.merchant > 0 then return refuse() end
    local report, won = duel(hero, enemy)
    if not stays_chosen(hero) then run.chosen = 0 end
    local row = tables.Enemy[enemy.tabId]
    local info = {
        win = won and 1 or 0, skip = run.skip, battleInfo = report,
        atkLevel = hero.level, atkHeadId = hero.tabId, atkdead = hero.dead,
        defLevel = row.Level, defHeadId = row.HeroId, defdead = enemy.dead,
        rewardtype = no_reward, rewardid = 0, rewardnum = 0,
    }
    if not first_enemy() then
        info.rewardtype, info.rewardid, info.rewardnum = give_reward()
        go_down()
    end
    changed()
    return { code = 0, fightInfo = info }
end

function game.DUNGEONNEXT()
    if run.merchant == 0 then return refuse() end
    run.merchant = 0
    changed()
    return { code = 0 }
end

-- ---- Potions, merchants and shops
function game.DUNGEONDRUG(msg) -- uses a potion for the selected hero, or an elixir for the first fallen one
    local potion = msg.type
    local hero = run.heroes[run.chosen]
    if potion == elixir then
        hero = find(run.heroes, "dead", 1)
        if not hero then return refuse(tables.Item[tables.DungeonShop[elixir].Drop].Explain1) end
    elseif potion > elixir or not hero or hero.dead == 1 then
        return refuse()
    end
    if (run.potions[potion] or 0) < 1 then return refuse(54) end -- there are not enough of these
    run.potions[potion] = run.potions[potion] - 1
    local field = potion == energy and "enper" or "hpper"
    local percentage = math.floor(100 * tables.DungeonShop[potion].Num1)
    hero[field] = math.min(100, hero[field] + percentage)
    hero.dead = 0
    changed()
    return { code = 0 }
end

local function add_goods(item, count) -- potions can only be used in the dungeon and are not added to the bag
    for potion = 1, #run.potions do
        if tables.DungeonShop[potion].Drop == item then
            run.potions[potion] = run.potions[potion] + count
            return
        end
    end
    add_item(item, count)
end

function game.DUNGEONBUY(msg)
    local from_merchant = msg.type == 1
    local shop = shops[msg.shoptype] or {}
    local id = from_merchant and run.merchant or shop[(msg.index or -1) + 1]
    local goods = tables.DungeonShop[id or 0]
    if not goods then return refuse() end
    if not pay { [goods.Cost] = goods.CostNum } then return refuse() end
    local count = math.max(1, goods.Num1 // 1)
    add_goods(goods.Drop, count)
    if from_merchant then run.merchant = 0 else table.remove(shop, msg.index + 1) end
    changed()
    return { code = 0, itemid = goods.Drop, itemnum = count, type = msg.type }
end

function game.DUNGEONRANK()
    local me = { name = player.name, headId = player.headid, level = player.level, floor = run.floor, time = "-" }
    local list = {
        me,
        { name = "Juno", headId = 2001, level = 61, floor = 27, time = "03:12" },
        { name = "Mira", headId = 3001, level = 58, floor = 22, time = "05:40" },
        { name = "Tarek", headId = 4001, level = 44, floor = 14, time = "08:01" },
        { name = "Oda", headId = 1001, level = 41, floor = 9, time = "11:25" },
        { name = "Pell", headId = 1002, level = 33, floor = 6, time = "20:47" },
    }
    table.sort(list, function(a, b) return a.floor > b.floor end)
    for position, entry in ipairs(list) do entry.rank = position end
    return { code = 0, selfinfo = me, ranklist = list }
end
