-- The guild's bosses, one after the other: all members do damage to the same one.

guild_info, member_info = guild_info or {}, member_info or {} -- what the guild's and the member's information consist of
local boss, fights = { id = 3, hp = 62 }, 0
local damages = {} -- who did how much, by the boss

function guild_info.bossinfo() return { bossid = boss.id, bossper = boss.hp, bStatus = 1 } end
function member_info.bossinfo() return { bossCount = fights, point = fights == 0 and 1 or 0, bossTime = rest_of_day() } end

every_day(function()
    fights = 0
    push("GUILDPLAYERINFO", game.GUILDPLAYERINFO())
end)

local function ranks(id)
    damages[id] = damages[id] or {
        { name = "Orla", level = 52, headId = 1003, damage = 48200 * id }, { name = "Finn", level = 47, headId = 2003, damage = 31050 * id },
        { name = "Tess", level = 41, headId = 3002, damage = 22800 * id }, { name = "Bram", level = 38, headId = 4002, damage = 9400 * id },
    }
    return damages[id]
end
function game.GUILDBDRANK(msg)
    local row, list = tables.GuildBoss[msg.bossid], ranks(msg.bossid)
    if not row then return refuse() end
    table.sort(list, function(a, b) return a.damage > b.damage end)
    for place, one in ipairs(list) do
        local won = row.FinalDrop[math.min(place, #row.FinalDrop)]
        one.itemId, one.itemNum = { won.GoldId, won.Coin }, { won.GoldNum, won.CoinNum }
    end
    return { code = 0, ranklist = list }
end

local function add_damage(damage)
    for _, one in ipairs(ranks(boss.id)) do
        if one.name == player.name then
            one.damage = one.damage + damage
            return
        end
    end
    table.insert(ranks(boss.id), { name = player.name, level = player.level, headId = player.headid, damage = damage })
end
function game.GUILDBOSSFIGHT(msg)
    local ours, row, prices = formation(msg.formation), tables.GuildBoss[boss.id], game.GAMECONFIG().gameConfig.gbosscost
    if not next(ours) or fights >= #prices or fights > 0 and not pay { [2] = prices[fights + 1] } then return refuse() end
    fights = fights + 1
    local report, won = fight { ours = ours, enemies = enemy_group(row.EnemyGroupId), pet = msg.petTabId }
    local damage = damage_done(report)
    add_damage(damage)
    boss.hp = won and 0 or math.max(1, boss.hp - 15)
    if boss.hp == 0 and tables.GuildBoss[boss.id + 1] then boss = { id = boss.id + 1, hp = 100 } end
    local gains = reward({}, { [row.OnceDrop1] = row.OnceNum1, [row.OnceDrop2] = row.OnceNum2 })
    push("GUILDINFO", game.GUILDINFO())
    push("GUILDPLAYERINFO", game.GUILDPLAYERINFO())
    return { code = 0, fightInfo = { battleInfo = report, win = won and 1 or 0, damage = damage, itemIdList = gains.idList, itemNumList = gains.numList } }
end
