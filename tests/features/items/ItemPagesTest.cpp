#include "features/items/ItemDropTip.h"
#include "features/items/ItemSourceWindow.h"
#include "support/CityTest.h"

// Tests two windows that are not in the window table yet. Their templates are generated from the fields, as for windows that an
// update of the table adds.
namespace {
struct ItemPagesTest : CityTest {
    template <class Window>
    Ref<Window> Make(const std::string& name) {
        auto file = Template::Read("Assets/Prefabs/UI/" + name + ".prefab", "{ \"" + name + "\": {} }");
        return file->Make(UIManager::GetInstance()->m_transPopUp)->Get<Window>();
    }

    // Returns a callback for a button, which counts the presses.
    Slot<> CountPresses() {
        return {UIManager::GetInstance(), [this] { ++pressed; }};
    }

    int pressed = 0;
};
}  // namespace

TEST_F(ItemPagesTest, ItemIsSoldRepeatedlyAndShowsSources) {
    auto window = Make<ItemInfoWithGetType>("ItemInfoWithGetType");
    ItemInfoWithGetType::ShowDetailsTips(20101, "Sell", true, CountPresses());
    window->OnInitedData({1});
    EXPECT_THAT(t.Texts(window->node()), testing::IsSupersetOf({"20101", "1", "+30 2\r\n", "Sell"}));
    const auto showsSources = [&] { return IsVisible("ItemInfoWithGetType", "mGetTypeObj"); };
    EXPECT_FALSE(showsSources());
    Press("ItemInfoWithGetType", "m_GetTypeBtn");
    t.Run(0.5);
    EXPECT_TRUE(showsSources());
    Press("ItemInfoWithGetType", "m_GetTypeBtn");
    EXPECT_FALSE(showsSources());
    for (int i = 0; i < 2; ++i) Press("ItemInfoWithGetType", "m_SellBtn");
    EXPECT_EQ(pressed, 2);
    Press("ItemInfoWithGetType", "m_CloseBtn");
    window->OnInitedData({});  // no arguments
    Press("ItemInfoWithGetType", "m_SellBtn");
    EXPECT_EQ(pressed, 2);
}

TEST_F(ItemPagesTest, DropTipHasOneButtonAndSecondPage) {
    auto window = Make<ItemDropTip>("ItemDropTip");
    ItemDropTip::ShowDetailsTips1(20101, 5130, CountPresses());
    EXPECT_THAT(t.Texts(window->node()), testing::IsSupersetOf({"Iron sword", "2", "+30 2", "Sell"}));
    ItemDropTip::OpenDropItemLevel();
    EXPECT_TRUE(t.Find<Node>("ItemDropTip", "m_SecondObj")->ActiveInScene());
    ItemDropTip::ShowDetailsTips1(3, 5130, CountPresses());  // not a piece of equipment
    EXPECT_FALSE(t.Find<Node>("ItemDropTip", "m_SecondObj")->ActiveInScene());
    EXPECT_FALSE(t.Find<Component>("ItemDropTip", "m_ItemDes")->node().ActiveInScene());
    Press("ItemDropTip", "m_OneBtn");
    EXPECT_EQ(pressed, 1);
    Press("ItemDropTip", "m_CloseBtn");
    Press("ItemDropTip", "m_OneBtn");
    EXPECT_EQ(pressed, 1);
}
