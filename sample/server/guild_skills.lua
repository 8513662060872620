-- The guild skills: eight for each of the four careers. They cost gold and guild coins.

guild_info = guild_info or {}
member_info = member_info or {}
local gold, diamonds, coins = 1, 2, 16 -- ids of the items
local levels = {} -- of the eight skills, by career
local resets = { 0, 0, 0, 0 } -- by career; the first reset is free
for career = 1, 4 do levels[career] = { 0, 0, 0, 0, 0, 0, 0, 0 } end
levels[1][1] = 4
on_newcomer(function() levels[1][1] = 0 end)

function member_info.skillinfo() return { skillLevel = levels, skillReset = resets } end
local function changed() push("GUILDPLAYERINFO", game.GUILDPLAYERINFO()) end

local function skill_row(career, index)
    for _, row in pairs(tables.GuildSkill) do
        if row.Type == career and row.Index == index then return row end
    end
end

function skill_gains(career) -- returns the attributes that heroes of this career gain. They remain when the player leaves the guild
    local gains = {}
    for index, level in ipairs(levels[career]) do
        local row = skill_row(career, index)
        for number, attribute in ipairs(level > 0 and row.AttrType or {}) do
            gains[#gains + 1] = { attribute.AttrType, attribute.Number + row.GrowAttrType[number].GrowNumber * (level - 1) }
        end
    end
    return gains
end

local function price(row, level) return row.ActivateGold + level * row.BaseGold, row.ActivateGuild + level * row.BaseGuild end

function game.GUILDSKILLUP(msg)
    local row, career_levels = skill_row(msg.type, msg.index), levels[msg.type]
    if not row or career_levels[msg.index] >= row.LvMax then return refuse() end
    if msg.index > 1 and career_levels[msg.index - 1] < (row.DemandLv or 0) then return refuse(2099030) end
    local gold_cost, coin_cost = price(row, career_levels[msg.index])
    if not pay { [gold] = gold_cost, [coins] = coin_cost } then return refuse() end
    career_levels[msg.index] = career_levels[msg.index] + 1
    changed()
    return { code = 0 }
end

function game.GUILDRESET(msg)
    local career_levels, refund = levels[msg.type], { [gold] = 0, [coins] = 0 }
    if not career_levels or resets[msg.type] > 0 and not pay { [diamonds] = config.gskillcost } then return refuse() end
    resets[msg.type] = resets[msg.type] + 1
    for index, level in ipairs(career_levels) do
        for step = 0, level - 1 do
            local gold_cost, coin_cost = price(skill_row(msg.type, index), step)
            refund[gold] = refund[gold] + gold_cost * 8 // 10
            refund[coins] = refund[coins] + coin_cost * 8 // 10
        end
        career_levels[index] = 0
    end
    local answer = gains(refund)
    changed()
    return answer
end
