#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>

#include "data/TableManager.h"
#include "platform/base/Json.h"
#include "platform/files/Files.h"
#include "support/SampleTables.h"
#include "support/Test.h"

static std::string SampleTable(const std::string& name) {
    return Files::Read(std::string(kSourceFolder) + "/sample/tables/" + name + ".json").value();
}

namespace {
using Ids = std::set<std::int64_t>;
struct Link {
    const char *table, *field, *target;
};
// Which rows name those of other tables.
const Link kLinks[] = {
    {"Hero", "BaseAttAct", "Skill"},
    {"Hero", "Skill", "Skill"},
    {"Hero", "NextId", "Hero"},
    {"Hero", "FormulaID", "HeroFormula"},
    {"Hero", "Group", "GroupIcon"},
    {"Hero", "Job", "JobIcon"},
    {"Hero", "Star", "StarIcon"},
    {"Hero", "HeroFragment", "Item"},
    {"HeroFormula", "Formula.HeroId", "Hero"},
    {"HeroFormula", "NextHeroId", "Hero"},
    {"HeroChange", "Change.ID", "Hero"},
    {"HeroRecommend", "Hero1", "Hero"},
    {"HeroRecommend", "Hero6", "Hero"},
    {"ExtractCard", "ItemId", "Item"},
    {"Skill", "Events.EventValue", "Buff"},
    {"Buff", "ColorTextId", "ColorText"},
    {"PetBase", "SkillBase", "Skill"},
    {"PetBase", "SkillId", "PetSkill"},
    {"Item", "HeroId", "Hero"},
    {"Item", "Quality", "ItemIcon"},
    {"Equip", "_id", "Item"},
    {"Equip", "SuitId", "Equip"},
    {"Equip", "NowID", "Equip"},
    {"Equip", "EquNextID", "Equip"},
    {"Equip", "ArtNextId", "Equip"},
    {"GemStone", "NextId1", "GemStone"},
    {"GemStone", "RefreshItemId2", "Item"},
    {"MapStage", "NextId", "MapStage"},
    {"MapStage", "FightMap", "MapDes"},
    {"MapStage", "PveId", "EnemyGroup"},
    {"MapStage", "Drop", "MapDrop"},
    {"MapDrop", "Item", "Item"},
    {"EnemyGroup", "EnemyId", "Enemy"},
    {"Enemy", "HeroId", "Hero"},
    {"Tower", "EnemyGroupId", "EnemyGroup"},
    {"Tower", "ItemId", "Item"},
    {"Tower", "MapId", "MapDes"},
    {"Challenge", "EnemyGroupId", "EnemyGroup"},
    {"Challenge", "ItemId1", "Item"},
    {"Dungeon", "Map", "MapDes"},
    {"DungeonShop", "Drop", "Item"},
    {"Crusade", "Reward1", "Item"},
    {"Crusade", "BoxDrop1", "Item"},
    {"Crusade", "Map", "MapDes"},
    {"Homeland", "NextID", "Homeland"},
    {"Homeland", "NeedItem.NeedItem", "Item"},
    {"HomeBoss", "EnemyGroup", "EnemyGroup"},
    {"HomeBoss", "Reward.RewardID", "Item"},
    {"WorldBoss", "EnemyGroup", "EnemyGroup"},
    {"WorldBoss", "Reward.RewardId", "Item"},
    {"PvpDaily", "Item.ItemId", "Item"},
    {"PvpEndDrop", "Item.ItemId", "Item"},
    {"Friend", "EnemyGroupId", "EnemyGroup"},
    {"Friend", "Item.ItemId", "Item"},
    {"FriendReward", "Item.ItemId", "Item"},
    {"GuildBoss", "EnemyGroupId", "EnemyGroup"},
    {"GuildBoss", "FinalDrop.Coin", "Item"},
    {"GuildMill", "Item.ItemId", "Item"},
    {"GuildMill", "NextId", "GuildMill"},
    {"Signin", "ItemId", "Item"},
    {"Turntable", "ItemId", "Item"},
    {"TimeTurntable", "ItemId", "Item"},
    {"CampTurntable", "ItemId", "Item"},
    {"RandomShop", "ItemID", "Item"},
    {"RandomShop", "Currency", "Item"},
    {"Vip", "_id", "VIPIcon"},
    {"Vip", "VipRewards.VipRewards", "Item"},
    {"InvestPlan", "TaskIDList", "InvestPlanTask"},
    {"InvestPlanTask", "Items.ItemId", "Item"},
    {"Achievement", "NextId", "Achievement"},
    {"Achievement", "ItemId1", "Item"},
    {"DailyTask", "ItemId", "Item"},
    {"DailyTask", "FunctionId", "UIForm"},
    {"MainTaskPre", "FunctionId", "UIForm"},
    {"MainTaskPre", "Award.ItemId", "Item"},
    {"MainTaskPost", "HeroId", "Hero"},
    {"MainTaskPost", "NeedPassMapStageId", "MapStage"},
    {"GuidStep", "NextStepID", "GuidStep"},
    {"BeStronger", "JumpId", "UIForm"},
    {"ABLoad", "ID", "UIForm"},
};
// Where rows name texts.
const std::map<std::string, std::vector<std::string>> kTexts = {
    {"Hero", {"Name", "Explain"}},
    {"Skill", {"Name", "Note"}},
    {"ColorText", {"TextId"}},
    {"Item", {"Name", "Explain1"}},
    {"Equip", {"AttrTypeDes", "SuitName", "Trigger.SuitAttrDes", "JobAttr.JobAttrDes", "ArtAttr.ArtAttrDes"}},
    {"GemStone", {"Name"}},
    {"GroupAdd", {"Name", "Dec1", "Dec2"}},
    {"HeroRecommend", {"Name", "DES"}},
    {"PetBase", {"Name"}},
    {"PetSkill", {"Name", "Des"}},
    {"MapStage", {"Name", "MapName"}},
    {"Pub", {"Text"}},
    {"GuildSkill", {"Name", "AttrType.AttrTypeDes"}},
    {"Vip", {"Text"}},
    {"InvestPlan", {"Name", "Desc1"}},
    {"InvestPlanTask", {"Name"}},
    {"Achievement", {"Describe"}},
    {"DailyTask", {"Explain"}},
    {"MainTaskPre", {"DescLanguageId"}},
    {"MainTaskPost", {"DescLaunuageId"}},
    {"GuidStep", {"TipsPannelText01"}},
    {"GuidSystem", {"TipsPannelText01"}},
    {"BeStronger", {"EntryText"}},
    {"help", {"Text1", "Text2"}},
    {"LoadingTips", {"ID"}},
};
}  // namespace

static Ids IdsOf(const std::string& table) {
    Ids ids;
    std::string text = SampleTable(table);
    JsonText read(text);
    read.Root().Find("tvq").value().Items([&](JsonView row) { ids.insert(row.Find("_id").value().AsInt()); });
    return ids;
}
// All numbers at "Formula.HeroId" below a row, also through lists.
static void Collect(JsonView at, const std::string& path, Ids& to) {
    if (at.GetKind() == JsonView::List) return at.Items([&](JsonView item) { Collect(item, path, to); });
    if (path.empty()) {
        to.insert(at.AsInt());
        return;
    }
    std::size_t dot = path.find('.');
    if (auto next = at.Find(path.substr(0, dot))) Collect(*next, dot == path.npos ? "" : path.substr(dot + 1), to);
}

TEST(SampleTables, AllLoadWithoutAnError) {
    ::Test t;  // its clock stands still: all of it happens in one frame
    SampleTables source;
    Routines::Start(TableManager::FirstLoadTables());
    Routines::Start(TableManager::LoadTables());
    EXPECT_TRUE(TableManager::s_bFinish);
}
TEST(SampleTables, EveryRowThatAnotherNamesIsThere) {
    for (const Link& link : kLinks) {
        Ids named, there = IdsOf(link.target);
        std::string text = SampleTable(link.table);
        JsonText read(text);
        Collect(read.Root().Find("tvq").value(), link.field, named);
        EXPECT_FALSE(named.empty()) << link.table << '.' << link.field;
        for (std::int64_t id : named)
            EXPECT_TRUE(id <= 0 || there.contains(id))
                << link.table << '.' << link.field << " names " << link.target << ' ' << id;
    }
}
TEST(SampleTables, EveryTextIsThereInEveryLanguage) {
    Ids texts = IdsOf("Languages_en");
    for (const char* language : {"Languages_zh_Hans", "Languages_zh_Hant", "Languages_vi"})
        EXPECT_EQ(IdsOf(language), texts) << language;
    for (const auto& [table, fields] : kTexts) {
        std::string text = SampleTable(table);
        JsonText read(text);
        for (const std::string& field : fields) {
            Ids named;
            Collect(read.Root().Find("tvq").value(), field, named);
            for (std::int64_t id : named)
                EXPECT_TRUE(id <= 0 || texts.contains(id)) << table << '.' << field << " names text " << id;
        }
    }
}
TEST(SampleTables, EveryTextThatTheClientNamesIsThere) {
    Ids texts = IdsOf("Languages_en");
    static const std::regex text(R"((?:GetString|TextOf|Show|ShowTopTips|Ask|ShowMsgBox\d)\((\d+)[),]|\{m\w+, (\d{4,})\})");
    int named = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(std::string(kSourceFolder) + "/src")) {
        if (file.path().extension() != ".cpp") continue;
        std::string source = Files::Read(file.path().string()).value();
        for (std::sregex_iterator it(source.begin(), source.end(), text), end; it != end; ++it, ++named) {
            int id = std::stoi((*it)[1].matched ? (*it)[1] : (*it)[2]);
            EXPECT_TRUE(texts.contains(id)) << file.path().filename() << " names text " << id;
        }
    }
    EXPECT_GT(named, 100);
}
TEST(SampleTables, EveryWindowHasItsTemplate) {
    Ids there = IdsOf("UIForm");
    std::string source = Files::Read(std::string(kSourceFolder) + "/src/ui/UIFormConst.h").value();
    static const std::regex window(R"((\w+) = (\d+))");
    for (std::sregex_iterator it(source.begin(), source.end(), window), end; it != end; ++it)
        EXPECT_TRUE((*it)[1] == "Null" || there.contains(std::stoi((*it)[2]))) << (*it)[1];
    EXPECT_GT(there.size(), 100u);
}
