-- Fifteen fights in a row against other players' teams, which restart every day. Both sides keep their wounds.

local way -- the player's progress and the health of the heroes, as the client receives them
local rivals -- the opponents, by fight

local function begin(level)
    rivals = {}
    way = { point = 1, state = 0, pos = 1, boxlist = { 0, 0, 0, 0, 0 }, tabidlist = {}, herolist = {}, ttype = 1 }
    for id, row in pairs(tables.Crusade) do
        if row.LvMin <= level and level <= row.LvMax then table.insert(way.tabidlist, id) end
    end
    table.sort(way.tabidlist)
end

begin(1)
local names = { "Mira", "Juno", "Tarek", "Olwen", "Bram" }

function game.EXPEDITIONINFO()
    way.time = rest_of_day()
    return way
end
on_enter("EXPEDITIONINFO")

local function changed()
    local update = copy(game.EXPEDITIONINFO())
    update.point = nil -- the red point does not return after the player has opened the window
    push("EXPEDITIONUPDATE", update)
end

every_day(function()
    begin(player.level)
    push("EXPEDITIONINFO", game.EXPEDITIONINFO())
end)

-- The opponents are weaker than the player's best team, as its wounds remain. The last one has half of its power.
local function rival(node)
    if not rivals[node] then
        local opponent = { head = 1000 * (node % 6 + 1) + 1, left = { 1, 1, 1, 1, 1, 1 } }
        opponent.team, opponent.power = team_with_power(best_power() * (5 + 3 * node) // 100, opponent.head)
        rivals[node] = opponent
    end
    return rivals[node]
end

local function percent(share) return math.ceil(100 * share) end

local function reward_items(row)
    return { { itemId = row.Reward1, itemNum = row.Num1 }, { itemId = row.Reward2, itemNum = row.Num2 } }
end

function game.EXPEDITIONPLAYER(msg)
    local row = tables.Crusade[way.tabidlist[msg.pos]]
    if not row then return refuse() end
    local opponent, list = rival(msg.pos), {}
    for place, hero in ipairs(opponent.team) do
        list[place] = { pos = place - 1, tabId = hero.tabId, level = hero.level, hpper = percent(opponent.left[place]) }
    end
    return { code = 0, pos = msg.pos, playerinfo = {
        gid = 7000 + msg.pos, name = names[msg.pos % #names + 1], server = "Dusk", headId = opponent.head,
        level = math.max(1, player.level + msg.pos - 8), power = opponent.power, heroList = list, reword = reward_items(row),
    } }
end

local function wounds_of(heroId) -- of a hero of the player; unhurt heroes are not listed
    return find(way.herolist, "heroId", heroId) or { heroId = heroId, hpper = 100 }
end

local function living_formation(guids) -- returns the formation without fallen heroes
    local side = formation(guids)
    for place, fighter in pairs(side) do
        fighter.left = wounds_of(guids[place]).hpper / 100
        if fighter.left == 0 then side[place] = nil end
    end
    return side
end

local function store_wounds(side, guids)
    for place, fighter in pairs(side) do
        local wounds = wounds_of(guids[place])
        wounds.hpper = percent(fighter.hp / fighter.mhp)
        if not find(way.herolist, "heroId", wounds.heroId) then table.insert(way.herolist, wounds) end
    end
end

function game.EXPEDITIONFIGHT(msg)
    local ours = living_formation(msg.heroIdList)
    if not next(ours) or msg.pos ~= way.pos or way.state == 1 then return refuse() end
    local opponent = rival(msg.pos)
    local theirs = with_wounds(side_of(opponent.team), opponent.left)
    local report, won = fight { ours = ours, enemies = theirs, pet = msg.petTabId }
    store_wounds(ours, msg.heroIdList)
    keep_wounds(theirs, opponent.left)
    local info = { battleInfo = report, itemList = {}, rewardIndex = 0, reward = {} }
    if won then
        info.itemList = reward_items(tables.Crusade[way.tabidlist[msg.pos]])
        for _, item in ipairs(info.itemList) do add_item(item.itemId, item.itemNum) end
        if way.pos == 15 then way.state = 1 else way.pos = way.pos + 1 end
    end
    changed()
    return { code = 0, fightInfo = info }
end

function game.EXPEDITIONBOX(msg)
    local row = tables.Crusade[way.tabidlist[3 * msg.pos]]
    local beaten = way.state == 1 and 15 or way.pos - 1
    if not row or way.boxlist[msg.pos] ~= 0 or beaten < 3 * msg.pos then return refuse() end
    way.boxlist[msg.pos] = 1
    changed()
    local items = { { itemId = row.BoxDrop1, itemNum = row.BoxNum1 }, { itemId = row.BoxDrop2, itemNum = row.BoxNum2 } }
    for _, item in ipairs(items) do add_item(item.itemId, item.itemNum) end
    return { code = 0, reward = items }
end
