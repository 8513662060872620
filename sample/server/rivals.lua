-- The teams of other players. Their power depends on their level. In the arenas, the player meets opponents of similar power, so
-- that there is always somebody to beat.

local function awakened(tabId, level) -- returns the type that the hero must be awakened to for this level
    local kind = tables.Hero[tabId]
    if not kind.NextId or level <= level_cap { tabId = tabId, gradeLevel = kind.MaxAdvLevel } then return tabId end
    return awakened(kind.NextId, level)
end

-- Returns heroes of different camps, and their total power. The first one has the type `head`, the player's portrait.
local function lineup(head, level, size)
    local team = {}
    local power = 0
    for place = 1, size do
        local tabId = head
        if place > 1 then
            local camp = head // 1000 + place - 1
            local number = 1 + (head + place) % 4
            tabId = hero_of_camp(camp, number)
        end
        team[place] = stranger(awakened(tabId, level), level)
        power = power + team[place].power
    end
    return team, power
end

local power_per_hero = 400 -- of weak teams, which have fewer heroes

-- Returns a team with about the wanted power, and its actual power. A binary search finds the level of the heroes.
function team_with_power(wanted, head)
    local size = math.max(1, math.min(6, wanted // power_per_hero))
    local low, high = 1, config.herolevel
    while low < high do
        local level = (low + high) // 2
        local _, power = lineup(head, level, size)
        if power < wanted then low = level + 1 else high = level end
    end
    return lineup(head, low, size)
end

-- Returns the power of the team of a player at this level.
function usual_power(level) return 800 + 100 * level + 20 * level * level end

-- Returns the cache key for data that depends on a player's level.
function level_key(other) return other.gid .. " at level " .. other.level end

local teams = {} -- the teams of other players, by level key
temporary[teams] = true

function rival_team(other)
    local key = level_key(other)
    teams[key] = teams[key] or { team_with_power(usual_power(other.level), other.headId) }
    return table.unpack(teams[key])
end

function side_of(team)
    local side = {}
    for place, hero in pairs(team) do side[place] = fighter(hero) end
    return side
end

function shown_team(team) -- returns the heroes' types and levels by position, as most messages contain them
    local ids = {}
    local levels = {}
    for place = 1, 6 do
        local hero = team[place] or { tabId = 0, level = 0 }
        ids[place] = hero.tabId
        levels[place] = hero.level
    end
    return ids, levels
end

-- Returns the player's strongest heroes in descending order.
function strongest(count)
    local list = { table.unpack(heroes) }
    table.sort(list, function(a, b) return a.power > b.power end)
    return { table.unpack(list, 1, count) }
end

function best_power(count) -- returns the total power of the player's strongest heroes, by default six
    local sum = 0
    for _, hero in ipairs(strongest(count or 6)) do sum = sum + hero.power end
    return sum
end

local turn = 0 -- how often close_rivals() was called

-- Returns `count` players whose power is close to `power`. Every other call selects different ones, so that the player sees new
-- opponents when asking again.
function close_rivals(list, power, count)
    local by_distance = { table.unpack(list) }
    local function distance(other) return math.abs(math.log(math.max(1, other.power) / math.max(1, power))) end
    table.sort(by_distance, function(a, b) return distance(a) < distance(b) end)
    local chosen = {}
    local first = turn % 2 + 1 -- begins with the odd or the even places, and continues with the others
    for _, start in ipairs { first, 3 - first } do
        for place = start, #by_distance, 2 do chosen[#chosen + 1] = by_distance[place] end
    end
    turn = turn + 1
    return { table.unpack(chosen, 1, count) }
end
