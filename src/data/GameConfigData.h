#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <vector>

// Constants of the game: required levels, costs and limits. The game server sends most of them when the player enters, and they
// stay valid until the next time. The rest are ids of buttons and countdowns. Prices are in diamonds unless stated otherwise, and
// levels that unlock a feature are those of the player.
struct GameConfigData {
    // ---- The player
    static inline int playerMaxLevel = 0;
    static inline int namecost = 0;  // price of a new name
    static inline int speedlevel = 0;  // player level from which battles can be sped up
    static inline int speedvip = 0;  // VIP level that also allows it
    static constexpr int VIPMAXLEVEL = 31;
    static constexpr int MaxGuideId = 99999999;
    static inline bool IsChatRed = true;  // the chat has unread messages

    // ---- Heroes: levels and grades
    static inline int RoleMaxLevel = 0;
    static constexpr int RoleGradeMax = 6;
    // The highest level in each grade.
    static inline int GradeMaxLevel0 = 0, GradeMaxLevel1 = 0, GradeMaxLevel2 = 0, GradeMaxLevel3 = 0, GradeMaxLevel4 = 0,
                      GradeMaxLevel5 = 0;
    // The highest level in grade 6, for heroes with a maximum of 6 to 10 stars.
    static inline int GradeMaxLevel61 = 0, GradeMaxLevel62 = 0, GradeMaxLevel63 = 0, GradeMaxLevel64 = 0, GradeMaxLevel65 = 0;
    static inline float RoleGradeLevelUpRate = 0;  // fraction added to hit points and attack per grade
    static inline float RoleGradeLevelUpRate2 = 0;  // fraction added to the speed per grade
    static inline std::vector<int> gradeCostg;  // price of each grade in gold
    static inline std::vector<int> gradeCosti;  // price of each grade in grade stones
    static inline int CrystalOpenLevel = 0;  // hero level that unlocks the crystal

    // ---- Heroes: places and decomposing
    static inline int herobackper = 0;  // percentage of the spent materials that a decomposed hero returns
    static inline int BaseBagCellCount = 0;  // places for heroes without any purchase
    static inline int BagAddOnceNum = 0;  // places added by one purchase
    static inline int HeroBagCost = 0;  // price of the first purchase of places
    static inline int HeroBagAddCost = 0;  // added to the price for each further purchase
    static inline int MaxCostBuyCellPrice = 0;  // highest price of a purchase of places

    // ---- Heroes: summoning and replacing
    static inline int CallHeroEneryTotal = 0;  // energy from summons that is exchanged for a hero
    static inline int summonlevel = 0;  // unlocks the prophet tree
    static constexpr int summonball = 10;  // item that pays for a summon at the prophet tree
    static constexpr int blessing = 11;  // item that pays for a replacement at the prophet tree
    static inline int blessingcost4 = 20;  // price in blessings for replacing a hero with four stars
    static inline int blessingcost5 = 100;  // price in blessings for replacing a hero with five stars
    static inline int ProphetTreeAwardItemid = 0;
    static inline int ProphetTreeEneryTotal = 0;  // energy of the prophet tree that is exchanged for this item
    static inline int HeroReplaceCostItemId = 0;  // item that pays for replacing a hero with ten stars
    static inline int HeroReplaceCostItemNum = 0;

    // ---- Comments on heroes
    static inline int HeroCommentOpenLevel = 0;
    static inline int HeroCommentMinVipLevel = 0;
    static inline int HeroCommentMinRoleLevel = 0;
    static inline int HeroCommentMinWordNum = 0;
    static inline int HeroCommentMaxWordNum = 0;
    static inline int HeroCommentPageCount = 0;
    static inline bool HeroCommentUnlimited = false;  // players may write more than one comment per day

    // ---- Pets
    static inline int petopenlv = 0;
    static inline int petskill = 0;  // highest level of a pet's skills
    static inline std::vector<int> petcost1, petcost2;  // price of each pet grade in the two materials
    static inline std::vector<int> petlevel;  // highest pet level in each grade

    // ---- Campaign
    static constexpr int HookCellMax = 16;  // places for heroes who gather idle rewards
    static constexpr std::array<int, 3> ChapterNodeNumArry{8, 10, 10};  // number of chapters in each difficulty
    static inline int HookRefreshDelayTime = 0;

    // Speeding up the idle rewards. The times are in seconds.
    static inline int InstanceSpeedUpLv = 0;
    static inline int InstanceSpeedUpFreeNum = 0;  // free uses per day
    static inline std::vector<int> InstanceSpeedCostDiamond;  // price of each further use
    static inline int InstanceSpeedUpBaseTime = 0;  // rewards of the first use
    static inline int InstanceSpeedUpAddTime = 0;  // added for each earlier use
    static inline int InstanceSpeedUpMaxTime = 0;  // the most that can be added

    // ---- Arenas and other fights
    static constexpr int ArenaMapid = 9999999;  // scenery of battles that do not specify one
    static inline int mCrystalArenaOpenLevel = 0;
    static inline int CrystalTicketPrice = 0;
    static inline int CrystalArenaFreeNum = 0;  // fights per day that cost no ticket
    static inline int Team3v3OpenLevel = 0;
    static inline int Team3v3PhysicalMax = 0;  // highest stamina of an arena team
    static inline int ChampionArenaLevel = 0;
    static inline int ChampionFightCost = 0;  // price of a fight in tickets
    static inline int mTowerOpenLevel = 0;
    static inline int dungeonlv = 0;
    static inline int ExpeditionOpenLevel = 0;
    static inline int ExpeditionMinLevel = 0;  // hero level needed to take part
    static inline int cgtimes = 0;  // free fights in each challenge
    static inline int cgcost = 0;  // price of another one
    static inline int allChallengeMinLv = 0;  // unlocks the first challenge; -1: there is none
    static inline std::map<int, int> challengeMinLv;  // by type of challenge

    // The world boss. Its fights cost tickets.
    static inline int bossopenlv = 0;
    static inline int bossbuyprice = 0;  // price of a ticket
    static inline int bossbuymax = 0;  // how many tickets can be bought
    static inline int bossclearmax = 0;  // how many tickets can be spent at once without watching the fights

    // The isles.
    static inline int HomeLandOpenLevel = 0;
    static inline int fieldopenlv = 0;  // the same as HomeLandOpenLevel
    static inline int fieldfnum = 0;  // how often friends can help
    static inline int HomeLandBuyTimesMax = 0;  // number of purchases of stamina
    static inline int HomeLandOnceBuyItemCount = 0;  // amount of each purchase
    static inline std::vector<int> HomeLandOnceBuyPrice;  // by the number of earlier purchases

    // ---- Friends
    static inline int friendmax = 0;
    static inline int ftilimax = 0;  // highest stamina for the friends' bosses
    static inline int fseebooslvl = 0;  // unlocks the friends' bosses

    // ---- Guild
    static inline int GuildOpenLevel = 0;
    static inline int GuildBuildNeedDiamond = 0;  // price of a new guild
    static inline int GuildChangeNameDiamond = 0;
    static inline int GuildSkillResetDiamond = 0;
    static inline int GuildMillOpenLevel = 0;
    static inline std::int64_t GuildMillDonateOnceGold = 0;
    static inline std::vector<int> GuildBossBattleDiamond;  // price, by the number of fights already made
    static inline int gwlevel = 0;  // guild level that unlocks the guild war
    static inline int gwteammin = 0, gwteammax = 0;  // size of a guild's army
    static inline int gwhidemax = 0;  // how many teams of an army can be hidden

    // ---- Shop, pub, activities
    static inline std::vector<int> shoprefcostidList, shoprefcostnumList;  // item and amount for new goods, by type of shop
    static inline int publevel = 0;
    static inline int refcostnum = 0;  // price of replacing a task of the pub
    static inline int buycost1 = 20, buycost2 = 50;  // prices of the second and third option for buying gold
    static inline int sevenlv = 0;  // unlocks the event of the first seven days
    static inline int dailypaylv = 0;
    static inline int investplanlv = 0;
    static inline int dialopenlv = 0;  // player level from which the wheels can be opened
    static inline int dialvip = 0, dialvip2 = 0;  // VIP level that unlocks the common and the great wheel
    static inline int diallv = 0;  // player level that unlocks both wheels without VIP
    static inline int dialcost1 = 0, dialcost2 = 0;  // price of new prizes on the common and the great wheel
    static inline int dialbuy1 = 0;  // price of a wheel token
    static inline std::vector<int> mFirstPayAwardIds, mFirstPayAwardNums;

    // ---- Ids of the permanent activities' buttons
    static constexpr int mSignIn = -8001;
    static constexpr int mMonthCard = -8002;
    static constexpr int mSmallMonthCard = -8003;
    static constexpr int mFirstPayGuid = -8004;
    static constexpr int mCdKeyPayGuid = -8005;
    static constexpr int mNewMonthCard = -8006;

    // ---- Ids of the countdowns in PlayerData::m_TimerManager
    using TimerId = std::int64_t;
    static constexpr TimerId CallHeroNormalTimer = -1;
    static constexpr TimerId CallHeroDiamondTimer = -2;
    static constexpr TimerId UpdateHookAwardTimer = -3;
    static constexpr TimerId MarketplaceRefreshTimer = -4;
    static constexpr TimerId GoldFingerTimer = -5;
    static constexpr TimerId CrystalArenaSeasonTime = -6;
    static constexpr TimerId CrystalDailyEndTime = -7;
    static constexpr TimerId LoginAwardTime = -8;
    static constexpr TimerId DailyTaskTime = -9;
    static constexpr TimerId PubTime = -10;
    static constexpr TimerId GiftTime = -11;
    static constexpr TimerId ChallengeTime = -12;
    static constexpr TimerId CombatTime = -13;
    static constexpr TimerId TiliTime = -14;
    static constexpr TimerId TurnRefreshTime = -15;
    static constexpr TimerId GuildSignInTime = -16;
    static constexpr TimerId GuildBossTime = -17;
    static constexpr TimerId GuildMillRereshTime = -18;
    static constexpr TimerId DungeonTime = -19;
    static constexpr TimerId ExpeditionTime = -20;
    static constexpr TimerId ArenaTeam3v3Time = -21;
    static constexpr TimerId ArenaTeam3v3PhysicReset = -22;
    static constexpr TimerId GuildWarThehallTime = -23;
    static constexpr TimerId GuildWarTiliTime = -24;
    static constexpr TimerId GuildWarFinalDetailsTime = -25;
    static constexpr TimerId GuildWarMatchTime = -26;
    static constexpr TimerId GuildWarFightTime = -27;
    static constexpr TimerId IslandRefreshTime = -28;
    static constexpr TimerId WorldBossTime = -29;
    static constexpr TimerId ChampionArenaTime = -30;
    static constexpr TimerId IslandAwardRefreshTime = -31;
    static constexpr TimerId GuildWarThehallTime1 = -32;
    static constexpr TimerId FirstChargeTime = -33;
    static constexpr TimerId DailyRechargeTime = -34;
    static constexpr TimerId LevelGiftTime = -35;
    static constexpr TimerId NewTurnRefreshTime = -75;
    static constexpr TimerId CampTurnRefreshTime = -115;
    static constexpr std::array<TimerId, 6> CampTurnOpenTime{-116, -117, -118, -119, -120, -121};
    static constexpr TimerId UnlimitChargeRefreshTime = -122;
    static constexpr TimerId SevenActivityTime = -2001;
};
