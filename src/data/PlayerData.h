#pragma once
#include "core/json/JsonData.h"
#include "data/TimerManager.h"
#include "data/records/ActivityRecords.h"
#include "data/records/BattleRecords.h"
#include "data/records/CampaignRecords.h"
#include "data/records/ChallengeRecords.h"
#include "data/records/ChampionArenaRecords.h"
#include "data/records/ChatRecords.h"
#include "data/records/CrystalArenaRecords.h"
#include "data/records/DungeonRecords.h"
#include "data/records/ExpeditionRecords.h"
#include "data/records/FriendRecords.h"
#include "data/records/GiftRecords.h"
#include "data/records/GuildRecords.h"
#include "data/records/GuildWarRecords.h"
#include "data/records/HeroCommentRecords.h"
#include "data/records/HeroRecords.h"
#include "data/records/InvestPlanRecords.h"
#include "data/records/IslandRecords.h"
#include "data/records/ItemRecords.h"
#include "data/records/MailRecords.h"
#include "data/records/PayRecords.h"
#include "data/records/PetRecords.h"
#include "data/records/PubRecords.h"
#include "data/records/SevenDayRecords.h"
#include "data/records/ShopRecords.h"
#include "data/records/TaskRecords.h"
#include "data/records/TeamArenaRecords.h"
#include "data/records/TowerRecords.h"
#include "data/records/TurntableRecords.h"
#include "data/records/WorldBossRecords.h"
#include "data/tables/TaskTables.h"

struct RoleInfo;

// Lists share their records: a window can keep a record while the list is rebuilt.
template <class T>
using Records = std::vector<Shared<T>>;

// The client's copy of the player's state on the server. Message handlers fill it, and windows read it. A change of server or
// language replaces the object, so call GameManager::PlayerData() each time instead of storing it.
class PlayerData : public Object {
    FIELDS(PlayerData, void, m_gid, m_name, m_level, m_vip, m_exp, m_vipExp, m_headTabId, m_gold, m_diamond, m_friendPoint,
           m_heroEnergy, m_treeEnergy, m_roleCreateTime, m_serverTime, m_guideId, chatVipShow, mPlayerBagCellNum,
           m_playerNumforBagBuy, m_CurrentShopType, m_CurrentPetTabId, m_CurSlectedGuildMemberType, m_AllItems, m_BagItems,
           m_EquipMixIdsFromTable, m_MixEquipTabIdByType, m_Roles, m_TableRoles, m_HistroyRoleTabIds, m_allroleIdsFromTable,
           mNewHeroTempData, mPlayerTempData, mHeroWinRefresh, mNormalCallState, mDiamondCallState, mCurShowHeroPlayerCommentData,
           mPetinfoList, m_defPetTabId, m_BattlePetTabId, m_FriendPetId, m_TimerManager, m_LevelNodeData, m_allMapStageDatas,
           mHookHeroGuids, mFormationHeroGuids, mOpenedHookCellsNum, mBattleWinRefresh, mGetHookAward, mActivityInstanceDropIds,
           mSelfStageRank, mSelfStageId, mStageRanks, mLevelUpCache, m_FightResult, m_FriendListInfo, m_RecommendList,
           m_ApplyList, m_FriendFightInfo, m_FriendIntegralInfo, mIsRefreshFriendList, mPlayerFormationInfos, m_MailList,
           m_ChatList, m_FriendChatList, mShieldFriendGuids, mShiledGuidsString, m_ShopListInfo, m_PubAllInfo,
           m_PubTaskAllFormationHero, m_GoldFingerInfo, m_AchievementList, m_DailyTaskList, m_CurMainTaskPreInfo,
           m_CurMainTaskPostInfo, mBaseGuildData, mPlayerGuildInfo, mPlayerGuildBossInfo, mPlayerGuildMillInfo, mGuildBossData,
           mGuildMillData, mGuildPlayerList, mGuildQuestList, mGuildItems, mGuildGiveGoldRank, mGuildAtkRank, mGuildSkillTabIds,
           mGuildSkillLevels, mGuildSkillRestInfos, mGuildBossFightEndDamageVal, mGuildBossFightEndIds, mGuildBossFightEndNums,
           mClickedGuildLog, mGuildBossBattle, mGuildBossBattleRefreshMainList, mGuildSignInRed, mGuildBossRed, mGuildTaskRed,
           mGuildWarRed, mTeamList, mThehallbaseinfo, mBattlehallBaseInfo, mGuildRankInfo, mRecordList, mGuildWarRecordone,
           mGuildWarRecordoutInfo, mGuildWarType, mGuildWarSixteenType, mGuildBattleUIType, mCrystalRank, mCrystalPoint,
           mCrystalPower, mCrystalHistoryBestRank, mCrystalArenaTodayNum, mCrystalSeasonTime, mFormationHeroGuids4CrystalArena,
           mCrystalArenaWinRefresh, mSkip, mCrystalRanklist, mCrystalRecords, mCrystalRandomEnemys, mTowerFloor,
           mCurSelectedFloor, mTowerState, mTowerRanklist, mTowerRecords, mArenaTeamBaseData, mMyTeamDetailData,
           mTempTeamFormations, mReceiveQuestDatas, mTeamFriendDatas, mTeamReceiveQuestDatas, mAllTeamDatas, mRandomEnemyDatas,
           mReadPosTeamEnemy, mArenaTeamRecords, mArenaTeamRankDatas, mTeam3v3WinState, mHadInvitedGids, mHopeAddTeamGids,
           mTeamArenaResult, mTeamArenaJsonData, mTeamArenaOnceData, mIsOnceBattle, mFromTeam3v3Battle, mChampionBaseData,
           mChampionLeaderboard, mChampionBattleRecord, mChampionArenaDetailInfo, mChampionArenaEnemies, mChampionArenaResult,
           mChampionArenaResultJsonData, mChampionArenaOnceData, mChampionArenaEnemyPage, mSetDefFormationType,
           mIsOnceChampionArenaBattle, mClickChampionCommands, mChampionPreFightWin, mChampionDealFinishWin, mChallengelist,
           mDungeoninfo, mDunRankInfo, mDungeonRewardInfo, mExpeditionInfo, mExpeditionEnemyInfo, m_allExpeditionInfos,
           mIslandBaseInfo, mWorldBossBaseInfo, mWonderfulActivities, mLimitActivities, mMonthActivities, mActivityTableDatas,
           mCurSignInfo, mSevenActivityInfo, m_ItemGifeInfo, mNewPlayerGiftData, mTurntableinfo, mTurnTableRecordAllInfo,
           mTurnTableAwakeInfo, mNewTurntableinfo, mNewTurnTableAwakeInfo, mCampTurntableInfo, mCampTurnTableAwakeInfo, mPayItems,
           mDoublePayDatas, mUnlimitChargeDatas, mDailyRechargeInfo, mInvestPlanInfo, mHadFirstPay, rechargeRmb, mNewCardDays,
           mSmallCardDays, mBigCardDays, mSuperCardDays, mRedFirstPay, mRedCdKey, mRedBigMonthCard, mRedMonthCard,
           mRedNewMonthCard, mBigCardPrice, mSmallCardPrice, mNewCardPrice, mBigCardAwardEveryDay, mSmallCardAwardEveryDay,
           mNewCardAwardEveryDay, mBigCardExp, mSmallCardExp, mNewCardExp, mBigCardAwardBase, mSmallCardAwardBase,
           mNewCardAwardBase, mCardDayNum, m_lastGetGoldTime, mGuildAddMemeberRefresh, mFromChampionArenaBattle,
           mTempHadInvitedGid, mTempQuestGid, m_FriendUpdateInfo, m_PubOneInfo, m_MailInfo, m_ChatOne, m_FriendChatOne,
           m_AchievementOne, m_DailyTaskOne, mPetinfo)
public:
    PlayerData();
    void tick();
    int m_playerBagCellCountMax() const;  // capacity for heroes
    int GetVipBagCellNum() const;
    int GetPlayerPrefsValue(std::string key) const;  // a number stored for this player on the device; 0 if there is none
    const RoleInfo* GetRoleInfo(int m_sid) const;  // the player's character on that server; nullptr if there is none
    bool IsNew() const;  // has not seen the city yet, and will get the beginner's guide
    // The beginner's guide is still to come, running (see GlobalUI::HasGuide) or suspended.
    bool HasUnfinishedGuide() const;

    // ---- Items
    void InitItems();  // clears all items; followed by AddItem for each item, and SortBagItems
    void AddItem(Shared<S_Item> item);
    void AddItems(Records<S_Item> items);
    void SortBagItems();
    void AddItem(int tabId, std::int64_t num);
    void DelItem(int itemTabId);
    void UpdateItem(Shared<S_Item> item);
    std::int64_t GetItemCount(int itemTabId) const;
    Shared<S_Item> GetItem(int itemTabId) const;
    int GetItemsCountByBagType(BagItemType bagType, ItemQualityEnum itemQuality) const;  // None: any quality
    Shared<S_Item> GetItemInBag(BagItemType bagType, int itemTabId) const;
    Shared<S_Item> GetItemByBagTypeWithIndex(BagItemType bagType, int index, ItemQualityEnum itemQuality) const;
    bool IsChipShowRedPoint() const;
    void GetAllEquipMixFromTable();

    // ---- Heroes
    // Creates a hero from the tables. Returns nothing if the hero has no row.
    Shared<S_Role> CreateRole(int tabId, int roleLevel, int roleGradeLevel, bool isMirror);
    // Returns the bonuses that a hero's passive skills add to an attribute: an amount, and a fraction. `type`: HeroAttrType + 1.
    void getSkillBaseAttr(int tabId, int type, float& addVal, float& addPer);
    void GetAllRolesBaseInfoFromTable();
    void InitAllRoles();
    void AddRole(Shared<S_Role> role);
    void DelRole(std::int64_t roleGuid);
    void UpdateRole(Shared<S_Role> role);
    Shared<S_Role> GetRole(std::int64_t guid) const;
    void SortRoles(enumRoleListSortType sortType);
    // CampTypeEnum::None selects the heroes of all camps.
    int GetRolosCount(CampTypeEnum campType, enumRoleListSortType sortType, int minLevel, Records<S_Role>& roles);
    int GetRolosCount(CampTypeEnum campType, enumRoleListSortType sortType, Records<S_Role>& roles);
    // Lists the camp's types of heroes, owned or not. Finds nothing for CampTypeEnum::None, and ignores `sortType`.
    int GetHerosCount(CampTypeEnum campType, enumRoleListSortType sortType, Records<S_Role>& heros);
    void InitAllHistoryRoleTabs();
    void AddHistroyRoles(int newTabId);

    // ---- Champion arena. After a battle its windows reopen and request their data one after another, the innermost first.
    void ClickChampionAddCommand(CommandType_Champion command);
    void RemoveChampionCommand(CommandType_Champion command);
    bool IsFromClickOpened(CommandType_Champion command) const;
    void AddPreFightWin(WinType_Champion window);
    void RemovePreFightWin(WinType_Champion window);
    void SetFightAfterDealWin();
    void FinishFightDeal(WinType_Champion window);  // called when the window has its data; continues with the next
    void AfterFightDeal(WinType_Champion window);  // lets the window request its data, if it is next
    bool IsInChampionDefTeam(std::int64_t gid) const;
    int CalcChampionArenaAtkAllPower() const;

    // ---- Players whose chat messages are hidden
    void initShieldGid();
    void addShieldGid(std::int64_t gid);
    bool isShieldGid(std::int64_t gid);

    // ---- Lookups for single features
    void GetAllMapStageInfoFromTable();
    std::optional<std::vector<int>> GetAllDropInfoFromTableByStageId(int dropTabId) const;
    void GetExpeditionTableInfo();
    int GetExpeditionTabId(int pos) const;
    Ptr<const AchievementData> GetAchievementDataByVip(int vipLevel) const;
    int GetGuildSkillTabId(int index, int carrer);
    bool ShowCardTypeItem(const PayGoodItemData& item) const;
    void FindPubTaskAllFormationHero();
    Shared<S_FriendListData> GetFriendData(std::int64_t guid) const;

    // ---- The player
    std::int64_t m_gid = 0;  // also part of the keys of preferences that are stored per player
    std::string m_name;
    int m_level = 0;  // the player's own level, not that of a hero
    std::int16_t m_vip = 0;
    std::int64_t m_exp = 0;
    int m_vipExp = 0, m_headTabId = 0;
    std::int64_t m_gold = 0;
    int m_diamond = 0, m_friendPoint = 0;
    int m_heroEnergy = 0;  // progress of the summons
    int m_treeEnergy = 0;  // progress of the prophet tree
    int m_roleCreateTime = 0, m_serverTime = 0;
    int m_guideId = 0;  // step of the beginner's guide; below 0: finished
    int chatVipShow = 0;  // 1: other players do not see the VIP level in the chat
    int mPlayerBagCellNum = 0;  // purchased places for heroes
    int m_playerNumforBagBuy = 0;  // how often such places were purchased
    int m_CurrentShopType = 0;  // the enumShopType that the shop will show
    int m_CurrentPetTabId = 0, m_CurSlectedGuildMemberType = 0;  // current selection in the windows

    // ---- Items. All are in m_AllItems; those with a bag type are also in m_BagItems, sorted.
    Records<S_Item> m_AllItems;
    std::map<BagItemType, Records<S_Item>> m_BagItems;
    std::vector<int> m_EquipMixIdsFromTable;
    std::map<enumWearEquipPosType, std::vector<int>> m_MixEquipTabIdByType;  // equipment that can be composed

    // ---- Heroes
    Records<S_Role> m_Roles;
    Records<S_Role> m_TableRoles;  // every existing hero, at its highest level
    std::vector<int> m_HistroyRoleTabIds;  // all heroes that the player has ever owned
    std::vector<int> m_allroleIdsFromTable;
    std::vector<int> mNewHeroTempData;  // heroes owned for the first time; they light a red point
    std::vector<int> mPlayerTempData;  // hit points and attack before and after the last awakening
    bool mHeroWinRefresh = false;  // the hero window must reload its list when it is shown again
    enumCallHeroState mNormalCallState{}, mDiamondCallState{};
    HeroPlayerCommentData mCurShowHeroPlayerCommentData;

    // ---- Pets
    Records<Petinfo> mPetinfoList;
    int m_defPetTabId = 0;  // for the arena defence
    int m_BattlePetTabId = 0;  // for the campaign
    int m_FriendPetId = 0;  // for friend fights

    // ---- Countdowns
    TimerManager m_TimerManager;

    // ---- Campaign
    S_LevelNode m_LevelNodeData;
    std::map<int, std::map<int, std::vector<Ptr<const MapStageData>>>> m_allMapStageDatas;  // by difficulty and map
    std::vector<std::int64_t> mHookHeroGuids;  // heroes who gather idle rewards
    std::vector<std::int64_t> mFormationHeroGuids;  // heroes who fight
    int mOpenedHookCellsNum = 10;  // unlocked places for idle heroes
    bool mBattleWinRefresh = false;  // the campaign's window must be refreshed when it is shown again
    bool mGetHookAward = false;  // the player has just collected idle rewards
    std::vector<int> mActivityInstanceDropIds;  // items that stages drop during an event
    int mSelfStageRank = 0, mSelfStageId = 0;  // the player's own place in mStageRanks
    Records<StageRank> mStageRanks;
    LevelUpCache mLevelUpCache;
    FightResult m_FightResult;

    // ---- Friends, mails, chat
    S_FriendList m_FriendListInfo;
    Records<S_OneFriendData> m_RecommendList, m_ApplyList;
    S_FriendFightData m_FriendFightInfo;
    FriendIntegralInfo m_FriendIntegralInfo;
    bool mIsRefreshFriendList = false;
    Records<PlayerFormationInfoData> mPlayerFormationInfos;  // formation of the player whose profile is shown
    Records<MailInfo> m_MailList;
    Records<ChatOne> m_ChatList;
    Records<FriendChatOne> m_FriendChatList;
    std::optional<std::vector<std::int64_t>> mShieldFriendGuids;  // players whose messages are hidden; loaded on first use
    std::string mShiledGuidsString;

    // ---- Shop, pub, tasks
    ShopListInfo m_ShopListInfo;
    Records<PubOneInfo> m_PubAllInfo;
    std::vector<std::int64_t> m_PubTaskAllFormationHero;  // heroes who are on a pub task
    std::vector<int> m_GoldFingerInfo;  // the three offers of gold; 0: can be used
    Records<AchievementOne> m_AchievementList;
    Records<DailyTaskOne> m_DailyTaskList;
    MainTaskPreInfo m_CurMainTaskPreInfo;
    MainTaskPostInfo m_CurMainTaskPostInfo;

    // ---- Guild
    GuildBaseData mBaseGuildData;
    PlayerGuildBaseData mPlayerGuildInfo;
    PlayerGuildBossData mPlayerGuildBossInfo;
    PlayerGuildMillData mPlayerGuildMillInfo;
    GuildBossInfoData mGuildBossData;
    GuildMillInfoData mGuildMillData;
    Records<GuildPlayerListData> mGuildPlayerList;
    Records<GuildQuestPlayerData> mGuildQuestList;
    Records<GuildOneData> mGuildItems;  // guilds that the player can join
    Records<GuildGiveMoneyRankData> mGuildGiveGoldRank;
    Records<GuildBossAtkRankData> mGuildAtkRank;
    std::vector<int> mGuildSkillTabIds;
    std::map<int, std::vector<int>> mGuildSkillLevels;  // levels of the eight skills, by career
    std::vector<int> mGuildSkillRestInfos;  // number of resets, by career
    int mGuildBossFightEndDamageVal = 0;  // damage of the last fight
    std::vector<int> mGuildBossFightEndIds, mGuildBossFightEndNums;  // rewards of the last fight
    bool mClickedGuildLog = false;  // the log opens as soon as it has arrived
    bool mGuildBossBattle = false;  // the boss's window has not been refreshed since the last fight
    bool mGuildBossBattleRefreshMainList = false;  // the same for the guild's window
    bool mGuildSignInRed = false, mGuildBossRed = false, mGuildTaskRed = false, mGuildWarRed = false;  // red points

    // ---- Guild war
    Records<TeamList> mTeamList;
    ThehallBaseInfo mThehallbaseinfo;
    BattlehallBaseInfo mBattlehallBaseInfo;
    GuildRank mGuildRankInfo;
    Records<RecordList> mRecordList;
    GuildWarRecordone mGuildWarRecordone;
    GuildWarRecordoutInfo mGuildWarRecordoutInfo;
    int mGuildWarType = 0;  // type of the shown record. 0: none, 1: of the points race, 2: of a knockout round
    int mGuildWarSixteenType = 0;  // the knockout round of the shown record
    int mGuildBattleUIType = 0;  // the tab that the guild war's window opens with, from 1

    // ---- Crystal arena, tower
    int mCrystalRank = 0, mCrystalPoint = 0, mCrystalPower = 0, mCrystalHistoryBestRank = 0, mCrystalArenaTodayNum = 0;
    std::int64_t mCrystalSeasonTime = 0;
    std::vector<std::int64_t> mFormationHeroGuids4CrystalArena;  // the defence: six heroes, 0 for an empty place
    bool mCrystalArenaWinRefresh = false;  // the defence may have changed since the arena's windows were refreshed
    int mSkip = 0;  // 1: battles are skipped
    Records<CrystalArenaRankData> mCrystalRanklist;
    Records<CrystalArenaBattleRecordData> mCrystalRecords;
    Records<CrystalArenaRandomEnemyData> mCrystalRandomEnemys;
    int mTowerFloor = 0, mCurSelectedFloor = 0;
    bool mTowerState = false;  // the highest floor has been cleared
    Records<TowerRankData> mTowerRanklist;
    Records<TowerBattleRecordData> mTowerRecords;

    // ---- Arena for teams of three players
    ArenaTeamBaseData mArenaTeamBaseData;
    ArenaTeamData mMyTeamDetailData;
    Records<ArenaTeamFormation> mTempTeamFormations;  // formations of the team that is shown
    Records<ArenaTeamReceiveData> mReceiveQuestDatas;
    Records<ArenaTeamFriendData> mTeamFriendDatas;
    Records<ArenaTeamReceiveQuestData> mTeamReceiveQuestDatas;
    Records<ArenaTeam3V3TeamData> mAllTeamDatas;
    Records<ArenaTeam3v3RandomEnemyData> mRandomEnemyDatas;
    int mReadPosTeamEnemy = 0;  // current page of opponents, from 1; three per page
    Records<ArenaTeam3v3BattleRecord> mArenaTeamRecords;
    Records<ArenaTeam3v3LeaderboradData> mArenaTeamRankDatas;
    Team3v3_State mTeam3v3WinState{};
    std::vector<std::int64_t> mHadInvitedGids;  // players whom the player has invited
    std::vector<std::int64_t> mHopeAddTeamGids;  // teams that the player has asked to join
    ArenaTeam3v3Result mTeamArenaResult;
    JsonDoc mTeamArenaJsonData;  // the last battle
    JsonDoc mTeamArenaOnceData;  // the battle that is replayed
    bool mIsOnceBattle = false;  // the battle is a replay
    bool mFromTeam3v3Battle = false;  // the arena's windows have not been refreshed since the last match

    // ---- Champion arena
    ChampionArenaBaseData mChampionBaseData;
    Records<ChampionArenaTeamLeaderboradData> mChampionLeaderboard;
    Records<ChampionArenaBattleRecord> mChampionBattleRecord;
    ChampionArenaDetailInfo mChampionArenaDetailInfo;
    Records<ChampionArenaRandomEnemyData> mChampionArenaEnemies;
    ChampionArenaResult mChampionArenaResult;
    JsonDoc mChampionArenaResultJsonData;  // the last attack
    JsonDoc mChampionArenaOnceData;  // the battle that is replayed
    int mChampionArenaEnemyPage = -1;  // -1: no response yet
    int mSetDefFormationType = -1;  // 1: the next response confirms a new defence
    bool mIsOnceChampionArenaBattle = false;  // the battle is a replay
    std::vector<CommandType_Champion> mClickChampionCommands;
    std::vector<WinType_Champion> mChampionPreFightWin;  // windows that were open before a battle
    std::vector<WinType_Champion> mChampionDealFinishWin;  // windows without new data since the last battle

    // ---- Challenges, dungeon, expedition, island, world boss
    ChallengeList mChallengelist;
    Dungeoninfo mDungeoninfo;
    DunRank mDunRankInfo;
    DungeonReward mDungeonRewardInfo;
    ExpeditionDataInfo mExpeditionInfo;
    ExpeditionNodeDataInfo mExpeditionEnemyInfo;
    std::map<int, std::vector<int>> m_allExpeditionInfos;  // rows of the table, by minimum player level
    IslandBaseData mIslandBaseInfo;
    WorldBossBaseInfo mWorldBossBaseInfo;

    // ---- Activities
    Records<ActivityData> mWonderfulActivities, mLimitActivities, mMonthActivities;
    Records<EquipChangeTableData> mActivityTableDatas;
    LoginSignInData mCurSignInfo;
    SevenActivityInfo mSevenActivityInfo;
    ItemGifeInfo m_ItemGifeInfo;
    NewPlayerGiftData mNewPlayerGiftData;
    TurnTableInfo mTurntableinfo;
    TurnTableRecordAllInfo mTurnTableRecordAllInfo;
    TurnTableAwakeInfo mTurnTableAwakeInfo;
    NewTurnTableInfo mNewTurntableinfo;
    NewTurnTableAwakeInfo mNewTurnTableAwakeInfo;
    CampTurnTableInfo mCampTurntableInfo;
    CampTurnTableAwakeInfo mCampTurnTableAwakeInfo;

    // ---- Payments
    Records<PayGoodItemData> mPayItems;
    std::vector<std::string> mDoublePayDatas;  // codes of products whose bonus for the first purchase has been used
    UnlimitChargeDatas mUnlimitChargeDatas;
    DailyRechargeInfo mDailyRechargeInfo;
    InvestPlanInfo mInvestPlanInfo;
    bool mHadFirstPay = false;
    int rechargeRmb = 0;  // total amount paid
    int mRedFirstPay = 0, mRedCdKey = 0, mRedBigMonthCard = 0, mRedMonthCard = 0, mRedNewMonthCard = 0;  // red points

    // Cards, which give diamonds at once and on each of the following days.
    int mNewCardDays = 0, mSmallCardDays = 0, mBigCardDays = 0, mSuperCardDays = 0;  // days left
    int mCardDayNum = 0;  // days for which a new card is valid
    float mBigCardPrice = 0, mSmallCardPrice = 0, mNewCardPrice = 0;
    int mBigCardAwardBase = 0, mSmallCardAwardBase = 0, mNewCardAwardBase = 0;  // diamonds at once
    int mBigCardAwardEveryDay = 0, mSmallCardAwardEveryDay = 0, mNewCardAwardEveryDay = 0;  // diamonds per day
    int mBigCardExp = 0, mSmallCardExp = 0, mNewCardExp = 0;  // VIP experience

    // ---- Not used by the client; kept for patches
    int m_lastGetGoldTime = 0;
    bool mGuildAddMemeberRefresh = false, mFromChampionArenaBattle = false;
    std::int64_t mTempHadInvitedGid = 0, mTempQuestGid = 0;
    FriendUpdateData m_FriendUpdateInfo;
    PubOneInfo m_PubOneInfo;
    MailInfo m_MailInfo;
    ChatOne m_ChatOne;
    FriendChatOne m_FriendChatOne;
    AchievementOne m_AchievementOne;
    DailyTaskOne m_DailyTaskOne;
    Petinfo mPetinfo;
};
DESCRIBED_ELSEWHERE(PlayerData)

PlayerData& Player();  // the current player's data; throws if there is none
