#include "ui/GlobalUI.h"

#include "core/NetWait.h"
#include "core/SysDialog.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "support/WidgetTest.h"
#include "ui/tips/TopTips.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct GlobalUITest : WidgetTest {
    std::vector<std::string> Tips() { return t.Texts(GlobalUI::Active->m_toptipsRoot); }  // from bottom to top

    std::string Question() {
        return SysDialog::mInstance->node().ActiveInScene() ? t.Find<Text>("SysDialog", "m_Des")->text : "";
    }

    void Press(const char* button) { t.Click(t.Find<Button>("SysDialog", button)); }
};
}  // namespace

TEST_F(GlobalUITest, TipsAppearOneByOneAndDisappear) {
    Preload();
    for (const char* text : {"one", "two", "three"}) TopTips::ShowTopTips(text);
    t.Step(2);
    EXPECT_THAT(Tips(), ElementsAre("one"));
    const float begin = t.Find<Component>("TopTips")->node().LocalPos().y;
    t.Run(0.25);
    EXPECT_THAT(Tips(), ElementsAre("one", "two", "three"));
    SaveScreenshot("TopTips");
    t.Run(2);
    EXPECT_THAT(Tips(), IsEmpty());

    TopTips::ShowTopTips("again");  // begins at the same position as the first tip
    t.Step(2);
    EXPECT_NEAR(t.Find<Component>("TopTips")->node().LocalPos().y, begin, 1);
    TopTips::ShowTopTips("dropped");
    GlobalUI::Reset();
    t.Run(0.5);
    EXPECT_THAT(Tips(), ElementsAre("again"));
}

TEST_F(GlobalUITest, EarlyTipIsShownOncePreloadingIsDone) {
    TopTips::ShowTopTips(5073);
    t.Run(1);
    Preload();
    t.Step(2);
    EXPECT_THAT(Tips(), ElementsAre("OK"));
}

TEST_F(GlobalUITest, MissingTextIsShownAsItsId) {
    Preload();
    TopTips::ShowTopTips(77777777);
    TopTips::ShowTopTips(5073, 77777777);
    TopTips::ShowTopTips(77777777, "x");
    TopTips::ShowTopTipsWithParam(77777777, {1});
    t.Run(0.5);
    EXPECT_THAT(Tips(), ElementsAre("77777777", "5073_77777777", "77777777_x", "77777777"));
}

TEST_F(GlobalUITest, PowerGainAndLossHaveDifferentIcons) {
    Preload();
    TopTowerTips::ShowTopTips("120", true);
    TopTowerTips::ShowTopTips("35", false);
    t.Run(0.5);
    for (int i : {0, 1}) {
        bool up = t.Find<Text>("TopTowerTips", "m_TextLabel", i)->text == "120";
        EXPECT_EQ(t.Find<Image>("TopTowerTips", "Tower1", i)->Enabled(), up);
        EXPECT_EQ(t.Find<Image>("TopTowerTips", "Tower2", i)->Enabled(), !up);
    }
    SaveScreenshot("TopTowerTips");
}

TEST_F(GlobalUITest, ReplacedDialogReturnsWhenTheNewerOneCloses) {
    Preload();
    std::string answers;
    Ref<GlobalUI> asker = GlobalUI::Active;
    SysDialog::ShowMsgBox2(1002, {asker, [&] { answers += "reconnect "; }}, {asker, [&] { answers += "back "; }});
    SysDialog::ShowMsgBox1(1095);
    t.Step();
    EXPECT_EQ(Question(), Global::GetString(1095));
    EXPECT_FALSE(t.Find<Button>("SysDialog", "m_CancelBtn")->node().ActiveInScene());
    Press("m_OneOkBtn");
    EXPECT_EQ(Question(), Global::GetString(1002));
    SaveScreenshot("SysDialog");
    EXPECT_THAT(FindTextFaults(), IsEmpty());
    Press("m_CancelBtn");
    EXPECT_EQ(Question(), "");
    EXPECT_EQ(answers, "back ");
}

TEST_F(GlobalUITest, IdenticalDialogsAreMergedAndAllCallbacksRun) {
    Preload();
    int answers = 0;
    Ref<GlobalUI> asker = GlobalUI::Active;
    SysDialog::ShowMsgBox1(1095, {asker, [&] { ++answers; }});
    SysDialog::ShowMsgBox1(1095);
    SysDialog::ShowMsgBox1(1095, {asker, [&] { ++answers; }});
    t.Step();
    Press("m_OneOkBtn");
    EXPECT_EQ(Question(), "");
    EXPECT_EQ(answers, 2);
}

TEST_F(GlobalUITest, DialogCanBeAnsweredWhileInputIsLocked) {
    Preload();
    NetWait::ShowNetWait(true);
    t.Run(2);
    SaveScreenshot("NetWait");
    EventSystem::Current()->SetEnabled(false);
    Ref<GlobalUI> asker = GlobalUI::Active;
    SysDialog::ShowMsgBox2(1002, {asker, [&] { SysDialog::ShowMsgBox1(1095, {}, 5073); }}, {});
    t.Step();
    Press("m_OkBtn");
    EXPECT_EQ(Question(), Global::GetString(1095));
    EXPECT_EQ(t.Find<Text>("SysDialog", "m_Title")->text, "OK");
    Press("m_OneOkBtn");
    EXPECT_EQ(Question(), "");
}

TEST_F(GlobalUITest, DialogClosesWhenItsOwnerIsDestroyed) {
    Preload();
    Ref<Component> session = Node::Make("session")->Add<NodePool>();
    SysDialog::ShowMsgBox1(1095);
    SysDialog::ShowMsgBox2(1002, {session, [] {}}, {session, [] {}});
    t.Step();
    EXPECT_EQ(Question(), Global::GetString(1002));
    session->node().Destroy();
    t.Step();
    EXPECT_EQ(Question(), Global::GetString(1095));
    Press("m_OneOkBtn");
    EXPECT_EQ(Question(), "");
}

TEST_F(GlobalUITest, ReplacedDialogOfADestroyedOwnerDoesNotReturn) {
    Preload();
    Ref<Component> session = Node::Make("session")->Add<NodePool>();
    SysDialog::ShowMsgBox1(1002, {session, [] {}});
    SysDialog::ShowMsgBox1(1095);
    t.Step();
    session->node().Destroy();
    Press("m_OneOkBtn");
    EXPECT_EQ(Question(), "");
}

TEST_F(GlobalUITest, SecondGlobalUIIsDiscarded) {
    Ref<GlobalUI> first = GlobalUI::Active;
    BuiltIn::Load<Template>("GlobalUI")->Make();
    t.Step();
    EXPECT_EQ(GlobalUI::Active, first);
    EXPECT_EQ(Scenes::All<GlobalUI>().size(), 1u);
}
