-- The dungeon: up to five heroes fight their way down from floor to floor, one hero at a time. They keep their wounds.

local max_heroes = 5
local energy, elixir = 2, 3 -- ids of potions; number 1 heals
local pet_soul = 25 -- id of the item
local run = { skip = 0 } -- the player's progress; `skip` is 1 if the player does not want to watch the fights
local shops -- the ids of the goods that are left in each of the three shops

local function enter_floor(id)
    run.floor = id
    run.enemies = {}
    for _, enemy in ipairs(tables.EnemyGroup[tables.Dungeon[id].Group].EnemyId) do
        if enemy > 0 and #run.enemies < 4 then
            run.enemies[#run.enemies + 1] = { dead = 0, tabId = enemy, level = tables.Enemy[enemy].Level, hpper = 100 }
        end
    end
end

local function reset()
    run = {
        floor = 1, chosen = 0, merchant = 0, state = 0, skip = run.skip,
        heroes = {}, enemies = {}, potions = { 2, 1, 1, 0, 0, 0 },
    }
    shops = { {}, {}, {} }
    for id = 11, 19 do table.insert(shops[tables.DungeonShop[id].Type], id) end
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
    if #team == 0 then return refuse(98) end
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
    for potion, kind in pairs { [4] = 20, [5] = 21, [6] = 4 } do
        local share = tables.DungeonShop[potion].Num1 * run.potions[potion]
        gain(fighter.attr, kind, kind == 4 and 100 * share or share)
    end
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

local function go_down()
    if not tables.Dungeon[run.floor + 1] then
        run.state = 1
        return
    end
    enter_floor(run.floor + 1)
    run.merchant = run.floor % 3 == 0 and 21 + run.floor // 3 % 6 or 0
end

function game.DUNGEONFIGHT(msg)
    if run.state == 1 then return refuse(1174) end
    local hero, enemy = run.heroes[msg.heroIndex], first_enemy()
    if not hero or hero.dead == 1 or not enemy or run.merchant > 0 then return refuse() end
    local row, own_hero = tables.Enemy[enemy.tabId], find_hero(hero.heroId)
    local ours = { own_hero and fighter(own_hero) or unit(hero.tabId, hero.level) }
    local theirs = { unit(row.HeroId, row.Level, enemy.tabId) }
    ours[1].left = hero.hpper / 100
    ours[1].mp = hero.enper
    theirs[1].left = enemy.hpper / 100
    strengthen(ours[1])
    local report, won = fight { ours = ours, enemies = theirs }
    update_health(ours[1], hero)
    update_health(theirs[1], enemy)
    hero.enper = ours[1].mp
    if not stays_chosen(hero) then run.chosen = 0 end
    local info = {
        win = won and 1 or 0, skip = run.skip, battleInfo = report,
        atkLevel = hero.level, atkHeadId = hero.tabId, atkdead = hero.dead,
        defLevel = row.Level, defHeadId = row.HeroId, defdead = enemy.dead, rewardtype = 0, rewardid = 0, rewardnum = 0,
    }
    if not first_enemy() then
        info.rewardtype = run.floor % 2 == 1 and 2 or 3
        info.rewardnum = 1
        if info.rewardtype == 2 then
            info.rewardid = run.floor // 2 % 6 + 1
            run.potions[info.rewardid] = run.potions[info.rewardid] + 1
        else
            info.rewardid, info.rewardnum = pet_soul, run.floor
            add_item(info.rewardid, info.rewardnum)
        end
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
function game.DUNGEONDRUG(msg)
    local hero, potion = run.heroes[run.chosen], msg.type
    if potion == elixir then
        hero = find(run.heroes, "dead", 1)
        if not hero then return refuse(tables.Item[tables.DungeonShop[elixir].Drop].Explain1) end
    end
    if not hero or potion > elixir or potion ~= elixir and hero.dead == 1 then return refuse() end
    if (run.potions[potion] or 0) < 1 then return refuse(54) end
    run.potions[potion] = run.potions[potion] - 1
    local field = potion == energy and "enper" or "hpper"
    local strength = math.floor(100 * tables.DungeonShop[potion].Num1)
    hero[field] = math.min(100, hero[field] + strength)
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
    local id = msg.type == 1 and run.merchant or (shops[msg.shoptype] or {})[(msg.index or -1) + 1]
    local goods = tables.DungeonShop[id or 0]
    if not goods then return refuse() end
    if not pay { [goods.Cost] = goods.CostNum } then return refuse() end
    local count = math.max(1, goods.Num1 // 1)
    add_goods(goods.Drop, count)
    if msg.type == 1 then run.merchant = 0 else table.remove(shops[msg.shoptype], msg.index + 1) end
    changed()
    return { code = 0, itemid = goods.Drop, itemnum = count, type = msg.type }
end

function game.DUNGEONRANK()
    local function row(headId, level, name, time, floor)
        return { headId = headId, level = level, name = name, time = time, floor = floor }
    end
    local me = row(player.headid, player.level, player.name, "-", run.floor)
    local list = {
        me, row(2001, 61, "Juno", "03:12", 27), row(3001, 58, "Mira", "05:40", 22), row(4001, 44, "Tarek", "08:01", 14),
        row(1001, 41, "Oda", "11:25", 9), row(1002, 33, "Pell", "20:47", 6),
    }
    table.sort(list, function(a, b) return a.floor > b.floor end)
    for position, entry in ipairs(list) do entry.rank = position end
    return { code = 0, selfinfo = me, ranklist = list }
end
