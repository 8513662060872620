-- The guild's bosses, one after the other: all members do damage to the same one.

guild_info, member_info = guild_info or {}, member_info or {} -- what the guild's and the member's information consist of
local fights = 0 -- the player's, today
local fought = {} -- who did how much, by the boss
for id = 1, 3 do
    fought[id] = { { gid = 2101, damage = 3600 * id }, { gid = 2102, damage = 2350 * id }, { gid = 2103, damage = 1700 * id },
                   { gid = 2104, damage = 700 * id } }
end
dawn_watch().boss = { id = 3, hp = 62, damages = fought }
local function boss() -- of the player's guild
    local guild = guild_of_player()
    guild.boss = guild.boss or { id = 1, hp = 100, damages = {} }
    return guild.boss
end
on_return(function()
    if guild_of_player() then boss().id = or_next(tables.GuildBoss, boss().id) end
end)

function guild_info.bossinfo() return { bossid = boss().id, bossper = boss().hp, bStatus = 1 } end
function member_info.bossinfo() return { bossCount = fights, point = fights == 0 and 1 or 0, bossTime = rest_of_day() } end

-- Who fought, the best first, and what each gets once the boss has fallen. Beyond the third place some share a reward.
local last_places = { 1, 2, 3, 10, 15, 20, 999 }
local function reward_of(row, place)
    local number = 1
    while place > last_places[number] do number = number + 1 end
    return row.FinalDrop[math.min(number, #row.FinalDrop)]
end
local function ranks(id)
    local guild, list = guild_of_player(), {}
    for _, one in ipairs(boss().damages[id] or {}) do
        local who = find(guild.members, "gid", one.gid) -- who has left is not named
        if who then list[#list + 1] = { gid = who.gid, name = who.name, level = who.level, headId = who.headId, damage = one.damage } end
    end
    table.sort(list, function(a, b) return a.damage > b.damage end)
    for place, one in ipairs(list) do
        local won = reward_of(tables.GuildBoss[id], place)
        one.itemId, one.itemNum = { won.GoldId, won.Coin }, { won.GoldNum, won.CoinNum }
    end
    return list
end
function game.GUILDBDRANK(msg)
    if not guild_of_player() or not tables.GuildBoss[msg.bossid] then return refuse() end
    return { code = 0, ranklist = ranks(msg.bossid) }
end

local function add_damage(gid, damage)
    local now_fought = boss()
    now_fought.damages[now_fought.id] = now_fought.damages[now_fought.id] or {}
    local list = now_fought.damages[now_fought.id]
    local own = find(list, "gid", gid)
    if own then own.damage = own.damage + damage else list[#list + 1] = { gid = gid, damage = damage } end
end
local function others_fight() -- but leave the last blow to the player
    local whole, hit = 0, boss()
    for _, one in pairs(enemy_group(tables.GuildBoss[hit.id].EnemyGroupId)) do whole = whole + one.attr[1] end
    for _, one in ipairs(guild_of_player().members) do
        local share = 1 + one.level // 15 -- in percent
        if one.gid ~= player.gid and share < hit.hp then
            hit.hp = hit.hp - share
            add_damage(one.gid, math.floor(whole * share / 100))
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
local function fall(row) -- the next one comes; the last comes again
    local _, place = find(ranks(row.ID), "gid", player.gid)
    local won = reward_of(row, place)
    send_letter("The guild's boss has fallen", "Place " .. place .. " among all who fought it is yours, and so was the last blow.", "The Council",
        { { won.GoldId, won.GoldNum }, { won.Coin, won.CoinNum }, { row.FinalKillDrop1, row.FinalNum1 } })
    feed_guild(row.GuildExp)
    local next_one = boss()
    next_one.id, next_one.hp = row.NextId or row.ID, 100
    next_one.damages[next_one.id] = {}
end
local function strike(what) -- at what the others have left of it
    local hit, most, left = boss(), 0, 0
    for _, one in pairs(what.enemies) do one.left = hit.hp / 100 end
    local report, won = fight(what)
    for _, one in pairs(what.enemies) do most, left = most + one.mhp, left + one.hp end
    hit.hp = math.max(1, math.min(hit.hp, left * 100 // most))
    return report, won
end
function game.GUILDBOSSFIGHT(msg)
    if not guild_of_player() then return refuse(337) end
    local ours, row, prices = formation(msg.formation), tables.GuildBoss[boss().id], config.gbosscost
    if not next(ours) or fights >= #prices or fights > 0 and not pay { [2] = prices[fights + 1] } then return refuse() end
    fights = fights + 1
    local report, won = strike { ours = ours, enemies = enemy_group(row.EnemyGroupId), pet = msg.petTabId }
    local damage = damage_done(report)
    add_damage(player.gid, damage)
    if won then fall(row) end
    local info = gains { [row.OnceDrop1] = row.OnceNum1, [row.OnceDrop2] = row.OnceNum2 }
    push("GUILDINFO", game.GUILDINFO())
    push("GUILDPLAYERINFO", game.GUILDPLAYERINFO())
    return { code = 0, fightInfo = copy(info, { battleInfo = report, win = won and 1 or 0, damage = damage }) }
end
