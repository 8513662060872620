/*
 * Copies the game server's constants into the static fields of GameConfigData. On a GameConfig
 * message the handler walks kConstants in order and writes each value through the pointer in its
 * row; the pointer's type selects the Set overload and thereby the conversion, while rows with a
 * function read their keys themselves. Missing optional keys get their default every time, so a
 * value from an earlier message does not survive. At the end the lowest challenge levels are
 * derived from the ChallengeData table, not from the message, so that table must be loaded before.
 */
#include <variant>

#include "core/json/JsonLists.h"
#include "data/GameConfigData.h"
#include "data/TableWrapper.h"
#include "data/tables/StageTables.h"
#include "net/MessageHandler.h"

// Not all of these come from the GameConfig message: VIPMAXLEVEL, HookCellMax and
// CallHeroNormalTimer, among others, have no row in kConstants.
STATIC_FIELDS(GameConfigData, playerMaxLevel, namecost, speedlevel, speedvip, VIPMAXLEVEL, MaxGuideId, IsChatRed, RoleMaxLevel,
              RoleGradeMax, GradeMaxLevel0, GradeMaxLevel1, GradeMaxLevel2, GradeMaxLevel3, GradeMaxLevel4, GradeMaxLevel5,
              GradeMaxLevel61, GradeMaxLevel62, GradeMaxLevel63, GradeMaxLevel64, GradeMaxLevel65, RoleGradeLevelUpRate,
              RoleGradeLevelUpRate2, gradeCostg, gradeCosti, herobackper, BaseBagCellCount, MaxCostBuyCellPrice, BagAddOnceNum,
              HeroBagAddCost, HeroBagCost, CrystalOpenLevel, summonlevel, CallHeroEneryTotal, HeroReplaceCostItemId,
              HeroReplaceCostItemNum, summonball, blessing, blessingcost4, blessingcost5, ProphetTreeAwardItemid,
              ProphetTreeEneryTotal, HeroCommentOpenLevel, HeroCommentMinVipLevel, HeroCommentMinRoleLevel, HeroCommentMinWordNum,
              HeroCommentMaxWordNum, HeroCommentPageCount, HeroCommentUnlimited, petopenlv, petskill, petcost1, petcost2,
              petlevel, HookCellMax, ChapterNodeNumArry, HookRefreshDelayTime, InstanceSpeedUpLv, InstanceSpeedUpFreeNum,
              InstanceSpeedUpBaseTime, InstanceSpeedUpAddTime, InstanceSpeedUpMaxTime, InstanceSpeedCostDiamond, ArenaMapid,
              mCrystalArenaOpenLevel, CrystalTicketPrice, CrystalArenaFreeNum, Team3v3OpenLevel, Team3v3PhysicalMax,
              ChampionArenaLevel, ChampionFightCost, mTowerOpenLevel, dungeonlv, ExpeditionMinLevel, ExpeditionOpenLevel, cgtimes,
              cgcost, allChallengeMinLv, challengeMinLv, bossopenlv, bossbuyprice, bossbuymax, bossclearmax, fieldopenlv,
              fieldfnum, HomeLandOpenLevel, HomeLandBuyTimesMax, HomeLandOnceBuyItemCount, HomeLandOnceBuyPrice, ftilimax,
              friendmax, fseebooslvl, GuildOpenLevel, GuildBuildNeedDiamond, GuildChangeNameDiamond, GuildSkillResetDiamond,
              GuildMillOpenLevel, GuildMillDonateOnceGold, GuildBossBattleDiamond, gwlevel, gwteammin, gwteammax, gwhidemax,
              shoprefcostidList, shoprefcostnumList, publevel, refcostnum, buycost1, buycost2, sevenlv, dailypaylv, investplanlv,
              dialopenlv, dialvip2, dialvip, diallv, dialcost1, dialcost2, dialbuy1, mFirstPayAwardIds, mFirstPayAwardNums,
              mSignIn, mMonthCard, mSmallMonthCard, mFirstPayGuid, mCdKeyPayGuid, mNewMonthCard, CallHeroNormalTimer,
              CallHeroDiamondTimer, UpdateHookAwardTimer, MarketplaceRefreshTimer, GoldFingerTimer, CrystalArenaSeasonTime,
              CrystalDailyEndTime, LoginAwardTime, SevenActivityTime, DailyTaskTime, PubTime, GiftTime, ChallengeTime, CombatTime,
              TiliTime, TurnRefreshTime, GuildSignInTime, GuildBossTime, GuildMillRereshTime, DungeonTime, ExpeditionTime,
              ArenaTeam3v3Time, ArenaTeam3v3PhysicReset, GuildWarThehallTime, GuildWarTiliTime, GuildWarFinalDetailsTime,
              GuildWarMatchTime, GuildWarFightTime, IslandRefreshTime, WorldBossTime, ChampionArenaTime, IslandAwardRefreshTime,
              GuildWarThehallTime1, FirstChargeTime, DailyRechargeTime, LevelGiftTime, NewTurnRefreshTime, CampTurnRefreshTime,
              UnlimitChargeRefreshTime, CampTurnOpenTime)

using Data = GameConfigData;

// Assigns by position. A list that is too short leaves the remaining fields as they were, and
// surplus entries are ignored: with four entries for six pointers, the last two fields keep their
// values.
static void ReadGradeLevels(const JsonData& levels, std::initializer_list<int*> to) {
    for (int i = 0; int* level : to)
        if (i < levels.Count()) *level = levels[i++];
}

static void ReadGradeLevels5(const JsonData& config) {
    ReadGradeLevels(config["gradelevel5"], {&Data::GradeMaxLevel0, &Data::GradeMaxLevel1, &Data::GradeMaxLevel2,
                                            &Data::GradeMaxLevel3, &Data::GradeMaxLevel4, &Data::GradeMaxLevel5});
}

// The fields begin at 61, so list index 0 belongs to GradeMaxLevel61 and index 4 to
// GradeMaxLevel65.
static void ReadGradeLevels6(const JsonData& config) {
    ReadGradeLevels(config["gradelevel6"], {&Data::GradeMaxLevel61, &Data::GradeMaxLevel62, &Data::GradeMaxLevel63,
                                            &Data::GradeMaxLevel64, &Data::GradeMaxLevel65});
}

// Reads two parallel lists, in which equal positions belong together. kConstants mentions just
// "fpitemid"; the counts are fetched here. Surplus counts are ignored.
static void ReadFirstPayAwards(const JsonData& config) {
    const JsonData& ids = config["fpitemid"];
    const JsonData& counts = config["fpitemnum"];
    // Without this, a second message would append its awards to those of the first.
    Data::mFirstPayAwardIds.clear();
    Data::mFirstPayAwardNums.clear();
    for (int i = 0; i < ids.Count(); ++i) {  // an id without a count throws, and is not stored
        int count = counts[i];
        Data::mFirstPayAwardIds.push_back(ids[i]);
        Data::mFirstPayAwardNums.push_back(count);
    }
}

// Finds the lowest level that the challenges of each type require.
static void FindChallengeLevels() {
    // Stays -1 if the table is empty. Both results are rebuilt from scratch, so repeated calls do
    // not mix old and new levels.
    Data::allChallengeMinLv = -1;
    Data::challengeMinLv.clear();
    for (const ChallengeData& row : TableWrapper<ChallengeData>::Instance->GetDictionary()) {
        // -1 means that no row has been seen yet and needs its own test, since ordinary levels are
        // not below it. Rows of type 1 with level 30, type 2 with 20 and type 1 with 25 give 20
        // here, and 25 and 20 for the two types.
        if (Data::allChallengeMinLv == -1 || row.Lv < Data::allChallengeMinLv) Data::allChallengeMinLv = row.Lv;
        // try_emplace inserts only for a new type and otherwise returns the existing entry.
        // Starting from the row's own level matters: an entry created as 0 would remain the
        // minimum.
        int& lowest = Data::challengeMinLv.try_emplace(row.Type, row.Lv).first->second;
        lowest = std::min(lowest, row.Lv);
    }
}

namespace {
// Assigns one of the server's keys to a constant. Without a default value the key is required. `value` may also be a function
// that reads its keys itself.
struct Constant {
    const char* key;
    // The type of the field decides how the value is read, see Set. For a function, which gets the
    // whole config, `key` and `defaultValue` have no effect.
    std::variant<int*, std::int64_t*, float*, bool*, std::vector<int>*, void (*)(const JsonData& config)> value;
    // Stored without conversion: for a float field, 50 would mean 50.0 and not 50 percent. A list
    // is emptied, whatever the number.
    std::optional<int> defaultValue = {};
};
}  // namespace

static constexpr int kUnreachableLevel = 999;  // features that the server does not know remain locked

// A new constant needs just a row here, as long as Set supports its type. The server's name and
// the field's may differ: "fingercost2" fills buycost1. One key may also fill several fields:
// "fieldopenlv" sets both fieldopenlv and HomeLandOpenLevel, so a change of its default must be
// made in both rows.
static const Constant kConstants[] = {
    {"level", &Data::playerMaxLevel},
    {"pubrefcost", &Data::refcostnum},
    {"fingercost2", &Data::buycost1},
    {"fingercost3", &Data::buycost2},
    {"blessingcost4", &Data::blessingcost4},
    {"blessingcost5", &Data::blessingcost5},
    {"publevel", &Data::publevel},
    {"summonlevel", &Data::summonlevel},
    {"shoprefcostid", &Data::shoprefcostidList},
    {"shoprefcostnum", &Data::shoprefcostnumList},
    {"herobackper", &Data::herobackper},
    {"gradeCostg", &Data::gradeCostg},
    {"gradeCosti", &Data::gradeCosti},
    {"namecost", &Data::namecost},
    {"ftilimax", &Data::ftilimax},
    {"friendmax", &Data::friendmax},
    {"fseebooslvl", &Data::fseebooslvl},
    {"speedlevel", &Data::speedlevel},
    {"speedvip", &Data::speedvip},
    {"cgtimes", &Data::cgtimes},
    {"cgcost", &Data::cgcost},
    {"sevenlv", &Data::sevenlv},
    {"dailypaylv", &Data::dailypaylv, kUnreachableLevel},
    {"investplanlv", &Data::investplanlv, kUnreachableLevel},
    {"dialopenlv", &Data::dialopenlv},
    {"dialvip2", &Data::dialvip2},
    {"dialvip", &Data::dialvip},
    {"diallv", &Data::diallv},
    {"dialcost1", &Data::dialcost1},
    {"dialcost2", &Data::dialcost2},
    {"dialbuy1", &Data::dialbuy1},
    {"dungeonlv", &Data::dungeonlv},
    {"petopenlv", &Data::petopenlv, kUnreachableLevel},
    {"petcost1", &Data::petcost1, 0},
    {"petcost2", &Data::petcost2, 0},
    {"petlevel", &Data::petlevel, 0},
    {"petskill", &Data::petskill, 0},
    {"gradeattrper", &Data::RoleGradeLevelUpRate},
    {"gradeattrper2", &Data::RoleGradeLevelUpRate2},
    {"onhooksec", &Data::HookRefreshDelayTime},
    {"speeduplv", &Data::InstanceSpeedUpLv, kUnreachableLevel},
    {"speedupfreenum", &Data::InstanceSpeedUpFreeNum, 0},
    {"speedupbasetime", &Data::InstanceSpeedUpBaseTime, 0},
    {"speedupaddtime", &Data::InstanceSpeedUpAddTime, 0},
    {"speedupmaxtime", &Data::InstanceSpeedUpMaxTime, 0},
    {"speedupcostdiamond", &Data::InstanceSpeedCostDiamond, 0},
    {"herolevel", &Data::RoleMaxLevel},
    {"bagnum", &Data::BaseBagCellCount},
    {"bagcostmax", &Data::MaxCostBuyCellPrice},
    {"bagbuy", &Data::BagAddOnceNum},
    {"bagcost2", &Data::HeroBagAddCost},
    {"bagcost1", &Data::HeroBagCost},
    {"gwlevel", &Data::gwlevel, kUnreachableLevel},
    {"gwteammin", &Data::gwteammin, 0},
    {"gwteammax", &Data::gwteammax, 0},
    {"gwhidemax", &Data::gwhidemax, 0},
    {"fieldopenlv", &Data::fieldopenlv, kUnreachableLevel},
    {"fieldfnum", &Data::fieldfnum, 0},
    {"bossopenlv", &Data::bossopenlv, kUnreachableLevel},
    {"bossbuyprice", &Data::bossbuyprice, 0},
    {"bossbuymax", &Data::bossbuymax, 0},
    {"bossclearmax", &Data::bossclearmax, 0},
    {"gradelevel5", ReadGradeLevels5},
    {"gradelevel6", ReadGradeLevels6},
    {"crylevel", &Data::CrystalOpenLevel},
    {"arenabuy", &Data::CrystalTicketPrice},
    {"costenergy", &Data::CallHeroEneryTotal},
    {"herotreeenergyitemid", &Data::ProphetTreeAwardItemid},
    {"costtreeenergy", &Data::ProphetTreeEneryTotal},
    {"arenalevel", &Data::mCrystalArenaOpenLevel},
    {"towerlevel", &Data::mTowerOpenLevel},
    {"fightCount", &Data::CrystalArenaFreeNum},
    {"fpitemid", ReadFirstPayAwards},
    {"gmilllv", &Data::GuildMillOpenLevel},
    {"gdonate", &Data::GuildMillDonateOnceGold},
    {"gskillcost", &Data::GuildSkillResetDiamond},
    {"gbosscost", &Data::GuildBossBattleDiamond},
    {"gccost", &Data::GuildBuildNeedDiamond},
    {"gopenlv", &Data::GuildOpenLevel},
    {"gcname", &Data::GuildChangeNameDiamond},
    {"expeditionherolv", &Data::ExpeditionMinLevel},
    {"expeditionlv", &Data::ExpeditionOpenLevel},
    {"teamopenlv", &Data::Team3v3OpenLevel, kUnreachableLevel},
    {"teammaxtili", &Data::Team3v3PhysicalMax, 0},
    {"senioropenlv", &Data::ChampionArenaLevel, kUnreachableLevel},
    {"seniorcost", &Data::ChampionFightCost, 0},
    {"tencostid", &Data::HeroReplaceCostItemId, 0},
    {"tencostnum", &Data::HeroReplaceCostItemNum, 0},
    {"fieldbuytimes", &Data::HomeLandBuyTimesMax, 0},
    {"fieldbuycount", &Data::HomeLandOnceBuyItemCount, 0},
    {"fieldbuycost", &Data::HomeLandOnceBuyPrice, 0},
    {"fieldopenlv", &Data::HomeLandOpenLevel, kUnreachableLevel},
    {"herocommentopenlevel", &Data::HeroCommentOpenLevel, 1},
    {"herocommentminviplevel", &Data::HeroCommentMinVipLevel, 2},
    {"herocommentminrolelevel", &Data::HeroCommentMinRoleLevel, 30},
    {"herocommentminwordnum", &Data::HeroCommentMinWordNum, 4},
    {"herocommentmaxwordnum", &Data::HeroCommentMaxWordNum, 50},
    {"herocommentpagecount", &Data::HeroCommentPageCount, 20},
    {"herocommentunlimited", &Data::HeroCommentUnlimited, 0},
};

static void Set(int& value, const JsonData& from) { value = from; }
static void Set(std::int64_t& value, const JsonData& from) { value = from; }
// 25 becomes 0.25 and 150 becomes 1.5. The cast must come before the division, which would
// otherwise drop the fraction.
static void Set(float& value, const JsonData& from) { value = static_cast<float>(from.As<int>()) / 100; }  // percent
// Just 1 means true; 0, 2 or any other number is false.
static void Set(bool& value, const JsonData& from) { value = from.As<int>() == 1; }
static void Set(std::vector<int>& value, const JsonData& from) { value = ReadList<int>(from); }

template <class T>
static void SetDefault(T& value, int defaultValue) {
    // The cast would also compile for a list, but would create `defaultValue` zeros instead of an
    // empty list.
    if constexpr (std::is_arithmetic_v<T>) value = static_cast<T>(defaultValue);
    else value.clear();
}

// The constants that the game server sends when the player enters.
ON_MESSAGE(GameConfig) {
    const JsonData& config = msg["gameConfig"];
    for (const Constant& constant : kConstants) {
        const JsonData* found = config.TryGetValue(constant.key);
        // Calls the lambda with the pointer that the row holds, so Set and SetDefault are chosen
        // by the field's type at compile time.
        std::visit(
            [&](auto value) {
                // Set has no overload for functions, so `if constexpr` must keep the other
                // branches from being compiled for them. For fields, a missing "dailypaylv"
                // becomes 999 and a missing "petcost1" 0, while a missing "level", having no
                // default, is still read through config[key] like a key that was sent.
                if constexpr (std::is_function_v<std::remove_pointer_t<decltype(value)>>) value(config);
                else if (found || !constant.defaultValue) Set(*value, config[constant.key]);
                else SetDefault(*value, *constant.defaultValue);
            },
            constant.value);
    }
    // Done anew with each message, although the levels depend on the ChallengeData table alone.
    FindChallengeLevels();
}
