-- The campaign: fights for its stages.

local stages = { -- by the ids of the stage table: who stands there, and what beating them brings
    [10101] = { enemies = 1, exp = 30, gold = 100 }, [10102] = { enemies = 1, exp = 40, gold = 150 },
    [10103] = { enemies = 4, exp = 50, gold = 200 }, [10201] = { enemies = 2, exp = 60, gold = 250 },
    [10202] = { enemies = 3, exp = 70, gold = 300 }, [10203] = { enemies = 4, exp = 80, gold = 350 },
}
local gold_item = 1

function game.INSTANCEFIGHT(msg)
    local stage, ours = stages[msg.instanceId], formation(msg.formation)
    if not stage or not next(ours) then return refuse(1017) end
    local report, won = fight { ours = ours, enemies = enemy_group(stage.enemies), pet = msg.petTabId }
    if not won then return { code = 0, win = 0, idList = {}, numList = {}, battleInfo = report } end
    set_player("exp", player.exp + stage.exp)
    set_player("gold", player.gold + stage.gold)
    return { code = 0, win = 1, idList = { gold_item }, numList = { stage.gold }, battleInfo = report }
end
