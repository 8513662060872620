#include "data/PlayerData.h"
#include "platform/base/Format.h"
#include "platform/render/Material.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "support/MethodStub.h"
#include "support/WidgetTest.h"
#include "ui/cells/UI_HeroHeadWithMat.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/cells/UI_Team3v3MemberHead.h"

using testing::ElementsAre;

namespace {
struct HeroHeadsTest : WindowTest {
    HeroHeadsTest() { UIManager::GetInstance()->m_transPopUp->SetActive(false); }  // hides the main window's substitute

    template <class Cell>
    Ref<Cell> Make(const std::string& name, Vec2 at = {}) {
        auto load = LoadManager::LoadAsset<Template>("Assets/Prefabs/UI/Common/" + name + ".prefab");
        t.Until([&] { return load.Done(); });
        Ref<Cell> cell = load.Result()->Make(UIManager::GetInstance()->m_transGuid)->Get<Cell>();
        cell->layout().at = at;
        t.Step();
        return cell;
    }

    Shared<S_Role> Own(int kind, std::int64_t guid) {
        Shared<S_Role> role = Player().CreateRole(kind, 7, 0, false);
        role->m_guid = guid;
        Player().AddRole(role);
        return role;
    }

    static PlayerData& Player() { return *GameManager::PlayerData(); }
};
}  // namespace

TEST_F(HeroHeadsTest, StarsAreCentredForEveryCount) {
    Ref<UI_RoleHeadItem> head = Make<UI_RoleHeadItem>("RoleHead");
    auto shown = [&](const std::string& field) {
        std::vector<float> places;
        for (int i = 0; i < (field == "m_StarRed" ? 4 : 5); ++i) {
            Ref<Node> star = t.Find<Node>("UI_RoleHeadItem", Format("{0}[{1}]", field, i));
            if (star->Active()) places.push_back(star->LocalPos().x);
        }
        return places;
    };

    struct Case {
        int stars;
        std::vector<float> yellow, red;
    };

    for (const Case& c : std::initializer_list<Case>{{-1, {}, {}},
                                                     {0, {}, {}},
                                                     {2, {13, -13}, {}},
                                                     {5, {50, 25, 0, -25, -50}, {}},
                                                     {6, {}, {0}},
                                                     {7, {}, {16, -14}},
                                                     {9, {}, {44.8F, 14.8F, -15.2F, -45.2F}},
                                                     {12, {}, {}}}) {
        head->SetStars(c.stars);
        EXPECT_THAT(shown("m_YellowStars"), testing::Pointwise(testing::FloatNear(0.01F), c.yellow)) << c.stars;
        EXPECT_THAT(shown("m_StarRed"), testing::Pointwise(testing::FloatNear(0.01F), c.red)) << c.stars;
        EXPECT_EQ(t.Find<Node>("UI_RoleHeadItem", "m_StarTop")->Active(), c.stars >= 10) << c.stars;
    }
}

TEST_F(HeroHeadsTest, HeroesSelectedByAWindowAreDimmedWhileItExists) {
    Ref<UI_RoleHeadItem> head = Make<UI_RoleHeadItem>("RoleHead");
    Shared<S_Role> ada = Own(1001, 11);
    Ref<Node> window = Node::Make("Window");
    HeroSelection::forDecompose = {window, [](std::int64_t guid) { return guid == 11; }};
    HeroSelection::forPubTask = {window, [](std::int64_t) { return false; }};
    HeroSelection::forCompose = {window, [](std::int64_t guid) { return guid == 11; }};
    HeroSelection::composeTarget = {window, [](int kind) { return kind == 2001; }};
    auto dimmed = [&] { return head->m_Mask->node().Active(); };

    head->SetItemUI(ada, enumHeroHeadType::HeroDecompose);
    EXPECT_TRUE(dimmed() && head->m_IsSelect);
    head->SetItemUI(ada, enumHeroHeadType::Replacement);
    EXPECT_FALSE(dimmed());
    head->SetItemUI(ada, enumHeroHeadType::DrunkeryHeroList);
    EXPECT_FALSE(dimmed() || ada->m_IsSelect);
    Player().m_PubTaskAllFormationHero = {11};
    head->SetItemUI(ada, enumHeroHeadType::DrunkeryHeroList);
    EXPECT_TRUE(dimmed() && ada->m_IsSelect);
    head->SetHeadUI(ada, ada->m_heroData, 30);
    EXPECT_TRUE(!dimmed() && ada->m_IsSelect);
    head->SetHeroComHead(11, 2);
    EXPECT_TRUE(dimmed() && head->m_IsSelect);
    head->SetHeroHead(2001, 0);
    EXPECT_TRUE(dimmed());
    window->Destroy();
    head->SetHeroHead(2001, 0);
    EXPECT_FALSE(dimmed());
    head->SetItemUI(ada, enumHeroHeadType::HeroDecompose);
    EXPECT_FALSE(dimmed());
}

TEST_F(HeroHeadsTest, LockedHeroExplainsWhyWhenClicked) {
    Ref<UI_RoleHeadItem> head = Make<UI_RoleHeadItem>("RoleHead");
    Shared<S_Role> ada = Own(1001, 11);
    PlayerData& player = Player();
    player.mArenaTeamBaseData.mDefFormationGids = player.mFormationHeroGuids4CrystalArena = {0, 11};
    player.mArenaTeamBaseData.mCurState = 1;
    ada->m_lock = 1;
    CallRecorder tips("TopTips", "ShowTopTips");
    auto touch = [&] {
        head->SetItemUI(ada, enumHeroHeadType::Replacement);
        if (head->m_Lock->node().Active()) t.Click(head->m_LockBtn);
    };
    touch();
    ada->m_lock = 0;
    touch();
    player.mFormationHeroGuids4CrystalArena = {0};
    touch();
    EXPECT_THAT(tips.First<int>(), ElementsAre(1194, 1195, 1196));
    player.mArenaTeamBaseData.mCurState = 0;
    touch();
    ada->m_guid = 0;  // not a player's hero: must not match the empty positions of a team
    touch();
    EXPECT_EQ(tips.calls.size(), 3U);
}

TEST_F(HeroHeadsTest, ClickNotifiesEachListenerOnce) {
    Ref<UI_RoleHeadItem> head = Make<UI_RoleHeadItem>("RoleHead");
    head->Init();
    head->Init();
    std::string calls;
    head->OnSelectedItem = {t.Find("UI_RoleHeadItem"),
                            [&](const Shared<S_Role>& role) { calls += std::to_string(role->m_guid) + " "; }};
    head->OnSelectedHeroObj = {t.Find("UI_RoleHeadItem"),
                               [&](int kind, const Ref<Node>&) { calls += std::to_string(kind) + " "; }};
    head->SetHeroHead(2001, 0);
    head->SetItemUI(Own(1001, 11), enumHeroHeadType::None);
    t.Click(head->m_SelectedBtn);
    EXPECT_EQ(calls, "2001 11 ");
}

TEST_F(HeroHeadsTest, MaterialIsGreyUntilEnoughAreSelected) {
    auto grey = [&](const char* of, const char* field) { return t.Find<Image>(of, field)->material->Grey(); };
    Ref<UI_HeroHeadWithMat> wanted = Make<UI_HeroHeadWithMat>("HeroHeadWithMat", {70, 0});
    wanted->SetItemData(0, 2, 3, 0, 4);
    t.Run(0.3);
    EXPECT_EQ(t.Find<Text>("UI_HeroHeadWithMat", "mNum")->text, "0/2");
    EXPECT_FALSE(t.Find<Node>("UI_HeroHeadWithMat", "mCarrerObj")->Active());
    EXPECT_TRUE(grey("UI_HeroHeadWithMat", "mHeadIcon"));
    EXPECT_GT(t.Find<GroupAlpha>("UI_HeroHeadWithMat", "mbling")->alpha, 0);
    wanted->mSelectedHeroes = {11, 12};
    wanted->SetSelctedNum();
    t.Run(0.3);
    EXPECT_FALSE(grey("UI_HeroHeadWithMat", "mHeadIcon"));
    EXPECT_EQ(t.Find<GroupAlpha>("UI_HeroHeadWithMat", "mbling")->alpha, 0);
    wanted->SetItemData(999999, 1, 3, 1, 4);  // an unknown hero: the text stays
    EXPECT_EQ(wanted->mStarNum, 0);
    EXPECT_EQ(t.Find<Text>("UI_HeroHeadWithMat", "mNum")->text, "2/2");
}

TEST_F(HeroHeadsTest, HeadVariantsHaveNoLayoutFaults) {
    float x = -490;
    auto next = [&] { return Make<UI_RoleHeadItem>("RoleHead", {x += 140, 80}); };
    next()->SetItemUI(Own(1001, 11), enumHeroHeadType::None);
    next()->SetHeroHead(2001, 0);
    next()->SetHeroHead(1011, 7);
    next()->SetDungeonHeadUI(4001, 33, 1);
    Own(3001, 12)->m_lock = 1;
    next()->SetHeroComHead(12, 0);
    const HeroFormulaData::NeedItemData any{.Group = 3, .HeroId = -1, .Star = 10, .Number = 2};
    next()->SetCostHeroHead(0, &any);
    Make<UI_HeroHeadWithMat>("HeroHeadWithMat", {-350, -80})->SetItemData(1001, 2, 0, 0, 0);
    Look("HeroHeads");
}

TEST_F(HeroHeadsTest, ConcealedTeamMemberShowsOnlyAMark) {
    Ref<UI_Team3v3MemberHead> hero = Make<UI_Team3v3MemberHead>("MemberHead", {-100, 0});
    Ref<UI_Team3v3PetHead> pet = Make<UI_Team3v3PetHead>("PetHead", {100, 0});
    auto sees = [&](const char* ofClass, const char* field) { return t.Find<Node>(ofClass, field)->Active(); };

    struct Case {
        int hero, pet;
        bool concealed, seen;
    };

    for (const Case& c :
         {Case{1001, 1, false, true}, Case{0, 0, true, false}, Case{0, 999, false, false}, Case{0, 1, true, false}}) {
        SCOPED_TRACE(c.pet);
        hero->SetItemUI(c.hero, 7, c.concealed);
        pet->SetPetHead(c.pet, c.concealed);
        EXPECT_EQ(sees("UI_Team3v3MemberHead", "mChildRoot"), c.seen);
        EXPECT_EQ(sees("UI_Team3v3MemberHead", "mSignal"), c.concealed);
        EXPECT_EQ(sees("UI_Team3v3PetHead", "mSelfObj"), c.seen);
        EXPECT_EQ(sees("UI_Team3v3PetHead", "mSignalIcon"), c.concealed);
        if (c.seen) {
            t.Run(0.5);
            SaveScreenshot("MemberHeads");
        }
    }
}
