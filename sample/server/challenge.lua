-- The challenges. Each of the three kinds has some free fights per day, and more can be bought.

local kinds = {} -- for each kind, the numbers of fights that the player has won and bought today
for kind = 1, 3 do kinds[kind] = { fightnum = 0, buynum = 0 } end
local skip = 0 -- 1 if the player does not want to watch the fights

function game.CHALLENGEINFO() return { time = rest_of_day(), challengelist = kinds, skip = skip } end
on_enter("CHALLENGEINFO")

local function changed() push("CHALLENGEINFO", game.CHALLENGEINFO()) end

every_day(function()
    for _, kind in ipairs(kinds) do
        kind.fightnum = 0
        kind.buynum = 0
    end
    changed()
end)

function game.CHALLENGEFIGHT(msg)
    local row = tables.Challenge[msg.mapId]
    local ours = formation(msg.formation)
    local kind = row and kinds[row.Type]
    if not kind or not next(ours) or player.level < row.Lv then return refuse() end
    if kind.fightnum >= kind.buynum + config.cgtimes then return refuse(1112) end -- there are no fights left today
    local report, won = fight { ours = ours, enemies = enemy_group(row.EnemyGroupId), pet = msg.petTabId }
    local prize = {}
    if won then
        kind.fightnum = kind.fightnum + 1
        prize[row.ItemId1] = row.Num1
        if (row.ItemId2 or 0) > 0 then prize[row.ItemId2] = row.Num2 end
    end
    local fight_info = copy(gains(prize), { win = won and 1 or 0, battleInfo = report })
    changed()
    return { code = 0, fightInfo = fight_info }
end

function game.CHALLENGEBUY(msg)
    local kind = kinds[msg.mapType]
    local max_bought = tables.Vip[player.vip].Active or 0
    if not kind or msg.buyNum < 1 or kind.buynum + msg.buyNum > max_bought then return refuse() end
    if not pay { [DIAMONDS] = msg.buyNum * config.cgcost } then return refuse() end
    kind.buynum = kind.buynum + msg.buyNum
    changed()
    return { code = 0 }
end

function game.CHALLENGESKIP(msg)
    if not is_flag(msg.skip) then return refuse() end
    skip = msg.skip
    changed()
    return { code = 0 }
end
