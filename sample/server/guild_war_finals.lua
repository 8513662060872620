-- The finals of the guild war: the sixteen best of the points race meet, until one is left.

war = war or {}
local nobody = { guildid = 0, icon = 0, name = "", sname = "" }
local drawn, rounds = {}, {} -- the first pairs; what was fought, from the round of sixteen to the final

function war.draw_pairs() -- the first meets the last; whoever meets nobody goes on without a fight
    local best = war.ranking()
    drawn = {}
    for place = 1, 8 do drawn[place] = { best[place], best[17 - place] or nobody } end
end
function war.coming_round()
    local list = {}
    for place, pair in ipairs(drawn) do list[place] = { atkinfo = war.side(pair[1]), definfo = war.side(pair[2]) } end
    return list
end

local function today(one) return one.own and guild_of_player() and war.own() or one end -- its army may have changed since
local function meet(pair)
    if pair[2] == nobody then return { atkinfo = war.side(pair[1], true), definfo = war.side(nobody), battles = {} }, pair[1] end
    local fought, won = war.meet(today(pair[1]), today(pair[2]))
    return fought, won and pair[1] or pair[2]
end
function war.fight_finals()
    local meeting = drawn
    rounds = {}
    for stage = 1, 4 do
        local winners, next_pairs = {}, {}
        rounds[stage] = {}
        for place, pair in ipairs(meeting) do rounds[stage][place], winners[place] = meet(pair) end
        for place = 1, #winners // 2 do next_pairs[place] = { winners[2 * place - 1], winners[2 * place] } end
        meeting = next_pairs
    end
end
function war.final_rank(guildid) -- by the last round that it came to; nil: it was in none
    local rank
    for stage, round in ipairs(rounds) do
        for _, one in ipairs(round) do
            for _, side in ipairs { one.atkinfo, one.definfo } do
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
        for place, one in ipairs(rounds[stage] or {}) do lists[name][place] = { atkinfo = one.atkinfo, definfo = one.definfo } end
    end
    return lists
end

local function pair_of(msg)
    for _, one in ipairs(rounds[msg.type + 1] or {}) do
        if one.atkinfo.guildid == msg.guildid then return one end
    end
end
function game.GUILDWARRECORDOUT(msg)
    local one = pair_of(msg)
    if not one then return refuse() end
    return { code = 0, type = msg.type, atkinfo = one.atkinfo, definfo = one.definfo, recordList = one.battles }
end
function game.GUILDWARVIDEOOUT(msg)
    local one = pair_of(msg)
    local battle = one and one.battles[msg.index + 1]
    return battle and war.replay(battle.battleId) or refuse()
end
