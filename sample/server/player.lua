-- The player and their heroes.

player = {
    gid = 1001, name = "Iris", level = 40, vip = 2, exp = 1200, vipExp = 330, headid = 1001, gold = 2000000, diamond = 5000,
    createtime = 1700000000, heroBagCount = 100, heroBagBuy = 0, friendPoint = 10, heroEnergy = 0, treeEnergy = 0,
    guideId = -1, chatVipShow = 0, defFormation = {}, towerFloor = { floor = 26, state = 0 },
    recharge = { firstPay = 0, smallCard = 0, bagCard = 0, newCard = 0, supreCard = 0, rechargeRmb = 30, doublePay = {} },
}
heroes, last_hero = {}, 9000

-- Calculates a hero's attributes and power from its type, level, grade, equipment and crystal. Attribute 1 is health, 2 attack,
-- 3 armour, 4 speed; the others are percentages. 19 to 21 increase the first three by a percentage.
function calculate_attributes(hero)
    local row = tables.Hero[hero.tabId]
    local attr = {}
    local share = { 0, 0, 0 }
    local levels = hero.level - 1
    for kind = 1, 22 do attr[kind] = 0 end
    attr[1] = row.BaseHp + row.HpGrow * levels
    attr[2] = row.BaseAtt + row.AttGrow * levels
    attr[3] = row.BaseArm + row.ArmGrow * levels
    attr[4] = row.BaseSpeed + row.SpeedGrow * levels
    local function add(kind, number)
        if (kind or 0) < 1 then return end
        if kind >= 19 then share[kind - 18] = share[kind - 18] + number else attr[kind] = attr[kind] + number end
    end
    local suits = {} -- number of worn pieces, by set
    for _, worn in ipairs(hero.equipList) do
        local equip = tables.Equip[worn] or {}
        if not equip.ArtAttr then add(equip.AttrType, equip.Number) end -- for artifacts, ArtAttr contains it as well
        add(equip.AttrType2, equip.Number2)
        for index, bonus in ipairs(equip.ArtAttr or {}) do -- the last attribute only applies to heroes of the artifact's camp
            if index < #equip.ArtAttr or equip.Group == row.Group then add(bonus.ArtAttr, bonus.ArtAttrNum) end
        end
        for _, bonus in ipairs(equip.Job == row.Job and equip.JobAttr or {}) do add(bonus.JobAttr, bonus.JobAttrNum) end
        local suit = equip.SuitId and equip.SuitId[1]
        if suit then
            suits[suit] = (suits[suit] or 0) + 1
            for _, bonus in ipairs(equip.Trigger) do
                if bonus.TriggerNumber == suits[suit] then add(bonus.SuitAttr, bonus.SuitAttrNum) end
            end
        end
    end
    local crystal = tables.GemStone[hero.crystalId] or {}
    add(crystal.AttePool1, crystal.Attr1)
    add(crystal.AttePool2, crystal.Attr2)
    add(hero.crystalAttrType, hero.crystalAttrNum)
    for kind = 1, 3 do attr[kind] = math.floor(attr[kind] * (1 + share[kind])) end
    local power = attr[1] // 6 + attr[2] + attr[3]
    for _ = 1, hero.gradeLevel do -- the same increase as shown by the client
        for kind = 1, 3 do attr[kind] = math.floor(attr[kind] * 1.1) end
        power = math.floor(power * 1.1)
    end
    hero.attr = attr
    hero.power = power
end

function add_hero(tabId, level, grade)
    last_hero = last_hero + 1
    local hero = {
        heroId = last_hero, tabId = tabId, level = level or 1, gradeLevel = grade or 0, equipList = { 0, 0, 0, 0, 0 },
        crystalId = 0, crystalAttrType = 0, crystalAttrNum = 0, lock = 0,
    }
    calculate_attributes(hero)
    heroes[#heroes + 1] = hero
    return hero
end

function find_hero(id) return find(heroes, "heroId", id) end
for camp = 1, 6 do add_hero(1000 * camp + 1, math.min(camp * 10, 40)) end
add_hero(1011, 100, 6) -- can be awakened
add_hero(1051, 200, 6) -- can be changed into another ten-star hero
for _, tabId in ipairs { 1003, 1004, 2003, 2004, 3002, 4002, 5003, 6002 } do add_hero(tabId, 30, 1) end
for _, tabId in ipairs { 1001, 1002, 1002, 1003, 2002, 3001, 3003, 4003 } do add_hero(tabId) end -- for trying out fusion
for _, tabId in ipairs { 1006, 2006, 3006, 4005, 4006 } do add_hero(tabId) end -- for trying out release
for _, tabId in ipairs { 2013, 3012, 4012, 5011 } do add_hero(tabId, 120, 4).lock = 1 end -- teammates for the two awakened heroes

on_newcomer(function()
    local beginning = {
        gid = 1002, name = "Newcomer", level = 1, vip = 0, exp = 0, vipExp = 0, gold = 2000, diamond = 300, friendPoint = 0,
        guideId = 0, towerFloor = { floor = 1, state = 0 },
    }
    for field, value in pairs(beginning) do player[field] = value end
    heroes, last_hero = {}, 9000
    add_hero(1001, 10)
    add_hero(2001, 10)
end)

on_return(function()
    drop_unknown(heroes, tables.Hero)
    for _, hero in ipairs(heroes) do calculate_attributes(hero) end
end)

-- Sets a field of the player and sends it to the client.
function set_player(name, value)
    player[name] = value
    push("UPDATE_PLAYER_INFO", { [name] = value })
end

function game.BASEINFO()
    player.servertime = now()
    player.seasonTime = season_time()
    return player
end

-- The client reads the total of all payments only from this message.
function game.UPDATE_PLAYER_INFO() return { recharge = player.recharge } end
on_enter("UPDATE_PLAYER_INFO")

-- ---- Portrait, name and beginner's guide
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
            push("UPDATE_PLAYER_INFO", { guideId = 20 }) -- starts the next step, which the template of the bag defines
            push("GUIDESTEP", { code = 0, guideid = -1 }) -- ends the guide
        end)
    end
    return { code = 0, guideid = player.guideId }
end
