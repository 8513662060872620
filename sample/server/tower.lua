-- The tower. The player advances by one floor for each victory.

local climbers = {} -- the other players, beginning with the highest floor
for place, name in ipairs { "Wren", "Cato", "Bramble", "Tamsin", "Otto", "Finch", "Juniper", "Pip" } do
    climbers[place] = {
        gid = 500100 + place, name = name, level = 60 - place, headId = hero_of_camp(place + 1, 2), floor = 41 - 4 * place,
    }
end

function game.TOWERFIGHT(msg)
    local floor = player.towerFloor.floor
    local ours = formation(msg.formation)
    local row = tables.Tower[floor]
    if not row or msg.floor ~= floor or not next(ours) then return refuse() end
    local report, won = fight { ours = ours, enemies = enemy_group(row.EnemyGroupId), pet = msg.petTabId }
    if won then
        add_item(GOLD, row.Gold)
        add_item(GRADE_STONE, row.Stone)
        if (row.ItemId or 0) > 0 then add_item(row.ItemId, row.Number) end
        set_player("towerFloor", { floor = floor + 1, state = 0 })
    end
    return { code = 0, fightRecord = {
        floor = floor, gid = player.gid, name = player.name, level = player.level, headId = player.headid, battleInfo = report,
    } }
end

function game.TOWERRANK()
    local floor = math.min(player.towerFloor.floor, #tables.Tower) -- the player may have completed the last floor
    local me = { gid = player.gid, name = player.name, level = player.level, headId = player.headid, floor = floor }
    local list = { me, table.unpack(climbers) }
    table.sort(list, function(a, b) return a.floor > b.floor end)
    return { code = 0, rankList = list }
end

-- Returns up to three players who have completed the floor. Their fights are calculated when the player watches them; `battleId`
-- contains the floor for this.
function game.TOWERRECORD(msg)
    local list = {}
    for _, climber in ipairs(climbers) do
        if climber.floor > msg.floor and #list < 3 then
            list[#list + 1] = { fightTime = now(), fightRecord = {
                floor = msg.floor, gid = climber.gid, name = climber.name, level = climber.level, headId = climber.headId,
                battleId = climber.gid * 100 + msg.floor,
            } }
        end
    end
    return { code = 0, recordList = list }
end

local strong_team = 126 -- id of an enemy group, which stands for the other player's heroes

function game.TOWERFIGHTVIDEO(msg)
    local row = tables.Tower[msg.battleId % 100]
    if not row then return refuse() end
    local report = fight { ours = enemy_group(strong_team), enemies = enemy_group(row.EnemyGroupId) }
    return { code = 0, fightInfo = { floor = row.ID, battleInfo = report } }
end
