/*
 * Gives each window the number under which UIManager loads, finds, opens and closes it. Many of
 * UIManager's methods take a plain int, so callers cast the constant; IsOnTop, IsPending and
 * CloseWhenOnTop take the enum itself.
 */
#pragma once

// Ids of all windows, as in the table UIForm.
// clang-format off
enum class UIFormConst : int {
    // Null stands for "no main window": internal_ShowUIForms opens nothing while m_mainUI has this
    // value. It is 1, so an int of 0 is not Null.
    Null = 1, ChatPanel = 2, DrunkeryPanel = 3, FriendPanel = 4, GoldFingerPanel = 5, HelpSettingPanel = 6,
    HeroCompoundPanel = 7, HeroDecomposePanel = 8, HeroShopPanel = 9, MailPanel = 10, MarketplacePanel = 11,
    // Before Battle opens, EnsureLoaded releases cached memory.
    PlayerInfoPanel = 12, ProphetTreePanel = 13, GM = 14, Bag = 15, Hero = 16, Arena = 17, Battle = 18, Call = 19,
    Tower = 20, FusionEquip = 21, Role = 22, AchievementPanel = 23, LoginPanel = 24, MsgBox = 25, TopTip = 26,
    ArtifactLevelUpTip = 27, Tutorial = 28, ChooseType = 29, CallResWin = 30, CompareItemTip = 31, DetailsTips = 32,
    GetTips = 33, HelpPanel = 34, ItemDeal = 35, RoleInfoTip = 37, TitleContentIconTip = 38, TitleContentTip = 39,
    // HidesScene makes an exception for MainUIPanel: although it may be full screen, it does not
    // by itself switch the city off.
    NetWait = 40, FormationAttrTip = 41, PlayerFormationTip = 42, DailyTaskPanel = 43, MainUIPanel = 44, CrystalArena = 45,
    // Formation releases cached memory twice, before it opens and after it closes.
    Activity = 46, Formation = 47, SysDialog = 48, FriendChatPanel = 49, CrystalArenaAward = 50, Crystal = 51, Artifact = 52,
    WorldMap = 53, VIP = 54, LevelUp = 55, CrystalArenaEnemies = 56, BattleResultPanel = 57, BattleUIPanel = 58,
    ShopItem = 59, HeroShopItem = 60, RandomPlayerNamePanel = 61, DebugInfo = 62, Sound = 63, ActivityChallenge = 64,
    // The numbers have gaps, such as 67 here, so a loop from the first to the last value would
    // meet ids without a constant.
    ItemDealNoItem = 65, TurntablePanel = 66, GuildTask = 68, GuildSkill = 69, GuildBoss = 70, GuildBossInfo = 71,
    GuildBossAtkRank = 72, GuildNonePanel = 73, GuildMainPanel = 74, GuildMailPanel = 75, GuildMemberManager = 76,
    GuildModify = 77, GuildMemberList = 78, GuildMap = 79, DungeonPanel = 80, DunFormation = 81, ItemBuyBox = 82,
    ExpeditionPanel = 83, PlayerScorePanel = 84, GetAwardItemTip = 85, PetPanel = 86, Team3v3LookTeam = 90,
    Team3v3Invite = 91, Team3v3FriendInvite = 92, Team3v3ReceiveQuestList = 93, Team3v3AdjustSort = 94,
    ArenaChoosePanel = 95, Team3v3MyTeam = 96, Team3v3Award = 97, Team3v3BattleRecord = 98, Team3v3BattleRecordDetail = 99,
    Team3v3CreateTeam = 100, Team3v3Enemy = 101, Team3v3MainWin = 102, Team3v3HallTeams = 103, ChatShare = 104,
    Team3v3HistoryRank = 105, GuildBattlePanel = 106, GuildBattleRankPanel = 107, GuildBattleRecordPanel = 108,
    GuildBattleRecordDetailPanel = 109, GuildBattleAwardPanel = 110, GuildBattleFormationPanel = 111,
    GuildBattleSettingFormationPanel = 112, IslandChallengePanel = 113, HomelandChallengePanel = 114, WorldBossPanel = 115,
    MopupAwardPanel = 116, ChampionMain = 120, ChampionSetFormation = 121, ChampionAward = 122, ChampionEnemies = 123,
    ChampionFormationDetail = 124, ChampionFightRecord = 125, ChampionFightRecordDetail = 126, ChampionHistoryRank = 127,
    ChampionArenaPet = 128, ShopBuyItemTip = 129, HeroMatFliterPanel = 130, HeroReplace = 131, IslandMain = 132,
    IslandBuildChoose = 133, IslandBuildLevelUp = 134, BuyItemMaxTip = 135, HomelandBuildAttrDesc = 136, GuidPanel = 140,
    TurntChoosePanel = 150, StrongerPanel = 151, FirstChargePanel = 152, SignInfoPanel = 153, SignPanel = 154,
    DailyRecharge = 155, MainTaskAward = 156, InvestPlan = 157, UI_WorldBossAwardPanel = 170, UI_ClimbTowerAwardPanel = 171,
    // From 172 the values leap to 1001, so they suit a map keyed by id better than an array index.
    TopTowerTip = 172, SevenActivity = 1001, PlacardPanel = 1002, HeroRecommendPanel = 1562, NewTurntablePanel = 1563,
    NewPlayerGiftPanel = 2000, CampTurntablePanel = 2001, UnlimitChargePanel = 2002,
};
// clang-format on
