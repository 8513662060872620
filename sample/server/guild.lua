-- Who would like to join the player's guild. A changed list is sent before the answer.

local applicants = {
    { gid = 2001, headId = 2001, name = "Juno", level = 31 }, { gid = 2002, headId = 3001, name = "Mira", level = 17 },
}

function game.GUILDAPPLYLIST() return { code = 0, playerList = applicants } end

local function decide(msg)
    for place, player in ipairs(applicants) do
        if player.gid == msg.gid then
            table.remove(applicants, place)
            push("GUILDAPPLYLIST", game.GUILDAPPLYLIST())
            return { code = 0, gid = msg.gid }
        end
    end
    return refuse()
end
game.GUILDAGREE, game.GUILDREFUSE = decide, decide
