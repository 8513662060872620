#include "features/hero/awake/AwakePage.h"

#include "data/tables/HeroTables.h"
#include "features/hero/HeroWindow.h"
#include "platform/base/Format.h"
#include "support/CityTest.h"
#include "ui/cells/HeroMaterialList.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// To awaken Ada with six stars (1011), the player needs a hero with five stars of her camp and two with four stars of any camp.
struct AwakeTest : CityTest {
    Shared<S_Role> Own(int tabId) {
        for (const auto& hero : Player().m_Roles)
            if (hero->m_tabId == tabId) return hero;
        throw std::runtime_error("the player has no hero " + std::to_string(tabId));
    }

    void OpenStars(const Shared<S_Role>& hero) {
        Open(UIFormConst::Role, CampTypeEnum::None, hero, std::vector{hero});
        Press("UI_RolePanel", "m_HeroStarToggle");
    }

    bool IsOpen(std::string_view page) { return t.Find<Node>(page, "mWinObj")->ActiveInScene(); }
    void OpenSlot(int slot) { Press("UI_ItemCellUnserval", "m_SelectedBtn", slot); }

    // Returns the guids of the heroes in the open list of materials.
    std::vector<std::int64_t> Offered() {
        std::vector<std::int64_t> guids;
        for (const auto& cell : t.Find<HeroMaterialList>("HeroMaterialList")->node().Below<UI_RoleAwakeAsStarUpMat>())
            guids.push_back(cell->mCurRoleGuid);
        return guids;
    }

    void TapOffered(int index) { Press("UI_RoleAwakeAsStarUpMat", "mHead", index); }
    void Confirm() { Press("UI_FliterRoleAwakeMatWin", "mSelectedBtn"); }

    void Awaken() {
        for (int slot : {0, 1}) {
            OpenSlot(slot);
            TapOffered(0);
            TapOffered(1);
            Confirm();
        }
        Press("UI_RoleAwake", "mQuestBtn");
    }

    // Awakens Ada. The servers replace her by a hero with another guid, instead of changing her.
    void AwakenAsANewHero() {
        Run(R"(local awaken = game.HEROSTARUP
            function game.HEROSTARUP(msg)
                wait(1.5)
                local hero = find_hero(msg.heroId)
                local response = awaken(msg)
                hero.heroId = 9999
                push('DELETEHERO', { heroId = msg.heroId })
                push('ONCEHERO', { hero = hero })
                return copy(response, { heroId = 9999 })
            end)");
        OpenStars(Own(1011));
        Awaken();
        t.Run(2);
        ASSERT_TRUE(IsOpen("UI_RoleAwakeSuccessWin"));
        EXPECT_EQ(UI_RolePanel::SelectedRole(), Own(1021));
        EXPECT_EQ(Own(1021)->m_guid, 9999);
    }
};
}  // namespace

TEST_F(AwakeTest, HeroGainsStarWithSelectedMaterials) {
    auto ada = Own(1011);
    OpenStars(ada);
    EXPECT_THAT(CheckScreenSizes(t, "Awake"), IsEmpty());
    CallRecorder tips("TopTips", "ShowTopTips");
    Press("UI_RoleAwake", "mQuestBtn");
    EXPECT_THAT(tips.First<int>(), ElementsAre(5228));
    OpenSlot(0);
    SaveScreenshot("AwakeMaterials");
    const std::int64_t first = Offered().front();
    TapOffered(0);
    TapOffered(1);  // ignored, as one hero is enough
    Confirm();
    EXPECT_EQ(TextOf("UI_ItemWithCamp", "m_ItemCount"), "1/1");
    OpenSlot(1);
    EXPECT_THAT(Offered(), testing::Not(testing::Contains(first)));
    const auto offered = Offered();
    TapOffered(0);
    TapOffered(1);
    Confirm();
    SaveScreenshot("AwakeReady");
    const int oldMaxLevel = ada->mRoleMaxLevel();
    const int oldHealth = static_cast<int>(ada->m_attrVals.at(HeroAttrType::Hp));
    Press("UI_RoleAwake", "mQuestBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROSTARUP),
              Format(R"({"heroId":{0},"stuffIdList1":[{1}],"stuffIdList2":[{2},{3}],"stuffIdList3":[]})", ada->m_guid, first,
                     offered[0], offered[1]));
    EXPECT_EQ(ada->m_tabId, 1021);
    ASSERT_TRUE(IsOpen("UI_RoleAwakeSuccessWin"));
    SaveScreenshot("AwakeDone");
    EXPECT_EQ(TextOf("UI_RoleAwakeSuccessWin", "mOldLevelMax"), std::to_string(oldMaxLevel));
    EXPECT_EQ(TextOf("UI_RoleAwakeSuccessWin", "mNowLevelMax"), std::to_string(ada->mRoleMaxLevel()));
    EXPECT_EQ(TextOf("UI_RoleAwakeSuccessWin", "mOldHp"), std::to_string(oldHealth));
    Press("UI_RoleAwakeSuccessWin", "mCloseBtn");
    EXPECT_EQ(TextOf("UI_ItemWithCamp", "m_ItemCount"), "0/1");  // the materials for the next star
}

TEST_F(AwakeTest, TenStarHeroIsReplaced) {
    auto hero = Own(1051);
    OpenStars(hero);
    SaveScreenshot("AwakeFully");
    auto picture = [](int stars) { return TableWrapper<HeroStarData>::Instance->GetData(stars)->Path; };
    EXPECT_NE(picture(10), picture(6)) << "both are shown as a single star, so the pictures should differ";
    CallRecorder tips("TopTips", "ShowTopTips");
    Press("UI_RoleAwake", "mQuestBtn");
    EXPECT_THAT(tips.First<int>(), ElementsAre(5234));
    Press("UI_RoleAwake", "mReplaceBtn");
    EXPECT_THAT(CheckScreenSizes(t, "ReplaceHero"), IsEmpty());
    Press("UI_ReplaceHeroPanel", "mReplaceBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::TENSTARREPLACE), "");
    Press("UI_HeroHeadWithMat", "m_SelectedBtn");
    EXPECT_THAT(CheckScreenSizes(t, "ReplaceMaterials"), IsEmpty());
    const auto offered = Offered();
    TapOffered(0);
    TapOffered(1);
    SaveScreenshot("ReplaceMaterialsChosen");
    Press("UI_FliterHeroAsMatPanel", "mSelectedBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::HeroMatFliterPanel));
    SaveScreenshot("ReplaceReady");
    Press("UI_ReplaceHeroPanel", "mReplaceBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::TENSTARREPLACE),
              Format(R"({"delIdList":[{0},{1}],"heroId":{2}})", offered[0], offered[1], hero->m_guid));
    EXPECT_EQ(hero->m_tabId, 1053);
    EXPECT_THAT(Player().m_HistroyRoleTabIds, testing::Contains(1053)) << "the hero should count as known";
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::HeroReplace));
    SaveScreenshot("Replaced");
    EXPECT_EQ(UI_RolePanel::SelectedRole(), hero);
}

TEST_F(AwakeTest, DefendersAreNoMaterialsEvenWhileArenaIsClosed) {
    constexpr int kClosed = 0;
    OpenStars(Own(1011));
    OpenSlot(0);
    Player().mArenaTeamBaseData.mDefFormationGids = {Offered().front()};
    Player().mArenaTeamBaseData.mCurState = kClosed;
    TapOffered(0);
    EXPECT_TRUE(HasText("This hero defends you in the team arena"));
    Confirm();
    EXPECT_EQ(TextOf("UI_ItemWithCamp", "m_ItemCount"), "0/1");
    OpenSlot(0);
    TapOffered(1);
    Confirm();
    EXPECT_EQ(TextOf("UI_ItemWithCamp", "m_ItemCount"), "1/1");
}

TEST_F(AwakeTest, DefendingAndLockedHeroesCannotBeReplaced) {
    auto hero = Own(1051);
    OpenStars(hero);
    CallRecorder tips("TopTips", "ShowTopTips");
    hero->m_lock = 1;
    Press("UI_RoleAwake", "mReplaceBtn");
    Player().mFormationHeroGuids4CrystalArena.at(0) = hero->m_guid;
    Press("UI_RoleAwake", "mReplaceBtn");
    EXPECT_THAT(tips.First<int>(), ElementsAre(5502, 5501)) << "the message about the defence should come first";
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::HeroReplace));
}

TEST_F(AwakeTest, ReplacementWindowsCloseWhenHeroIsGone) {
    auto hero = Own(1051);
    Open(UIFormConst::HeroReplace, hero);
    Press("UI_HeroHeadWithMat", "m_SelectedBtn");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::HeroMatFliterPanel));
    Player().DelRole(hero->m_guid);
    GameManager::Manager()->TriggerReconnect();
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::HeroMatFliterPanel));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::HeroReplace));
}

TEST_F(AwakeTest, ResponseWithoutOldValuesShowsNewStar) {
    auto ada = Own(1011);
    OpenStars(ada);
    Run("after('HEROSTARUP', function(msg, response) response.attrold = nil end)");
    Awaken();
    ASSERT_TRUE(IsOpen("UI_RoleAwakeSuccessWin"));
    EXPECT_EQ(TextOf("UI_RoleAwakeSuccessWin", "mOldHp"), "0");
    EXPECT_EQ(TextOf("UI_RoleAwakeSuccessWin", "mNewHp"), std::to_string(static_cast<int>(ada->m_attrVals.at(HeroAttrType::Hp))));
}

TEST_F(AwakeTest, HeroReplacedByStarUpStaysSelected) { AwakenAsANewHero(); }

TEST_F(AwakeTest, HeroReplacedByStarUpStaysSelectedWithLateUpdates) {
    DelayUpdates();
    AwakenAsANewHero();
}

TEST_F(AwakeTest, HeroSelectedDuringStarUpStaysInList) {
    auto ada = Own(1011);
    auto other = Own(1051);
    Open(UIFormConst::Role, CampTypeEnum::None, ada, std::vector{ada, other});
    Press("UI_RolePanel", "m_HeroStarToggle");
    DelayRequests("HEROSTARUP", 1.5);
    Awaken();
    Press("UI_RolePanel", "mBehindRoleBtn");
    EXPECT_EQ(UI_RolePanel::SelectedRole(), other);
    t.Run(2);
    EXPECT_EQ(UI_RolePanel::SelectedRole(), ada);
    Press("UI_RoleAwakeSuccessWin", "mCloseBtn");
    Press("UI_RolePanel", "mBehindRoleBtn");
    EXPECT_EQ(UI_RolePanel::SelectedRole(), other);
}
