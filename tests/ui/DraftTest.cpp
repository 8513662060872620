#include "platform/ui/LoopList.h"
#include "support/CityTest.h"
#include "support/Screenshots.h"
#include "ui/UIBaseItem.h"
#include "ui/cells/UI_ItemCell.h"

// A window whose class only lists its fields, and which has no template.
namespace {
struct BareCell : UI_ItemCell {
    FIELDS(BareCell, UI_ItemCell, m_RedPoint)
    Ref<Image> m_RedPoint;
};

struct BareRow : UIBaseItem {
    FIELDS(BareRow, UIBaseItem, m_HeadIcon, m_FrameBk, m_Name, m_Level, m_TalkBtn)
    Ref<Image> m_HeadIcon, m_FrameBk;
    Ref<Text> m_Name, m_Level;
    Ref<Button> m_TalkBtn;
};

struct BareWindow : UIBaseForm {
    FIELDS(BareWindow, UIBaseForm, m_Title, m_Notice, m_SendBtnDesc, m_CloseBtn, m_SendBtn, m_FriendsTog, m_FoesTog,
           m_FriendsList, m_FoesList, m_Gifts)
    Ref<Text> m_Title, m_Notice, m_SendBtnDesc;
    Ref<Button> m_CloseBtn, m_SendBtn;
    Ref<Toggle> m_FriendsTog, m_FoesTog;
    Ref<LoopList> m_FriendsList, m_FoesList;
    std::array<Ref<BareCell>, 3> m_Gifts;
};
}  // namespace
template struct Registered<BareCell>;
template struct Registered<BareRow>;
template struct Registered<BareWindow>;

TEST_F(CityTest, WindowWithoutATemplateGetsADefaultLayout) {
    auto file = Template::Read("Assets/Prefabs/UI/BareWindow.prefab", R"({ "BareWindow": {} })");
    Ref<BareWindow> window = file->Make(UIManager::GetInstance()->m_transPopUp)->Get<BareWindow>();
    window->m_FriendsList->Init(9,
                                {window, [](LoopList& list, int) -> Ref<Component> { return list.NewRow<BareRow>("Friend"); }});
    EXPECT_THAT(CheckScreenSizes(t, "Draft"), testing::IsEmpty());
    EXPECT_EQ(window->m_SendBtnDesc->node().Parent(), Ref<Node>(window->m_SendBtn->node()))
        << "the caption should be on its button";
    EXPECT_FALSE(window->m_FoesList->node().ActiveInScene()) << "the page of the other tab should be hidden";
    EXPECT_EQ(window->m_Gifts[2]->node().All<UI_ItemCell>().size(), 1U)
        << "a cell without a template should use that of its base class";
    t.Click(window->m_CloseBtn);
}
