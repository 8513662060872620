-- Fifteen fights in a row; wounds stay.

local day = 24 * 3600
local way = { point = 1, state = 0, pos = 1, boxlist = { 0, 0, 0, 0, 0 }, tabidlist = {}, herolist = {}, ttype = 1 }
for node = 1, 15 do way.tabidlist[node] = node end
local names = { "Mira", "Juno", "Tarek", "Olwen", "Bram" }

function game.EXPEDITIONINFO()
    way.time = day - now() % day
    return way
end
on_enter("EXPEDITIONINFO")
local function enemies(node)
    local group, list = tables.EnemyGroup[tables.WorldBoss[101].EnemyGroup], {}
    for place, id in ipairs(group.EnemyId) do
        local enemy = tables.Enemy[id]
        if enemy and place <= 3 + node // 4 then
            list[#list + 1] = { pos = place - 1, tabId = enemy.HeroId, level = 5 + node, hpper = node < way.pos and 0 or 100 }
        end
    end
    return list
end
function game.EXPEDITIONPLAYER(msg)
    local row, heroes = tables.Crusade[way.tabidlist[msg.pos]], enemies(msg.pos)
    if not row then return refuse() end
    return { code = 0, pos = msg.pos, playerinfo = {
        gid = 7000 + msg.pos, headId = heroes[1].tabId, level = 20 + msg.pos, name = names[msg.pos % #names + 1], power = 300 * msg.pos,
        server = "Dusk", reword = { { itemId = row.Reward1, itemNum = row.Num1 }, { itemId = row.Reward2, itemNum = row.Num2 } }, heroList = heroes } }
end
function game.EXPEDITIONFIGHT(msg)
    local ours, theirs = formation(msg.heroIdList), {}
    if not next(ours) or msg.pos ~= way.pos or way.state == 1 then return refuse() end
    for _, enemy in ipairs(enemies(msg.pos)) do theirs[enemy.pos + 1] = unit(enemy.tabId, enemy.level) end
    local report, won = fight { ours = ours, enemies = theirs, pet = msg.petTabId }
    local info, row = { battleInfo = report, itemList = {}, rewardIndex = 0, reward = {} }, tables.Crusade[way.tabidlist[msg.pos]]
    if won then
        info.itemList = { { itemId = row.Reward1, itemNum = row.Num1 }, { itemId = row.Reward2, itemNum = row.Num2 } }
        for _, item in ipairs(info.itemList) do add_item(item.itemId, item.itemNum) end
        if way.pos == 15 then way.state = 1 else way.pos = way.pos + 1 end
    end
    way.herolist = {}
    for place, id in ipairs(msg.heroIdList) do
        if id > 0 then way.herolist[#way.herolist + 1] = { heroId = id, hpper = won and 100 - 7 * place or 0 } end
    end
    push("EXPEDITIONUPDATE", game.EXPEDITIONINFO())
    return { code = 0, fightInfo = info }
end
function game.EXPEDITIONBOX(msg)
    local row = tables.Crusade[way.tabidlist[3 * msg.pos]]
    local beaten = way.state == 1 and 15 or way.pos - 1
    if not row or way.boxlist[msg.pos] ~= 0 or beaten < 3 * msg.pos then return refuse() end
    way.boxlist[msg.pos] = 1
    push("EXPEDITIONUPDATE", game.EXPEDITIONINFO())
    add_item(row.BoxDrop1, row.BoxNum1)
    add_item(row.BoxDrop2, row.BoxNum2)
    return { code = 0, reward = { { itemId = row.BoxDrop1, itemNum = row.BoxNum1 }, { itemId = row.BoxDrop2, itemNum = row.BoxNum2 } } }
end
