#include "features/hero/decompose/DecomposeWindow.h"

#include "core/Global.h"
#include "core/ObjectPool.h"
#include "core/json/JsonExt.h"
#include "core/json/JsonLists.h"
#include "features/hero/HeroGains.h"
#include "platform/base/Format.h"
#include "support/CityTest.h"
#include "ui/cells/UI_RoleHeadItem.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct DecomposeTest : CityTest {
    void OpenWindow() { Open(UIFormConst::HeroDecomposePanel); }
    std::vector<Ref<UI_RoleHeadItem>> Heads() { return t.Find("UI_HeroDecomposePanel")->node().Below<UI_RoleHeadItem>(); }

    void Tap(std::size_t index) {
        t.Click(Heads().at(index)->m_SelectedBtn);
        t.Run(0.3);
    }

    std::vector<std::int64_t> Marked() {
        std::vector<std::int64_t> guids;
        for (const auto& head : Heads())
            if (head->m_Mask->node().ActiveInScene()) guids.push_back(head->mItemInfo()->m_guid);
        return guids;
    }

    // Returns the heroes in the last request.
    std::vector<std::int64_t> SentGuids() {
        const JsonDoc request = ParseJson(Sent(GAME_MSG_ID::DECOMPOSEHERO));
        return ReadList<std::int64_t>((*request)["heroIdList"]);
    }

    std::string Count() { return t.Find<Text>("UI_HeroDecomposePanel", "m_CurrentHeroCount")->text; }
    void PressOn(std::string_view field) { Press("UI_HeroDecomposePanel", field); }

    void PressDecompose() {  // and confirms it, if necessary
        PressOn("m_HeroDecBtn");
        if (UIManager::isUIActive(UIFormConst::MsgBox)) Press("MsgBox", "m_OkBtn");
    }
};

// Makes a hero of a kind that exists only in the test.
Shared<S_Role> Hero(std::int64_t guid, int stars, int level = 1) {
    auto kind = std::make_shared<HeroData>();
    kind->Star = stars;
    auto hero = NewRecord<S_Role>();
    hero->m_guid = guid;
    hero->m_roleLevel = level;
    hero->m_heroData = Ptr<const HeroData>(std::shared_ptr<const HeroData>(kind));
    return hero;
}
}  // namespace

TEST_F(DecomposeTest, MarkedHeroesAreSentOnceEach) {
    OpenWindow();
    EXPECT_THAT(CheckScreenSizes(t, "Decompose"), IsEmpty());
    const auto owned = Player().m_Roles.size();
    EXPECT_EQ(Count(), "0/" + std::to_string(owned));
    Tap(0);  // selects a hero with few stars before the quick selection
    Tap(8);
    PressOn("m_FastIntoBtn");
    PressOn("m_FastIntoBtn");
    const auto marked = Marked();
    EXPECT_GT(marked.size(), 2U);
    EXPECT_EQ(Count(), Format("{0}/{1}", static_cast<int>(marked.size()), static_cast<int>(owned)));
    PressOn("m_PreviewBtn");
    SaveScreenshot("DecomposePreview");
    PressOn("m_PreviewOkBtn");
    PressDecompose();
    EXPECT_THAT(SentGuids(), testing::UnorderedElementsAreArray(marked));
    EXPECT_EQ(Player().m_Roles.size(), owned - marked.size());
    SaveScreenshot("Decomposed");
    PressOn("m_GetItemOKBtn");
    EXPECT_EQ(Count(), "0/" + std::to_string(owned - marked.size()));
    EXPECT_THAT(Marked(), IsEmpty());
}

TEST_F(DecomposeTest, HeroRemovedAfterResponseLeavesList) {
    DelayUpdates();
    OpenWindow();
    const auto owned = Player().m_Roles.size();
    Tap(0);
    PressDecompose();
    t.Run(1);
    EXPECT_EQ(Count(), "0/" + std::to_string(owned - 1));
}

TEST_F(DecomposeTest, PreviewMatchesReceivedItems) {
    Run(R"(for _, hero in ipairs(heroes) do
            hero.level = 30
            hero.gradeLevel = 1
            hero.crystalId = 9003
            hero.equipList[1] = 20101
        end
        push('HEROLIST', game.HEROLIST()))");
    OpenWindow();
    for (std::size_t index : {0, 1, 8}) Tap(index);
    std::vector<Shared<S_Role>> chosen;
    for (std::int64_t guid : Marked()) chosen.push_back(Player().GetRole(guid));
    ASSERT_EQ(chosen.size(), 3U);
    std::map<int, int> expected;  // amounts by item id
    for (const auto& row : GetDecHeroGetItem(chosen)) expected[row.m_tableId] += row.Num;
    PressDecompose();
    std::map<int, int> received;
    for (const auto& item : DecomposeHero::m_itemlist) received[item.m_TabId] += item.m_Num;
    EXPECT_EQ(received, expected);
    EXPECT_THAT(received, testing::SizeIs(testing::Ge(6U)));
}

TEST_F(DecomposeTest, TapDeselectsHeroAndNeverSelectsProtectedOne) {
    OpenWindow();
    PressOn("m_FastIntoBtn");
    const auto marked = Marked();
    Tap(0);
    EXPECT_EQ(Marked().size(), marked.size() - 1);
    auto other = Heads().at(6)->mItemInfo();
    other->m_lock = 1;  // its cell does not show this yet
    CallRecorder tips("TopTips", "ShowTopTips");
    Tap(6);
    EXPECT_THAT(tips.First<int>(), ElementsAre(1194));
    EXPECT_THAT(Marked(), testing::Not(testing::Contains(other->m_guid)));
    Run("push('HEROLIST', game.HEROLIST())");
    GameManager::Manager()->TriggerReconnect();
    EXPECT_THAT(Marked(), IsEmpty());
    EXPECT_FALSE(t.Find<Node>("UI_HeroDecomposePanel", "m_GetItemObj")->ActiveInScene());
}

TEST_F(DecomposeTest, NoRequestWithoutHeroesOrWithAllOfThem) {
    OpenWindow();
    CallRecorder tips("TopTips", "ShowTopTips");
    PressOn("m_HeroDecBtn");
    EXPECT_THAT(tips.First<std::string>(), ElementsAre("Choose the heroes to release first"));
    Player().m_Roles.resize(1);
    GameManager::Manager()->TriggerReconnect();
    Tap(0);
    PressOn("m_HeroDecBtn");
    EXPECT_EQ(Sent(GAME_MSG_ID::DECOMPOSEHERO), "");
}

TEST_F(DecomposeTest, FiltersRestrictList) {
    OpenWindow();
    const auto stars = [&] {
        std::set<int> all;
        for (const auto& head : Heads()) all.insert(head->mItemInfo()->m_heroData->MaxStar);
        return all;
    };
    const auto camps = [&] {
        std::set<int> all;
        for (const auto& head : Heads()) all.insert(head->mItemInfo()->m_heroData->Group);
        return all;
    };
    Press("UI_HeroTogBtn", "m_TogBtn", 2);
    EXPECT_THAT(camps(), ElementsAre(3));
    Press("UI_HeroTogBtn", "m_TogBtn", 2);
    EXPECT_GT(camps().size(), 3U);
    PressOn("m_ChooseBtn");
    SaveScreenshot("DecomposeFilter");
    PressOn("mStar4");
    EXPECT_THAT(stars(), ElementsAre(4));
    PressOn("mRenleiTog");
    EXPECT_THAT(camps(), ElementsAre(1));
    EXPECT_THAT(stars(), ElementsAre(4));
}

TEST_F(DecomposeTest, QuickSelectionAccumulatesCampByCamp) {
    Run("for i = 1, 3 do gain_hero(2006) end");
    OpenWindow();
    CallRecorder tips("TopTips", "ShowTopTips");
    std::size_t chosen = 0;
    for (int camp : {0, 1}) {
        Press("UI_HeroTogBtn", "m_TogBtn", camp);
        PressOn("m_FastIntoBtn");
        EXPECT_GT(std::stoul(Count()), chosen) << "nothing was selected in camp " << camp + 1;
        chosen = std::stoul(Count());
    }
    EXPECT_THAT(tips.First<int>(), IsEmpty());
    PressOn("m_FastIntoBtn");
    EXPECT_THAT(tips.First<int>(), ElementsAre(1048));
    EXPECT_EQ(std::stoul(Count()), chosen);
}

TEST_F(DecomposeTest, SelectionSurvivesOtherWindowExceptGoneAndLockedHeroes) {
    OpenWindow();
    for (std::size_t index : {0, 1, 8}) Tap(index);
    const auto marked = Marked();
    ASSERT_EQ(marked.size(), 3U);
    auto window = UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::HeroDecomposePanel));
    window->Hiding();
    Player().DelRole(marked[0]);
    Player().GetRole(marked[1])->m_lock = 1;
    window->Display();
    EXPECT_THAT(Marked(), ElementsAre(marked[2]));
    EXPECT_EQ(Count(), "1/" + std::to_string(Player().m_Roles.size()));
    Run("add_item(6, 1000000)");  // bought in a shop in front of the window
    EXPECT_EQ(t.Find<Text>("UI_HeroDecomposePanel", "m_CostNum1")->text, Global::SetCurrencyShow(Player().GetItemCount(6)));
    EXPECT_THAT(Marked(), ElementsAre(marked[2]));
}

// ---- Rules
struct QuickChoice {
    std::vector<int> stars;  // the stars of all visible heroes; negative if the hero is locked
    std::vector<std::int64_t> taken;  // expected selection, as positions from 1 on
};

struct QuickSelectionTest : CityTest, testing::WithParamInterface<QuickChoice> {};

TEST_P(QuickSelectionTest, SelectsHeroesWithFewestStars) {
    std::vector<Shared<S_Role>> shown;
    for (int star : GetParam().stars) {
        shown.push_back(Hero(std::ssize(shown) + 1, std::abs(star)));
        shown.back()->m_lock = star < 0;
    }
    EXPECT_EQ(GetMeetConditionsHeroId(shown), GetParam().taken);
}
INSTANTIATE_TEST_SUITE_P(Stars, QuickSelectionTest,
                         testing::Values(QuickChoice{{1, 2, 3, 3}, {1, 2}}, QuickChoice{{3, 3, 4}, {1, 2}},
                                         QuickChoice{{-2, 4, 4}, {}}, QuickChoice{{10, 10}, {1, 2}}, QuickChoice{{}, {}}));

TEST_F(DecomposeTest, SpentItemsArePartlyRefunded) {
    GameConfigData::herobackper = 50;
    auto hero = Hero(1, 3, 3);  // at level 3
    auto other = Hero(2, 3);  // at level 1
    for (const auto& each : {hero, other}) each->m_equipDic[enumWearEquipPosType::Weapon] = 20101;
    hero->m_equipDic[enumWearEquipPosType::Armor] = 999999;  // an item that is not in the tables
    const auto rows = GetDecHeroGetItem(std::array{hero, other});
    ASSERT_GE(rows.size(), 2U);
    EXPECT_EQ(rows[0].m_tableId, 20101);
    EXPECT_EQ(rows[0].Num, 2);
    int spent = 0;
    for (int level : {1, 2, 3, 1}) spent += TableWrapper<HeroExpData>::Instance->GetData(level)->ItemNum;
    EXPECT_EQ(rows[1].m_tableId, 6);
    EXPECT_EQ(rows[1].Num, spent / 2);
    hero->m_roleLevel = INT32_MAX;  // an absurd level from a server must not cause a loop over all levels
    EXPECT_GT(GetDecHeroGetItem(std::array{hero}).at(1).Num, spent / 2);
}
