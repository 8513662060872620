-- The constants that the game server sends to the client. Prices are low. All features are unlocked for Iris; a new player
-- unlocks them level by level.

config = {
    level = 100, gradelevel5 = { 30, 60, 90, 120, 150, 180 }, gradelevel6 = { 200, 210, 220, 230, 240 },
    pubrefcost = 20, fingercost2 = 20, fingercost3 = 50, blessingcost4 = 20, blessingcost5 = 100,
    publevel = 1, summonlevel = 1, herobackper = 80, -- the next two are indexed by the type of the shop:
    shoprefcostid = { 2, 13, 4, 36, 35, 16, 2 }, shoprefcostnum = { 20, 20, 2, 20, 10, 50, 20 },
    gradeCostg = { 1000, 2000, 4000, 8000, 16000, 32000 }, gradeCosti = { 10, 20, 40, 80, 160, 320 },
    namecost = 20, ftilimax = 10, friendmax = 30, fseebooslvl = 1, speedlevel = 1, speedvip = 0, cgtimes = 3,
    cgcost = 20, sevenlv = 1, dailypaylv = 1, investplanlv = 1, dialopenlv = 1, dialvip2 = 1, dialvip = 1,
    diallv = 1, dialcost1 = 20, dialcost2 = 20, dialbuy1 = 20, dungeonlv = 1, petopenlv = 1,
    petcost1 = { 0, 50, 100, 200 }, petcost2 = { 0, 20, 40, 80 }, petlevel = { 5, 10, 15, 20 }, petskill = 5,
    gradeattrper = 10, gradeattrper2 = 10, onhooksec = 60, speeduplv = 1, speedupfreenum = 1,
    speedupbasetime = 1800, speedupaddtime = 600, speedupmaxtime = 86400, speedupcostdiamond = { 50, 80, 100 },
    herolevel = 240, bagnum = 100, bagcostmax = 500, bagbuy = 5, bagcost2 = 50, bagcost1 = 50, gwlevel = 1,
    gwteammin = 1, gwteammax = 6, gwhidemax = 3, fieldopenlv = 1, fieldfnum = 5, bossopenlv = 1,
    bossbuyprice = 20, bossbuymax = 20, bossclearmax = 5, crylevel = 1, arenabuy = 20, costenergy = 20,
    herotreeenergyitemid = 2005, costtreeenergy = 20, arenalevel = 1, towerlevel = 1, fightCount = 10,
    fpitemid = { 2, 9, 31 }, fpitemnum = { 500, 5, 1 }, gmilllv = 1, gdonate = 1000, gskillcost = 20,
    gbosscost = { 10, 20, 40 }, gccost = 20, gopenlv = 1, gcname = 1, expeditionherolv = 1, expeditionlv = 1,
    teamopenlv = 1, teammaxtili = 10, senioropenlv = 1, seniorcost = 2, tencostid = 31, tencostnum = 5,
    fieldbuytimes = 20, fieldbuycount = 20, fieldbuycost = { 20, 40, 60 }, herocommentopenlevel = 1,
    herocommentminviplevel = 2, herocommentminrolelevel = 30, herocommentminwordnum = 4,
    herocommentmaxwordnum = 50, herocommentpagecount = 20, herocommentunlimited = 0,
}

function game.GAMECONFIG() return { gameConfig = config } end

on_newcomer(function() -- the levels that unlock features
    local levels = { speeduplv = 3, sevenlv = 3, dailypaylv = 4, gopenlv = 4, petopenlv = 6, investplanlv = 6, dialopenlv = 7, fseebooslvl = 9,
                     summonlevel = 12, teamopenlv = 12, fieldopenlv = 14, senioropenlv = 15, expeditionlv = 16, bossopenlv = 18, dungeonlv = 20 }
    for feature, level in pairs(levels) do config[feature] = level end
    local introduced = { m_Arena = "arenalevel", m_Drunkery = "publevel", m_Tower = "towerlevel" } -- unlocked at the level at which their guide starts
    for _, row in pairs(tables.GuidSystem) do
        local feature = introduced[row.MarkRelateBtn]
        if feature then config[feature] = row.TriggerLevel end
    end
end)

-- Messages of a locked feature are not sent: the client would show a red point on it. The keys are parts of the messages' names.
local level_keys = { DAILYPAY = "dailypaylv", INVESTPLAN = "investplanlv", ARENATEAM = "teamopenlv", FIELD = "fieldopenlv",
                   ARENASENIOR = "senioropenlv", EXPEDITION = "expeditionlv", SENIORMAP = "bossopenlv", DUNGEON = "dungeonlv" }

function is_closed(message)
    for part, feature in pairs(level_keys) do
        if message:find(part) and player.level < config[feature] then return true end
    end
    return false
end

-- Features that the level-up window announces: the id of the feature's window, and the index of its picture.
local announced = { towerlevel = { 20, 0 }, arenalevel = { 45, 1 }, publevel = { 3, 2 }, summonlevel = { 13, 3 } }

function opens_at(level)
    for feature, window in pairs(announced) do
        if config[feature] == level then return window end
    end
    return { 0, 0 }
end

-- Items that are needed to use a feature. The player gets some when it is unlocked: item and count.
local first_tries = { petopenlv = { 25, 50 }, dialopenlv = { 4, 3 }, summonlevel = { 10, 1 }, fieldopenlv = { 37, 100 }, bossopenlv = { 38, 3 } }

function give_first_tries(level)
    for feature, item in pairs(first_tries) do
        if config[feature] == level then add_item(table.unpack(item)) end
    end
end
