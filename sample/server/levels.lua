-- Experience and levels, and the start of a new day.

local function next_level_exp() return (tables.TeamExp[player.level + 1] or {}).Exp end

local function announce(old_level, action) -- announces all levels that were gained at once together
    local window, picture = 0, 0
    for level = old_level + 1, player.level do
        local opened = opens_at(level)
        if opened[1] > 0 then window, picture = table.unpack(opened) end
        give_first_items(level)
    end
    local diamonds = 20 * (player.level - old_level)
    set_player("diamond", player.diamond + diamonds)
    push("TEAMLEVELUP", { level = player.level, diamond = diamonds, opentype = window, openimg = picture, action = action or 0 })
end

function gain_exp(amount, action) -- `action` lets the client announce a new level later, see campaign.lua
    local old_level = player.level
    local was_closed = {} -- by name of the messages that are sent when the player enters
    for _, name in ipairs(entering) do was_closed[name] = is_closed(name) end
    set_player("exp", player.exp + amount)
    while next_level_exp() and player.exp >= next_level_exp() do
        set_player("exp", player.exp - next_level_exp())
        set_player("level", player.level + 1)
    end
    if player.level == old_level then return end
    announce(old_level, action)
    for _, name in ipairs(entering) do
        if was_closed[name] then push(name, game[name]({})) end -- sends the state of features that were just unlocked
    end
end

function level_up(action) gain_exp((next_level_exp() or 0) - player.exp, action) end

-- ---- The start of a new day
local today = now() // 86400

every_second(function()
    if now() // 86400 == today then return end
    today = now() // 86400
    for _, f in ipairs(each_day) do f() end
end)
