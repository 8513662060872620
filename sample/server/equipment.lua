-- Makes heroes and artifacts from fragments, makes better equipment, and upgrades artifacts by consuming others.

-- Takes fragments from the player for `count` things. For each, calls choose(), which returns an id, and give(id). Returns the
-- different ids and how many of each the player has received, or nil if there are not enough fragments.
local function make_from_fragments(fragment, count, choose, give)
    if count < 1 or not pay { [fragment._id] = fragment.Number * count } then return nil end
    local kinds = {}
    local count_of = {}
    for _ = 1, count do
        local kind = choose()
        give(kind)
        if not count_of[kind] then kinds[#kinds + 1] = kind end
        count_of[kind] = (count_of[kind] or 0) + 1
    end
    local counts = {}
    for index, kind in ipairs(kinds) do counts[index] = count_of[kind] end
    return kinds, counts
end

local artifact_fragment, hero_fragment = 1001, 2001 -- classes of items

function game.FRAGMENTTOHERO(msg)
    local fragment = tables.Item[msg.tabId]
    if not fragment or fragment.ClassID ~= hero_fragment or not has_room(msg.num) then return refuse() end
    local function choose()
        return fragment.HeroId or draw_hero(function(kind) return kind.Star == fragment.StarNum end)
    end
    local kinds, counts = make_from_fragments(fragment, msg.num, choose, gain_hero)
    return kinds and { code = 0, itemId = msg.tabId, heroTabId = kinds, heroNum = counts } or refuse()
end

local artifacts = { 30101, 30201, 30301, 30401, 30501, 30601 } -- that fragments can become

function game.COMPOSE_ARTIFACT(msg)
    local fragment = tables.Item[msg.tabId]
    if not fragment or fragment.ClassID ~= artifact_fragment then return refuse() end
    local function choose() return artifacts[dice(#artifacts)] end
    local kinds, counts = make_from_fragments(fragment, msg.num, choose, function(id) add_item(id, 1) end)
    return kinds and { code = 0, itemIdList = kinds, itemNumList = counts } or refuse()
end

function game.COMPOSE_EQUIP(msg)
    local row = tables.Equip[msg.tabId]
    if not row or not row.NowID or msg.num < 1 then return refuse() end
    if not pay { [row.NowID] = row.NeedNum2 * msg.num, [GOLD] = row.Cost2 * msg.num } then return refuse() end
    add_item(msg.tabId, msg.num)
    return { code = 0, tabId = msg.tabId, num = msg.num }
end

local artifact_slot = 5 -- the last one in a hero's list of equipment

local function upgraded(artifact, exp) -- returns what the artifact becomes with this experience; any remaining experience is lost
    local row = tables.Equip[artifact]
    if not row.ArtNextId or exp < row.LevelUpExp then return artifact end
    return upgraded(row.ArtNextId, exp - row.LevelUpExp)
end

function game.ARTIFACT_LEVELUP(msg)
    local hero = find_hero(msg.heroId)
    if not hero or hero.equipList[artifact_slot] ~= msg.tabId or msg.tabId == 0 then return refuse() end
    local consumed = {}
    local exp = 0
    for index, id in ipairs(msg.itemIdList) do
        if id > 0 then
            local count = msg.itemNumList[index]
            local row = tables.Equip[id] or {}
            consumed[id] = (consumed[id] or 0) + count
            exp = exp + (row.Exp or 0) * count
        end
    end
    local new_id = upgraded(msg.tabId, exp)
    if new_id == msg.tabId or not pay(consumed) then return refuse(54) end -- there are not enough of these
    hero.equipList[artifact_slot] = new_id
    changed(hero)
    return { code = 0, tabId = new_id, itemId = 0, itemNum = 0 }
end
