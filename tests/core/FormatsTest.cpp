/*
 * Pins down how amounts, times, missing texts and equipment bonuses are turned into text. These
 * functions look up their words by id, so the fixture first loads a small language table and one
 * hero, and then creates the game manager. The expected strings are made of the words in these
 * tables.
 */
#include <gtest/gtest.h>

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/TextOrDefault.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/tables/ClientTables.h"
#include "platform/ui/Text.h"
#include "support/SampleTables.h"
#include "support/Test.h"

namespace {
struct FormatsTest : PlayerTest {
    SampleTables tables;

    FormatsTest() {
        tables.Load<LanguageData>("Languages_en", R"(
            {"_id": 1100038, "txt": "d"}, {"_id": 1100039, "txt": "h"}, {"_id": 1100040, "txt": "m"}, {"_id": 1100041, "txt": "s"},
            {"_id": 5182, "txt": "{0} months ago"}, {"_id": 5185, "txt": "{0} minutes ago"}, {"_id": 5186, "txt": "just now"},
            {"_id": 5300, "txt": "For "}, {"_id": 5303, "txt": "machines"}, {"_id": 5262, "txt": "rangers"},
            {"_id": 1, "txt": "Attack"}, {"_id": 2, "txt": "Crit"}, {"_id": 3, "txt": "Wolf set"})");
        tables.Load<HeroData>("Hero", R"({"_id": 5, "ID": 5, "Job": 2, "Group": 3})");
        GameManager::Create();
    }
};
}  // namespace

TEST_F(FormatsTest, LargeAmountsAreAbbreviated) {
    // Amounts are cut and not rounded, so 15999 becomes 15K. Millions begin at 10000000, and
    // negative amounts stay in full.
    const std::pair<std::int64_t, const char*> amounts[] = {
        {9999, "9999"}, {15999, "15K"}, {9999999, "9999K"}, {10000000, "10M"}, {-20000, "-20000"}};
    for (const auto& [amount, text] : amounts) EXPECT_EQ(Global::SetCurrencyShow(amount), text);
}

TEST_F(FormatsTest, TimesAreShownInTheirUnits) {
    // Units above the first one that is needed are left out, but zeros after it are kept: 86460
    // seconds are one day and one minute, written "1d0h1m0s". Zero and less give no text.
    const std::pair<std::int64_t, const char*> durations[] = {{-5, ""},      {0, ""},          {59, "59s"},
                                                              {120, "2m0s"}, {3601, "1h0m1s"}, {86460, "1d0h1m0s"}};
    for (const auto& [seconds, text] : durations) EXPECT_EQ(Utility::GetTimeBySecond(seconds), text);

    // Hours are not turned into days, so 360000 / 3600 gives 100 of them, and negative times count
    // as zero. There is no Text component here, so the result is read from the string.
    const std::pair<std::int64_t, const char*> clocks[] = {{-7, "00:00:00"}, {18189, "05:03:09"}, {360000, "100:00:00"}};
    for (const auto& [seconds, text] : clocks) {
        std::string shown;
        Utility::ShowTimeBySecond(seconds, Ref<Text>(), shown);
        EXPECT_EQ(shown, text);
    }
    // A month is 30 days, or 2592000 seconds. Times in the future count as just now.
    const std::pair<std::int64_t, const char*> ages[] = {
        {-1, "just now"}, {59, "just now"}, {60, "1 minutes ago"}, {2592000, "1 months ago"}};
    for (const auto& [seconds, text] : ages) EXPECT_EQ(Utility::CaculateTimeDelay(seconds), text);
}

// The letter counts 1 and the Chinese character 2, although it takes three bytes in UTF-8.
TEST_F(FormatsTest, ChineseCharacterCountsAsTwo) { EXPECT_EQ(Utility::GetStrLength("a帧"), 3); }

TEST_F(FormatsTest, MissingTextIsReplaced) {
    // GetString falls back on the id itself, while TextOrDefault returns the text it was given.
    EXPECT_EQ(Global::GetString(-1), "-1");
    EXPECT_EQ(TextOrDefault(-1, "as it stands"), "as it stands");
    EXPECT_EQ(Global::GetEquipTypeDesc(6), "");
}

TEST_F(FormatsTest, InactiveEquipmentBonusesAreGrey) {
    // An object from the pool may have been used before, so it is overwritten with a fresh role.
    auto role = ObjectPool<S_Role>::Instance().New();
    *role = S_Role();
    role->m_guid = 7;
    role->m_heroData = TableWrapper<HeroData>::Instance->GetData(5);
    // The role wears two of the four pieces of the suit below, 11 and 12, hence the "(2/4)".
    role->m_equipDic = {{enumWearEquipPosType::Weapon, 11}, {enumWearEquipPosType::Armor, 12}};
    GameManager::PlayerData()->AddRole(role);

    auto suit = std::make_shared<EquipData>();
    suit->AttrType = 2;
    suit->AttrTypeDes = 1;
    suit->Number = 12.5F;
    suit->AttrTypeDes2 = 777;
    suit->Number2 = 1;  // an attribute without a name
    suit->IsSuit = 1;
    suit->SuitName = 3;
    suit->SuitId = {11, 12, 13, 14};
    // The first number of a bonus is how many pieces it needs. With two worn, the one for 2 is
    // active and the one for 3 is grey. The fraction 0.05 appears as 5%.
    suit->Trigger = {{2, 5, 2, 0.05F}, {3, 2, 1, 40}};  // two of up to three bonuses
    // Equals the job of the hero in the table, so the bonus for rangers is active for this role.
    suit->Job = 2;
    suit->JobAttr = {{2, 1, 3}};
    EXPECT_EQ(Global::GetEquipAttrInfo(std::shared_ptr<const EquipData>(suit), 7),
              "+12.5 Attack\r\n<color=#FFFF00>Wolf set(2/4)</color>\r\n+5% Crit\r\n<color=#838383FF>+40Attack</color>\r\n"
              "<color=#FFFF00>For rangers</color>\r\n+3Attack\r\n");
    // No role has the id 0, so nothing counts as worn: the title shows just the size of the suit,
    // and each bonus with a condition is grey.
    EXPECT_EQ(Global::GetEquipAttrInfo(std::shared_ptr<const EquipData>(suit), 0),
              "+12.5 Attack\r\n<color=#FFFF00>Wolf set(4)</color>\r\n<color=#838383FF>+5% "
              "Crit</color>\r\n<color=#838383FF>+40Attack</color>\r\n"
              "<color=#FFFF00>For rangers</color>\r\n<color=#838383FF>+3Attack</color>\r\n");

    auto artifact = std::make_shared<EquipData>();
    // Equals the hero's group, which makes the second attribute active for this role. The first
    // needs no hero and is never grey.
    artifact->Group = 3;
    artifact->ArtAttr = {{2, 1, 5}, {5, 2, 0.1F}};
    std::string common = "+5Attack\r\n<color=#FFFF00>For machines</color>\r\n";
    EXPECT_EQ(Global::GetArtifactAttrInfo(std::shared_ptr<const EquipData>(artifact), role), common + "+10%Crit\r\n");
    EXPECT_EQ(Global::GetArtifactAttrInfo(std::shared_ptr<const EquipData>(artifact), {}),
              common + "<color=#838383FF>+10%Crit</color>\r\n");
}
