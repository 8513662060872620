-- The finals of the guild war: a knockout between the best sixteen guilds of the points race.

war = war or {}
local nobody = { guildid = 0, icon = 0, name = "", sname = "" } -- stands for a missing opponent
local drawn = {} -- the pairs of the first round
local rounds = {} -- the results of the last finals, in a list for each of the four rounds

function war.draw_pairs() -- the first guild meets the last, and so on; a guild without an opponent advances
    local best = war.ranking()
    drawn = {}
    for place = 1, 8 do drawn[place] = { best[place], best[17 - place] or nobody } end
end

function war.coming_round()
    local list = {}
    for place, pair in ipairs(drawn) do
        list[place] = { atkinfo = war.side(pair[1]), definfo = war.side(pair[2]) }
    end
    return list
end

-- Returns the guild with its current army. Only the player's guild can have changed its army since the pairs were drawn. If the
-- player has left this guild since, it fights with the army that it had at the draw.
local function with_current_army(guild)
    local own = guild.own and guild_of_player() and war.own()
    return own and own.guildid == guild.guildid and own or guild
end

local function fight_pair(pair) -- returns the result and the winner
    local atk, def = table.unpack(pair)
    if def == nobody then return { atkinfo = war.side(atk, true), definfo = war.side(nobody), battles = {} }, atk end
    local result, won = war.meet(with_current_army(atk), with_current_army(def))
    return result, won and atk or def
end

function war.fight_finals()
    local pairs_of_round = drawn
    rounds = {}
    for round = 1, 4 do
        local results = {}
        local winners = {}
        for place, pair in ipairs(pairs_of_round) do results[place], winners[place] = fight_pair(pair) end
        rounds[round] = results
        pairs_of_round = {}
        for place = 1, #winners // 2 do pairs_of_round[place] = { winners[2 * place - 1], winners[2 * place] } end
    end
end

local ranks_by_round = { 9, 5, 3, 2 } -- of the guilds that are defeated in each round

function war.final_rank(guildid) -- returns nil if the guild was not in the finals
    local rank -- from the last round in which the guild has fought
    for round, results in ipairs(rounds) do
        for _, result in ipairs(results) do
            for _, side in ipairs { result.atkinfo, result.definfo } do
                if side.guildid == guildid then
                    local has_won_finals = round == 4 and side.win == 1
                    rank = has_won_finals and 1 or ranks_by_round[round]
                end
            end
        end
    end
    return rank
end

function war.results()
    local lists = {}
    for round, name in ipairs { "recordSixteen", "recordEight", "recordFour", "recordTwo" } do
        local list = {}
        for index, result in ipairs(rounds[round] or {}) do
            list[index] = { atkinfo = result.atkinfo, definfo = result.definfo }
        end
        lists[name] = list
    end
    return lists
end

local function find_result(msg) -- `type` is the round, beginning with 0, and `guildid` the attacker's
    for _, result in ipairs(rounds[msg.type + 1] or {}) do
        if result.atkinfo.guildid == msg.guildid then return result end
    end
end

function game.GUILDWARRECORDOUT(msg)
    local result = find_result(msg)
    if not result then return refuse() end
    return { code = 0, type = msg.type, atkinfo = result.atkinfo, definfo = result.definfo, recordList = result.battles }
end

function game.GUILDWARVIDEOOUT(msg)
    local result = find_result(msg)
    local battle = result and result.battles[msg.index + 1]
    return battle and war.replay(battle.battleId) or refuse()
end
