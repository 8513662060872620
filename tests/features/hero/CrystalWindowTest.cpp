#include "features/hero/crystal/CrystalWindow.h"

#include "platform/base/Format.h"
#include "support/CityTest.h"
#include "ui/refresh/RefreshCrystal.h"

using testing::AnyOf;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
struct CrystalWindowTest : CityTest {
    // Gives the player's first hero a crystal. Its random attribute has the type 8 and the value 5%.
    Shared<S_Role> WithCrystal(int crystal) {
        auto hero = Player().m_Roles.front();
        Run(Format(R"(local hero = find_hero({0})
            hero.crystalId = {1}
            hero.crystalAttrType = 8
            hero.crystalAttrNum = 0.05
            changed(hero))",
                   hero->m_guid, crystal));
        return hero;
    }

    void OpenCrystal(CrystalWinType type, const Shared<S_Role>& hero) {
        Open(UIFormConst::Crystal, static_cast<int>(type), hero);
    }

    std::string TextOf(std::string_view field) { return CityTest::TextOf("UI_CrystalWin", field); }
    bool IsVisible(std::string_view field) { return CityTest::IsVisible("UI_CrystalWin", field); }
};
}  // namespace

TEST_F(CrystalWindowTest, LevelUpKeepsLockedAttribute) {
    auto hero = WithCrystal(9001);
    OpenCrystal(CrystalWinType::LevelUp, hero);
    EXPECT_THAT(CheckScreenSizes(t, "CrystalLevel"), IsEmpty());
    EXPECT_THAT(TextOf("m_CurCrystalVattrDesc"), HasSubstr("+40 Attack\r\n"));
    EXPECT_THAT(TextOf("m_CurCrystalVattrDesc"), HasSubstr("+5% "));
    EXPECT_FALSE(IsVisible("mNewItemObj"));
    for (int i = 0; i < 2; ++i) t.Click(t.Find("UI_CrystalWin", "mLockAttrBtn"));  // a double tap locks it, too
    t.Run(0.5);
    SaveScreenshot("CrystalLocked");
    EXPECT_THAT(TextOf("m_NewCrystalVattrDesc"), HasSubstr("+5% "));
    EXPECT_EQ(TextOf("mNeedDiamondNum"), "20");
    Press("UI_CrystalWin", "mUpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROCRYSTUPEVEL), Format(R"({"heroId":{0},"isLock":1})", hero->m_guid));
    EXPECT_EQ(hero->m_crystalId, 9002);
    EXPECT_EQ(hero->m_crystalAttrType, 8);
    Close(UIFormConst::MsgBox);
    EXPECT_FALSE(IsVisible("mNewItemObj"));  // the window has been reset
}

TEST_F(CrystalWindowTest, SecondPressOnLevelUpIsIgnoredUntilResponse) {
    auto hero = WithCrystal(9001);
    // The hero's new record arrives at once. It removes the waiting overlay and unlocks the attribute.
    DelayResponses("HEROCRYSTUPEVEL", 2);
    OpenCrystal(CrystalWinType::LevelUp, hero);
    Press("UI_CrystalWin", "mLockAttrBtn");
    for (int i = 0; i < 2; ++i) {
        t.Click(t.Find("UI_CrystalWin", "mUpBtn"));
        t.Run(0.5);
    }
    t.Run(4);
    EXPECT_EQ(hero->m_crystalId, 9002);
    EXPECT_EQ(hero->m_crystalAttrType, 8);
}

TEST_F(CrystalWindowTest, ConvertedCrystalIsOfferedAndSaved) {
    auto hero = WithCrystal(9001);
    OpenCrystal(CrystalWinType::Convert, hero);
    EXPECT_THAT(CheckScreenSizes(t, "CrystalConvert"), IsEmpty());
    Press("UI_CrystalWin", "mUpBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROCRYSTCHANGE), Format(R"({"heroId":{0}})", hero->m_guid));
    EXPECT_THAT(TextOf("m_NewCrystalVattrDesc"), HasSubstr("+400 Health\r\n"));
    EXPECT_THAT(CheckScreenSizes(t, "CrystalOffer"), IsEmpty());
    EXPECT_EQ(hero->m_crystalAttrType, 8);
    Press("UI_CrystalWin", "mSaveBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROCRYSTCHANGESURE), Format(R"({"heroId":{0},"crystalId":9101})", hero->m_guid));
    EXPECT_THAT(hero->m_crystalAttrType, AnyOf(2, 4)) << "the additional attribute should be neither health nor armour";
    Close(UIFormConst::MsgBox);
    EXPECT_FALSE(IsVisible("mNewItemObj"));
}

TEST_F(CrystalWindowTest, OfferSurvivesReconnectUnlessAccepted) {
    auto hero = WithCrystal(9001);
    OpenCrystal(CrystalWinType::Convert, hero);
    Press("UI_CrystalWin", "mUpBtn");
    Run("push('HEROLIST', game.HEROLIST())");
    GameManager::Manager()->TriggerReconnect();
    EXPECT_TRUE(IsVisible("mSaveBtn")) << "the offer should stay, as the player has paid for it";
    Run(Format("game.HEROCRYSTCHANGESURE { heroId = {0}, crystalId = 9001 }", hero->m_guid));  // the response is lost
    GameManager::Manager()->TriggerReconnect();
    EXPECT_FALSE(IsVisible("mSaveBtn"));
}

TEST_F(CrystalWindowTest, OfferIsShownOnlyForItsHero) {
    auto hero = WithCrystal(9001);
    auto other = Player().m_Roles.at(1);
    Run(Format("local hero = find_hero({0}) hero.crystalId = 9001 changed(hero)", other->m_guid));
    DelayRequests("HEROCRYSTCHANGE", 3);
    OpenCrystal(CrystalWinType::Convert, hero);
    Press("UI_CrystalWin", "mUpBtn");
    RemoveWaitingOverlay();
    t.Run(0.5);
    Press("UI_CrystalWin", "mCloseBtn");
    OpenCrystal(CrystalWinType::Convert, other);
    t.Run(4);
    EXPECT_FALSE(IsVisible("mSaveBtn")) << "the offer for another hero should not be shown";
}

TEST_F(CrystalWindowTest, CrystalArrivingAfterResponseIsShown) {
    auto hero = WithCrystal(9001);
    DelayUpdates();
    OpenCrystal(CrystalWinType::LevelUp, hero);
    const std::string before = TextOf("m_CurCrystalName");
    Press("UI_CrystalWin", "mUpBtn");
    ASSERT_EQ(hero->m_crystalId, 9002);
    EXPECT_NE(TextOf("m_CurCrystalName"), before);
    Close(UIFormConst::MsgBox);
    Press("UI_CrystalWin", "mLockAttrBtn");
    Run("push('HEROCRYSTUPEVEL', { code = 0, crystalId = 9001 })");  // a late response for another hero
    EXPECT_TRUE(IsVisible("mNewItemObj")) << "the attribute should stay locked";
}

TEST_F(CrystalWindowTest, RecordReceivedUnderOtherWindowIsShown) {
    auto hero = WithCrystal(9001);
    OpenCrystal(CrystalWinType::LevelUp, hero);
    const std::string before = TextOf("m_CurCrystalName");
    Open(UIFormConst::PetPanel);  // hides the window of the crystal
    Run(Format("find_hero({0}).crystalId = 9002 push('HEROLIST', game.HEROLIST())", hero->m_guid));
    Close(UIFormConst::PetPanel);
    EXPECT_NE(TextOf("m_CurCrystalName"), before);
}

TEST_F(CrystalWindowTest, WindowClosesWhenHeroIsGone) {
    auto hero = WithCrystal(9005);  // the highest level
    OpenCrystal(CrystalWinType::LevelUp, hero);
    Press("UI_CrystalWin", "mLockAttrBtn");
    EXPECT_FALSE(IsVisible("mNewItemObj"));
    EXPECT_FALSE(IsVisible("mNeedDiamondObj"));
    GameManager::Manager()->TriggerReconnect();
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Crystal));
    Player().DelRole(hero->m_guid);
    GameManager::Manager()->TriggerReconnect();
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Crystal));
}

TEST_F(CrystalWindowTest, HeroWindowBelowClosesToo) {
    auto hero = WithCrystal(9001);
    Open(UIFormConst::Role, CampTypeEnum::None, hero, std::vector{hero});
    OpenCrystal(CrystalWinType::LevelUp, hero);
    Run("set_player('diamond', 4321)");
    EXPECT_TRUE(HasText("4321"));
    // A late response from before the window was reopened.
    UIManager::RefreshUIForms(UIFormConst::Crystal, {RefreshCrystal::Conversion, 9002, 1, 10.0F});
    EXPECT_FALSE(IsVisible("mSaveBtn"));
    Player().DelRole(hero->m_guid);
    GameManager::Manager()->TriggerReconnect();
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Crystal));
    t.Run(0.3);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Role));
}
