-- The teams of other players. Who has come as far as the player is about as strong, and in an arena the player meets those who
-- come closest, so that there is somebody to beat for everybody.

local function awakened(tabId, level) -- as often as such a level needs it
    local kind = tables.Hero[tabId]
    local enough = level <= level_cap { tabId = tabId, gradeLevel = kind.MaxAdvLevel }
    return (enough or not kind.NextId) and tabId or awakened(kind.NextId, level)
end
local function lineup(head, level, size) -- the hero of the picture leads others, of the camps that follow
    local heroes, power = {}, 0
    for place = 1, size do
        local tabId = place == 1 and head or 1000 * ((head // 1000 + place - 2) % 6 + 1) + 1 + (head + place) % 4
        heroes[place] = stranger(awakened(tabId, level), level)
        power = power + heroes[place].power
    end
    return heroes, power
end
-- About so strong: a few heroes first, then six, and they grow.
function team_worth(wanted, head)
    local size = math.max(1, math.min(6, wanted // 400))
    local low, high = 1, config.herolevel
    while low < high do
        local level = (low + high) // 2
        local _, power = lineup(head, level, size)
        if power < wanted then low = level + 1 else high = level end
    end
    return lineup(head, low, size)
end
function usual_power(level) return 800 + 100 * level + 20 * level * level end -- of a player's team
function as_now(one) return one.gid .. " at level " .. one.level end -- the key of what is known of somebody until the next level
local teams = {}
fleeting[teams] = true
function rival_team(one)
    local key = as_now(one)
    teams[key] = teams[key] or { team_worth(usual_power(one.level), one.headId) }
    return table.unpack(teams[key])
end
function side_of(team)
    local side = {}
    for place, hero in pairs(team) do side[place] = fighter(hero) end
    return side
end
function shown_team(team) -- as most messages tell it: kinds and levels, by place
    local ids, levels = {}, {}
    for place = 1, 6 do ids[place], levels[place] = team[place] and team[place].tabId or 0, team[place] and team[place].level or 0 end
    return ids, levels
end

-- The player's own, the strongest first.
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
-- So many of those who are about that strong, the closest or the next to them first: others come each time.
local turn = 0
function close_rivals(list, power, count)
    local near, chosen = { table.unpack(list) }, {}
    local function distance(one) return math.abs(math.log(math.max(1, one.power) / math.max(1, power))) end
    table.sort(near, function(a, b) return distance(a) < distance(b) end)
    for half = 1, 2 do
        for place = (turn + half + 1) % 2 + 1, #near, 2 do chosen[#chosen + 1] = near[place] end
    end
    turn = turn + 1
    return { table.unpack(chosen, 1, count) }
end
