#include "data/TableManager.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ActivityTables.h"
#include "data/tables/ClientTables.h"
#include "data/tables/GuildTables.h"
#include "data/tables/HeroTables.h"
#include "data/tables/ItemTables.h"
#include "data/tables/RewardTables.h"
#include "data/tables/SkillTables.h"
#include "data/tables/StageTables.h"
#include "data/tables/TaskTables.h"
#include "hotpatch/HotPatchDefine.h"
#include "hotpatch/Hotfix.h"
#include "hotpatch/PatchInvokers.h"
#include "platform/base/Log.h"

STATIC_FIELDS(TableManager, s_bFinish, s_failed)

namespace {
struct TableFile {
    std::string name;
    Routine (*load)(std::string file);
};
}  // namespace

static const std::vector<TableFile>& AllTables() {
    static const std::vector<TableFile> all = {
        {"Table/Languages", &TableWrapper<LanguageData>::Load},
        {"Table/Item", &TableWrapper<ItemData>::Load},
        {"Table/Equip", &TableWrapper<EquipData>::Load},
        {"Table/Hero", &TableWrapper<HeroData>::Load},
        {"Table/HeroExp", &TableWrapper<HeroExpData>::Load},
        {"Table/GemStone", &TableWrapper<GemStoneData>::Load},
        {"Table/RandomShop", &TableWrapper<RandomShop>::Load},
        {"Table/UIForm", &TableWrapper<UIFormData>::Load},
        {"Table/MapStage", &TableWrapper<MapStageData>::Load},
        {"Table/ExtractCard", &TableWrapper<ExtractCardData>::Load},
        {"Table/Skill", &TableWrapper<SkillData>::Load},
        {"Table/Buff", &TableWrapper<BuffData>::Load},
        {"Table/ColorText", &TableWrapper<ColorText>::Load},
        {"Table/HeroFormula", &TableWrapper<HeroFormulaData>::Load},
        {"Table/TeamExp", &TableWrapper<TeamExpData>::Load},
        {"Table/Pub", &TableWrapper<PubData>::Load},
        {"Table/GoldFinger", &TableWrapper<GoldFingerData>::Load},
        {"Table/RandomName", &TableWrapper<RandomNameData>::Load},
        {"Table/PvpDaily", &TableWrapper<PvpDailyData>::Load},
        {"Table/PvpEndDrop", &TableWrapper<PvpEndDropData>::Load},
        {"Table/EnemyGroup", &TableWrapper<EnemyGroupData>::Load},
        {"Table/Enemy", &TableWrapper<EnemyData>::Load},
        {"Table/Tower", &TableWrapper<TowerData>::Load},
        {"Table/Achievement", &TableWrapper<AchievementData>::Load},
        {"Table/ItemIcon", &TableWrapper<ItemIconData>::Load},
        {"Table/GroupIcon", &TableWrapper<GroupIconData>::Load},
        {"Table/JobIcon", &TableWrapper<JobIconData>::Load},
        {"Table/MapDes", &TableWrapper<MapDesData>::Load},
        {"Table/StarIcon", &TableWrapper<HeroStarData>::Load},
        {"Table/MapDrop", &TableWrapper<MapDropData>::Load},
        {"Table/GroupAdd", &TableWrapper<GroupAddData>::Load},
        {"Table/DailyTask", &TableWrapper<DailyTaskData>::Load},
        {"Table/Vip", &TableWrapper<VipData>::Load},
        {"Table/VIPIcon", &TableWrapper<VIPIconData>::Load},
        {"Table/Signin", &TableWrapper<SigninData>::Load},
        {"Table/help", &TableWrapper<helpData>::Load},
        {"Table/LoadingTips", &TableWrapper<LoadingTipsData>::Load},
        {"Table/Challenge", &TableWrapper<ChallengeData>::Load},
        {"Table/FriendReward", &TableWrapper<FriendRewardData>::Load},
        {"Table/Friend", &TableWrapper<FriendData>::Load},
        {"Table/Turntable", &TableWrapper<TurntableData>::Load},
        {"Table/GuildIcon", &TableWrapper<GuildIconData>::Load},
        {"Table/GuildExp", &TableWrapper<GuildExpData>::Load},
        {"Table/GuildSkill", &TableWrapper<GuildSkillData>::Load},
        {"Table/GuildBoss", &TableWrapper<GuildBossData>::Load},
        {"Table/GuildMill", &TableWrapper<GuildMillData>::Load},
        {"Table/GuildMillUp", &TableWrapper<GuildMillUpData>::Load},
        {"Table/Dungeon", &TableWrapper<DungeonData>::Load},
        {"Table/DungeonShop", &TableWrapper<DungeonShopData>::Load},
        {"Table/Crusade", &TableWrapper<CrusadeData>::Load},
        {"Table/GuidStep", &TableWrapper<GuidStepData>::Load},
        {"Table/GuidSystem", &TableWrapper<GuidSystemData>::Load},
        {"Table/BeStronger", &TableWrapper<BeStrongerData>::Load},
        {"Table/PetSkill", &TableWrapper<PetSkillData>::Load},
        {"Table/PetBase", &TableWrapper<PetBaseData>::Load},
        {"Table/Pet", &TableWrapper<PetData>::Load},
        {"Table/HomeBoss", &TableWrapper<HomeBossData>::Load},
        {"Table/WorldBoss", &TableWrapper<WorldBossData>::Load},
        {"Table/HeroChange", &TableWrapper<HeroChangeData>::Load},
        {"Table/Homeland", &TableWrapper<HomelandData>::Load},
        {"Table/MainTaskPre", &TableWrapper<MainTaskPreData>::Load},
        {"Table/MainTaskPost", &TableWrapper<MainTaskPostData>::Load},
        {"Table/InvestPlan", &TableWrapper<InvestPlanTab>::Load},
        {"Table/InvestPlanTask", &TableWrapper<InvestPlanTaskTab>::Load},
        {"Table/HeroRecommend", &TableWrapper<HeroRecommend>::Load},
        {"Table/TimeTurntable", &TableWrapper<TimeTurntableData>::Load},
        {"Table/CampTurntable", &TableWrapper<CampTurntableData>::Load},
    };
    return all;
}

static const std::string kLanguageTable = "Table/Languages";

// These two tables have one file per language.
static std::string FileOf(const std::string& table) {
    if (table == kLanguageTable) return table + Global::GetLangTableExt();
    if (table == "Table/RandomName") return table + Global::GetRandomNameTableExt();
    return table;
}

static std::string s_loadedTextFile;

// Loads the tables one after the other, spread over several frames to keep the loading screen moving. A table that fails is
// logged and added to s_failed; the others are still loaded.
static Routine LoadSet(std::vector<TableFile> tables) {
    constexpr double kFrameBudget = 0.03;
    TableManager::s_failed.clear();
    double startTime = Clock::Now();
    for (const TableFile& table : tables) {
        if (Clock::Now() - startTime > kFrameBudget) {
            co_await NextFrame();
            startTime = Clock::Now();
        }
        try {
            const std::string file = FileOf(table.name);
            co_await table.load(file);
            if (table.name == kLanguageTable) s_loadedTextFile = file;
        } catch (const std::exception& error) {
            TableManager::s_failed.push_back(error.what());
            Log::Error(error.what());
        }
    }
}

static Routine LoadAll() {
    TableManager::s_bFinish = false;
    co_await LoadSet(AllTables());
    if (!TableManager::s_failed.empty()) co_return;
    TableManager::LoadHotPatchTable();
    TableManager::s_bFinish = true;
}

static Routine DoNothing() { co_return; }

Routine TableManager::FirstLoadTables() {
    HOTFIX_STATIC(TableManager, FirstLoadTables);
    // An interrupted start may have loaded only some of these tables, or the texts of the previous language.
    const bool all = TableWrapper<LanguageData>::Instance && TableWrapper<UIFormData>::Instance && TableWrapper<ABData>::Instance;
    if (all && s_loadedTextFile == FileOf(kLanguageTable) && s_failed.empty()) return DoNothing();
    return LoadSet({{kLanguageTable, &TableWrapper<LanguageData>::Load},
                    {"Table/UIForm", &TableWrapper<UIFormData>::Load},
                    {"Table/ABLoad", &TableWrapper<ABData>::Load}});
}

Routine TableManager::LoadLangTables() {
    HOTFIX_STATIC(TableManager, LoadLangTables);
    return LoadSet(
        {{kLanguageTable, &TableWrapper<LanguageData>::Load}, {"Table/RandomName", &TableWrapper<RandomNameData>::Load}});
}

Routine TableManager::LoadTables() {
    HOTFIX_STATIC(TableManager, LoadTables);
    return LoadAll();
}

void TableManager::LoadHotPatchTable() {
    HOTFIX_STATIC(TableManager, LoadHotPatchTable);
    GameToPatchInvoker::TryInvokeMethod(HotPatchClassDefine::HPClass_TableManager, HotPatchFunctionDefine::HPFunction_LoadTables);
}
