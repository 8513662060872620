-- The campaign: fights for its stages.

function game.INSTANCEFIGHT(msg)
    local stage, ours = tables.MapStage[msg.instanceId], formation(msg.formation)
    if not stage or not next(ours) then return refuse() end
    local report, won = fight { ours = ours, enemies = enemy_group(stage.PveId), pet = msg.petTabId }
    if not won then return reward({ code = 0, win = 0, battleInfo = report }, {}) end
    set_player("exp", player.exp + 10 * stage.TeamExp)
    return reward({ code = 0, win = 1, battleInfo = report }, { [1] = 10 * stage.Gold })
end
