-- The constants that the game server sends to the client, which expects these names. Prices are in diamonds unless a comment says
-- otherwise. Features are unlocked by the player's level: for Iris all at once, for a new player one after the other.

config = {
    -- ---- The player and the heroes
    level = 100, -- the player's highest level
    herolevel = 240, -- the heroes' highest level
    gradelevel5 = { 30, 60, 90, 120, 150, 180 }, -- the heroes' highest level in each of the first six grades
    gradelevel6 = { 200, 210, 220, 230, 240 }, -- the heroes' highest level in the last grade, with six to ten stars
    gradeCostg = { 1000, 2000, 4000, 8000, 16000, 32000 }, -- price of each grade in gold
    gradeCosti = { 10, 20, 40, 80, 160, 320 }, -- price of each grade in grade stones
    gradeattrper = 10, -- percentage by which a grade increases a hero's attributes
    gradeattrper2 = 10, -- percentage by which a grade increases a hero's speed
    herobackper = 80, -- percentage of the spent materials that a released hero returns
    tencostid = HERO_TOKEN, -- item that pays for changing a ten-star hero into another one
    tencostnum = 5, -- number of these items
    crylevel = 1, -- the hero's level that unlocks the crystal
    namecost = 20, -- price of a new name
    speedlevel = 1, -- player level that allows the player to speed up battles
    speedvip = 0, -- VIP level that also allows it

    -- ---- Space for heroes
    bagnum = 100, -- places at the beginning
    bagbuy = 5, -- places that are bought at once
    bagcost1 = 50, -- price of the first purchase
    bagcost2 = 50, -- increase of the price with each purchase
    bagcostmax = 500, -- the highest price

    -- ---- Summoning and the prophet tree
    summonlevel = 1,
    costenergy = 20, -- energy for a five-star hero
    blessingcost4 = 20, -- price of replacing a four-star hero in blessings
    blessingcost5 = 100, -- price of replacing a five-star hero in blessings
    costtreeenergy = 20, -- energy for the tree's fragments
    herotreeenergyitemid = FIVE_STAR_FRAGMENT,

    -- ---- Comments on heroes
    herocommentopenlevel = 1,
    herocommentminviplevel = 2,
    herocommentminrolelevel = 30,
    herocommentminwordnum = 4,
    herocommentmaxwordnum = 50,
    herocommentpagecount = 20, -- comments per page
    herocommentunlimited = 0,

    -- ---- Pets
    petopenlv = 1,
    petlevel = { 5, 10, 15, 20 }, -- the highest level in each grade
    petcost1 = { 0, 50, 100, 200 }, -- price of each grade in pet food
    petcost2 = { 0, 20, 40, 80 }, -- price of each grade in pet souls
    petskill = 5, -- the highest level of a skill

    -- ---- Campaign. A speed-up gives the income of some time at once
    onhooksec = 60, -- the client reads this, but does not use it
    speeduplv = 1,
    speedupfreenum = 1, -- free speed-ups per day
    speedupcostdiamond = { 50, 80, 100 }, -- price of the next ones; the last price is also that of all others
    speedupbasetime = 1800, -- seconds of income that the first speed-up gives
    speedupaddtime = 600, -- seconds that each earlier speed-up adds to the following ones
    speedupmaxtime = 86400, -- the most seconds that are added

    -- ---- Tower, challenges, dungeon, expedition
    towerlevel = 1,
    cgtimes = 3, -- free fights per day in each kind of challenge
    cgcost = 20, -- price of another one
    dungeonlv = 1,
    expeditionlv = 1,
    expeditionherolv = 1,

    -- ---- Arenas
    arenalevel = 1,
    arenabuy = 20, -- price of a ticket
    fightCount = 10, -- free fights per day
    teamopenlv = 1, -- the arena of teams
    teammaxtili = 10, -- a team's stamina
    senioropenlv = 1, -- the champions' arena
    seniorcost = 2, -- price of a fight in tickets

    -- ---- World bosses
    bossopenlv = 1,
    bossbuyprice = 20, -- price of a ticket
    bossbuymax = 20, -- tickets that can be bought per day
    bossclearmax = 5, -- tickets that can be used at once

    -- ---- The island
    fieldopenlv = 1,
    fieldfnum = 5, -- how often friends can help against the boss
    fieldbuytimes = 20, -- how often stamina can be bought per day
    fieldbuycount = 20, -- how much is bought at once
    fieldbuycost = { 20, 40, 60 },

    -- ---- Friends and their bosses
    friendmax = 30,
    fseebooslvl = 1,
    ftilimax = 10, -- the highest stamina for hunting

    -- ---- Guilds
    gopenlv = 1,
    gccost = 20, -- price of a new guild
    gcname = 1, -- price of a new name for the guild
    gskillcost = 20, -- price of resetting the guild skills
    gbosscost = { 10, 20, 40 }, -- price of today's first, second and third fight; the first one is free
    gmilllv = 1,
    gdonate = 1000, -- gold that is donated to the mill at once
    gwlevel = 1, -- the guild war
    gwteammin = 1, -- teams in a guild's army
    gwteammax = 6,
    gwhidemax = 3, -- how many of them can be hidden

    -- ---- The tavern, shops and offers
    publevel = 1,
    pubrefcost = 20, -- price of replacing a task in the tavern
    fingercost2 = 20, -- price of the second option of the golden touch
    fingercost3 = 50, -- price of the third option
    -- The items that pay for new goods in each shop, and how many are needed.
    shoprefcostid = { DIAMONDS, SOUL_STONE, LUCKY_COIN, VALOUR_COIN, CHAMPION_COIN, GUILD_COIN, DIAMONDS },
    shoprefcostnum = { 20, 20, 2, 20, 10, 50, 20 },
    sevenlv = 1, -- the first seven days
    dailypaylv = 1,
    investplanlv = 1,
    fpitemid = { DIAMONDS, GREAT_SCROLL, HERO_TOKEN }, -- items that the player gets for the first payment
    fpitemnum = { 500, 5, 1 }, -- number of each

    -- ---- The wheels of fortune
    dialopenlv = 1,
    dialvip = 1, -- VIP level that unlocks the common wheel
    dialvip2 = 1, -- VIP level that unlocks the great wheel
    diallv = 1, -- player level that unlocks both wheels without VIP
    dialcost1 = 20, -- price of new prizes on the common wheel
    dialcost2 = 20, -- price of new prizes on the great wheel
    dialbuy1 = 20, -- price of a coin
}

function game.GAMECONFIG() return { gameConfig = config } end

-- The levels at which a new player unlocks features.
local levels = {
    speeduplv = 3, sevenlv = 3, dailypaylv = 4, gopenlv = 4, petopenlv = 6, investplanlv = 6, dialopenlv = 7, fseebooslvl = 9,
    summonlevel = 12, teamopenlv = 12, fieldopenlv = 14, senioropenlv = 15, expeditionlv = 16, bossopenlv = 18, dungeonlv = 20,
}
-- Features that are unlocked when their guide starts, by the button that the guide points at.
local introduced = { m_Arena = "arenalevel", m_Drunkery = "publevel", m_Tower = "towerlevel" }

on_newcomer(function()
    for feature, level in pairs(levels) do config[feature] = level end
    for _, row in pairs(tables.GuidSystem) do
        local feature = introduced[row.MarkRelateBtn]
        if feature then config[feature] = row.TriggerLevel end
    end
end)

-- Messages of a locked feature are not sent: the client would show a red point on it. The keys are parts of the messages' names.
local level_keys = {
    DAILYPAY = "dailypaylv", INVESTPLAN = "investplanlv", ARENATEAM = "teamopenlv", FIELD = "fieldopenlv",
    ARENASENIOR = "senioropenlv", EXPEDITION = "expeditionlv", SENIORMAP = "bossopenlv", DUNGEON = "dungeonlv",
}

function is_closed(message) -- returns whether the message belongs to a locked feature
    for part, feature in pairs(level_keys) do
        if message:find(part) and player.level < config[feature] then return true end
    end
    return false
end

-- Features that the level-up window announces: the id of the feature's window, and the index of its picture.
local announced = { towerlevel = { 20, 0 }, arenalevel = { 45, 1 }, publevel = { 3, 2 }, summonlevel = { 13, 3 } }

function opens_at(level) -- returns the window and the picture for this level, or { 0, 0 }
    for feature, window in pairs(announced) do
        if config[feature] == level then return window end
    end
    return { 0, 0 }
end

-- Items that are needed to use a feature. The player gets some when it is unlocked: item and count.
local first_items = {
    petopenlv = { PET_SOUL, 50 }, dialopenlv = { LUCKY_COIN, 3 }, summonlevel = { ORB, 1 }, fieldopenlv = { BUILDING_STONE, 100 },
    bossopenlv = { BOSS_TICKET, 3 },
}

function give_first_items(level)
    for feature, item in pairs(first_items) do
        if config[feature] == level then add_item(table.unpack(item)) end
    end
end
