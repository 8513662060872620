-- Makes heroes and artifacts from fragments, makes better equipment, and upgrades artifacts by consuming others.

-- Pays for `count` things and gives them to the player. Returns the ids of what was received and how many of each, or nil if the
-- player cannot pay.
local function make_from_fragments(fragment, count, choose, give)
    if count < 1 or not pay { [fragment._id] = fragment.Number * count } then return nil end
    local kinds, counts, index_of = {}, {}, {}
    for _ = 1, count do
        local kind = choose()
        give(kind)
        if not index_of[kind] then kinds[#kinds + 1], counts[#counts + 1], index_of[kind] = kind, 0, #kinds + 1 end
        counts[index_of[kind]] = counts[index_of[kind]] + 1
    end
    return kinds, counts
end

function game.FRAGMENTTOHERO(msg)
    local fragment = tables.Item[msg.tabId]
    if not fragment or fragment.ClassID ~= 2001 or not has_room(msg.num) then return refuse() end
    local function choose() return fragment.HeroId or draw_hero(function(kind) return kind.Star == fragment.StarNum end) end
    local kinds, counts = make_from_fragments(fragment, msg.num, choose, gain_hero)
    return kinds and { code = 0, itemId = msg.tabId, heroTabId = kinds, heroNum = counts } or refuse()
end

local artifacts = { 30101, 30201, 30301, 30401, 30501, 30601 }

function game.COMPOSE_ARTIFACT(msg)
    local fragment = tables.Item[msg.tabId]
    if not fragment or fragment.ClassID ~= 1001 then return refuse() end
    local function choose() return artifacts[dice(#artifacts)] end
    local kinds, counts = make_from_fragments(fragment, msg.num, choose, function(id) add_item(id, 1) end)
    return kinds and { code = 0, itemIdList = kinds, itemNumList = counts } or refuse()
end

function game.COMPOSE_EQUIP(msg)
    local row = tables.Equip[msg.tabId]
    if not row or not row.NowID or msg.num < 1 then return refuse() end
    if not pay { [row.NowID] = row.NeedNum2 * msg.num, [1] = row.Cost2 * msg.num } then return refuse() end
    add_item(msg.tabId, msg.num)
    return { code = 0, tabId = msg.tabId, num = msg.num }
end

function game.ARTIFACT_LEVELUP(msg)
    local hero = find_hero(msg.heroId)
    local consumed = {}
    local exp = 0
    if not hero or hero.equipList[5] ~= msg.tabId or msg.tabId == 0 then return refuse() end
    for index, id in ipairs(msg.itemIdList) do
        local count = msg.itemNumList[index]
        if id > 0 then consumed[id], exp = (consumed[id] or 0) + count, exp + ((tables.Equip[id] or {}).Exp or 0) * count end
    end
    local new_id = msg.tabId
    while tables.Equip[new_id].ArtNextId and exp >= tables.Equip[new_id].LevelUpExp do
        exp = exp - tables.Equip[new_id].LevelUpExp
        new_id = tables.Equip[new_id].ArtNextId
    end
    if new_id == msg.tabId or not pay(consumed) then return refuse(54) end
    hero.equipList[5] = new_id
    changed(hero)
    return { code = 0, tabId = new_id, itemId = 0, itemNum = 0 }
end
