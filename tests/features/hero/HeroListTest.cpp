#include <set>

#include "features/hero/HeroWindow.h"
#include "support/CityTest.h"
#include "ui/cells/UI_HeroHeadGridItem.h"

using testing::Contains;
using testing::Each;
using testing::IsEmpty;
using testing::Not;

namespace {
struct HeroListTest : CityTest {
    HeroListTest() { Open(UIFormConst::Hero); }

    // Returns the heroes in the list.
    std::vector<Shared<S_Role>> Shown() {
        std::vector<Shared<S_Role>> heroes;
        for (const Ref<UI_HeroHeadGridItem>& head : Scenes::All<UI_HeroHeadGridItem>())
            if (head->node().ActiveInScene()) heroes.push_back(head->m_itemInfo);
        return heroes;
    }

    static Ref<UI_HeroHeadGridItem> HeadOf(const Shared<S_Role>& hero) {
        for (const Ref<UI_HeroHeadGridItem>& head : Scenes::All<UI_HeroHeadGridItem>())
            if (head->node().ActiveInScene() && head->m_itemInfo == hero) return head;
        return {};
    }

    // Returns the camp of each hero in the list.
    std::vector<int> Camps() {
        std::vector<int> camps;
        for (const auto& hero : Shown()) camps.push_back(hero->m_heroData->Group);
        return camps;
    }

    void PressCamp(int camp) { Press("UI_HeroTogBtn", "m_TogBtn", camp - 1); }
    void PressTab(int tab) { Press("UI_HeroTagBtn", "mBtn", tab); }
    std::string Title() { return t.Find<Text>("UI_HeroPanel", "m_TitleDesc")->text; }
};
}  // namespace

TEST_F(HeroListTest, HeroesAreFilteredAndSorted) {
    SaveScreenshot("HeroList");
    EXPECT_TRUE(HasText(std::to_string(Player().m_Roles.size()) + "/" + std::to_string(Player().m_playerBagCellCountMax())));
    PressCamp(3);
    EXPECT_THAT(Camps(), testing::AllOf(Not(IsEmpty()), Each(3)));
    PressCamp(2);  // replaces the first filter
    EXPECT_THAT(Camps(), testing::AllOf(Not(IsEmpty()), Each(2)));
    PressCamp(2);  // removes the filter
    EXPECT_THAT(Camps(), Contains(3));

    Press("UI_HeroPanel", "m_SortBtn");
    SaveScreenshot("HeroListSort");
    Press("UI_HeroPanel", "m_SortObjlv");
    std::vector<int> levels;
    for (const auto& hero : Shown()) levels.push_back(hero->m_roleLevel);
    EXPECT_TRUE(std::ranges::is_sorted(levels, std::greater()));
    EXPECT_FALSE(t.Find<Node>("UI_HeroPanel", "m_SortChildRoot")->ActiveInScene());
}

TEST_F(HeroListTest, OtherTabShowsAllHeroesOfOneCamp) {
    PressTab(1);
    SaveScreenshot("HeroCollection");
    EXPECT_EQ(Title(), "All heroes");
    EXPECT_THAT(Camps(), Each(1));
    for (const auto& hero : Shown()) EXPECT_EQ(hero->m_guid, 0);
    PressCamp(5);
    EXPECT_THAT(Camps(), Each(5));
    PressCamp(5);  // selects the first camp, as this page never shows all camps
    EXPECT_THAT(Camps(), Each(1));
    PressTab(0);
    EXPECT_EQ(Title(), "My heroes");
    EXPECT_THAT(Camps(), Contains(2));
}

TEST_F(HeroListTest, FormerHeroesStayKnown) {
    const auto isKnown = [](int kind) { return std::ranges::count(Player().m_HistroyRoleTabIds, kind) == 1; };
    ASSERT_TRUE(isKnown(1006));
    Run("game.DECOMPOSEHERO { heroIdList = { find(heroes, 'tabId', 1006).heroId } }");
    Run("push('HISTORYHEROIDLIST', game.HISTORYHEROIDLIST())");  // as after the next login
    EXPECT_TRUE(isKnown(1006));
    ASSERT_FALSE(isKnown(2005));
    Run("add_item(42005, 100) game.FRAGMENTTOHERO { tabId = 42005, num = 1 }");
    EXPECT_TRUE(isKnown(2005));
}

TEST_F(HeroListTest, HeroWindowPagesThroughListItWasOpenedFrom) {
    constexpr int kAllCamps = 0;
    for (int camp : {kAllCamps, 2}) {
        if (camp != kAllCamps) PressCamp(camp);
        const auto isListed = [&](const auto& hero) { return camp == kAllCamps || hero->m_heroData->Group == camp; };
        const auto listed = std::ranges::count_if(Player().m_Roles, isListed);
        Press("UI_HeroHeadGridItem", "m_SelectedBtn");
        std::set<std::int64_t> seen{UI_RolePanel::SelectedRole()->m_guid};
        while (IsVisible("UI_RolePanel", "mBehindRoleBtn")) {
            Press("UI_RolePanel", "mBehindRoleBtn");
            seen.insert(UI_RolePanel::SelectedRole()->m_guid);
        }
        EXPECT_EQ(std::ssize(seen), listed);
        Press("UI_RolePanel", "mCloseBtn");
    }
}

TEST_F(HeroListTest, ListShowsNewLevelAndKeepsFilter) {
    PressCamp(1);
    auto ada = Player().GetRole(9001);
    const int level = ada->m_roleLevel;
    t.Click(HeadOf(ada)->m_SelectedBtn);
    t.Run(1);
    Press("UI_HeroAttrWin", "m_LevelUpBtn");
    Press("UI_RolePanel", "mCloseBtn");
    EXPECT_THAT(t.Texts(HeadOf(ada)->node()), Contains(std::to_string(level + 1)));
    EXPECT_THAT(Camps(), Each(1));
}

TEST_F(HeroListTest, OpenListShowsAddedAndRemovedHeroes) {
    PressCamp(1);
    const auto gone = Shown().front();
    const auto before = Shown().size();
    Run("push('DELETEHERO', { heroId = " + std::to_string(gone->m_guid) + " })");
    EXPECT_THAT(Shown(), Not(Contains(gone)));
    Run("gain_hero(1004) gain_hero(1005)");
    EXPECT_EQ(Shown().size(), before + 1);
}

TEST_F(HeroListTest, LateLevelUpIsShownInList) {
    PressCamp(1);
    auto ada = Player().GetRole(9001);
    const int level = ada->m_roleLevel;
    DelayRequests("HEROLEVELUP", 2);
    t.Click(HeadOf(ada)->m_SelectedBtn);
    t.Run(1);
    Press("UI_HeroAttrWin", "m_LevelUpBtn");
    Press("UI_RolePanel", "mCloseBtn");
    t.Run(3);
    ASSERT_EQ(ada->m_roleLevel, level + 1);
    EXPECT_THAT(t.Texts(HeadOf(ada)->node()), Contains(std::to_string(level + 1)));
}

TEST_F(HeroListTest, EmptyCampShowsMessage) {
    std::erase_if(Player().m_Roles, [](const auto& hero) { return hero->m_heroData->Group == 6; });
    PressCamp(6);
    EXPECT_THAT(Shown(), IsEmpty());
    EXPECT_TRUE(t.Find<Node>("UI_HeroPanel", "m_NoHeadTipObj")->ActiveInScene());
}

TEST_F(HeroListTest, SlotPriceRisesWithEachPurchase) {
    GameConfigData::HeroBagCost = 50;
    GameConfigData::HeroBagAddCost = 10;
    GameConfigData::MaxCostBuyCellPrice = 100;
    const int slots = Player().m_playerBagCellCountMax();
    PressCamp(3);
    Press("UI_HeroPanel", "m_AddGridBtn");
    EXPECT_TRUE(HasText("Buy room for 5 more heroes for 50 diamonds?"));
    Press("MsgBox", "m_OkBtn");
    EXPECT_NE(Sent(GAME_MSG_ID::BUYHEROBAGPOS), "");
    t.Run(1);
    EXPECT_TRUE(HasText(std::to_string(Player().m_Roles.size()) + "/" + std::to_string(slots + 5)));  // counts all heroes
    Player().m_playerNumforBagBuy = 10;
    Press("UI_HeroPanel", "m_AddGridBtn");
    EXPECT_TRUE(HasText("Buy room for 5 more heroes for 100 diamonds?"));
}

TEST_F(HeroListTest, ListIsCompleteAfterReconnect) {
    PressCamp(2);
    const auto before = Shown();
    Run("push('HEROLIST', game.HEROLIST())");
    GameManager::Manager()->TriggerReconnect();
    EXPECT_NE(Shown(), before);  // the same heroes with new records
    EXPECT_THAT(Camps(), Each(2));
    EXPECT_EQ(Shown().size(), before.size());
}
