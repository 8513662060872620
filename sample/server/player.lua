-- The player and their heroes.

player = {
    gid = 1001, name = "Iris", level = 40, vip = 2, exp = 1200, vipExp = 330, headid = 1001, gold = 2000000, diamond = 5000,
    createtime = 1700000000, heroBagCount = 100, heroBagBuy = 0, friendPoint = 10, heroEnergy = 0, treeEnergy = 0,
    guideId = -1, chatVipShow = 0, defFormation = {}, towerFloor = { floor = 26, state = 0 },
    recharge = { firstPay = 0, smallCard = 0, bagCard = 0, newCard = 0, supreCard = 0, rechargeRmb = 30, doublePay = {} },
}
heroes = {}
last_hero = 9000 -- id of the newest hero

-- Calls add(attribute, number) for each attribute that the hero gains from its equipment.
local function add_equipment(hero, add)
    local row = tables.Hero[hero.tabId]
    local worn_pieces = {} -- number by set of equipment
    for _, id in ipairs(hero.equipList) do
        local equip = tables.Equip[id] or {}
        if not equip.ArtAttr then add(equip.AttrType, equip.Number) end -- for artifacts, ArtAttr contains it as well
        add(equip.AttrType2, equip.Number2)
        for index, bonus in ipairs(equip.ArtAttr or {}) do -- the last attribute only applies to heroes of the artifact's camp
            if index < #equip.ArtAttr or equip.Group == row.Group then add(bonus.ArtAttr, bonus.ArtAttrNum) end
        end
        if equip.Job == row.Job then
            for _, bonus in ipairs(equip.JobAttr or {}) do add(bonus.JobAttr, bonus.JobAttrNum) end
        end
        local set = equip.SuitId and equip.SuitId[1]
        if set then
            worn_pieces[set] = (worn_pieces[set] or 0) + 1
            for _, bonus in ipairs(equip.Trigger) do
                if bonus.TriggerNumber == worn_pieces[set] then add(bonus.SuitAttr, bonus.SuitAttrNum) end
            end
        end
    end
end

-- Calculates a hero's attributes and power from its type, level, grade, equipment and crystal.
function calculate_attributes(hero)
    local row = tables.Hero[hero.tabId]
    local levels = hero.level - 1
    local attr = {}
    for attribute = 1, 22 do attr[attribute] = 0 end
    attr[HEALTH] = row.BaseHp + row.HpGrow * levels
    attr[ATTACK] = row.BaseAtt + row.AttGrow * levels
    attr[ARMOUR] = row.BaseArm + row.ArmGrow * levels
    attr[SPEED] = row.BaseSpeed + row.SpeedGrow * levels

    local bonus = { [HEALTH] = 0, [ATTACK] = 0, [ARMOUR] = 0 } -- shares by which these attributes are increased
    local bonus_for = { [HEALTH_BONUS] = HEALTH, [ATTACK_BONUS] = ATTACK, [ARMOUR_BONUS] = ARMOUR }
    local function add(attribute, number)
        if not attribute or attribute == 0 then return end
        local increased = bonus_for[attribute]
        if increased then
            bonus[increased] = bonus[increased] + number
        else
            attr[attribute] = attr[attribute] + number
        end
    end
    add_equipment(hero, add)
    local crystal = tables.GemStone[hero.crystalId] or {}
    add(crystal.AttePool1, crystal.Attr1)
    add(crystal.AttePool2, crystal.Attr2)
    add(hero.crystalAttrType, hero.crystalAttrNum)

    for attribute, share in ipairs(bonus) do attr[attribute] = math.floor(attr[attribute] * (1 + share)) end
    local power = attr[HEALTH] // 6 + attr[ATTACK] + attr[ARMOUR]
    for _ = 1, hero.gradeLevel do -- the same increase as shown by the client
        for attribute = HEALTH, ARMOUR do attr[attribute] = math.floor(attr[attribute] * 1.1) end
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

-- ---- The heroes with which Iris and a new player begin
for camp = 1, 6 do add_hero(hero_of_camp(camp), math.min(camp * 10, 30)) end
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
    heroes = {}
    last_hero = 9000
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
    if msg.name == "" then return refuse(1016) end -- the name is invalid
    set_player("name", msg.name)
    return { code = 0, name = msg.name }
end

function game.CHANGENAMEAGAIN(msg)
    if msg.name == "" then return refuse(1016) end -- the name is invalid
    return pay { [DIAMONDS] = config.namecost } and game.CHANGE_NAME(msg) or refuse()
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
