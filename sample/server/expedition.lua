-- Fifteen fights in a row against other players' teams, which restart every day. Both sides keep their wounds.

local last_fight = 15
local way -- the player's progress and the health of the heroes, as the client receives them
local rivals -- the opponents, by fight

local function begin(level)
    rivals = {}
    way = {
        pos = 1, -- number of the current fight
        state = 0, -- 1 once all fights are won
        boxlist = { 0, 0, 0, 0, 0 }, -- 1 for each box that the player has opened; there is one after every third fight
        tabidlist = {}, -- the rows of all fights in the table Crusade
        herolist = {}, -- the health of wounded heroes
        point = 1, -- 1 shows a red point until the player opens the window
        ttype = 1, -- 2 would close the expedition
    }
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

-- The opponents are weaker than the player's best team, as its wounds remain: the first has 8 % of its power, the last 50 %.
local function rival(pos)
    if not rivals[pos] then
        local head = hero_of_camp(pos + 1)
        local percentage = 5 + 3 * pos
        local team, power = team_with_power(best_power() * percentage // 100, head)
        rivals[pos] = { head = head, team = team, power = power, left = { 1, 1, 1, 1, 1, 1 } } -- `left`: the share of health
    end
    return rivals[pos]
end

local function percent(share) return math.ceil(100 * share) end

local function reward_items(row)
    return { { itemId = row.Reward1, itemNum = row.Num1 }, { itemId = row.Reward2, itemNum = row.Num2 } }
end

function game.EXPEDITIONPLAYER(msg)
    local row = tables.Crusade[way.tabidlist[msg.pos]]
    if not row then return refuse() end
    local opponent = rival(msg.pos)
    local list = {}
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
        if way.pos == last_fight then way.state = 1 else way.pos = way.pos + 1 end
    end
    changed()
    return { code = 0, fightInfo = info }
end

function game.EXPEDITIONBOX(msg)
    local needed = 3 * msg.pos
    local row = tables.Crusade[way.tabidlist[needed]]
    local won = way.state == 1 and last_fight or way.pos - 1
    if not row or way.boxlist[msg.pos] ~= 0 or won < needed then return refuse() end
    way.boxlist[msg.pos] = 1
    changed()
    local items = { { itemId = row.BoxDrop1, itemNum = row.BoxNum1 }, { itemId = row.BoxDrop2, itemNum = row.BoxNum2 } }
    for _, item in ipairs(items) do add_item(item.itemId, item.itemNum) end
    return { code = 0, reward = items }
end
