#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <vector>

// Constants of the game: required levels, costs and limits. The game server sends most of them when the player enters, and they
// stay valid until the next time. The rest are ids of buttons and countdowns.
struct GameConfigData {
    // ---- The player
    static inline int playerMaxLevel = 0;
    static inline int namecost = 0;  // price of a new name, in diamonds
    static inline int speedlevel = 0, speedvip = 0;  // battles can be sped up from this player level or VIP level on
    static constexpr int VIPMAXLEVEL = 31;
    static constexpr int MaxGuideId = 99999999;
    static inline bool IsChatRed = true;  // the chat has unread messages

    // ---- Heroes
    static inline int RoleMaxLevel = 0;
    static constexpr int RoleGradeMax = 6;
    // The highest level in each grade. In grade 6 it depends on the hero's maximum number of stars (6 to 10).
    static inline int GradeMaxLevel0 = 0, GradeMaxLevel1 = 0, GradeMaxLevel2 = 0, GradeMaxLevel3 = 0, GradeMaxLevel4 = 0,
                      GradeMaxLevel5 = 0;
    static inline int GradeMaxLevel61 = 0, GradeMaxLevel62 = 0, GradeMaxLevel63 = 0, GradeMaxLevel64 = 0, GradeMaxLevel65 = 0;
    static inline float RoleGradeLevelUpRate = 0;  // fraction added to the attributes per grade
    static inline float RoleGradeLevelUpRate2 = 0;  // fraction added to the speed per grade
    static inline std::vector<int> gradeCostg, gradeCosti;  // price of each grade in gold and in grade stones
    static inline int herobackper = 0;  // percentage of the spent materials that a decomposed hero returns
    static inline int BaseBagCellCount = 0, MaxCostBuyCellPrice = 0, BagAddOnceNum = 0, HeroBagAddCost = 0, HeroBagCost = 0;
    static inline int CrystalOpenLevel = 0;
    static inline int summonlevel = 0, CallHeroEneryTotal = 0, HeroReplaceCostItemId = 0, HeroReplaceCostItemNum = 0;
    static constexpr int summonball = 10, blessing = 11;
    static inline int blessingcost4 = 20, blessingcost5 = 100, ProphetTreeAwardItemid = 0, ProphetTreeEneryTotal = 0;
    static inline int HeroCommentOpenLevel = 0, HeroCommentMinVipLevel = 0, HeroCommentMinRoleLevel = 0,
                      HeroCommentMinWordNum = 0, HeroCommentMaxWordNum = 0, HeroCommentPageCount = 0;
    static inline bool HeroCommentUnlimited = false;
    static inline int petopenlv = 0;
    static inline int petskill = 0;  // highest level of a pet's skills
    static inline std::vector<int> petcost1, petcost2;  // price of each pet grade in the two materials
    static inline std::vector<int> petlevel;  // highest pet level in each grade

    // ---- Campaign
    static constexpr int HookCellMax = 16;
    static constexpr std::array<int, 3> ChapterNodeNumArry{8, 10, 10};  // number of chapters in each difficulty
    static inline int HookRefreshDelayTime = 0;
    static inline int InstanceSpeedUpLv = 0, InstanceSpeedUpFreeNum = 0, InstanceSpeedUpBaseTime = 0, InstanceSpeedUpAddTime = 0,
                      InstanceSpeedUpMaxTime = 0;
    static inline std::vector<int> InstanceSpeedCostDiamond;

    // ---- Arenas and other fights
    static constexpr int ArenaMapid = 9999999;  // scenery of battles that do not specify one
    static inline int mCrystalArenaOpenLevel = 0, CrystalTicketPrice = 0, CrystalArenaFreeNum = 0;
    static inline int Team3v3OpenLevel = 0, Team3v3PhysicalMax = 0, ChampionArenaLevel = 0, ChampionFightCost = 0;
    static inline int mTowerOpenLevel = 0, dungeonlv = 0, ExpeditionMinLevel = 0, ExpeditionOpenLevel = 0;
    static inline int cgtimes = 0, cgcost = 0;  // free fights in each challenge, and the price of another one in diamonds
    static inline int allChallengeMinLv = 0;  // player level that unlocks the first challenge; -1: there is none
    static inline std::map<int, int> challengeMinLv;  // by type of challenge
    static inline int bossopenlv = 0, bossbuyprice = 0, bossbuymax = 0;  // the world boss and its tickets
    static inline int bossclearmax = 0;  // how many tickets can be spent at once without watching the fights
    static inline int fieldopenlv = 0, fieldfnum = 0;  // the isles, and how often friends can help there
    static inline int HomeLandOpenLevel = 0, HomeLandBuyTimesMax = 0, HomeLandOnceBuyItemCount = 0;
    static inline std::vector<int> HomeLandOnceBuyPrice;

    // ---- Friends, guild
    static inline int ftilimax = 0;  // highest stamina for the friends' bosses
    static inline int friendmax = 0;
    static inline int fseebooslvl = 0;  // player level that unlocks the friends' bosses
    static inline int GuildOpenLevel = 0, GuildBuildNeedDiamond = 0, GuildChangeNameDiamond = 0, GuildSkillResetDiamond = 0,
                      GuildMillOpenLevel = 0;
    static inline std::int64_t GuildMillDonateOnceGold = 0;
    static inline std::vector<int> GuildBossBattleDiamond;  // price, by the number of fights already made
    static inline int gwlevel = 0;  // guild level that unlocks the guild war
    static inline int gwteammin = 0, gwteammax = 0, gwhidemax = 0;  // limits for a guild's army, and for its hidden teams

    // ---- Shop, pub, activities
    static inline std::vector<int> shoprefcostidList, shoprefcostnumList;
    static inline int publevel = 0, refcostnum = 0;  // the tavern, and the price of replacing one of its tasks
    static inline int buycost1 = 20, buycost2 = 50;  // prices of the second and third option for buying gold
    static inline int sevenlv = 0, dailypaylv = 0, investplanlv = 0;
    static inline int dialopenlv = 0;  // player level from which the wheels can be opened
    static inline int dialvip = 0, dialvip2 = 0;  // VIP level that unlocks the common and the great wheel
    static inline int diallv = 0;  // player level that unlocks both wheels without VIP
    static inline int dialcost1 = 0, dialcost2 = 0;  // price of new prizes on the common and the great wheel
    static inline int dialbuy1 = 0;  // price of a wheel token in diamonds
    static inline std::vector<int> mFirstPayAwardIds, mFirstPayAwardNums;

    // ---- Ids of the permanent activities' buttons
    static constexpr int mSignIn = -8001, mMonthCard = -8002, mSmallMonthCard = -8003, mFirstPayGuid = -8004,
                         mCdKeyPayGuid = -8005, mNewMonthCard = -8006;

    // ---- Ids of the countdowns in PlayerData::m_TimerManager
    using TimerId = std::int64_t;
    static constexpr TimerId CallHeroNormalTimer = -1, CallHeroDiamondTimer = -2, UpdateHookAwardTimer = -3,
                             MarketplaceRefreshTimer = -4, GoldFingerTimer = -5, CrystalArenaSeasonTime = -6,
                             CrystalDailyEndTime = -7, LoginAwardTime = -8, SevenActivityTime = -2001, DailyTaskTime = -9,
                             PubTime = -10, GiftTime = -11, ChallengeTime = -12, CombatTime = -13, TiliTime = -14,
                             TurnRefreshTime = -15, GuildSignInTime = -16, GuildBossTime = -17, GuildMillRereshTime = -18,
                             DungeonTime = -19, ExpeditionTime = -20, ArenaTeam3v3Time = -21, ArenaTeam3v3PhysicReset = -22,
                             GuildWarThehallTime = -23, GuildWarTiliTime = -24, GuildWarFinalDetailsTime = -25,
                             GuildWarMatchTime = -26, GuildWarFightTime = -27, IslandRefreshTime = -28, WorldBossTime = -29,
                             ChampionArenaTime = -30, IslandAwardRefreshTime = -31, GuildWarThehallTime1 = -32,
                             FirstChargeTime = -33, DailyRechargeTime = -34, LevelGiftTime = -35, NewTurnRefreshTime = -75,
                             CampTurnRefreshTime = -115, UnlimitChargeRefreshTime = -122;
    static constexpr std::array<TimerId, 6> CampTurnOpenTime{-116, -117, -118, -119, -120, -121};
};
