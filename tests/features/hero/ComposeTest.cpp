#include "platform/base/Format.h"
#include "support/CityTest.h"
#include "ui/cells/UI_RoleHeadItem.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// Hero 1102 with five stars is composed of two heroes of its own kind, and one with four stars from each of two other camps.
struct ComposeTest : CityTest {
    void SetUp() override { Open(UIFormConst::HeroCompoundPanel); }

    Ref<Node> Head(std::int64_t id) {  // finds a hero in the lists by table id or guid
        const Ref<Component> window = t.Find("UI_HeroCompoundPanel");
        for (const auto& head : window->node().Below<UI_RoleHeadItem>())
            if (head->heroTabeid == id || head->HeroComGuid == id) return head->m_SelectedBtn->node();
        return {};
    }

    void Tap(std::int64_t id) {
        t.Click(Head(id));
        t.Run(0.3);
    }

    // Returns the guids of the player's heroes of one kind.
    std::vector<std::int64_t> Owned(int tabId) {
        std::vector<std::int64_t> guids;
        for (const auto& hero : Player().m_Roles)
            if (hero->m_tabId == tabId) guids.push_back(hero->m_guid);
        return guids;
    }

    void OpenSlot(int slot) {
        t.Click(t.Find<UI_RoleHeadItem>("UI_HeroCompoundPanel", "heroGrid[" + std::to_string(slot) + "]")->m_SelectedBtn);
        t.Run(0.3);
    }

    void Choose(int slot, std::int64_t guid) {
        OpenSlot(slot);
        Tap(guid);
        Press("UI_HeroCompoundPanel", "m_SelectMaterialsOk");
    }
};
}  // namespace

TEST_F(ComposeTest, HeroIsComposedFromFourSlots) {
    EXPECT_THAT(CheckScreenSizes(t, "Compose"), IsEmpty());
    const auto own = Owned(1002);
    ASSERT_GE(own.size(), 2U);
    const std::int64_t ofSecondCamp = Owned(2002).front();
    const std::int64_t ofThirdCamp = Owned(3001).front();
    Tap(1102);
    t.Run(1);
    SaveScreenshot("ComposeChosen");
    Press("UI_HeroCompoundPanel", "m_FastIntoBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSEHERO), "");  // not sent while slots are empty
    OpenSlot(0);
    SaveScreenshot("ComposeMaterials");
    Press("UI_HeroCompoundPanel", "m_CancelBtn");
    Choose(0, own[0]);
    Choose(1, own[1]);
    Choose(2, ofSecondCamp);
    Choose(3, ofThirdCamp);
    SaveScreenshot("ComposeReady");
    Press("UI_HeroCompoundPanel", "m_FastIntoBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSEHERO),
              Format(R"({"tabId":1102,"masterId":{0},"attachId":[{1}],"specifyId":[{2}],"randomId":[{3}]})", own[0], own[1],
                     ofSecondCamp, ofThirdCamp));
    EXPECT_EQ(Owned(1102).size(), 1U);
    EXPECT_THAT(Owned(1002), testing::SizeIs(own.size() - 2));
    EXPECT_FALSE(t.Find<Node>("UI_HeroCompoundPanel", "m_LeftUIObj")->ActiveInScene());
}

TEST_F(ComposeTest, UsedMaterialsAreNotCountedAgainWithLateUpdates) {
    DelayUpdates();
    const auto own = Owned(1002);
    const std::vector<std::int64_t> materials{own[0], own[1], Owned(2002).front(), Owned(3001).front()};
    Tap(1102);
    for (int slot = 0; slot < 4; ++slot) Choose(slot, materials[static_cast<std::size_t>(slot)]);
    for (const auto& hero : Player().m_Roles) {  // locks all others, so that nothing else can be composed
        const bool isMaterial = std::ranges::count(materials, hero->m_guid) > 0;
        hero->m_lock = isMaterial ? 0 : 1;
    }
    const Ref<Node> redPoint = t.Find<Node>("UI_HeroCompoundPanel", "m_CampRedPointList[0]");
    ASSERT_TRUE(redPoint->Active());
    Press("UI_HeroCompoundPanel", "m_FastIntoBtn");
    EXPECT_FALSE(redPoint->Active());
}

TEST_F(ComposeTest, LateResponseKeepsNewSelection) {
    DelayRequests("COMPOSEHERO", 3);
    const auto own = Owned(1002);
    Tap(1102);
    Choose(0, own[0]);
    Choose(1, own[1]);
    Choose(2, Owned(2002).front());
    Choose(3, Owned(3001).front());
    Press("UI_HeroCompoundPanel", "m_FastIntoBtn");
    RemoveWaitingOverlay();
    t.Run(0.5);
    Tap(1011);
    t.Run(4);
    ASSERT_EQ(Owned(1102).size(), 1U);
    EXPECT_TRUE(t.Find<Node>("UI_HeroCompoundPanel", "m_LeftUIObj")->ActiveInScene());
}

TEST_F(ComposeTest, MaterialsAreUsedOnceAndNeverIfProtected) {
    const auto own = Owned(1002);
    Tap(1102);
    Choose(0, own[0]);
    OpenSlot(1);
    EXPECT_FALSE(Head(own[0]));
    Player().GetRole(own[1])->m_lock = 1;  // its cell does not show this yet
    CallRecorder tips("TopTips", "ShowTopTips");
    Tap(own[1]);
    EXPECT_THAT(tips.First<int>(), ElementsAre(1194));
    Press("UI_HeroCompoundPanel", "m_SelectMaterialsOk");
    Press("UI_HeroCompoundPanel", "m_FastIntoBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::COMPOSEHERO), "");
}

TEST_F(ComposeTest, ProtectedHeroesCauseNoRedPoint) {
    const char* redPoints[] = {"m_CampRedPointList[0]", "m_RedPointList[0]"};  // of the camp and of the first slot
    Tap(1102);
    for (const char* point : redPoints) EXPECT_TRUE(IsVisible("UI_HeroCompoundPanel", point)) << point;
    for (const auto& hero : Player().m_Roles) hero->m_lock = 1;
    GameManager::Manager()->TriggerReconnect();
    for (const char* point : redPoints) EXPECT_FALSE(IsVisible("UI_HeroCompoundPanel", point)) << point;
}

TEST_F(ComposeTest, GoneAndLockedHeroesLeaveSlotsWhenWindowReappears) {
    const auto own = Owned(1002);
    Tap(1102);
    Choose(0, own[0]);
    Choose(1, own[1]);
    const auto filledSlots = [&] {
        const auto texts = t.Texts();
        return std::ranges::count_if(texts, [](const std::string& text) { return text.find("1/1") != text.npos; });
    };
    EXPECT_EQ(filledSlots(), 2);
    auto window = UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::HeroCompoundPanel));
    window->Hiding();
    Player().DelRole(own[0]);
    Player().GetRole(own[1])->m_lock = 1;
    window->Display();
    EXPECT_EQ(filledSlots(), 0);
}
