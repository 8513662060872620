#include "core/json/JsonExt.h"
#include "net/MessageHandler.h"
#include "platform/base/Random.h"
#include "support/ClientTest.h"

// Handlers that are not written yet. Take a name out as soon as its class is there; this list only gets shorter.
static const std::set<std::string> kStillToCome = {
    "AchievementList",
    "AchievementOneMsg",
    "AchievementReceive",
    "ActivityInstanceDropIds",
    "AddChat",
    "AddFriendChat",
    "AddItem",
    "AllActivity",
    "AllInvestPlanHandler",
    "AllItems",
    "AllRoles",
    "AllSeven",
    "ArenaSkip",
    "ArtifactLevelUp",
    "BuyBagCell",
    "BuyCrystalArenaTicket",
    "BuyInvestPlanHandler",
    "BuyItemMaxMsg",
    "CallRoleData",
    "CallRoleEvent",
    "CallRoleFree",
    "CampTurnTable",
    "CampTurntableInfo",
    "ChallengeBuy",
    "ChallengeFight",
    "ChallengeInfo",
    "ChallengeSkip",
    "ChampionArenaBaseInfo",
    "ChampionArenaFight",
    "ChampionArenaFightRecord",
    "ChampionArenaFightRecordVideo",
    "ChampionArenaLeaderboard",
    "ChampionArenaRandomEnemies",
    "ChampionArenaSetDefFormation",
    "ChampionArenaSkipFight",
    "ChampionArenaTeamDetailContent",
    "ChangeHead",
    "ChangeName",
    "ChatList",
    "ChatOneMsg",
    "ChatVipShow",
    "ChipMixRole",
    "ComposeArtifact",
    "ComposeEquip",
    "ComposeRole",
    "CrystalArenaBaseInfo",
    "CrystalArenaBattle",
    "CrystalArenaBattleRecord",
    "CrystalArenaRandomEnemy",
    "CrystalArenaRankList",
    "CrystalArenaVideo",
    "CrystalConverSave",
    "CrystalConversion",
    "CrystalLevelUp",
    "DailyRechargeInfoHandler",
    "DailyRechargeReceiveBigHandler",
    "DailyRechargeReceiveHandler",
    "DailyTaskList",
    "DailyTaskOneMsg",
    "DailyTaskReceive",
    "DecomposeHero",
    "DelItem",
    "DelRole",
    "DungeonBuy",
    "DungeonChoose",
    "DungeonDrug",
    "DungeonFight",
    "DungeonHeroList",
    "DungeonInfo",
    "DungeonNext",
    "DungeonRank",
    "DungeonSkip",
    "EquipExchangeActivityTable",
    "ExpeditionFight",
    "ExpeditionInfo",
    "ExpeditionOpenBox",
    "ExpeditionPlayerInfo",
    "FieldBox",
    "FieldClear",
    "FieldClearBoss",
    "FieldFight",
    "FieldFightBoss",
    "FieldUpdateIsle",
    "FriendAccept",
    "FriendApply",
    "FriendApplyInfo",
    "FriendBaseInfo",
    "FriendBossFight",
    "FriendChatList",
    "FriendChatOneMsg",
    "FriendChatTime",
    "FriendCombatInfo",
    "FriendDelAll",
    "FriendDelete",
    "FriendDisposeheart",
    "FriendFight",
    "FriendFindBoss",
    "FriendGetBoss",
    "FriendGetHeart",
    "FriendGiveHeart",
    "FriendIntegral",
    "FriendRecommendInfo",
    "FriendRefuse",
    "FriendUpdate",
    "GM",
    "GetActivity",
    "GetSevenAward",
    "GetSevenBoxAward",
    "GetTimeGift",
    "GoldFinger",
    "GoldFingerInfo",
    "GuideInfo",
    "GuildAgree",
    "GuildApplyList",
    "GuildBDRank",
    "GuildBaseInfo",
    "GuildBossFight",
    "GuildCreate",
    "GuildExpel",
    "GuildFind",
    "GuildGameOver",
    "GuildGetMillTask",
    "GuildInfoModify",
    "GuildJoin",
    "GuildJoinLevel",
    "GuildLetChair",
    "GuildList",
    "GuildLog",
    "GuildManager",
    "GuildMillGiveGold",
    "GuildMillGiveMoneyRank",
    "GuildMillStartTask",
    "GuildMillTaskLevelUp",
    "GuildOnePlayer",
    "GuildOut",
    "GuildPlayerInfo",
    "GuildPlayerList",
    "GuildRefuse",
    "GuildSendRecruit",
    "GuildSignIn",
    "GuildSkillReset",
    "GuildSkillUp",
    "GuildWarArmy",
    "GuildWarFight",
    "GuildWarInfo",
    "GuildWarJoin",
    "GuildWarMatch",
    "GuildWarRank",
    "GuildWarRecordList",
    "GuildWarRecordOne",
    "GuildWarRecordout",
    "GuildWarSignUp",
    "GuildWarVideoOut",
    "GuildWarVideoPoint",
    "HeroCommentAddHandler",
    "HeroCommentLikeHandler",
    "HeroCommentPageHandler",
    "HeroCommentStateResetHandler",
    "HeroCommentTitleHandler",
    "HeroEnergy2hero",
    "HeroLikeHandler",
    "HeroReplace",
    "HeroSummon",
    "HistoryRoles",
    "InquirePlayer",
    "InstanceGetExp",
    "InstanceHook",
    "InstanceHookRole",
    "InstanceInfo",
    "InstanceRank",
    "InstanceSpeedUpGet",
    "InstanceSpoils",
    "InstanceUpdateHookExp",
    "InstanceUpdateSpoils",
    "InvestPlanListHandler",
    "InvestPlanReceive",
    "IslandBaseInfo",
    "IslandBuildLevelUp",
    "IslandBuildOneKeyGet",
    "IslandCreatBuild",
    "IslandGetAward",
    "IslandRemoveBuild",
    "IslandUpdateOneBuilding",
    "Item2Role",
    "MailAllDel",
    "MailAllRec",
    "MailDel",
    "MailList",
    "MailOneInfo",
    "MailRead",
    "MailReceive",
    "NewPlayerGiftInfo",
    "NewTurnTable",
    "NewTurntableInfo",
    "OneRole",
    "PayList",
    "PetActivation",
    "PetInfo",
    "PetInfoList",
    "PetLevelUp",
    "PetReborn",
    "PetSkillLevelUp",
    "PubAdd",
    "PubAllInfo",
    "PubOneInfoMsg",
    "PubRefresh",
    "PubTaskDel",
    "PubTaskEnd",
    "PubTaskLock",
    "PubTaskStart",
    "RandomChangeName",
    "ReceiveNewPlayerGift",
    "RedeemCode",
    "ReplaceSave",
    "RequestMainTaskPostInfoHandler",
    "RequestReceiveMainTaskPostAwardHandler",
    "RequestReceiveMainTaskPreAwardHandler",
    "ResponseMainTaskPreInfoHandler",
    "RoleAwake",
    "RoleBagBuyCell",
    "RoleChatShare",
    "RoleLevelUp",
    "RoleLock",
    "RolePutonEquip",
    "RolePutonEquipOneKey",
    "RoleTakeoffEquip",
    "RoleTakeoffEquipOneKey",
    "SaveDefFormation",
    "SellItem",
    "SeniorMapBuy",
    "SeniorMapClear",
    "SeniorMapFight",
    "SeniorMapInfo",
    "SeniorMapOne",
    "SevenInfo",
    "SevenListMsg",
    "ShopBuy",
    "ShopInfo",
    "ShopRefresh",
    "SignInfo",
    "SignReceiveAward",
    "TeamArena3v3TickOut",
    "TeamArenaAbleFriendList",
    "TeamArenaAllTeams",
    "TeamArenaApplyQuest",
    "TeamArenaBaseInfo",
    "TeamArenaBattleLog",
    "TeamArenaCaptainTranslate",
    "TeamArenaCreateTeam",
    "TeamArenaDefuseQuest",
    "TeamArenaDelAllInvite",
    "TeamArenaDelInvite",
    "TeamArenaDeleteAllQuest",
    "TeamArenaDestroyTeam",
    "TeamArenaFindTeam",
    "TeamArenaInsertBattleQueue",
    "TeamArenaLeaderboard",
    "TeamArenaLookBattleLog",
    "TeamArenaLookTeamContent",
    "TeamArenaModifyFormationQueue",
    "TeamArenaQuestTeam",
    "TeamArenaQuestTeamList",
    "TeamArenaQuitTeam",
    "TeamArenaRandomBattleEnemy",
    "TeamArenaReceivePlease",
    "TeamArenaSendPlease",
    "TeamArenaSendQuest",
    "TeamArenaSetBattleSkipState",
    "TeamArenaSetDefFormation",
    "TeamArenaToBattle",
    "TeamArenaWelcomeList",
    "TeamLevelUp",
    "TenHeroReplace",
    "TestMsg",
    "TimeGiftInfo",
    "TowerBattleRecord",
    "TowerFight",
    "TowerRankList",
    "TowerVideo",
    "TreeHeroEnergy2hero",
    "TurnTable",
    "TurnTableBuyCoin",
    "TurnTableRecordAll",
    "TurnTableRecordOne",
    "TurnTableRefresh",
    "TurntableInfo",
    "UnlimitChargeAward",
    "UnlimitChargeInfo",
    "UpdateActivity",
    "UseItemCallback",
};

TEST(Messages, EachHasItsHandler) {
    for (const GameMessage& message : GameMessages())
        if (message.handler && !MessageHandler::Find(message.handler)) {
            EXPECT_TRUE(kStillToCome.contains(message.handler)) << message.name << " has no " << message.handler;
        }
}

namespace {
// Bodies that get ever closer to what a handler reads: each key that it misses is in the next one.
struct Bodies {
    JsonDoc Next() { return Object(3); }
    void Learn(const std::string& error) {
        auto from = error.find('"'), to = error.rfind('"');
        if (error.starts_with("the document has no") && to > from) keys.insert(error.substr(from + 1, to - from - 1));
    }

private:
    JsonDoc Object(int depth) {
        JsonDoc object{};
        object = JsonData::Create();
        for (const std::string& key : keys)
            if (Random::Int(0, 20) > 0) object->Set(key, Any(depth));
        return object;
    }
    JsonDoc Any(int depth) {
        switch (Random::Int(0, depth > 0 ? 9 : 6)) {
            case 0:
                return JsonDoc(std::int64_t{1} << Random::Int(0, 63));
            case 1:
                return JsonDoc(static_cast<double>(Random::Float(-1e9F, 1e9F)));
            case 2:
                return JsonDoc("<color=#FF0000>text");
            case 3:
                return JsonDoc(Random::Int(0, 2) == 1);
            case 4:
            case 5:
                return JsonDoc(Random::Int(-2, 40));
            case 6:
                return Object(depth - 1);
            default:
                return List(depth - 1);
        }
    }
    JsonDoc List(int depth) {
        JsonDoc list = JsonData::Create();
        const bool numbers = Random::Int(0, 2) == 0;
        for (int i = Random::Int(0, 20); i > 0; --i) list->Add(numbers ? JsonDoc(Random::Int(-1, 10)) : Any(depth));
        return list;
    }
    std::set<std::string> keys;
};
}  // namespace

struct MessagesTest : ClientTest {
    void Take(MessageHandler& handler, Bodies& bodies) {
        if (!GameManager::Manager()) Begin();
        try {
            JsonDoc body = bodies.Next();
            handler.Execute(body);
        } catch (const std::exception& error) {  // as the dispatcher does, which logs it
            bodies.Learn(error.what());
        }
    }
};
TEST_F(MessagesTest, NoneBringsTheClientDown) {
    Log::record = nullptr;  // they all complain, and rightly
    for (const std::string& name : MessageHandler::Names()) {
        std::printf("%s\n", name.c_str());  // the last one hangs, should this never end
        Bodies bodies;
        for (int i = 0; i < 100; ++i) Take(*MessageHandler::Find(name), bodies);
        t.Step();
    }
}
