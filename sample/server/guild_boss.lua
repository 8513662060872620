-- The guild's bosses. All members fight the same boss until it is defeated, then the next one appears.

guild_info = guild_info or {} -- see guild.lua
member_info = member_info or {}
local fights = 0 -- number of the player's fights today

local function boss() -- returns the current boss of the player's guild
    local guild = guild_of_player()
    -- `hp` is the remaining health in percent, `damages` the damage by each member in a list for each boss.
    guild.boss = guild.boss or { id = 1, hp = 100, damages = {} }
    return guild.boss
end

local earlier_damages = {} -- from before the world began
for id = 1, 3 do
    earlier_damages[id] = {
        { gid = 2101, damage = 3600 * id }, { gid = 2102, damage = 2350 * id }, { gid = 2103, damage = 1700 * id },
        { gid = 2104, damage = 700 * id },
    }
end
dawn_watch().boss = { id = 3, hp = 62, damages = earlier_damages }

on_return(function()
    if guild_of_player() then boss().id = or_next(tables.GuildBoss, boss().id) end
end)

function guild_info.bossinfo() return { bossid = boss().id, bossper = boss().hp, bStatus = 1 } end
function member_info.bossinfo() return { bossCount = fights, point = fights == 0 and 1 or 0, bossTime = rest_of_day() } end

-- ---- The ranking by damage, with the reward for each place. From the fourth place on, several places have the same reward.
local last_places = { 1, 2, 3, 10, 15, 20, 999 }

local function reward_of(row, place)
    local number = 1
    while place > last_places[number] do number = number + 1 end
    return row.FinalDrop[math.min(number, #row.FinalDrop)]
end

local function ranking(id)
    local guild = guild_of_player()
    local list = {}
    for _, entry in ipairs(boss().damages[id] or {}) do
        local member = find(guild.members, "gid", entry.gid) -- members who have left are not listed
        if member then
            list[#list + 1] = {
                gid = member.gid, name = member.name, level = member.level, headId = member.headId, damage = entry.damage,
            }
        end
    end
    table.sort(list, function(a, b) return a.damage > b.damage end)
    for position, entry in ipairs(list) do
        local won = reward_of(tables.GuildBoss[id], position)
        entry.itemId = { won.GoldId, won.Coin }
        entry.itemNum = { won.GoldNum, won.CoinNum }
    end
    return list
end

function game.GUILDBDRANK(msg)
    if not guild_of_player() or not tables.GuildBoss[msg.bossid] then return refuse() end
    return { code = 0, ranklist = ranking(msg.bossid) }
end

local function add_damage(gid, damage)
    local current = boss()
    current.damages[current.id] = current.damages[current.id] or {}
    local list = current.damages[current.id]
    local entry = find(list, "gid", gid)
    if entry then entry.damage = entry.damage + damage else list[#list + 1] = { gid = gid, damage = damage } end
end

local function others_fight() -- damages the boss by the other members, but never defeats it
    local current = boss()
    local total_health = 0
    for _, enemy in pairs(enemy_group(tables.GuildBoss[current.id].EnemyGroupId)) do
        total_health = total_health + enemy.attr[HEALTH]
    end
    for _, member in ipairs(guild_of_player().members) do
        local share = 1 + member.level // 15 -- in percent
        if member.gid ~= player.gid and share < current.hp then
            current.hp = current.hp - share
            add_damage(member.gid, math.floor(total_health * share / 100))
        end
    end
end

every_day(function()
    fights = 0
    if not guild_of_player() then return end
    others_fight()
    push("GUILDINFO", game.GUILDINFO())
    push("GUILDPLAYERINFO", game.GUILDPLAYERINFO())
end)

local function finish_boss(row) -- rewards the player and brings the next boss; the last one is repeated
    local _, position = find(ranking(row.ID), "gid", player.gid)
    local won = reward_of(row, position)
    local items = { { won.GoldId, won.GoldNum }, { won.Coin, won.CoinNum }, { row.FinalKillDrop1, row.FinalNum1 } }
    local text = "Place " .. position .. " among all who fought it is yours, and so was the last blow."
    send_letter("The guild's boss has fallen", text, "The Council", items)
    add_guild_exp(row.GuildExp)
    local current = boss()
    current.id = row.NextId or row.ID
    current.hp = 100
    current.damages[current.id] = {}
end

local function fight_boss(setup) -- fights against the boss with its remaining health
    local current = boss()
    for _, enemy in pairs(setup.enemies) do enemy.left = current.hp / 100 end
    local report, won = fight(setup)
    local total = 0
    local remaining = 0
    for _, enemy in pairs(setup.enemies) do
        total = total + enemy.mhp
        remaining = remaining + enemy.hp
    end
    current.hp = math.max(1, math.min(current.hp, remaining * 100 // total))
    return report, won
end

function game.GUILDBOSSFIGHT(msg)
    if not guild_of_player() then return refuse(337) end -- the player has no guild
    local ours = formation(msg.formation)
    local row = tables.GuildBoss[boss().id]
    local prices = config.gbosscost
    if not next(ours) or fights >= #prices then return refuse() end
    if fights > 0 and not pay { [DIAMONDS] = prices[fights + 1] } then return refuse() end
    fights = fights + 1
    local report, won = fight_boss { ours = ours, enemies = enemy_group(row.EnemyGroupId), pet = msg.petTabId }
    local damage = damage_done(report)
    add_damage(player.gid, damage)
    if won then finish_boss(row) end
    local info = gains { [row.OnceDrop1] = row.OnceNum1, [row.OnceDrop2] = row.OnceNum2 }
    push("GUILDINFO", game.GUILDINFO())
    push("GUILDPLAYERINFO", game.GUILDPLAYERINFO())
    return { code = 0, fightInfo = copy(info, { battleInfo = report, win = won and 1 or 0, damage = damage }) }
end
