-- The finals of the guild war: a knockout between the best sixteen guilds of the points race.

war = war or {}
local nobody = { guildid = 0, icon = 0, name = "", sname = "" }
local drawn = {} -- the pairs of the first round
local rounds = {} -- the results of all rounds

function war.draw_pairs() -- the first guild meets the last, and so on; a guild without an opponent advances
    local best = war.ranking()
    drawn = {}
    for place = 1, 8 do drawn[place] = { best[place], best[17 - place] or nobody } end
end

function war.coming_round()
    local list = {}
    for place, pair in ipairs(drawn) do list[place] = { atkinfo = war.side(pair[1]), definfo = war.side(pair[2]) } end
    return list
end

local function current(guild) -- returns the player's guild with its current army, unless the player has left it
    local own = guild.own and guild_of_player() and war.own()
    return own and own.guildid == guild.guildid and own or guild
end

local function meet(pair)
    if pair[2] == nobody then return { atkinfo = war.side(pair[1], true), definfo = war.side(nobody), battles = {} }, pair[1] end
    local fought, won = war.meet(current(pair[1]), current(pair[2]))
    return fought, won and pair[1] or pair[2]
end

function war.fight_finals()
    local pairs_of_round = drawn
    rounds = {}
    for stage = 1, 4 do
        local winners, next_pairs = {}, {}
        rounds[stage] = {}
        for place, pair in ipairs(pairs_of_round) do rounds[stage][place], winners[place] = meet(pair) end
        for place = 1, #winners // 2 do next_pairs[place] = { winners[2 * place - 1], winners[2 * place] } end
        pairs_of_round = next_pairs
    end
end

function war.final_rank(guildid) -- depends on the last round that the guild reached; nil: it was not in the finals
    local rank
    for stage, round in ipairs(rounds) do
        for _, result in ipairs(round) do
            for _, side in ipairs { result.atkinfo, result.definfo } do
                if side.guildid == guildid then rank = stage == 4 and side.win == 1 and 1 or (1 << 4 - stage) + 1 end
            end
        end
    end
    return rank
end

function war.results()
    local lists = {}
    for stage, name in ipairs { "recordSixteen", "recordEight", "recordFour", "recordTwo" } do
        lists[name] = {}
        for index, result in ipairs(rounds[stage] or {}) do lists[name][index] = { atkinfo = result.atkinfo, definfo = result.definfo } end
    end
    return lists
end

local function pair_of(msg)
    for _, result in ipairs(rounds[msg.type + 1] or {}) do
        if result.atkinfo.guildid == msg.guildid then return result end
    end
end

function game.GUILDWARRECORDOUT(msg)
    local result = pair_of(msg)
    if not result then return refuse() end
    return { code = 0, type = msg.type, atkinfo = result.atkinfo, definfo = result.definfo, recordList = result.battles }
end

function game.GUILDWARVIDEOOUT(msg)
    local result = pair_of(msg)
    local battle = result and result.battles[msg.index + 1]
    return battle and war.replay(battle.battleId) or refuse()
end
