#include <gtest/gtest.h>

#include <filesystem>
#include <functional>
#include <regex>
#include <set>

#include "data/TableManager.h"
#include "platform/base/Json.h"
#include "platform/device/App.h"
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

// References to rows of other tables.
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

struct Range {
    const char *table, *field;
    std::int64_t least, most;
};

// Values outside of these ranges would make goods free or invisible, or enemies have no level.
const Range kRanges[] = {
    {"RandomShop", "Type", 1, 7},
    {"RandomShop", "Price", 1, 1'000'000'000},
    {"RandomShop", "Bundle", 1, 1'000'000'000},
    {"RandomShop", "BuyNumber", 1, 1000},
    {"MapStage", "Facility", 1, 4},
    {"MapStage", "Level", 1, 1000},
    {"Enemy", "Level", 1, 1000},
    {"Item", "Type", 1, 9},
};

// References to texts.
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

// Calls `each` for every row, with its place for failure messages: "tables/Item.json, row 8".
static void EachRow(const std::string& table, const std::function<void(JsonView row, const std::string& place)>& each) {
    const std::string text = SampleTable(table);
    JsonText read(text);
    read.Root().Find("tvq").value().Items(
        [&](JsonView row) { each(row, "tables/" + table + ".json, row " + row.Find("_id").value().Print()); });
}

static Ids IdsOf(const std::string& table) {
    Ids ids;
    EachRow(table, [&](JsonView row, const std::string&) { ids.insert(row.Find("_id").value().AsInt()); });
    return ids;
}

// Collects all numbers at a path such as "Formula.HeroId", including those in lists.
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
    ::Test t;  // stops the clock, so that everything loads within one frame
    SampleTables source;
    Routines::Start(TableManager::FirstLoadTables());
    Routines::Start(TableManager::LoadTables());
    EXPECT_TRUE(TableManager::s_bFinish);
}

TEST(SampleTables, EveryReferencedRowExists) {
    for (const Link& link : kLinks) {
        const Ids there = IdsOf(link.target);
        bool any = false;
        EachRow(link.table, [&](JsonView row, const std::string& place) {
            Ids named;
            Collect(row, link.field, named);
            any = any || !named.empty();
            for (std::int64_t id : named)
                if (id > 0 && !there.contains(id))
                    ADD_FAILURE() << place << ": " << link.field << " names " << id << ", which does not exist in " << link.target
                                  << ".json";
        });
        EXPECT_TRUE(any) << link.table << '.' << link.field;
    }
}

TEST(SampleTables, EveryTextExistsInEveryLanguage) {
    const Ids texts = IdsOf("Languages_en");
    for (const std::string language : {"Languages_zh_Hans", "Languages_zh_Hant", "Languages_vi"}) {
        const Ids there = IdsOf(language);
        for (std::int64_t id : texts)
            if (!there.contains(id)) ADD_FAILURE() << "tables/" << language << ".json lacks text " << id;
        for (std::int64_t id : there)
            if (!texts.contains(id)) ADD_FAILURE() << "tables/Languages_en.json lacks text " << id;
    }
    for (const auto& [table, fields] : kTexts)
        EachRow(table, [&](JsonView row, const std::string& place) {
            for (const std::string& field : fields) {
                Ids named;
                Collect(row, field, named);
                for (std::int64_t id : named)
                    if (id > 0 && !texts.contains(id))
                        ADD_FAILURE() << place << ": " << field << " names text " << id << ", which is not there";
            }
        });
}

TEST(SampleTables, EveryStageIsReachableFromThePreviousOne) {
    Ids next{10101};
    EachRow("MapStage", [&](JsonView row, const std::string&) { Collect(row, "NextId", next); });
    for (std::int64_t id : IdsOf("MapStage"))
        if (!next.contains(id)) ADD_FAILURE() << "tables/MapStage.json, row " << id << ": no other stage has it as its NextId";
}

TEST(SampleTables, NumbersAreWithinTheirValidRange) {
    for (const auto& [table, field, least, most] : kRanges)
        EachRow(table, [&](JsonView row, const std::string& place) {
            const auto value = row.Find(field);
            const std::int64_t number = value ? value->AsInt() : 0;
            if (number < least || number > most)
                ADD_FAILURE() << place << ": " << field << " is " << number << ", and should be from " << least << " to " << most;
        });
}

TEST(SampleTables, EveryFieldIsReadByTheCode) {  // a misspelt field would be ignored
    std::string readers;
    for (const char* folder : {"src/data", "sample/server"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(std::string(kSourceFolder) + "/" + folder))
            if (file.is_regular_file()) readers += Files::Read(file.path().string()).value();
    std::set<std::string> words;
    static const std::regex word(R"(\w+)");
    for (std::sregex_iterator it(readers.begin(), readers.end(), word), end; it != end; ++it) words.insert(it->str());
    for (const auto& file : std::filesystem::directory_iterator(std::string(kSourceFolder) + "/sample/tables")) {
        const std::string table = file.path().stem().string();
        if (!file.is_regular_file() || table == "GameConfig" || table == "ResVersion") continue;
        EachRow(table, [&](JsonView row, const std::string& place) {
            row.Members([&](std::string_view field, JsonView value) {
                if (!words.contains(std::string(field))) ADD_FAILURE() << place << ": no code reads the field " << field;
                if (field == "ID" && table != "ABLoad" && value.Print() != row.Find("_id")->Print())
                    ADD_FAILURE() << place << ": ID should be equal to _id, but is " << value.Print();
            });
        });
    }
}

TEST(SampleTables, EveryReferencedModelAndSkillExists) {  // the packer would replace missing ones by boxes
    const std::string sample = std::string(kSourceFolder) + "/sample/";
    static const std::regex naming(R"re("((?:KV_Effects|Prefabs/(?!UI/))[^"]+)")re");
    for (const char* folder : {"skills", "tables", "templates"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(sample + folder)) {
            const std::string text = file.is_regular_file() ? Files::Read(file.path().string()).value() : "";
            for (std::sregex_iterator it(text.begin(), text.end(), naming), end; it != end; ++it)
                if (!std::filesystem::exists(sample + "templates/" + (*it)[1].str() + ".json"))
                    ADD_FAILURE() << file.path().string() << " names " << (*it)[1] << ", which has no template";
        }
    EachRow("Skill", [&](JsonView row, const std::string& place) {
        const auto script = row.Find("ScriptID");
        if (script && !std::filesystem::exists(sample + "skills/" + script->Print() + ".json"))
            ADD_FAILURE() << place << ": there is no skills/" << script->Print() << ".json";
    });
}

TEST(SampleTables, TranslationsKeepPlaceholdersAndTags) {  // placeholders such as {0}, and tags such as <color=…>
    static const std::regex marks(R"(\{\d+|</?\w+)");
    std::map<std::int64_t, std::multiset<std::string>> english;
    for (const std::string language : {"en", "zh_Hans", "zh_Hant", "vi"})
        EachRow("Languages_" + language, [&](JsonView row, const std::string& place) {
            const std::string text(row.Find("txt").value().AsText());
            std::multiset<std::string> found;
            for (std::sregex_iterator it(text.begin(), text.end(), marks), end; it != end; ++it) found.insert(it->str());
            const auto [first, isFirst] = english.try_emplace(row.Find("_id")->AsInt(), found);
            if (first->second != found) ADD_FAILURE() << place << ": {0} or <…> differ from the English text: " << text;
        });
}

TEST(SampleTables, EveryTextUsedByCodeOrTemplatesExists) {
    const Ids texts = IdsOf("Languages_en");
    static const std::regex text(
        R"re((?:GetString|TextOf|Show|ShowTopTips|Ask|ShowMsgBox\d)\((\d+)[),]|\{m\w+, (\d{4,})\}|"LanguageText": \{ ?"id": (\d+))re");
    int named = 0;
    for (const char* folder : {"/src", "/sample/templates", "/sample/scenes"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(std::string(kSourceFolder) + folder)) {
            if (file.path().extension() != ".cpp" && file.path().extension() != ".json") continue;
            const std::string source = Files::Read(file.path().string()).value();
            for (std::sregex_iterator it(source.begin(), source.end(), text), end; it != end; ++it, ++named) {
                const int id = std::stoi((*it)[1].str() + (*it)[2].str() + (*it)[3].str());
                if (!texts.contains(id)) ADD_FAILURE() << file.path().string() << " names text " << id << ", which is not there";
            }
        }
    EXPECT_GT(named, 200);
}

TEST(SampleTables, BranchesAreMergedRowByRow) {  // by the merge driver for git
    ::Test t;
    const struct {
        const char *base, *ours, *theirs, *merged;
        bool conflict;
    } cases[] = {
        {"1a 2a", "1a 2a 4a", "1b 2a 3a", "1b 2a 3a 4a", false},
        {"1a 2a", "2a", "1a 2b", "2b", false},
        {"1a 2a", "1b 2a", "1b 2a", "1b 2a", false},
        {"1a 2a", "1b 2a", "1c 2b", "1b 2b", true},
        {"1a 2a", "1b 2a", "2a", "1b 2a", true},
    };
    const auto table = [](const std::string& rows) {  // "1a 2b": row 1 with the text "a", and row 2 with "b"
        std::string text;
        for (std::size_t at = 0; at < rows.size(); at += 3)
            text += (at ? ",\n" : "") + ("  {\"_id\": " + rows.substr(at, 1) + ", \"txt\": \"" + rows[at + 1] + "\"}");
        return "{ \"tvq\": [\n" + text + "\n] }\n";
    };
    const std::string base = App::dataFolder + "/base";
    const std::string ours = App::dataFolder + "/ours";
    const std::string theirs = App::dataFolder + "/theirs";
    for (const auto& one : cases) {
        Files::Write(base, table(one.base));
        Files::Write(ours, table(one.ours));
        Files::Write(theirs, table(one.theirs));
        const std::string tool = "python3 " + std::string(kSourceFolder) + "/tools/merge_rows.py ";
        const int status = std::system((tool + base + " " + ours + " " + theirs + " 2>/dev/null").c_str());
        EXPECT_EQ(Files::Read(ours), table(one.merged)) << one.ours << " / " << one.theirs;
        EXPECT_EQ(status != 0, one.conflict) << one.ours << " / " << one.theirs;
    }
}

TEST(SampleTables, EveryWindowIsInTheWindowTable) {
    Ids there = IdsOf("UIForm");
    std::string source = Files::Read(std::string(kSourceFolder) + "/src/ui/UIFormConst.h").value();
    static const std::regex window(R"((\w+) = (\d+))");
    for (std::sregex_iterator it(source.begin(), source.end(), window), end; it != end; ++it)
        EXPECT_TRUE((*it)[1] == "Null" || there.contains(std::stoi((*it)[2]))) << (*it)[1];
    EXPECT_GT(there.size(), 100u);
}
