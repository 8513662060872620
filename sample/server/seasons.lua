-- The places in the arenas' rankings, and what they bring: each day, and when a season is over, which then begins anew. An arena
-- says in `seasons` how many days its own takes, and what happens then.

seasons = seasons or {}
local began, past = now(), {} -- all seasons began with the world; how many are over

function season_left(arena) return time_left(began, seasons[arena].days * 86400) end
every_second(function()
    for arena, one in pairs(seasons) do
        local number = (now() - began) // (one.days * 86400)
        if number > (past[arena] or 0) then
            past[arena] = number
            one.over()
        end
    end
end)
local highest = 80 -- the level of those whose heroes grow no further
function begin_anew(list) -- whoever was ahead still is, by half, and the others come back stronger: the player does, too
    for _, one in ipairs(list) do
        one.integral = (one.integral + 1000) // 2
        if one.level then one.level = math.min(highest, one.level * 8 // 7) end
    end
end

-- By letter. The bands tell which places get what; those of several rankings have a type. The hunt's call places levels.
function reward_place(bands, type, place, title, text)
    for _, band in pairs(place and bands or {}) do
        if band.Type == type and (band.RankMin or band.LvMin) <= place and place <= (band.RankMax or band.LvMax) then
            local items = {}
            for number, item in ipairs(band.Item) do items[number] = { item.ItemId, item.Num } end
            send_letter(title, text:format(place), "The Council", items)
        end
    end
end
