#include <gmock/gmock.h>

#include "core/Global.h"
#include "data/TableManager.h"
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
#include "platform/base/Log.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
struct TablesTest : testing::Test, TableSource {
    std::map<std::string, std::string> files;
    std::vector<std::string> asked, errors;
    TableSource* package = nullptr;
    std::string others;  // the text of every file that is not in `files`

    TablesTest() {
        Clock::Freeze(0);  // stops the clock, so that everything loads within one frame
        package = std::exchange(TableSource::current, this);
        TableWrapper<LanguageData>::Instance = nullptr;
        Log::record = [this](const std::string& text, Log::Level level) {
            if (level != Log::LevelInfo && level != Log::LevelWarning) errors.push_back(text);
        };
    }

    ~TablesTest() override {
        TableSource::current = package;
        Log::record = nullptr;
    }

    RoutineRef Load(const std::string& file, std::function<void(const std::string&)> arrived) override {
        asked.push_back(file);
        const std::string& text = files.contains(file) ? files[file] : others;
        if (!text.empty()) arrived(text);
        return {};
    }

    template <class T>
    Ptr<const T> Row(const std::string& json) {
        files["Table/One"] = R"({"tvq":[)" + json + "]}";
        Routines::Start(TableWrapper<T>::Load("Table/One"));
        return TableWrapper<T>::Instance->GetData(7);
    }

    // Reads the row and writes it again.
    template <class T>
    void ExpectUnchanged(const std::string& json) {
        EXPECT_EQ(Json::From(*Row<T>(json)), json);
    }
};
}  // namespace

TEST_F(TablesTest, RowsAreReadWithTheirNestedLists) {
    ExpectUnchanged<HeroFormulaData>(
        R"({"_id":7,"ID":7,"Star":5,"Formula":[{"Group":1,"HeroId":-1,"Star":4,"Number":2},{"Group":0,"HeroId":3,"Star":5,"Number":1}],"Cost":9,"NextHeroId":12})");
    ExpectUnchanged<SkillData>(
        R"({"_id":7,"ID":7,"Level":1,"Name":5,"Note":6,"ScriptID":101,"Icon":"fire","StartCond":1,"Events":[{"EventCond":-1,"EventValue":601}]})");
    ExpectUnchanged<ItemIconData>(R"({"_id":7,"ID":7,"ItemBgPath":"a\"b","ItemFramPath":"帧"})");
    ExpectUnchanged<HomeBossData>(
        R"({"_id":7,"ID":7,"LvMin":1,"LvMax":9,"Type":4,"EnemyGroup":2,"OnceDrop":0,"Reward":[{"RewardID":1,"RewardNum":50}],"Percent":0,"ExtraRewardID":2,"ExtraRewardNum":3,"ExtraRewardPer":0,"Map":"9999999"})");
    ExpectUnchanged<PvpDailyData>(
        R"({"_id":7,"ID":7,"RankMin":1,"RankMax":3,"Item":[{"ItemId":1,"Num":2},{"ItemId":3,"Num":4}]})");
    ExpectUnchanged<GuildSkillData>(
        R"({"_id":7,"ID":7,"Name":1,"LvMax":30,"Type":2,"Index":1,"Icon":"","SkillId":0,"DemandLv":0,"ActivateGold":1,"ActivateGuild":2,"BaseGold":3,"BaseGuild":4,"AttrType":[{"AttrType":1,"AttrTypeDes":901,"Number":0.25}],"GrowAttrType":[{"GrowAttrType":1,"GrowNumber":1.5}]})");
    ExpectUnchanged<InvestPlanTaskTab>(
        R"({"_id":7,"ID":7,"Name":1,"TaskType":3,"MailId":0,"TaskValue1":10,"TaskValue2":0,"Items":[{"ItemId":2,"ItemNum":100}]})");
    ExpectUnchanged<MainTaskPostData>(
        R"({"_id":7,"ID":7,"HeroId":1,"Features":["a","b"],"DescLaunuageId":2,"NeedPassMapStageId":3,"NextId":0,"Award":[{"ItemId":1,"ItemNum":2}]})");
    ExpectUnchanged<TestData>(R"({"_id":7,"Name":"n","Hp":1.5,"Atk":2,"Def":3,"leader":true,"skill":[1,2],"test":255})");
}

TEST_F(TablesTest, RowsAreFoundByIdAndIteratedInFileOrder) {
    files["Table/Hero"] = R"({"tvq":[{"_id":5},{"_id":1,"ID":4},{"_id":3},{"_id":-1}]})";
    Routines::Start(TableWrapper<HeroData>::Load("Table/Hero"));
    auto& table = *TableWrapper<HeroData>::Instance;
    std::vector<int> ids;
    for (const HeroData& row : table.GetDictionary()) ids.push_back(row._id);
    EXPECT_THAT(ids, ElementsAre(5, 1, 3, -1));
    EXPECT_EQ(table.GetData(1)->ID, 4);
    EXPECT_FALSE(table.GetData(4));
    EXPECT_FALSE(table.GetData(-1));
}

TEST_F(TablesTest, FailedReloadKeepsTheOldTable) {
    auto held = Row<LanguageData>(R"({"_id":7,"txt":"old"})");
    for (const char* broken : {R"({"tvq":[{"_id":7},{"_id":7}]})", R"({"rows":[]})", R"({"tvq":[)"}) {
        files["Table/One"] = broken;
        Routines::Start(TableWrapper<LanguageData>::Load("Table/One"));
        EXPECT_EQ(Global::GetString(7), "old") << broken;
    }
    EXPECT_THAT(errors, testing::AllOf(testing::SizeIs(3), testing::Each(HasSubstr("Table/One: "))));
    EXPECT_EQ(Row<LanguageData>(R"({"_id":7,"txt":"new"})")->txt, "new");
    EXPECT_EQ(held->txt, "old");
}

TEST_F(TablesTest, FieldOfTheWrongTypeIsReportedAndSkipped) {
    auto row = Row<HeroFormulaData>(R"({"Star":"five","_id":7,"Formula":[{"HeroId":[]}],"Cost":9})");
    EXPECT_EQ(row->Cost, 9);
    EXPECT_THAT(errors,
                ElementsAre(testing::AllOf(HasSubstr("Table/One, row 7"), HasSubstr("Star: a number expected, found \"five\""),
                                           HasSubstr("Formula: HeroId: a number expected"))));
}

TEST_F(TablesTest, PopupTextColoursAreParsed) {
    auto row = Row<ColorText>(R"({"_id":7,"Color":"#F00","Gradient":2,"GradientColor":"ff000080","EffectColor":"12345"})");
    EXPECT_EQ(row->GetColor(), (Color{1, 0, 0, 1}));
    EXPECT_EQ(row->GetGradientColor().Text(), "#FF000080");
    EXPECT_EQ(row->GetEffectColor(), Color());
    EXPECT_FALSE(row->IsGradient());
}

TEST_F(TablesTest, LoadingFinishesOnlyOnceAllTablesAreLoaded) {
    others = R"({"tvq":[]})";
    files["Table/Buff"] = "";
    Routines::Start(TableManager::LoadTables());
    EXPECT_FALSE(TableManager::s_bFinish);
    EXPECT_THAT(TableManager::s_failed, ElementsAre("Table/Buff: not found"));
    EXPECT_GT(asked.size(), 50u) << "the other tables should be loaded all the same";
    files.clear();
    Routines::Start(TableManager::LoadTables());
    EXPECT_TRUE(TableManager::s_bFinish);
    EXPECT_TRUE(TableManager::s_failed.empty());
}

TEST_F(TablesTest, TablesAreLoadedInThePlayersLanguage) {
    others = R"({"tvq":[]})";
    Routines::Start(TableManager::FirstLoadTables());
    EXPECT_THAT(asked, ElementsAre("Table/Languages_zh_Hans", "Table/UIForm", "Table/ABLoad"));
    asked.clear();
    Routines::Start(TableManager::FirstLoadTables());
    EXPECT_THAT(asked, ElementsAre());
    TableManager::s_failed = {"Table/UIForm: not found"};  // after a failure all tables are loaded again
    Routines::Start(TableManager::FirstLoadTables());
    EXPECT_EQ(asked.size(), 3u);
    EXPECT_TRUE(TableManager::s_failed.empty());
    TableWrapper<ABData>::Instance = {};  // as if the last start had been aborted before this table was loaded
    Routines::Start(TableManager::FirstLoadTables());
    EXPECT_EQ(asked.size(), 6u);
    for (auto [language, texts, names] :
         {std::tuple{Global::Vietnamese, "Table/Languages_vi", "Table/RandomNameEnglish"},
          {Global::Thai, "Table/Languages_en", "Table/RandomNameEnglish"},
          {Global::ChineseTraditional, "Table/Languages_zh_Hant", "Table/RandomNameTraditional"}}) {
        Global::CurrLanguage = language;
        asked.clear();
        Routines::Start(TableManager::LoadLangTables());
        EXPECT_THAT(asked, ElementsAre(texts, names));
    }
}
