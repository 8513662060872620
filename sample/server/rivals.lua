-- The teams of other players. Their power depends on their level. In the arenas, the player meets opponents of similar power, so
-- that there is always somebody to beat.

local function awakened(tabId, level) -- returns the type that the hero must be awakened to for this level
    local kind = tables.Hero[tabId]
    local is_sufficient = level <= level_cap { tabId = tabId, gradeLevel = kind.MaxAdvLevel }
    return (is_sufficient or not kind.NextId) and tabId or awakened(kind.NextId, level)
end

local function lineup(head, level, size) -- returns heroes of different camps, beginning with `head`, and their total power
    local heroes, power = {}, 0
    for place = 1, size do
        local tabId = place == 1 and head or 1000 * ((head // 1000 + place - 2) % 6 + 1) + 1 + (head + place) % 4
        heroes[place] = stranger(awakened(tabId, level), level)
        power = power + heroes[place].power
    end
    return heroes, power
end

-- Returns a team with about the wanted power, and its actual power. Weak teams have fewer heroes.
function team_with_power(wanted, head)
    local size = math.max(1, math.min(6, wanted // 400))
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

function shown_team(team) -- returns types and levels by position, as most messages contain them
    local ids, levels = {}, {}
    for place = 1, 6 do ids[place], levels[place] = team[place] and team[place].tabId or 0, team[place] and team[place].level or 0 end
    return ids, levels
end

-- Returns the player's strongest heroes in descending order.
function strongest(count)
    local list = { table.unpack(heroes) }
    table.sort(list, function(a, b) return a.power > b.power end)
    return { table.unpack(list, 1, count) }
end

function best_power(count)
    local sum = 0
    for _, hero in ipairs(strongest(count or 6)) do sum = sum + hero.power end
    return sum
end

-- Returns the `count` players whose power is closest to `power`. Alternates between two selections, so that the player sees
-- others when asking again.
local turn = 0

function close_rivals(list, power, count)
    local by_distance, chosen = { table.unpack(list) }, {}
    local function distance(other) return math.abs(math.log(math.max(1, other.power) / math.max(1, power))) end
    table.sort(by_distance, function(a, b) return distance(a) < distance(b) end)
    for part = 1, 2 do
        for place = (turn + part + 1) % 2 + 1, #by_distance, 2 do chosen[#chosen + 1] = by_distance[place] end
    end
    turn = turn + 1
    return { table.unpack(chosen, 1, count) }
end
