-- The seasons of the arenas, and the rewards for places in a ranking. An arena registers itself in `seasons`: `days` is the
-- length of its season, and `over` is called at the end of each.

seasons = seasons or {}
local began = now() -- start of the first seasons
local past = {} -- number of completed seasons by arena

function season_left(arena) return time_left(began, seasons[arena].days * 86400) end

every_second(function()
    for arena, season in pairs(seasons) do
        local number = (now() - began) // (season.days * 86400)
        if number > (past[arena] or 0) then
            past[arena] = number
            season.over()
        end
    end
end)

local max_level = 80 -- of the other players

function start_season(list) -- halves everybody's distance to 1000 points, and raises the level of the other players
    for _, participant in ipairs(list) do
        participant.integral = (participant.integral + 1000) // 2
        if participant.level then participant.level = math.min(max_level, participant.level * 8 // 7) end
    end
end

-- Sends the reward for a place by mail, or nothing if `place` is nil or false. `bands` is a table with the rewards for ranges of
-- places. `type` selects the rows of one ranking if the table contains several. The table of the boss hunt calls the range LvMin
-- and LvMax.
function reward_place(bands, type, place, title, text)
    if not place then return end
    for _, band in pairs(bands) do
        local first = band.RankMin or band.LvMin
        local last = band.RankMax or band.LvMax
        if band.Type == type and first <= place and place <= last then
            local items = {}
            for number, item in ipairs(band.Item) do items[number] = { item.ItemId, item.Num } end
            send_letter(title, text:format(place), "The Council", items)
        end
    end
end
