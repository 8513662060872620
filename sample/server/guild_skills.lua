-- The guild's skills: eight for each of four careers, learned with gold and guild coins.

guild_info, member_info = guild_info or {}, member_info or {}
local gold, diamonds, coins = 1, 2, 16
local levels, resets = {}, { 0, 0, 0, 0 } -- the first reset of a career is free
for career = 1, 4 do levels[career] = { 0, 0, 0, 0, 0, 0, 0, 0 } end
levels[1][1] = 4
on_newcomer(function() levels[1][1] = 0 end)

function member_info.skillinfo() return { skillLevel = levels, skillReset = resets } end
local function changed() push("GUILDPLAYERINFO", game.GUILDPLAYERINFO()) end

local function find(career, index)
    for _, row in pairs(tables.GuildSkill) do
        if row.Type == career and row.Index == index then return row end
    end
end
function skill_gains(career) -- what they add to its heroes, also when the guild is left
    local gains = {}
    for index, level in ipairs(levels[career]) do
        local row = find(career, index)
        for place, more in ipairs(level > 0 and row.AttrType or {}) do
            gains[#gains + 1] = { more.AttrType, more.Number + row.GrowAttrType[place].GrowNumber * (level - 1) }
        end
    end
    return gains
end
local function price(row, level) return row.ActivateGold + level * row.BaseGold, row.ActivateGuild + level * row.BaseGuild end

function game.GUILDSKILLUP(msg)
    local row, own = find(msg.type, msg.index), levels[msg.type]
    if not row or own[msg.index] >= row.LvMax then return refuse() end
    if msg.index > 1 and own[msg.index - 1] < (row.DemandLv or 0) then return refuse(2099030) end
    local costs, more = price(row, own[msg.index])
    if not pay { [gold] = costs, [coins] = more } then return refuse() end
    own[msg.index] = own[msg.index] + 1
    changed()
    return { code = 0 }
end
function game.GUILDRESET(msg)
    local own, back = levels[msg.type], { [gold] = 0, [coins] = 0 }
    if not own or resets[msg.type] > 0 and not pay { [diamonds] = config.gskillcost } then return refuse() end
    resets[msg.type] = resets[msg.type] + 1
    for index, level in ipairs(own) do
        for step = 0, level - 1 do
            local some, more = price(find(msg.type, index), step)
            back[gold], back[coins] = back[gold] + some * 8 // 10, back[coins] + more * 8 // 10
        end
        own[index] = 0
    end
    local answer = gains(back)
    changed()
    return answer
end
