-- The main city: the player's name and head, the guide, experience, and the days.

function game.CHAGNEHEAD(msg)
    if not tables.Hero[msg.headid] then return refuse() end
    set_player("headid", msg.headid)
    return { code = 0 }
end
function game.CHANGE_NAME(msg)
    if msg.name == "" then return refuse(1016) end
    set_player("name", msg.name)
    return { code = 0, name = msg.name }
end
function game.CHANGENAMEAGAIN(msg)
    if msg.name == "" then return refuse(1016) end
    return pay { [2] = config.namecost } and game.CHANGE_NAME(msg) or refuse()
end
function game.GUIDESTEP(msg)
    local ends = player.guideId >= 0 and msg.guideid < 0
    player.guideId = msg.guideid
    if ends then
        meanwhile(function()
            push("UPDATE_PLAYER_INFO", { guideId = 20 }) -- the bag's template says what comes then
            push("GUIDESTEP", { code = 0, guideid = -1 }) -- the guide itself stays over
        end)
    end
    return { code = 0, guideid = player.guideId }
end

-- Experience, and the levels that it brings: several at once are celebrated as one.
local function needed() return (tables.TeamExp[player.level + 1] or {}).Exp end
local function celebrate(before, action)
    local window, picture = 0, 0
    for level = before + 1, player.level do
        local opened = opens_at(level)
        if opened[1] > 0 then window, picture = table.unpack(opened) end
        give_first_tries(level)
    end
    local diamonds = 20 * (player.level - before)
    set_player("diamond", player.diamond + diamonds)
    push("TEAMLEVELUP", { level = player.level, diamond = diamonds, opentype = window, openimg = picture, action = action or 0 })
end
function gain_exp(amount, action)
    local closed, before = {}, player.level
    for _, name in ipairs(entering) do closed[name] = is_closed(name) end
    set_player("exp", player.exp + amount)
    while needed() and player.exp >= needed() do
        set_player("exp", player.exp - needed())
        set_player("level", player.level + 1)
    end
    if player.level == before then return end
    celebrate(before, action)
    for _, name in ipairs(entering) do
        if closed[name] then push(name, game[name]({})) end -- what has just opened speaks up
    end
end
function level_up(action) gain_exp((needed() or 0) - player.exp, action) end

local today = now() // 86400
every_second(function()
    if now() // 86400 == today then return end
    today = now() // 86400
    for _, f in ipairs(each_day) do f() end
end)
