-- The one player of the sample world, and what belongs to them.

player = {
    gid = 1001, name = "Iris", level = 40, vip = 2, exp = 1200, vipExp = 30, headid = 1001, gold = 100000, diamond = 5000,
    createtime = 1700000000, heroBagCount = 100, heroBagBuy = 0, friendPoint = 10, heroEnergy = 0, treeEnergy = 0,
    guideId = -1, chatVipShow = 1, defFormation = {}, towerFloor = { floor = 1, state = 0 },
    recharge = { firstPay = 0, smallCard = 0, bagCard = 0, supreCard = 0, rechargeRmb = 0, doublePay = {} },
}
heroes = {}

function add_hero(tabId, level)
    local attr = {}
    for kind = 1, 22 do attr[kind] = kind <= 3 and level * 100 / kind or 0 end
    local hero = {
        heroId = 9000 + #heroes + 1, tabId = tabId, level = level, gradeLevel = 0, equipList = { 0, 0, 0, 0, 0 },
        crystalId = 0, crystalAttrType = 0, crystalAttrNum = 0, power = level * 50, attr = attr, lock = 0,
    }
    heroes[#heroes + 1] = hero
    return hero
end
function find_hero(id)
    for position, hero in ipairs(heroes) do
        if hero.heroId == id then return hero, position end
    end
end
for camp = 1, 4 do add_hero(1000 * camp + 1, camp * 10) end

-- Changes one of the player's values, and tells the client.
function set_player(name, value)
    player[name] = value
    push("UPDATE_PLAYER_INFO", { [name] = value })
end

function game.BASEINFO()
    player.servertime = now()
    return player
end
