-- The guild skills: eight for each of the four careers. They cost gold and guild coins.

guild_info = guild_info or {}
member_info = member_info or {}
local levels = {} -- of the eight skills, by career
for career = 1, 4 do levels[career] = { 0, 0, 0, 0, 0, 0, 0, 0 } end
levels[1][1] = 4
on_newcomer(function() levels[1][1] = 0 end)
local resets = { 0, 0, 0, 0 } -- how often the player has reset the skills of each career; the first time is free

function member_info.skillinfo() return { skillLevel = levels, skillReset = resets } end

local function changed() push("GUILDPLAYERINFO", game.GUILDPLAYERINFO()) end

local function skill_row(career, index)
    for _, row in pairs(tables.GuildSkill) do
        if row.Type == career and row.Index == index then return row end
    end
end

-- Returns the attributes that heroes of this career gain. The heroes keep them when the player leaves the guild.
function skill_gains(career)
    local gains = {}
    for index, level in ipairs(levels[career]) do
        if level > 0 then
            local row = skill_row(career, index)
            for number, attribute in ipairs(row.AttrType) do
                local growth = row.GrowAttrType[number].GrowNumber * (level - 1)
                gains[#gains + 1] = { attribute.AttrType, attribute.Number + growth }
            end
        end
    end
    return gains
end

local function price(row, level) -- of the next level, in gold and guild coins
    return row.ActivateGold + level * row.BaseGold, row.ActivateGuild + level * row.BaseGuild
end

function game.GUILDSKILLUP(msg)
    local row = skill_row(msg.type, msg.index)
    local career_levels = levels[msg.type]
    if not row or career_levels[msg.index] >= row.LvMax then return refuse() end
    local previous_level = career_levels[msg.index - 1] or 0
    if msg.index > 1 and previous_level < (row.DemandLv or 0) then return refuse(2099030) end -- the previous skill is too low
    local gold_cost, coin_cost = price(row, career_levels[msg.index])
    if not pay { [GOLD] = gold_cost, [GUILD_COIN] = coin_cost } then return refuse() end
    career_levels[msg.index] = career_levels[msg.index] + 1
    changed()
    return { code = 0 }
end

function game.GUILDRESET(msg) -- returns 80 % of the price
    local career_levels = levels[msg.type]
    if not career_levels then return refuse() end
    if resets[msg.type] > 0 and not pay { [DIAMONDS] = config.gskillcost } then return refuse() end
    resets[msg.type] = resets[msg.type] + 1
    local refund = { [GOLD] = 0, [GUILD_COIN] = 0 }
    for index, level in ipairs(career_levels) do
        for earlier_level = 0, level - 1 do
            local gold_cost, coin_cost = price(skill_row(msg.type, index), earlier_level)
            refund[GOLD] = refund[GOLD] + gold_cost * 8 // 10
            refund[GUILD_COIN] = refund[GUILD_COIN] + coin_cost * 8 // 10
        end
        career_levels[index] = 0
    end
    local answer = gains(refund)
    changed()
    return answer
end
