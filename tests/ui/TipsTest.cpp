#include "core/SoundManager.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/main/MainScene.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "support/WidgetTest.h"
#include "ui/boxes/EventMask.h"
#include "ui/cells/ItemCells.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/cells/UI_PlayerFormationCell.h"
#include "ui/tips/CompareItemsTips.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TipForGetAwards.h"

using testing::Contains;
using testing::HasSubstr;

namespace {
struct TipsTest : WindowTest {
    std::string TextOf(const char* field) { return t.Find<Text>("DetailsTips", field)->text; }

    template <class Cell>
    Ref<Cell> Make(const std::string& name) {
        auto load = LoadManager::LoadAsset<Template>("Assets/Prefabs/UI/Common/" + name + ".prefab");
        t.Until([&] { return load.Done(); });
        return load.Result()->Make(UIManager::GetInstance()->m_transGuid)->Get<Cell>();
    }

    Ptr<const ItemData> Row(int id) { return TableWrapper<ItemData>::Instance->GetData(id); }
};
}  // namespace

TEST_F(TipsTest, EveryItemTypeHasADescription) {
    struct Case {
        int id;
        const char *name, *type, *text;
    };

    for (const Case& c : std::initializer_list<Case>{{3, "ticket", "", ""},
                                                     {20201, "sword", "Equipment", "+60 Attack"},
                                                     {30101, "artifact", "", ""},
                                                     {40021, "fragment", "", ""},
                                                     {9001, "crystal", "", "+40 Attack"}}) {
        ShowItemTip(c.id);
        WaitForWindow(UIFormConst::DetailsTips);
        EXPECT_THAT(TextOf("m_ItemType"), HasSubstr(c.type)) << c.name;
        EXPECT_THAT(TextOf("m_ItemDes"), HasSubstr(c.text)) << c.name;
        Look(std::string("DetailsTips_") + c.name);
        t.Press({20, 20});  // outside of the tip
        t.Release();
        EXPECT_FALSE(UIManager::isUIActive(UIFormConst::DetailsTips)) << c.name;
    }
    ShowItemTip(777777);  // must not show the last item
    WaitForWindow(UIFormConst::DetailsTips);
    EXPECT_THAT(TextOf("m_ItemName"), HasSubstr("777777"));
    EXPECT_EQ(TextOf("m_ItemDes"), "");
}

TEST_F(TipsTest, TipHeightFitsItsText) {
    auto height = [&](int id) {
        ShowItemTip(id);
        WaitForWindow(UIFormConst::DetailsTips);
        const float height = t.Find<Text>("DetailsTips", "m_ItemDes")->node().Parent()->Get<Layout>()->Height();
        t.Press({20, 20});  // outside of the tip
        t.Release();
        return height;
    };
    const float ticket = height(3);
    const float sword = height(20201);
    EXPECT_GT(sword, ticket + 100);
    EXPECT_EQ(height(3), ticket);
}

TEST_F(TipsTest, TipOfWornEquipmentShowsTheGivenButtons) {
    auto role = GameManager::PlayerData()->CreateRole(2001, 1, 0, false);
    role->m_guid = 77;
    role->m_equipDic = {{enumWearEquipPosType::Weapon, 20201}, {enumWearEquipPosType::Armor, 20202}};
    GameManager::PlayerData()->AddRole(role);
    std::string pressed;
    Slot<> left{UIManager::GetInstance(), [&] { pressed = "left"; }};
    Slot<> right{UIManager::GetInstance(), [&] { pressed = "right"; }};
    Open(UIFormConst::DetailsTips, {DetailsTips::WornEquipment, Row(20201), TableWrapper<EquipData>::Instance->GetData(20201),
                                    role, 5072, 5073, left, right});
    EXPECT_THAT(TextOf("m_ItemDes"), HasSubstr("(2/4)"));
    Look("DetailsTips_worn");
    t.Click(t.Find<Button>("DetailsTips", "m_RightBtn"));
    EXPECT_EQ(pressed, "right");
    EXPECT_EQ(TextOf("m_LeftBtnText"), "Cancel");
}

TEST_F(TipsTest, EquipmentIsComparedForItsWearer) {
    auto role = GameManager::PlayerData()->CreateRole(1001, 1, 0, false);
    std::string pressed;
    Open(UIFormConst::CompareItemTip,
         {0, 20101, 20201, role, 5073, Slot<>(UIManager::GetInstance(), [&] { pressed = "put on"; })});
    Look("CompareItemsTips");
    auto texts = t.Texts(CompareItemsTips::mInstance->node());
    EXPECT_THAT(texts, testing::IsSupersetOf({HasSubstr("+30 Attack"), HasSubstr("+60 Attack")}));
    t.Click(t.Find<Button>("CompareItemsTips", "m_OneBtn"));
    EXPECT_EQ(pressed, "put on");
    t.Click(t.Find<Button>("CompareItemsTips", "m_CloseBtn"));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::CompareItemTip));
    Open(UIFormConst::CompareItemTip, {0, 777777, 3});  // an item that cannot be worn, without a hero
}

TEST_F(TipsTest, IconTipClosesWhenThePressEnds) {
    Open(UIFormConst::TitleContentIconTip, {0, "Fireball", "Burns three enemies.", "ItemIcon/scroll"});
    Look("TitleContentIconTip");
    UIManager::RefreshUIForms(UIFormConst::TitleContentIconTip, {0});
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::TitleContentIconTip));
    Open(UIFormConst::TitleContentIconTip, {0});
    EXPECT_EQ(t.Find<Text>("TitleContentIconTip", "mTitle")->text, "");
}

TEST_F(TipsTest, ReceivedItemsAreShownOneAfterAnother) {
    Routines::Start(MainScene::LoadSounds());
    ASSERT_TRUE(t.Until([] { return bool(SoundManager::Active); }));
    for (int id : {1, 777777, 3}) GetTips::ShowGetTips(id, 20);
    t.Step(2);
    auto shown = [&] { return t.Texts(GlobalUI::Active->m_gettipsRoot); };
    EXPECT_THAT(shown(), Contains(Global::TextOf(8100001)));
    Look("GetTips");
    t.Run(2.1);
    EXPECT_THAT(shown(), Contains(Global::TextOf(8100005)));
    t.Run(2.5);
    EXPECT_TRUE(shown().empty());
    EXPECT_THAT(t.Sounds(), testing::ElementsAre("coin", "coin"));
}

TEST_F(TipsTest, RewardListShowsOneCellPerItem) {
    Open(UIFormConst::GetAwardItemTip, {std::vector<int>{1, 20201, 2005}, std::vector<int>{15000, 1, 30}});
    Look("TipForGetAwards");
    int cells = 0;
    for (int i = 0; i < 10; ++i)
        cells += t.Find<UI_ItemCell>("TipForGetAwards", "m_ItemCellList[" + std::to_string(i) + "]")->node().ActiveInScene();
    EXPECT_EQ(cells, 3);
    t.Click(t.Find<UI_ItemCell>("TipForGetAwards", "m_ItemCellList[1]")->m_SelectedBtn);
    WaitForWindow(UIFormConst::DetailsTips);
    EXPECT_THAT(TextOf("m_ItemName"), HasSubstr("Moonlight sword"));
}

TEST_F(TipsTest, ReusedItemCellShowsTheCorrectAmount) {
    auto cell = Make<UI_ItemCell>("ItemCell");

    struct Case {
        int id;
        std::int64_t amount;
        bool show;
        const char* text;
    };

    for (const Case& c : std::initializer_list<Case>{{3, 5, false, ""},
                                                     {2005, 12, false, "12"},
                                                     {3, 0, true, ""},
                                                     {2005, 0, false, ""},
                                                     {3, 9999, true, "9999"},
                                                     {1, 25'000'000, true, "25M"},
                                                     {1, 15'000, true, "15K"}}) {
        cell->SetItemUI(Row(c.id), c.amount, c.show);
        t.Step();
        auto texts = t.Texts(cell->node());
        EXPECT_EQ(texts.empty() ? "" : texts[0], c.text) << c.id << " " << c.amount;
    }
}

TEST_F(TipsTest, ItemCellReleasesOnlyItsOwnImages) {
    auto cell = Make<UI_ItemCell>("ItemCell");
    Loads another;
    another.Load<Sprite>(UIImagePath("ItemIcon/scroll"));
    auto held = ABManager::Active->RefCounts();
    EXPECT_ANY_THROW(cell->SetImageSprite({}, "ItemIcon/scroll", false));
    cell->node().Destroy();
    EXPECT_EQ(ABManager::Active->RefCounts(), held);
}

TEST_F(TipsTest, EachCellTypeShowsItsContent) {
    UIManager::GetInstance()->m_transPopUp->SetActive(false);
    float x = -600;
    auto place = [&](auto cell) {
        cell->node().SetLocalPos({x += 150, 0, 0});
        return cell;
    };
    auto last = [&](const Ref<Component>& cell) { return t.Texts(cell->node()).back(); };
    auto player = GameManager::PlayerData();
    auto material = place(Make<UI_ItemWithMat>("ItemWithMat"));
    for (int gold : {4999, 5000}) {
        player->m_gold = gold;
        material->SetItemUI(1, 5000, true);
        EXPECT_EQ(material->mIsMore, gold == 5000);
        EXPECT_EQ(last(material), gold == 5000 ? "5000" : "<color=#FF2D2DFF>5000</color>");
    }
    auto reward = place(Make<UI_AwardItemCell>("AwardItemCell"));
    reward->SetItemUI(40021, 12345);
    EXPECT_EQ(last(reward), "12345");
    place(Make<UI_ItemCell>("ItemCell"))->SetTurnItemUI(Row(20201), 1, true, true);
    auto hero = place(Make<UI_PlayerFormationCell>("PlayerFormationCell"));
    hero->SetHead(2001, 42);
    EXPECT_EQ(last(hero), "42");
    auto covered = place(Make<UI_PlayerFormationCell>("PlayerFormationCell"));
    covered->SetHead(2001, 42);
    covered->SetHeroHideState(true);
    EXPECT_TRUE(t.Texts(covered->node()).empty());
    auto described = place(Make<UI_ItemAwardISItem>("ItemAwardISItem"));
    described->SetItemUI(true, 3);
    Look("Cells");
    UIManager::GetInstance()->m_transPopUp->SetActive(true);
    described->SelectedItem();
    WaitForWindow(UIFormConst::DetailsTips);
    EXPECT_THAT(TextOf("m_ItemName"), HasSubstr(Global::TextOf(8100005)));
    EXPECT_FALSE(t.Find<Node>("DetailsTips", "m_ButtonObj")->Active());
}

TEST_F(TipsTest, TheInputBlockerAlwaysEnds) {
    Ref<EventMask> mask = Scenes::All<EventMask>(true).at(0);
    auto lasts = [&](double seconds) {
        t.Run(seconds - 0.2);
        EXPECT_TRUE(mask->node().Active()) << seconds;
        t.Run(0.4);
        EXPECT_FALSE(mask->node().Active()) << seconds;
    };
    EventMask::Show(4);
    t.Run(3);
    EventMask::Show(2);
    lasts(1);
    EventMask::Show(4);
    t.Run(3);
    EventMask::Show(6);
    lasts(3);
    EventMask::Show(std::numeric_limits<float>::max());
    lasts(EventMask::kMaxSeconds);
    EventMask::Show();
    GameManager::m_reconnectEvent.Raise();
    EXPECT_FALSE(mask->node().Active());
}
